#include "modes/mercenary/run/team/mercenary_skill_uc.h"

#include "kit/heroes/ability_rows.h"
#include "model/rows.h"
#include "model/skill/skill_info.h"
#include "player/team_manager.h"
#include "schema/tables/battle_rows.wire.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(MercenarySkillUC)

void MercenarySkillUC::OnShow(const MercenarySkillGroup& group) {
    if (!group.Skill) return;
    group.Unlock ? ShowSkillIcon(*mSprSkill, *group.Skill, teamSkills) : mSprSkill->setSprite("jbzl-jjjnd");
    mLbName->setText(group.Unlock ? group.Skill->Name() : "");
    const int chosen = TeamManager::Instance->SkillCard();
    if (const auto* look = chosen > 0 ? row<CombatSkillCardData>(chosen) : nullptr) mSprBK->setSprite(look->uiIcon);
}

void MercenarySkillUC::OnClickSkill() {
    GameUtils::PlaySound("click");
    if (Data().Unlock && Data().Skill) actionClickSkill(SkillPtr(Data().Skill));
}

}  // namespace game
