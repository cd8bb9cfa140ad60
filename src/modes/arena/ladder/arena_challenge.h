// What comes before a challenge and a revenge alike.
#pragma once
#include <functional>

namespace game {

inline constexpr int arenaTicket = 2;  // the item that pays for a fight when the day's are used up

bool CheckArenaChallenge();  // tells the player why not, unless a fight is on its way already
void ChooseArenaAttack(std::function<void(int formationIndex)> fight);

}  // namespace game
