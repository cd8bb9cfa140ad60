// The cells with which the mercenary runs combine equipment: a recipe, and one of its materials.
#pragma once
#include "model/fwd.h"
#include "ui/view_base.h"
#include "ui/widgets/scroll_cell.h"

namespace game {

struct BagItemData;
struct MercenaryCombinData;

class ItemMatUI : public ScrollCell<const BagItemData*> {
public:
    DECLARE_VIEW(ItemMatUI)
    UI(Sprite, mSprIcon)
    UI(Button, mSprRare)
    UI(Sprite, mSprFlag)  // the piece is missing
    UI_ON(OnClickItem)

    std::function<void(const BagItemData& material, bool used)> actionClickItemInfo;
    bool used = false;  // an owned piece covers it

    const BagItemData* info() const;                           // or none
    EquipPtr RefreshFlag(const std::vector<EquipPtr>& owned);  // the piece that covers it, or none
    void OnShow(const BagItemData* const& material) override;
};

class ItemCombinUI : public ScrollCell<const MercenaryCombinData*> {
public:
    DECLARE_VIEW(ItemCombinUI)
    UI(Sprite, mSprIcon)
    UI(Button, mSprRare)
    UI(Node, trSelect)
    UI_ON(OnClickItem)

    std::function<void(const MercenaryCombinData& recipe)> actionClickItemInfo;

    const MercenaryCombinData* info() const;  // or none
    void RefreshSelect(const MercenaryCombinData* chosen) { trSelect->setActive(chosen && chosen == info()); }
    void OnShow(const MercenaryCombinData* const& recipe) override;
};

}  // namespace game
