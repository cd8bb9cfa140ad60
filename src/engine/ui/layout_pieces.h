// What generated layouts are put together from: texts for names, frames, and ways to place many of them.
#pragma once
#include <functional>
#include <initializer_list>
#include <nlohmann/json.hpp>
#include <string>
#include <string_view>
#include <vector>

#include "engine/ui/theme.h"

namespace engine::ui::pieces {

using OrderedJson = nlohmann::ordered_json;

inline constexpr float gap = 10;

// "mLabPlayerName" and "OnClickLevelUp" as a person would say them: "Player name", "Level up".
std::string caption(std::string_view name);
bool has(std::string_view name, std::initializer_list<std::string_view> parts);  // any of them
bool sameWords(std::string_view a, std::string_view b);                          // in either case

std::string color(Color c);
OrderedJson pair(float x, float y);
OrderedJson only(OrderedJson value);  // a list of one; compilers disagree on what a single value in braces is
OrderedJson frame(std::string name, const char* sprite, float width, float height);
OrderedJson label(std::string name, std::string text, float width, float height, int font, Color tint = theme::text);
OrderedJson leftLabel(std::string name, std::string text, float width, float height, int font,
                      Color tint = theme::text);
OrderedJson button(const std::string& name, const std::string& says, const char* sprite);

// Something that can be made for any width; it stands around its own middle.
struct Placed {
    OrderedJson node;
    float height;
};
using Maker = std::function<Placed(float width)>;
// A caption with what it names beside it.
Maker row(std::string says, std::function<OrderedJson(float width)> part, float height = 40);
// Columns from the upper left corner of an area, each filled before the next one; null when `most` are not enough.
// `used`: how high they are.
OrderedJson columns(const std::vector<Maker>& items, float wide, float tall, int most, float* used = nullptr);

struct Item {
    float width, height;
    OrderedJson node;
};
// Lines of items with a size of their own; all are drawn smaller when they don't fit.
OrderedJson flow(std::string name, std::vector<Item>& items, float width, float height, bool centered);

}  // namespace engine::ui::pieces
