// The way into a fight that the client computes: the checks before it, the formation window, and its start.
#pragma once

#include "campaign/levels/adventure_info.h"

namespace NFMsg {
struct MsgCombat;
struct MsgRewardItem;
}  // namespace NFMsg

namespace game {

inline constexpr int challengeCaption = 52;  // on the formation window's confirm button

// False: the player has been told why not.
bool CheckDayLimit(const AdventureInfo& level);
bool CheckStamina(const AdventureInfo& level);
inline bool CheckMayFight(const AdventureInfo& level) { return CheckDayLimit(level) && CheckStamina(level); }

struct LevelFight {
    AdventurePtr level;
    bool checksDayLimit = false;  // when the formation is confirmed
    ChapterPtr returnTo{};        // afterwards the list of this chapter's stars opens again
};
void OpenFormationFor(LevelFight fight);

// On the server's word, with the heroes of the campaign's formation. Without one nothing happens.
void StartWithCampaignTeam(const NFMsg::MsgCombat& combat);

}  // namespace game
