// An item or a currency in a list of what may drop.
#pragma once
#include "ui/items/final_item_ui.h"
#include "ui/widgets/scroll_cell.h"

namespace game {

class DropUI : public ScrollCell<IconPtr> {
public:
    DECLARE_VIEW(DropUI)
    UI(FinalItemUI, mItemUI)

    std::function<bool()> IsShowCount;  // of an item; none: it isn't. A currency always shows its amount

    void OnShow(const IconPtr& info) override;
};

}  // namespace game
