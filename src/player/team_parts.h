// Parts of the player's store that nobody speaks to.
#pragma once
#include <memory>

namespace game {

class IGameData;
class TeamManager;

std::unique_ptr<IGameData> makeAnswers(TeamManager& team);     // hears what the server says
std::unique_ptr<IGameData> makeModelStore(TeamManager& team);  // answers the models of heroes and items, and windows

}  // namespace game
