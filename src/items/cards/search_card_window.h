// Slides in beside a hero card: the player's heroes who still want it. Opened with Door::OpenSearchCard.
#pragma once
#include "items/cards/card_needs.h"
#include "ui/my_window.h"
#include "ui/widgets/better_scroll_view.h"

namespace game {

class SearchCardUI : public ScrollCell<CardNeed> {
public:
    DECLARE_VIEW(SearchCardUI)
    UI(Label, labName)
    UI(Label, labLevel)
    UI(Sprite, sprIcon)
    UI(Sprite, sprRare)
    UI(Sprite, mSprUpRare)
    UI(Sprite, sprStar)
    UI(Label, mLabCount)
    void OnShow(const CardNeed& need) override;
};

class SearchCardWindow : public MyWindow {
public:
    DECLARE_VIEW(SearchCardWindow)
    struct Param {
        int itemid = 0;
        bool isLeft = true;
    };
    UI(BetterScrollView, mScroll, engine::ui::cell<SearchCardUI>())
    UI(Node, mTrRoot)
    UI(Node, mTrClose)
    UI_ON(OnClickClose)

    static void Hide();  // if it is open
    void HideWindow();
    void RefreshUI(int itemid, bool fromStart = true);  // also for another card

    Shape shape() const override { return Shape::Overlay; }
    void OnInitWindow() override { SetUIFlag(UIFlagType::Independent); }
    void OnSetWndParamList(const WndParam& param) override { param_ = param.as<Param>(); }
    void OnRegisterEvent() override;
    void OnOpenWindow() override;

private:
    float outOfSight() const { return param_.isLeft ? -1000 : 1500; }
    Param param_;
};

}  // namespace game
