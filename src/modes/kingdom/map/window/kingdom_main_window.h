// What lies over the kingdom map. The window joins its parts, and shows the auto path.
#pragma once
#include "modes/kingdom/map/team_commands.h"
#include "modes/kingdom/map/window/map_mob_panel.h"
#include "modes/kingdom/map/window/map_points.h"
#include "modes/kingdom/map/window/map_team_bar.h"
#include "modes/kingdom/map/window/map_team_panel.h"
#include "modes/kingdom/map/window/map_top_bar.h"
#include "ui/my_window.h"

namespace game {

class KingdomMainWindow : public MyWindow, public DrawnAnew {
public:
    DECLARE_VIEW(KingdomMainWindow)
    UI(MapTopBar, topBar)
    UI(MapTeamBar, teamBar)
    UI(MapTeamPanel, teamPanel)
    UI(MapMobPanel, mobPanel)
    UI(MapPoints, points)
    UI(Node, mWdLeftTop)
    UI(Node, mWdLeft)
    UI(Node, mWdLeftBottom)
    UI(Node, mWdRightTop)
    UI(Node, mWdRight)
    UI(Node, mWdRightBottom)
    UI(Node, mTrBk)  // behind the panels
    UI(Node, mTrAotoMove)
    UI_EVENT(drag, OnSSSrag, Vec2)
    UI_ON(OnClickClostTip)
    UI_ON(OnClickCancelAotoMove)

    const std::shared_ptr<TeamCommands> commands = std::make_shared<TeamCommands>();
    bool IsMoving() const { return points->IsMoving(); }  // the map takes no taps meanwhile
    void Select(std::int64_t ownTeam);                    // the team panel holds it then, too
    void LookAtSelected();
    void OnClostTip();  // all panels slide out
    void RefreshBackdrop();

    Shape shape() const override { return Shape::Overlay; }
    Node* LeftTopWidget() const override { return mWdLeftTop; }
    Node* LeftWidget() const override { return mWdLeft; }
    Node* LeftBottomWidget() const override { return mWdLeftBottom; }
    Node* RightTopWidget() const override { return mWdRightTop; }
    Node* RightWidget() const override { return mWdRight; }
    Node* RightBottomWidget() const override { return mWdRightBottom; }
    void OnInitWindow() override;
    WndParam OnGetWndParamList() const override;
    void OnSetWndParamList(const WndParam& param) override;
    void OnRegisterEvent() override;
    void OnOpenWindow() override;
    void OnCloseWindow() override { commands->Suspend(); }
    void OnUpdate() override;

private:
    struct Shown {
        std::int64_t team = 0, mob = 0;
        bool operator==(const Shown&) const = default;
    };
    std::array<MapWindowPart*, 5> parts() const { return {topBar, teamPanel, mobPanel, teamBar, points}; }
    void followAutoPath();
    void showAutoPath(bool on);
    void leaveToCity();
    void drawAnew();
};

}  // namespace game
