// Whatever is shown as an icon with a frame and a count: items, equipment, currencies.
#pragma once
#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "core/quality.h"

namespace game {

enum class ComonIconInfoType { property = 0, item = 1, equip = 2 };

// The numbers stand in the item table.
enum class ItemSubType {
    None = 0,
    Weapon = 1,
    Sarmour = 2,
    Helmet = 3,
    Boots = 4,
    Decorate = 5,
    Decorate2 = 6,
    EquipEnd = 10,  // everything below is equipment
    Mat = 11,
    Partner = 12,  // a contract with a hero
    Exp = 13,
    Mix = 14,
    Reward = 15,
    Attribute = 16,  // an amount of a currency
    Gift = 17,
    PartnerCard = 18,
    InstantGift = 19,
    Kingdom = 20,
    Spring = 21,
    SpecialReward = 22,
    Endless = 23,
    Rune = 24,
    RuneDrawing = 25,
    MatPacket = 26,  // the player chooses one of its items
};

class IComonIconInfo {
public:
    virtual ~IComonIconInfo() = default;
    virtual ComonIconInfoType CommonType() const = 0;
    virtual std::string Icon() const = 0;  // sprite name
    virtual std::string Name() const = 0;
    virtual QualityType Quality() const = 0;
    virtual int Count() const = 0;
};
using IconPtr = std::shared_ptr<const IComonIconInfo>;

// What cells and dialogs ask of a stack of items.
class IItemInfo : public IComonIconInfo {
public:
    virtual int ConfigId() const = 0;
    virtual ItemSubType ItemType() const = 0;
    virtual int Value() const = 0;  // by type: a card's stars, a rune's row...
    virtual std::string Des() const = 0;
    virtual std::string IconFrame() const = 0;    // sprite over the icon; mostly empty
    virtual std::string QualityIcon() const = 0;  // sprite around it
    virtual std::int64_t RuneId() const { return 0; }
    virtual int RuneQuality() const { return 0; }
    virtual int RuneType() const { return 0; }
};
using ItemPtr = std::shared_ptr<const IItemInfo>;

}  // namespace game
