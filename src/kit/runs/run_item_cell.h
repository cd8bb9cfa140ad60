// A cell of a run's item bar, which has a place for every kind of item.
#pragma once
#include "model/item/item_info.h"
#include "ui/items/final_item_ui.h"
#include "ui/widget_helpers.h"

namespace game {

// One that the run doesn't carry is grey, and reads "0".
inline void ShowRunItem(FinalItemUI& cell, int item, int count) {
    cell.SetFinalItemUI(ItemInfo::NewItemInfo(item, count), count);
    cell.labNum->setText(count);
    GameUtils::setGrey(&cell.object(), count == 0);
    GameUtils::setGrey(&cell.labNum->object(), false);
}

}  // namespace game
