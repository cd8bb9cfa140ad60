// The glow that runs round an icon behind which something waits.
#pragma once
#include "content/particle_ctrl.h"
#include "engine/ui/widget.h"

namespace game {

class AttentionEffect {
public:
    static constexpr int behind = -100, inFront = 100;  // of the widgets
    AttentionEffect() = default;
    explicit AttentionEffect(int depth, const char* effect = circling) : depth_(depth), effect_(effect) {}

    void Show(engine::ui::Node& around, bool on);

private:
    static constexpr const char* circling = "Ui/eff_UI013";
    int depth_ = behind;
    const char* effect_ = circling;
    engine::Handle<ui::ParticleHolder> mUIEffectFp;
    ParticleLoan mParticleCtrlFp;
};

}  // namespace game
