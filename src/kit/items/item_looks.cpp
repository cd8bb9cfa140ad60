/*
 * Serves cells that show items and currencies: it wraps a rune as an item, and opens the tip that
 * fits the runtime type of an icon.
 */
#include "kit/items/item_looks.h"

#include "kit/currency/currency_tip_window.h"
#include "model/item/item_info.h"
#include "model/item/property_icon_info.h"
#include "model/item/rune_item_info.h"
#include "ui/notice/tips_window.h"
#include "ui/ui_manager.h"

namespace game {

ItemPtr ItemOfRune(const RuneItemInfo& rune) {
    const auto item = std::make_shared<ItemInfo>(rune.ItemData());
    item->SetRune(rune.Quality(), rune.ItemType, rune.ID, 0);
    return item;
}

void ShowIconTip(const IconPtr& icon) {
    UIManager& windows = *UIManager::Instance();
    // A cast of a null pointer gives null, so an empty icon fails both tests and opens nothing, as
    // does an icon of another type.
    if (const auto* currency = dynamic_cast<const PropertyIconInfo*>(icon.get())) {
        windows.OpenWindowByParam<CurrencyTipWindow>(currency->pName);
    } else if (const auto* item = dynamic_cast<const IItemInfo*>(icon.get())) {
        if (auto* tips = windows.OpenWindow<TipsWindow>()) tips->ShowTips(item->Name(), item->Des());
    }
}

}  // namespace game
