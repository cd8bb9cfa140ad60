// An entry of the mercenary run's book of equipment.
#pragma once
#include "model/fwd.h"
#include "ui/widgets/scroll_cell.h"

namespace game {

struct MercenaryEquipGroup {
    EquipPtr Equip;
    bool Unlock = false;
};

class EquipBookUI : public ScrollCell<MercenaryEquipGroup> {
public:
    DECLARE_VIEW(EquipBookUI)
    UI(Sprite, mSprIcon)
    UI(Sprite, mSprRare)
    UI_ON(OnClickItem)
    engine::ui::Callback<EquipPtr> actionClickItem;  // not of a locked one
    void OnShow(const MercenaryEquipGroup& entry) override;
};

}  // namespace game
