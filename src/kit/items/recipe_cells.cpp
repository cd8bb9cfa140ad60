/*
 * Draws the two cells of equipment combining, a material and a recipe, with a shared helper for
 * icon and frame. Clicks go to the actions that the owner of the list has set.
 */
#include "kit/items/recipe_cells.h"

#include "engine/base/log.h"
#include "model/rows.h"
#include "schema/tables/item_rows.wire.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(ItemMatUI)
DEFINE_VIEW(ItemCombinUI)

static void showItemRow(engine::ui::Sprite& icon, engine::ui::Button& frame, const BagItemData* item) {
    // Without a row the icon is cleared and the frame falls back to quality 1, "zbk-1".
    icon.setSprite(item ? item->icon : "");
    frame.setNormalSprite(engine::join("zbk-", item ? item->quality : 1));
}

void ItemMatUI::OnShow(const RecipeMaterial& material) {
    showItemRow(*mSprIcon, *mSprRare, material.item);
    mSprFlag->object().setActive(!material.used);
}

void ItemMatUI::OnClickItem() {
    GameUtils::PlaySound("click");
    if (actionClickItemInfo) actionClickItemInfo(*Data().item, Data().used);
}

void ItemCombinUI::OnShow(const EquipRecipe& recipe) {
    showItemRow(*mSprIcon, *mSprRare, expectedRow<BagItemData>(recipe.combinItem));
    trSelect->setActive(isChosen && isChosen(recipe));
}

void ItemCombinUI::OnClickItem() {
    GameUtils::PlaySound("ui_toggle");
    // Passes a copy, which stays valid if the action refills this cell.
    if (actionClickItemInfo) actionClickItemInfo(EquipRecipe(Data()));
}

}  // namespace game
