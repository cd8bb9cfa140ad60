/*
 * The player is in no team and leads none; joining, inviting and opening log an error, and
 * callbacks are dropped.
 */
#include "doors/team_dungeon.h"

#include "doors/unbuilt/unbuilt.h"

namespace game {

UNBUILT("TeamCopyManager")
UNBUILT("PopShowType::NotifyTeam")
UNBUILT("BattleType::teamcopy")

bool Door::IsInTeamCopy() { return false; }
bool Door::IsTeamCopyMaster() { return false; }
void Door::TeamCopyInvite(std::int64_t) { Unbuilt::Called(); }
// None means there is no progress to show, which a caller can tell from a progress of 0.
std::optional<int> Door::TeamCopyProgress(int) { return {}; }
void Door::JoinTeamCopy(std::int64_t) { Unbuilt::Called(); }
engine::Subscription Door::OnTeamCopyJoined(std::function<void()>) { return {}; }

bool Door::TeamCopyWaits() { return false; }

engine::Subscription Door::OnTeamCopyInviteSent(std::function<void()>) { return {}; }
void Door::OpenTeamCopy() { Unbuilt::Called(); }
bool Door::HoldsTeamCopy(int) { return false; }
std::string Door::TeamCopyJourneyName(int) { return {}; }

// None, in step with IsInTeamCopy(): without a team there is no pair of numbers.
std::optional<std::pair<int, int>> Door::CurrentTeamCopyProgress() { return {}; }

}  // namespace game
