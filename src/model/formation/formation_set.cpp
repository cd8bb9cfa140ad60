/*
 * Keeps the heroes' cells by team in one map while they are being rearranged. The queries go
 * through Team, which answers an unknown team with an empty list, so a missing team and an empty
 * one read alike, in comparisons too. SetTeam and Place use Remove to take a hero out of the other
 * teams as they put him in.
 */
#include "model/formation/formation_set.h"

#include "model/hero/partner_info.h"

namespace game {

using NFMsg::MsgFormationPos;

Positions PositionsOf(const std::vector<PartnerPtr>& heroes) {
    Positions positions;
    for (const PartnerPtr& hero : heroes) positions.push_back({.pos = hero->Formation(), .partnerid = hero->id});
    return positions;
}

const Positions& FormationSet::Team(int team) const {
    // Static, because the caller gets a reference that has to outlive this call.
    static const Positions nobody;
    const auto found = teams_.find(team);
    return found == teams_.end() ? nobody : found->second;
}

void FormationSet::SetTeam(int team, const Positions& positions) {
    Positions placed = positions;  // they may be this team's own
    std::erase_if(placed, [](const MsgFormationPos& one) { return one.pos < 0; });
    // Remove shrinks the lists but keeps the map's entries, so the loop over teams_ stays valid.
    for (const MsgFormationPos& one : placed)
        for (const auto& [other, heroes] : teams_) Remove(other, one.partnerid);
    teams_[team] = std::move(placed);
}

int FormationSet::TeamOf(std::int64_t hero) const {
    for (const auto& [team, heroes] : teams_)
        if (CellOf(team, hero) != offGrid) return team;
    return 0;
}

int FormationSet::CellOf(int team, std::int64_t hero) const {
    const auto found = std::ranges::find(Team(team), hero, &MsgFormationPos::partnerid);
    return found == Team(team).end() ? offGrid : found->pos;
}

std::int64_t FormationSet::HeroAt(int team, int cell) const {
    const auto found = std::ranges::find(Team(team), cell, &MsgFormationPos::pos);
    return found == Team(team).end() ? 0 : found->partnerid;
}

std::int64_t FormationSet::ReplacedBy(int team, std::int64_t hero, int cell) const {
    // A hero who is already in the team swaps, so nobody has to leave.
    return cell == offGrid || CellOf(team, hero) != offGrid ? 0 : HeroAt(team, cell);
}

bool FormationSet::Place(int team, std::int64_t hero, int cell, int limit) {
    Positions& heroes = teams_[team];
    const auto own = std::ranges::find(heroes, hero, &MsgFormationPos::partnerid);
    const auto occupant = std::ranges::find(heroes, cell, &MsgFormationPos::pos);
    if (occupant != heroes.end()) {
        // With hero 7 on cell 2 and hero 9 on cell 4, placing 7 on 4 writes 9 into the entry of
        // cell 2, then 7 into that of cell 4. The size stays the same, so the limit doesn't matter
        // here.
        if (own != heroes.end()) own->partnerid = occupant->partnerid;
        occupant->partnerid = hero;
    } else {
        // The limit holds for newcomers; a hero who merely moves to a free cell doesn't enlarge
        // the team.
        if (own == heroes.end() && std::ssize(heroes) >= limit) return false;
        // This may erase from heroes, so own and occupant must not be used after it.
        Remove(team, hero);
        heroes.push_back({.pos = cell, .partnerid = hero});
    }
    for (const auto& [other, others] : teams_)
        if (other != team) Remove(other, hero);
    return true;
}

void FormationSet::Remove(int team, std::int64_t hero) {
    if (const auto found = teams_.find(team); found != teams_.end())
        std::erase_if(found->second, [hero](const MsgFormationPos& one) { return one.partnerid == hero; });
}

bool FormationSet::Same(const Positions& a, const Positions& b) {
    return std::ranges::is_permutation(a, b, [](const MsgFormationPos& one, const MsgFormationPos& other) {
        return one.pos == other.pos && one.partnerid == other.partnerid;
    });
}

bool FormationSet::operator==(const FormationSet& other) const {
    const auto isSame = [this, &other](const auto& one) { return Same(Team(one.first), other.Team(one.first)); };
    // Both directions are needed: a team may have an entry in one of the maps alone.
    return std::ranges::all_of(teams_, isSame) && std::ranges::all_of(other.teams_, isSame);
}

}  // namespace game
