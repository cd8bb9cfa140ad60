#include "engine/base/log.h"

#include <chrono>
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

// A damaged reply may hold a million damaged records, and each writes a line.
bool isTooMuch() {
    using Clock = std::chrono::steady_clock;
    constexpr int mostInASecond = 1000;
    static Clock::time_point begin;
    static int lines = 0;
    if (const auto now = Clock::now(); now - begin > std::chrono::seconds(1)) {
        if (lines > mostInASecond) std::fprintf(stderr, "(%d lines left out)\n", lines - mostInASecond);
        begin = now;
        lines = 0;
    }
    return ++lines > mostInASecond;
}
}  // namespace

void write(LogLevel level, std::string_view text) {
    static constexpr const char* marks[] = {"", "warning: ", "error: "};
    const std::lock_guard lock(mutex);
    if (capture) {
        capture->text.append(marks[int(level)]).append(text).append("\n");
        return;
    }
    if (isTooMuch()) return;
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
