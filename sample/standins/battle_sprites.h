// The artwork of the battle screen: cards, icons of skills, buffs and careers, buttons and bars.
#pragma once
#include "engine/ui/atlas.h"

namespace sample {

std::optional<engine::ui::SpritePicture> battleSprite(std::string_view name);  // none: it is none of these
engine::Texture turnDial();     // a third each for the player's cards, the opponent's, and the fight
engine::Texture arrowRibbon();  // repeats along its width

}  // namespace sample
