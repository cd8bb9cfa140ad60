// The points, buttons and cards of the campaign's map and of the roaming map.
#pragma once
#include <optional>
#include <string_view>

#include "engine/ui/atlas.h"

namespace sample {

std::optional<engine::ui::SpritePicture> mapSprite(std::string_view name);  // none: it isn't one of them

}  // namespace sample
