// The parts of reading a layout that work on its JSON alone. layout.h says what the keys mean.
#pragma once
#include <nlohmann/json_fwd.hpp>
#include <string>
#include <string_view>
#include <vector>

#include "engine/ui/fwd.h"

namespace engine::ui {

// With "like" resolved. Throws what the parser throws.
nlohmann::json parseLayout(const std::string& text, std::vector<std::string>& problems);

std::string nodeName(const nlohmann::json& node);
std::vector<std::string> nameList(const nlohmann::json& node, const char* key);  // one name, or a list of them

void addClips(const nlohmann::json& from, Node& node);
bool raisedByClip(const Node& node, std::string_view event);

}  // namespace engine::ui
