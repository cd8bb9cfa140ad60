// The two pages that sell one fixed pack: the newcomer's, and the weekend's with its free gift of will.
#pragma once
#include "kit/offers/reward_row.h"
#include "shops/offers/gift_page.h"

namespace game {

struct GiftParamData;

class FixedPackPage : public GiftPage {
public:
    UI(RewardRow, mReward)
    UI(Label, mLabPrice)
    UI(Node, mTrDiscount)
    UI(Label, mLabDiscount)

protected:
    void ShowPack(const GiftParamData* pack);  // none is fine
};

class NewbieGiftPage : public FixedPackPage {
public:
    DECLARE_VIEW(NewbieGiftPage)
    UI_ON(OnClickBuy)
    void OnRegisterEvent() override;
    void OnOpenPage() override;
};

class WeekGiftPage : public FixedPackPage {
public:
    DECLARE_VIEW(WeekGiftPage)
    UI(Label, mLabWill)
    UI(Node, mTrFree)
    UI(Node, mTrBuy)
    UI_ON(OnClickFree)
    UI_ON(OnClickBuy)
    UI_ON(OnClickWill)
    void OnRegisterEvent() override;
    void OnOpenPage() override;

private:
    void RefreshUI();
    void OnFlagsChange();
    bool useWill = false;  // the free gift was asked for
};

}  // namespace game
