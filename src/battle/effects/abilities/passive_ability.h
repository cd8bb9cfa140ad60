// The base of all passive abilities: the words they are written in, beside those of all effects.
#pragma once
#include "battle/effects/abilities/words.h"

namespace Korvane {

class PassiveAbility : public KorAbilityImpact {
public:
    // ---- The holder

    bool active() const { return !soldier->IsDie() && soldier->AbilityEffect(); }  // battle events come regardless
    bool present() const { return soldier->CanFind() && soldier->AbilityEffect(); }
    bool soulBroken() const { return soldier->HasBuff(BuffType::PoLing); }  // deaths set nothing off for it
    bool heedsDeaths() const { return !soldier->IsDie() && !soulBroken(); }
    int32_t ofStat(PropertyType type, int32_t rate) const { return percent(soldier->GetProperty(type), rate); }
    int32_t ofAttack(int32_t rate) const { return ofStat(PropertyType::PhysicalAttack, rate); }
    int32_t ofMaxHp(int32_t rate) const { return ofStat(PropertyType::MaxHp, rate); }
    int32_t stacksOf(int32_t buffID) const;  // of its first such buff
    // Another ability of the holder; null while abilities are not in effect.
    template <class T> T* partner() const { return static_cast<T*>(soldier->GetAbilityImpact(T::type)); }
    KorAbilityImpact* partner(AbilityType type) const { return soldier->GetAbilityImpact(type); }

    // ---- Others, as the holder sees them. Nobody is neither ally nor enemy.

    bool isAlly(const KorSoldier* s) const { return s && s->side() == soldier->side(); }  // the holder too
    bool isEnemy(const KorSoldier* s) const { return s && s->side() != soldier->side(); }
    bool within(const KorSoldier* s, int32_t range) const { return GetDistance(soldier, s) <= range; }
    bool isAllyNear(const KorSoldier* s) const { return isAlly(s) && within(s, cfg(rangeParam)); }
    bool isOtherAllyNear(const KorSoldier* s) const { return s != soldier && isAllyNear(s); }
    int32_t distanceTo(int32_t pos) const { return GetDistance(combat().mapRowCount, pos, soldier->MapPos()); }
    int32_t cellsMoved(const Move& m) const { return GetDistance(combat().mapRowCount, m.oldpos, m.nowpos); }
    bool cameIntoReach(const Move& m) const {
        return distanceTo(m.oldpos) > soldier->AttackRange && distanceTo(m.nowpos) <= soldier->AttackRange;
    }

    // ---- Time, kept in run-time parameters: clones and transformations copy those

    bool firstTime(ParamType mark) { return std::exchange(run(mark), 1) == 0; }
    bool firstDeath(ParamType mark) { return !soulBroken() && firstTime(mark); }
    bool rests() { return run(intParam) > 0 && run(intParam)-- > 0; }  // counts a wait down
    int32_t dragonBond() const;  // by how many rounds the side's bond of dragons shortens their waits
    // Counts rounds up to the configured intParam. Then, once, it answers the record of the holder's new shape.
    KorDamage* transformWhenDue(KorBaseInfo& info);
    void OnRevert() { paramSet.Clear(), propertySet.Clear(); }  // as new

    // ---- Searches, row by row. Allies are found though invisible; prey is whom the holder attacks, also when
    // confused.

