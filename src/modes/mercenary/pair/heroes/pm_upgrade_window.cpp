#include "modes/mercenary/pair/heroes/pm_upgrade_window.h"

#include "content/language_manager.h"
#include "engine/base/log.h"
#include "figures/preview_utils.h"
#include "kit/heroes/hero_facts.h"
#include "kit/heroes/hero_widgets.h"
#include "model/hero/partner_info.h"
#include "model/rows.h"
#include "modes/mercenary/pair/heroes/pm_add_skill_window.h"
#include "modes/mercenary/pair/pair_mercenary_manager.h"
#include "modes/mercenary/pair/pair_roles.h"
#include "net/network_manager.h"
#include "schema/pair_run.wire.h"
#include "schema/tables/pair_run_rows.wire.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(PmUpgradeGroup)
DEFINE_VIEW(PmUpgradeWindow)

// ---- a career

void PmUpgradeGroup::RefreshCareer(int career) {
    constexpr int textChooseAsLogistics = 410142, textChooseAsVanguard = 410143;
    career_ = career;
    const auto* data = row<PairMercenaryCareerData>(career);
    if (!data) return engine::error("PairMercenaryCareerData is null career = ", career);
    const PartnerPtr hero = PartnerInfo::NewPartnerInfo(0, data->partner);
    if (!hero) return;
    mPreviewCtrl->PreviewActor(*hero, {.showWin = true});
    GameUtils::ShowCareerRaces(mSprRaces, mLabRaces, *hero);
    mLabMoveRange->setText(hero->MoveRange());
    mLabAttackRange->setText(hero->AttackRange());
    mLabBtn->setText(LanguageManager::GetLanguage(IsVanguard() ? textChooseAsVanguard : textChooseAsLogistics));
}

void PmUpgradeGroup::OnClickUpgrade() {
    GameUtils::PlaySound("click");
    actionChoose(career_);
}

void PmUpgradeGroup::OnClickMoveRange() { ExplainMoveRange(); }
void PmUpgradeGroup::OnClickAttackRange() { ExplainAttackRange(); }

// ---- the window

void PmUpgradeWindow::OnInitWindow() {
    SetUIFlag(UIFlagType::FullScreen);
    for (PmUpgradeGroup* group : groups())
        group->actionChoose = [this](int career) {
            if (param_.hero && param_.hero->Level() == 0 && !IsUnderWay<NFMsg::PmBattlePartnerLevelReq>())
                PairMercenaryManager::Instance->PartnerLevelUp(param_.hero->id, career);
        };
}

void PmUpgradeWindow::OnRegisterEvent() {
    PreviewUtils::Instance().WindowActiveLight(*this, true);
    whileOpen += PairMercenaryManager::Instance->actionPartnerLevelUp.add(
        [this](std::int64_t hero, std::int64_t skill) { OnPartnerLevelUp(hero, skill); });
}

void PmUpgradeWindow::OnUnRegisterEvent() {
    for (PmUpgradeGroup* group : groups())
        if (group) group->mPreviewCtrl->Recycle();
    PreviewUtils::Instance().WindowActiveLight(*this, false);
}

void PmUpgradeWindow::OnOpenWindow() {
    for (std::size_t i = 0; i < groups().size(); ++i) {
        groups()[i]->object().setActive(i < param_.careerList.size());
        if (i < param_.careerList.size()) groups()[i]->RefreshCareer(param_.careerList[i]);
    }
}

void PmUpgradeWindow::OnPartnerLevelUp(std::int64_t hero, std::int64_t addedSkill) {
    if (!param_.hero || param_.hero->id != hero) return;
    UIManager::Instance()->CloseWindow(this, true);
    CelebratePairLevelUp(PairMercenaryManager::Instance->GetPartner(hero), addedSkill);
}

void PmUpgradeWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    UIManager::Instance()->CloseWindow(this, true);
}

}  // namespace game
