#include "items/sources/item_sources.h"

#include "doors/mercenary_lobby.h"
#include "items/sources/shop_sources.h"
#include "model/item/item_info.h"
#include "player/fun_manager.h"
#include "player/team_manager.h"
#include "ui/notice/game_notice.h"

namespace game {

namespace {

constexpr int stillLocked = 42, needsLevel = 1030, notOpenNow = 3006, clearTheOneBefore = 3012, noFightsLeft = 3034;

struct SourceRank {
    enum Group { Level, Trial, Shop, Gift, Mercenary };
    bool unusable;
    Group group;
    int first = 0, second = 0;
    auto operator<=>(const SourceRank&) const = default;
};

SourceRank rankOf(const LevelSource& level) {
    if (!level.open) return {true, SourceRank::Level};
    return {false, SourceRank::Level, level.dayCount < level.dayLimit, -level.id};
}
SourceRank rankOf(const TrialSource& trial) {
    return {!FunManager::IsOpen(CityUIType::king) || !(trial.running || trial.limited), SourceRank::Trial};
}
SourceRank rankOf(const ShopEntry& shop) {
    if (shop.type == ShopType::Gift && shop.available) return {false, SourceRank::Gift};
    return {!shop.available, SourceRank::Shop, shop.type == ShopType::TeamCopy ? -1 : shop.type == ShopType::Market};
}
SourceRank rankOf(const MercenarySource& run) {
    return {TeamManager::Instance->MercenaryLevel() < run.difficulty, SourceRank::Mercenary};
}

}  // namespace

std::vector<ItemSource> SourcesOf(const ItemInfo& item) {
    std::vector<ItemSource> sources;
    for (const int id : item.AdventurePlaces())
        if (auto level = Door::FindLevelSource(id)) sources.emplace_back(std::move(*level));
    for (const int id : item.LinkBrave())
        if (auto trial = Door::FindTrialSource(id)) sources.emplace_back(std::move(*trial));
    for (const int shop : item.LinkShop())
        sources.emplace_back(ShopEntry{ShopType(shop), IsShopAvailable(ShopType(shop), item)});
    // A pack that is sold out looks the same and stands in the same place: the store says the rest.
    for (const int gift : item.LinkGift())
        if (TeamManager::Instance->GetGiftInfo(gift)) sources.emplace_back(ShopEntry{ShopType::Gift, true});
    if (item.LinkMercenary() >= 2) sources.emplace_back(MercenarySource{item.LinkMercenary()});
    return sources;
}

void SortSources(std::vector<ItemSource>& sources) {
    std::ranges::stable_sort(sources, {}, [](const ItemSource& source) {
        return std::visit([](const auto& one) { return rankOf(one); }, source);
    });
}

int RefusalOf(const LevelSource& level) {
    if (!level.open) return notOpenNow;
    if (level.dayCount >= level.dayLimit) return noFightsLeft;
    return level.needLevel > TeamManager::Instance->Level() && level.star == 0 ? needsLevel : 0;
}

bool MayEnter(const LevelSource& level) {
    const int refusal = RefusalOf(level);
    if (refusal) GameNotice::ShowNotcie(refusal, level.needLevel);
    return !refusal;
}

void GoToTrial(const TrialSource& trial) {
    if (!FunManager::IsOpen(CityUIType::king)) return GameNotice::ShowNotcie(stillLocked);
    if (!trial.running) return GameNotice::ShowNotcie(notOpenNow);
    trial.showLevel <= TeamManager::Instance->Level() ? Door::OpenTrial(trial.id) : Door::OpenBrave();
}

void GoToMercenary(int difficulty) {
    if (!FunManager::IsOpen(CityUIType::mercenary)) return GameNotice::ShowNotcie(stillLocked);
    if (TeamManager::Instance->MercenaryLevel() < difficulty) return GameNotice::ShowNotcie(clearTheOneBefore);
    Door::OpenMercenaryStart(difficulty);
}

}  // namespace game
