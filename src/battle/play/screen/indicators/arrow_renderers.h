// Arrows on the battle field. They know points and colours, nothing of cards or fighters. Which of the two kinds a
// preview gets is a matter of the template.
#pragma once
#include "engine/scene/visuals.h"

namespace game {

class ArrowRendererCtrBase : public engine::Component {
public:
    using Vec3 = engine::Vec3;
    using Color = engine::Color;
    static constexpr Color red{1, 0, 0, 1}, green{0, 1, 0, 1};

    virtual void SetColor(Color color) = 0;
    virtual void Set(Vec3 begin, Vec3 end, Color color) = 0;
    virtual Vec3 GetBoundCenter() const = 0;
    virtual engine::MeshRenderer* GetOrderRender() const = 0;  // its sorting order puts one arrow over another
};

// A strip with a texture that may scroll along it. Points are in the object's own space.
class ArrowRendererCtr : public ArrowRendererCtrBase {
public:
    DECLARE_COMPONENT(ArrowRendererCtr)
    VALUE(float, Width, 0.2f)
    VALUE(float, UVDistance, 1)                     // repeats on a unit of length
    VALUE(engine::Vec2, UVoffset, engine::Vec2(0))  // the scroll, in repeats a second
    Color UseColor = red;

    void Set(Vec3 begin, Vec3 end, Color color) override;
    void SetCurve(Vec3 begin, Vec3 center, Vec3 end, Color beginColor, Color endColor);
    void SetColor(Color color) override;
    void SetUIScroll(Vec3 uvSpeed, float uvDistance);
    Vec3 GetBoundCenter() const override { return (render->mesh->boundsMin + render->mesh->boundsMax) / 2.0f; }
    engine::MeshRenderer* GetOrderRender() const override { return render; }

    void onCreated() override;
    void onUpdate() override;

protected:
    void Create(Vec3 begin, Vec3 center, Vec3 end);

private:
    engine::Handle<engine::MeshRenderer> render;
};

// The same strip along a curve, in one colour.
class ParabolaRendererCtr : public ArrowRendererCtr {
public:
    DECLARE_COMPONENT(ParabolaRendererCtr)
    using ArrowRendererCtr::Set;
    void Set(Vec3 begin, Vec3 center, Vec3 end, Color lineColor);
};

// A ready-made model that is posed: its -x axis points along the way, and a child stands at the tip.
class ArrowRendererCtr2 : public ArrowRendererCtrBase {
public:
    DECLARE_COMPONENT(ArrowRendererCtr2)
    REF(engine::Object, endPoint)
    REF(engine::MeshRenderer, redMat)  // two hidden renderers hold the materials
    REF(engine::MeshRenderer, greenMat)

    void Set(Vec3 begin, Vec3 end, Color color) override;
    void SetColor(Color color) override;  // pure red or pure green; any other changes nothing
    Vec3 GetBoundCenter() const override { return render->center(); }
    engine::MeshRenderer* GetOrderRender() const override { return render; }
    void onCreated() override { render = object().getInChildren<engine::MeshRenderer>(); }

private:
    engine::Handle<engine::MeshRenderer> render;
};

// An effect whose head follows the finger over the ground.
class ArrowEffectCtr : public engine::Component {
public:
    DECLARE_COMPONENT(ArrowEffectCtr)
    REF(engine::Object, mRoot)
    REF(engine::Object, mTrJiantou)  // the head

    void SetTransform(float x);  // the root comes from the screen's lower edge, this many pixels beside its middle
    void Set();                  // within a touch's event
};

}  // namespace game
