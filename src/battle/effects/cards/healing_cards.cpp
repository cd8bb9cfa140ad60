// Cards that heal and cleanse.
#include "battle/engine/combat.h"

namespace Korvane {
namespace {

// The whole side: negative statuses go, HP comes.
struct AddTeamHpSkillImpact : KorSkillImpact {
    void OnUseSkill(CardUse& use) override {
        KorSoldier* user = use.user();
        auto& action = use.info.act<KorActionAttack>(user, nullptr, this);
        for (KorSoldier* s : user->around(100, SoldierCamp::team, true)) {
            KorDamage& wd = action.info.make(s, user);
            s->RemoveBuff(BuffClass::state_negative, wd, this, action.info);
            wd.hp = -percent(user->GetProperty(PropertyType::PhysicalAttack), sum(rateParam));
            s->OnRecovery(wd, action.info, {.skill = this});
            OnAddBuff(s, action.info);
        }
    }
};

}  // namespace

void addHealingCards(Registry& r) { r.add<AddTeamHpSkillImpact>(SkillType::AddTeamHp); }

}  // namespace Korvane
