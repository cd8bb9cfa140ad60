#include "sample/server/battle/battle_tables.h"

#include "battle/engine/api.h"
#include "battle/engine/core/effect_ids.h"
#include "content/prepare.h"
#include "sample/server/design_rows.h"
#include "schema/lineup_rules.h"
#include "schema/tables/battle_rows.wire.h"
#include "schema/tables/hero_rows.wire.h"
#include "schema/tables/skill_rows.wire.h"

namespace sample {

namespace {

constexpr int rankRow(int id, int level) { return id * 100 + level; }

bool takeModel(int id, Korvane::KorSoldier& out) {
    const auto* model = row<game::ModelData>(id);
    if (!model) return false;
    game::SetModel(out, id);
    out.attackRange = model->attackRange;
    out.moveRange = model->moveRange;
    out.careerRace.add(Korvane::CareerRace(model->career));
    for (const int race : numbers(model->race)) out.careerRace.add(Korvane::CareerRace(race));
    return true;
}

// Whatever the defence, an attack does a tenth.
void setLeastAttack(Korvane::KorSoldier& out) {
    constexpr auto attack = Korvane::PropertyType::PhysicalAttack;
    out.protectPropertySet.SetAttributeValue(attack, out.propertySet.GetAttributeValue(attack) / 10);
}

// With its lists read from its cells, as the rule of lineups wants it.
template <class Row> const Row* preparedRow(int id) {
    static const auto all = [] {
        std::map<int, Row> byId;
        for (Row one : rows<Row>()) {
            game::Preparation::run(Row::wireType, &one);
            byId.emplace(one.id, std::move(one));
        }
        return byId;
    }();
    const auto found = all.find(id);
    return found == all.end() ? nullptr : &found->second;
}

game::LineupRows lineupAt(int id, int level) {
    const auto* lineup = preparedRow<game::LineupData>(id);
    if (!lineup) return {};
    return {lineup, preparedRow<game::LineupPropertyData>(rankRow(id, std::min(level, lineup->maxLevel)))};
}

}  // namespace

const game::BuffData* BattleTables::buffRow(int id) const { return row<game::BuffData>(id); }
const game::PropertyData* BattleTables::propertyRow(int id) const { return row<game::PropertyData>(id); }

std::optional<Korvane::KorSkillData> BattleTables::makeSkill(int id, int level) const {
    const auto* skill = row<game::SkillData>(id);
    if (!skill) return {};
    return game::GetKorSkillData(*skill, row<game::SkillRankData>(rankRow(id, std::max(level, 1))));
}

void BattleTables::addStats(int property, Korvane::KorSoldier& out, int percent) const {
    const Korvane::AttributeProtectSet* stats = GetPropertySet(property);
    if (!stats) return;
    stats->keys().each([&](Korvane::PropertyType kind) {
        out.propertySet.AddAttributeValue(kind, Korvane::percent(stats->GetAttributeValue(kind), percent));
    });
}

void BattleTables::addAbility(int id, int level, Korvane::KorSoldier& out) const {
    const auto* ability = row<game::AbilityData>(id);
    const auto* rank = row<game::AbilityRankData>(rankRow(id, level));
    if (!ability || !rank) return;
    const auto type = Korvane::AbilityType(ability->abilityType);
    if (type == Korvane::AbilityType::Property) addStats(rank->propertyParam, out);
    if (game::IsOwnAbility(type, out.soldierType)) out.abilitys.add(Keep(game::GetAbilityData(*ability, level, rank)));
}

bool BattleTables::GetSoldier(int32_t mobID, int32_t, Korvane::KorSoldier& out) const {
    const auto* mob = row<game::MobData>(mobID);
    out.soldierType = Korvane::SoldierType::mob;
    if (!mob || !takeModel(mob->modelID, out)) return false;
    out.configID = mobID;
    if (mob->boss != 0)
        out.soldierFlag |= int(mob->boss == 1 ? Korvane::KorSoldierFlag::boss : Korvane::KorSoldierFlag::elite);
    if (mob->summon != 0) out.soldierFlag |= int(Korvane::KorSoldierFlag::summon);
    addStats(mob->propertyId, out);
    for (const auto& [ability, level] : amounts(mob->abilitys)) addAbility(ability, level, out);
    for (const auto& [skill, level] : amounts(mob->skills))
        if (const Korvane::KorSkillData* card = GetSkill(skill, level)) out.skills.add(card);
    setLeastAttack(out);
    return true;
}

bool BattleTables::makeHero(const NFMsg::MsgPartner& hero, const Side& side, Korvane::KorSoldier& out) const {
    const auto* kind = row<game::PartnerData>(hero.configID);
    const auto* skin = row<game::PartnerClothesData>(hero.cloth);
    if (!kind || !takeModel(skin ? skin->modelID : kind->modelID, out)) return false;
    out.configID = hero.configID;
    out.clothesID = hero.cloth;
    addStats(kind->propertyID, out);
    addStats(kind->levelProperty, out, std::max(hero.level % 1000 - 1, 0));
    const std::vector<int> ofStars = numbers(kind->starProperty);
    for (int star = 0; star < std::min<int>(hero.star, int(ofStars.size())); ++star)
        addStats(ofStars[std::size_t(star)], out);
    if (skin) addStats(skin->propertyID, out);
    for (const NFMsg::MsgAbility& ability : hero.ability) addAbility(ability.configID, ability.level, out);
    for (const int skill : numbers(kind->skills)) {
        const Korvane::KorSkillData* card = GetSkill(skill, side.heroCards.of(skill));
        if (card && game::IsHeroCard(card->skillType)) out.skills.add(card);
    }
    setLeastAttack(out);
    return true;
}

void BattleTables::addSide(Korvane::KorCombat& combat, const Side& side) const {
    Korvane::KorTeam& team = combat.AddTeam(side.id, combat.teamList.empty());
    game::SetCombatParamSet(team, rows<game::CombatParamData>().back());
    Korvane::KorPlayer& player = combat.AddPlayer(team, side.id, side.name);
    player.headID = side.head;
    player.offline = side.offline;
    for (const Fighter& fighter : side.fighters) {
        Korvane::KorSoldier& soldier = combat.NewSoldier(player);
        if (!(fighter.mob != 0 ? GetSoldier(fighter.mob, 1, soldier) : makeHero(fighter.hero, side, soldier))) continue;
        // The same hero may stand on both sides, and a mode's own may have no id.
        const auto isTaken = [&combat](std::int64_t id) {
            return id == 0 || std::ranges::any_of(combat.teamList, [id](const Korvane::KorTeam* one) {
                       return std::ranges::count(one->player[0]->soldiers, id, &Korvane::KorSoldier::soldierID) > 0;
                   });
        };
        for (soldier.soldierID = fighter.hero.id; isTaken(soldier.soldierID);) soldier.soldierID += 500000;
        soldier.combatPos = fighter.mob != 0 ? fighter.cell : game::FormationPosOn(combat, fighter.cell);
        soldier.initHpRate = fighter.hpShare;
        for (const int property : fighter.properties) addStats(property, soldier);
        for (const NFMsg::RuneProperty& one : fighter.runes)
            soldier.propertySet.AddAttributeValue(Korvane::PropertyType(one.property), one.value);
        player.soldiers.add(&soldier);
    }
    for (const int skill : side.cards)
        if (const Korvane::KorSkillData* card = GetSkill(skill, 1)) team.skills.add(card);
    for (const int buff : side.buffs) game::AddStartingBuff(team, buff);
}

void BattleTables::addLineups(const Side& side, Korvane::KorTeam& own, Korvane::KorTeam& other) const {
    game::SetLineUp([&side](int id) { return lineupAt(id, side.lineups.of(id)); }, own, other);
}

}  // namespace sample
