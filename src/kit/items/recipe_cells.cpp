#include "kit/items/recipe_cells.h"

#include "engine/base/log.h"
#include "model/item/equip_item_info.h"
#include "model/rows.h"
#include "schema/tables/item_rows.wire.h"
#include "schema/tables/mercenary_rows.wire.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(ItemMatUI)
DEFINE_VIEW(ItemCombinUI)

template <class Row> static const Row* rowOfCell(const BetterScrollObject& cell) {
    const auto* data = cell.Data().as<const Row*>();
    return data ? *data : nullptr;
}

static void showItemRow(engine::ui::Sprite& icon, engine::ui::Button& frame, const BagItemData* item) {
    icon.setSprite(item ? item->icon : "");
    frame.setNormalSprite(engine::join("zbk-", item ? item->quality : 1));
}

const BagItemData* ItemMatUI::info() const { return rowOfCell<BagItemData>(*this); }

void ItemMatUI::OnShow(const BagItemData* const& material) {
    used = false;
    showItemRow(*mSprIcon, *mSprRare, material);
}

EquipPtr ItemMatUI::RefreshFlag(const std::vector<EquipPtr>& owned) {
    if (!info()) return nullptr;
    const auto piece = std::ranges::find(owned, info()->id, &EquipItemInfo::ConfigId);
    mSprFlag->object().setActive(piece == owned.end());
    if (piece == owned.end()) return nullptr;
    used = true;
    return *piece;
}

void ItemMatUI::OnClickItem() {
    GameUtils::PlaySound("click");
    if (actionClickItemInfo && info()) actionClickItemInfo(*info(), used);
}

const MercenaryCombinData* ItemCombinUI::info() const { return rowOfCell<MercenaryCombinData>(*this); }

void ItemCombinUI::OnShow(const MercenaryCombinData* const& recipe) {
    showItemRow(*mSprIcon, *mSprRare, recipe ? expectedRow<BagItemData>(recipe->combinItem) : nullptr);
}

void ItemCombinUI::OnClickItem() {
    GameUtils::PlaySound("ui_toggle");
    if (actionClickItemInfo && info()) actionClickItemInfo(*info());
}

}  // namespace game
