// The player's profile, and those of others.
#pragma once
#include "doors/fwd.h"

namespace NFMsg {
struct QueryPlayerPartnerAck;
}

namespace game::Door {

void OpenPlayerPartner(const NFMsg::QueryPlayerPartnerAck& ack);  // another player's hero
void OpenGames();                                                 // the recommended ones
void OpenNameInput(int description, const std::string& name, std::function<void(const std::string&)> named);

// ---- for the city
void OpenProfile();  // the player's own

}  // namespace game::Door
