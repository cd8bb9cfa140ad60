// The statistics of a battle, a column for each side. Without parameters: of the battle just fought.
#pragma once
#include "battle/play/screen/authored_curve.h"
#include "battle/play/screen/details/dps_result_ui.h"
#include "schema/battle.wire.h"
#include "ui/my_window.h"

namespace game {

class SoldierSettlementUI : public ui::View {
public:
    DECLARE_VIEW(SoldierSettlementUI)
    UI(Label, mLabName)
    UI_LIST(Sprite, mListBtn, {4, "dealt taken healing all"})
    UI(ScrollView, mScroll)
    UI(Grid, mGrid)
    UI(Bar, mSlider)
    UI(Label, mLabSlider)
    UI(DpsResultUI, mUI)  // the first row, and the template of the others
    UI(Node, mTrMVP)
    UI_VALUE(AnimationCurve, mCurve, {})
    UI_VALUE(float, finish_time, 1)  // seconds in which the bars grow
    UI_ON(OnClickLeft)
    UI_ON(OnClickRight)
    UI_ON(OnClickAdd)
    UI_ON(OnClickAll)

    void SetSoldierSettlement(SideStatistics side);
    void onUpdate() override;

private:
    void choose(StatisticsTab tab);
    void RefreshUI();
    DpsResultUI& rowAt(std::size_t index);

    SideStatistics side_;
    StatisticsTab isAttack = StatisticsTab::All;
    std::vector<Handle<DpsResultUI>> parnters;
    std::optional<float> wait_time;  // none: the bars have grown
};

class SoldierSettlementWindow : public MyWindow {
public:
    DECLARE_VIEW(SoldierSettlementWindow)
    struct Param {
        std::optional<NFMsg::KorSettlementAck> msg;  // none: it asks for them
        std::int64_t combatId = 0;                   // of an earlier battle
        int mBattleType = -1;                        // and its type
    };
    UI(SoldierSettlementUI, myTeam)
    UI(SoldierSettlementUI, enemyTeam)
    UI_ON(OnClickClose)

    void OnSetWndParamList(const WndParam& param) override { param_ = param.as<Param>(); }
    WndParam OnGetWndParamList() const override { return param_; }
    void OnOpenWindow() override;
    void OnCloseWindow() override { param_ = {}; }

private:
    void RefresgDps(const NFMsg::KorSettlementAck& ack);
    Param param_;
};

}  // namespace game
