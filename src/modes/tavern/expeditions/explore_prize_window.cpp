#include "modes/tavern/expeditions/explore_prize_window.h"

#include "battle/play/results/result_widgets.h"
#include "doors/tavern.h"
#include "engine/base/clock.h"
#include "model/item/reward_info.h"
#include "schema/tables/tavern_rows.wire.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(ExplorePrizeWindow)

constexpr float doublingTime = 0.5f, leastPrizeTime = 1;  // seconds

void Door::OpenExplorePrize(const NFMsg::ExploreAwardAck& ack) {
    auto* shown = UIManager::Instance()->FindWindow<ExplorePrizeWindow>();
    if (shown && shown->HasOpen()) return shown->ShowLater(ack);
    UIManager::Instance()->OpenWindowByParam<ExplorePrizeWindow>(ack);
}

void ExplorePrizeWindow::OnInitWindow() {
    SetUIFlags(UIFlagType::LockDepth, UIFlagType::Independent);
    mAnimation->playAutomatically = false;
}

void ExplorePrizeWindow::OnOpenWindow() {
    curves.StopAll();
    showChange = false;
    stime = 0;
    mUIEffect = GameUtils::ShowUIEffect(mUIEffect, GameUtils::GetUIEffect(&mLabWin->object(), 100),
                                        "Prefabs/Effect/Ui/eff_UIReward");
    RefreshUI();
    ShowExpHeroes(mGridPartner, *mPartnerUI, OwnHeroes(msg.partners), msg.exp);
    mAnimation->stop();
    mAnimation->play();
}

void ExplorePrizeWindow::RefreshUI() {
    const bool failed = result() == ExploreResult::Fail, doubled = result() == ExploreResult::Double;
    const bool won = doubled || result() == ExploreResult::Success;
    mLabWin->object().setActive(won);
    mLabFail->object().setActive(failed);
    mTrFail->setActive(failed);
    mTrDouble->object().setActive(doubled);

    RewardPtr reward;
    if (won || failed)
        reward = RewardInfo::NewRewardInfo(won ? msg.reward : ExploreRefreshData::Instance.failureReward);
    const std::vector<IconPtr> icons = reward ? reward->GetAwardItemList() : std::vector<IconPtr>();
    GameUtils::RefreshFinalItemUI(*this, mGrid, icons, mFinalItemUIList, 1);
    rewardCount = std::min(icons.size(), mFinalItemUIList.size());
    for (const auto& cell : mFinalItemUIList) {
        cell->labNum->setColor(engine::rgb(0xffffff));
        cell->labNum->object().setLocalScale(Vec3(1));
    }
}

void ExplorePrizeWindow::ShowChange() {
    if (!HasOpen() || result() != ExploreResult::Double || showChange) return;
    showChange = true;
    showTime = doublingTime;
    uiIndex = 0;
}

void ExplorePrizeWindow::OnUpdate() {
    stime += engine::clock().deltaTime();
    if (!showChange || uiIndex >= rewardCount) return;
    showTime += engine::clock().deltaTime();
    if (showTime < doublingTime) return;
    showTime = 0;
    FinalItemUIUpdate(uiIndex++);
}

void ExplorePrizeWindow::FinalItemUIUpdate(std::size_t index) {
    constexpr float swollen = 4, half = doublingTime / 2;
    const Handle<Label> label = mFinalItemUIList[index]->labNum.get();
    const std::int64_t count = mFinalItemUIList[index]->info()->Count();
    const auto scale = [label](float size) { label->object().setLocalScale(Vec3(size)); };
    curves.StartCurve(Ease::Type::Linear, 1.0f, swollen, half, scale, [=, this] {
        label->setColor(engine::rgb(0x8cff6e));
        label->setText(std::to_string(2 * count));
        curves.StartCurve(Ease::Type::Linear, swollen, 1.0f, half, scale);
    });
}

void ExplorePrizeWindow::OnClickClose() {
    if (stime < leastPrizeTime) return;
    GameUtils::PlaySound("click");
    if (later_.empty()) return Close();
    msg = later_.front();
    later_.pop_front();
    OnOpenWindow();
}

void ExplorePrizeWindow::OnCloseWindow() {
    later_.clear();
    mAnimation->stop();
    curves.StopAll();
}

}  // namespace game
