#include "modes/mercenary/run/results/run_reward_window.h"

#include <algorithm>

#include "engine/base/log.h"
#include "model/item/item_info.h"
#include "schema/common.wire.h"
#include "ui/motion/slide.h"
#include "ui/widget_helpers.h"

namespace game {

static std::vector<ItemPtr> mergedByKind(const std::vector<NFMsg::MsgItem>& items) {
    std::vector<ItemInfoPtr> merged;
    for (const NFMsg::MsgItem& item : items) {
        if (const auto known = std::ranges::find(merged, item.configID, &ItemInfo::ConfigId); known != merged.end())
            (*known)->count += item.num;
        else if (ItemInfoPtr made = ItemInfo::NewItemInfo(item.configID, item.num))
            merged.push_back(std::move(made));
    }
    std::ranges::stable_sort(merged, {}, &ItemInfo::Quality);
    return {merged.begin(), merged.end()};
}

void RunRewardWindow::ShowRewards(int gold, int gcoin, int money, const std::vector<NFMsg::MsgItem>& items) {
    GameUtils::PlaySound("ui_mercenary_reward");
    mAnimation->stop();
    mAnimation->play();
    labGold->setText(engine::join("+", gold));
    labGold->setColor({1, 1, 1, 1});
    labGcoin->setText(engine::join("+", gcoin));
    labMoney->setText(engine::join("+", money));
    labMoney->object().setActive(money != 0);
    placePurses();
    GameUtils::RefreshFinalItemUI(*this, mGrid, mergedByKind(items), finalItemList, 0.95f);
    FitPanel(0);
}

void RunRewardWindow::placePurses() {
    constexpr float apart = 240, iconsWidth = 64;
    float x = iconsWidth - apart * float(1 + labMoney->object().active()) / 2;
    for (const auto& purse : {labGold, labGcoin, labMoney}) PlaceX(&purse->object(), std::exchange(x, x + apart));
}

void RunRewardWindow::FitPanel(int below) {
    constexpr float halfAnItem = 44, margin = 36, crest = 20, aboveButton = -262;
    const float top = mSprBk->object().localPosition().y;
    const float height = top - mGrid->object().localPosition().y + halfAnItem + margin + float(below);
    mSprBk->setHeight(int(height));
    PlaceY(mTrStage, std::max(height / 2 - crest, height + aboveButton) - top);
}

}  // namespace game
