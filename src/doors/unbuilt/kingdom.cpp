#include "doors/kingdom.h"

#include "doors/unbuilt/unbuilt.h"

namespace game {

UNBUILT("KingdomManager")
UNBUILT("StrongholdManager")
UNBUILT("StrongholdStage")
UNBUILT("BattleType::stronghold")

bool Door::MayInviteToKingdom() { return false; }
void Door::KingdomInvite(std::int64_t) { Unbuilt::Called(); }
int Door::GetKindomColorByID(std::int64_t) { return 0; }

std::string Door::KingdomName() { return {}; }
int Door::KingdomTechLevel(int) { return 0; }
std::int64_t Door::KingdomID() { return 0; }
void Door::OpenKingdom() { Unbuilt::Called(); }
void Door::OpenKingdomMarket() { Unbuilt::Called(); }

void Door::QueryOwnKingdom() { Unbuilt::Called(); }
engine::Subscription Door::OnOwnKingdomLoaded(std::function<void()>) { return {}; }
void Door::QueryKingdomList() { Unbuilt::Called(); }
engine::Subscription Door::OnKingdomListLoaded(std::function<void()>) { return {}; }
void Door::OpenKingdomJoin() { Unbuilt::Called(); }
void Door::EnterStronghold() { Unbuilt::Called(); }
int Door::KingdomLevel() { return 0; }
int Door::KingdomMoney() { return 0; }

engine::Subscription Door::OnKingdomInviteSent(std::function<void()>) { return {}; }

}  // namespace game
