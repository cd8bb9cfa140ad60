/*
 * Scenery enlists with one shared manager when it starts; the manager switches it off when an
 * effect asks for that, and on again once the last such effect is gone or Show is called.
 */
#include "battle/play/field/battle_backround.h"

#include "core/scene_helpers.h"
#include "engine/scene/world.h"

namespace game {

DEFINE_COMPONENT(BattleBackround)

void BattleBackround::onStarted() { BattleBackroundManager::GetInst().Regist(*this); }

BattleBackroundManager& BattleBackroundManager::GetInst() { return engine::world().part<BattleBackroundManager>(); }

void BattleBackroundManager::Regist(BattleBackround& backround) {
    std::erase(backroundList, nullptr);  // those of earlier scenes
    backroundList.push_back(&backround);
}

void BattleBackroundManager::HideDuring(ParticleCtrl& effect) {
    hiding_.push_back(&effect);
    SetActive(false);
}

void BattleBackroundManager::Update() {
    // The erased count is asked first, so the scenery is switched on only in the frame that ends
    // the last effect, not in each idle one.
    if (std::erase_if(hiding_, [](const ParticleLoan& effect) { return !effect; }) && hiding_.empty()) SetActive(true);
}

void BattleBackroundManager::Show() {
    if (!std::exchange(hiding_, {}).empty()) SetActive(true);
}

void BattleBackroundManager::SetActive(bool active) {
    for (BattleBackround* backround : backroundList) Utils::SetActive(backround, active);
}

}  // namespace game
