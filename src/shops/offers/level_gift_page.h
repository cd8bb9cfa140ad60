// Packs that are sold once each, from a team level on.
#pragma once
#include "kit/offers/reward_row.h"
#include "shops/offers/gift_page.h"
#include "ui/widgets/better_scroll_view.h"

namespace game {

struct LevelGiftData;

class LevelGiftListUI : public ScrollCell<const LevelGiftData*> {
public:
    DECLARE_VIEW(LevelGiftListUI)
    UI(Label, mLabLevel)
    UI(RewardRow, mReward)
    UI(Node, mTrBtn)
    UI(Label, mLabPrice)
    UI(Node, mTrDone)
    UI_ON(Btn_buyClick)
    void OnShow(const LevelGiftData* const& gift) override;
};

class LevelGiftPage : public GiftPage {
public:
    DECLARE_VIEW(LevelGiftPage)
    UI(BetterScrollView, mScroll, ui::cell<LevelGiftListUI>())
    void OnRegisterEvent() override;
    void OnOpenPage() override;

private:
    void OnBought();
};

}  // namespace game
