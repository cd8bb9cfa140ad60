#include "doors/fate_battle.h"

#include "doors/unbuilt/unbuilt.h"

namespace game {

UNBUILT("PopShowType::PartnerFate")
UNBUILT("FateBattleManager")
UNBUILT("BattleType::fatewar")

void Door::SetFateBattleRank(int) {}

void Door::QueryFateBattle() { Unbuilt::Called(); }
engine::Subscription Door::OnFateBattleLoaded(std::function<void()>) { return {}; }
void Door::OpenFateBattle() { Unbuilt::Called(); }

}  // namespace game
