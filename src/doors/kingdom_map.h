// The kingdoms' map and their war.
#pragma once
#include <optional>

#include "core/stage_type.h"
#include "doors/fwd.h"

namespace game::Door {

bool IsOnKingdomMap();
std::optional<StageType> KingdomMapStage();  // where a player on the map goes on; none: no change of stage
void OpenKingdomWarSpoil();

// ---- for friends, chat, mail and rankings
std::string GetMapCopyName(int map);

// ---- for the city
void OpenKingdomWar();  // its main page once the kingdom has signed up and the war has a time, else the sign-up

// ---- for the tasks
void OpenKingdomMap();  // changes the stage

}  // namespace game::Door
