// Where a widget stands that floats over a point of a 3D scene, and when it is due to go.
#pragma once
#include "engine/scene/visuals.h"
#include "engine/ui/widget.h"

namespace game {

class UIPosProvider {
public:
    virtual ~UIPosProvider() = default;
    virtual bool NeedRecycle() const = 0;
    virtual engine::Vec3 GetUIPos() const = 0;       // in the world of the widget layer
    virtual engine::Vec3 GetArrayUIPos() const = 0;  // in the layer's local units, over a picture of the scene
};

class TransformFollow : public UIPosProvider {
public:
    // `picture`: the widget that shows what the camera draws, for GetArrayUIPos.
    TransformFollow(engine::Camera* camera, engine::Object* followed, ui::Widget* picture = nullptr)
        : sceneCamera(camera), followTran(followed), uiTexture(picture) {}
    engine::Camera* GetSceneCamera() const { return sceneCamera; }

    bool NeedRecycle() const override { return !followTran || !sceneCamera; }
    engine::Vec3 GetUIPos() const override;
    engine::Vec3 GetArrayUIPos() const override;

private:
    engine::Handle<engine::Camera> sceneCamera;
    engine::Handle<engine::Object> followTran;
    engine::Handle<ui::Widget> uiTexture;
};

class TransformFollowTimer : public TransformFollow {
public:
    using TransformFollow::TransformFollow;
    void CountTime(float duartion);  // seconds of game time, from now
    bool NeedRecycle() const override;

private:
    double mBeginTime = 0;
    float mDuartion = 0;
};

}  // namespace game
