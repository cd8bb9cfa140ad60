// The words that passive abilities are written in, beside those of all effects.
#pragma once
#include <algorithm>
#include <utility>

#include "battle/engine/search.h"

namespace Korvane {

// ---- Fighters and cells

inline bool isSummon(const KorSoldier* s) { return s->HasSoldierFlag(KorSoldierFlag::summon); }
inline bool isSummonOrClone(const KorSoldier* s) { return isSummon(s) || s->IsClone(); }
inline bool isPoisoned(const KorSoldier* s) { return s->HasBuff(BuffType::ZhongDu); }
inline bool standsOn(const KorSoldier* s, KorMapGirdType terrain) {
    return s->cell() && s->cell()->gridType == terrain;
}
// Of a career or race that a parameter names; 0 names all.
inline bool fitsRace(const KorSoldier* s, int32_t race) { return race == 0 || s->IsCareerRace(CareerRace{race}); }
inline auto ofRace(CareerRace race) {
    return [=](const KorSoldier* s) { return s->IsCareerRace(race); };
}
inline auto fittingRace(int32_t race) {
    return [=](const KorSoldier* s) { return fitsRace(s, race); };
}
// A hit of a single attack, whoever set that off.
inline bool isAttack(const KorDamage& wd) { return wd.HasFlag(KorDamageFlag2::normalAttack); }
// The hit of an attack with no card, ability or buff behind it.
inline bool isPlainAttack(const KorDamage& wd) { return wd.HasFlag(KorDamageFlag2::putongAttack); }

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
// The strongest in attack, pure damage included; the first of equals.
inline KorSoldier* strongestOf(const Soldiers& list) {
    return GetBestSoldierByProperty(list, PropertyType::PhysicalAttack, true, {.includeChunCui = true});
}

class PassiveAbility : public KorAbilityImpact {
public:
    // ---- The holder

    bool active() const { return !soldier->IsDie() && soldier->AbilityEffect(); }  // battle events come regardless
    bool present() const { return soldier->CanFind() && soldier->AbilityEffect(); }
    bool soulBroken() const { return soldier->HasBuff(BuffType::PoLing); }  // deaths set nothing off for it
    bool isAlly(const KorSoldier* s) const { return s && s->side() == soldier->side(); }  // the holder too
    bool isEnemy(const KorSoldier* s) const { return s && s->side() != soldier->side(); }
    bool within(const KorSoldier* s, int32_t range) const { return GetDistance(soldier, s) <= range; }
    int32_t distanceTo(int32_t pos) const { return GetDistance(combat().mapRowCount, pos, soldier->MapPos()); }
    bool cameIntoReach(const Move& m) const {
        return distanceTo(m.oldpos) > soldier->AttackRange && distanceTo(m.nowpos) <= soldier->AttackRange;
    }
    KorTeam* enemySide() const { return combat().FindEnemy(side()->teamID); }
    int32_t ofStat(PropertyType type, int32_t rate) const { return percent(soldier->GetProperty(type), rate); }
    int32_t ofAttack(int32_t rate) const { return ofStat(PropertyType::PhysicalAttack, rate); }
    int32_t ofMaxHp(int32_t rate) const { return ofStat(PropertyType::MaxHp, rate); }
    // Another ability of the holder; null while abilities are not in effect.
    template <class T> T* partner() const { return static_cast<T*>(soldier->GetAbilityImpact(T::type)); }
    KorAbilityImpact* partner(AbilityType type) const { return soldier->GetAbilityImpact(type); }
    // By how many rounds the side's bond of dragons brings forward what dragons wait for.
    int32_t dragonBond() const;

    // ---- Once in a battle, marked in a run-time parameter

    bool firstTime(ParamType mark) { return std::exchange(run(mark), 1) == 0; }
    bool firstDeath(ParamType mark) { return !soulBroken() && firstTime(mark); }

    // ---- Searches. Allies are found though invisible, foes only when visible.

    Soldiers allies(int32_t range) const { return soldier->around(range, SoldierCamp::team, true); }
    Soldiers enemies(int32_t range) const { return soldier->around(range, SoldierCamp::enemy); }
    Soldiers prey(int32_t range) const { return soldier->around(range, soldier->AttackSoldierCamp()); }
    Soldiers enemiesAround(const KorSoldier* centre, int32_t range, bool invisibleToo = false) const;
    Soldiers preyAround(const KorSoldier* centre, int32_t range) const;
    KorSoldier* randomEnemy(int32_t range) const;
    KorSoldier* allyAhead() const;  // the first on the line it faces
    KorSoldier* ownTarget() const;  // whom it attacked last while that one is in reach, else whom it would attack
    Cells cellsAround(int32_t range) const;
    int32_t countTerrain(KorMapGirdType terrain, const KorSoldier* centre, int32_t range) const;
    // Those of a list that pass a test, in a list of their own.
    template <class Test> Soldiers select(const Soldiers& from, Test test) const {
        Soldiers list = combat().found<KorSoldier*>();
        for (KorSoldier* s : from)
            if (test(s)) list.add(s);
        return list;
    }
    Soldiers findable(const KorTeam* of) const {  // in the side's order
        return select(of->soldiers, [](const KorSoldier* s) { return s->CanFind(); });
    }
    // Those that pass a test; all, when none does.
    template <class Test> Soldiers preferring(Soldiers all, Test test) const {
        Soldiers better = select(all, test);
        return better.empty() ? std::move(all) : std::move(better);
    }
    template <class T> List<T> listOf(T one) const {
        List<T> list = combat().found<T>();
        list.add(one);
        return list;
    }

