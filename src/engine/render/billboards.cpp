/*
 * Moves particles by elapsed time and turns them and ribbons into triangles in world space.
 * advanceParticles ages, moves and removes the old ones before it emits, so newborn particles are
 * first drawn at their starting place; append then only reads. Each system keeps its own clock and
 * the fraction of a particle it still owes, so that fractions aren't lost between frames.
 */
#include "engine/render/billboards.h"

#include "engine/base/random.h"
#include "engine/scene/visuals.h"

namespace engine {

namespace {

// Its own generator: the battle rules reseed the common one, and must not be disturbed by what is only seen.
Random& chance() {
    static Random one;
    return one;
}

StreamVertex corner(Vec3 at, Vec2 uv, Color color) {
    const auto byte = [](float part) { return std::uint8_t(std::clamp(part, 0.f, 1.f) * 255 + 0.5f); };
    return {at, uv, {byte(color.r), byte(color.g), byte(color.b), byte(color.a)}};
}

void quad(const StreamVertex (&corners)[4], Stream& to) {
    for (const int i : {0, 1, 2, 2, 1, 3}) to.push_back(corners[i]);
}

Color mix(Color a, Color b, float part) {
    const auto one = [part](float x, float y) { return x + (y - x) * part; };
    return {one(a.r, b.r), one(a.g, b.g), one(a.b, b.b), one(a.a, b.a)};
}

constexpr int mostParticles = 10'000;  // of one system, whatever its author wrote

void emit(ParticleSystem& system) {
    if (system.particles.size() >= mostParticles) return;
    const Object& from = system.object();
    const float turn = chance().range(0.f, 360.f), tilt = chance().range(0.f, 1.f) * system.spread;
    // The same turn serves direction and place, so the lean stays in line with the spot on the
    // ring where the particle starts.
    const Vec3 direction = from.rotation() * fromEuler({0, turn, 0}) * fromEuler({tilt, 0, 0}) * Vec3(0, 1, 0);
    const Vec3 place = from.toWorld(fromEuler({0, turn, 0}) * Vec3(0, 0, system.radius));
    const float scale = from.worldScale().x;
    system.particles.push_back({place, direction * system.speed * chance().range(0.7f, 1.3f) * scale, 0,
                                system.life * chance().range(0.7f, 1.f),
                                system.size * chance().range(0.6f, 1.2f) * scale});
}

void advance(ParticleSystem& system, float seconds) {
    if (system.paused()) return;
    const float scale = system.object().worldScale().x;
    // Damping is per thirtieth of a second: at 0.1 a frame of 1/30 s keeps 0.9 of the velocity,
    // and two of 1/60 s keep about 0.949 each, the same in all.
    const float kept = std::pow(1 - system.damping, 30 * seconds);
    for (auto& one : system.particles) {
        one.age += seconds;
        one.velocity *= kept;
        one.velocity.y -= system.gravity * scale * seconds;
        one.position += one.velocity * seconds;
    }
    std::erase_if(system.particles, [](const auto& one) { return one.age >= one.life; });
    if (!system.playing()) return;
    // The burst belongs to time 0, so it comes again only if the time is set back.
    const bool begins = system.time == 0;
    system.time += seconds;
    if (begins)
        for (int i = 0; i < std::min(system.burst, mostParticles); ++i) emit(system);
    if (system.loop || system.time <= system.duration) {
        // At rate 20 a frame of 1/60 s owes a third of a particle, so about every third frame
        // emits one. The cap bounds the loop after a very long frame.
        system.owed = std::min(system.owed + system.rate * seconds, float(mostParticles));
        for (; system.owed >= 1; --system.owed) emit(system);
    }
}

}  // namespace

void advanceParticles(float seconds) {
    // A frame without time would leave a new system at time 0 and let its burst go off again in
    // the next.
    if (seconds <= 0) return;
    for (ParticleSystem* system : ParticleSystem::all()) advance(*system, seconds);
}

void append(const ParticleSystem& system, const ViewAxes& view, Stream& to) {
    for (const auto& one : system.particles) {
        const float part = one.age / one.life;
        const Color color = mix(system.startColor, system.endColor, part);
        // Shrinks with age: size 2 gives half an edge of 1 at birth and 0.5 at the end.
        const float half = one.size * (1 - 0.5f * part) * 0.5f;
        const Vec3 x = view.right * half, y = view.up * half;
        quad({corner(one.position - x + y, {0, 0}, color), corner(one.position + x + y, {1, 0}, color),
              corner(one.position - x - y, {0, 1}, color), corner(one.position + x - y, {1, 1}, color)},
             to);
    }
}

void appendRibbon(const std::vector<RibbonPoint>& points, const ViewAxes& view, Stream& to) {
    for (std::size_t i = 1; i < points.size(); ++i) {
        const auto side = [&](const RibbonPoint& point) {
            const std::size_t at = std::size_t(&point - points.data());
            // The direction runs between both neighbours, so adjoining quads share an edge; the
            // two ends make do with one neighbour.
            const Vec3 along = points[std::min(at + 1, points.size() - 1)].at - points[at ? at - 1 : 0].at;
            return normalized(glm::cross(along, view.eye - point.at)) * point.width * 0.5f;
        };
        const RibbonPoint &a = points[i - 1], &b = points[i];
        const Vec3 sideA = side(a), sideB = side(b);
        quad({corner(a.at - sideA, {0, 0.5f}, a.color), corner(a.at + sideA, {1, 0.5f}, a.color),
              corner(b.at - sideB, {0, 0.5f}, b.color), corner(b.at + sideB, {1, 0.5f}, b.color)},
             to);
    }
}

}  // namespace engine
