/*
 * Shows the lineups that a group of heroes forms as a row of ArrayRaceUI cells. Init must come
 * first, since it supplies the cell that Fill copies when it needs more. Show counts the heroes'
 * lineups and remembers them in counts_, to tell on the next call which were just reached.
 * ShowOfPlayer draws another player's lineups through the same Fill, but from the levels it is
 * given, and leaves counts_ alone.
 */
#include "kit/lineups/lineup_strip.h"

#include "engine/base/log.h"
#include "kit/lineups/array_race_ui.h"
#include "model/formation/lineup_info.h"
#include "player/team_info.h"
#include "schema/common.wire.h"
#include "ui/widget_helpers.h"

namespace game {

void LineupStrip::Init(Widgets widgets) {
    widgets_ = std::move(widgets);
    // The layout's own cell is both the first cell and the pattern for the copies; it stays hidden
    // until Fill needs it.
    cells_ = {widgets_.first};
    widgets_.first->SetNull();
}

void LineupStrip::Fill(std::size_t count, const std::function<void(ArrayRaceUI&, std::size_t)>& fill) {
    // Cells are added but not destroyed here, so 5 lineups after 3 make two copies, and 2 after
    // that hide three cells.
    while (cells_.size() < count) {
        engine::Object& made = engine::copy(widgets_.first->object());
        engine::ui::setParent(&made, &widgets_.grid->object());
        // Set after the change of parent, so the copy ends with the scale of its pattern whatever
        // the move did to it.
        made.setLocalScale(widgets_.first->object().localScale());
        cells_.push_back(made.get<ArrayRaceUI>());
    }
    for (std::size_t i = count; i < cells_.size(); ++i) cells_[i]->SetNull();
    for (std::size_t i = 0; i < count; ++i) {
        // Turned on before it is filled, since an earlier SetNull may have switched it off.
        cells_[i]->object().setActive(true);
        fill(*cells_[i], i);
    }
    // Comes after the cells are switched on and off, so that the grid arranges the final set.
    widgets_.grid->layout();
    if (widgets_.scroll) widgets_.scroll->reset();
}

void LineupStrip::Show(const std::vector<PartnerPtr>& heroes, bool effects, bool pairStyle, int pairLevel) {
    // Puts the new counts in place and keeps the old ones for the comparison at the end.
    const LineupCounts before = std::exchange(counts_, LineupCounts(TeamInfo::GetAllLineups(heroes)));
    const std::vector<IntPair>& lineups = counts_.Sorted();
    engine::ui::setActive(widgets_.devilWarning, counts_.HasTooManyDevils());
    Fill(lineups.size(), [&](ArrayRaceUI& cell, std::size_t i) {
        cell.SetNewLineup(lineups[i].first, lineups[i].second, !pairStyle, pairStyle, counts_.LiftsDevilRule(),
                          pairLevel);
    });
    // Runs after Fill, because ShowEffect needs the cells to exist and to stand at their final
    // places.
    for (std::size_t i = 0; effects && i < lineups.size(); ++i)
        if (counts_.HasJustReached(lineups[i].first, before)) ShowEffect(i);
}

void LineupStrip::ShowOfPlayer(const std::vector<PartnerPtr>& heroes, const std::vector<NFMsg::MsgLineup>& levels) {
    const LineupCounts counts(TeamInfo::GetAllLineups(heroes));
    // Sorted by config id, which sets the order of the cells. If an id comes twice among the
    // levels, the later entry that passes replaces the earlier.
    std::map<int, std::pair<LineupPtr, int>> reached;
    for (const NFMsg::MsgLineup& level : levels) {
        // A level alone isn't enough: a lineup that none of these heroes counts for is left out.
        const LineupPtr lineup = counts.CountOf(level.configID) > 0 ? LineupInfo::NewLineupInfo(level) : nullptr;
        int needed = 0;
        // A negative grade means that no grade is reached. The cell later shows needed as its
        // number, not the count of heroes.
        if (lineup && lineup->GetGrade(counts.CountOf(level.configID), needed, counts.LiftsDevilRule()) >= 0)
            reached[level.configID] = {lineup, needed};
    }
    Fill(reached.size(), [&](ArrayRaceUI& cell, std::size_t i) {
        const auto& [lineup, needed] = std::next(reached.begin(), std::ptrdiff_t(i))->second;
        cell.SetNewPlayerLineup(lineup, needed, false);
    });
}

void LineupStrip::ShowEffect(std::size_t index) {
    if (!widgets_.effectPanel) return;
    // One holder for each index, made on first use and then kept; only its position is set anew
    // each time.
    engine::Handle<engine::ui::Node>& holder = effectHolders_[index];
    if (!holder) {
        holder = &engine::create(engine::join("effect", index));
        engine::ui::setParent(holder, widgets_.effectPanel);
    }
    holder->setPosition(cells_[index]->object().position());
    GameUtils::ShowUIEffect(nullptr, GameUtils::GetUIEffect(holder, 100), "Prefabs/Effect/Ui/eff_ui_sucess");
}

}  // namespace game
