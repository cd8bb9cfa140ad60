/*
 * Fills a cell for one possible drop; a currency shows its amount in any case, an item only if
 * IsShowCount is set and returns true.
 */
#include "kit/items/drop_ui.h"

#include "kit/items/item_looks.h"

namespace game {

DEFINE_VIEW(DropUI)

void DropUI::OnShow(const IconPtr& info) {
    mItemUI->SetFinalItemUI(info, 0);
    mItemUI->actionClickInfo = ShowIconTip;
    if (info && (info->CommonType() == ComonIconInfoType::property || (IsShowCount && IsShowCount())))
        mItemUI->labNum->setText(info->Count());
}

}  // namespace game
