// Shows what a row of the effect table describes. Everywhere: no row, or a row without a path, shows nothing.
#pragma once
#include "battle/play/perform/fwd.h"
#include "engine/base/math.h"
#include "model/hero/effect_places.h"
#include "schema/tables/skill_rows.wire.h"

namespace game {

class ParticleCtrl;

namespace RowEffect {

const EffectData* Row(int id);  // none for 0; any other that is missing is logged once
bool Skipped();                 // the player does without the optional effects
void PlaySound(const std::string& name);
ActorPlace PlaceOn(const EffectData* effect, ActorPlace otherwise);
std::string PoolPath(const EffectData* effect);  // empty: nothing to show

// For a caller that keeps it in a ParticleLoan and gives it back.
ParticleCtrl* Hold(const EffectData* effect, BattleActor* on, std::int64_t otherActor = 0);
// It ends by itself: after a second, if it is one that has no lifetime. No sound, and whatever the player's setting.
ParticleCtrl* Create(const EffectData* effect, BattleActor* on, std::int64_t otherActor = 0);
ParticleCtrl* CreateBeforeScenery(const EffectData* effect, BattleActor* on);  // never hides the background
// With its sound. When effects are skipped only that is left.
ParticleCtrl* Show(const EffectData* effect, BattleActor* on, std::int64_t otherActor = 0);
void MoveTo(ParticleCtrl* effect, engine::Vec3 point);

}  // namespace RowEffect

}  // namespace game
