// The artwork of the tavern and its expeditions.
#pragma once
#include "engine/ui/atlas.h"

namespace sample {

std::optional<engine::ui::SpritePicture> tavernSprite(std::string_view name);  // none: it is none of these

}  // namespace sample
