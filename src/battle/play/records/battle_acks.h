// The engine's callbacks as the messages that a server would send in their place.
#pragma once
#include "battle/engine/core/ids.h"
#include "battle/engine/fwd.h"
#include "schema/battle.wire.h"

namespace Korvane {
// The name alone is enough here, since the type appears below only inside a reference to a list.
// Code that reads the items needs the full definition.
struct KorAttrChange;
}

namespace game {

// BattleReporter sends neither of these two, so code that wants the whole state in one message has
// to call them itself. Both carry the same content and differ only in message type.
NFMsg::KorCombatAck NewKorCombatAck(const Korvane::KorCombat& combat);
NFMsg::KorCombatSync NewKorCombatSync(const Korvane::KorCombat& combat);
NFMsg::KorTurnRoundAck NewKorTurnRoundAck(const Korvane::KorCombat& combat, const Korvane::KorTeam& side,
                                          const Korvane::Cards& drawn,
                                          const Korvane::List<Korvane::KorAttrChange>& changes);
NFMsg::KorGetSkillRoundAck NewKorGetSkillRoundAck(const Korvane::KorCombat& combat, const Korvane::KorTeam& side,
                                                  const Korvane::Rounds& rounds);
NFMsg::KorUseSkillAck NewKorUseSkillAck(const Korvane::KorCombat& combat, const Korvane::KorSkillImpact& card,
                                        const Korvane::KorPlayer& player, const Korvane::Rounds& rounds);
NFMsg::KorSkillRoundAck NewKorSkillRoundAck(const Korvane::KorCombat& combat, const Korvane::KorPlayer& player,
                                            const Korvane::Rounds& rounds);
NFMsg::KorCombatRoundAck NewKorCombatRoundAck(const Korvane::KorCombat& combat, const Korvane::Rounds& rounds);
// The message reports the argument on, not the player's own aoto field.
NFMsg::KorAotoAck NewKorAotoAck(const Korvane::KorCombat& combat, const Korvane::KorPlayer& player, bool on);
// The soldier is taken as non-const, so a caller that holds only a const soldier cannot use this
// or the next function.
NFMsg::KorSoldierAck NewKorSoldierAck(const Korvane::KorCombat& combat, Korvane::KorSoldier& soldier);
NFMsg::KorSoldierPropertyAck NewKorSoldierPropertyAck(const Korvane::KorCombat& combat, Korvane::KorSoldier& soldier);
NFMsg::KorTeamAllSkillAck NewTeamSkillAck(const Korvane::KorCombat& combat, const Korvane::KorTeam& side);
NFMsg::KorUseSkillTipAck NewKorUseSkillTipAck(const Korvane::KorCombat& combat, const Korvane::KorTeam& side,
                                              Korvane::UseSkillFailedType reason);
// Reads winTeamID and winResult as they stand, so call it once the battle is decided.
NFMsg::KorCombatResultAck NewKorCombatResultAck(const Korvane::KorCombat& combat);

}  // namespace game
