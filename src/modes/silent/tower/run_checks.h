// What the tower's windows ask the player before they send a request.
#pragma once
#include <cstdint>
#include <functional>

namespace game {

// False: there is too little will to start or to climb, and the player is offered the item that restores it.
// `weekly`: he may switch the question off for the week.
bool CheckSilentWill(bool weekly);

bool CheckSilentFighters();  // false, with a notice: nobody could fight
// Asks first when a living hero isn't placed. `sent` runs after the request.
void FightSilentCell(std::int64_t cell, std::function<void()> sent = {});

}  // namespace game
