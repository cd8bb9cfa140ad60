// Whether the player has come far enough for an entrance. If not, he is told the level that opens it.
#pragma once
#include "player/fun_manager.h"

namespace game {

bool CheckLevel(int level);
inline bool CheckUnlocked(FunType feature) { return CheckLevel(FunManager::GetOpenLevel(feature)); }
bool CheckUnlocked(CityUIType building);

}  // namespace game
