// The three pages of the festival's window.
#pragma once
#include "kit/offers/reward_row.h"
#include "modes/seasonal/event_shop_pages.h"
#include "modes/seasonal/summon_page.h"

namespace game {

struct FestivalGiftData;

// The festival's hero, and the way into its team dungeon.
class FestivalEventPage : public SummonPage {
public:
    DECLARE_VIEW(FestivalEventPage)
    UI(Label, mLabBtn)
    UI(Label, mLabDes)
    UI(Picture, mSprGame)
    UI(Node, mTrRechargeIcon)  // tells of the festival's avatar frame
    UI(Node, mTrTeamCopy)
    UI(Label, mLabTeamCopy)
    UI(Node, mTrDot)
    UI(Label, mLabFinish)
    UI_ON(OnClickTeamCopy)

    void OnOpenPage() override;
    void OnClosePage() override;

private:
    int Hero() const override;
    std::string Dates() const override;
    void Summon() override;
    void OnHeroShown() override;
};

// Its layout has no buy button.
class FestivalShopUI : public GoodsCell {
public:
    DECLARE_VIEW(FestivalShopUI)
};

class FestivalShopPage : public DiscountShopPage {
public:
    DECLARE_VIEW(FestivalShopPage)
    void OnRegisterEvent() override;

private:
    const GoodsList& Goods() const override;
    void Query() override;
    void Buy(const ShopGoods& goods, int count) override;
};

class FestivalGiftUI : public ScrollCell<const FestivalGiftData*> {
public:
    DECLARE_VIEW(FestivalGiftUI)
    UI(RewardRow, mRewardList)
    UI(Label, mLabNeed)   // spent, of the cost
    UI(Label, mLabNeed2)  // the cost
    UI(Node, mTrBtn)
    UI(Node, mTrReceived)
    UI_ON(OnClickGift)
    void OnShow(const FestivalGiftData* const& gift) override;
};

class FestivalGiftPage : public MyPage {
public:
    DECLARE_VIEW(FestivalGiftPage)
    UI(BetterScrollView, mScroll, ui::cell<FestivalGiftUI>())
    UI(Picture, mSprGame)
    UI(Label, mLabDes)

    void OnRegisterEvent() override;
    void OnOpenPage() override;
    void OnClosePage() override;

private:
    void RefreshUI();
};

}  // namespace game
