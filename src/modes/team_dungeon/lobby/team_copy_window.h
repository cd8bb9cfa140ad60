// The lobby, for a player without a team. It gives way to the room when he has one.
#pragma once
#include "modes/team_dungeon/team_copy_tab_window.h"
#include "player/city_event.h"

namespace game {

enum class TeamCopyWndType { TeamCopyFind = 0, TeamCopyInvite = 1, TeamCopyShop = 2 };

class TeamCopyWindow : public TeamCopyTabWindow {
public:
    DECLARE_VIEW(TeamCopyWindow)
    struct Param {
        TeamCopyWndType page = TeamCopyWndType::TeamCopyFind;
        bool create = false;  // the finder begins with the choice of a new team's difficulty
    };

    void OnSetWndParamList(const WndParam& param) override;
    WndParam OnGetWndParamList() const override { return Param{TeamCopyWndType(mNowPage)}; }
    WndParam GetPageParams() override;
    void OnRegisterEvent() override;

private:
    std::span<const char* const> names() const override;
    CityEventType SecondTabDot() const override { return CityEventType::TeamCopyInvite; }
    bool create = false;
};

}  // namespace game
