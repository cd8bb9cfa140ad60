/*
 * Works out a fighter's stats from everything that gives to them, and keeps its HP cap, shield and
 * ranges within the limits those stats set. A full stat is read from sums that are rebuilt once
 * they are stale, and effects that calculate their answer are asked on top at each reading. Action
 * buffs, cards in play and terrain stay outside the sums and are added last. Asking for just a
 * part of a stat goes past the sums and collects it directly. Shield, cap and range changes write
 * records so that the host learns of them.
 */
#include <algorithm>

#include "battle/engine/combat.h"
#include "battle/engine/rules.h"

namespace Korvane {

// ---- Stats. A hit asks for dozens of them, and effects change them rarely: so what effects give is added up after a
// change, and each effect is asked only for what it works out itself.

// What an action, a card in play and the terrain give: mostly nothing.
int32_t KorSoldier::momentary(PropertyType type) {
    int32_t total = 0;
    auto add = [&](KorImpact* e) { total = wrapAdd(total, e->stat(this, type, SoldierPropertyType::all)); };
    for (KorBuffImpact* b : actionBuffImps) add(b);
    for (KorSkillImpact* s : skillPropertyImps) add(s);
    // An eye cell gives its stats only to a fighter with an attack range of 1.
    bool reached = under && (under->gridType != KorMapGirdType::eye || AttackRange == 1);
    return reached ? wrapAdd(total, under->GetProperty(type, side())) : total;
}

// The part is a set of bits: original covers own values, side and abilities, ex covers buffs and
// the momentary givers. With both set, both are added.
int32_t KorSoldier::partOf(PropertyType type, SoldierPropertyType part) {
    int32_t asked = static_cast<int32_t>(part), total = 0;
    if (asked & static_cast<int32_t>(SoldierPropertyType::original)) {
        total = wrapAdd(propertySet.GetAttributeValue(type), side()->GetProperty(this, type));
        if (AbilityEffect()) total = wrapAdd(total, abilityImps.stat(this, type, part));
    }
    if (asked & static_cast<int32_t>(SoldierPropertyType::ex)) {
        total = wrapAdd(total, buffImps.stat(this, type, SoldierPropertyType::all));
        total = wrapAdd(total, momentary(type));
    }
    return total;
}

// The rate is in ten-thousandths of the value: 200 at 1500 gives 230. MaxHp and Speed may drop to
// 0 or below, the others stay at 1 or more.
static int32_t withRate(PropertyType type, int32_t value, int32_t rate) {
    if (rate != 0) value = wrapAdd(value, points(rate, value));
    return type == PropertyType::MaxHp || type == PropertyType::Speed ? value : std::max(1, value);
}

void StatSums::scale(size_t at) {
    PropertyType type = scaledTypes[at];
    scaled[at] = withRate(type, sums.GetAttributeValue(type), sums.GetAttributeValue(rateOf(type)));
}

// Adjusts the sums without a rebuild. A scaled stat must be renewed when its rate changes too, not
// just its value, or the stored result would go out of date.
void StatSums::shiftCurrent(const AttributeProtectSet& set, int32_t times) {
    sums.AddAttributeProtectSet(set, times);
    set.keys().each([&](PropertyType type) {
        for (size_t i = 0; i < scaledTypes.size(); ++i)
            if (type == scaledTypes[i] || type == rateOf(scaledTypes[i])) scale(i);
    });
}

void KorSoldier::addUpStats() {
    answering.clear();
    stats.asked = {};
    stats.sums.Clear();
    stats.sums.AddAttributeProtectSet(propertySet);
    auto add = [this](const KorImpact* e) { e->propertySet.addTo(stats.sums); };
    auto ask = [this](KorImpact* e) {
        answering.add(e);
        stats.asked.add(e->impactClass->workedOut);
        // These types are answered afresh by stat(), so the fixed amount that add() has just put
        // in is taken out again. A fixed 50 would otherwise count twice, which is also why add()
        // must have run first.
        e->impactClass->workedOut.each([&](PropertyType type) {
            stats.sums.AddAttributeValue(type, wrapSub(0, e->propertySet.GetAttributeValue(type)));
        });
    };
    if (AbilityEffect()) {
        for (const KorAbilityImpact* a : abilityImps) add(a);
        abilityImps.eachCaring<&KorImpact::GetProperty>(ask);
    }
    for (const KorBuffImpact* b : buffImps) add(b);
    buffImps.eachCaring<&KorImpact::GetProperty>(ask);
    winTeam->eachGiver(this, [&](KorBuffImpact* b) {
        add(b);
        if (!b->impactClass->workedOut.empty()) ask(b);
    });
    stats.sums.AddAttributeProtectSet(winTeam->teamPropertySet);
    // Only the types are noted here, not the amounts, which momentary() fetches at each reading. A
    // card in play may give anything, so it marks all types.
    for (const KorBuffImpact* b : actionBuffImps) stats.ask(b->given());
    if (under) stats.ask(under->propertySet.keys());
    if (!skillPropertyImps.empty()) stats.asked = PropertyTypes::all();
    stats.stale = false;
    // Has to be last, because scaling needs the finished sums of both value and rate.
    for (size_t i = 0; i < StatSums::scaledTypes.size(); ++i) stats.scale(i);
}

[[gnu::noinline]] int32_t KorSoldier::wholeAnew(PropertyType type) {
    if (stats.stale) addUpStats();
    int32_t total = stats.sums.GetAttributeValue(type);
    // The set of asked types spares the loop for stats that no effect works out.
    if (stats.asked.has(type))
        for (int32_t i = 0; i < answering.size(); ++i)
            if (answering[i]->impactClass->workedOut.has(type))
                total = wrapAdd(total, answering[i]->stat(this, type, SoldierPropertyType::all));
    return wrapAdd(total, momentary(type));
}

int32_t KorSoldier::GetPartProperty(PropertyType type, SoldierPropertyType part) {
    return part == SoldierPropertyType::all ? whole(type) : partOf(type, part);
}

int32_t KorSoldier::anyProperty(PropertyType type, SoldierPropertyType part) {
    // Both tables must name the same rate for a stat, or the stored and the freshly scaled results
    // would differ.
    static_assert(std::all_of(StatSums::scaledTypes.begin(), StatSums::scaledTypes.end(),
                              [](PropertyType t) { return GetRateKorAttribute(t) == StatSums::rateOf(t); }));
    return GetRateKorAttribute(type) == PropertyType::None ? GetPartProperty(type, part) : scaledProperty(type, part);
}

int32_t KorSoldier::scaledProperty(PropertyType type, SoldierPropertyType part) {
    return withRate(type, GetPartProperty(type, part), GetPartProperty(StatSums::rateOf(type), part));
}

// In ten-thousandths: 450 of 600 HP gives 7500. The product is formed in 64 bits so that it can't
// overflow.
int32_t KorSoldier::HpPercent() { return ratio(int64_t{hp} * 10000, MaxHp()); }

// hpCap is what is taken off MaxHp, not the limit itself. With MaxHp 1000 and a cap of 300 the
// full HP is 700, so 850 HP drops to 700 and 150 is recorded as lost. A negative value gives room
// back without healing.
void KorSoldier::SetHpCap(int32_t value, KorSoldier* attacker, KorBaseInfo& info) {
    if (value == 0) return;
    hpCap = std::max(0, std::min(MaxHp(), wrapAdd(hpCap, value)));
    KorDamage& cap = info.add(this, attacker);
    cap.hp = value;
    cap.SetFlag(KorDamageFlag2::shangzhi);
    if (hp <= fullHp()) return;
    KorDamage& lost = info.add(this);
    lost.hp = hp - fullHp();
    lost.SetFlag(KorDamageFlag2::shangzhi2);
    hp = fullHp();
}

int32_t KorSoldier::fullHp() { return std::max(0, wrapSub(MaxHp(), hpCap)); }

// Sets the shield exactly, with no recovery rate and no listeners, and writes into the caller's
// record.
void KorSoldier::SetSp(int32_t value, KorDamage& wd) {
    sp = std::max(0, std::min(MaxHp(), value));
    wd.hp = sp;
    wd.SetFlag(KorDamageFlag2::hudunzhi);
}

// Returns null when the value is 0 or the calls are nested too deep, so the result must be checked
// before use.
KorDamage* KorSoldier::AddSP(int32_t value, KorBaseInfo& info, bool isNormalAttack, DamageAction action) {
    Level level(guard());
    if (value == 0 || !level) return nullptr;
    ShieldChange change{this, value, info, isNormalAttack};
    combat().raise<&KorImpact::actionBeforeAddSP>(change);
    // Gains alone are scaled: 200 at 2500 becomes 250, while -200 stays -200.
    if (value > 0) value = std::max(1, wrapAdd(value, points(value, GetProperty(PropertyType::HuDunHuiFuRate))));

    int32_t most = MaxHp();
    if (const KorAbilityImpact* a = GetAbilityImpact(AbilityType::HuaDunSix); a && a->cfg(countParam) > 0)
        most = percent(most, a->cfg(countParam));
    sp = std::max(0, std::min(most, wrapAdd(sp, value)));

    KorDamage& wd = info.make(this);
    // The record holds the new total, whereas change.value below tells the scaled amount, before
    // the limit was applied.
    wd.hp = sp;
    wd.SetFlag(KorDamageFlag2::hudunzhi);
    if (action) action(wd);
    if (isNormalAttack) wd.SetFlag(KorDamageFlag2::normalAttack);
    info.append(wd);
    change.value = value;
    OnSPChange(change);
    return &wd;
}

void KorSoldier::PerformPropertyChange(KorPropertyType type, int32_t value, List<KorPropertyChange>& changes) {
    // The given value is ignored for the attack range, which is worked out anew, so callers may
    // pass 0.
    if (type == KorPropertyType::attackRange) value = GetFinalAttackRange();
    if (type == KorPropertyType::maxHP) propertySet.SetAttributeValue(PropertyType::MaxHp, value);
    if (type == KorPropertyType::changeModel) ChangeModel += value;
    changes.add({type, value});
}

// ---- Ranges

int32_t KorSoldier::GetAddAttackRange() const {
    return AbilityEffect() ? abilityImps.sum<&KorImpact::GetAddAttackRange>() : 0;
}

int32_t KorSoldier::GetAddMoveRange() const {
    return AbilityEffect() ? abilityImps.sum<&KorImpact::GetAddMoveRange>() : 0;
}

// Doesn't just answer: it also stores the result in AttackRange, built from the base attackRange.
int32_t KorSoldier::GetFinalAttackRange() {
    int32_t add = GetAddAttackRange();
    if (HasSoldierFlag(KorSoldierFlag::qiangnu)) {
        // Crossbows reach as far as the side's crossbow card says.
        for (KorSoldier* s : side()->soldiers) {
            // Both breaks together make the first holder's first QiangNu card the only one that
            // counts.
            if (!s->GetSkillImpact(SkillType::QiangNu)) continue;
            for (const KorSkillData* data : s->skills)
                if (data->skillType == SkillType::QiangNu) {
                    add = wrapAdd(add, data->paramSet.GetAttributeValue(intParam));
                    break;
                }
            break;
        }
    }
    if (const KorMapGird* cell = this->cell()) add = wrapAdd(add, cell->GetAddAttackRange(this));
    return AttackRange = wrapAdd(attackRange, add);
}

void KorSoldier::RefreshAttackRange(KorBaseInfo& info) {
    // A base range of 1 or less isn't refreshed, so a melee fighter gains no reach from cells or
    // abilities here.
    if (attackRange <= 1) return;
    // Must be read first, since the next call overwrites AttackRange. A record is written only if
    // the range really changed.
    int32_t before = AttackRange;
    if (GetFinalAttackRange() != before)
        PerformPropertyChange(KorPropertyType::attackRange, 0, info.add(this).changes());
}

void KorSoldier::RefreshAttackMoveRange(KorBaseInfo& info) {
    RefreshAttackRange(info);
    // The move range is simply replaced, without a record.
    MoveRange = wrapAdd(moveRange, GetAddMoveRange());
}

}  // namespace Korvane
