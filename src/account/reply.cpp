/*
 * Cuts replies into pieces and reads numbers strictly, so that callers can index without checking
 * sizes.
 */
#include "account/reply.h"

#include <charconv>

namespace game {

std::string_view trimmed(std::string_view text) {
    constexpr const char* blanks = " \t\r\n\v\f";
    const std::size_t begin = text.find_first_not_of(blanks);
    return begin == text.npos ? std::string_view() : text.substr(begin, text.find_last_not_of(blanks) - begin + 1);
}

std::optional<std::int64_t> toNumber(std::string_view text) {
    text = trimmed(text);
    std::int64_t number = 0;
    // The whole text has to be a number: " 42 " gives 42, while "42x", an empty text or one too
    // big for 64 bits gives none.
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    return error == std::errc() && end == text.data() + text.size() ? std::optional(number) : std::nullopt;
}

Pieces::Pieces(std::string_view text, char separator) {
    constexpr std::size_t most = 5000;
    for (std::size_t end; pieces_.size() < most; text.remove_prefix(end + 1)) {
        end = text.find(separator);
        pieces_.emplace_back(text.substr(0, end));
        // Has to leave here: npos + 1 is 0, so the last piece would repeat up to the limit.
        if (end == text.npos) return;
    }
}

const std::string& Pieces::operator[](std::size_t index) const {
    static const std::string none;
    return index < pieces_.size() ? pieces_[index] : none;
}

}  // namespace game
