#include "items/runes/bag_rune_cell.h"

#include "kit/items/item_looks.h"
#include "model/item/rune_item_info.h"

namespace game {

DEFINE_VIEW(BagRuneCell)

void BagRuneCell::OnShow(const RunePtr& rune) {
    rune ? mItemUI->SetFinalItemUI(ItemOfRune(*rune), 0) : mItemUI->SetNull();
    sprLock->object().setActive(rune && rune->IsLock);
    mItemUI->actionClickInfo = [this, rune](const IconPtr&) {
        if (onclick) onclick(RunePtr(rune));
    };
}

}  // namespace game
