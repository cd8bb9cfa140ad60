// Cards with which their user attacks.
#pragma once
#include "battle/engine/combat.h"

namespace Korvane {

struct AttackSkillImpact : KorSkillImpact {
    // One attack of the card; `count` is its number. False: nobody to attack.
    virtual bool AttackOnce(KorSoldier* attacker, int32_t count, CardUse& use);

    void OnUseSkill(CardUse& use) override;
    void OnHitTargetAddBuff(Hurt& h) override;
    bool IsLegalUseParam(const KorSkillUseParam& param, std::optional<UseSkillFailedType>& tips) override;
    bool NeedAttackTarget() override { return true; }

protected:
    void attackAsMage(CardUse& use, int32_t count);  // the side may grant mages one more
};

}  // namespace Korvane
