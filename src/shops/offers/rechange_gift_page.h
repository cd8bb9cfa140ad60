// A reward for each tier of the total that was recharged, once the first purchase's is taken.
#pragma once
#include "kit/offers/reward_row.h"
#include "shops/offers/gift_page.h"
#include "ui/widgets/better_scroll_view.h"

namespace game {

struct RechargeGiftData;

class RechangeGiftUI : public ScrollCell<const RechargeGiftData*> {
public:
    DECLARE_VIEW(RechangeGiftUI)
    UI(Label, mLabCost)
    UI(RewardRow, mReward)
    UI(Sprite, mSprBtn)
    UI(Label, mLabBtn)
    UI(Node, mTrDone)
    UI_ON(OnClickOK)
    void OnShow(const RechargeGiftData* const& tier) override;
};

class RechangeGiftPage : public GiftPage {
public:
    DECLARE_VIEW(RechangeGiftPage)
    UI(BetterScrollView, mScroll, ui::cell<RechangeGiftUI>())
    void OnRegisterEvent() override;
    void OnOpenPage() override;
};

}  // namespace game
