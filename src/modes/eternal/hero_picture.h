// A hero's head in the expedition's cells.
#pragma once
#include "engine/ui/sprite.h"
#include "model/hero/partner_info.h"

namespace game {

// Without a hero the three are emptied.
inline void ShowHeroPicture(engine::ui::Sprite& icon, engine::ui::Sprite& rare, engine::ui::Sprite& frame,
                            const PartnerInfo* hero) {
    icon.setSprite(hero ? hero->Icon() : "");
    rare.setSprite(hero ? hero->QualityIcon() : "");
    frame.setSprite(hero ? hero->UpQualityIcon() : "");
}

}  // namespace game
