// The saved formation with which the player fights in the competition.
#pragma once

namespace game {

bool HasCompetitionFormation();

enum class CompetitionArrayUse {
    Edit,
    BeforeSearch,  // saving it closes the window and begins the search
    DuringMatch,   // with the button that chooses another saved one
};
void OpenCompetitionFormation(CompetitionArrayUse use);

}  // namespace game
