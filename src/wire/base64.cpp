// By hand, because every message passes here: a third of the time that a general library takes.
#include "wire/base64.h"

#include <algorithm>
#include <array>
#include <cstdint>

namespace wire {
namespace {

constexpr std::string_view alphabet = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/";
// Sets a bit that no good letter reaches, wherever in its group the letter stands.
constexpr std::uint32_t mark = 1 << 24, invalid = mark | mark >> 6 | mark >> 12 | mark >> 18;

constexpr auto values = [] {
    std::array<std::uint32_t, 256> all;
    all.fill(invalid);
    for (std::uint32_t i = 0; i < alphabet.size(); ++i) all[static_cast<unsigned char>(alphabet[i])] = i;
    return all;
}();
std::uint32_t valueOf(char letter) { return values[static_cast<unsigned char>(letter)]; }

}  // namespace

std::string toBase64(std::string_view bytes) {
    std::string text((bytes.size() + 2) / 3 * 4, '=');
    char* to = text.data();
    for (std::size_t i = 0; i < bytes.size(); i += 3) {
        const std::size_t count = std::min<std::size_t>(bytes.size() - i, 3);
        std::uint32_t group = 0;
        for (std::size_t k = 0; k < 3; ++k)
            group = group << 8 | (k < count ? static_cast<unsigned char>(bytes[i + k]) : 0);
        for (std::size_t k = 0; k <= count; ++k) to[k] = alphabet[group >> (18 - 6 * k) & 63];
        to += 4;
    }
    return text;
}

bool fromBase64(std::string_view text, std::string& bytes) {
    bytes.clear();
    if (text.size() % 4 != 0) return false;
    const std::size_t padding = text.ends_with("==") ? 2 : text.ends_with('=') ? 1 : 0;
    bytes.resize(text.size() / 4 * 3);
    char* to = bytes.data();
    std::uint32_t wrong = 0;
    for (std::size_t i = 0; i < text.size(); i += 4) {
        const bool last = i + 4 == text.size();
        const std::uint32_t third = last && padding == 2 ? 0 : valueOf(text[i + 2]);
        const std::uint32_t fourth = last && padding ? 0 : valueOf(text[i + 3]);
        const std::uint32_t group = valueOf(text[i]) << 18 | valueOf(text[i + 1]) << 12 | third << 6 | fourth;
        wrong |= group;
        *to++ = static_cast<char>(group >> 16);
        *to++ = static_cast<char>(group >> 8);
        *to++ = static_cast<char>(group);
    }
    bytes.resize(bytes.size() - padding);
    return !(wrong & mark);
}

}  // namespace wire
