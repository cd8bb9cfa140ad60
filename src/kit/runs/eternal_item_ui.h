// A small reward: its icon and count, with or without the frame of its quality.
#pragma once
#include "model/item/icon_info.h"
#include "ui/view_base.h"

namespace game {

class EternalItemUI : public engine::ui::View {
public:
    DECLARE_VIEW(EternalItemUI)
    UI(Sprite, mSprIcon)
    UI(Label, mLabCount)
    UI(Sprite, mSprBJ)  // the frame
    UI_ON(OnClick)

    std::function<void(const IconPtr&)> actionClickItem;
    void SetInfo(const IconPtr& info, bool needBJ);

private:
    IconPtr mItemInfo;
};

}  // namespace game
