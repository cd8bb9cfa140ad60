// Motion of scene objects over game time, stepped once a frame after the updates:
//     tween::move(model, target, 0.5f).done([this] { land(); });
//     tween::scale(model, Vec3(0.01f), 0.2f).after(0.5f);      // one behind the other
// It ends without a word when its object is destroyed.
#pragma once
#include <functional>
#include <vector>

#include "engine/scene/object.h"

namespace engine::tween {

// Belongs to the world and lives until it ends; to keep one, take a Handle.
class Motion : public Tracked {
public:
    Motion(Object& object, float seconds, std::function<void(float)> step);
    // Where it starts from is read when it begins to move. Without a length it ends at the next step, not in this call.
    Motion& after(float seconds);
    Motion& ease(std::function<float(float)> ease);  // share of the time to share of the way; default: slows to the end
    Motion& done(std::function<void()> call);        // at the end of the way
    void kill() { killed_ = true; }                  // stays where it is, without telling
    bool moves(const Object& object) const { return object_ == &object; }

private:
    friend struct Running;
    Handle<Object> object_;
    float seconds_, passed_ = 0;
    std::int64_t frame_;
    std::function<void(float)> step_;
    std::function<float(float)> ease_;
    std::function<void()> done_;
    bool killed_ = false;
};

Motion& move(Object& object, Vec3 to, float seconds);
Motion& moveLocal(Object& object, Vec3 to, float seconds);
Motion& scale(Object& object, Vec3 to, float seconds);
Motion& rotate(Object& object, Quat to, float seconds);
Motion& rotateLocal(Object& object, Quat to, float seconds);
Motion& lookAt(Object& object, Vec3 point, float seconds);
// From where it stands, smoothly through all points, at an even pace. With a look-ahead it faces the point of the way
// that lies this share of the whole in front of it; 1: always the end.
Motion& path(Object& object, std::vector<Vec3> points, float seconds, float lookAhead = 0);
// Anything else that goes from 0 to 1; `object` is the one it ends with.
Motion& run(Object& object, float seconds, std::function<void(float)> step);

void kill(Object& object);  // all of this object

}  // namespace engine::tween
