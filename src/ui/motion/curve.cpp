/*
 * Runs timed changes of values, one Run for each id in the map that Running holds. StartCurve
 * enters a run, and Tick, once a frame, advances the live ones, which hand their values to the
 * step callback. While Tick walks the map, curveLock keeps its entries in place: a removal only
 * sets a mark, and new ids wait in lockAddCurve for the next Tick. End callbacks come after the
 * walk, when the map may change again. CurveCtrl keeps the ids of one owner so that they can be
 * stopped together.
 */
#include "ui/motion/curve.h"

#include <algorithm>
#include <map>
#include <memory>

#include "core/curve_player.h"
#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/scene/object.h"
#include "engine/scene/world.h"
#include "ui/motion/curve_asset.h"

namespace game {

namespace {

using Step = std::function<void(float)>;

struct Run {
    CurveKey key;
    TimebasedCurve player;
    float duration, delay;
    double curTime;
    Step step;
    Curve::Done done;
    bool started = false, removed = false;

    // An unguarded key never counts as gone. One made from a null object pointer does, as it is
    // guarded with nothing behind it.
    bool guardIsGone() const { return key.guarded && !(key.go && key.go->active()); }
    void advance() {
        // The delay counts from StartCurve: with curTime 10 and a delay of 0.5, a tick at 10.3
        // does nothing, and one at 10.5 starts the player and takes its first step as well.
        if (!started) {
            if (engine::clock().time() - curTime < delay) return;
            started = true;
            player.Start(false, duration);
        }
        if (player.IsTimeUp()) return;
        const float value = player.Step();
        if (step) step(value);
    }
};

// A run is replaced, never changed, so a callback may remove or restart its own one.
struct Running {
    std::map<std::int64_t, std::shared_ptr<Run>> curveList;
    std::vector<std::shared_ptr<Run>> lockAddCurve;  // new ids that were started within a tick
    bool curveLock = false;                          // a tick is running
    std::map<std::string, std::shared_ptr<const TimebasedCurveInfo>, std::less<>> assets;

