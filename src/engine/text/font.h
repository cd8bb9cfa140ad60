// Letter shapes and widths. One face, Latin and Chinese, serves all names until others are added.
#pragma once
#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

namespace engine::text {

// Widths are the same on every device: they are taken from the face, not from drawn letters.
float advance(char32_t letter, float size);
inline constexpr float lineHeight = 1.2f, baseline = 0.95f;  // of the size; baseline: from the line's top

struct Shape {
    int left = 0, top = 0;  // of the picture, from the pen: to the right, and up to its upper edge
    int width = 0, height = 0;
    std::vector<std::uint8_t> alpha;  // rows from the top
};
Shape draw(char32_t letter, int pixels, bool bold);

// The next letter of a UTF-8 text; damaged bytes read as U+FFFD, one each.
char32_t next(std::string_view text, std::size_t& at);

}  // namespace engine::text
