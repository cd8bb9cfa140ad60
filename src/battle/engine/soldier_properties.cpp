#include <algorithm>

#include "battle/engine/combat.h"
#include "battle/engine/rules.h"

namespace Korvane {

// What an action, a card in play and the terrain give: mostly nothing.
inline bool KorSoldier::hasMomentary(PropertyType type) const {
    return !actionBuffImps.empty() || !skillPropertyImps.empty() || (under && under->propertySet.keys().has(type));
}

int32_t KorSoldier::momentary(PropertyType type) {
    int32_t total = 0;
    auto add = [&](KorImpact* e) { total = wrapAdd(total, e->stat(this, type, SoldierPropertyType::all)); };
    for (KorBuffImpact* b : actionBuffImps) add(b);
    for (KorSkillImpact* s : skillPropertyImps) add(s);
    bool reached = under && (under->gridType != KorMapGirdType::eye || AttackRange == 1);
    return reached ? wrapAdd(total, under->GetProperty(type, side())) : total;
}

int32_t KorSoldier::GetPartProperty(PropertyType type, SoldierPropertyType part) {
    int32_t asked = static_cast<int32_t>(part), total = 0;
    if (asked & static_cast<int32_t>(SoldierPropertyType::original)) {
        total = wrapAdd(propertySet.GetAttributeValue(type), side()->GetProperty(this, type));
        if (AbilityEffect()) total = wrapAdd(total, abilityImps.stat(this, type, part));
    }
    if (asked & static_cast<int32_t>(SoldierPropertyType::ex)) {
        total = wrapAdd(total, buffImps.stat(this, type, SoldierPropertyType::all));
        if (hasMomentary(type)) total = wrapAdd(total, momentary(type));
    }
    return total;
}

// Whether the sums tell all, as they mostly do.
inline bool KorSoldier::isSummed(PropertyType type) const {
    return static_cast<uint32_t>(type) < propertyTypeCount && !abilityImps.stats.asked.has(type) &&
           !buffImps.stats.asked.has(type) && !winTeam->gives(type) && !hasMomentary(type);
}

inline int32_t KorSoldier::summed(PropertyType type) const {
    int32_t total = wrapAdd(propertySet.GetAttributeValue(type), buffImps.stats.sums.GetAttributeValue(type));
    return AbilityEffect() ? wrapAdd(total, abilityImps.stats.sums.GetAttributeValue(type)) : total;
}

// A hit asks for dozens of stats, and few of them have a rate.
int32_t KorSoldier::GetProperty(PropertyType type, SoldierPropertyType part) {
    constexpr PropertyTypes scaled{PropertyType::MaxHp, PropertyType::PhysicalAttack, PropertyType::PhysicalDefense,
                                   PropertyType::MagicDefense, PropertyType::Speed};
    if (part == SoldierPropertyType::all && !scaled.has(type) && isSummed(type)) return summed(type);
    return scaledProperty(type, part);
}

int32_t KorSoldier::scaledProperty(PropertyType type, SoldierPropertyType part) {
    auto get = [&](PropertyType t) {
        return part == SoldierPropertyType::all && isSummed(t) ? summed(t) : GetPartProperty(t, part);
    };
    int32_t value = get(type);
    PropertyType rate = GetRateKorAttribute(type);
    if (rate == PropertyType::None) return value;
    value = wrapAdd(value, points(get(rate), value));
    return type == PropertyType::MaxHp || type == PropertyType::Speed ? value : std::max(1, value);
}

int32_t KorSoldier::HpPercent() { return ratio(int64_t{hp} * 10000, MaxHp()); }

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

void KorSoldier::SetSp(int32_t value, KorDamage& wd) {
    sp = std::max(0, std::min(MaxHp(), value));
    wd.hp = sp;
    wd.SetFlag(KorDamageFlag2::hudunzhi);
}

KorDamage* KorSoldier::AddSP(int32_t value, KorBaseInfo& info, bool isNormalAttack, DamageAction action) {
    Level level(guard());
    if (value == 0 || !level) return nullptr;
    ShieldChange change{this, value, info, isNormalAttack};
    combat().raise<&KorImpact::actionBeforeAddSP>(change);
    if (value > 0) value = std::max(1, wrapAdd(value, points(value, GetProperty(PropertyType::HuDunHuiFuRate))));

    int32_t most = MaxHp();
    if (const KorAbilityImpact* a = GetAbilityImpact(AbilityType::HuaDunSix); a && a->cfg(countParam) > 0)
        most = percent(most, a->cfg(countParam));
    sp = std::max(0, std::min(most, wrapAdd(sp, value)));

    KorDamage& wd = info.make(this);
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

int32_t KorSoldier::GetFinalAttackRange() {
    int32_t add = GetAddAttackRange();
    if (HasSoldierFlag(KorSoldierFlag::qiangnu)) {
        // Crossbows reach as far as the side's crossbow card says.
        for (KorSoldier* s : side()->soldiers) {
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
    if (attackRange <= 1) return;
    int32_t before = AttackRange;
    if (GetFinalAttackRange() != before)
        PerformPropertyChange(KorPropertyType::attackRange, 0, info.add(this).changes());
}

void KorSoldier::RefreshAttackMoveRange(KorBaseInfo& info) {
    RefreshAttackRange(info);
    MoveRange = wrapAdd(moveRange, GetAddMoveRange());
}

}  // namespace Korvane