    Soldiers allies(int32_t range) const { return soldier->around(range, SoldierCamp::team, true); }
    Soldiers enemies(int32_t range) const { return soldier->around(range, SoldierCamp::enemy); }
    Soldiers prey(int32_t range) const { return soldier->around(range, soldier->AttackSoldierCamp()); }
    Soldiers enemiesAround(const KorSoldier* centre, int32_t range, bool invisibleToo = false) const;
    Soldiers preyAround(const KorSoldier* centre, int32_t range) const;
    Soldiers lineAhead(SoldierCamp camp, int32_t range) const;  // the nearest first
    Soldiers fanAhead(int32_t range) const;                     // of prey
    Soldiers wholeSide() const { return combat().GetSoldierCamp(soldier, 0, 0, 10, SoldierCamp::team, true); }
    Soldiers everybody() const;  // its side's list, then the enemy's
    // The hurt; when there are none, those who can make a shield of healing.
    Soldiers patients(Soldiers among) const;
    KorSoldier* allyAhead() const;
    KorSoldier* ownTarget() const;  // whom it attacked last while that one is in reach, else whom it would attack
    // The first of its player's substitutes that fits and is not in the battle yet.
    template <class Test> KorSoldier* waitingSubstitute(Test fits) const {
        for (KorSoldier* s : player()->substitutes)
            if (fits(s) && !side()->soldiers.has(s) && !side()->utilsSoldiers.has(s)) return s;
        return nullptr;
    }
    Cells cellsAround(int32_t range) const;

    // Counts make no list: some are asked at every stat read. Around the holder, invisible ones too.
    template <class Test> int32_t count(SoldierCamp camp, int32_t range, Test test) const {
        int32_t n = 0;
        eachSoldier(combat(), {combat(), soldier->PosRow(), soldier->PosCol(), range}, soldier->side(), camp,
                    [&](const KorSoldier* s) { n += test(s) && s->CanFind(); });
        return n;
    }
    int32_t countTerrain(KorMapGirdType terrain, int32_t range, const KorSoldier* centre = nullptr) const;

    // ---- Lists that last for the step

    template <class T> List<T> listOf(T one) const {
        List<T> list = combat().found<T>();
        list.add(one);
        return list;
    }
    template <class Range, class Test> auto select(const Range& from, Test test) const {
        auto list = combat().found<std::remove_cvref_t<decltype(*from.begin())>>();
        for (auto item : from)
            if (test(item)) list.add(item);
        return list;
    }
    // Those that pass a test; all, when none does.
    template <class T, class Test> List<T> preferring(List<T> all, Test test) const {
        List<T> better = select(all, test);
        return better.empty() ? std::move(all) : std::move(better);
    }

    // ---- Chance

    // One of a list, which keeps it. No draw from an empty list.
    template <class T> T* pick(const List<T*>& list) const {
        return list.empty() ? nullptr : list[random(list.size())];
    }
    KorSoldier* randomEnemy(int32_t range) const { return pick(enemies(range)); }
    // Draws up to `count` different ones, and acts on each before the next draw.
    template <class T, class Act> void forDrawn(List<T> pool, int32_t count, Act act) const {
        for (; count > 0 && !pool.empty(); --count) act(drawFrom(pool));
    }
    bool IsProbabilityWithJiLi() const;  // raised by a share of the holder's encouragement

    // ---- Records

    // A new action of the ability; answers the record of what it causes.
    KorBaseInfo& act(KorBaseInfo& info, KorSoldier* target = nullptr, int32_t pos = KorActionAbility::noPos);
    KorActionAbility& prepare(const KorBaseInfo& info, KorSoldier* target = nullptr);  // the same, to be added later
    void sign(KorDamage& wd) const { wd.helpParam = -abilityData->configID; }          // this ability's doing
    DamageAction signature() const {
        return [this](KorDamage& wd) { sign(wd); };
    }
    void showName(KorDamage& wd) const { sign(wd), wd.SetFlag(KorDamageFlag2::floatflag); }
    void recordRange(KorDamage& wd) { soldier->PerformPropertyChange(KorPropertyType::attackRange, 0, wd.changes()); }

    // ---- Hits and HP

