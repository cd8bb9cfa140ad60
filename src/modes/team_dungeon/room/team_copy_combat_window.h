// The room, for a player in a team. It gives way to the lobby when he has none any more.
#pragma once
#include "modes/team_dungeon/team_copy_tab_window.h"
#include "player/city_event.h"

namespace game {

enum class TeamCopyCombatType { TeamCopyCombat = 0, TeamCopyRecord = 1, TeamCopyShop = 2 };

class TeamCopyCombatWindow : public TeamCopyTabWindow {
public:
    DECLARE_VIEW(TeamCopyCombatWindow)
    using Param = TeamCopyCombatType;

    void OnSetWndParamList(const WndParam& param) override { mNowPage = int(param.as<Param>()); }
    WndParam OnGetWndParamList() const override { return Param(mNowPage); }
    void OnRegisterEvent() override;

private:
    std::span<const char* const> names() const override;
    CityEventType SecondTabDot() const override { return CityEventType::TeamCopyApply; }
    static void OnPassLevel();
};

}  // namespace game
