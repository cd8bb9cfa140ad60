#include "battle/play/screen/team_mp_change.h"

#include "battle/play/field/battle_field_controller.h"
#include "battle/play/perform/perform_node.h"

namespace game {

NodePtr TeamMpChange(int changeMp) {
    return InstantNode([changeMp] { BattleFieldController::Inst().ChangeMp(changeMp); });
}

}  // namespace game
