// The artwork of friends, chat, mail and rankings: rows, medals, bubbles, letters and faces.
#pragma once
#include "engine/ui/atlas.h"

namespace sample {

std::optional<engine::ui::SpritePicture> socialSprite(std::string_view name);  // none: it is none of these

}  // namespace sample
