#include "modes/mercenary/run/gear/mercenary_item_ui.h"

#include "model/item/item_info.h"
#include "ui/motion/slide.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(MercenaryItemUI)

void MercenaryItemUI::OnShow(const RunBagPlace& place) {
    const ItemInfoPtr& item = place.item;
    const bool isContract = item ? item->ItemType() == ItemSubType::Partner : place.page == RunBagPage::partner;
    mSprIcon->setSprite(item ? item->Icon() : "");
    mSprRare->setSprite(item ? item->QualityIcon() : isContract ? "qiyue-k1" : "zbk-1");
    PlaceY(&mSprRare->object(), isContract ? -1.5f : 1);
    mLabNum->setText(item && !isContract && place.page != RunBagPage::equip ? std::to_string(item->count) : "");
    trFlag->setActive(place.locked);

    mTrSelect->object().setActive(item && funcSelect && funcSelect(item));
    mTrSelect->setSprite(isContract ? "qiyue-xz" : "zb-xz");
    mTrSelect->setSize(isContract ? 98 : 105, isContract ? 99 : 105);
    PlaceY(&mTrSelect->object(), isContract ? 1 : 0);
}

void MercenaryItemUI::OnClickItem() {
    GameUtils::PlaySound("ui_toggle");
    if (const ItemInfoPtr item = Data().item) actionClickItemInfo(item);
}

}  // namespace game
