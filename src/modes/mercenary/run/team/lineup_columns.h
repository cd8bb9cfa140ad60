// The bonuses of a run's team in two columns: races, and careers.
//     UI(LineupColumns, lineups)      // in layouts: {"bind": "lineups", "copy": "LineupColumns"}; 270 wide, hangs down
#pragma once
#include "kit/lineups/array_race_ui.h"
#include "model/formation/lineup_counts.h"

namespace game {

class LineupColumns : public engine::ui::View {
public:
    DECLARE_VIEW(LineupColumns)
    UI(ArrayRaceUI, goRace)  // hidden: the cells are copies of it
    UI(Grid, gridRaces)
    UI(Grid, gridRaces2)
    UI(Sprite, mSprRaceBk)
    UI(Node, mTrEffectPanel)

    struct Options {
        bool fixedLevel = false;  // the tips show the highest level, and not the player's own
        bool sorted = false;      // most heroes first
        bool effects = false;     // those that have reached a threshold since the last call sparkle
    };
    void RefreshRaces(std::vector<IntPair> lineups, Options options);  // each with the number of its heroes

private:
    using Cells = std::vector<engine::Handle<ArrayRaceUI>>;
    void fill(Grid& grid, Cells& cells, const std::vector<IntPair>& lineups, Options options);
    void ShowEffect(const ArrayRaceUI& cell);

    Cells mListRaceUI, mListRaceUI2;
    LineupCounts shown_;
    std::map<const ArrayRaceUI*, engine::Handle<Node>> mGoEffectDic;
};

}  // namespace game