    // ---- Chance

    // One of a list, which keeps it. No draw from an empty list.
    template <class T> T* pick(const List<T*>& list) const {
        return list.empty() ? nullptr : list[random(list.size())];
    }
    // Draws up to `count` different ones, and acts on each before the next draw.
    template <class T, class Act> void forDrawn(List<T> pool, int32_t count, Act act) const {
        for (; count > 0 && !pool.empty(); --count) act(drawFrom(pool));
    }
    bool IsProbabilityWithJiLi() const;  // raised by a share of the holder's encouragement

    // ---- Records

    // A new action of the ability; answers the record of what it causes.
    KorBaseInfo& act(KorBaseInfo& info, KorSoldier* target = nullptr, int32_t pos = KorActionAbility::noPos);
    void sign(KorDamage& wd) const { wd.helpParam = -abilityData->configID; }  // the ability's doing
    void showName(KorDamage& wd) const { sign(wd), wd.SetFlag(KorDamageFlag2::floatflag); }

    // ---- Deeds

    // Hits of the ability: at its rate, of its kind and nature, never dodged.
    KorDamage& strike(KorSoldier* target, KorBaseInfo& info, DamageAction mark = {});
    void strikeAll(const Soldiers& targets, KorBaseInfo& info, DamageAction mark = {});
    // A whole attack of the ability, with its name shown.
    void attackByName(KorSoldier* target, KorBaseInfo& info, int32_t count = 1);
    // Damage without a formula.
    KorDamage& hurt(KorSoldier* target, int32_t amount, KorBaseInfo& info, DamageAction mark = {});
    // The holder heals, and nobody is named as healer.
    KorDamage& recover(int32_t amount, KorBaseInfo& info);
    void giveAll(const Soldiers& targets, int32_t buffID, KorBaseInfo& info, GiveFlag how = {});
    // Takes off negative buffs: so many at random, with 0 all.
    void cleanse(KorSoldier* target, KorSoldier* by, KorBaseInfo& info, int32_t count = 0);
    // Moves a fighter without a path. Null when it stays.
    KorActionMove* shift(KorSoldier* s, int32_t pos, KorMoveFlag flag, KorBaseInfo& info);
    void lay(KorMapGird* cell, KorMapGirdType terrain, int32_t rounds, KorBaseInfo& info);
    void clearTerrain(KorMapGird* cell, KorBaseInfo& info);
    void takeStats(int32_t statSet);  // the ability's stats become a set of the design tables
    // A card for one play, like the holder's first of a type.
    void handOutCopy(SkillType type, KorBaseInfo& info);

    static void subPercent(KorDamage& wd, int32_t rate) { wd.hp = wrapSub(wd.hp, percent(wd.hp, rate)); }
    // Rounds the other way: 101 less 50 % is 51, but scaled to 50 % it is 50.
    static void scale(KorDamage& wd, int64_t rate) { wd.hp = percent(wd.hp, rate); }
    // True damage, counted as this ability's.
    void addTrueDamage(DamageStep& s, int32_t amount) {
        s.trueAbility = this;
        s.trueDamage = wrapAdd(s.trueDamage, amount);
    }
    // For CanAddBuff: no, and the record says so.
    static bool refuse(BuffGate& g) {
        if (g.wd) g.wd->SetFlag(KorDamageFlag2::mianyi);
        return false;
    }
};

// While it lasts, the holder's KuangWuSix ability adds to its hits.
class Frenzy {
public:
    explicit Frenzy(const KorSoldier* holder) : dance(holder->GetAbilityImpact(AbilityType::KuangWuSix)) { set(1); }
    ~Frenzy() { set(0); }
    Frenzy(const Frenzy&) = delete;
    Frenzy& operator=(const Frenzy&) = delete;

private:
    void set(int32_t on) {
        if (dance) dance->run(intParam) = on;
    }

    KorAbilityImpact* dance;
};

// An ability whose own hits are magic.
template <SkillNature nature = SkillNature::normal> struct MagicAbility : PassiveAbility {
    PropertyAtkType AtkType() override { return PropertyAtkType::Magic; }
    SkillNature abilityNature() override { return nature; }
};

// The nature that a parameter names.
constexpr SkillNature natureOf(int32_t id) { return id >= 1 && id <= 3 ? SkillNature{id} : SkillNature::normal; }
// Whether a count has reached a multiple of a configured period. With the period 0 it never does.
constexpr bool isMultiple(int32_t count, int64_t period) { return period != 0 && count % period == 0; }
// Some buffs remember the heaviest hit that gave them.
inline void rememberHit(KorBuffImpact* buff, int32_t hp) {
    if (buff) buff->run(intParam) = std::max(buff->run(intParam), hp);
}

}  // namespace Korvane
