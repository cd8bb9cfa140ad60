// The cells with which the mercenary runs combine equipment: a recipe, and one of its materials.
#pragma once
#include "kit/items/equip_recipe.h"
#include "ui/view_base.h"
#include "ui/widgets/scroll_cell.h"

namespace game {

struct BagItemData;

struct RecipeMaterial {
    const BagItemData* item = nullptr;
    bool used = false;  // a chosen piece covers it
};

class ItemMatUI : public ScrollCell<RecipeMaterial> {
public:
    DECLARE_VIEW(ItemMatUI)
    UI(Sprite, mSprIcon)
    UI(Button, mSprRare)
    UI(Sprite, mSprFlag)  // the piece is missing
    UI_ON(OnClickItem)

    std::function<void(const BagItemData& material, bool used)> actionClickItemInfo;
    void OnShow(const RecipeMaterial& material) override;
};

class ItemCombinUI : public ScrollCell<EquipRecipe> {
public:
    DECLARE_VIEW(ItemCombinUI)
    UI(Sprite, mSprIcon)
    UI(Button, mSprRare)
    UI(Node, trSelect)
    UI_ON(OnClickItem)

    std::function<void(const EquipRecipe& recipe)> actionClickItemInfo;
    std::function<bool(const EquipRecipe& recipe)> isChosen;
    void OnShow(const EquipRecipe& recipe) override;
};

}  // namespace game
