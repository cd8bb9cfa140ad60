// Who speaks in a story.
#pragma once
#include "ui/view_base.h"

namespace game {

class PreviewCtrl;
struct StoryDialogData;

class DialogPreviewUI : public engine::ui::View {
public:
    DECLARE_VIEW(DialogPreviewUI)
    UI(Picture, mPreviewCtrl)
    UI(Label, mLabName)
    UI(Sprite, mSprNameBk)

    void ShowDialog(const StoryDialogData& line);
    void ShowDialog(int modelID, bool showName);
    // Only hides. The figure is kept until OnRecycle.
    void CloseDialog() { object().setActive(false); }
    void OnRecycle();

private:
    void preview(int modelID);
    PreviewCtrl& speaker();
    void light(bool on);
    // The model whose figure is loaded, 0 for none. It stays set while the figure is hidden.
    int mPreModelID = 0;
};

}  // namespace game
