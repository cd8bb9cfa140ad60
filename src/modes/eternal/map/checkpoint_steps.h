// From a tap on a checkpoint to its request: which team goes, and what it does there.
#pragma once

namespace game {
struct GirdInfo;
}

namespace game::Eternal {

void Approach(const GirdInfo& checkpoint);
void ChooseTeam(const GirdInfo& checkpoint);  // goes on from there

}  // namespace game::Eternal
