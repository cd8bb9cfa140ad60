// Before a battle's scene is loaded, the pools let go of what neither the battle nor the city will show.
#pragma once
#include "battle/play/field/fwd.h"

namespace game::BattleResHelper {

void PreLoadBattleRes(const NFMsg::KorCombatAck& msg);

}  // namespace game::BattleResHelper
