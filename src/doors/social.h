// Friends, chat, mail and rankings.
#pragma once
#include "doors/fwd.h"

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
engine::Subscription OnWorldChat(std::function<void(const ChatPreview&)> hear);  // each new message
std::vector<PartnerPtr> FriendPartners();  // that friends lend, as they were last asked for
void QueryFriendPartnerList(int braveId);
engine::Subscription OnFriendPartnersLoaded(std::function<void()> then);
bool IsFriendHelpPartner(std::int64_t hero);  // the player lends it

}  // namespace game::Door
