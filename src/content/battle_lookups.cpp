/*
 * Answers questions about a battle from the config tables. The place comes from the scene map that
 * the battle names, with fixed defaults when there is no such row. The head icon is sought step by
 * step: the kingdom mob, the boss, the single most frequent model, then the best hero among models
 * that tie. LoaderManager::Instance must be set before a call that reads rows.
 */
#include "content/battle_lookups.h"

#include <algorithm>
#include <vector>

#include "content/loader_manager.h"
#include "core/battle_type.h"
#include "core/logging.h"
#include "core/random_draws.h"
#include "engine/base/log.h"
#include "schema/tables/battle_rows.wire.h"
#include "schema/tables/city_rows.wire.h"
#include "schema/tables/hero_rows.wire.h"
#include "schema/tables/kingdom_rows.wire.h"

namespace game::GameUtils {

namespace {
template <class Row> const Row* battleRow(int id) { return LoaderManager::Instance->GetConfigData<Row>(id); }
const SceneMapData* mapOf(const CombatData& combat) { return battleRow<SceneMapData>(combat.sceneMapID); }

// The models that most of the fighters have, in the order in which they first appear.
std::vector<int> mostFrequentModels(const CombatData& combat) {
    // A plain vector keeps the order of first appearance, which a map by model would lose. Models
    // 7, 9, 7, 9, 4 count 2, 2 and 1, so both 7 and 9 are returned.
    std::vector<std::pair<int, int>> counts;
    int most = 0;
    for (const IntPair& place : combat.ProtectMobs) {
        const auto* mob = battleRow<MobData>(place.second);
        if (!mob) continue;
        auto found =
            std::find_if(counts.begin(), counts.end(), [&](const auto& one) { return one.first == mob->modelID; });
        if (found == counts.end()) found = counts.insert(found, {mob->modelID, 0});
        most = std::max(most, ++found->second);
    }
    std::vector<int> models;
    for (const auto& [model, count] : counts)
        if (count == most) models.push_back(model);
    return models;
}

// Of models that are heroes too, those of the highest quality.
std::vector<int> bestHeroes(const std::vector<int>& models) {
    std::vector<int> best;
    int quality = 0;
    for (const int model : models) {
        const auto* hero = battleRow<PartnerData>(model);
        // Qualities 3, 5, 5, 4 leave the two fives: the first 5 clears the 3, the second joins it,
        // and the 4 is skipped.
        if (!hero || hero->quality < quality) continue;
        if (hero->quality > quality) best.clear();
        quality = hero->quality;
        best.push_back(model);
    }
    return best;
}
}  // namespace

std::string CombatScene(const CombatData& combat) {
    const SceneMapData* map = mapOf(combat);
    return map ? map->scene : "scene01";
}
std::string CombatBgm(const CombatData& combat) {
    const SceneMapData* map = mapOf(combat);
    return map ? map->bgm : "bgm_dilao";
}
int MapRowCount(const CombatData& combat) {
    const SceneMapData* map = mapOf(combat);
    return map ? map->mapRow : 5;
}
int MapColCount(const CombatData& combat) {
    const SceneMapData* map = mapOf(combat);
    return map ? map->mapCol : 8;
}

const MobData* GetBoss(const CombatData& combat) {
    // The order of ProtectMobs decides when several mobs are bosses.
    for (const IntPair& place : combat.ProtectMobs)
        if (const auto* mob = battleRow<MobData>(place.second); mob && mob->boss == 1) return mob;
    return nullptr;
}

int GetHeadIcon(const CombatData& combat) {
    const auto type = BattleType(combat.battleType);
    // A kingdom battle without a row of its own goes on to the rules below.
    if (type == BattleType::kingdom)
        if (const auto* mob = battleRow<KingdomGenMobData>(combat.battleID)) return mob->head;
    if (const MobData* boss = GetBoss(combat)) return boss->modelID;
    const std::vector<int> frequent = mostFrequentModels(combat);
    if (frequent.size() == 1) return frequent[0];
    const std::vector<int> best = bestHeroes(frequent);
    // Also reached when ProtectMobs has no known mob at all.
    if (best.empty()) {
        Debuger::LogError(engine::join("_combatData = ", combat.id, "  取不到对应的mob信息"));  // has no such mob
        return 0;
    }
    // The goddess war takes the first of a tie; elsewhere a tie is drawn anew at each call, so a
    // caller that needs a steady icon must keep the result.
    const bool first = best.size() == 1 || type == BattleType::goddess_war;
    return first ? best[0] : best[std::size_t(Random(0, int(best.size())))];
}

std::string GetAtlasNameByType(int type) {
    static constexpr const char* names[] = {"buffAtlas", "NewIconAtlas", "skillAtlas", "skillAtlas2"};
    return type >= 0 && type < 4 ? names[type] : "";
}

}  // namespace game::GameUtils
