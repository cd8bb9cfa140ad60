// What players write to each other: the parts of a chat line, and words that are masked in it.
#pragma once
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace game::GameUtils {

// ("Text", "hello"), ("Face", sprite), ("Item", "x,config id")...
using ChatParts = std::vector<std::pair<std::string, std::string>>;
// What is no JSON list is one text. With a name, that stands first.
ChatParts ResolveJson(const std::string& json, const std::string& name = {});

bool IsMaskWord(std::string_view text);  // holds one
std::string ChangeMaskWord(
    std::string_view text);  // each becomes "*", and the blanks go; without any it stays as it is

}  // namespace game::GameUtils
