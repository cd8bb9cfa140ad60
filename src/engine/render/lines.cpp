/*
 * Ages trails and lightning bolts and turns them into camera-facing ribbons. advanceLines() moves
 * the time of every listed line on, and append() then builds the ribbons from the stored points or
 * bolts without changing them, so it can run for several views between two steps.
 */
#include "engine/render/lines.h"

#include "engine/base/random.h"

namespace engine {

DEFINE_COMPONENT(Trail)
DEFINE_COMPONENT(Lightning)

void advanceLines(float seconds) {
    for (Lines* one : Lines::all()) one->advance(seconds);
}

void Trail::advance(float seconds) {
    // Ageing comes before the new point is added, so the ages grow from front to back and expired
    // points can simply be taken off the back.
    for (Point& point : points_) point.age += seconds;
    while (!points_.empty() && points_.back().age > life) points_.pop_back();
    points_.push_front({object().position(), 0});
}

void Trail::append(const ViewAxes& view, Stream& to) const {
    std::vector<RibbonPoint> ribbon;
    for (const Point& point : points_) {
        // The share of life left narrows and fades the trail: at age 0.07 of 0.35 it is 0.8, which
        // makes a width of 0.25 into 0.2.
        const float left = 1 - point.age / life;
        ribbon.push_back({point.at, width * left, color * Color{1, 1, 1, left}});
    }
    appendRibbon(ribbon, view, to);
}

void Lightning::advance(float seconds) {
    // Ages start at minus the delay, so a bolt waits below 0 before it shows.
    for (Running& one : bolts_) one.age += seconds;
    std::erase_if(bolts_, [](const Running& one) { return one.age > one.bolt.life; });
}

namespace {

// A straight line, bent in the middle of each part again and again.
std::vector<Vec3> bend(Vec3 start, Vec3 end, int generations, float jitter, Random& chance) {
    // Each round doubles the parts, so 5 generations give 33 points; the cap of 8 limits that to
    // 257. Both ends stay in place. Over a distance of 10 with jitter 0.15 the middle moves by up
    // to 1.5 on each axis, the next ones by 0.75.
    std::vector<Vec3> line{start, end};
    float reach = glm::distance(start, end) * jitter;
    for (int i = 0; i < std::min(generations, 8); ++i, reach *= 0.5f) {
        std::vector<Vec3> finer{line.front()};
        for (std::size_t at = 1; at < line.size(); ++at) {
            const Vec3 off(chance.range(-reach, reach), chance.range(-reach, reach), chance.range(-reach, reach));
            finer.push_back((line[at - 1] + line[at]) * 0.5f + off);
            finer.push_back(line[at]);
        }
        line = std::move(finer);
    }
    return line;
}

void appendBolt(const std::vector<Vec3>& line, float width, Color color, const ViewAxes& view, Stream& to) {
    std::vector<RibbonPoint> ribbon;
    for (const Vec3& at : line) ribbon.push_back({at, width, color});
    appendRibbon(ribbon, view, to);
}

}  // namespace

void Lightning::append(const ViewAxes& view, Stream& to) const {
    for (const auto& [bolt, age] : bolts_) {
        if (age < 0) continue;
        Random chance;
        // Seeding afresh on each call repeats the same bends, so the bolt keeps its shape from
        // frame to frame.
        chance.seed(bolt.seed);
        const float part = age / bolt.life;
        std::vector<Vec3> line = bend(bolt.start, bolt.end, bolt.generations, bolt.jitter, chance);
        // Halfway through its growth a bolt of 33 points shows 16; two are the least that make a
        // line. A growth of 0 never gets here, so nothing is divided by it.
        if (part < bolt.growth)
            line.resize(std::max<std::size_t>(2, std::size_t(float(line.size()) * part / bolt.growth)));
        // With a fade of 0.5 the bolt is at full strength until half its life and at half strength
        // after three quarters.
        const float bright = bolt.intensity * std::min(1.f, (1 - part) / std::max(bolt.fade, 0.01f));
        appendBolt(line, bolt.width * bolt.glowWidth, bolt.color * Color{1, 1, 1, bright * bolt.glow}, view, to);
        appendBolt(line, bolt.width, Color{1, 1, 1, bright}, view, to);
        for (int fork = 0; fork < bolt.forks && line.size() > 4; ++fork) {
            // Forks start on the part already grown, past its first point.
            const Vec3 from = line[std::size_t(chance.range(1, int(line.size()) - 2))];
            const Vec3 rest = bolt.end - from;
            const float side = glm::length(rest) * 0.4f;
            // With 10 left to the end point, a fork aims 5 ahead and up to 4 aside on each axis.
            const Vec3 aim = from + rest * 0.5f +
                             Vec3(chance.range(-side, side), chance.range(-side, side), chance.range(-side, side));
            appendBolt(bend(from, aim, bolt.generations - 1, bolt.jitter, chance), bolt.width * 0.6f,
                       bolt.color * Color{1, 1, 1, bright * 0.7f}, view, to);
        }
    }
}

}  // namespace engine
