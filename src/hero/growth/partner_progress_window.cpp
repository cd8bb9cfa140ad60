#include "hero/growth/partner_progress_window.h"

#include "content/language_manager.h"
#include "kit/heroes/hero_widgets.h"
#include "model/hero/partner_info.h"
#include "model/hero/stat_texts.h"
#include "model/skill/ability_info.h"
#include "schema/tables/hero_rows.wire.h"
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
    const PartnerData& data = mPartner->Data();
    const int row = step == 2 ? data.up2Property : step == 3 ? data.up3Property : data.upProperty;
    GameUtils::ShowBasicStats(mNowProperty, *mPartner);
    GameUtils::ShowBasicStats(mLastProperty, *mPartner, GameUtils::GetPropertyAttributeSet(row), -1);
    const int capBefore = step >= 1 && step <= 3 ? 50 + 10 * step : 90;
    labLvLeft->setText(capBefore);
    labLvRight->setText(capBefore + 10);

    const int granted = mPartner->CurrentProgressAbility();
    ability = granted >= 1 ? AbilityInfo::NewAbilityInfo(granted, step) : nullptr;
    labAbilityLab->setText(ability ? LanguageManager::GetLanguage(100000598) : "");
    mSprAbility->setSprite(ability ? ability->Icon() : "");
}

void PartnerProgressWindow::OnClickAbility() {
    GameUtils::PlaySound("click");
    if (ability) UIManager::Instance()->OpenWindow<TipsWindow>()->ShowTips(ability->Name(), ability->Des());
}

}  // namespace game
