// The player's profile, and those of others.
#pragma once
#include "doors/fwd.h"

namespace NFMsg {
struct QueryPlayerPartnerAck;
}

namespace game {
struct WorldChatPartnerInfo;
}

namespace game::Door {

void OpenPlayerPartner(const NFMsg::QueryPlayerPartnerAck& ack);  // another player's hero
void OpenGames();                                                 // the recommended ones
void OpenNameInput(int description, const std::string& name, std::function<void(const std::string&)> named);

// ---- for friends, chat, mail and rankings
void OpenPlayerTip(const WorldChatPartnerInfo& player, bool siliao);  // siliao: with the button to chat with him

// ---- for the city
void OpenProfile();  // the player's own

}  // namespace game::Door
