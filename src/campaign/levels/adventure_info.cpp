#include "campaign/levels/adventure_info.h"

#include "campaign/levels/adventure_manager.h"
#include "content/language_manager.h"
#include "core/text_format.h"
#include "model/item/item_info.h"
#include "model/item/reward_info.h"
#include "model/rows.h"
#include "schema/tables/battle_rows.wire.h"
#include "schema/tables/campaign_rows.wire.h"

namespace game {

namespace {

RewardPtr rewardOf(int id) { return id > 0 ? RewardInfo::NewRewardInfo(id) : nullptr; }

bool isHeroCard(const ItemInfo& item) { return item.ItemType() == ItemSubType::PartnerCard; }

// Of a hero's cards only the best is shown.
void addDrop(std::vector<ItemInfoPtr>& drops, const ItemInfoPtr& item) {
    const auto rival = std::ranges::find_if(drops, [&](const ItemInfoPtr& one) {
        return isHeroCard(*item) && isHeroCard(*one) && one->PartnerCard() == item->PartnerCard();
    });
    if (rival != drops.end()) {
        if (item->Quality() <= (*rival)->Quality()) return;
        drops.erase(rival);
    }
    drops.push_back(item);
}

}  // namespace

std::string LevelId::Code(int id) {
    return engine::join(Point(id), '-', EndsPoint(id) ? levelsOfPoint : id % levelsOfPoint);
}

std::string ModeCaption(AdventureMode mode) {
    constexpr int beforeNormal = 231, hell = 410668;
    return LanguageManager::GetLanguage(mode == AdventureMode::hell ? hell : beforeNormal + int(mode));
}

// ---- a level

AdventurePtr AdventureInfo::NewAdventureInfo(int config) {
    if (const auto* data = row<AdventureData>(config)) return std::make_shared<AdventureInfo>(*data);
    engine::error("Can not find the AdventureData configid = ", config);
    return nullptr;
}

int AdventureInfo::ConfigID() const { return mData->id; }
int AdventureInfo::DayLimit() const { return mData->dayLimit; }
int AdventureInfo::CostVp() const { return mData->costVp; }
int AdventureInfo::GoldReward() const { return mData->goldReward; }
int AdventureInfo::FirstRewardID() const { return mData->firstReward; }
const CombatData* AdventureInfo::Combat() const { return expectedRow<CombatData>(mData->combat); }

int AdventureInfo::NeedLevel() const {
    const ChapterPtr chapter = AdventureManager::Instance->FindChapterInfo(ChapterID());
    return chapter ? chapter->NeedLevel() : 0;
}

std::string AdventureInfo::Name() const {
    const CombatData* combat = Combat();
    if (!combat) return {};
    const auto field = [this](std::string_view name) -> std::string {
        if (name == "chapter") return std::to_string(ChapterID());
        if (name == "map") return AdventureManager::Instance->ChapterName(ChapterID());
        if (name == "diff") return LanguageManager::GetAdventureModeName(int(Mode()));
        return name == "level" ? LevelId::Code(ConfigID()) : "";
    };
    return Utils::GetFormatStr(LanguageManager::GetLanguage(combat->nameLid), field, "");
}

std::vector<RewardPtr> AdventureInfo::usualRewards() const {
    std::vector<RewardPtr> rewards;
    for (const int id : mData->rewardList)
        if (RewardPtr reward = rewardOf(id)) rewards.push_back(std::move(reward));
    return rewards;
}

int AdventureInfo::Exp() const {
    int sum = 0;
    for (const RewardPtr& reward : usualRewards()) sum += reward->exp();
    return sum;
}

int AdventureInfo::Gold() const {
    int sum = 0;
    for (const RewardPtr& reward : usualRewards()) sum += reward->gold();
    return sum;
}

int AdventureInfo::FirstRewardExp() const {
    const RewardPtr reward = rewardOf(FirstRewardID());
    return reward ? reward->exp() : 0;
}

int AdventureInfo::FirstRewardGold() const {
    const RewardPtr reward = rewardOf(FirstRewardID());
    return reward ? reward->gold() : 0;
}

std::vector<ItemInfoPtr> AdventureInfo::showFirstRewardItems() const {
    const RewardPtr reward = rewardOf(FirstRewardID());
    return reward ? reward->GetAwardItemsRepeatCard() : std::vector<ItemInfoPtr>();
}

std::vector<ItemInfoPtr> AdventureInfo::showRewardItems() const {
    const RewardPtr special = rewardOf(GoldReward());
    std::vector<RewardPtr> rewards = usualRewards();
    if (special) rewards.insert(rewards.begin(), special);

    std::vector<ItemInfoPtr> drops;
    std::set<int> seen;
    for (const RewardPtr& reward : rewards)
        for (const ItemInfoPtr& item : reward->GetAwardItems())
            if (seen.insert(item->ConfigId()).second) addDrop(drops, ItemInfo::NewItemInfo(item->ConfigId(), 0));

    if (GoldReward() > 0) rewards.resize(special ? 1 : 0);  // then only its runes are shown
    for (const RewardPtr& reward : rewards) std::ranges::copy(reward->GetRunes(), std::back_inserter(drops));
    return drops;
}

// ---- a chapter

ChapterPtr AdventureChapterInfo::NewAdventureInfo(int config) {
    if (const auto* data = row<AdventureChapterData>(config)) return std::make_shared<AdventureChapterInfo>(*data);
    engine::error("Can not find the AdventureChapterData configid = ", config);
    return nullptr;
}

int AdventureChapterInfo::ConfigID() const { return mData->id; }
int AdventureChapterInfo::MaxCount() const { return mData->count; }
int AdventureChapterInfo::NeedLevel() const { return mData->needLevel; }
std::string AdventureChapterInfo::Name() const { return LanguageManager::GetLanguage(mData->nameLid); }

int AdventureChapterInfo::OpenAdventure(AdventureMode mode) const {
    if (mode == AdventureMode::normal) return 0;
    return mode == AdventureMode::diff ? mData->diffOpenAdventure : mData->hellOpenAdventure;
}

std::vector<AdventurePtr> AdventureChapterInfo::GetAdventures(AdventureMode mode) const {
    AdventureManager& campaign = *AdventureManager::Instance;
    std::vector<AdventurePtr> levels;
    for (int number = 1; number <= MaxCount(); ++number) {
        const int id = LevelId::Of(mode, ConfigID(), number);
        if (!campaign.HasOpenAdventure(mode, id)) break;
        if (AdventurePtr level = campaign.FindAdventureInfo(id)) levels.push_back(std::move(level));
    }
    return levels;
}

std::vector<AdventurePtr> AdventureChapterInfo::GetAdventures(AdventureMode mode, int point) const {
    std::vector<AdventurePtr> levels = GetAdventures(mode);
    std::erase_if(levels, [point](const AdventurePtr& level) { return LevelId::Point(level->ConfigID()) != point; });
    return levels;
}

bool AdventureChapterInfo::HasOpen(AdventureMode mode) const {
    return AdventureManager::Instance->HasOpenChapter(mode, ConfigID());
}

bool AdventureChapterInfo::HasOpen(AdventureMode mode, int point) const {
    return HasOpen(mode) &&
           AdventureManager::Instance->HasOpenAdventure(mode, LevelId::FirstOfPoint(mode, ConfigID(), point));
}

bool AdventureChapterInfo::HasPass(AdventureMode mode, int point) const {
    const AdventurePtr last =
        AdventureManager::Instance->FindAdventureInfo(LevelId::LastOfPoint(mode, ConfigID(), point));
    return last && last->star > 0;
}

int AdventureChapterInfo::GetPassStar(AdventureMode mode) const {
    if (!HasQuery(mode)) return mDicQueryStar.contains(mode) ? mDicQueryStar.at(mode) : 0;
    int stars = 0;
    for (const AdventurePtr& level : GetAdventures(mode)) stars += level->star;
    return stars;
}

ItemInfoPtr AdventureChapterInfo::GetBossItem(AdventureMode mode, int point) const {
    const AdventurePtr last =
        AdventureManager::Instance->FindAdventureInfo(LevelId::LastOfPoint(mode, ConfigID(), point));
    if (!last) return nullptr;
    std::vector<ItemInfoPtr> items;
    if (last->GoldReward() < 1) {
        items = last->showRewardItems();
    } else if (const RewardPtr special = rewardOf(last->GoldReward())) {
        items = special->GetAwardItems();
        if (items.empty()) items = special->GetRunes();
    }
    const auto rank = [](const ItemInfoPtr& item) {
        return std::tuple(isHeroCard(*item), item->ItemType() != ItemSubType::Partner, -int(item->Quality()),
                          item->ConfigId());
    };
    return items.empty() ? nullptr : std::ranges::min(items, {}, rank);
}

}  // namespace game
