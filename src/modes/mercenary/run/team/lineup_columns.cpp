#include "modes/mercenary/run/team/lineup_columns.h"

#include <algorithm>

#include "engine/base/log.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(LineupColumns)

void LineupColumns::RefreshRaces(std::vector<IntPair> lineups, Options options) {
    constexpr int noCareer = 20, firstRace = 100, rowHeight = 60;
    if (options.sorted)
        std::ranges::sort(lineups, {}, [](const IntPair& lineup) { return std::pair(-lineup.second, lineup.first); });
    std::vector<IntPair> races, careers;
    for (const IntPair& lineup : lineups)
        if (lineup.first != noCareer) (lineup.first >= firstRace ? races : careers).push_back(lineup);
    fill(*gridRaces, mListRaceUI, races, options);
    fill(*gridRaces2, mListRaceUI2, careers, options);
    shown_ = LineupCounts(std::move(lineups));

    const int rows = int(std::max(races.size(), careers.size()));
    mSprRaceBk->object().setActive(rows > 0);
    mSprRaceBk->setHeight(rowHeight * rows + 3);
}

void LineupColumns::fill(Grid& grid, Cells& cells, const std::vector<IntPair>& lineups, Options options) {
    while (cells.size() < lineups.size())
        cells.emplace_back(engine::copy(goRace->object(), &grid.object()).get<ArrayRaceUI>());
    for (std::size_t i = 0; i < cells.size(); ++i) {
        cells[i]->object().setActive(i < lineups.size());
        if (i < lineups.size()) cells[i]->SetNewLineup(lineups[i].first, lineups[i].second, true, options.fixedLevel);
    }
    grid.layout();
    for (std::size_t i = 0; options.effects && i < lineups.size(); ++i)
        if (LineupCounts({lineups[i]}).HasJustReached(lineups[i].first, shown_)) ShowEffect(*cells[i]);
}

void LineupColumns::ShowEffect(const ArrayRaceUI& cell) {
    constexpr int aboveAll = 100;
    engine::Handle<Node>& holder = mGoEffectDic[&cell];
    if (!holder) holder = &engine::create(engine::join("effect", mGoEffectDic.size()), mTrEffectPanel);
    holder->setPosition(cell.object().position());
    GameUtils::ShowUIEffect(nullptr, GameUtils::GetUIEffect(holder, aboveAll), "Prefabs/Effect/Ui/eff_ui_sucess");
}

}  // namespace game
