// The battle that is being fought.
#pragma once
#include <optional>

#include "doors/fwd.h"

namespace game {
enum class BattleType;
}

namespace game::Door {

std::optional<BattleType> ComingBattle();  // the one that is being set up, if any
bool IsBattleOpenOrAwaited();              // not one whose result is shown
LoadingWatcher GetBattleLoadingProcess();
bool HasBattleKind(BattleType type);                 // its record is registered
void SetResultCallback(std::function<void()> show);  // shows a result once the battle on the screen has ended

}  // namespace game::Door
