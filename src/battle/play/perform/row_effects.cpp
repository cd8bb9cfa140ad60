/*
 * Turns a row of the effect table into a sound and a particle on a fighter. Show plays the sound
 * and goes on to Create, which builds on Hold; Hold asks the field for the particle. Create then
 * gives an effect without a lifetime an end, whereas Hold leaves that to its caller. A null row or
 * particle passes through the chain as null.
 */
#include "battle/play/perform/row_effects.h"

#include "battle/play/field/battle_field_controller.h"
#include "content/particle_pool.h"
#include "core/game_setting.h"
#include "engine/scene/tween.h"
#include "model/rows.h"
#include "ui/widget_helpers.h"

namespace game::RowEffect {

const EffectData* Row(int id) { return id != 0 ? expectedRow<EffectData>(id) : nullptr; }

bool Skipped() { return GameSetting::IsEffectSkip; }

void PlaySound(const std::string& name) {
    if (!name.empty()) GameUtils::PlaySound(name);
}

ActorPlace PlaceOn(const EffectData* effect, ActorPlace otherwise) {
    return effect ? GameUtils::Effect2ActorPlace(EffectPlace(effect->place)) : otherwise;
}

std::string PoolPath(const EffectData* effect) {
    return effect && !effect->path.empty() ? EffectPath(effect->path) : "";
}

// Where a row names no effect, the user's bullet stands in, and that would wait for its impact for ever.
static ParticleCtrl* passing(ParticleCtrl* effect) {
    // Duration 0 means that the particle has no end of its own. The loan lies in the callback of a
    // one-second tween on the effect's object, and Revert gives the particle back when that is
    // done; other durations are left alone.
    if (effect && effect->duration == 0)
        engine::tween::run(effect->object(), 1, [](float) {}).done([loan = ParticleLoan(effect)]() mutable {
            loan.Revert();
        });
    return effect;
}

ParticleCtrl* Hold(const EffectData* effect, BattleActor* on, std::int64_t otherActor) {
    if (!effect || effect->path.empty()) return nullptr;
    return BattleFieldController::Inst().CreateEffectParticle(on, *effect, otherActor);
}

ParticleCtrl* Create(const EffectData* effect, BattleActor* on, std::int64_t otherActor) {
    return passing(Hold(effect, on, otherActor));
}

ParticleCtrl* CreateBeforeScenery(const EffectData* effect, BattleActor* on) {
    if (!effect || effect->path.empty()) return nullptr;
    return passing(BattleFieldController::Inst().CreateEffectParticle(on, effect->path, EffectPlace(effect->place),
                                                                      EffectRotation(effect->rotType),
                                                                      EffectAttach(effect->attachType)));
}

ParticleCtrl* Show(const EffectData* effect, BattleActor* on, std::int64_t otherActor) {
    if (!effect) return nullptr;
    // Comes before the test for skipped effects and for a path, so a row with a sound but no path
    // is heard too.
    PlaySound(effect->sound);
    return Skipped() ? nullptr : Create(effect, on, otherActor);
}

void MoveTo(ParticleCtrl* effect, engine::Vec3 point) {
    if (effect) effect->object().setPosition(point);
}

}  // namespace game::RowEffect
