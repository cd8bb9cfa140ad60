// A button in the side bar of the windows of offers and of free gifts. An heir's layout is "like" OfferTab.
#pragma once
#include "ui/view_base.h"

namespace game {

class OfferTab : public engine::ui::View {
public:
    DECLARE_VIEW(OfferTab)
    UI(Label, mLabName)
    UI(Sprite, mSprBK)
    UI(Node, mTrDot)
    UI_ON(OnClickBtn)

    std::function<void()> actionClickBtn;
    void ShowSelected(bool selected);
};

}  // namespace game
