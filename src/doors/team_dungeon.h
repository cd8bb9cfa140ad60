// The team dungeon, mentorship, teaching fights and the quiz.
#pragma once
#include <optional>

#include "doors/fwd.h"

namespace game::Door {

bool TeamCopyWaits();                       // a team dungeon that isn't finished, or none was entered yet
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

// ---- for the festival
std::optional<std::pair<int, int>> CurrentTeamCopyProgress();  // levels done, and all; none: no dungeon is open

// ---- for the city
void OpenCommunity();

// ---- for the profile
engine::Subscription OnTeamCopyInviteSent(std::function<void()> then);
// ---- for the tasks
void OpenTeamCopy();  // or tells the level that opens it
bool HoldsTeamCopy(int dungeon);
std::string TeamCopyJourneyName(int dungeon);  // at level 1

}  // namespace game::Door
