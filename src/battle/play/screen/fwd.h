// What the battle screen names without needing its definition.
#pragma once
#include <vector>

#include "battle/play/field/fwd.h"

namespace NFMsg {
struct MsgKorSkill;
}

namespace game {

struct BattleSkillInst;
struct HurtData;

class BattleBuffInst;
class BattleSceneUICanvas;
class BattleSkillCard;
class BattleSkillPreviewBase;
class BattleSkillSelectUI;

using BattleSkills = std::vector<BattleSkillInst>;

}  // namespace game
