// How a battle that the client computes stands, as the records a server would send.
#pragma once
#include "battle/engine/fwd.h"
#include "schema/battle.wire.h"
#include "schema/battle_setup.wire.h"

namespace Korvane {
struct SoldierSnapshot;
}

namespace game {

NFMsg::KorCombatInfo NewKorCombatInfo(const Korvane::KorCombat& combat);
NFMsg::MsgKorTeam NewMsgTeam(const Korvane::KorTeam& side);
NFMsg::MsgKorPlayer NewMsgKorPlayer(const Korvane::KorPlayer& player);
NFMsg::MsgKorSoldier NewMsgSoldier(Korvane::KorSoldier& soldier);
NFMsg::MsgKorSoldier NewMsgSoldier(const Korvane::SoldierSnapshot& soldier);
NFMsg::MsgKorBuff NewMsgKorBuff(const Korvane::KorBuffImpact& buff);
NFMsg::MsgKorAbility NewMsgKorAbility(const Korvane::KorAbilityImpact& ability);
NFMsg::MsgKorSkill NewMsgKorSkill(Korvane::KorSkillImpact& card);
NFMsg::MsgShowSkill NewMsgShowSkill(const Korvane::KorSkillImpact& card, int64_t soldierID, int32_t cd);

// The damage statistics. The side's name is left to the caller.
NFMsg::MsgTeamSettlementInfo NewMsgTeamSettlementInfo(const Korvane::KorTeam& side);
NFMsg::MsgSoldierSettlementInfo NewMsgSoldierSettlementInfo(const Korvane::KorSoldier& soldier);

// By this report the server checks a battle that it did not compute. The seed is the one of its MsgCombat.
NFMsg::MsgComabtVerification GetVerification(const Korvane::KorCombat& combat, int64_t ownTeamID, int32_t randomSeed);

}  // namespace game
