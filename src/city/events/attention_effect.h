// The glow that runs round an icon behind which something waits.
#pragma once
#include "content/particle_ctrl.h"
#include "engine/ui/widget.h"

namespace game {

class AttentionEffect {
public:
    void Show(ui::Node& around, bool on);

private:
    engine::Handle<ui::ParticleHolder> mUIEffectFp;
    ParticleLoan mParticleCtrlFp;
};

}  // namespace game
