#include "doors/goddess.h"

#include "doors/unbuilt/unbuilt.h"

namespace game {

UNBUILT("GoddessManager")
UNBUILT("GoddessStage")
UNBUILT("BattleType::goddess_war")

void Door::QueryGoddess() { Unbuilt::Called(); }
engine::Subscription Door::OnGoddessLoaded(std::function<void()>) { return {}; }
void Door::OpenGoddess() { Unbuilt::Called(); }

}  // namespace game
