#include "items/bag/bag_item_ui.h"

#include "items/bag/bag_window.h"
#include "kit/items/item_looks.h"
#include "model/item/item_info.h"
#include "model/item/rune_item_info.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(BagItemUI)

BagWindow& BagItemUI::bag() const { return *object().getInParents<BagWindow>(); }

void BagItemUI::OnShow(const BagEntry& entry) {
    if (entry.rune) {
        mItemUI->SetFinalItemUI(ItemOfRune(*entry.rune), 0);
    } else if (entry.item) {
        mItemUI->SetFinalItemUI(entry.item, 0);
        mItemUI->labNum->setText(entry.item->count);
    } else {
        mItemUI->SetNull();
        if (bag().Tab() == BagItemType::partner) mItemUI->sprRare->setSprite("qiyue-k1");
    }
    mItemUI->sprRare->setAlpha(entry ? 1 : 0.25f);
    const bool card = entry.item && entry.item->ItemType() == ItemSubType::PartnerCard;
    mItemUI->object().setLocalScale(Vec3(card ? 1.34f : 1.12f));
    mBox->size = Vec2(card ? 120 : 100);
    mSprLock->object().setActive(entry.rune && entry.rune->IsLock);

    const Decomposition* ticks = entry ? bag().Ticks() : nullptr;
    mToggle->object().setActive(ticks != nullptr);
    mSprCheck->setSprite(ticks && ticks->IsTicked(entry) ? "hy-ybxz" : "");
}

void BagItemUI::OnClickItem() {
    GameUtils::PlaySound("ui_toggle");
    if (const BagEntry entry = Data()) bag().OnClickItem(entry);
}

}  // namespace game
