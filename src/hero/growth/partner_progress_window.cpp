#include "hero/growth/partner_progress_window.h"

#include "content/language_manager.h"
#include "kit/heroes/ability_rows.h"
#include "kit/heroes/hero_widgets.h"
#include "model/hero/partner_info.h"
#include "model/skill/ability_info.h"
#include "ui/notice/pop_queue.h"
#include "ui/notice/tips_window.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(PartnerProgressWindow)

static const GameNotice::PopWindow<PartnerProgressWindow> progressPopUp{PopShowType::PartnerProgress,
                                                                        GameNotice::InStage<StageType::TownStage>};

void PartnerProgressWindow::OnOpenWindow() {
    celebrate(mTrTitle);
    if (!mPartner) return;
    const int step = mPartner->PartnerProgress();
    GameUtils::ShowBasicStats(mNowProperty, *mPartner);
    GameUtils::ShowBasicStats(mLastProperty, *mPartner->GrownTo(mPartner->Level(), step - 1));
    const int capBefore = step >= 1 && step <= 3 ? 50 + 10 * step : 90;
    labLvLeft->setText(capBefore);
    labLvRight->setText(capBefore + 10);

    const int granted = mPartner->CurrentProgressAbility();
    ability = granted >= 1 ? AbilityInfo::NewAbilityInfo(granted, step) : nullptr;
    labAbilityLab->setText(ability ? LanguageManager::GetLanguage(100000598) : "");
    mSprAbility->setSprite("");
    if (ability) ShowAbilityIcon(*mSprAbility, *ability);
}

void PartnerProgressWindow::OnClickAbility() {
    GameUtils::PlaySound("click");
    if (ability) UIManager::Instance()->OpenWindow<TipsWindow>()->ShowTips(ability->Name(), ability->Des());
}

}  // namespace game
