// A piece of equipment, with its forge level and its up level, which lifts the cap of the first.
#pragma once
#include "engine/base/handle.h"
#include "model/hero/attribute_sets.h"
#include "model/item/item_info.h"

namespace NFMsg {
struct MsgEquip;
}

namespace game {

struct EquipData;

class EquipItemInfo final : public ItemInfo {
public:
    static EquipPtr NewEquipItemInfo(const NFMsg::MsgEquip& msg);  // none: there is no such item
    static EquipPtr NewEquipItemInfo(int configId);                // to be shown
    explicit EquipItemInfo(const BagItemData& data);

    // Who wears it: the hero sets it. None from the moment that the hero is gone.
    engine::Handle<PartnerInfo> partnerInfo;
    int Pos() const { return pos; }  // slot, 1 to 6
    void SetPos(int slot) { pos = slot; }

    int ForgeLevel() const { return mForgeLevel; }
    void SetForgeLevel(int level);
    int UpLevel() const { return mUpLevel; }
    void SetUpLevel(int level);
    int FailCount() const { return mFailCount; }
    void SetFailCount(int count) { mFailCount = count; }
    void UpdateForgeLevel(int word);  // all three as the server packs them

    AttributeView GetProperty() const { return attributeSet; }  // the sum of the next three
    AttributeView GetBaseProperty() const, GetForgeProperty() const, GetUpProperty() const;
    const std::vector<AbilityPtr>& Abilitys() const { return abilitys; }
    int GetScore() const;
    ComonIconInfoType CommonType() const override { return ComonIconInfoType::equip; }
    std::string QualityIcon() const override;  // shines with a red rune in the same slot
    std::string RawQualityIcon() const { return ItemInfo::QualityIcon(); }

    // ---- the rows of its levels and of the next ones; none when there is no such row
    const EquipData *ForgeData() const, *NextForgeData() const, *UpData() const, *NextUpData() const;
    int ForgeRate() const, FailRate() const;          // percent; the second is added for each failure
    int ForgeNeedLevel() const, UpNeedLevel() const;  // of the player
    int ForgeMaxLevel() const, ForgeNextMaxLevel() const;
    bool IsMaxForge() const { return mForgeLevel >= ForgeMaxLevel(); }
    bool IsMaxUP() const;
    std::vector<int> Combins() const;
    int Recipe() const, NextCombin() const;

private:
    void UpdateProperty();
    const EquipData* levelData(int level) const;

    AttributeProtectSet attributeSet;
    std::vector<AbilityPtr> abilitys;
    int mForgeLevel = 0, mUpLevel = 0, mFailCount = 0, pos = 0;
};

}  // namespace game
