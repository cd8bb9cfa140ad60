// Cards that hand out buffs in a way of their own.
#pragma once
#include "battle/effects/cards/skill_card.h"

namespace Korvane {

// Makes twins of the card's fighter and the user, which bring each other back. No type selects it.
struct ShuangShengSkillImpact : SkillCard {
    void OnUseSkill(CardUse& use) override;
};

}  // namespace Korvane
