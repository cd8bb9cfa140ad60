// A player's three teams, one at a time, as all pages of the Legend contest show them.
#pragma once
#include "kit/contests/team_choice.h"
#include "kit/heroes/team_view.h"
#include "schema/common.wire.h"

namespace game {

class LegendContestFormationUI : public ArenaFormationUI {
public:
    DECLARE_VIEW(LegendContestFormationUI)

protected:
    int lastFramedStep() const override { return 2; }
    bool showsOwnHero() const override { return false; }
};

class LegendTeamsView : public TeamView {
public:
    DECLARE_VIEW(LegendTeamsView)
    UI(TeamChoice, mChoice)

    using Team = std::vector<NFMsg::MsgFormationPartner>;
    void Init(std::function<Team(int number)> team);  // asked whenever another number is chosen
    void ShowTeams(std::int64_t owner);               // on the number that is chosen
    std::int64_t Owner() const { return owner_; }
    void ChooseFirst() { mChoice->Select(1); }

private:
    std::function<Team(int)> team_;
    std::int64_t owner_ = 0;
};

std::string LegendTeamBadge(int number);  // a sprite

}  // namespace game
