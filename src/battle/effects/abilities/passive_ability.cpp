#include "battle/effects/abilities/passive_ability.h"

namespace Korvane {

int32_t PassiveAbility::dragonBond() const {
    const KorBuffImpact* bond = side()->GetBuffImpact(BuffType::LongJiBan);
    return bond ? bond->cfg(rateParam) : 0;
}

// ---- Searches

Soldiers PassiveAbility::enemiesAround(const KorSoldier* centre, int32_t range, bool invisibleToo) const {
    return combat().GetSoldierCamp(soldier, centre->PosRow(), centre->PosCol(), range, SoldierCamp::enemy,
                                   invisibleToo);
}

Soldiers PassiveAbility::preyAround(const KorSoldier* centre, int32_t range) const {
    return combat().GetSoldierCamp(soldier, centre->PosRow(), centre->PosCol(), range, soldier->AttackSoldierCamp());
}

KorSoldier* PassiveAbility::randomEnemy(int32_t range) const { return pick(enemies(range)); }

KorSoldier* PassiveAbility::allyAhead() const {
    Soldiers line =
        combat().GetSoldiersByLine(soldier, soldier->PosRow(), soldier->PosCol(), soldier->dir, SoldierCamp::team, 99);
    line.remove(soldier);
    return line.empty() ? nullptr : line[0];
}

KorSoldier* PassiveAbility::ownTarget() const {
    KorSoldier* last = soldier->curTargerSoldier;
    return soldier->CanAttackTargetSoldier(last) ? last : soldier->FindAttackTarget();
}

Cells PassiveAbility::cellsAround(int32_t range) const {
    return combat().GetMapGirdRange(soldier->PosRow(), soldier->PosCol(), range);
}

int32_t PassiveAbility::countTerrain(KorMapGirdType terrain, const KorSoldier* centre, int32_t range) const {
    int32_t n = 0;
    eachCell(combat(), {combat(), centre->PosRow(), centre->PosCol(), range},
             [&](const KorMapGird* cell) { n += cell->gridType == terrain; });
    return n;
}

bool PassiveAbility::IsProbabilityWithJiLi() const {
    const KorBuffImpact* spur = soldier->GetBuffImpact(BuffType::JiLi);
    int32_t more = spur ? percent(cfg(probabilityHelpParam), spur->cfg(probabilityParam)) : 0;
    return IsProbabilityParam(wrapAdd(sum(probabilityParam), more));
}

// ---- Deeds

KorBaseInfo& PassiveAbility::act(KorBaseInfo& info, KorSoldier* target, int32_t pos) {
    return info.act<KorActionAbility>(soldier, target, this, pos).info;
}

KorDamage& PassiveAbility::strike(KorSoldier* target, KorBaseInfo& info, DamageAction mark) {
    return soldier->PerformHurtAttack(target, info, {.ability = this, .onDamage = mark});
}

void PassiveAbility::strikeAll(const Soldiers& targets, KorBaseInfo& info, DamageAction mark) {
    soldier->PerformHurtAttacks(targets, info, {.ability = this, .onDamage = mark});
}

void PassiveAbility::attackByName(KorSoldier* target, KorBaseInfo& info, int32_t count) {
    if (KorActionAbility* action = soldier->PerformOnceAbilityAttack(target, this, info, {.count = count}))
        FloatAbility(action->info);
}

KorDamage& PassiveAbility::hurt(KorSoldier* target, int32_t amount, KorBaseInfo& info, DamageAction mark) {
    KorDamage& wd = info.make(target, soldier);
    wd.hp = amount;
    if (mark) mark(wd);
    target->OnDamage(wd, info);
    return wd;
}

KorDamage& PassiveAbility::recover(int32_t amount, KorBaseInfo& info) {
    return heal(soldier, amount, info, [](KorDamage& wd) { wd.attacker = nullptr; });
}

void PassiveAbility::giveAll(const Soldiers& targets, int32_t buffID, KorBaseInfo& info, GiveFlag how) {
    for (KorSoldier* s : targets) give(s, buffID, info, how);
}

void PassiveAbility::cleanse(KorSoldier* target, KorSoldier* by, KorBaseInfo& info, int32_t count) {
    combat().ClearNegativeBuff(by, target, info, count, nullptr);
}

KorActionMove* PassiveAbility::shift(KorSoldier* s, int32_t pos, KorMoveFlag flag, KorBaseInfo& info) {
    return s->PerformMove(pos, flag, {}, info, soldier);
}

void PassiveAbility::lay(KorMapGird* cell, KorMapGirdType terrain, int32_t rounds, KorBaseInfo& info) {
    if (cell) combat().SetMapGrid(cell, terrain, soldier, info, rounds);
}

void PassiveAbility::clearTerrain(KorMapGird* cell, KorBaseInfo& info) {
    combat().SetMapGrid(cell, KorMapGirdType::none, nullptr, info);
}

void PassiveAbility::takeStats(int32_t statSet) {
    propertySet.Clear();
    propertySet.AddAttributeProtectSet(combat().host.GetPropertySet(statSet));
}

void PassiveAbility::handOutCopy(SkillType type, KorBaseInfo& info) {
    if (const KorSkillImpact* own = soldier->GetSkillImpact(type))
        player()->AddSkillImpactBySkill(*own->skillData, info, {KorSkillFlag::xiaohuiByUse});
}

}  // namespace Korvane
