#include "doors/fungame.h"

#include "doors/unbuilt/unbuilt.h"

namespace game {

UNBUILT("FunGameManager")
UNBUILT("FunGameStage")
UNBUILT("FunGamePubStage")
UNBUILT("BattleType::fungame")

std::vector<SkillPtr> Door::FunGameSkills(int) { return {}; }
LoadingWatcher Door::GetFunGamePubLoadingProcess() { return {}; }

void Door::QueryFunGame() { Unbuilt::Called(); }
engine::Subscription Door::OnFunGameLoaded(std::function<void()>) { return {}; }
void Door::EnterFunGame() { Unbuilt::Called(); }

}  // namespace game
