#include "kit/offers/attention_effect.h"

#include "content/particle_pool.h"
#include "ui/motion/components.h"
#include "ui/widget_helpers.h"

namespace game {

void AttentionEffect::Show(ui::Node& around, bool on) {
    if (!on) return mParticleCtrlFp.Revert();
    if (!mUIEffectFp) {
        ui::Node& holder = engine::create("effect");
        ui::setParent(&holder, &around);
        mUIEffectFp = GameUtils::GetUIEffect(&holder, depth_);
    }
    ui::Node* effect = GameUtils::ShowUIEffect(ui::nodeOf(mParticleCtrlFp.get()), mUIEffectFp, EffectPath(effect_));
    if (!effect) return;
    mParticleCtrlFp = effect->get<ParticleCtrl>();
    if (auto* runner = effect->get<StraightAround>()) runner->SetTarget(&around);
}

}  // namespace game
