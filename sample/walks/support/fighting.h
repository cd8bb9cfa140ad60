// A player's hands in a battle, for the walks of every mode:
//     tap("ArenaWindow/challenge");
//     sample::fightToEnd(*this);
//     station<ArenaEndWindow>("won");
#pragma once
#include "sample/walks/support/play.h"

namespace game {
class BattleWindow;
}

namespace sample {

// Until the player may play cards. Auto must be off.
game::BattleWindow& awaitOwnTurn(Play& play);
// Drags the first card that can be played onto a fighter, and waits until it has left the hand. Ends turns
// in which there is none.
void playCard(Play& play);
// From any moment after the battle was asked for: on auto and at the highest speed, until its end has been shown.
// Also sits through a replay.
void fightToEnd(Play& play);
void cutConnection(Play& play);

}  // namespace sample
