// Shows a living figure in a window. The player can turn it.
//     UI(PreviewCtrl, mPreviewCtrl)             // in layouts: {"bind": "mPreviewCtrl", "copy": "PreviewCtrl"}
//     mPreviewCtrl->PreviewActor(*hero);        // heroes, monsters, models: until the window closes
#pragma once
#include <memory>

#include "engine/ui/view.h"

namespace engine {
struct RenderTarget;
}

namespace game {

class ModelInfo;

class PreviewCtrl : public engine::ui::View {
public:
    DECLARE_VIEW(PreviewCtrl)
    UI(Picture, playerPreview)
    UI_EVENT(drag, OnDrag, engine::Vec2)

    void PreviewActor(const ModelInfo& model);
    void Recycle();  // gives the figure back and hides the picture
    void onDestroyed() override;

private:
    float freePlace();
    engine::Handle<Node> set_, actor_;  // the stage with its camera, and who stands on it
    std::shared_ptr<engine::RenderTarget> renderTexture_;
};

}  // namespace game
