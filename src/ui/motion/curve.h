// Moves numbers, places and colours over game time. Battle speed moves them faster; a paused game stops them.
//     Curve::StartCurve(mCureLeft, Ease::Type::QuadIn, from, to, 0.25f, [this](float x) { ... }, [this] { ... },
//     delay); Curve::StartCurve(&object(), Ease::Type::QuadIn, 1, 0, 3, ...);              // ends with the object
//     Curve::StartCurve({&object(), mCurveID}, "Curver3", Vec3(0), up, 2, ...);    // a drawn curve of the content
#pragma once
#include <cstdint>
#include <functional>
#include <span>
#include <string>
#include <vector>

#include "core/ease.h"
#include "engine/base/handle.h"
#include "engine/base/math.h"

namespace engine {
class Object;
}

namespace game {

// What an animation hangs on, both optional. Starting another one with its id replaces it, without its end callback.
// When the object is destroyed or switched off, the animation ends silently.
struct CurveKey {
    CurveKey() = default;
    CurveKey(std::int64_t id) : id(id) {}
    CurveKey(engine::Object* go, std::int64_t id = 0) : go(go), guarded(true), id(id) {}
    engine::Handle<engine::Object> go;
    bool guarded = false;
    std::int64_t id = 0;
};

struct CurveShape {
    CurveShape(Ease::Type type) : type(type) {}
    CurveShape(std::string name) : name(std::move(name)) {}
    CurveShape(const char* name) : name(name) {}
    std::string name;  // of a curve in the application's own content; empty: the ease
    Ease::Type type = Ease::Type::Linear;
};

namespace Curve {

using Done = std::function<void()>;

std::int64_t GenerInstanceID();  // from 1, never used twice

// `notify` gets every value, the first and the last one too; `endnotify` comes once, after the last. Durations and
// delays are seconds; a duration of 0 means the curve's own length, which is 1 for an ease. Returns the id.
std::int64_t StartCurve(CurveKey key, CurveShape shape, float from, float to, float duration,
                        std::function<void(float)> notify, Done endnotify = {}, float delay = 0);
std::int64_t StartCurve(CurveKey key, CurveShape shape, engine::Vec3 from, engine::Vec3 to, float duration,
                        std::function<void(engine::Vec3)> notify, Done endnotify = {}, float delay = 0);
std::int64_t StartCurve(CurveKey key, CurveShape shape, engine::Color from, engine::Color to, float duration,
                        std::function<void(engine::Color)> notify, Done endnotify = {}, float delay = 0);
// The curve's own value, which may swing beyond 0 and 1.
std::int64_t StartCurve(CurveKey key, CurveShape shape, float duration, std::function<void(float)> notify,
                        Done endnotify = {}, float delay = 0);

// Without the end callback. Unknown ids are fine.
void RemoverCurve(std::int64_t id);
void RemoverCurve(std::span<const std::int64_t> ids);
int nowCurveCount();  // without those that were started within this tick

void Tick();  // once a frame

}  // namespace Curve

// The animations of one owner: they stop with it.
class CurveCtrl {
public:
    CurveCtrl() = default;
    CurveCtrl(const CurveCtrl&) {}  // a copy of an owner has none yet
    CurveCtrl& operator=(const CurveCtrl&) { return *this; }
    ~CurveCtrl() { StopAll(); }

    template <class Value, class Notify> void StartCurve(std::int64_t id, const CurveShape& shape, Value from, Value to,
                                                         float duration, Notify notify, Curve::Done endnotify = {},
                                                         float delay = 0) {
        remember(id);
        Curve::StartCurve(id, shape, from, to, duration, std::move(notify), ending(id, std::move(endnotify)), delay);
    }
    template <class Value, class Notify> void StartCurve(const CurveShape& shape, Value from, Value to, float duration,
                                                         Notify notify, Curve::Done endnotify = {}, float delay = 0) {
        StartCurve(Curve::GenerInstanceID(), shape, from, to, duration, std::move(notify), std::move(endnotify), delay);
    }
    void StopAll();

private:
    void remember(std::int64_t id);
    Curve::Done ending(std::int64_t id, Curve::Done then);
    std::vector<std::int64_t> allid;
};

}  // namespace game
