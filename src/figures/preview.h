// A small set, far from everything else, whose camera draws into a picture for a window.
#pragma once
#include "engine/scene/visuals.h"

namespace game {

class Actor;

class Preview : public engine::Component {
public:
    DECLARE_COMPONENT(Preview)
    REF(engine::Camera, previewCamera)
    REF(engine::Object, root)  // where the model stands
    std::shared_ptr<engine::RenderTarget> renderTexture;
    bool isFormation = false;

    void CreateRenderTexture();                       // for one figure
    void CreateRenderTexture(int width, int height);  // of a widget
    void SetActorCanvas(Actor& model, float scale);
    Actor* actor() const;
    void ShowShader(bool show);  // the shadow under the model
    void ShowWin();
    void OnDrag(engine::Vec2 delta);
    void ActiveLookatTarget();
    void InActiveLookatTarget();
    void ShowEffect(const std::string& path);
    void Recycle();

private:
    void drawInto(int width, int height, int samples);
    engine::Handle<engine::Object> actor_, mShader;
};

// Previews have an ambient light of their own, whatever the scene's is.
class PreviewCamera : public engine::Component {
public:
    DECLARE_COMPONENT(PreviewCamera)
    static constexpr engine::Color previewAmbient{0.36862746f, 0.3529412f, 0.3529412f, 1};
    void onBeforeRender() override;
    void onAfterRender() override;

private:
    engine::Color lastSky_, lastGround_;
};

}  // namespace game
