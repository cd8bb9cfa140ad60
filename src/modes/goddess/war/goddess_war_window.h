// The screen of a war, and the stage that shows it. A tap on a cell places a team there, or sends one against its mob.
#pragma once
#include "modes/goddess/war/goddess_event_player.h"
#include "modes/goddess/war/goddess_map_view.h"
#include "start/stage/player_stage.h"
#include "ui/widgets/better_scroll_view.h"

namespace game {

class GoddessStage : public PlayerStage {
public:
    DECLARE_COMPONENT(GoddessStage)

protected:
    void OnInitScene(Completion completion) override;
    void OnRunStart() override;
};

// Slides in for a cell with several mobs: the player picks the one to attack.
class GoddessMobList : public engine::ui::View {
public:
    DECLARE_VIEW(GoddessMobList)
    UI(Node, trL)
    UI(BetterScrollView, mScrollMob, ui::cell<GoddessMobTipUI>())
    UI(Node, trLeftMobHideBtn)
    UI_ON(OnClickLeftMobCombat)
    UI_ON(OnClickLeftMobHide)

    void Show(const GoddessMapGridInfo& cell);  // with its first mob chosen
    void Hide();

private:
    int cell_ = 0;
    std::int64_t select_mob = 0;
};

class GoddessWarWindow : public MyWindow {
public:
    DECLARE_VIEW(GoddessWarWindow)
    UI(GoddessMapView, mMap)
    UI(GoddessMobList, mMobList)
    UI(Label, labLeftTop)
    UI(Label, labRound)
    UI(Label, labCount)  // mobs still to come
    UI(Node, trBlocker)
    UI_ON(OnClickEndRound)
    UI_ON(OnClickGiveUp)
    UI_ON(OnClickFormation)
    UI_ON(OnClickClose)

    bool IsPlaying() const { return events_.IsPlaying(); }

    void OnInitWindow() override;
    void OnRegisterEvent() override;
    void OnUnRegisterEvent() override { events_.Stop(); }
    void OnOpenWindow() override;
    void OnUpdate() override;

private:
    void Refresh(bool fromStart);
    void OnClickMapGridUI(const GoddessMapGridInfo& cell);

    GoddessEventPlayer events_;
    bool locateKeyHeld_ = false;
};

}  // namespace game
