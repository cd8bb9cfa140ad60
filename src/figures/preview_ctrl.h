// Shows a living figure in a window, which the player can turn, or a formation grid.
//     UI(PreviewCtrl, mPreviewCtrl)             // in layouts: {"bind": "mPreviewCtrl", "copy": "PreviewCtrl"}
//     mPreviewCtrl->PreviewActor(*hero);        // heroes, monsters, models
//     mPreviewCtrl->Recycle();                  // when the window closes
// The window switches the light on: see PreviewUtils::WindowActiveLight.
#pragma once
#include "engine/ui/view.h"

namespace game {

class ModelInfo;
class Preview;

struct PreviewOptions {
    bool showWin = false;    // it cheers first
    bool openShader = true;  // it stands on a shadow
    std::string path{};      // of the set; empty: the model's own
    float scale = 1;
};

class PreviewCtrl : public engine::ui::View {
public:
    DECLARE_VIEW(PreviewCtrl)
    UI(Picture, playerPreview)
    UI_EVENT(drag, OnDrag, engine::Vec2)

    void PreviewActor(const ModelInfo& model, const PreviewOptions& options = {});
    void Previewormation(int width, int height);  // the empty grid: see FormationUICtrl
    void ShowWin();
    void Recycle(bool hide = true);
    Preview* thePreview() const;
    void onDestroyed() override;

private:
    void show(Preview* preview);
    engine::Handle<engine::Component> mPreview;
};

}  // namespace game
