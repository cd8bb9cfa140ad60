/*
 * Draws the partner and skill cells of the draft and reports taps on them. Both show a
 * FunGameInfo, which may be null: the cell is then drawn blank, and a tap plays the sound but
 * calls nothing.
 */
#include "modes/fungame/draft/fungame_cells.h"

#include "kit/heroes/ability_rows.h"
#include "model/hero/partner_info.h"
#include "model/skill/skill_info.h"
#include "modes/fungame/fungame_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(FunGamePartnerUI)
DEFINE_VIEW(FunGameSkillUI)

void FunGamePartnerUI::OnShow(const FunGameInfoPtr& info) {
    mSprIcon->setSprite(info ? info->mPartner->Icon() : "");
    mSprRare->setSprite(info ? info->mPartner->QualityIcon() : "");
    // Whether a partner is used is asked of the manager, while the skill cell reads the info's own
    // flag.
    mTrFlag->setActive(info && FunGameManager::Instance->IsUsed(*info));
}

void FunGamePartnerUI::OnClickPartner() {
    GameUtils::PlaySound("click");
    if (const FunGameInfoPtr info = Data(); info && actionClickPartner) actionClickPartner(info);
}

void FunGameSkillUI::OnShow(const FunGameInfoPtr& info) {
    const SkillPtr skill = info ? info->Skill : nullptr;
    // Cleared first, so that a reused cell without a skill does not keep the icon of the last one.
    mSprIcon->setSprite("");
    if (skill) ShowSkillIcon(*mSprIcon, *skill, teamSkills);
    mLabName->setText(skill ? skill->Name() : "");
    mTrFlag->setActive(skill && info->use);
}

void FunGameSkillUI::OnClickSkill() {
    GameUtils::PlaySound("click");
    // An info without a skill counts as empty here, so the handler can rely on both.
    if (const FunGameInfoPtr info = Data(); info && info->Skill && actionClickSkill) actionClickSkill(info);
}

}  // namespace game
