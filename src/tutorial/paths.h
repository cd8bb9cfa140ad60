// The tutorial's tables and templates name widgets by their path from the root, and join several in one text.
#pragma once
#include <optional>
#include <string>
#include <vector>

#include "engine/ui/widget.h"

namespace game {

std::vector<std::string> SplitAt(std::string_view text, char separator);  // with the empty parts; nothing gives none
std::optional<std::vector<int>> NumbersOf(std::string_view commaList);    // none: a part is no whole number

engine::Object* FindByPath(std::string_view path);  // an active one, or none

// Where a widget stands, in the units of `frame`.
engine::ui::Box BoundsIn(const engine::Object& frame, const engine::Object& target);

}  // namespace game
