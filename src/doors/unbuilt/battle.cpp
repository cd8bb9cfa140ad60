#include "doors/battle.h"

#include "doors/unbuilt/unbuilt.h"

namespace game {

UNBUILT("CombatManager")
UNBUILT("CombatHistoryManamger")
UNBUILT("CombatStage")
UNBUILT("BattleType::pvp")
UNBUILT("BattleType::test")
UNBUILT("BattleType::testdefense")
UNBUILT("BattleType::testattack")
UNBUILT("BattleType::chat")
UNBUILT("BattleType::arrayVideo")

std::optional<BattleType> Door::ComingBattle() { return {}; }
LoadingWatcher Door::GetBattleLoadingProcess() { return {}; }
bool Door::HasBattleKind(BattleType) { return false; }
void Door::BattleClear() {}
void Door::SetResultCallback(std::function<void()>) { Unbuilt::Called(); }

}  // namespace game
