#include "doors/fungame.h"

#include "doors/unbuilt/unbuilt.h"

namespace game {

UNBUILT("FunGameManager")
UNBUILT("FunGameStage")
UNBUILT("FunGamePubStage")
UNBUILT("BattleType::fungame")

std::vector<SkillPtr> Door::FunGameSkills(int) { return {}; }
LoadingWatcher Door::GetFunGamePubLoadingProcess() { return {}; }

}  // namespace game
