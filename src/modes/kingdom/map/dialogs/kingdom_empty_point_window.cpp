#include "modes/kingdom/map/dialogs/kingdom_empty_point_window.h"

#include "core/game_setting.h"
#include "core/generator_type.h"
#include "engine/base/log.h"
#include "model/item/reward_info.h"
#include "model/rows.h"
#include "schema/tables/kingdom_rows.wire.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(KingdomEmptyPointWindow)

void KingdomEmptyPointWindow::OnOpenWindow() {
    const auto* point = row<KingdomMapPosData>(mTargetPos);
    if (!point) return;
    mTogNotice->setQuietly(GameSetting::GetForbidWeeklyConfirm(WeeklyConfirmType::KingdomEmpty));
    mLabel->setText(engine::join("x", point->food));
    const RewardPtr reward = RewardInfo::NewRewardInfo(point->rewardID);
    GameUtils::RefreshFinalItemUI(*this, mGrid, reward ? reward->GetAwardItemList(1) : std::vector<IconPtr>(),
                                  mListFinalItemUI, 0.8f);
    mScroll->reset();
}

void KingdomEmptyPointWindow::OnToggle(bool on) {
    GameUtils::PlaySound("ui_toggle");
    GameSetting::SetForbidWeeklyConfirm(WeeklyConfirmType::KingdomEmpty, on);
    mTogNotice->setQuietly(GameSetting::GetForbidWeeklyConfirm(WeeklyConfirmType::KingdomEmpty));
}

void KingdomEmptyPointWindow::OnClickOK() { answer(true); }
void KingdomEmptyPointWindow::OnClickCannel() { answer(false); }

void KingdomEmptyPointWindow::answer(bool confirmed) {
    GameUtils::PlaySound("click");
    Close();
    EventGenerator::FireEvent(GeneratorType::KingdomEmptyConfirm, mTargetPos, confirmed);
}

}  // namespace game
