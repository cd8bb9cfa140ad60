// The head of a kind of hero. A tap says who it is, or opens its window.
#pragma once
#include "ui/view_base.h"

namespace game {

class PartnerHeadUI : public engine::ui::View {
public:
    DECLARE_VIEW(PartnerHeadUI)
    UI(Sprite, mSprIcon)
    UI(Sprite, mSprBk)
    UI_ON(OnClickTip)
    void SetPartner(int configId, bool opensDetails = false);  // nothing changes when there is no such hero

private:
    int hero_ = 0;
    bool opensDetails_ = false;
};

}  // namespace game
