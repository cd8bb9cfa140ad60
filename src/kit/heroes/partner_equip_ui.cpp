#include "kit/heroes/partner_equip_ui.h"

#include "engine/base/log.h"
#include "model/item/equip_item_info.h"
#include "model/item/rune_item_info.h"

namespace game {

DEFINE_VIEW(PartnerEquipUI)

void PartnerEquipUI::SetDivertEquip(const EquipItemInfo* equip, const RuneItemInfo* rune, bool redRune) {
    if (!equip) rune = nullptr;
    const int forge = equip ? equip->ForgeLevel() : 0, up = equip ? equip->UpLevel() : 0;
    const int quality = redRune && rune && rune->Quality() >= 6 ? rune->Quality() : equip ? int(equip->Quality()) : 1;
    sprIcon->setSprite(equip ? equip->Icon() : "");
    sprRare->setSprite(engine::join("zbk-", quality));
    trType->setActive(!equip);
    labForge->object().setActive(forge >= 1);
    labForge->setText(engine::join("+", forge));
    sprUp->object().setActive(up >= 1);
    sprUp->setHeight(22 * up);
    sprRune->setSprite(rune ? rune->Icon() : "");
    sprRune->setSize(36, 36);
}

}  // namespace game
