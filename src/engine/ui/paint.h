// Draws the theme's frames, and icons for names that no picture was made for yet.
#pragma once
#include <optional>
#include <string_view>

#include "engine/ui/atlas.h"

namespace engine::ui {

std::optional<SpritePicture> themePicture(std::string_view name);  // names of theme.h
SpritePicture standIn(std::string_view name);                      // the same for the same name, always

}  // namespace engine::ui
