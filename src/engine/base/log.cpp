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
    std::string plain;
    for (std::size_t at; (at = text.find('<')) != text.npos;) {
        plain += text.substr(0, at);
        text.remove_prefix(at);
        const bool tag = text.starts_with("<color=") || text.starts_with("</color");
        const std::size_t end = tag ? text.find('>') : 0;
        if (end == text.npos) break;
        if (!tag) plain += '<';
        text.remove_prefix(end + 1);
    }
    return plain += text;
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
