// The working copy of one team or of several, while the player arranges them. A hero stands in one team, on one cell.
#pragma once
#include <map>

#include "model/formation/formation_info.h"

namespace game {

using Positions = std::vector<NFMsg::MsgFormationPos>;

Positions PositionsOf(const std::vector<PartnerPtr>& heroes);  // the cells that they say themselves

class FormationSet {
public:
    static constexpr int offGrid = -1;

    const Positions& Team(int team) const;  // empty when there is none
    const std::map<int, Positions>& Teams() const { return teams_; }
    // Entries off the grid are dropped. Its heroes leave the other teams.
    void SetTeam(int team, const Positions& positions);

    int TeamOf(std::int64_t hero) const;            // 0: none
    int CellOf(int team, std::int64_t hero) const;  // or offGrid
    std::int64_t HeroAt(int team, int cell) const;  // 0: nobody
    // Who has to leave the team when this hero comes to the cell; 0: nobody. Heroes of one team swap.
    std::int64_t ReplacedBy(int team, std::int64_t hero, int cell) const;

    // A hero of this team swaps with who stands there; any other takes the cell from him. False: that would make the
    // team larger than the limit.
    bool Place(int team, std::int64_t hero, int cell, int limit = FormationInfo::rows * FormationInfo::columns);
    void Remove(int team, std::int64_t hero);

    static bool Same(const Positions& a, const Positions& b);  // the same heroes on the same cells, in any order
    bool operator==(const FormationSet& other) const;          // in all teams

private:
    std::map<int, Positions> teams_;
};

}  // namespace game
