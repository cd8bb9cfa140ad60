// The fate battle.
#pragma once
#include "doors/fwd.h"

namespace game::Door {

// ---- for friends, chat, mail and rankings
void SetFateBattleRank(int place);  // the player's, as its board tells it

// ---- for the city
void QueryFateBattle();
engine::Subscription OnFateBattleLoaded(std::function<void()> then);
void OpenFateBattle();

}  // namespace game::Door
