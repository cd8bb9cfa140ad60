// The artwork of the shops: coins of the modes, tickets, gift boxes and the lucky wheel.
#pragma once
#include "engine/ui/atlas.h"

namespace sample {

std::optional<engine::ui::SpritePicture> shopSprite(std::string_view name);  // none: it is none of these

}  // namespace sample
