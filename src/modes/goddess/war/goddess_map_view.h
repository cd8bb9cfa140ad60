// Draws the floor of the war: its roads and cells, and above them what the event player moves about.
#pragma once
#include "modes/goddess/goddess_map.h"
#include "modes/goddess/war/goddess_map_cells.h"

namespace game {

class GoddessMapView : public engine::ui::View {
public:
    DECLARE_VIEW(GoddessMapView)
    UI(ScrollView, scrollMap)
    UI(Sprite, texScrollBG)
    UI(Node, trMapParent)  // its origin is the map's
    UI(Sprite, sprLine)
    UI(GoddessMapGridUI, ui)
    UI(Sprite, sprIconTeam)
    UI(Sprite, sprIconMob)
    UI(Sprite, sprAbilityMob)
    UI(Label, labDamage)

    std::function<void(const GoddessMapGridInfo&)> onClickCell;

    void RefreshMap(bool fromStart);
    // Within a round the heroes' hit points are ahead of what was shown: teams stay as they are drawn, but for the one
    // whose fight was just played.
    void RefreshMapGridUIs(bool inRound = false, int combatTeamIndex = 0);
    GoddessMapGridUI* CellView(int cell) const;  // none: it isn't on this map
    GoddessMapGridUI* Statue() const;
    void HideIcons();

    engine::Vec2 OffsetOf(int cell) const;  // from the middle of the view
    void ScrollBy(engine::Vec2 offset);     // as far as the map reaches

private:
    std::vector<Handle<Sprite>> sprLines;
    std::vector<Handle<GoddessMapGridUI>> uilist;
};

}  // namespace game
