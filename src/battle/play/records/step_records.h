// What happened in a battle that the client computes, as the records a server would send.
#pragma once
#include "battle/engine/fwd.h"
#include "schema/battle.wire.h"

namespace Korvane {
struct KorAttrChange;
}

namespace game {

NFMsg::MsgKorRoundInfo NewMsgKorRoundInfo(const Korvane::KorRoundInfo& step);
NFMsg::BattleAction NewMsgKorAction(const Korvane::KorAction& action);
NFMsg::MsgKorDamage NewMsgKorDamage(const Korvane::KorDamage& damage);
NFMsg::MsgKorAttrChange NewMsgKorAttrChange(const Korvane::KorAttrChange& change);

}  // namespace game
