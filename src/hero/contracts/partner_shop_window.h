// Sells the contracts of heroes: for soul points, and on the tavern's page for hero coins.
#pragma once
#include "hero/contracts/contract_offers.h"
#include "ui/countdown.h"
#include "ui/my_page.h"
#include "ui/widgets/better_scroll_view.h"

namespace game {

class PartnerContractUI : public ContractCell {
public:
    DECLARE_VIEW(PartnerContractUI)
    UI_ON(OnClickTip)
    engine::ui::Callback<int> actionClickShowTip;  // with the hero's config id
};

class PartnerShopWindow : public MyWindow, public DrawnAnew {
public:
    DECLARE_VIEW(PartnerShopWindow)
    using Param = int;  // the page
    static constexpr int soulPage = 0, tavernPage = 1;
    UI(Label, mLabMoney)
    UI(Sprite, mSprMoney)
    UI(Node, mTrTip)
    UI(Label, mLabRefreshTime)
    UI(BetterScrollView, mScroll, engine::ui::cell<PartnerContractUI>())
    UI_LIST(SimpleBtn, mSimpleBtns, {2})
    // ---- the hero of the offer that was tapped last, or of the first
    UI(Node, mTrPartnerTip)
    UI(Label, mLabName)
    UI(Sprite, mSprIcon)
    UI(Sprite, mSprIconBK)
    UI(Sprite, mSprRare)
    UI(Sprite, mSprStar)
    UI(Label, mLabLevel)
    UI(Bar, mSlider)
    UI(Label, mLabNum)
    UI_ON(OnClickCoin)
    UI_ON(OnClickTip)
    UI_ON(OnClickClose)

    void OnInitWindow() override;
    void OnSetWndParamList(const WndParam& param) override { type = param.as<Param>() == tavernPage; }
    WndParam OnGetWndParamList() const override { return type; }
    void OnRegisterEvent() override;
    void OnOpenWindow() override;
    void OnUpdate() override;

private:
    void OnClickChangePage(int page), OnChangePage(), query(), OnListArrived(int page);
    void RefreshShop(bool fromStart), RefreshMoney(), ShowTip(int hero);
    void OnClickItem(const GoodsPtr& offer), BuyInTavern(const ShopGoods& offer);
    int type = soulPage;
    std::array<bool, 2> arrived_{};  // by page, since the window opened
    Kept<int> partner{this};         // in the side panel
    Countdown renewal_;
};

// The two groups of contracts that the tavern sells in turn.
class PartnerContractTipWindow : public MyWindow {
public:
    DECLARE_VIEW(PartnerContractTipWindow)
    UI_LIST(Label, mLabTitle, {2})
    UI_LIST(Grid, mGrids, {2})
    UI_LIST(Sprite, mListBk, {2})
    UI(Node, mGroup)  // an icon with its frame "rare"; the heads are copies of it
    UI_ON(OnClickClose)
    void OnInitWindow() override;
    void OnOpenWindow() override;

private:
    void AddHead(Grid& pool, const ItemInfoPtr& contract);
};

}  // namespace game
