/*
 * Turns the cells of heroes and their levels, stars, fates and recommendations into lists, and
 * unpacks a property row's packed numbers into one value a kind. Each step works on its own row
 * and reads no other table.
 */
#include "schema/tables/hero_rows.wire.h"

#include "content/prepare.h"
#include "schema/row_values.h"

namespace game {

static const Prepare<PropertyData> prepareProperty([](auto& row) {
    // The list is moved out of the row and unpacked in order. A later value replaces an earlier
    // one of the same kind, and a zero for a new kind is dropped. So (1, 10), (2, 0), (1, 0)
    // leaves the single pair (1, 0): a zero can overwrite but is not added.
    for (const std::int64_t packed : std::exchange(row.pList, {})) {
        const int kind = UnpackStat(packed).first, value = UnpackStat(packed).second;
        auto& all = row.mAttributeSet;
        // Searches from the front, so kinds keep the order in which they were first added.
        const auto same =
            std::find_if(all.begin(), all.end(), [kind](const IntPair& one) { return one.first == kind; });
        if (same != all.end())
            same->second = value;
        else if (value)
            all.push_back({kind, value});
    }
});
static const Prepare<PartnerData> preparePartner([](auto& row) {
    row.protectStarProperty = ints(take(row.starProperty));
    row.protectEquips = ints(take(row.equips));
    row.protectFinalEquips = ints(take(row.finalEquips));
    row.protectAbilitys = ints(take(row.abilitys));
    row.protectSkills = ints(take(row.skills));
    row.protectFates = ints(take(row.fates));
    row.protectClothes = ints(take(row.clothes));
    row.protectRecommendId = ints(take(row.recommendId));
    row.protectLaterecommendId = ints(take(row.laterecommendId));
    row.protectLevelUpReward = ints(take(row.levelUpReward));
    row.protectStarUpReward = ints(take(row.starUpReward));
});
static const Prepare<PartnerLevelData> preparePartnerLevel([](auto& row) { row.protectScore = ints(take(row.score)); });
static const Prepare<PartnerStarData> preparePartnerStar([](auto& row) { row.protectScore = ints(take(row.score)); });
static const Prepare<PartnerAwakeData> preparePartnerAwake([](auto& row) { row.CostItems = pairs(take(row.cost)); });
static const Prepare<PartnerFateData> preparePartnerFate([](auto& row) { row.partnerList = ints(take(row.partner)); });
static const Prepare<PartnerFateRankData> preparePartnerFateRank([](auto& row) {
    row.mListNeedItem = pairs(take(row.needItem));
});
static const Prepare<PartnerRecommendData> preparePartnerRecommend([](auto& row) {
    row.coreList = ints(take(row.corePartner));
    row.posList = pairs(take(row.pos));
    row.valueList = ints(take(row.value));
});
static const Prepare<PartnerLoadingData> preparePartnerLoading([](auto& row) {
    row.mTexturePos = floats(take(row.texturePos));
    // Guarantees three numbers to whoever reads the position. A shorter cell is thrown away whole:
    // two numbers become 0, 0, 0, not the two and a zero.
    if (row.mTexturePos.size() < 3) row.mTexturePos.assign(3, 0);
});

}  // namespace game
