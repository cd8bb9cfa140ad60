// The choice of a difficulty: to be matched on, or for the player's own team.
#pragma once
#include "modes/team_dungeon/forming/matching_window.h"
#include "modes/team_dungeon/team_copy_info.h"

namespace game {

class TeamCopyLevelUI : public ui::View {
public:
    DECLARE_VIEW(TeamCopyLevelUI)
    UI(Label, mLabLevel)
    UI(Label, mLabHard)
    UI_ON(OnClickTeamCopy)

    void SetInfo(const TeamCopyInfo& dungeon);
    TeamCopyInfo info;
    std::function<void(const TeamCopyInfo&)> actionClickTeamCopy;
};

class TeamCopyLevelWindow : public MatchingWindow {
public:
    DECLARE_VIEW(TeamCopyLevelWindow)
    enum class Purpose { match, create };  // with a team, `create` moves that one
    using Param = Purpose;
    UI(Grid, mGrid)
    UI(TeamCopyLevelUI, mLevelUI)
    UI(Node, mTrSelect)

    static void Open(Purpose purpose);

    void OnInitWindow() override { SetUIFlag(UIFlagType::Independent); }
    void OnSetWndParamList(const WndParam& param) override { purpose_ = param.as<Param>(); }
    void OnOpenWindow() override;

private:
    void select(int difficult);
    void OnClickLevel(const TeamCopyInfo& dungeon);

    Purpose purpose_ = Purpose::match;
    std::vector<Handle<TeamCopyLevelUI>> mListTeamCopyLevelUI;
};

}  // namespace game
