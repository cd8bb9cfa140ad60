#include "wire/str_revise.h"

#include <algorithm>
#include <charconv>
#include <cstdint>

namespace wire::StrRevise {
namespace {

// First bytes of the items. Numbers have two codes for each size, the lower one for a negative number.
constexpr unsigned char zero = 14, eightBytes = 16, blank = 23;

unsigned sizeOf(unsigned char code) {
    return code >= 1 && code <= 8 ? (code + 1u) / 2 : code == eightBytes || code == eightBytes - 1 ? 8 : 0;
}

bool isDigit(char c) { return c >= '0' && c <= '9'; }

void SetNumber(std::string& out, std::uint64_t magnitude, bool negative) {
    const unsigned size = magnitude <= 0xff         ? 1
                          : magnitude <= 0xffff     ? 2
                          : magnitude <= 0xffffff   ? 3
                          : magnitude <= 0xffffffff ? 4
                                                    : 8;
    out += static_cast<char>((size == 8 ? eightBytes : size * 2) - negative);
    for (unsigned i = 0; i < size; ++i) out += static_cast<char>(magnitude >> 8 * i);
}

}  // namespace

std::string Encode(std::string_view text) {
    std::string out;
    out.reserve(text.size());
    const auto copyToken = [&] {
        const std::string_view token = text.substr(0, text.find(' '));
        out += token;
        text.remove_prefix(token.size());
    };
    copyToken();
    while (!text.empty()) {
        text.remove_prefix(1);  // the blank
        const bool negative = text.starts_with('-');
        const auto first = text.begin() + negative;
        const auto last = std::find_if_not(first, text.end(), isDigit);
        if (text.starts_with("0 ")) {
            out += static_cast<char>(zero);
            text.remove_prefix(1);
        } else if (first != last && *first != '0' && last - first <= 19) {
            std::uint64_t magnitude = 0;
            std::from_chars(&*first, &*first + (last - first), magnitude);
            SetNumber(out, magnitude, negative);
            text.remove_prefix(static_cast<std::size_t>(last - text.begin()));
            copyToken();
        } else {
            out += ' ';
            copyToken();
        }
    }
    return out;
}

bool Decode(std::string_view body, std::string& text) {
    text.clear();
    text.reserve(body.size() + body.size() / 4);
    bool blankWritten = false;
    for (std::size_t at = 0; at < body.size();) {
        const auto code = static_cast<unsigned char>(body[at++]);
        if (const unsigned size = sizeOf(code)) {
            if (size > body.size() - at) return false;
            std::uint64_t magnitude = 0;
            for (unsigned i = 0; i < size; ++i)
                magnitude |= static_cast<std::uint64_t>(static_cast<unsigned char>(body[at++])) << 8 * i;
            if (!blankWritten) text += ' ';
            blankWritten = false;
            if (code % 2 == 1) text += '-';
            char digits[20];
            text.append(digits, std::to_chars(digits, std::end(digits), magnitude).ptr);
        } else if (code == zero) {
            text += " 0";
        } else if (code == blank) {
            text += ' ';
            blankWritten = true;
        } else {
            text += static_cast<char>(code);
            blankWritten = false;
        }
    }
    return true;
}

}  // namespace wire::StrRevise
