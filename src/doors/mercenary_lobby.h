// The mercenary lobby, the endless run and the run for two.
#pragma once
#include "doors/fwd.h"

namespace game::Door {

void OpenMercenaryReady(bool usenode);  // on its first page
bool HasPairMercenaryRun();             // one is under way
std::vector<SkillPtr> PairMercenarySkills(std::int64_t partner);

}  // namespace game::Door
