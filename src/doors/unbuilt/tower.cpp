/*
 * Entering or opening JiaLan, its shop or its next combat logs an error. Layer names are empty,
 * and the loaded callback is dropped, so it doesn't run.
 */
#include "doors/tower.h"

#include "doors/unbuilt/unbuilt.h"

namespace game {

UNBUILT("JiaLanManager")
UNBUILT("JiaLanStage")
UNBUILT("BattleType::jialan")

void Door::OpenJiaLan() { Unbuilt::Called(); }
engine::Subscription Door::OnJiaLanLoaded(std::function<void()>) { return {}; }
void Door::EnterJiaLanShop(int) { Unbuilt::Called(); }
void Door::StartNextJiaLanCombat() { Unbuilt::Called(); }

void Door::EnterJiaLan() { Unbuilt::Called(); }

std::string Door::JiaLanLayerName(int) { return {}; }

}  // namespace game
