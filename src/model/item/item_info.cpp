#include "model/item/item_info.h"

#include <algorithm>

#include "content/attribute_texts.h"
#include "content/hero_lookups.h"
#include "content/language_manager.h"
#include "core/text_format.h"
#include "doors/seasonal.h"
#include "engine/base/log.h"
#include "model/hero_store.h"
#include "model/item/equip_item_info.h"
#include "model/rows.h"
#include "schema/common.wire.h"
#include "schema/tables/client_rows.wire.h"
#include "schema/tables/item_rows.wire.h"

namespace game {

ItemInfoPtr ItemInfo::NewItemInfo(int configId, int count) {
    const auto* data = row<BagItemData>(configId);
    if (!data) {
        engine::error("Can not find the itemid = ", configId);
        return {};
    }
    const ItemInfoPtr made = GameUtils::IsEquip(ItemSubType(data->itemType)) ? std::make_shared<EquipItemInfo>(*data)
                                                                             : std::make_shared<ItemInfo>(*data);
    made->count = count;
    return made;
}
ItemInfoPtr ItemInfo::NewItemInfo(const NFMsg::MsgItem& msg) {
    ItemInfoPtr made = NewItemInfo(msg.configID, msg.num);
    if (made) made->id = msg.id;
    return made;
}
ItemInfoPtr ItemInfo::NewItemInfo(const NFMsg::MsgRewardItem& msg) {
    ItemInfoPtr made = NewItemInfo(msg.config, msg.num);
    if (made && made->ItemType() == ItemSubType::Rune) made->SetRune(msg.quality, msg.tpye, msg.itemId, msg.itemType);
    return made;
}

void ItemInfo::SetRune(int quality, int type, std::int64_t runeId, int itemType) {
    runeQuality = quality;
    runeType = type;
    id = runeId;
    runeItemType = itemType;
}

int ItemInfo::ConfigId() const { return mItemData->id; }
ItemSubType ItemInfo::ItemType() const { return ItemSubType(mItemData->itemType); }
std::string ItemInfo::Icon() const {
    return IsAttribute() && mItemData->icon.empty() ? GameUtils::GetAttributeIcon(Attribute()) : mItemData->icon;
}
std::string ItemInfo::IconFrame() const { return mItemData->iconframe; }
std::string ItemInfo::QualityIcon() const {
    switch (ItemType()) {
        case ItemSubType::Rune: return engine::join("zbbw-0", runeType);
        case ItemSubType::PartnerCard: return engine::join("yp-k", mItemData->quality);
        case ItemSubType::Partner: return engine::join("qiyue-k", mItemData->quality);
        default: return engine::join("zbk-", mItemData->quality);
    }
}
QualityType ItemInfo::Quality() const { return QualityType(mItemData->quality); }
int ItemInfo::Value() const { return mItemData->value; }

static std::string text(int id, const BagItemData& item) {
    return Utils::GetFormatStr(LanguageManager::GetLanguage(id),
                               [&item](std::string_view name) {
                                   if (name == "springtime") return Door::SpringEventEnd();
                                   return GameUtils::GetDataString(name, item);
                               },
                               {});
}
std::string ItemInfo::Name() const { return text(mItemData->nameLid, *mItemData); }
std::string ItemInfo::Des() const { return text(mItemData->desLid, *mItemData); }

bool ItemInfo::IsAttribute() const { return mItemData->attributeName != 0; }
AttributeName ItemInfo::Attribute() const { return AttributeName(mItemData->attributeName); }
int ItemInfo::Property() const { return mItemData->propertyID; }
int ItemInfo::MatPrice() const { return mItemData->matPrice; }
int ItemInfo::PartnerCard() const { return mItemData->partnerId; }
int ItemInfo::BagCombin() const { return mItemData->bagCombin; }
int ItemInfo::LinkMercenary() const { return mItemData->linkMercenary; }
int ItemInfo::KingdomTaskType() const { return mItemData->kingdomTaskType; }
int ItemInfo::BatchUse() const { return std::min(mItemData->batchUse, count); }

bool ItemInfo::CanUse() const {
    constexpr int goldBag = 8;
    switch (ItemType()) {
        case ItemSubType::Reward:
        case ItemSubType::Gift:
        case ItemSubType::SpecialReward:
        case ItemSubType::RuneDrawing:
        case ItemSubType::MatPacket: return true;
        default: return ConfigId() == goldBag || ConfigId() == GameParamData::Instance.partnerCoin;
    }
}

BagItemType ItemInfo::BagItemType() const {
    switch (ItemType()) {
        case ItemSubType::Partner: return game::BagItemType::partner;
        case ItemSubType::PartnerCard: return game::BagItemType::partnercard;
        case ItemSubType::Endless: return game::BagItemType::play;
        case ItemSubType::Exp:
        case ItemSubType::Mix:
        case ItemSubType::Reward:
        case ItemSubType::Attribute:
        case ItemSubType::Gift:
        case ItemSubType::Spring:
        case ItemSubType::SpecialReward:
        case ItemSubType::RuneDrawing:
        case ItemSubType::MatPacket: return game::BagItemType::item;
        default: return game::BagItemType::mat;
    }
}

std::vector<int> ItemInfo::AdventurePlaces() const { return ints(mItemData->adventurePlaces); }
std::vector<int> ItemInfo::LinkBrave() const { return ints(mItemData->linkBrave); }
std::vector<int> ItemInfo::LinkShop() const { return ints(mItemData->linkShop); }
std::vector<int> ItemInfo::LinkGift() const { return ints(mItemData->linkGift); }
bool ItemInfo::HasLinkShop(int shopType) const {
    const std::vector<int> shops = LinkShop();
    return std::find(shops.begin(), shops.end(), shopType) != shops.end();
}

}  // namespace game
