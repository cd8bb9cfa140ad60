// Shapes that rays, sweeps and each other can hit. They follow their object at once, also within a frame.
#pragma once
#include "engine/scene/visuals.h"

namespace engine {

class Collider : public Listed<Collider> {
public:
    VALUE(bool, trigger, false)  // raises contacts; rays hit it as well
    VALUE(Vec3, center, Vec3(0))

    virtual Vec3 closest(Vec3 point) const = 0;  // of the shape's core, in the world; the point itself when inside
    virtual float skin() const { return 0; }     // how far the shape reaches beyond its core
    virtual float reach() const = 0;             // no part of it lies farther from the middle
    Vec3 middle() const { return object().toWorld(center()); }

    void onEnabled() override;

protected:
    float scale() const;  // the largest, along the axes
};

class BoxCollider : public Collider {
public:
    DECLARE_COMPONENT(BoxCollider)
    static constexpr bool plainData = true;
    VALUE(Vec3, size, Vec3(1))
    Vec3 closest(Vec3 point) const override;
    float reach() const override;
};

class CapsuleCollider : public Collider {
public:
    DECLARE_COMPONENT(CapsuleCollider)
    static constexpr bool plainData = true;
    VALUE(float, radius, 0.5f)
    VALUE(float, height, 2)  // with both caps
    VALUE(int, axis, 1)      // 0: x, 1: y, 2: z
    Vec3 closest(Vec3 point) const override;
    float skin() const override;
    float reach() const override;

private:
    Vec3 half() const;  // from the middle to the centre of a cap
};

// Makes the colliders on and below its object raise contacts. Nothing moves it but code.
class Body : public Component {
public:
    DECLARE_COMPONENT(Body)
    static constexpr bool plainData = true;
};

}  // namespace engine
