// A piece in the list of what fits a hero's slot. Its button puts it on, or leads to its recipes.
#pragma once
#include "items/equipment/equip_mat_ui.h"

namespace game {

class MercenaryEquipUI : public EquipMatUI {
public:
    DECLARE_VIEW(MercenaryEquipUI)
    UI(Label, mLabBtn)
    UI_ON(OnClickEquip)

    engine::ui::Callback<const EquipPtr&> actionClickEquip;
    std::function<bool(const EquipItemInfo&)> isInChosenSlot;  // of the hero who is shown
    void OnShow(const EquipPtr& equip) override;
};

}  // namespace game
