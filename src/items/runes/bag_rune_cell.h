// A rune of the bag, in the lists from which one is picked. None: an empty place.
#pragma once
#include "model/fwd.h"
#include "ui/items/final_item_ui.h"
#include "ui/widgets/scroll_cell.h"

namespace game {

class BagRuneCell : public ScrollCell<RunePtr> {
public:
    DECLARE_VIEW(BagRuneCell)
    UI(FinalItemUI, mItemUI)
    UI(Sprite, sprLock)

    std::function<void(const RunePtr&)> onclick;  // the owner marks the choice, with MarkRow

    void OnShow(const RunePtr& rune) override;
};

}  // namespace game
