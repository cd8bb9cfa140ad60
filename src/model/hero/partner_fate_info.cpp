/*
 * Joins a bond's fixed row with the level it has reached, and derives stats, score and missing
 * heroes from the two. The factory for a record goes through the one for an id and then copies the
 * levels in, so a bond made from an id alone starts at 0. Stats and score share one lookup of the
 * rank's row.
 */
#include "model/hero/partner_fate_info.h"

#include <algorithm>

#include "content/language_manager.h"
#include "engine/base/log.h"
#include "model/hero/partner_info.h"
#include "model/hero/stat_texts.h"
#include "model/hero_store.h"
#include "model/rows.h"
#include "schema/hero.wire.h"
#include "schema/tables/hero_rows.wire.h"

namespace game {

FatePtr PartnerFateInfo::NewPartnerFateInfo(int configID) {
    if (const auto* data = row<PartnerFateData>(configID)) return std::make_shared<PartnerFateInfo>(*data);
    engine::error("Can not find the partner fate id = ", configID);
    return {};
}
FatePtr PartnerFateInfo::NewPartnerFateInfo(const NFMsg::MsgPartnerFate& msg) {
    // An unknown bond is logged in there and comes back as none, hence the test before the levels
    // are copied.
    FatePtr made = NewPartnerFateInfo(msg.configID);
    if (made) {
        made->level = msg.level;
        made->PropertyLevel = msg.propertyLevel;
    }
    return made;
}

int PartnerFateInfo::ConfigID() const { return mPartnerFateData->id; }
std::string PartnerFateInfo::Name() const { return LanguageManager::GetLanguage(mPartnerFateData->nameLid); }
std::string PartnerFateInfo::Des() const { return LanguageManager::GetLanguage(mPartnerFateData->desLid); }
const std::vector<int>& PartnerFateInfo::Partners() const { return mPartnerFateData->partnerList; }

const PartnerFateRankData* PartnerFateInfo::GetRankData(int rank) const {
    // The key leaves two digits for the rank: bond 12 at rank 3 is row 1203.
    return row<PartnerFateRankData>(ConfigID() * 100 + rank);
}
AttributeView PartnerFateInfo::GetAttributeSet(int rank) const {
    // Rank 0 is never looked up: a bond that was not raised gives an empty view, as does a rank
    // without a row.
    if (rank == -1) rank = PropertyLevel;
    const auto* data = rank > 0 ? GetRankData(rank) : nullptr;
    return data ? GameUtils::GetPropertyAttributeSet(data->propertyID) : AttributeView();
}
int PartnerFateInfo::GetScore() const {
    const auto* data = PropertyLevel > 0 ? GetRankData(PropertyLevel) : nullptr;
    return data ? data->score : 0;
}

int PartnerFateInfo::HasPartnerCount() const {
    return int(std::ranges::count_if(Partners(), [](int id) { return bool(heroStore().GetPartnerByConfigID(id)); }));
}
int PartnerFateInfo::WorkNeedCount(const std::vector<PartnerPtr>& partners) const {
    // Compares config ids, so two copies of one hero fill one place, and an empty list leaves
    // every named hero missing. The list must hold no null entries.
    return int(std::ranges::count_if(Partners(), [&](int id) {
        return std::ranges::none_of(partners, [id](const PartnerPtr& one) { return one->ConfigID() == id; });
    }));
}
int PartnerFateInfo::GetLevelUpNeedItem(const PartnerFateRankData& rank) {
    // 0 does not mean that the step is free: CanFateUp refuses a rank that lists no items.
    return rank.mListNeedItem.empty() ? 0 : rank.mListNeedItem.front().second;
}

}  // namespace game