    std::shared_ptr<const TimebasedCurveInfo> asset(const CurveShape& shape) {
        if (shape.name.empty()) {
            TimebasedCurveInfo eased;
            eased.easeCurveType = shape.type;
            return std::make_shared<TimebasedCurveInfo>(std::move(eased));
        }
        auto& known = assets[shape.name];
        // loadCurve returns a curve even when it fails, so a bad name is kept here too and isn't
        // loaded again at every start.
        if (!known) known = loadCurve(shape.name);
        return known;
    }
};
Running& running() { return engine::world().part<Running>(); }

bool guarded(const std::function<void()>& call, std::int64_t id) {
    try {
        call();
        return true;
    } catch (const std::exception& failure) {
        engine::error("animation ", id, ": ", failure.what());
        return false;
    }
}

template <class Value> Step between(Value from, Value to, std::function<void(Value)> notify) {
    if (!notify) return {};
    return [=, notify = std::move(notify)](float share) {
        // Going from 10 to 30, a share of 0.25 gives 15, and a curve that swings out to 1.2 still
        // gives 30.
        const float t = std::clamp(share, 0.f, 1.f);
        if constexpr (std::is_same_v<Value, engine::Color>)
            notify({from.r + (to.r - from.r) * t, from.g + (to.g - from.g) * t, from.b + (to.b - from.b) * t,
                    from.a + (to.a - from.a) * t});
        else
            notify(from + (to - from) * t);
    };
}

// Raised before use, so the first id is 1 and a 0 in a CurveKey can mean that it has none yet.
std::int64_t instanceID = 0;

}  // namespace

namespace Curve {

std::int64_t GenerInstanceID() { return ++instanceID; }

std::int64_t StartCurve(CurveKey key, CurveShape shape, float duration, std::function<void(float)> notify,
                        Done endnotify, float delay) {
    Running& all = running();
    if (!key.id) key.id = GenerInstanceID();
    const std::int64_t id = key.id;
    auto run = std::make_shared<Run>(Run{std::move(key), TimebasedCurve(all.asset(shape)), duration, delay,
                                         engine::clock().time(), std::move(notify), std::move(endnotify)});
    // Swapping the pointer adds and removes no entry, so it is allowed within a tick. The new run
    // carries no mark and lives on even if the old one was removed in the same tick.
    if (const auto known = all.curveList.find(id); known != all.curveList.end()) {
        run->key = known->second->key;  // its guard stays
        std::swap(known->second, run);
        run->removed = true;
    } else if (all.curveLock) {
        all.lockAddCurve.push_back(std::move(run));
    } else {
        all.curveList.emplace(id, std::move(run));
    }
    return id;
}
std::int64_t StartCurve(CurveKey key, CurveShape shape, float from, float to, float duration,
                        std::function<void(float)> notify, Done endnotify, float delay) {
    return StartCurve(std::move(key), std::move(shape), duration, between(from, to, std::move(notify)),
                      std::move(endnotify), delay);
}
std::int64_t StartCurve(CurveKey key, CurveShape shape, engine::Vec3 from, engine::Vec3 to, float duration,
                        std::function<void(engine::Vec3)> notify, Done endnotify, float delay) {
    return StartCurve(std::move(key), std::move(shape), duration, between(from, to, std::move(notify)),
                      std::move(endnotify), delay);
}
std::int64_t StartCurve(CurveKey key, CurveShape shape, engine::Color from, engine::Color to, float duration,
                        std::function<void(engine::Color)> notify, Done endnotify, float delay) {
    return StartCurve(std::move(key), std::move(shape), duration, between(from, to, std::move(notify)),
                      std::move(endnotify), delay);
}

void RemoverCurve(std::int64_t id) {
    Running& all = running();
    const auto found = all.curveList.find(id);
    if (found == all.curveList.end()) return;
    // Within a tick the mark is enough: the walk skips a run that it hasn't reached yet, and Tick
    // erases it afterwards. Erasing it here could take away the entry that the walk stands on.
    found->second->removed = true;
    if (!all.curveLock) all.curveList.erase(found);
}
void RemoverCurve(std::span<const std::int64_t> ids) {
    for (const std::int64_t id : ids) RemoverCurve(id);
}
int nowCurveCount() { return int(running().curveList.size()); }

void Tick() {
    Running& all = running();
    for (auto& run : std::exchange(all.lockAddCurve, {})) all.curveList[run->key.id] = run;
    if (all.curveList.empty()) return;

    all.curveLock = true;
    std::vector<std::shared_ptr<Run>> ended;
    for (const auto& [id, current] : all.curveList) {
        const std::shared_ptr<Run> run = current;  // its step may start another one in its place
        if (run->guardIsGone()) run->removed = true;
        if (run->removed) continue;
        // Only the step is dropped. The run keeps its time, and its end callback still comes.
        if (!guarded([&] { run->advance(); }, id)) run->step = nullptr;  // it would fail in every frame
        if (run->player.IsTimeUp()) ended.push_back(run);
    }
    all.curveLock = false;
    std::erase_if(all.curveList, [](const auto& one) { return one.second->removed; });
    for (const auto& run : ended) {
        const auto found = all.curveList.find(run->key.id);
        if (found == all.curveList.end() || found->second != run) continue;  // removed, or started anew
        // Erased before its callback, so that the callback can start the same id as a new entry.
        all.curveList.erase(found);
        if (run->done) guarded(run->done, run->key.id);
    }
}

}  // namespace Curve

void CurveCtrl::remember(std::int64_t id) {
    if (std::ranges::find(allid, id) == allid.end()) allid.push_back(id);
}
Curve::Done CurveCtrl::ending(std::int64_t id, Curve::Done then) {
    return [this, id, then = std::move(then)] {
        // Forgotten before the callback runs: if that starts the same id again, the new run stays
        // remembered and StopAll still reaches it.
        std::erase(allid, id);
        if (then) then();
    };
}
void CurveCtrl::StopAll() {
    if (!allid.empty()) Curve::RemoverCurve(std::exchange(allid, {}));
}

}  // namespace game
