// A stack of items: in the bag, in a reward, a shop or a mail. Equipment is EquipItemInfo, made by the same functions.
#pragma once
#include "core/attribute_name.h"
#include "model/fwd.h"
#include "model/item/icon_info.h"

namespace NFMsg {
struct MsgItem;
struct MsgRewardItem;
}  // namespace NFMsg

namespace game {

struct BagItemData;
struct IntPair;

enum class BagItemType { item = 0, partner = 1, mat = 2, partnercard = 3, play = 4, rune = 5 };  // tabs of the bag

class ItemInfo : public IItemInfo {
public:
    static ItemInfoPtr NewItemInfo(int configId, int count);  // none: there is no such item
    static ItemInfoPtr NewItemInfo(const NFMsg::MsgItem& msg);
    static ItemInfoPtr NewItemInfo(const NFMsg::MsgRewardItem& msg);  // a rune with its quality and slot
    explicit ItemInfo(const BagItemData& data) : mItemData(&data) {}

    std::int64_t id = 0;  // of the server; 0: made of a config id
    int count = 0;

    const BagItemData& ItemData() const { return *mItemData; }
    ComonIconInfoType CommonType() const override { return ComonIconInfoType::item; }
    int ConfigId() const override;
    ItemSubType ItemType() const override;
    std::string Icon() const override;
    std::string AtlasName() const { return "NewIconAtlas"; }
    std::string IconFrame() const override;
    std::string QualityIcon() const override;
    QualityType Quality() const override;
    std::string Name() const override;
    std::string Des() const override;
    int Value() const override;
    int Count() const override { return count; }

    bool IsAttribute() const;         // stands for an amount of a currency
    AttributeName Attribute() const;  // that one
    int Property() const, MatPrice() const, PartnerCard() const, BagCombin() const, LinkMercenary() const,
        KingdomTaskType() const;
    int BatchUse() const;  // most to use or sell at once
    bool CanUse() const;   // from the bag
    game::BagItemType BagItemType() const;
    std::vector<int> AdventurePlaces() const, LinkBrave() const, LinkShop() const, LinkGift() const;  // where to get it
    bool HasLinkShop(int shopType) const;

    // ---- the rune that it stands for
    void SetRune(int quality, int type, std::int64_t runeId, int itemType);
    std::int64_t RuneId() const override { return ItemType() == ItemSubType::Rune ? id : 0; }
    int RuneQuality() const override { return runeQuality; }
    int RuneType() const override { return runeType; }
    int runeType = 0, runeItemType = 0;

private:
    const BagItemData* mItemData;
    int runeQuality = 0;
};

namespace GameUtils {
constexpr bool IsEquip(ItemSubType type) { return type < ItemSubType::EquipEnd; }
}  // namespace GameUtils

}  // namespace game
