// Beside a hero on offer: the bonds that this run could still raise, and those that it has completed.
#pragma once
#include "modes/mercenary/run/shop/fate_satisfy_ui.h"
#include "ui/my_page.h"
#include "ui/widgets/better_scroll_view.h"

namespace game {

class MercenaryShopTip : public MyWindow {
public:
    DECLARE_VIEW(MercenaryShopTip)
    using Param = int;  // the shop's slot
    UI(Node, mWdLeft)
    UI(Node, mWdRight)
    UI(Node, mTrTip)
    UI(Node, mTrBack)
    UI(Node, mTrBK)
    UI(Label, mLabDes)
    UI_LIST(SimpleBtn, mBtns, {2})
    UI(BetterScrollView, mScroll, engine::ui::cell<FateSatisfyUI>())
    UI_ON(OnClickClose)

    Shape shape() const override { return Shape::Overlay; }
    Node* LeftWidget() const override { return mWdLeft; }
    Node* RightWidget() const override { return mWdRight; }
    void OnInitWindow() override;
    void OnSetWndParamList(const WndParam& param) override {
        hasOpen = std::exchange(shopIndex, param.as<Param>()) >= 0;
    }
    void OnRegisterEvent() override;
    void OnOpenWindow() override;
    void OnCloseWindow() override;

private:
    enum Page { Incomplete, Complete };
    void dock(), slideOut(), collectFates(), RefreshScroll();
    float side() const { return shopIndex < 2 ? 1 : -1; }  // it keeps away from its hero

    int shopIndex = -1, selectID = 0;
    bool hasOpen = false;  // it was on the screen when its slot changed
    Page page = Incomplete;
    std::vector<FatePtr> mListFate1, mListFate2;  // by page
    std::optional<std::vector<int>> limitList;    // heroes that are kept out of the shop
};

}  // namespace game
