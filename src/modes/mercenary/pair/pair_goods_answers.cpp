// A pair's items, equipment and shop.
#include "model/item/equip_item_info.h"
#include "modes/mercenary/pair/pair_mercenary_manager.h"

namespace game {

void PairMercenaryManager::listenToGoods() {
    using namespace NFMsg;
    messages_.Register<PmLoadItemAck>([this](const PmLoadItemAck& ack) {
        for (const PmItem& item : ack.items) AddItem(item);
    });
    messages_.Register<PmItemAck>([this](const PmItemAck& ack) { AddItem(*ack.item); });
    messages_.Register<PmRemoveItemAck>([this](const PmRemoveItemAck& ack) { RemoveItem(ack.item); });

    messages_.Register<PmLoadEquipAck>([this](const PmLoadEquipAck& ack) {
        for (const MsgEquip& equip : ack.equips) AddEquip(equip);
    });
    messages_.Register(this, &PairMercenaryManager::OnPmEquipAck);
    messages_.Register<PmRemoveEquipAck>([this](const PmRemoveEquipAck& ack) { RemoveEquip(ack.equip); });
    registerOfThisRun<PmPutEquipAck>(
        [this](const PmPutEquipAck& ack) { PutEquip(ack.equipid, ack.partnerid, ack.pos); });

    messages_.Register<PmLoadBattleShopAck>([this](const PmLoadBattleShopAck& ack) {
        mListPmShopItem = ack.items;
        actionCaller.CallAction(actionQueryShop);
    });
    messages_.Register<PmBattleShopItemAck>([this](const PmBattleShopItemAck& ack) {
        for (PmShopItem& offer : mListPmShopItem)
            if (offer.pos == ack.item->pos) offer = *ack.item;
        actionCaller.CallAction(actionShopItemChange, *ack.item);
    });
}

void PairMercenaryManager::AddItem(const NFMsg::PmItem& msg) {
    if (!GetItem(msg.id)) BagInfo::AddItem({.id = msg.id, .configID = msg.configid, .num = 1});
}

// What was combined comes under the id of its first piece.
void PairMercenaryManager::OnPmEquipAck(const NFMsg::PmEquipAck& ack) {
    constexpr int textCombined = 915;
    const EquipPtr before = GetEquip(ack.equip->id), piece = AddEquip(*ack.equip);
    if (before && piece && before->ConfigId() != piece->ConfigId()) say(Logistics(), textCombined, piece->Name());
}

}  // namespace game
