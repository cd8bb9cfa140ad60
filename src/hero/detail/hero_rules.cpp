#include "hero/detail/hero_rules.h"

#include "content/joined_words.h"
#include "content/language_manager.h"
#include "core/stage_type.h"
#include "doors/silent.h"
#include "model/hero/partner_info.h"
#include "model/hero/stat_texts.h"
#include "model/rows.h"
#include "player/partner_returns.h"
#include "player/team_manager.h"
#include "player/window_memory.h"
#include "schema/tables/hero_rows.wire.h"
#include "schema/tables/item_rows.wire.h"
#include "ui/notice/game_notice.h"

namespace game {

static std::vector<PartnerPtr> steppingList() {
    constexpr int villager = 900;
    TeamManager& team = *TeamManager::Instance;
    const int career = team.memory->partnerBookCareer;
    const std::vector<int>& races = team.memory->partnerBookRace;
    const auto passes = [&](const PartnerInfo& hero) {
        return !hero.Ignore() && (career < 1 || hero.IsCareerRaces(career)) &&
               (races.empty() || std::ranges::any_of(races, [&](int race) { return hero.IsCareerRaces(race); }));
    };
    auto heroes = GetCurStageType() == StageType::SilentStage ? Door::SilentPartners() : team.GetPartnerList(passes);
    if (heroes.size() < 2) return heroes;
    const PartnerPtr extra = career == int(CareerRace::cunming) ? team.GetPartnerByConfigID(villager) : nullptr;
    if (extra && !std::ranges::count(heroes, extra)) heroes.push_back(extra);
    team.returns->PartnerListSort(heroes);
    return heroes;
}

PartnerPtr NeighbourOf(const PartnerPtr& hero, bool left) {
    const std::vector<PartnerPtr> heroes = steppingList();
    if (heroes.empty()) return hero;
    const auto at = std::ranges::find(heroes, hero);
    if (left) return at == heroes.end() || at == heroes.begin() ? heroes.back() : *(at - 1);
    return at == heroes.end() || at + 1 == heroes.end() ? heroes.front() : *(at + 1);
}

int SilentBonus(PropertyType stat, int value) {
    using enum PropertyType;
    constexpr std::pair<PropertyType, PropertyType> rates[] = {{MaxHp, MaxHpRate},
                                                               {PhysicalAttack, PhysicalAttackRate},
                                                               {PhysicalDefense, PhysicalDefenseRate},
                                                               {MagicDefense, MagicDefenseRate}};
    if (GetCurStageType() != StageType::SilentStage) return 0;
    for (const auto& [raised, rate] : rates)
        if (raised == stat) return int(std::int64_t(value) * Door::SilentStatRate(int(rate)) / 10000);
    return 0;
}

std::string StarLine(int property, int star, bool gained) {
    constexpr int textStar = 158;
    const AttributeView stats = GameUtils::GetPropertyAttributeSet(property);
    if (!stats) return {};
    std::string list;
    for (const auto& [kind, value] : stats) {
        const PropertyNameData* stat = GameUtils::GetPropertyNameData(PropertyType(kind));
        if (!stat) break;
        const int shown = GameUtils::GetProperty(PropertyType(kind), value);
        if (!list.empty()) list += GameUtils::Comma();
        list += GameUtils::JoinWords(LanguageManager::GetLanguage(stat->nameLid),
                                     engine::join(shown >= 1 ? "+" : "", shown, stat->isRateProperty == 1 ? "%" : ""));
    }
    return (gained ? "[ffffff]" : "[afafb0]") +
           GameUtils::Fact(LanguageManager::GetLanguage(textStar, star), list, "[-]");
}

bool HasIngredients(const BagCombinData& recipe, int times) {
    return std::ranges::all_of(recipe.protectMats, [times](const IntPair& material) {
        return std::int64_t(material.second) * times <= TeamManager::Instance->GetItemCountByConfigID(material.first);
    });
}

bool canCombin(int config, int count) {
    const auto* item = row<BagItemData>(config);
    const auto* recipe = item ? row<BagCombinData>(item->bagCombin) : nullptr;
    return recipe && HasIngredients(*recipe, count);
}

}  // namespace game
