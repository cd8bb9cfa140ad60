// What the war's map is made of: its towers, the rows of the three kingdoms, and the report of a capture.
#pragma once
#include <deque>

#include "core/timers.h"
#include "ui/motion/curve.h"
#include "ui/view_base.h"

namespace NFMsg {
struct StrongholdKingdom;
}

namespace game {

struct StrongholdTowerInfo;

class StrongHoldTowerUI : public engine::ui::View {
public:
    DECLARE_VIEW(StrongHoldTowerUI)
    UI(Sprite, mSprIcon)
    UI(Node, mTrBK)  // behind the bar
    UI(Sprite, mSprHP)
    UI(Sprite, mSprIndex)
    UI(Label, mLabIndex)
    UI(Label, mLabTime)  // of its protection
    UI(Node, mTrUnuse)   // it earns no points
    UI(Node, mTrCombat)  // it can be attacked
    UI(TouchArea, mBox)
    UI_VALUE(int, Index, 1)  // the colour of its group
    UI_ON(OnClickTower)

    std::function<void(int config)> actionClickTower;
    void SetTower(const StrongholdTowerInfo& tower);
    void ResetTower();
    int Config() const { return config_; }  // 0: it shows none
    void onUpdate() override;

private:
    void showProtection();
    int config_ = 0;
    std::int64_t wait_time = 0;
};

class StrongholdKingdomGroup : public engine::ui::View {
public:
    DECLARE_VIEW(StrongholdKingdomGroup)
    UI(Sprite, Icon)
    UI(Sprite, Frame)
    UI(Label, Name)
    UI(Label, Tower)
    UI(Label, TotalPoint)
    UI(Label, AddPoint)
    UI(Bar, Point)
    void SetKingdomGroup(const NFMsg::StrongholdKingdom& kingdom);
};

// The map darkens around the tower, then the two holders are shown. Captures wait for each other.
class StrongholdReport : public engine::ui::View {
public:
    DECLARE_VIEW(StrongholdReport)
    struct ReportInfo {
        int config, oldKingdom, newKingdom;
    };
    UI(Panel, mPanelBK)
    UI(Node, mTrReport)
    UI(Sprite, mSprReportIcon1)  // the new holder
    UI(Sprite, mSprReportFrame1)
    UI(Sprite, mSprReportIcon2)  // the old one
    UI(Sprite, mSprReportFrame2)
    UI(Sprite, mSprReportIndex)
    UI(Label, mLabReportIndex)
    UI(Sprite, mSprReportTower)
    UI(Label, mLabReport)

    std::function<Vec3(int config)> begins;  // redraws the map, and says where the tower stands
    void Add(const ReportInfo& capture);
    void Reset();  // drops all
    bool isReport() const { return !reportQueue.empty(); }

private:
    void begin();
    void ShowReport(const ReportInfo& capture);
    void CloseReport();

    std::deque<ReportInfo> reportQueue;  // the first is being shown
    CurveCtrl curves_;
    TimerCtrl timers_;
};

}  // namespace game
