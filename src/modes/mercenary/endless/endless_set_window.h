// The heroes that endless runs offer until the next refresh.
#pragma once
#include "kit/heroes/explore_inclination_ui.h"
#include "kit/heroes/hero_sheet.h"
#include "modes/mercenary/lobby/pool/pool_filter.h"
#include "ui/countdown.h"
#include "ui/widgets/better_scroll_view.h"

namespace game {

class EndlessSetWindow : public MyWindow {
public:
    DECLARE_VIEW(EndlessSetWindow)
    UI(Sprite, mSprTipBk)  // dims what is behind, while a hero is shown
    UI(Node, mTrRightTipBk)
    UI(Node, mTrRightPage)
    UI(Label, mLabTime)
    UI_LIST(CareerRaceUI, mListCareerUI, {10})
    UI_LIST(SimpleBtn, mQualityBtns, {6})
    UI(BetterScrollView, mScrollTip, engine::ui::cell<ExploreInclinationUI>())
    UI(Node, mTrLeftPage)
    UI(HeroSheet, mSheet)
    UI_ON(OnClickClose)

    void OnInitWindow() override;
    void OnRegisterEvent() override;
    void OnUnRegisterEvent() override;
    void OnOpenWindow() override;
    void OnUpdate() override;

private:
    void RefreshEx();
    void RefreshPartnerTip(int config);
    PoolFilter filter_;
    Countdown renewal_;
};

}  // namespace game
