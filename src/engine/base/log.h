// One logger for everything; callable from any thread. Never hand it a secret.
#pragma once
#include <string>
#include <string_view>
#include <type_traits>

namespace engine {

enum class LogLevel { Info, Warning, Error };

void write(LogLevel level, std::string_view text);

inline void append(std::string& to, std::string_view text) { to += text; }
inline void append(std::string& to, const char* text) { to += text; }
inline void append(std::string& to, char text) { to += text; }
inline void append(std::string& to, bool value) { to += value ? "true" : "false"; }
template <class T>
requires std::is_arithmetic_v<T>
void append(std::string& to, T value) { to += std::to_string(value); }

// join("table ", name, " row ", 7)
template <class... Parts> std::string join(const Parts&... parts) {
    std::string all;
    (append(all, parts), ...);
    return all;
}
template <class... Parts> void info(const Parts&... parts) { write(LogLevel::Info, join(parts...)); }
template <class... Parts> void warn(const Parts&... parts) { write(LogLevel::Warning, join(parts...)); }
template <class... Parts> void error(const Parts&... parts) { write(LogLevel::Error, join(parts...)); }

// Catches what is logged while it lives, in place of the console. For tests.
class LogCapture {
public:
    LogCapture();
    ~LogCapture();
    std::string text() const;                // one line each
    int count(std::string_view part) const;  // lines that hold this part
    struct State;

private:
    State* state_;
};

}  // namespace engine
