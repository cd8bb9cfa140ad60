// A fighter's picture in the frame of its quality.
#pragma once
#include <string>

#include "battle/play/screen/fwd.h"
#include "engine/ui/fwd.h"

namespace game {

struct FighterPortrait {
    std::string icon;  // empty: unknown
    int quality = 1;   // of all who are no heroes
    void Show(engine::ui::Sprite& picture, engine::ui::Sprite& frame) const;
};

FighterPortrait PortraitOf(const BattleActor& actor);
FighterPortrait PortraitOf(int configID, int soldierType);  // of a hero's or a monster's row

}  // namespace game
