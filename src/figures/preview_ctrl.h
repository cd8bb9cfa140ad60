// Shows a living figure in a window, which the player can turn, or a formation grid.
//     UI(PreviewCtrl, mPreviewCtrl)             // in layouts: {"bind": "mPreviewCtrl", "copy": "PreviewCtrl"}
//     mPreviewCtrl->PreviewActor(*hero);        // heroes, monsters, models
//     mPreviewCtrl->Recycle();                  // when the window closes
// The window switches the light on: see PreviewUtils::WindowActiveLight.
#pragma once
#include "core/battle_type.h"
#include "engine/ui/view.h"

namespace game {

class ModelInfo;
class Preview;
struct FormationInfo;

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
    // `window` is where heroes can be dragged, or none.
    void Previewormation(const FormationInfo& formation, int width, int height, BattleType kind,
                         engine::Component* window = nullptr);
    void ShowWin();
    void Recycle(bool hide = true);
    Preview* thePreview() const;
    void onDestroyed() override;

private:
    void show(Preview* preview);
    engine::Handle<engine::Component> mPreview;
};

}  // namespace game
