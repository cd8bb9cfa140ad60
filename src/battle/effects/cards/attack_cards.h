// Cards with which their user attacks.
#pragma once
#include "battle/effects/cards/skill_card.h"

namespace Korvane {

struct AttackSkillImpact : MageCard {
    bool AttackOnce(KorSoldier* attacker, int32_t count, CardUse& use) override;
    void OnUseSkill(CardUse& use) override;
    void OnHitTargetAddBuff(Hurt& h) override;
    // The optional comes by reference, so a refusal can leave its reason there for the caller
    // besides answering false.
    bool IsLegalUseParam(const KorSkillUseParam& param, std::optional<UseSkillFailedType>& tips) override;
};

}  // namespace Korvane
