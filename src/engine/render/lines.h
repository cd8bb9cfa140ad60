// Lines of light: the trail behind a flying thing, and bolts of lightning.
#pragma once
#include <deque>

#include "engine/render/billboards.h"
#include "engine/scene/visuals.h"

namespace engine {

class Lines : public Listed<Lines> {
public:
    bool additive = false;  // light that is added can't be seen before a bright ground
    // Both are called only by a renderer that draws.
    virtual void advance(float seconds) = 0;
    virtual void append(const ViewAxes& view, Stream& to) const = 0;
};
void advanceLines(float seconds);

class Trail final : public Lines {
public:
    DECLARE_COMPONENT(Trail)
    static constexpr bool plainData = true;
    float life = 0.35f, width = 0.25f;
    Color color = rgb(0xfff2c4);
    void clear() { points_.clear(); }
    void advance(float seconds) override;
    void append(const ViewAxes& view, Stream& to) const override;

private:
    struct Point {
        Vec3 at;
        float age;
    };
    std::deque<Point> points_;  // the newest first
};

struct Bolt {
    Vec3 start{0}, end{0};
    int generations = 5;  // how often it is bent
    float jitter = 0.15f, width = 0.06f;
    int forks = 2;
    float intensity = 1, glow = 0.45f;  // glow: strength of the wide halo
    float glowWidth = 5;                // of that halo, in widths
    float fade = 0.5f, growth = 0.1f;   // parts of the life: fading at its end, growing toward the end point
    float life = 0.3f, delay = 0;
    std::uint32_t seed = 1;
    Color color = rgb(0xa8d0ff);
};

class Lightning final : public Lines {
public:
    DECLARE_COMPONENT(Lightning)
    static constexpr bool plainData = true;
    void draw(const Bolt& bolt) { bolts_.push_back({bolt, -bolt.delay}); }
    void clear() { bolts_.clear(); }
    void advance(float seconds) override;
    void append(const ViewAxes& view, Stream& to) const override;

private:
    struct Running {
        Bolt bolt;
        float age;
    };
    std::vector<Running> bolts_;
};

}  // namespace engine
