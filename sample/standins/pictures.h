// Pictures of the stand-in figures, for the interface.
#pragma once
#include <memory>
#include <optional>
#include <string>

#include "engine/ui/atlas.h"

namespace sample {

// "head_bram" is the portrait of the model "bram"; all other icons are the theme's stand-ins.
std::optional<engine::ui::SpritePicture> makeSprite(std::string_view atlas, std::string_view name);
// "art_bram" shows the whole figure, any other name a landscape.
std::shared_ptr<engine::Texture> makePainting(const std::string& name);

}  // namespace sample
