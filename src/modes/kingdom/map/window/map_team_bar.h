// The map window's row of the player's teams, on whichever map they are, with the food of the selected one.
#pragma once
#include "modes/kingdom/map/window/map_cells.h"
#include "modes/kingdom/map/window/map_window_part.h"

namespace game {

class MapTeamBar : public MapWindowPart {
public:
    DECLARE_VIEW(MapTeamBar)
    UI(Node, mGrid)
    UI(Sprite, mSprRightTop)  // behind the row
    UI(Node, mTrTeamSelect)
    UI(Node, mTrFood)
    UI(Label, mLabFood)

    void Follow(engine::Subscriptions& whileOpen) override;
    void Open() override { RefreshTeam(); }
    void RefreshTeamSelect();

private:
    void RefreshTeam();
    void showButtons(const std::vector<NFMsg::KingdomMapTeamData>& teams);
    void OnClickMyTeam(std::int64_t id);
    void goToOtherMap();

    std::vector<Handle<KingdomTeamUI>> mTeamUIList;
};

}  // namespace game
