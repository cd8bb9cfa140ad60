// How the computer picks a fighter for a card. Of equal candidates the first wins.
#include "battle/engine/search.h"

namespace Korvane {
namespace {

using enum PropertyType;

// The best one by a value, or null. `value(s)` may be empty: not a candidate.
template <class Value> KorSoldier* bestOne(const Soldiers& list, Value value) {
    // Null stands for nothing found yet, so an empty list, or one where every value is empty, ends
    // in null.
    KorSoldier* best = nullptr;
    int64_t most = 0;
    for (KorSoldier* s : list) {
        std::optional<int64_t> v = value(s);
        // Until somebody is held, any value is accepted, even a negative one, so the starting 0 in
        // `most` is never compared. With values 4, 9, 9 the second fighter is taken and the third
        // is passed over, because an equal value doesn't replace.
        if (!v || (best && *v <= most)) continue;
        best = s;
        most = *v;
    }
    return best;
}

// Like bestOne, but keeps all who share the top value, in list order. Callers use it as a first
// stage and let a second measure choose among the ties.
template <class Value> Soldiers bestOnes(const Soldiers& list, Value value) {
    // Must come before the next line, which reaches the battle through the first fighter.
    if (list.empty()) return {};
    Soldiers best = list[0]->combat().found<KorSoldier*>();
    int64_t most = 0;
    for (KorSoldier* s : list) {
        std::optional<int64_t> v = value(s);
        if (!v || (!best.empty() && *v < most)) continue;
        // A strictly higher value throws out everybody gathered so far; an equal one joins them.
        // Values 5, 7, 7, 3 go: 5 is added, 7 clears it, the second 7 joins, 3 is skipped, which
        // leaves two fighters.
        if (!best.empty() && *v > most) best.clear();
        best.add(s);
        most = *v;
    }
    return best;
}

// Both searches look only for the largest value, so a search for the lowest negates it: of 30 and
// 50, -30 beats -50. The 64-bit type lets even the smallest 32-bit value be negated without
// overflow.
int64_t directed(int64_t value, bool highest) { return highest ? value : -value; }

int64_t attack(KorSoldier* s, bool chunCui = true) {
    return wrapAdd(s->GetProperty(PhysicalAttack), chunCui ? s->GetProperty(ChunCuiDamage) : 0);
}

// The usual tie-breaker behind bestOnes: it always prefers the higher attack, ChunCuiDamage
// included, even when the first stage looked for the lowest of something. Null for an empty list.
KorSoldier* strongest(const Soldiers& list) {
    return bestOne(list, [](KorSoldier* s) { return attack(s); });
}

// Builds the measure that bestOne and bestOnes call for each fighter. The lambda captures by copy,
// `how` included, since it outlives this call's parameters.
auto byProperty(PropertyType type, bool highest, const PropertyChoice& how) {
    return [=](KorSoldier* s) -> std::optional<int64_t> {
        // Too long an attack range means no candidate at all rather than a low value, so a list of
        // nothing but such fighters gives null or an empty list.
        if (s->AttackRange > how.attackRange) return {};
        int32_t v = s->GetProperty(type);
        if (type == PhysicalAttack) {
            // The rate touches only the attack of `skilluser`, and it comes before ChunCuiDamage
            // is added, so that part stays unscaled. Swapping the two steps would change who wins.
            if (how.attackRate != 100 && s == how.skilluser) v = percent(v, how.attackRate);
            if (how.includeChunCui) v = wrapAdd(v, s->GetProperty(ChunCuiDamage, how.part));
        }
        return directed(v, highest);
    };
}

// Unlike byProperty this never answers empty: every fighter is a candidate, and the single pick is
// null only for an empty list.
auto byOriginal(PropertyType type, bool highest, bool chunCui) {
    return [=](KorSoldier* s) {
        int32_t v = s->GetProperty(type, SoldierPropertyType::original);
        if (type == PhysicalAttack && chunCui)
            v = wrapAdd(v, s->GetProperty(ChunCuiDamage, SoldierPropertyType::original));
        return directed(v, highest);
    };
}

int64_t propertyOf(KorSoldier* target, PropertyType type) {
    return type == PhysicalAttack ? attack(target) : target->GetProperty(type);
}

// Counts in a square that reaches `range` cells each way from the centre, so range 1 spans at most
// nine cells. The centre's own cell belongs to it, so the centre is counted too when it is one of
// the wanted.
int32_t around(const KorSoldier* centre, int32_t range, const OfCamp& wanted) {
    return countSoldiers(centre->combat(), {centre->combat(), centre->PosRow(), centre->PosCol(), range}, wanted);
}

}  // namespace

KorSoldier* GetBestSoldierByProperty(const Soldiers& list, PropertyType type, bool highest, PropertyChoice how) {
    return bestOne(list, byProperty(type, highest, how));
}

Soldiers GetBestSoldiersByProperty(const Soldiers& list, PropertyType type, bool highest, PropertyChoice how) {
    return bestOnes(list, byProperty(type, highest, how));
}

KorSoldier* GetBestSoldierByOriginalProperty(const Soldiers& list, PropertyType type, bool highest, bool chunCui) {
    return bestOne(list, byOriginal(type, highest, chunCui));
}

Soldiers GetBestSoldiersByOriginalProperty(const Soldiers& list, PropertyType type, bool highest, bool chunCui) {
    return bestOnes(list, byOriginal(type, highest, chunCui));
}

// Ranks by the number of entries in skillImps and nothing else.
Soldiers GetBestQualitySoldiers(const Soldiers& list) {
    return bestOnes(list, [](KorSoldier* s) { return s->skillImps.size(); });
}

KorSoldier* GetBestSoldierByHp(const Soldiers& list, bool highest, bool ignoreSummon) {
    // Only HP percent decides first; among equals the higher attack wins, whether the highest or
    // the lowest HP was asked for. If summons are ignored and the list holds nothing else, the
    // group is empty and the answer null.
    return strongest(bestOnes(list, [=](KorSoldier* s) -> std::optional<int64_t> {
        if (ignoreSummon && s->HasSoldierFlag(KorSoldierFlag::summon)) return {};
        return directed(s->HpPercent(), highest);
    }));
}

// Leaves summons out when they are not to be ignored: odd, but the rule.
KorSoldier* GetBestSoldierByHpAttack(const Soldiers& list, bool highest, bool summonsToo) {
    Soldiers group = bestOnes(list, [=](KorSoldier* s) -> std::optional<int64_t> {
        if (!summonsToo && s->HasSoldierFlag(KorSoldierFlag::summon)) return {};
        return directed(s->HpPercent(), highest);
    });
    // Here the tie-break follows `highest` too, unlike in GetBestSoldierByHp: a search for the
    // lowest HP ends with the lowest attack among equals.
    return bestOne(group, [highest](KorSoldier* s) { return directed(attack(s), highest); });
}

// The first in formation, whatever its HP.
KorSoldier* GetBestSoldierByHpByPos(Soldiers& list) {
    if (list.empty()) return nullptr;
    // Sorts the caller's own list, which is why it isn't const: the new order remains after the
    // call.
    sortBy(list[0]->combat(), list, [](KorSoldier* s) { return s->combatPos; });
    return list[0];
}

Soldiers GetBestSoldiersBySP(const Soldiers& list, bool highest) {
    return bestOnes(list, [highest](KorSoldier* s) { return directed(s->sp, highest); });
}

KorSoldier* GetSPHighest(const Soldiers& list) { return strongest(GetBestSoldiersBySP(list, true)); }

KorSoldier* GetBestSoldierByEnemyProperty(const Soldiers& list, PropertyType type, bool highest) {
    // The value measured belongs to the target, but the answer is the candidate that aims at it.
    // Candidates without a target drop out, and if several targets are equal, the candidates' own
    // attack decides.
    return strongest(bestOnes(list, [=](KorSoldier* s) -> std::optional<int64_t> {
        KorSoldier* target = s->FindAttackTarget();
        if (!target) return {};
        return directed(propertyOf(target, type), highest);
    }));
}

// Those with a marked target go before all others.
KorSoldier* GetBestSoldierByEnemyBestProperty(const Soldiers& list, PropertyType type, bool highest) {
    if (list.empty()) return nullptr;
    struct Aim {
        KorSoldier* s;
        KorSoldier* target;
    };
    KorCombat& c = list[0]->combat();
    // Each candidate is paired with its target once, so that the later steps can filter by target
    // and still answer a candidate.
    List<Aim> aims = c.found<Aim>();
    Soldiers marked = c.found<KorSoldier*>();
    for (KorSoldier* s : list) {
        KorSoldier* target = s->FindAttackTarget();
        if (!target || target->IsLingTi()) continue;
        aims.add({s, target});
        // A target that several candidates share is listed only once.
        if (target->HasBuff(BuffType::CiKeMark) && !marked.has(target)) marked.add(target);
    }
    // With any marked target, only the candidates aiming at the strongest marked one stay, and
    // `type` and `highest` play no part. Otherwise the target's property decides. Either way the
    // strongest of the remaining candidates is answered, or null if no pair was left.
    if (KorSoldier* most = strongest(marked))
        aims.removeIf([most](const Aim& a) { return a.target != most; });
    else
        keepBest(aims, [&](const Aim& a) { return directed(propertyOf(a.target, type), highest); });
    Soldiers group = c.found<KorSoldier*>();
    for (const Aim& a : aims) group.add(a.s);
    return strongest(group);
}

// The result runs parallel to `list`: entry i belongs to list[i], and fighters that nobody attacks
// have 0. GetBestSoldierByAttacker depends on that order.
List<int32_t> CountAttackers(const Soldiers& list) {
    if (list.empty()) return {};
    KorCombat& c = list[0]->combat();
    List<int32_t> attackers = c.found<int32_t>();
    for (int32_t i = 0; i < list.size(); ++i) attackers.add(0);
    eachNextAttack(c, [&](KorSoldier*, KorSoldier* now, KorSoldier* moved) {
        // Adds at most one per visit, even when the same fighter is both `now` and `moved`.
        for (int32_t i = 0; i < list.size(); ++i) attackers[i] += list[i] == now || list[i] == moved;
    });
    return attackers;
}

KorSoldier* GetBestSoldierByAttacker(const Soldiers& list) {
    List<int32_t> attackers = CountAttackers(list);
    int32_t at = 0;
    // The measure ignores its fighter and steps through the counts with `at`. This holds only
    // because bestOnes calls it exactly once for each fighter, in list order; a skipped or
    // repeated call would shift all later counts.
    return strongest(bestOnes(list, [&](KorSoldier*) { return attackers[at++]; }));
}

KorSoldier* AIGetBestSoldierByAttacker(const Soldiers& list) {
    if (list.empty()) return nullptr;
    KorCombat& c = list[0]->combat();
    Soldiers own = c.found<KorSoldier*>(), called = c.found<KorSoldier*>();
    for (KorSoldier* s : list) (s->IsCalled() ? called : own).add(s);
    // Called fighters are considered only when the list has no others, however many attackers they
    // have.
    return GetBestSoldierByAttacker(own.empty() ? called : own);
}

KorSoldier* GetClampMost(const Soldiers& list, int32_t range, SoldierCamp camp) {
    // The camp is seen from each candidate's own side, not from the side of whoever uses the card.
    return bestOne(list, [=](KorSoldier* s) { return around(s, range, {s->side(), camp}); });
}

// The first candidate's own count never becomes the mark to beat.
KorSoldier* GetDirClampMost(const Soldiers& list, KorSkillImpact& skill, SoldierCamp camp) {
    KorSoldier* held = nullptr;
    int32_t most = 0;
    for (KorSoldier* s : list) {
        KorCombat& c = s->combat();
        int32_t n = c.CountSoldiersByDir(s, s->PosRow(), s->PosCol(), camp);
        if (!held) {
            held = s;
        } else if (n > most) {
            held = s;
            most = n;
        } else if (n == most) {
            Soldiers both = c.found<KorSoldier*>();
            both.add(held);
            both.add(s);
            // On equal counts the two are compared by how crowded their targets are, with 0
            // standing for the skill's own range. The held one is listed first and so wins a
            // second tie; if neither has a target the answer is null and it stays as well.
            if (GetEnemyClampMost(both, skill, 0) == s) held = s;
        }
    }
    return held;
}

KorSoldier* GetEnemyClampMost(const Soldiers& list, KorSkillImpact& skill, int32_t range) {
    // Zero is not a radius here but a request for the skill's range.
    if (range == 0) range = skill.GetSkillRange();
    return bestOne(list, [&](KorSoldier* s) -> std::optional<int64_t> {
        KorSoldier* target = s->FindAttackTarget(&skill);
        if (!target) return {};
        // The square lies around the target, not the candidate, and counts the target's side, the
        // target itself included.
        return around(target, range, {target->side(), SoldierCamp::team});
    });
}

KorSoldier* GetEnemyCampMostLeastOne(const Soldiers& list, KorSkillImpact& skill) {
    return bestOne(list, [&](KorSoldier* s) -> std::optional<int64_t> {
        KorSoldier* target = s->FindAttackTarget(&skill);
        if (!target) return {};
        OfCamp friends{target->side(), SoldierCamp::team};
        // Takes the target out of its own count. Three friends in the square, the target among
        // them, give 2; a target standing alone gives 0, and its candidate drops out.
        int32_t n = around(target, 1, friends) - friends(target);
        if (n <= 0) return {};
        return n;
    });
}

KorSoldier* GetRoundTeamerMostSoldier(const Soldiers& list, KorSkillImpact& skill) {
    CareerRace career = skill.skillData->needCareer;
    // Counts the fighters of the candidate's side within one cell, its own cell included, that
    // have the needed career; with None they all count. Who finds nobody is no candidate, and
    // attack settles ties.
    return strongest(bestOnes(list, [career](KorSoldier* s) -> std::optional<int64_t> {
        KorCombat& c = s->combat();
        int32_t n = 0;
        eachSoldier(c, {c, s->PosRow(), s->PosCol(), 1}, OfCamp{s->side(), SoldierCamp::team},
                    [&](KorSoldier* t) { n += career == CareerRace::None || t->IsCareerRace(career); });
        if (n == 0) return {};
        return n;
    }));
}

// What a card can take away: harm from its own side, help from the other.
KorSoldier* GetAbnormalMost(const Soldiers& list, KorSkillImpact& skill) {
    return bestOne(list, [&](KorSoldier* s) {
        bool own = s->side() == skill.side();
        int32_t n = 0;
        for (KorBuffImpact* b : s->buffImps) {
            BuffClass c = b->buffClass();
            // Adds 1 or 0 for each buff. A fighter with nothing to take away still has the value 0
            // and stays a candidate, so a list with fighters never gives null.
            n += own ? c != BuffClass::state && c != BuffClass::faculty : c == BuffClass::state;
        }
        return n;
    });
}

KorSoldier* GetSoldiersHasZaiE(const Soldiers& list) {
    if (list.empty()) return nullptr;
    Soldiers able = list[0]->combat().found<KorSoldier*>();
    for (KorSoldier* s : list)
        if (s->HasAbility(AbilityType::ZaiESix) || s->HasAbility(AbilityType::ZaiETwo)) able.add(s);
    // The abilities only narrow the draw; when nobody has either, the whole list takes part. The
    // pick is random, so the order of the list gives no precedence.
    const Soldiers& pool = able.empty() ? list : able;
    return pool[pool[0]->combat().Random(0, pool.size())];
}

// Answers a target of the candidates, not a candidate.
KorSoldier* GetSoldiersEnemyBeAttackMost(const Soldiers& list, KorSkillImpact& skill, bool highest) {
    if (list.empty()) return nullptr;
    KorCombat& c = list[0]->combat();
    Soldiers aims = c.found<KorSoldier*>(), targets = c.found<KorSoldier*>();
    // Counts the aims of the whole side of the first candidate, not just of those in the list.
    // Entries may be null, which is harmless because only real targets are looked up among them.
    for (KorSoldier* s : list[0]->side()->soldiers) aims.add(s->FindAttackTarget(&skill));
    for (KorSoldier* s : list)
        if (KorSoldier* target = s->FindAttackTarget(&skill)) targets.add(target);
    // With aims A, A, B and candidates aiming at A and B, A counts 2 and B counts 1, so `highest`
    // keeps A. A target listed twice doesn't alter its count, since that comes from `aims`.
    keepBest(targets, [&](KorSoldier* t) { return directed(std::count(aims.begin(), aims.end(), t), highest); });
    return bestOne(targets, [highest](KorSoldier* t) { return directed(attack(t), highest); });
}

KorSoldier* GetAtkMostSoldierHasEnemy(const Soldiers& list, KorSkillImpact& skill) {
    bool chunCui = skill.skillData->needCareer != CareerRace::cike;
    return bestOne(list, [chunCui](KorSoldier* s) -> std::optional<int64_t> {
        // Somebody of the enemy camp must stand within one cell; without that, even the highest
        // attack doesn't make a candidate.
        if (around(s, 1, {s->side(), SoldierCamp::enemy, true}) == 0) return {};
        return attack(s, chunCui);
    });
}

// Chooses the selector by the card's aiType. The answer can be null though the list has fighters,
// since several selectors drop candidates. The list may come back in another order, as
// hp_highest_by_pos sorts it.
KorSoldier* GetAITarget(Soldiers& list, KorSkillImpact& skill) {
    if (list.empty()) return nullptr;
    // At least 1, so that the clamp counts always look beyond the fighter's own cell.
    int32_t range = std::max(1, skill.sum(rangeParam));
    PropertyChoice how{.includeChunCui = skill.skillData->needCareer != CareerRace::cike};
    switch (skill.skillData->aiType) {
        case SkillAiType::atk_highest:
        case SkillAiType::atk_highest_needcard: return GetBestSoldierByProperty(list, PhysicalAttack, true, how);
        case SkillAiType::def_highest: return GetBestSoldierByProperty(list, PhysicalDefense, true);
        case SkillAiType::hp_highest: return GetBestSoldierByHp(list, true, true);
        case SkillAiType::atk_lower: return GetBestSoldierByProperty(list, PhysicalAttack, false, how);
        case SkillAiType::def_lower: return GetBestSoldierByProperty(list, PhysicalDefense, false);
        case SkillAiType::hp_lower: return GetBestSoldierByHp(list, false, true);
        case SkillAiType::be_attacker_most: return AIGetBestSoldierByAttacker(list);
        case SkillAiType::team_most: return GetClampMost(list, range, SoldierCamp::team);
        case SkillAiType::enemy_most: return GetClampMost(list, range, SoldierCamp::enemy);
        case SkillAiType::abnormal_most: return GetAbnormalMost(list, skill);
        // Passes 0, so the skill's own range applies here and not the local `range`.
        case SkillAiType::enemycamp_most: return GetEnemyClampMost(list, skill, 0);
        case SkillAiType::soldier_most: return GetClampMost(list, range, SoldierCamp::all);
        case SkillAiType::soldier_dir_most: return GetDirClampMost(list, skill, SoldierCamp::enemy);
        case SkillAiType::atk_enemy_highest: return GetBestSoldierByEnemyProperty(list, PhysicalAttack, true);
        case SkillAiType::speed_highest: return GetBestSoldierByProperty(list, Speed, true);
        case SkillAiType::originalatk_highest:
            how.part = SoldierPropertyType::original;
            return GetBestSoldierByProperty(list, PhysicalAttack, true, how);
        case SkillAiType::shortatk_highest:
            // Leaves only fighters whose AttackRange is at most 1; if there are none, the answer
            // is null.
            how.attackRange = 1;
            return GetBestSoldierByProperty(list, PhysicalAttack, true, how);
        case SkillAiType::be_attacker_mostAbility: return nullptr;
        case SkillAiType::hasenemy_atk_highest: return GetAtkMostSoldierHasEnemy(list, skill);
        case SkillAiType::soldier_enemybeattackmost: return GetSoldiersEnemyBeAttackMost(list, skill, true);
        case SkillAiType::soldier_hasZaiEsoldier: return GetSoldiersHasZaiE(list);
        case SkillAiType::atk_enemyAndTeam_highest:
            return GetBestSoldierByEnemyBestProperty(list, PhysicalAttack, true);
        case SkillAiType::maxhp_higher: return GetBestSoldierByProperty(list, MaxHp, true);
        case SkillAiType::enemycamp_most_leastone: return GetEnemyCampMostLeastOne(list, skill);
        case SkillAiType::team_mostteamers: return GetRoundTeamerMostSoldier(list, skill);
        case SkillAiType::skillowner:
            // Favours the skill's own fighter without guaranteeing it the pick: its attack alone
            // goes through the rate of 150, and another with a still higher value wins.
            how.attackRate = 150;
            how.skilluser = skill.soldier;
            return GetBestSoldierByProperty(list, PhysicalAttack, true, how);
        case SkillAiType::sp_most: return GetSPHighest(list);
        case SkillAiType::enemycamp_mostrangeone: return GetEnemyClampMost(list, skill, 1);
        case SkillAiType::hp_highest_by_pos: return GetBestSoldierByHpByPos(list);
        // Types without a case take the first in the list's present order, which the check for an
        // empty list above makes possible.
        default: return list[0];
    }
}

}  // namespace Korvane
