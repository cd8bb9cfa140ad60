// The teams that have invited the player.
#pragma once
#include "modes/team_dungeon/team_copy_cells.h"
#include "ui/my_page.h"
#include "ui/widgets/better_scroll_view.h"

namespace game {

class TeamCopyInvitePage : public MyPage {
public:
    DECLARE_VIEW(TeamCopyInvitePage)
    UI(BetterScrollView, mScroll, ui::cell<TeamCopyInviteUI>())
    UI(Node, mTraNoneTeam)

    void OnInitPage() override;
    void OnRegisterEvent() override;
    void OnOpenPage() override;

private:
    void RefreshTeamCopyInvite();
    static void ResetDot();
};

}  // namespace game
