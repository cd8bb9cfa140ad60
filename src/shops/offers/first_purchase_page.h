// The two pages that show a hero: the reward for the first purchase, and the hero of the hero packs.
#pragma once
#include "model/fwd.h"
#include "shops/offers/gift_page.h"
#include "ui/items/final_item_ui.h"

namespace game {

enum class FirstPurchase { None = 0, Waits = 1, Claimed = 2 };
FirstPurchase FirstPurchaseState();

class HeroOfferPage : public GiftPage {
public:
    using Self = HeroOfferPage;
    UI(Label, mLabName)
    UI(Sprite, mSprIcon)
    UI(Sprite, mSprRare)
    UI_LIST(Sprite, mGoRaces, {3})  // its career and races
    UI_LIST(Label, mLabRaces, {3})
    UI_ON(OnClickPartner)
    UI_EVENT(press, OnPressRace, Node&, bool)

protected:
    void ShowPartner(int config);

private:
    PartnerPtr mPartner;
};

class FirstPurchasePage : public HeroOfferPage {
public:
    DECLARE_VIEW(FirstPurchasePage)
    UI_LIST(FinalItemUI, mRewardList, {4})
    UI(Node, mTrPurchase)
    UI(Label, mLabPurchase)
    UI_ON(OnClickBuy)
    void OnRegisterEvent() override;
    void OnOpenPage() override;

private:
    void ShowState();
};

// It sells nothing.
class PartnerGiftPage : public HeroOfferPage {
public:
    DECLARE_VIEW(PartnerGiftPage)
    void OnRegisterEvent() override;
    void OnOpenPage() override;
};

}  // namespace game
