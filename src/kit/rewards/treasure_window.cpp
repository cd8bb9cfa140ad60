#include "kit/rewards/treasure_window.h"

#include "core/game_setting.h"
#include "core/session.h"
#include "doors/tower.h"
#include "engine/base/clock.h"
#include "model/item/item_info.h"
#include "net/network_manager.h"
#include "player/prizes.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(TreasureWindow)

void TreasureWindow::OnOpenWindow() {
    std::erase(param_.itemList, nullptr);
    index = -1;
    showItemTime = 0;
    mTrSkip->setActive(!param_.isAutoShow);
    mTrContinue->setActive(!param_.isAutoShow);
    play(ShowRewardType::Fall);
    GameUtils::PlaySound("ui_boxreward");
    SetClickTime(0.3f);
}

void TreasureWindow::play(ShowRewardType stage) {
    for (std::size_t i = 0; i < mTrItems.size(); ++i) mTrItems[i]->setActive(ShowRewardType(i) == stage);
    engine::ClipPlayer& animation = *mAnimations.at(std::size_t(stage));
    animation.stop();
    animation.play();
}

bool TreasureWindow::showNext() {
    if (++index >= std::ssize(param_.itemList)) return false;
    const ItemInfoPtr& item = param_.itemList[std::size_t(index)];
    play(ShowRewardType::Treasure);
    mFinalItemUI->SetFinalItemUI(item, item->count < 2 ? 0 : item->count);
    GameUtils::PlaySound("ui_reward");
    SetClickTime(1);
    return true;
}

void TreasureWindow::OnUpdate() {
    constexpr float showGapTime = 1.2f;
    lockedFor_ -= engine::clock().deltaTime();
    const double now = engine::clock().time();
    if (!param_.isAutoShow || now <= showItemTime || !Session::isUpdateFrame) return;
    if (!NetworkManager::Instance().KnowsPlayer()) return;  // the next fight couldn't be asked for
    showItemTime = now + showGapTime;
    if (showNext()) return;
    Close();
    if (GameSetting::CombatJiaLanAuto) Door::StartNextJiaLanCombat();
}

void TreasureWindow::OnClickReward() {
    if (canClick() && !showNext()) OnClickSkip();
}

void TreasureWindow::OnClickClose() {
    if (canClick()) OnClickSkip();
}

void TreasureWindow::OnClickSkip() {
    if (param_.isAutoShow) return;
    GameUtils::PlaySound("click");
    Close();
}

void TreasureWindow::OnCloseWindow() {
    const Param shown = std::exchange(param_, {});
    if (!shown.isAutoShow && !shown.itemList.empty()) ShowPrize(Prizes{{shown.itemList.begin(), shown.itemList.end()}});
}

}  // namespace game
