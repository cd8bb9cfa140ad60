// The player's settings on this device: values by key, kept in one JSON file of the persistent folder.
#pragma once
#include <map>
#include <string>
#include <string_view>
#include <variant>

namespace engine {

class Settings {
public:
    // A missing key, or one that holds another kind of value, gives the fallback. Integers also read as floats.
    int getInt(std::string_view key, int fallback = 0) const;
    float getFloat(std::string_view key, float fallback = 0) const;
    std::string getText(std::string_view key, std::string fallback = {}) const;
    bool has(std::string_view key) const { return values_.find(key) != values_.end(); }

    void setInt(std::string_view key, int value) { set(key, Value(value)); }
    void setFloat(std::string_view key, float value) { set(key, Value(value)); }
    void setText(std::string_view key, std::string value) { set(key, Value(std::move(value))); }
    void remove(std::string_view key);

    // Writes the file if anything changed. The frame does it once, at its end; so does the end of the program.
    void flush();

    // Reads the file anew. A damaged one is set aside as FILE.damaged, and all values are missing.
    void open(std::string file);
    Settings() = default;
    ~Settings() { flush(); }
    Settings(const Settings&) = delete;

private:
    using Value = std::variant<int, float, std::string>;
    void set(std::string_view key, Value value);
    std::map<std::string, Value, std::less<>> values_;
    std::string file_;
    bool changed_ = false;
};

Settings& settings();  // "settings.json" of the persistent folder; opened anew when that folder changes

}  // namespace engine
