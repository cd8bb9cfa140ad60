/*
 * Fills each shop cell from the alchemy position with the same index. One button serves both
 * states of a position: it unlocks a locked one and buys from an open one.
 */
#include "modes/eternal/science/eternal_shop_panel.h"

#include "content/language_manager.h"
#include "model/item/item_info.h"
#include "modes/eternal/eternal_manager.h"
#include "modes/eternal/rooms/room_rules.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(EternalShopUI)

void EternalShopUI::SetData(const RoomPosPtr& slot) {
    constexpr int textBuy = 1;
    info = slot;
    object().setActive(bool(info));
    if (!info) return;
    const ItemInfoPtr item = info->Offer();
    mTransLock->setActive(info->isLock);
    mNeedHolyWater->setText(info->Row() ? std::to_string(info->Row()->needHolywater) : "");
    mLabBtn->setText(LanguageManager::GetLanguage(info->isLock ? RoomRules::unlockCaption : textBuy));
    // A locked position keeps its button whatever its stock, as the button then unlocks. An open
    // one shows either the button or the sold-out mark.
    mBuyBtn->setActive(info->isLock || info->InStock());
    mSellOut->setActive(!info->isLock && info->SoldOut());
    mItemIcon->object().setActive(!info->isLock && item);
    // The remaining fields may keep old values, but they hang below the icon that was just hidden.
    if (!item) return;
    mItemIcon->setSprite(item->Icon());
    mItemBorder->setSprite(item->QualityIcon());
    mItemName->setText(item->Name());
    mItemCost->setText(item->MatPrice());
}

void EternalShopUI::OnClickUnlock() {
    GameUtils::PlaySound("click");
    if (info) info->isLock ? RoomRules::Unlock(*info) : RoomRules::Buy(*info);
}

DEFINE_VIEW(EternalShopPanel)

void EternalShopPanel::RefreshUI() {
    std::vector<RoomPosPtr> slots = EternalManager::Instance->FindRoom(EternalRoom::Alchemy).GetPosList();
    // Pads with null pointers, so that cells without a position hide, and cuts off positions that
    // have no cell.
    slots.resize(mShopUIList.size());
    for (std::size_t i = 0; i < slots.size(); ++i) mShopUIList[i]->SetData(slots[i]);
}

}  // namespace game
