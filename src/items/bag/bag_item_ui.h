// A place in the bag's grid.
#pragma once
#include "items/bag/bag_lists.h"
#include "ui/items/final_item_ui.h"
#include "ui/widgets/scroll_cell.h"

namespace game {

class BagWindow;

class BagItemUI : public ScrollCell<BagEntry> {
public:
    DECLARE_VIEW(BagItemUI)
    UI(FinalItemUI, mItemUI)
    UI(Sprite, mToggle)  // the check box of the decompose mode
    UI(Sprite, mSprCheck)
    UI(Sprite, mSprLock)
    UI(TouchArea, mBox)
    UI_ON(OnClickItem)

    void OnInit() override { mItemUI->mBoxCollider->setEnabled(false); }
    void OnShow(const BagEntry& entry) override;

private:
    BagWindow& bag() const;
};

}  // namespace game
