// The fate battle.
#pragma once
#include "doors/fwd.h"

namespace game::Door {

// ---- for the city
void QueryFateBattle();
engine::Subscription OnFateBattleLoaded(std::function<void()> then);
void OpenFateBattle();

}  // namespace game::Door
