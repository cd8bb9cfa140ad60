#include "kit/rewards/reward_item_show_window.h"

#include "doors/eternal.h"
#include "model/item/item_info.h"
#include "ui/notice/game_notice.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(RewardItemShowWindow)

void RewardItemShowWindow::OnOpenWindow() {
    std::vector<ItemInfoPtr> merged;
    for (const ItemInfoPtr& item : param_.mListItemInfo) {
        if (!item) continue;
        const auto same = std::ranges::find(merged, item->ConfigId(), &ItemInfo::ConfigId);
        if (same == merged.end())
            merged.push_back(std::make_shared<ItemInfo>(*item));  // a copy: the caller's counts stay
        else
            (*same)->count += item->count;
    }
    GameUtils::RefreshFinalItemUI(*this, mGrid, std::vector<IconPtr>(merged.begin(), merged.end()), mListUI, 1);
    mTraNone->setActive(merged.empty());
}

void RewardItemShowWindow::choose(int choice) {
    if (const auto tell = param_.actionClick) tell(choice);
    Close();
}

void RewardItemShowWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    choose(goesOn);
}

void RewardItemShowWindow::OnClickGiveUp() {
    constexpr int endTheRun = 60;
    GameUtils::PlaySound("click");
    GameNotice::ShowConfrimWindow(endTheRun, [self = Handle(this)] {
        Door::EndEternalRun();
        if (self) self->choose(ended);
    });
}

}  // namespace game
