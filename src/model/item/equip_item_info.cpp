/*
 * Builds pieces of equipment from an item row or a server message and works out what they give.
 * The two levels pick rows that supply stats, scores, rates and caps. The summed stats are kept in
 * the piece, so each change of a level has to go through UpdateProperty, while the score is added
 * up on demand.
 */
#include "model/item/equip_item_info.h"

#include "engine/base/log.h"
#include "model/hero/partner_info.h"
#include "model/hero/stat_texts.h"
#include "model/hero_store.h"
#include "model/item/rune_item_info.h"
#include "model/rows.h"
#include "model/skill/ability_info.h"
#include "schema/common.wire.h"
#include "schema/tables/gear_rows.wire.h"
#include "schema/tables/item_rows.wire.h"

namespace game {

EquipPtr EquipItemInfo::NewEquipItemInfo(int configId) {
    if (const auto* data = row<BagItemData>(configId)) return std::make_shared<EquipItemInfo>(*data);
    engine::error("Can not find the item id = ", configId);
    return {};
}
EquipPtr EquipItemInfo::NewEquipItemInfo(const NFMsg::MsgEquip& msg) {
    EquipPtr made = NewEquipItemInfo(msg.configID);
    if (made) {
        made->id = msg.id;
        made->pos = msg.pos;
        // Also rebuilds the stats, which the constructor summed for levels of 0.
        made->UpdateForgeLevel(msg.level);
    }
    return made;
}
EquipItemInfo::EquipItemInfo(const BagItemData& data) : ItemInfo(data) {
    count = 1;
    // An ability that can't be made is left out, so the list holds no null pointers.
    for (const auto& [ability, level] : pairs(data.abilitys))
        if (AbilityPtr made = AbilityInfo::NewAbilityInfo(ability, level)) abilitys.push_back(std::move(made));
    UpdateProperty();
}

// ---- levels

void EquipItemInfo::SetForgeLevel(int level) {
    // exchange returns the old level, so setting the same level again costs no new sum.
    if (std::exchange(mForgeLevel, level) != level) UpdateProperty();
}
void EquipItemInfo::SetUpLevel(int level) {
    if (std::exchange(mUpLevel, level) != level) UpdateProperty();
}
// Two digits each for the levels, the rest for failures: 30512 is 3 failures, forge level 5 and up
// level 12.
void EquipItemInfo::UpdateForgeLevel(int word) {
    mFailCount = word / 10000;
    mForgeLevel = word % 10000 / 100;
    mUpLevel = word % 100;
    UpdateProperty();
}

const EquipData* EquipItemInfo::levelData(int level) const {
    // Forge and up levels share these rows and read different columns. Type 4 at level 12 is row
    // 412.
    return row<EquipData>(ItemData().equipType * 100 + level);
}
const EquipData* EquipItemInfo::ForgeData() const { return levelData(mForgeLevel); }
const EquipData* EquipItemInfo::NextForgeData() const { return levelData(mForgeLevel + 1); }
const EquipData* EquipItemInfo::UpData() const { return levelData(mUpLevel); }
const EquipData* EquipItemInfo::NextUpData() const { return levelData(mUpLevel + 1); }

template <class Row> static int valueIn(int id, int Row::*member) {
    const Row* found = row<Row>(id);
    return found ? found->*member : 0;
}
// Rates and needs stand in the row of the level aimed at, hence the 1 added. Past the last row
// they are 0.
int EquipItemInfo::ForgeRate() const { return valueIn(mForgeLevel + 1, &EquipLevelData::successRate); }
int EquipItemInfo::FailRate() const { return valueIn(mForgeLevel + 1, &EquipLevelData::failAddRate); }
int EquipItemInfo::ForgeNeedLevel() const { return valueIn(mForgeLevel + 1, &EquipLevelData::needPlayerLevel); }
// Ids of EquipUpData run one ahead of the up level: level 0 is row 1, so the next level is 2
// further on.
int EquipItemInfo::UpNeedLevel() const { return valueIn(mUpLevel + 2, &EquipUpData::needPlayerLevel); }
int EquipItemInfo::ForgeMaxLevel() const { return valueIn(mUpLevel + 1, &EquipUpData::maxLevel); }
int EquipItemInfo::ForgeNextMaxLevel() const { return valueIn(mUpLevel + 2, &EquipUpData::maxLevel); }
bool EquipItemInfo::IsMaxUP() const {
    const auto levels = LoaderManager::Instance->GetAllConfigData<EquipUpData>();
    // With a last id of 6 the highest up level is 5. This needs the table sorted by id; an empty
    // table counts as the maximum.
    return levels.empty() || mUpLevel >= levels[levels.size() - 1].id - 1;
}

std::vector<int> EquipItemInfo::Combins() const { return ints(ItemData().combins); }
int EquipItemInfo::Recipe() const { return ItemData().recipe; }
int EquipItemInfo::NextCombin() const { return ItemData().nextCombin; }

// ---- what it gives

AttributeView EquipItemInfo::GetBaseProperty() const { return GameUtils::GetPropertyAttributeSet(Property()); }
AttributeView EquipItemInfo::GetForgeProperty() const {
    // Level 0 gives nothing, even if the table has a row for it.
    const EquipData* data = mForgeLevel > 0 ? ForgeData() : nullptr;
    return data ? GameUtils::GetPropertyAttributeSet(data->levelProperty) : AttributeView();
}
AttributeView EquipItemInfo::GetUpProperty() const {
    const EquipData* data = mUpLevel > 0 ? UpData() : nullptr;
    return data ? GameUtils::GetPropertyAttributeSet(data->upProperty) : AttributeView();
}
void EquipItemInfo::UpdateProperty() {
    // Replaces the old sum, so it must come before the two additions.
    attributeSet.SetAttributeProtectSet(GetBaseProperty());
    attributeSet.AddAttributeProtectSet(GetForgeProperty());
    attributeSet.AddAttributeProtectSet(GetUpProperty());
}

int EquipItemInfo::GetScore() const {
    int score = ItemData().score;
    if (const EquipData* data = mForgeLevel > 0 ? ForgeData() : nullptr) score += data->levelScore;
    if (const EquipData* data = mUpLevel > 0 ? UpData() : nullptr) score += data->upScore;
    return score;
}

std::string EquipItemInfo::QualityIcon() const {
    if (partnerInfo && partnerInfo->id > 0)
        for (const RunePtr& rune : heroStore().GetRunesByPartner(partnerInfo->id))
            if (rune->ItemType == pos && rune->Quality() > 5) return rune->QualityIcon();
    return RawQualityIcon();
}

}  // namespace game
