// What the field names without needing its definition.
#pragma once
#include <cstdint>
#include <vector>

namespace NFMsg {
struct KorCombatAck;
struct KorCombatInfo;
struct KorCombatResultAck;
struct KorCombatRoundAck;
struct KorGetSkillRoundAck;
struct KorSkillRoundAck;
struct KorTurnRoundAck;
struct KorUseSkillAck;
struct MsgBuffChange;
struct MsgKorBuff;
struct MsgKorPlayer;
struct MsgKorSoldier;
struct MsgKorTeam;
}  // namespace NFMsg

namespace game {

struct AbilityData;
struct BuffData;
struct EffectData;
struct ModelData;
struct PartnerData;
struct SkillActionData;
struct SkillData;

class Actor;
class BattleActor;
class BattleCamera;
class BattleField;
class BattleFieldController;
class BattleFieldGridInfo;

using BattleActors = std::vector<BattleActor*>;

}  // namespace game
