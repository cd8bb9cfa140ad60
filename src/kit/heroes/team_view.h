// Another player's team: his heroes, and the lineups they reach.
//     UI(TeamView, mTeam)                  // in layouts: {"bind": "mTeam", "copy": "TeamView"}, 500 x 310
//     mTeam->Show(ack.partners, ack.id);
// For another arrangement, hand your own cells and strip to the two functions.
#pragma once
#include <span>

#include "kit/heroes/arena_formation_ui.h"
#include "kit/lineups/array_race_ui.h"
#include "kit/lineups/lineup_strip.h"

namespace game {

// In their order; cells that are left over are emptied.
void ShowTeam(std::span<const Handle<ArenaFormationUI>> cells, const std::vector<NFMsg::MsgFormationPartner>& heroes,
              std::int64_t owner);
// With a level, their tips show that one, in the style of the pair mode.
void ShowLineups(LineupStrip& strip, const std::vector<NFMsg::MsgFormationPartner>& heroes, int level = 0);
std::vector<NFMsg::MsgFormationPartner> AsTeam(const std::vector<NFMsg::MsgHistoryPartner>& heroes);
NFMsg::MsgFormationPartner AsTeamMember(const PartnerInfo& hero);  // one of the player's

class TeamView : public engine::ui::View {
public:
    DECLARE_VIEW(TeamView)
    UI_LIST(ArenaFormationUI, mListFormationUI, {10})
    UI(Grid, mGrid)
    UI(ScrollView, mScroll)
    UI(ArrayRaceUI, goLineup)
    UI_VALUE(int, lineupLevel, 0)  // see ShowLineups

    void Show(const std::vector<NFMsg::MsgFormationPartner>& heroes, std::int64_t owner);

private:
    LineupStrip strip_;
};

}  // namespace game
