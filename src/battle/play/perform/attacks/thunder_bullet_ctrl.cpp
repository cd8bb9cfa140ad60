/*
 * Turns one request for lightning into a burst of bolts between the same two points, varied in
 * life, start and seed, and draws them. Init has to find the lightning object first; without it a
 * request draws nothing.
 */
#include "battle/play/perform/attacks/thunder_bullet_ctrl.h"

#include "engine/base/random.h"

namespace game {

DEFINE_COMPONENT(ThunderBulletCtrl)

void ThunderBulletCtrl::Init() {
    lightning_ = object().getInChildren<engine::Lightning>(true);
    if (lightning_) lightning_->clear();
}

void ThunderBulletCtrl::CallLightning(engine::Vec3 start, engine::Vec3 end) {
    if (!lightning_) return;
    for (const engine::Bolt& bolt : Burst(start, end, engine::random().next())) lightning_->draw(bolt);
}

std::vector<engine::Bolt> ThunderBulletCtrl::Burst(engine::Vec3 start, engine::Vec3 end, std::uint32_t seed) const {
    constexpr float shortestLife = 1.f / 30, mostForks = 8;
    const int count = int(BoltCount);
    // With the defaults, 0.53 / 3 gives about 0.18 seconds. The lower limit applies before the
    // random spread below.
    const float life = std::max(shortestLife, Duration / float(count));
    engine::Random chance;
    chance.seed(seed);

    std::vector<engine::Bolt> bolts;
    float delay = 0;
    for (int k = 0; k < count; ++k) {
        bolts.push_back({.start = start,
                         .end = end,
                         .generations = int(Generations),
                         .jitter = JitterFactor,
                         .width = TrunkWidth,
                         .forks = int(std::lround(Forkedness * mostForks)),
                         .intensity = Intensity,
                         .glow = GlowIntensity,
                         .glowWidth = GlowWidthMultiplier,
                         .fade = FadePercent,
                         .growth = GrowthMultiplier,
                         .life = k == count - 2 ? life : life * chance.range(0.8f, 1.2f),
                         .delay = delay});
        // Starts lie 0.4 to 1.2 lives apart, about 0.07 to 0.21 seconds with the defaults, so
        // neighbours usually overlap.
        delay += life * chance.range(0.4f, 1.2f);
    }
    // Drawn from the same seeded generator, so equal arguments and settings repeat the burst.
    for (engine::Bolt& bolt : bolts) bolt.seed = chance.next();
    return bolts;
}

}  // namespace game
