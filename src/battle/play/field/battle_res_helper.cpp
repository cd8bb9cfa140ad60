#include "battle/play/field/battle_res_helper.h"

#include "battle/engine/core/ids.h"
#include "battle/play/control/combat_manager.h"
#include "content/particle_pool.h"
#include "core/battle_type.h"
#include "core/scene_helpers.h"
#include "doors/city.h"
#include "engine/base/log.h"
#include "figures/actor_pool.h"
#include "model/rows.h"
#include "schema/tables/battle_rows.wire.h"
#include "schema/tables/hero_rows.wire.h"
#include "schema/tables/skill_rows.wire.h"

namespace game::BattleResHelper {

namespace {

using Utils::SafeAdd;

// The rows that a battle's fighters name.
struct BattleRows {
    std::set<int> models, skills, abilities, buffs;

    template <class RankRow> void addRanked(std::set<int>& into, int id, int level) {
        if (!id) return;
        into.insert(id);
        if (const auto* rank = row<RankRow>(id * 100 + level)) SafeAdd(buffs, {rank->buffParam, rank->buffParamEx});
    }

    void add(const NFMsg::MsgKorSoldier& soldier) {
        using enum Korvane::SoldierType;
        const auto type = Korvane::SoldierType(soldier.soldierType);
        if (const auto* hero = type == partner ? row<PartnerData>(soldier.configID) : nullptr) {
            SafeAdd(models, {hero->modelID, hero->changeModelID});
            for (const int skill : hero->protectSkills) addRanked<SkillRankData>(skills, skill, 1);
            for (const int ability : hero->protectAbilitys) addRanked<AbilityRankData>(abilities, ability, 1);
        } else if (const auto* monster = type == partner || type == mob ? row<MobData>(soldier.configID) : nullptr) {
            SafeAdd(models, {monster->modelID, monster->changeModelID});
            for (const auto& [id, level] : pairs(monster->skills)) addRanked<SkillRankData>(skills, id, level);
            for (const auto& [id, level] : pairs(monster->abilitys)) addRanked<AbilityRankData>(abilities, id, level);
        }
    }
};

template <class Row, class Use> void eachRow(const std::set<int>& ids, const char* missing, Use use) {
    for (const int id : ids) {
        if (const Row* found = row<Row>(id))
            use(*found);
        else
            engine::error(missing, id);
    }
}

std::set<int> effectsOf(const BattleRows& rows) {
    std::set<int> effects{22, 611, 423, 226, 41, 40};  // block, healing, reflection, summoning, poison, fire
    const auto addAction = [&effects](int id) {
        const auto* action = row<SkillActionData>(id);
        if (!action) return false;
        SafeAdd(effects, action->ReleaseEffectIDs);
        SafeAdd(effects, {action->bulletEffectID, action->healEffectID, action->damageEffectID});
        return true;
    };
    for (const int id : rows.models)
        if (const auto* model = row<ModelData>(id))
            SafeAdd(effects, {model->bulletEffectID, model->castEffectID, model->damageEffectID});
    eachRow<SkillData>(rows.skills, "find skill null. id:", [&](const SkillData& skill) {
        if (skill.actionID && !addAction(skill.actionID))
            engine::error("find SkillActionData null. skill id:", skill.id, "  action id :", skill.actionID);
    });
    eachRow<AbilityData>(rows.abilities, "find abilityID null. id:", [&](const AbilityData& ability) {
        SafeAdd(effects, ability.ReleaseEffectIDs);
        SafeAdd(effects, {ability.bulletEffectID, ability.damageEffectID});
        addAction(ability.actionID);
    });
    eachRow<BuffData>(rows.buffs, "find buffID null. id:", [&](const BuffData& buff) {
        SafeAdd(effects, {buff.effectID, buff.addEffectID, buff.removeEffectID});
    });
    return effects;
}

}  // namespace

void PreLoadBattleRes(const NFMsg::KorCombatAck& msg) {
    BattleRows rows;
    for (const auto& team : msg.combat->teams)
        for (const auto& player : team.players)
            for (const auto& soldier : player.soldiers) rows.add(soldier);
    SafeAdd(rows.models, Door::CityModels());

    std::set<std::string> models;
    eachRow<ModelData>(rows.models, "not find model :", [&models](const ModelData& model) {
        models.insert(ActorPool::PathOf(model));
    });
    ActorPool::Instance().ClearForNextBattle(models);

    std::set<std::string> effects{EffectPath("eff_batring01")};
    if (CombatManager::Instance->battleType == BattleType::mercenary) effects.insert(EffectPath("baoxiang01"));
    for (const int id : effectsOf(rows))
        if (const auto* effect = row<EffectData>(id)) effects.insert(EffectPath(effect->path));
    ParticlePool::Instance().ClearForNextBattle(effects);
}

}  // namespace game::BattleResHelper
