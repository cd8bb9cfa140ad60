// Who speaks in a story.
#pragma once
#include "ui/view_base.h"

namespace game {

struct StoryDialogData;

class DialogPreviewUI : public engine::ui::View {
public:
    DECLARE_VIEW(DialogPreviewUI)
    UI(Picture, mPreviewCtrl)
    UI(Label, mLabName)
    UI(Sprite, mSprNameBk)

    // Shows a model in the picture; set by the feature that has the models. Model 0: lets go of the one that is shown.
    static inline std::function<void(Picture& preview, int modelID)> showModel;

    void ShowDialog(const StoryDialogData& line);
    void ShowDialog(int modelID, bool showName);
    void CloseDialog() { object().setActive(false); }
    void OnRecycle();

private:
    void preview(int modelID);
    int mPreModelID = 0;
};

}  // namespace game
