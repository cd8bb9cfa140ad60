// Cards that bring new fighters onto the grid.
#pragma once
#include "battle/effects/cards/skill_card.h"

namespace Korvane {

// Opens holes that insects come from, each with its first insect.
struct ChongDongSkillImpact : ActorCard {
    KorSoldier* CreateMob(KorSoldier* by, int32_t pos, KorBaseInfo& info);  // null: none was made
    void Announce(KorSoldier* by, Soldiers& made, KorBaseInfo& info);       // and gives them the card's buff

    std::optional<KorSkillUseParam> OnAiChooseTarget(Soldiers*) override;
    void OnUseSkill(CardUse& use) override;
};

}  // namespace Korvane
