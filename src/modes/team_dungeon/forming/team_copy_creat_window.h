// Dungeons as large cards: each makes a team, finds one, or takes the player's team over.
#pragma once
#include "modes/team_dungeon/forming/matching_window.h"
#include "modes/team_dungeon/team_copy_info.h"
#include "ui/widgets/better_scroll_view.h"

namespace game {

struct TeamCopyChoice {
    std::vector<TeamCopyInfo> dungeons{};
    std::vector<TeamCopyHitInfo> members{};  // of the team that moves; none: there is no team yet
    int notshowbtn = 0;                      // the dungeon that gets no button; -1: all only take the team over
    bool isCreat = false;                    // else they match

    int minLevel() const;  // of the members, or the player's
};

class TeamCopyCreatUI : public ScrollCell<TeamCopyInfo> {
public:
    DECLARE_VIEW(TeamCopyCreatUI)
    UI(Sprite, mSprbj)
    UI(Label, mLabName)
    UI(Label, mLabProgress)
    UI(Label, mLabEndTime)
    UI(Label, mLabReTime)
    UI(Node, mSprFinish)
    UI(Node, mTraIsJieRi)  // jieri: festival
    UI(Label, mLabDes)
    UI(Node, mSprBtn)
    UI(Label, mLabBtn)
    UI(Node, mSwitchBtn)
    UI_ON(OnClickCreat)
    UI_ON(OnClickSwitch)

    void OnShow(const TeamCopyInfo& dungeon) override;

private:
    void showButtons(const TeamCopyInfo& dungeon, const TeamCopyChoice& choice, bool locked);
};

class TeamCopyCreatWindow : public MatchingWindow {
public:
    DECLARE_VIEW(TeamCopyCreatWindow)
    using Param = TeamCopyChoice;
    UI(BetterScrollView, mScroll, ui::cell<TeamCopyCreatUI>())
    UI_ON(OnClickLeft)
    UI_ON(OnClickRight)

    const TeamCopyChoice& Choice() const { return choice_; }
    void OnCreatTeamCopy(const TeamCopyInfo& dungeon);

    void OnSetWndParamList(const WndParam& param) override { choice_ = param.as<Param>(); }
    void OnOpenWindow() override { mScroll->ShowList(choice_.dungeons); }

private:
    TeamCopyChoice choice_;
};

}  // namespace game
