// The mercenary lobby, the endless run and the run for two.
#pragma once
#include "core/attribute_name.h"
#include "doors/fwd.h"

namespace game::Door {

void OpenMercenaryReady(bool usenode);  // on its first page
bool HasPairMercenaryRun();             // one is under way
std::vector<SkillPtr> PairMercenarySkills(std::int64_t partner);
int PairMercenaryAttribute(AttributeName name);  // a balance of the run for two
engine::Subscription OnPairMercenaryAttributeChange(std::function<void()> then);
void OpenMercenaryStart(int difficulty);
void OpenMercenaryFate();
void OpenMercenaryShop();
void OpenMercenaryEndless();
int PairMercenaryLineupReached(int lineup);  // see MercenaryLineupReached

// ---- for the city
void OpenMercenarySelect();

}  // namespace game::Door
