// The saved formation with which the player fights in the competition.
#pragma once

namespace game {

bool HasCompetitionFormation();

enum class CompetitionArrayUse {
    Edit,
    BeforeSearch,  // saving it closes the window and begins the search
    DuringMatch,   // saving it closes the window
};
void OpenCompetitionFormation(CompetitionArrayUse use);

}  // namespace game
