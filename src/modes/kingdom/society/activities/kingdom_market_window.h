// The two markets, a page each. The page turns when its goods have come.
#pragma once
#include "modes/kingdom/members_window.h"
#include "shops/pages/amount_chooser.h"
#include "shops/pages/shop_view.h"
#include "ui/countdown.h"
#include "ui/my_window.h"
#include "ui/widgets/better_scroll_view.h"

namespace game {

// Both tiles show no goods too: they fill up the rows.
class KingdomMarketUI : public GoodsTile {
public:
    DECLARE_VIEW(KingdomMarketUI)
    UI(Sprite, mSprGround)
    UI(Label, mLabLock)
    void OnShow(const GoodsPtr& goods) override;
};

class StrongholdMarketCell : public GoodsTile {
public:
    DECLARE_VIEW(StrongholdMarketCell)
    UI(Label, mLabNeedLevel)
    UI(Label, mLabNeedRank)
    void OnShow(const GoodsPtr& goods) override;
};

class KingdomMarketWindow : public MyWindow, public MembersWindow {
public:
    DECLARE_VIEW(KingdomMarketWindow)
    enum class Page { kingdom = 1, stronghold = 2 };
    struct Param {
        Page page = Page::kingdom;
    };
    UI(Label, nameLabel)
    UI(Node, tipTrans)
    UI_ON(OnClickTip)
    UI_ON(OnClickClose)

    UI(Node, mTrLeft)
    UI_LIST(Sprite, mSprPageBtns, {2})
    UI(Node, trDot)  // of the stronghold's button
    UI(Label, labTime)
    UI(Node, trKingdomPage)
    UI(BetterScrollView, mScroll, ui::cell<KingdomMarketUI>())
    UI(Node, trStrongholdPage)
    UI(BetterScrollView, mScrollStronghold, ui::cell<StrongholdMarketCell>())
    UI_ON(OnClickKingdomPage)
    UI_ON(OnClickStrongholdPage)

    // ---- the chosen goods
    UI(Node, mTrRight)
    UI(Sprite, mSprIcon)
    UI(Sprite, mSprIconFrame)
    UI(Sprite, mSprRare)
    UI(Label, labName)
    UI(Label, labDes)
    UI(Label, mLabType)
    UI(Node, mTrBuy)
    UI(AmountChooser, mChooser)
    UI(Node, mTrBuyBtn)
    UI(Label, mLabNeedLevel)
    UI_ON(OnClickBuy)

    void OnInitWindow() override;
    void OnSetWndParamList(const WndParam& param) override { curPage = param.as<Param>().page; }
    WndParam OnGetWndParamList() const override { return Param{curPage}; }
    void OnOperateRelatedWindow() override;
    void OnRegisterEvent() override;
    void OnOpenWindow() override;
    void OnCloseWindow() override;
    void OnUpdate() override;

private:
    ShopView& view() { return curPage == Page::kingdom ? kingdomView_ : strongholdView_; }
    void query(Page page);
    void showPage(Page page);
    void RefreshShop();
    void RefreshStrongholdShop();
    void RefreshPageBtns();
    void RefreshDot();
    void OnClickItem(const GoodsPtr& goods);
    void ShowTip();

    Page curPage = Page::kingdom;
    ShopView kingdomView_{this}, strongholdView_{this};
    std::int64_t nextWeek = 0;
    Countdown renewal_;
};

}  // namespace game
