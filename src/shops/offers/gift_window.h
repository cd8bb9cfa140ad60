// The limited offers, with a button for each one that is open. It closes when none is left.
#pragma once
#include "kit/offers/offer_tab.h"
#include "shops/offers/gift_page.h"
#include "ui/countdown.h"

namespace game {

enum class GiftPageType { BargainPrice, NewbieGift, PartnerGift, FirstPurchase, LevelGift, RechangeGift, WeekGift };
template <> inline constexpr std::array pageNames<GiftPageType>{
    "BargainPrice", "NewbieGift", "PartnerGift", "FirstPurchase", "LevelGift", "RechangeGift", "WeekGift"};

struct GiftOffer {
    GiftPageType page = GiftPageType::BargainPrice;
    BPGiftType kind = BPGiftType::all;  // of bargain packs
    friend bool operator==(const GiftOffer&, const GiftOffer&) = default;
};

class GiftBtnUI : public OfferTab {
public:
    DECLARE_VIEW(GiftBtnUI)
    UI(Label, mLabTime)

    void SetBtnType(GiftOffer offer);
    void RefreshSelect(GiftOffer selected);
    void onUpdate() override;
    engine::ui::Callback<> actionEnded;  // some seconds after its time has run out

private:
    GiftOffer offer_;
    std::int64_t refresh_time = 0;  // server seconds; 0: no countdown
    Countdown countdown_;
};

class GiftWindow : public MyPageWindow<GiftPageType> {
public:
    DECLARE_VIEW(GiftWindow)
    using Param = GiftOffer;
    UI(Grid, mGrid)
    UI_ON(OnClickClose)

    static std::vector<GiftOffer> OpenOffers();  // in the order of the bar
    GiftOffer Selected() const { return {GetCurrPage(), mBPGiftType}; }

    void OnInitWindow() override { SetUIFlag(UIFlagType::MaskWnd); }
    void OnSetWndParamList(const WndParam& param) override;
    WndParam OnGetWndParamList() const override { return Selected(); }
    void OnRegisterEvent() override;
    WndParam GetPageParams() override;
    void OnRefreshPage() override { RefreshUI(); }

private:
    void RefreshUI();
    void Show(GiftOffer offer);
    void OnBargainChange(int id, bool bought, int card);

    BPGiftType mBPGiftType = BPGiftType::all;
    std::vector<Handle<GiftBtnUI>> mListGiftBtnUI;
};

}  // namespace game
