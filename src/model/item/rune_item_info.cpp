#include "model/item/rune_item_info.h"

#include "content/hero_lookups.h"
#include "content/language_manager.h"
#include "core/text_format.h"
#include "engine/base/log.h"
#include "model/rows.h"
#include "schema/common.wire.h"
#include "schema/tables/gear_rows.wire.h"
#include "schema/tables/item_rows.wire.h"

namespace game {

RunePtr RuneItemInfo::NewRuneItemInfo(const NFMsg::MsgRune& msg) {
    if (!row<BagItemData>(msg.config)) {
        engine::error("Can not find the rune id = ", msg.config);
        return {};
    }
    const auto made = std::make_shared<RuneItemInfo>();
    made->ID = msg.id;
    made->UpdateMsg(msg);
    return made;
}

static std::vector<IntPair> stats(const std::vector<NFMsg::RuneProperty>& list) {
    std::vector<IntPair> all;
    for (const NFMsg::RuneProperty& one : list) all.push_back({one.property, one.value});
    return all;
}

void RuneItemInfo::UpdateMsg(const NFMsg::MsgRune& msg) {
    // A record of an unknown item changes the rest; the rune stays what it was.
    if (const auto* item = row<BagItemData>(msg.config)) {
        mItemData = item;
        mRuneData = row<RuneData>(item->value);
    }
    PartnerID = msg.partner;
    ItemType = msg.type;
    Score = msg.score;
    IsLock = msg.islock;
    quality = msg.quality;
    propertyList = stats(msg.property);
    resetPropertyList = stats(msg.reset_property);
}

int RuneItemInfo::ItemConfig() const { return mItemData->id; }
int RuneItemInfo::Value() const { return mItemData->value; }
std::string RuneItemInfo::Icon() const { return mItemData->icon; }
std::string RuneItemInfo::IconFrame() const { return engine::join("zbbw-0", ItemType); }
std::string RuneItemInfo::QualityIcon() const { return engine::join("zbk-", Quality()); }
std::string RuneItemInfo::Name() const {
    return Utils::GetFormatStr(LanguageManager::GetLanguage(mItemData->nameLid),
                               [this](std::string_view name) { return GameUtils::GetDataString(name, *mItemData); },
                               {});
}
std::vector<IntPair> RuneItemInfo::ResetCostList() const {
    return mRuneData ? mRuneData->reforgeList : std::vector<IntPair>();
}
int RuneItemInfo::ResetCostGold() const { return mRuneData ? mRuneData->reforgeCostCoin : 0; }

}  // namespace game
