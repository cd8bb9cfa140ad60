#include "modes/tower/combat/floor_dialogs.h"

#include "model/hero/partner_info.h"
#include "model/item/item_info.h"
#include "model/item/reward_info.h"
#include "modes/tower/jialan_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(JiaLanBanWindow)
DEFINE_VIEW(JiaLanDropWindow)

void JiaLanBanWindow::OnOpenWindow() {
    for (std::size_t i = 0; i < IconList.size(); ++i) {
        const PartnerPtr hero = i < banPartner.size() ? PartnerInfo::NewConfigPartner(banPartner[i], 1) : nullptr;
        IconList[i]->object().setActive(hero != nullptr);
        if (!hero) continue;
        IconList[i]->setSprite(hero->Icon());
        RareList.at(i)->setSprite(engine::join("txk-", int(hero->Quality())));
    }
    mGrid->layout();
}

void JiaLanBanWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    Close();
}

// ---- drops

void JiaLanDropWindow::OnInitWindow() {
    for (BetterScrollView* list : {&*mScroll, &*mScroll2})
        list->WireCells<DropUI>([](DropUI& cell) { cell.IsShowCount = [] { return true; }; });
}

void JiaLanDropWindow::OnOpenWindow() {
    const auto itemsOf = [](int rewardId) {
        const RewardPtr reward = RewardInfo::NewRewardInfo(rewardId);
        const std::vector<ItemInfoPtr> items = reward ? reward->GetAwardItems() : std::vector<ItemInfoPtr>();
        return std::vector<IconPtr>(items.begin(), items.end());
    };
    const JiaLanManager& tower = *JiaLanManager::Instance;
    const bool first = tower.NowLevel >= tower.FirstRewardLevel;
    mLabTitle->setText(tower.NowLevelStr());
    mScroll->ShowList(itemsOf(param_.rewardID));
    mTrReward2->setActive(first);
    if (first) mScroll2->ShowList(itemsOf(param_.rewardID2));
    mTrRoot->setLocalPosition({0, first ? 220 : 163, 0});
    mSprBK->setHeight(first ? 415 : 310);
}

void JiaLanDropWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    Close();
}

}  // namespace game
