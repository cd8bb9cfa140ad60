/*
 * Turns the short words used by abilities into calls on the battle, the holder `soldier`, its side
 * and its player. Typically a search yields a list of fighters, act() opens an action with a
 * record of its own, and hits, heals and buffs then fill damage records within it. Little state is
 * kept here: the round counter and the mark of a finished transformation live in the run-time
 * parameters, while cfg() reads the configured values under the same parameter names.
 */
#include "battle/effects/abilities/passive_ability.h"

namespace Korvane {

int32_t PassiveAbility::stacksOf(int32_t buffID) const {
    const KorBuffImpact* held = soldier->GetBuffImpactByConifg(buffID);
    return held ? held->Overlying() : 0;
}

// Without the bond it is 0, so the configured wait stands unchanged.
int32_t PassiveAbility::dragonBond() const {
    const KorBuffImpact* bond = side()->GetBuffImpact(BuffType::LongJiBan);
    return bond ? bond->cfg(rateParam) : 0;
}

KorDamage* PassiveAbility::transformWhenDue(KorBaseInfo& info) {
    // The order matters: a dead or already transformed holder returns before the counter moves.
    // With intParam 5 and a bond of 2 the limit is 3, so the first two calls answer null and the
    // third goes on.
    if (soldier->IsDie() || run(countParam) > 0 || ++run(intParam) < cfg(intParam) - dragonBond()) return nullptr;
    run(intParam) = 0;
    // Blocks further counting until the parameters are cleared, as OnRevert() does.
    run(countParam) = 1;
    // The record is already part of `info`; the caller only fills in the rest of the change.
    KorDamage& change = info.add(soldier);
    change.SetFlag(KorDamageFlag::bianshen);
    return &change;
}

// ---- Searches

Soldiers PassiveAbility::enemiesAround(const KorSoldier* centre, int32_t range, bool invisibleToo) const {
    // The centre gives only the position. Who counts as an enemy is judged from the holder, even
    // when the centre is an enemy itself.
    return combat().GetSoldierCamp(soldier, centre->PosRow(), centre->PosCol(), range, SoldierCamp::enemy,
                                   invisibleToo);
}

Soldiers PassiveAbility::preyAround(const KorSoldier* centre, int32_t range) const {
    return combat().GetSoldierCamp(soldier, centre->PosRow(), centre->PosCol(), range, soldier->AttackSoldierCamp());
}

Soldiers PassiveAbility::lineAhead(SoldierCamp camp, int32_t range) const {
    return combat().GetSoldiersByLine(soldier, soldier->PosRow(), soldier->PosCol(), soldier->dir, camp, range);
}

Soldiers PassiveAbility::fanAhead(int32_t range) const {
    return combat().FindSoldierByShanXing(soldier, soldier->PosRow(), soldier->PosCol(), soldier->AttackSoldierCamp(),
                                          soldier->dir, range, true);
}

Soldiers PassiveAbility::everybody() const {
    Soldiers all = side()->findable();
    all.addAll(side()->enemy()->findable());
    return all;
}

Soldiers PassiveAbility::patients(Soldiers among) const {
    // Those who need no healing are dropped first, so the fallback for a list without hurt
    // fighters never brings them back.
    return preferring(only(std::move(among), std::mem_fn(&KorSoldier::needsHealing)), isHurt);
}

KorSoldier* PassiveAbility::allyAhead() const {
    // The holder is taken out so that it can't be its own answer; the first one left is the
    // nearest.
    Soldiers line = without(lineAhead(SoldierCamp::team, 99), soldier);
    return line.empty() ? nullptr : line[0];
}

KorSoldier* PassiveAbility::ownTarget() const {
    KorSoldier* last = soldier->curTargerSoldier;
    return soldier->CanAttackTargetSoldier(last) ? last : soldier->FindAttackTarget();
}

Cells PassiveAbility::cellsAround(int32_t range) const {
    return combat().GetMapGirdRange(soldier->PosRow(), soldier->PosCol(), range);
}

int32_t PassiveAbility::countTerrain(KorMapGirdType terrain, int32_t range, const KorSoldier* centre) const {
    if (!centre) centre = soldier;
    int32_t n = 0;
    eachCell(combat(), {combat(), centre->PosRow(), centre->PosCol(), range},
             [&](const KorMapGird* cell) { n += cell->gridType == terrain; });
    return n;
}

bool PassiveAbility::IsProbabilityWithJiLi() const {
    const KorBuffImpact* spur = soldier->GetBuffImpact(BuffType::JiLi);
    // Adds a share of the buff's chance: a help value of 50 and a buff of 20 add 10 points, so an
    // own chance of 30 becomes 40.
    int32_t more = spur ? percent(cfg(probabilityHelpParam), spur->cfg(probabilityParam)) : 0;
    return IsProbabilityParam(sum(probabilityParam) + more);
}

// ---- Records

KorBaseInfo& PassiveAbility::act(KorBaseInfo& info, KorSoldier* target, int32_t pos) {
    // What is written to the answered record belongs to the new action, not directly to the
    // caller's `info`.
    return info.act<KorActionAbility>(soldier, target, this, pos).info;
}

KorActionAbility& PassiveAbility::prepare(const KorBaseInfo& info, KorSoldier* target) {
    return info.prepare<KorActionAbility>(soldier, target, this);
}

// ---- Hits and HP

KorDamage& PassiveAbility::strike(KorSoldier* target, KorBaseInfo& info, DamageAction mark) {
    return soldier->PerformHurtAttack(target, info, {.ability = this, .onDamage = mark});
}

void PassiveAbility::strikeAll(const Soldiers& targets, KorBaseInfo& info, DamageAction mark) {
    soldier->PerformHurtAttacks(targets, info, {.ability = this, .onDamage = mark});
}

void PassiveAbility::attackByName(KorSoldier* target, KorBaseInfo& info, int32_t count) {
    // The attack may not come about; then there is no action to show the name on.
    if (KorActionAbility* action = soldier->PerformOnceAbilityAttack(target, this, info, {.count = count}))
        FloatAbility(action->info);
}

void PassiveAbility::attackOnce(KorSoldier* attacker, KorBaseInfo& info, int32_t rate) {
    attacker->PerformOnceAttack(attacker->FindAttackTarget(), info, {.rate = rate});
}

void PassiveAbility::hurt(KorSoldier* target, int32_t amount, KorBaseInfo& info, DamageAction mark, DamageOrder order) {
    KorDamage& wd = info.make(target, soldier);
    wd.hp = amount;
    // Runs after the amount is set and before the damage lands, so a mark can still change both
    // amount and flags.
    if (mark) mark(wd);
    target->OnDamage(wd, info, order);
}

KorDamage& PassiveAbility::recover(int32_t amount, KorBaseInfo& info) {
    // heal() starts from the holder, so the name is taken off again through the mark.
    return heal(soldier, amount, info, [](KorDamage& wd) { wd.attacker = nullptr; });
}

KorDamage& PassiveAbility::bloodPrice(int32_t rate, const KorBaseInfo& info) const {
    KorDamage& price = info.make(soldier);
    // Measured by current HP, not the maximum: 250 HP left at a rate of 20 cost 50.
    price.hp = percent(soldier->hp, rate);
    price.SetFlag(KorDamageFlag::suming);
    price.SetFlag(KorDamageFlag2::ignoreSP);
    return price;
}

// ---- Buffs

void PassiveAbility::giveAll(const Soldiers& targets, int32_t buffID, KorBaseInfo& info, GiveFlag how) {
    for (KorSoldier* s : targets) give(s, buffID, info, how);
}

void PassiveAbility::gainInto(KorDamage& wd, int32_t buffID, KorBaseInfo& info, GiveFlag how, int32_t count) {
    // Only NoCreator and NoCause count here. `how` itself isn't passed on, so any other flag has
    // no effect.
    soldier->AddBuff(how & NoCreator ? nullptr : soldier, buffID, count, &wd, how & NoCause ? nullptr : this, info);
}

void PassiveAbility::cleanse(KorSoldier* target, KorSoldier* by, KorBaseInfo& info, int32_t count) {
    // Mind the order: the one who cleanses comes first here, but second in cleanse().
    combat().ClearNegativeBuff(by, target, info, count, nullptr);
}

void PassiveAbility::banishSpirit(KorSoldier* target, KorBaseInfo& info) {
    // Tested before the record is added, so a fighter without a spirit body leaves no empty entry.
    // Both removals below share one record.
    if (!target->IsLingTi()) return;
    KorDamage& wd = info.add(target, soldier);
    for (BuffType type : {BuffType::SiGe, BuffType::WangQu}) target->RemoveBuff(type, wd, this, info);
}

void PassiveAbility::takeStats(int32_t statSet) {
    propertySet.SetAttributeProtectSet(combat().host.GetPropertySet(statSet));
}

// ---- The grid

KorActionMove* PassiveAbility::shift(KorSoldier* s, int32_t pos, KorMoveFlag flag, KorBaseInfo& info) {
    return s->PerformMove(pos, flag, {}, info, soldier);
}

void PassiveAbility::lay(KorMapGird* cell, KorMapGirdType terrain, int32_t rounds, KorBaseInfo& info) {
    if (cell) combat().SetMapGrid(cell, terrain, soldier, info, rounds);
}

void PassiveAbility::clearTerrain(KorMapGird* cell, KorBaseInfo& info) {
    combat().SetMapGrid(cell, KorMapGirdType::none, nullptr, info);
}

KorSoldier* PassiveAbility::summon(int32_t mobID, int32_t pos, Soldiers& made) {
    KorSoldier* mob = combat().CreateSoldier(soldier, pos, mobID);
    // A refused mob is not added, so `made` never gets a null from here.
    return mob ? made.add(mob) : nullptr;
}

// ---- Cards

void PassiveAbility::handOut(int32_t cardID, KorBaseInfo& info) {
    // This card goes to the player, while handOutOwn() gives it to the holder.
    if (cardID != 0) player()->AddSkillImpactBySkill(cardID, info, 1, {KorSkillFlag::xiaohuiByUse});
}

KorSkillImpact* PassiveAbility::handOutOwn(int32_t cardID, KorBaseInfo& info) {
    return soldier->AddSkillImpactBySkill(cardID, info, {KorSkillFlag::xiaohuiByUse});
}

void PassiveAbility::handOutCopy(SkillType type, KorBaseInfo& info) {
    // Searched on the holder but handed to the player. The new card is built from the skill data
    // of the one found; if there is none, nothing happens.
    if (const KorSkillImpact* own = soldier->GetSkillImpact(type))
        player()->AddSkillImpactBySkill(*own->skillData, info, {KorSkillFlag::xiaohuiByUse});
}

}  // namespace Korvane
