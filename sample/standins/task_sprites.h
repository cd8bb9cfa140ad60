// The artwork of the tasks: their buttons and rows, the chest, and the medals of achievements.
#pragma once
#include "engine/ui/atlas.h"

namespace sample {

std::optional<engine::ui::SpritePicture> taskSprite(std::string_view name);  // none: it is none of these

}  // namespace sample
