// A visual effect: its particles, clips and meshes start, stop and end as one.
#pragma once
#include <functional>

#include "engine/scene/bones.h"

namespace game {

class ParticleCtrl : public engine::Component {
public:
    DECLARE_COMPONENT(ParticleCtrl)
    REF(engine::Object, destroyGO)  // a bullet's body: shown, and no lifetime counted, until it strikes
    REF(engine::Object, rootTr)     // what SetOffPos moves
    VALUE(float, destroyTime, 2)    // seconds it lives on after the strike
    REF_LIST(ParticleCtrl, mListChildParticleControl)  // this one too
    REF_LIST(engine::ParticleSystem, mListChildParticle)
    REF_LIST(engine::ClipPlayer, mListChildAnimation)
    REF_LIST(engine::MeshRenderer, mListChildMeshRenderer)
    REF_LIST(engine::StateAnimator, mListChildAnimatorList)
    VALUE(bool, destroy, false)  // is never used again
    VALUE(float, duration, 0)    // seconds; 0: until it is given back

    std::function<void(ParticleCtrl&)> actionDestroy;  // when it ends; set by the pool
    engine::Handle<engine::Component> uieffect;        // the widget it is shown in

    void Init();  // fills the five lists from what stands below it

    bool TurnOn() const { return turnOn; }
    void TurnOn(bool on);  // on: plays from the start, with its whole lifetime before it
    void PlayParticle();
    void StopParticle(bool stopRenderers);
    void PauseParticle(float seconds);  // it lives that much longer
    void ResumeParticle();
    void Strike();           // a bullet has arrived: the rest of it fades
    void DestroyParticle();  // ends it now
    void SetOffPos(engine::Vec3 position);
    void ResetData();  // forgets its last use, and ends the loan

    void onUpdate() override;

private:
    friend class ParticleLoan;
    double start_ = 0;
    float pauseDuration = 0;
    bool turnOn = false;
    std::uint32_t loan_ = 0;  // counts its uses
};

// How an effect is kept. It reads as none once the effect has ended or was given back, even if the pool has lent it to
// somebody else since.
//     ParticleLoan ring_ = ParticlePool::Instance().Show("Prefabs/Effect/eff_batring01", at);
//     ring_.Revert();
class ParticleLoan {
public:
    ParticleLoan(ParticleCtrl* effect = nullptr) : effect_(effect), loan_(effect ? effect->loan_ : 0) {}
    ParticleCtrl* get() const { return effect_ && effect_->loan_ == loan_ ? effect_.get() : nullptr; }
    ParticleCtrl* operator->() const { return &*engine::Handle<ParticleCtrl>(get()); }
    explicit operator bool() const { return get(); }
    void Revert();  // gives it back, if it is still out

private:
    engine::Handle<ParticleCtrl> effect_;
    std::uint32_t loan_;
};

}  // namespace game
