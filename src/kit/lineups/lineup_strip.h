// The row of lineups beside a team. A member of its window, which hands in its widgets once:
//     strip_.Init({.first = goRace, .grid = gridRaces, .scroll = mScrollTeamRace});   // in OnInitWindow
//     strip_.Show(heroes, true);
// In layouts: a Grid with one {"bind": "goRace", "copy": "ArrayRaceUI"} below it.
#pragma once
#include <functional>

#include "engine/ui/widgets.h"
#include "model/formation/lineup_counts.h"
#include "model/fwd.h"

namespace NFMsg {
struct MsgLineup;
}

namespace game {

class ArrayRaceUI;

class LineupStrip {
public:
    struct Widgets {
        engine::Handle<ArrayRaceUI> first;  // more are copied from it
        engine::Handle<engine::ui::Grid> grid;
        // Any of these may be none.
        engine::Handle<engine::ui::ScrollView> scroll{};
        engine::Handle<engine::ui::Node> devilWarning{}, effectPanel{};
    };
    void Init(Widgets widgets);

    // Of a team that is being arranged: all lineups that count somebody, in their order. With `effects`, those that
    // have reached a threshold since the last call sparkle. pairStyle: see ArrayRaceUI::SetNewLineup.
    void Show(const std::vector<PartnerPtr>& heroes, bool effects, bool pairStyle = false, int pairLevel = 0);
    const LineupCounts& Counts() const { return counts_; }  // of that team

    // Of another player: only those that are reached, each with the heroes that it needs, and his levels in the tips.
    void ShowOfPlayer(const std::vector<PartnerPtr>& heroes, const std::vector<NFMsg::MsgLineup>& levels);

    // Any other row: so many cells, which the caller fills.
    void Fill(std::size_t count, const std::function<void(ArrayRaceUI& cell, std::size_t index)>& fill);
    const std::vector<engine::Handle<ArrayRaceUI>>& Cells() const { return cells_; }

private:
    void ShowEffect(std::size_t index);

    Widgets widgets_;
    LineupCounts counts_;
    std::vector<engine::Handle<ArrayRaceUI>> cells_;
    std::map<std::size_t, engine::Handle<engine::ui::Node>> effectHolders_;
};

}  // namespace game
