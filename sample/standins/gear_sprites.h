// The artwork of equipment and runes: the tabs of the six slots, and the badges of suits.
#pragma once
#include "engine/ui/atlas.h"

namespace sample {

std::optional<engine::ui::SpritePicture> gearSprite(std::string_view name);  // none: it is none of these

}  // namespace sample
