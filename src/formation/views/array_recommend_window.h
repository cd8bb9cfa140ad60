// Ready-made formations to learn from. Nothing here changes the player's own.
#pragma once
#include "formation/grid/formation_ui_ctrl.h"
#include "kit/heroes/partner_head_ui.h"
#include "kit/lineups/array_race_ui.h"
#include "kit/lineups/lineup_strip.h"
#include "ui/my_window.h"
#include "ui/widgets/better_scroll_view.h"
#include "ui/widgets/ui_polygon.h"

namespace game {

struct PartnerRecommendData;

class ArrayRecommendUI : public ScrollCell<const PartnerRecommendData*> {
public:
    DECLARE_VIEW(ArrayRecommendUI)
    UI(Label, mLabName)
    UI(Sprite, mSprBK)
    UI_ON(OnClickFormation)
    void OnShow(const PartnerRecommendData* const& row) override;
};

class ArrayRecommendWindow : public MyWindow {
public:
    DECLARE_VIEW(ArrayRecommendWindow)
    UI(Node, mWdLeftTop)
    UI(BetterScrollView, mScrollFormation, ui::cell<ArrayRecommendUI>())
    UI(Sprite, mSprBK)
    UI(Label, mLabName)
    UI(Label, mLabDes)
    UI(ArrayRaceUI, goRace)
    UI(Grid, gridRaces)
    UI(ScrollView, mScrollTeamRace)
    UI(UIPolygon, mPolygon)
    UI_LIST(PartnerHeadUI, mListHead, {5})
    UI(FormationUICtrl, mFormationUI)
    UI_ON(OnClickVide0)
    UI_ON(OnClickTip)
    UI_ON(OnClickClose)

    using Param = int;  // the one that is shown
    bool IsSelect(int id) const { return id == selected_; }
    void OnClickFormation(int id);

    Node* LeftTopWidget() const override { return mWdLeftTop; }
    void OnInitWindow() override;
    void OnSetWndParamList(const WndParam& param) override { selected_ = param.as<Param>(); }
    WndParam OnGetWndParamList() const override { return selected_; }
    void OnOpenWindow() override;
    void OnUnRegisterEvent() override { mFormationUI->Hide(); }

private:
    void RefreshUI();
    void showRatings(const std::vector<int>& ratings);

    int selected_ = 0;
    LineupStrip lineups_;
};

}  // namespace game
