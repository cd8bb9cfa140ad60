#include "modes/mercenary/run/gear/mercenary_equip_ui.h"

#include "content/language_manager.h"
#include "model/item/equip_item_info.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(MercenaryEquipUI)

void MercenaryEquipUI::OnShow(const EquipPtr& equip) {
    constexpr int textCombine = 28, textPutOn = 30;
    EquipMatUI::OnShow(equip);
    const bool here = isInChosenSlot && isInChosenSlot(*equip);
    mLabBtn->setText(LanguageManager::GetLanguage(here ? textCombine : textPutOn));
    mLabBtn->object().parent()->setActive(!here || !equip->Combins().empty());
}

void MercenaryEquipUI::OnClickEquip() {
    GameUtils::PlaySound("ui_toggle");
    actionClickEquip(EquipPtr(Data()));
}

}  // namespace game
