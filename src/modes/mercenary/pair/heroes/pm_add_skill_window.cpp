#include "modes/mercenary/pair/heroes/pm_add_skill_window.h"

#include "engine/base/log.h"
#include "hero/growth/partner_level_up_window.h"
#include "kit/heroes/ability_rows.h"
#include "model/hero/partner_info.h"
#include "model/skill/skill_info.h"
#include "modes/mercenary/pair/pair_mercenary_manager.h"
#include "ui/notice/pop_queue.h"
#include "ui/notice/tips_window.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(PmAddSkillWindow)

static const GameNotice::PopShow addSkillPopUp{
    PopShowType::PmAddSkill, GameNotice::InStage<StageType::PmStage>, [](const WndParam& param) -> MyWindow* {
        const SkillPtr& skill = param.as<SkillPtr>();
        return skill ? UIManager::Instance()->OpenWindowByParam<PmAddSkillWindow>(skill) : nullptr;
    }};

void CelebratePairLevelUp(const PartnerPtr& hero, std::int64_t addedSkill) {
    GameNotice::ShowPopShowWnd(PopShowType::MercenaryLevelUp,
                               PartnerLevelUpWindow::Param{hero, PartnerPlace::pair_mercenary});
    const SkillPtr skill = PairMercenaryManager::Instance->GetSkillinfo(addedSkill);
    if (!skill) engine::error("PartnerLevelUp addskill = null id = ", addedSkill);
    GameNotice::ShowPopShowWnd(PopShowType::PmAddSkill, skill);
}

void PmAddSkillWindow::OnOpenWindow() {
    if (!mSkillInfo) return;
    ShowSkillIcon(*mSprIcon, *mSkillInfo);
    mLabName->setText(mSkillInfo->Name());
}

void PmAddSkillWindow::OnClickSkill() {
    GameUtils::PlaySound("click");
    if (mSkillInfo)
        UIManager::Instance()
            ->OpenWindowByParam<TipsWindow>({.ShowBtn = true})
            ->ShowTips(mSkillInfo->Name(), mSkillInfo->Des());
}

void PmAddSkillWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    Close();
}

}  // namespace game
