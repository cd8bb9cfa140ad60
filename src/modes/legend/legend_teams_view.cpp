#include "modes/legend/legend_teams_view.h"

#include "content/language_manager.h"
#include "modes/legend/legend_contest_manager.h"
#include "player/team_manager.h"

namespace game {

DEFINE_VIEW(LegendContestFormationUI)
DEFINE_VIEW(LegendTeamsView)

void LegendTeamsView::Init(std::function<Team(int)> team) {
    constexpr int numberedTeam = 283;
    team_ = std::move(team);
    std::vector<TeamChoice::Option> numbers;
    for (int number = 1; number <= Legend::teams; ++number)
        numbers.push_back({number, LanguageManager::GetLanguage(numberedTeam, number)});
    mChoice->SetColors(engine::rgb(0xffde9b), engine::rgb(0x85b2d4));
    mChoice->Offer(std::move(numbers));
    mChoice->actionChoose = [this](int) { ShowTeams(owner_); };
}

void LegendTeamsView::ShowTeams(std::int64_t owner) {
    owner_ = owner;
    const bool inFinals = LegendContestManager::Instance->IsFinal;  // there nobody looks into another's heroes
    Show(team_(mChoice->Selected()), inFinals ? TeamManager::Instance->id : owner);
}

std::string LegendTeamBadge(int number) { return engine::join("yhzc-xd", number); }

}  // namespace game
