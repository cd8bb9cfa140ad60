/*
 * Shows a team from its message form, with the lineups it reaches, and turns history entries and
 * heroes into that form. TeamView::Show passes the same list to ShowTeam for the cells and to
 * ShowLineups for the strip.
 */
#include "kit/heroes/team_view.h"

#include "model/hero/partner_info.h"
#include "player/team_manager.h"
#include "schema/common.wire.h"

namespace game {

void ShowTeam(std::span<const Handle<ArenaFormationUI>> cells, const std::vector<NFMsg::MsgFormationPartner>& heroes,
              std::int64_t owner) {
    // Cells beyond the team are given none, so members of a larger team shown before do not
    // remain.
    for (std::size_t i = 0; i < cells.size(); ++i)
        cells[i]->SetPartner(i < heroes.size() ? &heroes[i] : nullptr, owner);
}

void ShowLineups(LineupStrip& strip, const std::vector<NFMsg::MsgFormationPartner>& heroes, int level) {
    std::vector<PartnerPtr> team;
    // An id below 1 is an empty place. It is left out, as is an id for which no hero can be made,
    // so the lineups are reckoned from real heroes only.
    for (const NFMsg::MsgFormationPartner& one : heroes)
        if (PartnerPtr hero = one.patnerid < 1 ? nullptr : PartnerInfo::NewPartnerInfo(0, one.patnerid))
            team.push_back(std::move(hero));
    const std::vector<IntPair> reached = TeamManager::Instance->GetFormationLineups(team);
    strip.Fill(reached.size(), [&](ArrayRaceUI& cell, std::size_t i) {
        cell.SetNewLineup(reached[i].first, reached[i].second, false, level > 0, false, level);
    });
}

std::vector<NFMsg::MsgFormationPartner> AsTeam(const std::vector<NFMsg::MsgHistoryPartner>& heroes) {
    std::vector<NFMsg::MsgFormationPartner> team;
    for (const NFMsg::MsgHistoryPartner& hero : heroes)
        team.push_back({.patnerid = hero.configID, .star = hero.star, .level = hero.level, .cloth = hero.cloth});
    return team;
}

NFMsg::MsgFormationPartner AsTeamMember(const PartnerInfo& hero) {
    // Level and progress travel in one number: level 45 at progress 2 becomes 2045. The values go
    // by position: id, star, level, cloth.
    return {hero.ConfigID(), hero.Star(), hero.Level() + hero.PartnerProgress() * 1000, hero.Cloth()};
}

DEFINE_VIEW(TeamView)

void TeamView::Show(const std::vector<NFMsg::MsgFormationPartner>& heroes, std::int64_t owner) {
    // The strip is set up at the first showing; having no cells is the sign that this is still to
    // be done.
    if (strip_.Cells().empty()) strip_.Init({.first = goLineup, .grid = mGrid, .scroll = mScroll});
    ShowTeam(mListFormationUI, heroes, owner);
    ShowLineups(strip_, heroes, lineupLevel);
}

}  // namespace game
