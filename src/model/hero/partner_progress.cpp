// Whether a hero may take its next step: levels, advancement, stars, awakening, gear and the rewards on the way.
#include "model/hero/partner_fate_info.h"
#include "model/hero/partner_info.h"
#include "model/hero_store.h"
#include "model/item/equip_item_info.h"
#include "model/item/reward_info.h"
#include "model/rows.h"
#include "model/skill/ability_info.h"
#include "schema/tables/client_rows.wire.h"
#include "schema/tables/hero_rows.wire.h"
#include "schema/tables/item_rows.wire.h"

namespace game {

static bool owns(int item, int count) { return heroStore().GetItemCountByConfigID(item) >= count; }
static bool owns(const IntPair& cost) { return owns(cost.first, cost.second); }
static int levelCap() { return GameParamData::Instance.maxLevel; }  // of the player

// ---- levels and advancement

int PartnerInfo::MaxLevel() const {
    // Row n belongs to a hero that has taken n - 1 steps, so one without any reads row 1. Past the
    // end of the table the cap is 60.
    const auto* data = row<PartnerUpData>(PartnerProgress() + 1);
    return data ? data->maxLevel : 60;
}

int PartnerInfo::GetNormalLevelUpNeedExp(int level) const {
    const auto* data = row<PartnerLevelData>(level == -1 ? Level() : level);
    return data ? data->exp : 0;
}
int PartnerInfo::GetLevelUpNeedExp() const {
    const auto* data = row<PartnerLevelData>(Level());
    return data ? data->mercenaryExp : 0;
}

bool PartnerInfo::GetLevelCanUp() const {
    // A hero made with id 0 can't grow, and no hero may pass the player's level or the cap of its
    // advancement.
    if (id == 0 || Level() >= heroStore().Level() || IsMaxLevel()) return false;
    // Counted in 64 bits, as a large stock times its value may not fit an int. With 1000 needed,
    // three items worth 300 and one worth 100 bring it to 0, which is enough.
    std::int64_t need = GetNormalLevelUpNeedExp();
    for (const int item : expItems)
        if (const auto* data = row<BagItemData>(item))
            need -= std::int64_t(heroStore().GetItemCountByConfigID(item)) * data->value;
    return need < 1;
}

bool PartnerInfo::CanProgress() const {
    // Asks for the exact level and not for the cost, which CanJJ checks. The third step also needs
    // a player cap above 80.
    switch (PartnerProgress()) {
        case 0: return Level() == 60;
        case 1: return Level() == 70;
        case 2: return Level() == 80 && levelCap() > 80;
        default: return false;
    }
}
bool PartnerInfo::CanJJ() const {
    // The cost comes last because its text may have to be parsed first. A step that lists no items
    // counts as paid.
    return !IsFriend() && PartnerProgress() < 2 && IsMaxLevel() &&
           std::ranges::all_of(ProgressCost(), [](const IntPair& cost) { return owns(cost); });
}

// Beyond the last step it gives the cost of the first one, if that was asked for before.
const std::vector<IntPair>& PartnerInfo::ProgressCost() const {
    const int step = PartnerProgress();
    if (step < 0 || step > 2) return mProgressCost[0];
    std::vector<IntPair>& cost = mProgressCost[step];
    const std::string* cells[] = {&mPartnerData->upCost, &mPartnerData->up2Cost, &mPartnerData->up3Cost};
    // The text is parsed when first asked for and kept for each step, so the returned reference
    // stays good as long as the hero does.
    if (cost.empty()) cost = pairs(*cells[step]);
    return cost;
}

bool PartnerInfo::isMaxProgressAndStar() const {
    // Used when no row has the player's cap. Otherwise the matching row gives the last step that
    // counts: row 3 belongs to a hero with two steps taken, so last becomes 2.
    int last = 3;
    for (const PartnerUpData& step : LoaderManager::Instance->GetAllConfigData<PartnerUpData>())
        if (step.maxLevel == levelCap()) {
            last = step.id - 1;
            break;
        }
    return PartnerProgress() >= last && Star() > 4;
}

// ---- stars, abilities, bonds, equipment

bool PartnerInfo::CanStarUp() const {
    // Five stars is the end, so no row is looked up for a sixth.
    if (IsFriend() || Star() > 4) return false;
    const auto* next = expectedRow<PartnerStarData>(Star() + 1);
    // The row's exp is a count of the hero's contract item: 50 means that 50 of them must be
    // owned.
    return next && owns(Contract(), next->exp);
}

bool PartnerInfo::CanAbilityUp() const {
    // One ability that passes every test is enough. Those that the hero does not have yet are
    // skipped.
    return !IsFriend() && std::ranges::any_of(InitAbility(), [this](int config) {
        const AbilityPtr ability = GetAbilityInfo(config);
        return ability && !ability->IsMaxLevel() && ability->NeedLevel() <= Level() &&
               ability->NeedGold() <= heroStore().Gold();
    });
}

bool PartnerInfo::CanFateUp() const {
    return id > 0 && std::ranges::any_of(GetFates(), [](const FatePtr& fate) {
               // The player's mercenary level limits the bond: at 5 it can be raised to 3, and
               // from 8 on to 6. At 2 or below no bond can be raised.
               if (fate->PropertyLevel >= std::min(heroStore().MercenaryLevel(), 8) - 2) return false;
               const auto* next = fate->GetRankData(fate->PropertyLevel + 1);
               if (!next)
                   missingRow(PartnerFateRankData::wireType.id, fate->ConfigID() * 100 + fate->PropertyLevel + 1);
               // Only the first item is asked for, the same one that GetLevelUpNeedItem counts.
               return next && !next->mListNeedItem.empty() && owns(next->mListNeedItem.front());
           });
}

bool PartnerInfo::CanAddEquip(int slot) const {
    // Slots count from 1 and the list from 0. The range tests must stay in front, as they protect
    // the access.
    return !IsFriend() && slot >= 1 && slot <= int(InitEquips().size()) && owns(InitEquips()[std::size_t(slot) - 1], 1);
}
bool PartnerInfo::CanCombin(const EquipItemInfo& item) const {
    // Another player's hero, an item that leads to nothing and a missing recipe all end as a null
    // recipe, which the test below turns down.
    const auto* next = IsFriend() ? nullptr : row<BagItemData>(item.NextCombin());
    const auto* recipe = next ? row<BagCombinData>(next->bagCombin) : nullptr;
    if (!recipe || Level() < recipe->needLevel) return false;
    bool complete = true;
    for (const auto& [material, count] : recipe->protectMats) {
        // Only the shortfall has to be made: with 3 needed and 1 owned, CanCombinItem is asked for
        // 2.
        const int missing = count - heroStore().GetItemCountByConfigID(material);
        if (missing <= 0) continue;
        if (heroStore().CanCombinItem(material, missing)) return true;
        complete = false;
    }
    return complete;
}

// ---- awakening

bool PartnerInfo::CanAwakeByIndex(int index, bool& checkCost, bool checkOrder) const {
    // The slots stand in rows of three: slot 4 needs slot 1, while 0 to 2 need none before them.
    // Without checkOrder, a slot that is already awake is not turned down.
    if (checkOrder && (IsAwaken(index) || (index > 2 && !IsAwaken(index - 3)))) return false;
    const auto* awake = row<PartnerAwakeData>(ConfigID() * 100 + index);
    if (!awake || Level() < awake->needLevel) return false;
    if (!checkCost) return true;
    // Returns without touching checkCost, so a caller that finds it still true knows that items
    // were not the reason.
    if (heroStore().Gold() < awake->needGold) return false;
    checkCost = std::ranges::all_of(awake->CostItems, [](const IntPair& cost) { return owns(cost); });
    return checkCost;
}

// ---- rewards

int PartnerInfo::LvRewardCount() const { return int(mPartnerData->protectLevelUpReward.size()); }
int PartnerInfo::StarRewardCount() const { return int(mPartnerData->protectStarUpReward.size()); }

static RewardPtr rewardAt(const std::vector<int>& rewards, int index) {
    // An index outside the list gives none, so callers may ask for any place.
    return index >= 0 && index < int(rewards.size()) ? RewardInfo::NewRewardInfo(rewards[std::size_t(index)]) : nullptr;
}
RewardPtr PartnerInfo::GetLvReward(int index) const { return rewardAt(mPartnerData->protectLevelUpReward, index); }
RewardPtr PartnerInfo::GetStarReward(int index) const { return rewardAt(mPartnerData->protectStarUpReward, index); }

bool PartnerInfo::CanGetCertainGrowReward(PartnerGrowRewardPageType type, int index) const {
    const auto open = [index](int count, int states, int firstBit, bool reached) {
        // Taken rewards are bits, and the lowest one in use is bit 1, so states below 2 mean that
        // nothing was taken.
        const bool taken = states >= 2 && states >> (index + firstBit) & 1;
        return index >= 0 && index < count && !taken && reached;
    };
    switch (type) {
        case PartnerGrowRewardPageType::level:
            // Reward 0 asks for level 10 and uses bit 1; reward 5 asks for level 60 and uses bit
            // 6.
            return open(LvRewardCount(), LvRewardStates, 1, Level() >= 10 * (index + 1));
        // Here the bit has the number of the star: reward 0 is for star 2 and bit 2, reward 3 for
        // star 5 and bit 5.
        case PartnerGrowRewardPageType::star: return open(StarRewardCount(), StarRewardStates, 2, Star() >= index + 2);
    }
    return false;
}
bool PartnerInfo::CanGetGrowRewardByType(PartnerGrowRewardPageType type) const {
    // The count must belong to the same type that is asked about below, or rewards at the end
    // would be missed.
    const int count = type == PartnerGrowRewardPageType::level ? LvRewardCount() : StarRewardCount();
    for (int index = 0; index < count; ++index)
        if (CanGetCertainGrowReward(type, index)) return true;
    return false;
}
bool PartnerInfo::CanGetGrowReward() const {
    return CanGetGrowRewardByType(PartnerGrowRewardPageType::level) ||
           CanGetGrowRewardByType(PartnerGrowRewardPageType::star);
}

}  // namespace game
