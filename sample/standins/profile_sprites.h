// The artwork of the profile: frames for avatars, and the looks of the city.
#pragma once
#include "engine/ui/atlas.h"

namespace sample {

std::optional<engine::ui::SpritePicture> profileSprite(std::string_view name);  // none: it is none of these

}  // namespace sample
