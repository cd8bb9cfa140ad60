// Attack cards that choose their targets, or their attackers, in a way of their own.
#pragma once
#include "battle/effects/cards/skill_card.h"

namespace Korvane {

// Blows up an insect.
struct YinBaoSkillImpact : SkillCard {
    void YinBao(KorSoldier* insect, KorBaseInfo& info);

    bool IsLegalAISoldier(KorSoldier* s) override;
    void OnUseSkill(CardUse& use) override { YinBao(use.user(), use.info); }
};

// An attack that brings a card. No type selects it.
struct LianXieZhanSkillImpact : SkillCard {
    void OnUseSkill(CardUse& use) override;
};

}  // namespace Korvane
