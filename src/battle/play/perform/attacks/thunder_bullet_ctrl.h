// On the one lightning effect of a battle: turns a request for a bolt into a short burst of them.
#pragma once
#include "engine/render/lines.h"

namespace game {

class ThunderBulletCtrl : public engine::Component {
public:
    DECLARE_COMPONENT(ThunderBulletCtrl)
    VALUE(float, Generations, 2)
    VALUE(float, BoltCount, 3)
    VALUE(float, Duration, 0.53f)  // seconds over which the bolts of a burst are spread
    VALUE(float, JitterFactor, 0.2f)
    VALUE(float, TrunkWidth, 7.79f)
    VALUE(float, Forkedness, 0.25f)
    VALUE(float, Intensity, 2.58f)
    VALUE(float, GlowIntensity, 1.68f)
    VALUE(float, GlowWidthMultiplier, 6.38f)
    VALUE(float, FadePercent, 0.09f)
    VALUE(float, GrowthMultiplier, 0.09f)  // also the seconds until a bolt hits

    void Init();
    void CallLightning(engine::Vec3 start, engine::Vec3 end);
    std::vector<engine::Bolt> Burst(engine::Vec3 start, engine::Vec3 end, std::uint32_t seed) const;

private:
    engine::Handle<engine::Lightning> lightning_;
};

}  // namespace game
