// The store's ticket shop. One offer summons the dragons; the wheel's button stands here too.
#pragma once
#include "shops/pages/amount_chooser.h"
#include "shops/pages/shop_view.h"
#include "ui/items/icon_grid.h"
#include "ui/my_page.h"
#include "ui/widgets/better_scroll_view.h"

namespace game {

class TicketShopInfo;

class TicketShopUI : public GoodsCell {
public:
    DECLARE_VIEW(TicketShopUI)
    UI(Label, mLabCount)
    void OnShow(const GoodsPtr& goods) override;
    void RefreshSelect() override;
};

class StoreTicketPage : public MyPage {
public:
    DECLARE_VIEW(StoreTicketPage)
    UI(BetterScrollView, mScroll, ui::cell<TicketShopUI>())
    UI(Node, mTrRight)
    UI(Label, labName)
    UI(Label, labDes)
    UI(Label, mLabType)
    UI(Sprite, mSprIcon)
    UI(Sprite, mSprIconFrame)
    UI(Sprite, mSprRare)
    UI(AmountChooser, mChooser)
    UI(Label, mLabLimit)
    UI(Node, mTrBoss)  // in the chooser's place
    UI(Label, mLabBossState)
    UI(Label, mLabBossPrice)
    UI(Grid, mGridBoss)
    UI(Node, mTrBuyBtn)
    UI(Label, mLabBuy)
    UI(Node, mTrTurntableDot)
    UI_ON(OnClickBuy)
    UI_ON(OnClickTurntable)

    const TicketShopInfo* Chosen() const;

    void OnInitPage() override;
    void OnRegisterEvent() override;
    void OnOpenPage() override;

private:
    void ShowOffers(bool fromStart);
    void ShowDetails();
    void ShowSummon();
    void ShowDragons();
    void ShowTurntableDot();
    void Summon(const TicketShopInfo& offer);

    ShopView view_{this};
    GameUtils::FinalItemUIs mListFinalItemUI;
};

}  // namespace game
