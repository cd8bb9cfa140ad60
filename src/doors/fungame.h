// The FunGame arena.
#pragma once
#include "doors/fwd.h"

namespace game::Door {

std::vector<SkillPtr> FunGameSkills(int partnerConfig);  // empty: the usual ones
LoadingWatcher GetFunGamePubLoadingProcess();

// ---- for the city
void EnterFunGame();  // changes the stage

}  // namespace game::Door
