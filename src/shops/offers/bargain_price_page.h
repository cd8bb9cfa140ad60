// The bargain packs of one kind: the day's pack, the week's two, or an event's, of which one shows at a time.
#pragma once
#include "kit/offers/reward_row.h"
#include "shops/offers/gift_page.h"

namespace game {

// One pack, with the hero chosen for it.
class BargainPackUI : public engine::ui::View, public Keeper {
public:
    DECLARE_VIEW(BargainPackUI)
    UI(Label, mLabName)
    UI(RewardRow, mReward)
    UI(Node, mTrDiscount)
    UI(Label, mLabDiscount)
    UI(Node, mTrPartner)
    UI(Sprite, mSprPartner)
    UI(Sprite, mSprRare)
    UI(Node, mTrAdd)
    UI(Label, mLabPartner)
    UI(Node, mTrBuy)
    UI(Label, mLabPrice)
    UI(Node, mTrBought)
    UI_VALUE(std::string, emptyFrame, "txk-4")
    UI_VALUE(int, emptyLid, 410673)
    UI_ON(OnClickPartner)
    UI_ON(OnClickBuy)

    std::function<void(const BargainPriceGiftInfo&, int partner)> actionBuy;
    void SetPack(BPGiftPtr pack);  // none: hidden. For another one the hero is chosen anew
    void RefreshUI();
    const BPGiftPtr& Pack() const { return pack_; }
    int PackId() const { return packId_; }  // outlasts it

private:
    void ShowPartner();
    BPGiftPtr pack_;
    Kept<int> packId_{this}, partnerId{this};
};

class BargainSwitchUI : public SimpleBtn {
public:
    DECLARE_VIEW(BargainSwitchUI)
};

class BargainPricePage : public GiftPage {
public:
    DECLARE_VIEW(BargainPricePage)
    UI(BargainPackUI, mPack1)
    UI(BargainPackUI, mPack2)
    UI(Grid, mGridSwitch)
    UI(Node, mTrCard)
    UI(Sprite, mSprCard)
    UI(Node, mTrCardStar)
    UI_VALUE(float, twoPacksApart, 416)
    UI_VALUE(float, cardBesideHero, 140)
    UI_ON(OnClickCard)

    void OnInitPage() override;
    void OnRegisterEvent() override;
    void OnOpenPage() override;
    void OnUpdate() override;

private:
    void RefreshUI();
    void ShowSwitches();
    void ShowCard();
    void Buy(const BargainPriceGiftInfo& pack, int partner);
    bool OffersCard(const BargainPriceGiftInfo& pack) const;
    int MissingChoice(const BargainPriceGiftInfo& pack, int partner) const;

    std::vector<BPGiftPtr> mListGift;  // as they were at the opening
    Kept<int> card_config{this};
    bool asked_ = false;  // for fresh packs; once in its life
    std::vector<Handle<BargainSwitchUI>> switches_;
};

}  // namespace game
