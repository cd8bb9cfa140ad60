/*
 * Connects a window's picture with a preview set. PreviewActor and Previewormation first recycle
 * the set shown before, without hiding the view, then get a new one from PreviewUtils and pass it
 * to show, which keeps it for the later calls.
 */
#include "figures/preview_ctrl.h"

#include "figures/preview.h"
#include "figures/preview_utils.h"
#include "model/hero/model_info.h"
#include "ui/my_window.h"

namespace game {

DEFINE_VIEW(PreviewCtrl)

Preview* PreviewCtrl::thePreview() const { return static_cast<Preview*>(mPreview.get()); }

void PreviewCtrl::PreviewActor(const ModelInfo& model, const PreviewOptions& options) {
    Recycle(false);
    const std::string path = options.path.empty() ? model.uiPreview() : options.path;
    show(PreviewUtils::Instance().PreviewActor(path, model.Model(), options.scale));
    if (!mPreview) return;
    thePreview()->ShowShader(options.openShader);
    thePreview()->ActiveLookatTarget();
    if (options.showWin) ShowWin();
}

void PreviewCtrl::Previewormation(int width, int height) {
    Recycle(false);
    show(PreviewUtils::Instance().PreviewFormation(width, height));
}

void PreviewCtrl::show(Preview* preview) {
    mPreview = preview;
    object().setActive(true);
    // Without a set the picture stays empty, as Recycle has left it.
    if (preview && preview->renderTexture) playerPreview->setTexture(preview->renderTexture->texture);
}

void PreviewCtrl::ShowWin() {
    if (mPreview) thePreview()->ShowWin();
}

void PreviewCtrl::OnDrag(engine::Vec2 delta) {
    if (mPreview) thePreview()->OnDrag(delta);
}

void PreviewCtrl::Recycle(bool hide) {
    if (Preview* preview = thePreview()) {
        // Must come before the set is recycled, because that parts it from its model and the call
        // would no longer reach it.
        preview->InActiveLookatTarget();
        PreviewUtils::Instance().Recycle(preview);
    }
    mPreview = nullptr;
    if (playerPreview) playerPreview->setTexture(nullptr);
    if (hide) object().setActive(false);
}

// A window that ends with its scene was never closed.
void PreviewCtrl::onDestroyed() {
    // The set hangs under the root of PreviewUtils, which survives scene changes, so it wouldn't
    // end with the window.
    if (mPreview) engine::destroy(&mPreview->object());
}

}  // namespace game
