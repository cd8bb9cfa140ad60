#include "doors/team_dungeon.h"

#include "doors/unbuilt/unbuilt.h"

namespace game {

UNBUILT("TeamCopyManager")
UNBUILT("TeachManager")
UNBUILT("PopShowType::NotifyTeam")
UNBUILT("BattleType::teamcopy")
UNBUILT("BattleType::teach")
UNBUILT("BattleType::mentor")
UNBUILT("BattleType::graduate")

bool Door::TeamCopyWaits() { return false; }
void Door::CloseQuestion() {}
std::vector<PartnerPtr> Door::TeacherPartners() { return {}; }
void Door::QueryTeacherPartnerList(int) { Unbuilt::Called(); }
engine::Subscription Door::OnTeacherPartnersLoaded(std::function<void()>) { return {}; }

void Door::OpenCommunity() { Unbuilt::Called(); }

}  // namespace game
