// Friends, chat, mail and rankings.
#pragma once
#include "doors/fwd.h"
#include "doors/top_player.h"

namespace game {

// A chat message as the one-line previews show it.
struct ChatPreview {
    std::string TypeSprName, TypeName;  // of its channel
    std::string name, msg;              // as they came: msg may hold faces and links
    int rank = 0;
};

}  // namespace game

namespace game::Door {

void OpenMail();
void OpenWorldChat();
void OpenHeroRanks(int hero);                                       // the general ranking of this kind of hero
engine::Subscription OnPlayerReported(std::function<void()> then);  // his lines have left the channels
engine::Subscription OnWorldChat(std::function<void(const ChatPreview&)> hear);  // each new message
std::vector<PartnerPtr> FriendPartners();  // that friends lend, as they were last asked for
void QueryFriendPartnerList(int braveId);
engine::Subscription OnFriendPartnersLoaded(std::function<void()> then);
bool IsFriendHelpPartner(std::int64_t hero);  // the player lends it

// ---- for the city
void OpenFriends();
void OpenRanks();
std::vector<ChatPreview> MainWorldChat();   // the two newest messages, newest first
bool HasFriendChatDot();                    // a chat with a friend has unread messages
std::optional<TopPlayer> ArenaTopPlayer();  // none until the arena's board is loaded
void QueryPlayerCard(std::int64_t player);  // the answer opens that player's tip

}  // namespace game::Door
