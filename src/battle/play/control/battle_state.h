#pragma once

namespace game {

// Where the battle stands on the screen. GeneratorType::BattleState announces each change with the new one.
enum class BattleState {
    Init = 0,           // before the first turn
    UseSkill = 1,       // the player's card turn
    EnemyUseSkill = 2,  // the other side's
    FreeBattle = 3,     // the fighters act
    RoundEnd = 4,       // a card turn has ended
    BattleFinish = 5,
};

}  // namespace game
