#include "doors/dragons.h"

#include "doors/unbuilt/unbuilt.h"

namespace game {

UNBUILT("SinGragonManager")
UNBUILT("BattleType::sindragon")

int Door::DragonAliveCount() { return 0; }
std::int64_t Door::DragonOpenTime() { return 0; }
void Door::OpenSinDragon() { Unbuilt::Called(); }
engine::Subscription Door::OnSinDragonUpdate(std::function<void()>) { return {}; }

}  // namespace game
