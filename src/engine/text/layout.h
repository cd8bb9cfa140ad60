// Puts letters into lines. Needs no renderer: the result is the same on every device.
#pragma once
#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/math.h"

namespace engine::text {

enum class Align : std::uint8_t { Left, Center, Right };

struct Style {
    float size = 22;
    Vec2 spacing{0};   // between letters, between lines
    float width = 0;   // lines are wrapped there; 0: never
    float height = 0;  // lines below are left out; 0: none are
    int maxLines = 0;  // 0: any number
    Align align = Align::Left;
    bool tags = true;
};

struct Letter {
    char32_t code;
    float x, y, width;   // pen position from the upper left corner of the text, y down to the baseline
    std::int32_t color;  // 0xrrggbb, or -1: the label's own
    std::int32_t index;  // among all letters, blanks too
    std::int16_t link;   // index into links, or -1
    bool bold;
};

struct Layout {
    std::vector<Letter> letters;  // those that are drawn; blanks are not
    std::vector<std::string> links;
    Vec2 size{0};  // of the printed lines
    int lines = 0;
    float fontSize = 0;      // that it was set in
    int count = 0;           // letters with blanks
    std::size_t fitted = 0;  // bytes of the text that found their place; all of them when nothing was left out
    bool complete = true;
    bool wordBroken = false;  // one was longer than its line
};
Layout layOut(std::string_view text, const Style& style);  // what lies beyond the first 128 KB is left out
std::string withoutTags(std::string_view text);
std::size_t tagLength(std::string_view text);  // of the tag that it begins with; 0: none

}  // namespace engine::text
