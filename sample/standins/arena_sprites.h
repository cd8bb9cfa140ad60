// The artwork of the competitive modes.
#pragma once
#include "engine/ui/atlas.h"

namespace sample {

std::optional<engine::ui::SpritePicture> arenaSprite(std::string_view name);  // none: it is none of these

}  // namespace sample