    // Hits of the ability: at its rate, of its kind and nature, never dodged.
    KorDamage& strike(KorSoldier* target, KorBaseInfo& info, DamageAction mark = {});
    void strikeAll(const Soldiers& targets, KorBaseInfo& info, DamageAction mark = {});
    // A whole attack of the ability, with its name shown.
    void attackByName(KorSoldier* target, KorBaseInfo& info, int32_t count = 1);
    // A plain attack of any fighter on whom it would attack.
    static void attackOnce(KorSoldier* attacker, KorBaseInfo& info, int32_t rate);
    // Damage without a formula; the second counts as the ability's.
    void hurt(KorSoldier* target, int32_t amount, KorBaseInfo& info, DamageAction mark = {}, DamageOrder order = {});
    void hurtAsAbility(KorSoldier* target, int32_t amount, KorBaseInfo& info, DamageAction mark = {}) {
        hurt(target, amount, info, mark, {.ability = this});
    }
    KorDamage& recover(int32_t amount, KorBaseInfo& info);  // the holder heals, and nobody is named as healer
    KorDamage& bloodPrice(int32_t rate, const KorBaseInfo& info) const;  // a share of its HP, not yet paid

    static void subPercent(KorDamage& wd, int32_t rate) { wd.hp -= percent(wd.hp, rate); }
    // Rounds the other way: 101 less 50 % is 51, but scaled to 50 % it is 50.
    static void scale(KorDamage& wd, int32_t rate) { wd.hp = percent(wd.hp, rate); }
    static void execute(KorDamage& wd) { wd.SetFlag(KorDamageFlag::zhansha), wd.hp = wd.targeter->hp; }
    void addTrueDamage(DamageStep& s, int32_t amount) { s.trueAbility = this, s.trueDamage += amount; }

    // ---- Buffs

    void giveAll(const Soldiers& targets, int32_t buffID, KorBaseInfo& info, GiveFlag how = {});
    // To the holder, in a damage record that stands already, whomever that names.
    void gainInto(KorDamage& wd, int32_t buffID, KorBaseInfo& info, GiveFlag how = {}, int32_t count = 1);
    // Takes off negative buffs: so many at random, with 0 all.
    void cleanse(KorSoldier* target, KorSoldier* by, KorBaseInfo& info, int32_t count = 0);
    void banishSpirit(KorSoldier* target, KorBaseInfo& info);  // ends its spirit body
    // For CanAddBuff: no, and the record says so.
    static bool refuse(BuffGate& g) {
        if (g.wd) g.wd->SetFlag(KorDamageFlag2::mianyi);
        return false;
    }
    void takeStats(int32_t statSet);  // the ability's stats become a set of the design tables

    // ---- The grid

    // Moves a fighter without a path. Null when it stays.
    KorActionMove* shift(KorSoldier* s, int32_t pos, KorMoveFlag flag, KorBaseInfo& info);
    void lay(KorMapGird* cell, KorMapGirdType terrain, int32_t rounds, KorBaseInfo& info);  // null: off the grid
    void clearTerrain(KorMapGird* cell, KorBaseInfo& info);
    // A mob of the holder joins those about to be announced. Null: no cell, or refused.
    KorSoldier* summon(int32_t mobID, int32_t pos, Soldiers& made);

    // ---- Cards for one play

    void handOut(int32_t cardID, KorBaseInfo& info);                // of the design tables; 0: none
    KorSkillImpact* handOutOwn(int32_t cardID, KorBaseInfo& info);  // of the holder's own
    void handOutCopy(SkillType type, KorBaseInfo& info);            // like the holder's first of a type
};

// An ability whose own hits are magic.
template <SkillNature nature = SkillNature::normal> struct MagicAbility : PassiveAbility {
    PropertyAtkType AtkType() override { return PropertyAtkType::Magic; }
    SkillNature abilityNature() override { return nature; }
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

// For an ability that passes on a share of what it gets. While it does, it answers only a smaller amount: a chain that
// shrinks runs to its end, and one that doesn't stops.
class Relay {
public:
    template <class Pass> void pass(int64_t amount, Pass onward) {
        if (amount >= passing) return;
        int64_t outer = std::exchange(passing, amount);
        onward();
        passing = outer;
    }

private:
    int64_t passing = INT64_MAX;
};

}  // namespace Korvane
