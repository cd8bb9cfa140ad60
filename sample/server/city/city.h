// The events that a player finds in the city at his sign-in: player.of<CityEvents>().list.push_back({.type = 9});
#pragma once
#include "schema/login.wire.h"

namespace sample {

struct CityEvents {
    std::vector<NFMsg::CityEvent> list;  // with `show` 0, unless every story is to meet their pop-up
};

}  // namespace sample
