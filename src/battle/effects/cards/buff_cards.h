// Cards that put buffs on their user, or on those around it.
#pragma once
#include "battle/effects/cards/skill_card.h"

namespace Korvane {

// What the buff cards of fighters and of sides have in common.
struct BuffCard : SkillCard {
    int32_t GetSkillRange() override { return cfg(rangeParam); }
    bool NeedAttackTarget() override;  // statuses are for those who are fighting

protected:
    bool canTake(const KorSoldier* s) const;  // one more stack of the buff
    bool suitsAiType(KorSoldier* s) const;
};

struct AddBuffSkillImpact : BuffCard {
    void OnUseSkill(CardUse& use) override { OnAddBuff(use.user(), use.info); }
    bool NeedAttackTarget() override;
    bool IsLegalAISoldier(KorSoldier* s) override;

protected:
    // The buff for the target; with a range, `each` deals with those around it. False: the card has no buff.
    bool giveInRange(KorSoldier* target, KorBaseInfo& info, Func<void(KorSoldier*)> each);
    bool giveInRange(KorSoldier* target, KorBaseInfo& info, CareerRace only = CareerRace::None);
    void giveExtra(KorSoldier* target, KorBaseInfo& info);

private:
    bool isSecondPriest(const KorSoldier* who) const;
};

// The pact. Awake, a death by its delayed damage draws cards.
struct ShiYanZhiYueSkillImpact : AddBuffSkillImpact {
    void AddSkill(KorBaseInfo& info);
};

}  // namespace Korvane
