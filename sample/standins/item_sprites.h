// The pictures of items, "item-3001" for the one with that id.
#pragma once
#include <optional>
#include <string_view>

#include "engine/ui/atlas.h"

namespace sample {

std::optional<engine::ui::SpritePicture> itemSprite(std::string_view name);

}  // namespace sample
