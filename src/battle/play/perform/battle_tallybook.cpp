/*
 * Set the cap before the hit points, as SetHp reads it: maximum 100 and cap 30 allow 70.
 */
#include "battle/play/perform/battle_tallybook.h"

#include "battle/play/field/battle_actor.h"

namespace game {

void BattleTallybook::SetHp(int hp) { hp_ = std::max(0, std::min(hp, mActor.MaxHp - hpcap_)); }
void BattleTallybook::SetHpCap(int hpcap) { hpcap_ = std::max(0, std::min(hpcap, mActor.MaxHp)); }
void BattleTallybook::Reset() { SetHp(mActor.Hp); }

}  // namespace game
