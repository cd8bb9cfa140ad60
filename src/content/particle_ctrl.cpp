#include "content/particle_ctrl.h"

#include "content/object_pool.h"
#include "engine/base/clock.h"

namespace game {

DEFINE_COMPONENT(ParticleCtrl)

namespace {

template <class T, class Use> void eachPart(const std::vector<engine::Handle<T>>& parts, Use use) {
    for (T* part : parts)
        if (part) use(*part);
}

template <class T> void collectParts(const engine::Object& below, std::vector<engine::Handle<T>>& into) {
    std::vector<T*> found;
    below.collect(found);
    into.assign(found.begin(), found.end());
}

void setClipSpeed(engine::ClipPlayer& player, float speed) {
    for (const auto& state : player.states())
        if (state->enabled) state->speed = speed;
}

}  // namespace

void ParticleCtrl::Init() {
    collectParts(object(), mListChildParticleControl);
    collectParts(object(), mListChildParticle);
    collectParts(object(), mListChildAnimation);
    collectParts(object(), mListChildMeshRenderer);
    collectParts(object(), mListChildAnimatorList);
}

void ParticleCtrl::TurnOn(bool on) {
    turnOn = on;
    if (!on) return StopParticle(true);
    start_ = engine::clock().time();
    PlayParticle();
}

void ParticleCtrl::PlayParticle() {
    eachPart(mListChildParticleControl, [](ParticleCtrl& control) { control.turnOn = true; });
    eachPart(mListChildParticle, [](engine::ParticleSystem& system) {
        system.rendered = true;
        system.stop();
        system.play();
    });
    eachPart(mListChildAnimation, [](engine::ClipPlayer& player) {
        player.stop();
        for (const auto& state : player.states()) state->time = 0;
        player.play();
    });
    eachPart(mListChildMeshRenderer, [](engine::MeshRenderer& renderer) { renderer.setEnabled(true); });
    eachPart(mListChildAnimatorList, [](engine::StateAnimator& animator) {
        animator.stopPlayback();
        animator.replay();
    });
}

void ParticleCtrl::StopParticle(bool stopRenderers) {
    eachPart(mListChildParticleControl, [&](ParticleCtrl& control) {
        if (&control != this) control.StopParticle(stopRenderers);
    });
    eachPart(mListChildParticle, [](engine::ParticleSystem& system) {
        system.rendered = false;
        system.stop();
        system.particles.clear();  // or its next use would begin with them
    });
    eachPart(mListChildAnimation, [&](engine::ClipPlayer& player) {
        auto* renderer = player.object().get<engine::MeshRenderer>();
        if (stopRenderers && renderer) renderer->setEnabled(false);
        player.stop();
    });
    if (stopRenderers)
        eachPart(mListChildMeshRenderer, [](engine::MeshRenderer& renderer) { renderer.setEnabled(false); });
    eachPart(mListChildAnimatorList, [](engine::StateAnimator& animator) { animator.stopPlayback(); });
}

void ParticleCtrl::PauseParticle(float seconds) {
    pauseDuration = seconds;
    eachPart(mListChildParticleControl, [](ParticleCtrl& control) { control.turnOn = false; });
    eachPart(mListChildParticle, [](engine::ParticleSystem& system) { system.pause(); });
    eachPart(mListChildAnimation, [](engine::ClipPlayer& player) { setClipSpeed(player, 0); });
    eachPart(mListChildAnimatorList, [](engine::StateAnimator& animator) { animator.setSpeed(0); });
}

void ParticleCtrl::ResumeParticle() {
    eachPart(mListChildParticleControl, [](ParticleCtrl& control) { control.turnOn = true; });
    eachPart(mListChildParticle, [](engine::ParticleSystem& system) { system.play(); });
    eachPart(mListChildAnimation, [](engine::ClipPlayer& player) { setClipSpeed(player, 1); });
    eachPart(mListChildAnimatorList, [](engine::StateAnimator& animator) { animator.setSpeed(1); });
}

void ParticleCtrl::Strike() {
    if (!destroyGO) return DestroyParticle();
    destroyGO->setActive(false);
    duration = destroyTime();
    start_ = engine::clock().time();
}

void ParticleCtrl::DestroyParticle() {
    TurnOn(false);
    if (actionDestroy) actionDestroy(*this);
    if (destroy) engine::destroy(&object());
}

void ParticleCtrl::SetOffPos(engine::Vec3 position) {
    if (rootTr) rootTr->setLocalPosition(position);
}

void ParticleCtrl::ResetData() {
    uieffect = nullptr;
    pauseDuration = 0;
    ++loan_;
}

void ParticleCtrl::onUpdate() {
    if (destroyGO && destroyGO->active()) return;
    if (turnOn && duration > 0 && engine::clock().time() - start_ > duration + pauseDuration) DestroyParticle();
}

void ParticleLoan::Revert() {
    if (ParticleCtrl* effect = std::exchange(*this, {}).get()) PoolCtrl::Revert(&effect->object());
}

}  // namespace game
