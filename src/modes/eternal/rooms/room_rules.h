// What may be unlocked and bought in the rooms, for all windows that offer it.
#pragma once
#include <string>

#include "modes/eternal/rooms/eternal_room_info.h"

namespace game::RoomRules {

inline constexpr int unlockCaption = 5057023;  // text 2 says the same, but as the end of a sentence

std::string Name(EternalRoom room);
std::string Icon(EternalRoom room);
std::string EffectText(EternalRoom room, int amount);  // three of the rooms name no amount

// The position of another room that opens this one.
struct Prerequisite {
    EternalRoom room = EternalRoom::None;  // none: it is open from the start
    int pos = 0;
};
Prerequisite PrerequisiteOf(EternalRoom room);
bool IsOpen(EternalRoom room);
bool CanUpgrade(const EternalRoomPosInfo& level);  // what comes before it is unlocked; its own lock and price aside

// These ask the server, or tell the player why not.
bool Unlock(const EternalRoomPosInfo& level);  // at this one's price; the server unlocks the room's first locked one
bool Buy(const EternalRoomPosInfo& offer);

bool TakeFreshOffers();  // true once after the alchemy room has changed, if it has something to sell

}  // namespace game::RoomRules
