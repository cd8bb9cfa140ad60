// Cards that bring new fighters onto the grid.
#include "battle/engine/combat.h"

namespace Korvane {
namespace {

struct ZhaoHuanByPosSkillImpact : KorSkillImpact {
    void OnUseSkill(CardUse& use) override {
        Soldiers made = combat().found<KorSoldier*>();
        for (int32_t pos : use.param.targetPos)
            if (KorSoldier* s = combat().CreateSoldier(soldier, pos, cfg(intParam))) made.add(s);
        combat().OnCreateSoldier(soldier, made, CreatType::normal, use.info);
    }
};

}  // namespace

void addSummonCards(Registry& r) { r.add<ZhaoHuanByPosSkillImpact>(SkillType::ZhaoHuanByPos); }

}  // namespace Korvane
