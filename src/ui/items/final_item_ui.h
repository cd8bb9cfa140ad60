// The cell that shows anything with an icon, a frame and a count. Grids of them: icon_grid.h.
#pragma once
#include "model/item/icon_info.h"
#include "ui/view_base.h"

namespace game {

class FinalItemUI : public engine::ui::View {
public:
    DECLARE_VIEW(FinalItemUI)
    UI(Node, tr)
    UI(Label, labNum)
    UI(Sprite, sprIcon)
    UI(Sprite, sprIconFrame)  // over the icon; a layout may leave it out
    UI(Sprite, sprRare)       // the frame
    UI(TouchArea, mBoxCollider)
    UI(Sprite, sprCardIcon)  // a hero card looks different
    UI(Sprite, sprCardRare)
    UI(Sprite, sprCardStar)

    std::function<void(const IconPtr&)> actionClickInfo;  // in place of the usual tip

    void SetFinalItemUI(const IconPtr& info, int count);              // none: hidden
    void SetFinalItemUI(const ItemPtr& item, int owned, int needed);  // "3/5", red when it isn't enough
    void SetNull();                                                   // an empty frame
    void SetGrey(bool grey);
    const IconPtr& info() const { return mInfo; }
    UI_ON(OnClickInfo)

private:
    void look(const IconPtr& info, bool cards);
    IconPtr mInfo;
};

}  // namespace game
