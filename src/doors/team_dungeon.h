// The team dungeon, mentorship, teaching fights and the quiz.
#pragma once
#include <optional>

#include "doors/fwd.h"

namespace NFMsg {
struct TeachResultAck;
}

namespace NFMsg {
struct FriendWatchAck;
}
namespace game {
class FriendInfo;
}

namespace game::Door {

bool TeamCopyWaits();                       // a team dungeon that isn't finished, or none was entered yet
void CloseQuestion();                       // the quiz's window, if it is open
std::vector<PartnerPtr> TeacherPartners();  // that the teacher lends, as they were last asked for
void QueryTeacherPartnerList(int braveId);
engine::Subscription OnTeacherPartnersLoaded(std::function<void()> then);

// ---- for friends, chat, mail and rankings
bool IsInTeamCopy();  // in a dungeon team
bool IsTeamCopyMaster();
void TeamCopyInvite(std::int64_t player);
std::optional<int> TeamCopyProgress(int dungeon);  // none: it isn't open to the player
void JoinTeamCopy(std::int64_t team);              // from its call in the chat
engine::Subscription OnTeamCopyJoined(std::function<void()> then);
void OpenOtherQuestion(std::int64_t player, int question);     // the quiz's window, to help him
std::shared_ptr<FriendInfo> FindTeacher(std::int64_t player);  // a mentor or apprentice of the player, or none
void SetMentorMsg(const NFMsg::FriendWatchAck& figures);       // of one of them
void SendMentorAddReq(std::int64_t player, int answer);        // to his application: 1 yes, 2 no

// ---- for the city
void OpenCommunity();

// ---- for the profile
engine::Subscription OnTeamCopyInviteSent(std::function<void()> then);
int MentorCount();  // the player's mentors and apprentices
void ApplyMentor(std::int64_t player);
// ---- for the tasks
void OpenTeamCopy();  // or tells the level that opens it
bool HoldsTeamCopy(int dungeon);
std::string TeamCopyJourneyName(int dungeon);  // at level 1
void OpenTeachEnd(const NFMsg::TeachResultAck& ack);

}  // namespace game::Door
