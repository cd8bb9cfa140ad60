/*
 * Works out what the levels of the season's track cost and pay, from the BattlePassData rows and
 * the shared BattlePassParamData rules. Levels turns each row into a cell with one free and two
 * paid items, and sumOfLevels adds up such cells over two spans for Rewards and Prize. NeedExp is
 * the base of GetCostByCount, which GetMaxBuyLvCount calls with growing counts until the money or
 * the level cap stops it. The rows are read anew on each call.
 */
#include "tasks/season/season_track.h"

#include "core/attribute_name.h"
#include "model/item/item_info.h"
#include "model/item/reward_info.h"
#include "model/rows.h"
#include "player/battle_pass.h"
#include "player/team_manager.h"
#include "schema/tables/task_rows.wire.h"

namespace game {

namespace {

const BattlePassParamData& seasonRules() { return BattlePassParamData::Instance; }

// Null if the reward is unknown or holds fewer items, so a row with one paid item leaves paid2
// empty.
ItemInfoPtr rewardItem(int reward, std::size_t index) {
    const RewardPtr info = RewardInfo::NewRewardInfo(reward);
    const auto items = info ? info->GetAwardItems() : std::vector<ItemInfoPtr>();
    return index < items.size() ? items[index] : nullptr;
}

// Among prizes the ticket counts as a blue item.
class PrizeTicket : public ItemInfo {
public:
    explicit PrizeTicket(const ItemInfo& ticket) : ItemInfo(ticket) {}
    std::string QualityIcon() const override { return "zbk-3"; }
    QualityType Quality() const override { return QualityType::Blue; }
};

class ItemSum {
public:
    void Add(const ItemInfoPtr& item) {
        if (!item) return;
        // Equal config ids are merged. The first of a kind is copied, so that later counts grow in
        // the sum and not in the level's own item.
        const auto same = std::ranges::find(items, item->ConfigId(), &ItemInfo::ConfigId);
        if (same != items.end())
            (*same)->count += item->count;
        else
            items.push_back(std::make_shared<ItemInfo>(*item));
    }
    std::vector<IconPtr> BestFirst() {
        std::ranges::stable_sort(items, std::greater(), &ItemInfo::Quality);
        return {items.begin(), items.end()};
    }
    std::vector<std::shared_ptr<ItemInfo>> items;
};

ItemSum sumOfLevels(SeasonTrack::Span free, SeasonTrack::Span advanced) {
    ItemSum sum;
    const auto levels = SeasonTrack::Levels();
    if (levels.empty()) return sum;
    // A place past the end of the table falls back to the first entry.
    const auto at = [&levels](int place) -> auto& {
        return levels[place < int(levels.size()) ? std::size_t(place) : 0];
    };
    // Places count from 0 and levels from 1, so a span from 2 to 4 adds places 2 and 3, the third
    // and fourth levels.
    for (int place = std::max(free.from, 0); place < free.to; ++place) sum.Add(at(place).free);
    for (int place = std::max(advanced.from, 0); place < advanced.to; ++place) {
        sum.Add(at(place).paid);
        sum.Add(at(place).paid2);
    }
    return sum;
}

}  // namespace

std::vector<BattlePassLvCellData> SeasonTrack::Levels() {
    std::vector<BattlePassLvCellData> levels;
    for (const BattlePassData& data : LoaderManager::Instance->GetAllConfigData<BattlePassData>())
        levels.push_back({data.id, false, rewardItem(data.freeReward, 0), rewardItem(data.paidReward, 0),
                          rewardItem(data.paidReward, 1)});
    return levels;
}

SeasonTrack::Standing SeasonTrack::Now() {
    const TeamManager& team = *TeamManager::Instance;
    return {team.battlePass->BattlePassLevel(), team.GetTeamAttribute(AttributeName::battle_pass_exp)};
}

int SeasonTrack::NeedExp(int level) {
    const auto rows = LoaderManager::Instance->GetAllConfigData<BattlePassData>();
    const bool listed = level >= 0 && level < seasonRules().maxLevel && level < int(rows.size());
    return listed ? rows[std::size_t(level)].needScore : seasonRules().exceedExp;
}

std::int64_t SeasonTrack::GetCostByCount(Standing now, int count) {
    // With 30 exp held and needs of 100 and 120, two levels cost (70 + 120) times needMoney. A
    // count below 1 costs as much as 1.
    std::int64_t missing = std::int64_t(NeedExp(now.level)) - now.exp;
    for (int i = 1; i < count; ++i) missing += NeedExp(now.level + i);
    return missing * seasonRules().needMoney;
}

int SeasonTrack::GetMaxBuyLvCount(Standing now, int money) {
    if (money < GetCostByCount(now, 1)) return 0;
    int count = 1;
    // From maxLevel - 1 on, the loop doesn't run and the result is 1 at most.
    while (now.level >= 0 && now.level + count < seasonRules().maxLevel && GetCostByCount(now, count + 1) <= money)
        ++count;
    return count;
}

std::vector<IconPtr> SeasonTrack::Rewards(Span free, Span advanced) { return sumOfLevels(free, advanced).BestFirst(); }

std::vector<IconPtr> SeasonTrack::Prize(Span free, Span advanced) {
    for (Span* span : {&free, &advanced}) span->to = std::min(span->to, seasonRules().maxLevel);
    ItemSum sum = sumOfLevels(free, advanced);
    // Done after merging and before sorting, so that the ticket carries its full count and is
    // ranked as blue.
    for (auto& item : sum.items)
        if (item->IsAttribute() && item->Attribute() == AttributeName::ticket)
            item = std::make_shared<PrizeTicket>(*item);
    return sum.BestFirst();
}

}  // namespace game
