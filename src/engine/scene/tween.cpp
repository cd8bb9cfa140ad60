/*
 * Changes objects bit by bit over game time, from one list of motions kept in a part of the world.
 * Functions such as move() and path() wrap their change in a step function and pass it to run(),
 * which appends a Motion; after(), ease() and done() adjust that entry through the returned
 * reference. Once a frame the time passed becomes a share, the ease bends it, and the step
 * function applies it. Entries leave the list only there.
 */
#include "engine/scene/tween.h"

#include <list>
#include <optional>

#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/scene/world.h"

namespace engine::tween {

struct Running {
    // Nodes keep their addresses while others come, go or are moved to the end, so the reference
    // from run() holds until its own motion ends.
    std::list<Motion> all;
    Running() {
        world().onStep(World::Step::Tweens, [this] { step(); });
    }
    void step() {
        const std::int64_t frame = clock().frameCount();
        // What a callback starts stands at the end and was born in this frame: it waits for the next one.
        for (std::size_t left = all.size(); left > 0; --left) {
            Motion& one = all.front();
            // One started earlier in this frame gets no time yet: with a length and no delay it is
            // stepped at share 0 now.
            if (one.frame_ != frame) one.passed_ += clock().deltaTime();
            bool ends = one.killed_ || !one.object_;
            if (!ends && one.passed_ >= 0) {
                ends = one.passed_ >= one.seconds_;
                advance(one, ends);
            }
            // It may have been killed meanwhile, or its object destroyed.
            if (ends)
                all.pop_front();
            else
                all.splice(all.end(), all, all.begin());
        }
    }
    static void advance(Motion& one, bool ends) {
        try {
            // The end gives exactly 1, which also spares a length of 0 the division. Without an
            // ease, half the time gives 0.5 * 1.5 = 0.75 of the way.
            const float share = ends ? 1 : one.passed_ / one.seconds_;
            one.step_(one.ease_ ? one.ease_(share) : share * (2 - share));
            if (ends && one.done_ && !one.killed_) one.done_();
        } catch (const std::exception& failure) {
            error("a motion of ", one.object_ ? one.object_->path() : "a destroyed object",
                  " failed: ", failure.what());
        }
    }
};

Motion::Motion(Object& object, float seconds, std::function<void(float)> step)
    : object_(&object), seconds_(seconds), frame_(clock().frameCount()), step_(std::move(step)) {}

// A delay is negative time, and delays add up. What a frame overshoots zero by counts as motion:
// -0.01 plus 0.03 begins at 0.02.
Motion& Motion::after(float seconds) {
    passed_ -= seconds;
    return *this;
}

Motion& Motion::ease(std::function<float(float)> ease) {
    ease_ = std::move(ease);
    return *this;
}

Motion& Motion::done(std::function<void()> call) {
    done_ = std::move(call);
    return *this;
}

Motion& run(Object& object, float seconds, std::function<void(float)> step) {
    return world().part<Running>().all.emplace_back(object, seconds, std::move(step));
}

// Marks but removes nothing, so a callback may call it while the list is being stepped.
void kill(Object& object) {
    for (Motion& one : world().part<Running>().all)
        if (one.moves(object)) one.kill();
}

// A step that goes from what `get` gives at its first call to a fixed end.
template <class T, class Get, class Set> static Motion& between(Object& object, float seconds, T to, Get get, Set set) {
    // The plain reference holds because a motion whose handle reads none is dropped before its
    // step function runs. Share 1 sets the end itself, free of rounding.
    return run(object, seconds, [&object, to, get, set, from = std::optional<T>()](float share) mutable {
        if (!from) from = get(object);
        if constexpr (std::is_same_v<T, Quat>)
            set(object, share == 1 ? to : glm::slerp(*from, to, share));
        else
            set(object, share == 1 ? to : glm::mix(*from, to, share));
    });
}

Motion& move(Object& object, Vec3 to, float seconds) {
    return between(object, seconds, to, std::mem_fn(&Object::position), std::mem_fn(&Object::setPosition));
}

Motion& moveLocal(Object& object, Vec3 to, float seconds) {
    return between(object, seconds, to, std::mem_fn(&Object::localPosition), std::mem_fn(&Object::setLocalPosition));
}

Motion& scale(Object& object, Vec3 to, float seconds) {
    return between(object, seconds, to, std::mem_fn(&Object::localScale), std::mem_fn(&Object::setLocalScale));
}

Motion& rotate(Object& object, Quat to, float seconds) {
    return between(object, seconds, to, std::mem_fn(&Object::rotation), std::mem_fn(&Object::setRotation));
}

Motion& rotateLocal(Object& object, Quat to, float seconds) {
    return between(object, seconds, to, std::mem_fn(&Object::localRotation), std::mem_fn(&Object::setLocalRotation));
}

Motion& lookAt(Object& object, Vec3 point, float seconds) {
    return run(object, seconds, [&object, point, from = std::optional<Quat>(), to = Quat()](float share) mutable {
        // The goal is worked out once, at the first step. Standing on the point gives no
        // direction: the goal is then the start, and nothing turns.
        if (!from) {
            from = to = object.rotation();
            const Vec3 way = point - object.position();
            if (normalized(way) != Vec3(0)) to = lookRotation(way);
        }
        object.setRotation(glm::slerp(*from, to, share));
    });
}

namespace {

// A smooth line through points, measured so that equal shares are equal lengths.
class Way {
public:
    explicit Way(std::vector<Vec3> points) {
        constexpr int samples = 10;  // between two points
        const int last = int(points.size()) - 1;
        // The end points stand in for their missing neighbours. The formula below gives b at t = 0
        // and c at t = 1, so the line passes through every point.
        const auto at = [&](int i) { return points[std::size_t(std::clamp(i, 0, last))]; };
        marks_.push_back({points[0], 0});
        for (int i = 0; i < last; ++i)
            for (int k = 1; k <= samples; ++k) {
                const float t = float(k) / samples;
                const Vec3 a = at(i - 1), b = at(i), c = at(i + 1), d = at(i + 2);
                const Vec3 next = 0.5f * (2.f * b + (c - a) * t + (2.f * a - 5.f * b + 4.f * c - d) * t * t +
                                          (3.f * b - a - 3.f * c + d) * t * t * t);
                marks_.push_back({next, marks_.back().far + glm::distance(marks_.back().at, next)});
            }
    }
    Vec3 at(float share) const {
        const float far = share * marks_.back().far;
        // The first mark strictly farther on, so the division below is never by zero. With marks
        // at 0, 2 and 6, share 0.5 looks for 3 and goes (3 - 2) / (6 - 2) = 0.25 from the second
        // to the third.
        const auto next = std::upper_bound(marks_.begin(), marks_.end(), far,
                                           [](float far, const Mark& mark) { return far < mark.far; });
        if (next == marks_.end()) return marks_.back().at;
        if (next == marks_.begin()) return next->at;
        return glm::mix(next[-1].at, next->at, (far - next[-1].far) / (next->far - next[-1].far));
    }

private:
    struct Mark {
        Vec3 at;
        float far;  // from the start
    };
    std::vector<Mark> marks_;
};

}  // namespace

Motion& path(Object& object, std::vector<Vec3> points, float seconds, float lookAhead) {
    return run(object, seconds,
               [&object, points = std::move(points), lookAhead, way = std::optional<Way>()](float share) mutable {
                   if (!way) {
                       // Without its own place in front the object would jump to the first point.
                       // This also gives Way the one point it needs at least.
                       if (points.empty() || !near(points[0], object.position()))
                           points.insert(points.begin(), object.position());
                       way.emplace(std::move(points));
                   }
                   object.setPosition(way->at(share));
                   if (lookAhead > 0) object.lookAt(way->at(std::min(share + lookAhead, 1.f)));
               });
}

}  // namespace engine::tween
