#include "engine/base/log.h"

#include <cstdio>
#include <mutex>

namespace engine {

struct LogCapture::State {
    std::string text;
    State* before;
};

namespace {
std::mutex mutex;
LogCapture::State* capture = nullptr;

// A terminal doesn't know the game's colour tags.
std::string withoutColours(std::string_view text) {
    std::string plain(text);
    for (const std::string_view tag : {"<color=", "</color"})
        for (std::size_t at = 0, end;
             (at = plain.find(tag, at)) != plain.npos && (end = plain.find('>', at)) != plain.npos;)
            plain.erase(at, end + 1 - at);
    return plain;
}
}  // namespace

void write(LogLevel level, std::string_view text) {
    static constexpr const char* marks[] = {"", "warning: ", "error: "};
    const std::lock_guard lock(mutex);
    if (capture) {
        capture->text.append(marks[int(level)]).append(text).append("\n");
        return;
    }
    std::fprintf(stderr, "%s%s\n", marks[int(level)], withoutColours(text).c_str());
}

LogCapture::LogCapture() : state_(new State) {
    const std::lock_guard lock(mutex);
    state_->before = std::exchange(capture, state_);
}

LogCapture::~LogCapture() {
    const std::lock_guard lock(mutex);
    capture = state_->before;
    delete state_;
}

std::string LogCapture::text() const {
    const std::lock_guard lock(mutex);
    return state_->text;
}

int LogCapture::count(std::string_view part) const {
    const std::string all = text();
    int found = 0;
    for (std::size_t start = 0, end; (end = all.find('\n', start)) != std::string::npos; start = end + 1)
        found += std::string_view(all).substr(start, end - start).find(part) != std::string_view::npos;
    return found;
}

}  // namespace engine
