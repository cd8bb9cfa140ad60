/*
 * The lobby acts as if no pair run exists: no skills, attributes of 0, no lineup reached, while
 * the open commands log an error.
 */
#include "doors/mercenary_lobby.h"

#include "doors/unbuilt/unbuilt.h"

namespace game {

UNBUILT("PairMercenaryManager")
UNBUILT("PmStage")
UNBUILT("PopShowType::PmAddSkill")
UNBUILT("BattleType::pair_mercenary")

void Door::OpenMercenaryReady(bool) { Unbuilt::Called(); }
bool Door::HasPairMercenaryRun() { return false; }
std::vector<SkillPtr> Door::PairMercenarySkills(std::int64_t) { return {}; }
// 0 whichever attribute is asked, so adding it to a sum changes nothing.
int Door::PairMercenaryAttribute(AttributeName) { return 0; }
engine::Subscription Door::OnPairMercenaryAttributeChange(std::function<void()>) { return {}; }
void Door::OpenMercenaryStart(int) { Unbuilt::Called(); }
void Door::OpenMercenaryFate() { Unbuilt::Called(); }
void Door::OpenMercenaryShop() { Unbuilt::Called(); }
void Door::OpenMercenaryEndless() { Unbuilt::Called(); }
// 0 for any argument, in line with HasPairMercenaryRun().
int Door::PairMercenaryLineupReached(int) { return 0; }

void Door::OpenMercenarySelect() { Unbuilt::Called(); }

}  // namespace game
