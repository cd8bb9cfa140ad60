#include "kit/runs/skill_card_face.h"

#include "engine/base/log.h"
#include "kit/heroes/ability_rows.h"
#include "model/rows.h"
#include "model/skill/skill_info.h"
#include "player/team_manager.h"
#include "schema/tables/battle_rows.wire.h"
#include "schema/tables/hero_rows.wire.h"

namespace game {

DEFINE_VIEW(SkillCardFace)

void SkillCardFace::Show(const SkillInfo& skill, const ModelData* model, const PartnerData* hero) {
    mLabMP->setText(skill.CostMp());
    mLabName->setText(skill.Name());
    mLabDes->setText(skill.Des());
    mSprBK->setSprite(engine::join("zdkp-jn0", int(skill.Career())));
    ShowSkillIcon(*mSprIcon, skill, model ? heroSkills : teamSkills);
    mSprPartner->object().setActive(model != nullptr);
    if (model) {
        mSprPartner->setSprite(model->icon);
        mSprRare->setSprite(engine::join("txk-", hero ? hero->quality : 1));
    }
    const int chosen = TeamManager::Instance->SkillCard();
    if (const auto* look = chosen > 0 ? row<CombatSkillCardData>(chosen) : nullptr) mSprBK2->setSprite(look->icon);
}

}  // namespace game
