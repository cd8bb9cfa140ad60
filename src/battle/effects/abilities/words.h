// What abilities ask about fighters, cells, damages and lists.
#pragma once
#include <algorithm>
#include <functional>
#include <utility>

#include "battle/engine/search.h"

namespace Korvane {

// ---- Fighters

inline bool isDead(const KorSoldier* s) { return s->IsDie(); }
inline bool isHurt(KorSoldier* s) { return s->hp < s->MaxHp(); }
inline bool isSummon(const KorSoldier* s) { return s->HasSoldierFlag(KorSoldierFlag::summon); }
inline bool isOriginal(const KorSoldier* s) { return !s->IsCalled(); }  // neither summon nor clone
inline bool isFlameDemon(const KorSoldier* s) { return s->HasSoldierFlag(KorSoldierFlag::yanmo); }
inline bool isPoisoned(const KorSoldier* s) { return s->HasBuff(BuffType::ZhongDu); }
inline bool isAfflicted(const KorSoldier* s) { return s->HasNegativeBuff(); }
inline bool isReadyToAttack(KorSoldier* s) { return s->CanGoTurn() && s->FindAttackTarget(); }
inline bool standsOn(const KorSoldier* s, KorMapGirdType terrain) {
    return s->cell() && s->cell()->gridType == terrain;
}
inline int32_t lostPercent(KorSoldier* s) { return ratio(int64_t{s->MaxHp() - s->hp} * 100, s->MaxHp()); }

// Of the career or race that a parameter names. For the first 0 names all, for the second nobody.
inline bool fitsRace(const KorSoldier* s, int32_t race) { return race == 0 || s->IsCareerRace(CareerRace{race}); }
inline bool isFavoured(const KorSoldier* s, int32_t race) { return race != 0 && fitsRace(s, race); }

inline auto ofRace(CareerRace race) {
    return [=](const KorSoldier* s) { return s->IsCareerRace(race); };
}
inline auto fittingRace(int32_t race) {
    return [=](const KorSoldier* s) { return fitsRace(s, race); };
}
inline auto holding(BuffType type) {
    return [=](const KorSoldier* s) { return s->HasBuff(type); };
}

// ---- Buffs

inline bool isStatus(const KorBuffImpact* buff) { return IsYiChangBuffType(buff->buffType()); }
inline bool isFull(const KorBuffImpact* buff) { return buff && buff->Overlying() == buff->MaxOverlying(); }
// A fighter's first buff of a type, as its class: quicker than a search by class.
template <class T> T* buffOf(const KorSoldier* s, BuffType type) { return dynamic_cast<T*>(s->GetBuffImpact(type)); }

// ---- Cells

inline bool isEmpty(const KorMapGird* cell) { return cell->IsEmpty(); }
inline bool hasTerrain(const KorMapGird* cell) { return cell->gridType != KorMapGirdType::none; }
inline auto covered(KorMapGirdType terrain) {
    return [=](const KorMapGird* cell) { return cell->gridType == terrain; };
}

// ---- Damages

// A hit of a single attack, whoever set that off.
inline bool isAttack(const KorDamage& wd) { return wd.HasFlag(KorDamageFlag2::normalAttack); }
// The hit of an attack with no card, ability or buff behind it.
inline bool isPlainAttack(const KorDamage& wd) { return wd.HasFlag(KorDamageFlag2::putongAttack); }
inline bool isMagic(const KorDamage& wd) { return wd.HasFlag(KorDamageFlag::magic); }
inline bool isThrownBack(const KorDamage& wd) { return wd.HasFlag(KorDamageFlag::fanshang); }
inline bool isFrom(const KorDamage& wd, CareerRace race) { return wd.attacker && wd.attacker->IsCareerRace(race); }
inline DamageAction flagged(KorDamageFlag flag) {
    return [=](KorDamage& wd) { wd.SetFlag(flag); };
}

// ---- Lists

// What a search found, without those that fail a test.
template <class T, class Test> List<T> only(List<T> list, Test test) {
    list.removeIf([&](T item) { return !test(item); });
    return list;
}
template <class T> List<T> without(List<T> list, T item) {
    list.remove(item);
    return list;
}
template <class Range, class Test> bool anyOf(const Range& range, Test test) {
    return std::any_of(range.begin(), range.end(), test);
}
// The strongest in attack, pure damage included; the first of equals.
inline KorSoldier* strongestOf(const Soldiers& list) {
    return GetBestSoldierByProperty(list, PropertyType::PhysicalAttack, true, {.includeChunCui = true});
}

// ---- Parameters

constexpr SkillNature natureOf(int32_t id) { return id >= 1 && id <= 3 ? SkillNature{id} : SkillNature::normal; }
// Whether a count has reached a multiple of a configured period. With the period 0 it never does.
constexpr bool isMultiple(int32_t count, int64_t period) { return period != 0 && count % period == 0; }

}  // namespace Korvane
