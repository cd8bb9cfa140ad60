// One heaven map, and the report on its explorations that slides over it.
#pragma once
#include "modes/silent/heaven/heaven_cells.h"
#include "ui/items/icon_grid.h"
#include "ui/my_window.h"

namespace NFMsg {
struct MsgEndlessJourneyGird;
}

namespace game {

class SilentHeavenMapWindow : public MyWindow {
public:
    DECLARE_VIEW(SilentHeavenMapWindow)
    using Param = int;  // the map
    UI(Node, mWdLeft)
    UI(Node, mWdRight)
    UI(ScrollView, scrollMap)
    UI(Grid, gridMap)
    UI(SilentHeavenMapUI, mMapUI)
    UI(Node, trReportDot)
    UI(Label, labCurMapName)
    UI(Label, labItemCount)
    UI(Label, labEventCount)
    UI(Label, labBossCount)
    UI_ON(OnClickClose)
    UI_ON(OnClickExploreReport)

    // The report's list.
    UI(Node, trBlocker)
    UI(Node, trPageL)
    UI(ScrollView, scrollLeft)
    UI(Grid, gridReport)
    UI(HeavenExploreReportUI, exploreUI)
    UI(Node, trHas)
    UI(Node, trHasNot)
    UI_ON(OnClickCloseExploreReport)
    UI_ON(OnClickAdoptAllExplores)

    // The chosen exploration.
    UI(Node, trRight)
    UI(Label, labReward)
    UI(Label, labTimeToEnd)
    UI(Label, labBtnFinish)
    UI(Grid, gridReward)
    UI_LIST(ExploreSelectUI, exploringPartnerUIs, {8})
    UI(AdaptableCareerRaceUI, acrUI)
    UI_ON(OnClickFinishExplore)

    SilentHeavenMapUI* CellOf(int point) const;
    const std::vector<SilentHeavenWayPoint>& ExploringPoints() const { return exploringPoints; }

    Node* LeftWidget() const override { return mWdLeft; }
    Node* RightWidget() const override { return mWdRight; }
    void OnInitWindow() override { SetUIFlag(UIFlagType::FullScreen); }
    void OnSetWndParamList(const WndParam& param) override;
    WndParam OnGetWndParamList() const override { return CurMapID; }
    void OnOperateRelatedWindow() override;
    void OnRegisterEvent() override;
    void OnOpenWindow() override { RefreshMap(); }
    void OnCloseWindow() override;
    void OnUpdate() override;

private:
    void RefreshMap();
    void ScrollToFocus(int columns);
    void OnEndlessMoved(const NFMsg::MsgEndlessJourneyGird& moved);
    void OnAwardAllExplores(const std::vector<int>& points);
    void forget(int point);
    const SilentHeavenWayPoint* curExplorePoint() const;
    void ChooseFirstExploration();
    void ShowBoth(bool open);
    void RefreshLeft();
    void RefreshRight();
    void ShowTimeLeft();

    int CurMapID = 0;
    std::vector<SilentHeavenWayPoint> exploringPoints;  // new ones come last
    int chosen_ = 0;                                    // of these
    std::vector<Handle<SilentHeavenMapUI>> uis;
    std::vector<Handle<HeavenExploreReportUI>> eUIs;
    GameUtils::FinalItemUIs rewardUIs;
    double nextRefreshDot = 0;
};

}  // namespace game
