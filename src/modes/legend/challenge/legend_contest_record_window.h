// The battles of one challenge or match, each with its statistics and its replay.
#pragma once
#include "modes/legend/legend_records.h"
#include "ui/my_window.h"

namespace game {

class LegendBattleHistoryUI : public engine::ui::View {
public:
    DECLARE_VIEW(LegendBattleHistoryUI)
    UI(Sprite, sprTeam)
    UI(Sprite, sprTeam2)
    UI(Label, labBattleNum)
    UI(Node, trWin)
    UI(Node, trLose)
    UI_ON(OnClickLog)
    UI_ON(OnClickRecord)

    void SetUI(const LegendHistoryLogData& battle, std::function<void()> showLog);

private:
    std::string vid_;
    std::function<void()> onClickLog;
};

class LegendContestRecordWindow : public MyWindow {
public:
    DECLARE_VIEW(LegendContestRecordWindow)
    struct Param {
        LegendSeries series;
        bool needRevert = false;  // seen by the record's second player
    };
    UI(Sprite, sprIcon)
    UI(Sprite, sprFrame)
    UI(Label, labName)
    UI(Sprite, sprIcon2)
    UI(Sprite, sprFrame2)
    UI(Label, labName2)
    UI(Label, labScores)
    UI(ScrollView, scroll)
    UI(Grid, grid)
    UI(LegendBattleHistoryUI, firstLine)
    UI_ON(OnClickClose)

    void OnSetWndParamList(const WndParam& param) override { param_ = param.as<Param>(); }
    WndParam OnGetWndParamList() const override { return param_; }
    void OnOpenWindow() override;

private:
    void showPlayers();
    void showStatistics(const LegendHistoryLogData& battle) const;

    Param param_;
    std::vector<Handle<LegendBattleHistoryUI>> uis;
};

}  // namespace game
