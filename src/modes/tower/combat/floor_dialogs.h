// What a floor bans, and what it gives.
#pragma once
#include "kit/items/drop_ui.h"
#include "ui/my_window.h"
#include "ui/widgets/better_scroll_view.h"

namespace game {

class JiaLanBanWindow : public MyWindow {
public:
    DECLARE_VIEW(JiaLanBanWindow)
    using Param = std::vector<int>;  // heroes' rows
    UI_LIST(Sprite, IconList)
    UI_LIST(Sprite, RareList)  // each within its icon
    UI(Grid, mGrid)
    UI_ON(OnClickClose)

    void OnSetWndParamList(const WndParam& param) override { banPartner = param.as<Param>(); }
    void OnOpenWindow() override;

private:
    Param banPartner;
};

class JiaLanDropWindow : public MyWindow {
public:
    DECLARE_VIEW(JiaLanDropWindow)
    struct Param {
        int rewardID = 0, rewardID2 = 0;  // of every passing, and of the first
    };
    UI(Label, mLabTitle)
    UI(BetterScrollView, mScroll, ui::cell<DropUI>())
    UI(BetterScrollView, mScroll2, ui::cell<DropUI>())
    UI(Node, mTrRoot)
    UI(Node, mTrReward2)
    UI(Sprite, mSprBK)
    UI_ON(OnClickClose)

    void OnInitWindow() override;
    void OnSetWndParamList(const WndParam& param) override { param_ = param.as<Param>(); }
    void OnOpenWindow() override;

private:
    Param param_;
};

}  // namespace game
