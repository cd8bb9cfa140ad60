#include "items/equipment/equip_book_ui.h"

#include "model/item/equip_item_info.h"
#include "ui/notice/game_notice.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(EquipBookUI)

void EquipBookUI::OnShow(const MercenaryEquipGroup& entry) {
    if (!entry.Equip) return;
    mSprIcon->setSprite(entry.Equip->Icon());
    mSprRare->setSprite(entry.Equip->QualityIcon());
}

void EquipBookUI::OnClickItem() {
    constexpr int notOpen = 122;
    GameUtils::PlaySound("ui_toggle");
    if (!Data().Equip) return;
    if (!Data().Unlock) return GameNotice::ShowNotcie(notOpen);
    actionClickItem(Data().Equip);
}

}  // namespace game
