// The artwork of the city's head-up window and of the market.
#pragma once
#include "engine/ui/atlas.h"

namespace sample {

std::optional<engine::ui::SpritePicture> citySprite(std::string_view name);  // none: it is none of these

}  // namespace sample
