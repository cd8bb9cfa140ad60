#pragma once
#include <cerrno>
#include <charconv>
#include <cstdlib>
#include <optional>
#include <string>
#include <string_view>

namespace wire {

// The number that the whole text is; none when anything else stands in it, or when it doesn't fit.
template <class T> std::optional<T> readNumber(std::string_view text) {
    if constexpr (std::is_floating_point_v<T>) {
        // The phone's library has no from_chars for fractions.
        if (text.empty() || text.front() == '+' || text.find_first_not_of("0123456789.+-eE") != text.npos) return {};
        const std::string closed(text);
        char* end = nullptr;
        errno = 0;
        const T value =
            std::is_same_v<T, float> ? std::strtof(closed.c_str(), &end) : std::strtod(closed.c_str(), &end);
        return errno == 0 && !*end ? std::optional(value) : std::nullopt;
    } else {
        T value{};
        const auto [end, failure] = std::from_chars(text.data(), text.data() + text.size(), value);
        return failure == std::errc() && end == text.data() + text.size() ? std::optional(value) : std::nullopt;
    }
}

// The same into a variable, which keeps its value when the text is no number.
template <class T> bool readNumber(std::string_view text, T& value) {
    const std::optional<T> number = readNumber<T>(text);
    value = number.value_or(value);
    return number.has_value();
}

}  // namespace wire
