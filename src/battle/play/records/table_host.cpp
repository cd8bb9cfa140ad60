#include "battle/play/records/table_host.h"

#include "battle/engine/api.h"
#include "battle/engine/core/effect_ids.h"
#include "engine/base/log.h"
#include "schema/lineup_rules.h"
#include "schema/row_values.h"
#include "schema/shares_util.h"
#include "schema/tables/battle_rows.wire.h"
#include "schema/tables/hero_rows.wire.h"
#include "schema/tables/skill_rows.wire.h"

namespace game {

namespace {

template <class Row> Korvane::ParamSet paramsOf(const Row* row) {
    Korvane::ParamSet params;
    if (row)
        for (const IntPair& one : ParamColumns(*row))
            params.SetAttributeValue(Korvane::ParamType(one.first), one.second);
    return params;
}

template <class Cache, class Make> auto* madeOnce(Cache& cache, const typename Cache::key_type& key, Make make) {
    auto found = cache.find(key);
    if (found == cache.end()) found = cache.emplace(key, make()).first;
    return found->second ? &*found->second : nullptr;
}

}  // namespace

Korvane::KorSkillData GetKorSkillData(const SkillData& skill, const SkillRankData* level) {
    return {.configID = skill.id,
            .skillType = Korvane::SkillType(skill.skillType),
            .propertyAtkType = Korvane::PropertyAtkType(skill.atkType),
            .targetType = Korvane::SkillTargetType(skill.targetType),
            .skillNature = Korvane::SkillNature(skill.skillNature),
            .needCareer = Korvane::CareerRace(skill.needCareer),
            .aiType = Korvane::SkillAiType(skill.aiType),
            .aiOrder = skill.aiOrder,
            .skillClass = Korvane::SkillClass(skill.skillClass),
            .initCD = skill.initCD,
            .CD = skill.cd,
            .costMp = level ? level->costMp : 0,
            .paramSet = paramsOf(level)};
}

Korvane::KorAbilityData GetAbilityData(const AbilityData& ability, int level, const AbilityRankData* levelRow) {
    return {.configID = ability.id,
            .level = level,
            .isUnique = ability.isUnique > 0,
            .abilityType = Korvane::AbilityType(ability.abilityType),
            .paramSet = paramsOf(levelRow),
            .IsInitialAbility = ability.isInitialAbility > 0,
            .IsUpAbility = ability.isUpAbility > 0};
}

bool IsOwnAbility(Korvane::AbilityType type, Korvane::SoldierType holder) {
    using Korvane::AbilityType;
    return type != AbilityType::Property && type != AbilityType::Assist &&
           (type != AbilityType::PveAssist || holder == Korvane::SoldierType::mob);
}

bool IsHeroCard(Korvane::SkillType type) {
    return type != Korvane::SkillType::Assist && type != Korvane::SkillType::PveAssist;
}

void SetCombatRules(Korvane::KorCombat& combat, const CombatData& row, int randomSeed) {
    combat.randomSeed = Korvane::battleSeed(randomSeed);
    combat.maxTurn = row.maxTurn;
    combat.configID = row.id;
    combat.winType = Korvane::CombatWinType(row.winType);
}

void SetCombatParamSet(Korvane::KorTeam& side, const CombatParamData& rules) {
    side.teamPropertySet.SetAttributeValue(Korvane::PropertyType::SkillRoundNum, rules.initSkillRoundNum);
    side.teamPropertySet.SetAttributeValue(Korvane::PropertyType::SkillRoundMp, rules.maxSkillRoundMp);
    side.teamPropertySet.SetAttributeValue(Korvane::PropertyType::SkillMaxMp, rules.initSkillMaxMp);
}

void AddStartingBuff(Korvane::KorTeam& side, int buffID) {
    side.AddBuff(nullptr, buffID, 1, nullptr, nullptr, side.combat().offRecord());
}

void SetLineUp(const std::function<LineupRows(int)>& find, Korvane::KorTeam& own, Korvane::KorTeam& other) {
    constexpr int liftsOnlyDevil = 112;
    std::vector<std::pair<LineupRows, int>> lineups;  // each with its number of fighters
    for (const Korvane::KorTeam::Lineup& one : own.GetLineups())
        if (const LineupRows rows = find(int(one.id)); rows.lineup && rows.level) lineups.emplace_back(rows, one.count);
    int needed = 0;
    const bool ignoreOnlyDevil = std::ranges::any_of(lineups, [&](const auto& one) {
        return one.first.lineup->id == liftsOnlyDevil && LineupGrade(*one.first.lineup, one.second, needed) != -1;
    });
    for (const auto& [rows, count] : lineups) {
        const int grade = LineupGrade(*rows.lineup, count, needed, ignoreOnlyDevil);
        if (const int buff = OfGrade(rows.level->protectBuffID, grade); buff != 0) {
            if (rows.level->forType == 0) AddStartingBuff(own, buff);
            if (rows.level->forType == 1) AddStartingBuff(other, buff);
        }
        for (const int buff : GetUpBuffIDsByGrade(*rows.level, grade)) AddStartingBuff(own, buff);
    }
}

void SetModel(Korvane::KorSoldier& soldier, int modelID) {
    using Korvane::KorSoldierFlag;
    static constexpr struct {
        int model;
        KorSoldierFlag flag;
        bool heroes, monsters;
    } marks[] = {
        {607, KorSoldierFlag::yanmo, true, false},                                             // fire demons
        {608, KorSoldierFlag::yanmo, true, true},  {807, KorSoldierFlag::chong, true, false},  // insects
        {4, KorSoldierFlag::chong, true, true},    {2, KorSoldierFlag::zhizhu, false, true},   // a spider
        {7, KorSoldierFlag::obstacle, true, true},
    };
    soldier.modelID = modelID;
    const bool isHero = soldier.soldierType == Korvane::SoldierType::partner;
    for (const auto& mark : marks)
        if (mark.model == modelID && (isHero ? mark.heroes : mark.monsters)) soldier.soldierFlag |= int(mark.flag);
}

int FormationPosOn(const Korvane::KorCombat& combat, int position) {
    constexpr int formationRows = 5;
    return combat.mapRowCount > formationRows ? SharesUtil::GetArenaFormationPos(position) : position;
}

const Korvane::KorBuffData* TableHost::GetBuff(int32_t id) const {
    return madeOnce(buffs_, id, [&]() -> std::optional<Korvane::KorBuffData> {
        const BuffData* buff = buffRow(id);
        if (!buff) {
            engine::warn("Can not find the buffid = ", id);
            return {};
        }
        return Korvane::KorBuffData{buff->id, Korvane::BuffType(buff->buffType),
                                    Korvane::BuffRoundType(buff->roundType), Korvane::BuffClass(buff->negative),
                                    paramsOf(buff)};
    });
}

const Korvane::KorSkillData* TableHost::GetSkill(int32_t id, int32_t level) const {
    return madeOnce(skills_, {id, level}, [&] { return makeSkill(id, level); });
}

const Korvane::AttributeProtectSet* TableHost::GetPropertySet(int32_t id) const {
    return madeOnce(stats_, id, [&]() -> std::optional<Korvane::AttributeProtectSet> {
        const PropertyData* property = id != 0 ? propertyRow(id) : nullptr;
        if (!property) return {};
        // The client's rows are unpacked when they are loaded; the server's stand as they were written.
        std::vector<IntPair> entries = property->mAttributeSet;
        std::ranges::transform(property->pList, std::back_inserter(entries), UnpackStat);
        Korvane::AttributeProtectSet stats;
        for (const IntPair& one : entries) stats.SetAttributeValue(Korvane::PropertyType(one.first), one.second);
        return stats;
    });
}

const Korvane::KorSkillData* TableHost::Keep(Korvane::KorSkillData skill) const {
    return &keptSkills_.emplace_back(std::move(skill));
}

const Korvane::KorAbilityData* TableHost::Keep(Korvane::KorAbilityData ability) const {
    return &keptAbilities_.emplace_back(ability);
}

}  // namespace game
