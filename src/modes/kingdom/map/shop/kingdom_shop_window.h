// The expedition shop.
#pragma once
#include "shops/pages/shop_view.h"
#include "ui/countdown.h"
#include "ui/my_window.h"
#include "ui/widgets/better_scroll_view.h"

namespace game {

class KingdomShopWindow : public MyWindow {
public:
    DECLARE_VIEW(KingdomShopWindow)
    UI(BetterScrollView, mScroll, ui::cell<GoodsCell>())
    UI(Node, mTrLeft)
    UI(Node, mTrRight)
    UI(Node, mTrSelect)
    UI(Label, mLabRefreshCd)
    UI(Label, labName)
    UI(Label, labDes)
    UI(Label, mLabType)
    UI(Sprite, mSprIcon)
    UI(Sprite, mSprIconFrame)
    UI(Sprite, mSprRare)
    UI_ON(OnClickClose)

    void OnInitWindow() override;
    void OnOperateRelatedWindow() override;
    void OnRegisterEvent() override;
    void OnOpenWindow() override;
    void OnCloseWindow() override { hidePanels(); }
    void OnUpdate() override;

private:
    void hidePanels();
    void OnRefreshShop();
    void ShowTip();

    ShopView view_{this};
    Countdown renewal_;
};

}  // namespace game
