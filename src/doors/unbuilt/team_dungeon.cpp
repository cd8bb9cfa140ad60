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

bool Door::IsInTeamCopy() { return false; }
bool Door::IsTeamCopyMaster() { return false; }
void Door::TeamCopyInvite(std::int64_t) { Unbuilt::Called(); }
std::optional<int> Door::TeamCopyProgress(int) { return {}; }
void Door::JoinTeamCopy(std::int64_t) { Unbuilt::Called(); }
engine::Subscription Door::OnTeamCopyJoined(std::function<void()>) { return {}; }
void Door::OpenOtherQuestion(std::int64_t, int) { Unbuilt::Called(); }
std::shared_ptr<FriendInfo> Door::FindTeacher(std::int64_t) { return {}; }
void Door::SetMentorMsg(const NFMsg::FriendWatchAck&) {}
void Door::SendMentorAddReq(std::int64_t, int) { Unbuilt::Called(); }

bool Door::TeamCopyWaits() { return false; }
void Door::CloseQuestion() {}
std::vector<PartnerPtr> Door::TeacherPartners() { return {}; }
void Door::QueryTeacherPartnerList(int) { Unbuilt::Called(); }
engine::Subscription Door::OnTeacherPartnersLoaded(std::function<void()>) { return {}; }

void Door::OpenCommunity() { Unbuilt::Called(); }

engine::Subscription Door::OnTeamCopyInviteSent(std::function<void()>) { return {}; }
int Door::MentorCount() { return 0; }
void Door::ApplyMentor(std::int64_t) { Unbuilt::Called(); }
void Door::OpenTeamCopy() { Unbuilt::Called(); }
bool Door::HoldsTeamCopy(int) { return false; }
std::string Door::TeamCopyJourneyName(int) { return {}; }
void Door::OpenTeachEnd(const NFMsg::TeachResultAck&) { Unbuilt::Called(); }

}  // namespace game
