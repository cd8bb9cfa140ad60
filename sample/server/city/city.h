// The events that a player finds in the city at his sign-in: player.of<CityEvents>().list.push_back({.type = 9});
#pragma once
#include "player/city_event.h"
#include "sample/server/session.h"
#include "schema/login.wire.h"

namespace sample {

struct CityEvents {
    std::vector<NFMsg::CityEvent> list;  // with `show` 0, unless every story is to meet their pop-up
};

// Tells him then that something waits, which a red dot shows. While he plays, the client finds out by itself.
//     const RedDot gifts(game::CityEventType::FriendChat, [](Session& session) { return ...; });
struct RedDot : Loading {
    RedDot(game::CityEventType dot, bool (*waits)(Session&));
};

}  // namespace sample
