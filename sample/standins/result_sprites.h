// The artwork of the end windows: panels, crests and stars, warm for a victory and cold for a defeat.
#pragma once
#include "engine/ui/atlas.h"

namespace sample {

std::optional<engine::ui::SpritePicture> resultSprite(std::string_view name);  // none: it is none of these

}  // namespace sample
