// An amount of a currency, shown like an item.
#pragma once
#include "core/attribute_name.h"
#include "model/item/icon_info.h"

namespace game {

class PropertyIconInfo final : public IComonIconInfo {
public:
    PropertyIconInfo(AttributeName pName, int value) : pName(pName), value(value) {}
    ComonIconInfoType CommonType() const override { return ComonIconInfoType::property; }
    std::string Icon() const override;
    std::string Name() const override;
    QualityType Quality() const override;
    int Count() const override { return value; }
    std::string QualityIcon() const;

    AttributeName pName;
    int value;
};

}  // namespace game
