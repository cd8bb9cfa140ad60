// What lies over the city: who the player is, what he owns, and his heroes.
#pragma once
#include "model/fwd.h"
#include "ui/my_window.h"
#include "ui/widgets/better_scroll_view.h"

namespace game {

class MainPartnerUI : public ScrollCell<PartnerPtr> {
public:
    DECLARE_VIEW(MainPartnerUI)
    UI(Sprite, sprIcon)
    UI(Sprite, sprQuality)
    UI(Label, labLevel)
    UI(Label, labName)
    UI(Sprite, sprStar)
    UI_ON(OnClickPartner)
    void OnShow(const PartnerPtr& hero) override;
};

class MainWindow : public MyWindow {
public:
    DECLARE_VIEW(MainWindow)
    UI(Node, mWdLeftTop)
    UI(Node, mWdRightTop)
    UI(Label, labName)
    UI(Label, labLevel)
    UI(Sprite, sprIcon)
    UI(Sprite, sprIconFrame)
    UI(Bar, sliExp)
    UI(Sprite, sprVp)
    UI(Sprite, sprGold)
    UI(Sprite, sprMoney)
    UI(Label, labVp)
    UI(Label, labGold)
    UI(Label, labMoney)
    UI(BetterScrollView, mScrollPartner, engine::ui::cell<MainPartnerUI>())
    UI_ON(OnClickBag)

    Shape shape() const override { return Shape::Overlay; }
    Node* LeftTopWidget() const override { return mWdLeftTop; }
    Node* RightTopWidget() const override { return mWdRightTop; }
    void OnRegisterEvent() override;
    void OnOpenWindow() override;
    void OnUpdate() override;

private:
    void RefreshHead();
    void RefreshCurrency();
    void RefreshPartners(bool fromStart);
    bool heroesChanged_ = false;
};

}  // namespace game
