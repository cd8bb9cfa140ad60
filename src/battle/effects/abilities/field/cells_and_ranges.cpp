// Abilities that change their holder's reach, hold it on its cell, or draw on the fire it stands in.
#include "battle/effects/abilities/passive_ability.h"

namespace Korvane {
namespace {

// A constant answer, with no state and no configuration. Being moved and being taken away are
// separate questions, so a soldier that must resist both needs this ability and the next.
struct CanNotMoveAbilityImpact : PassiveAbility {
    bool ProhibitBeMove() override { return true; }
};

struct CanNotBeTakenAwayAbilityImpact : PassiveAbility {
    bool ProhibitBeTakenAway() override { return true; }
};

// ---- Reach

struct AddAttackRangeAbilityImpact : PassiveAbility {
    int32_t GetAddAttackRange() override { return cfg(intParam); }
};

// The same for those only who shoot.
struct PoZhenTwoAbilityImpact : PassiveAbility {
    // An attackRange of 1 gets nothing, 2 or more gets the full intParam.
    int32_t GetAddAttackRange() override { return soldier->attackRange > 1 ? cfg(intParam) : 0; }
};

// Swift: it walks farther, and from hiding its speed is true damage.
struct JiFengTwoAbilityImpact : PassiveAbility {
    int32_t GetAddMoveRange() override { return cfg(intParam); }
    // Used to listen, not to refuse: it returns true for each buff. The mark it sets is not
    // cleared in this class, so ZhenShiDamageAdd also asks whether the holder is still hidden.
    bool CanAddBuff(BuffGate& g) override {
        if (g.buff.buffType == BuffType::YinShen) run(intParam) = 1;
        return true;
    }
    void ZhenShiDamageAdd(DamageStep& s) override {
        if (run(intParam) && soldier->HasBuff(BuffType::YinShen) && !isThrownBack(s.wd))
            addTrueDamage(s, ofStat(PropertyType::Speed, cfg(rateParam)));
    }
};

// Opens every round with magic at the farthest.
struct LongRangeAbilityImpact : MagicAbility<> {
    int32_t GetAddAttackRange() override { return cfg(intParam); }
    // Up to countParam attacks, each on a different target. The farthest are looked up anew before
    // each one, since the last attack may have changed who is there. With countParam 3 and only
    // two to be found, it attacks twice and stops.
    void OnEnterRound(KorRoundInfo& info) override {
        if (!soldier->CanGoTurn()) return;
        Soldiers attacked = combat().found<KorSoldier*>();
        for (int32_t n = cfg(countParam); n > 0; --n) {
            KorSoldier* target = pick(only(combat().FindFarthestSoldiers(soldier, soldier->AttackSoldierCamp()),
                                           [&](KorSoldier* s) { return !attacked.has(s); }));
            if (!target) return;
            soldier->PerformAttack(target, act(info, target), {.ability = this});
            attacked.add(target);
        }
    }
};

// A lightning ball for each status it has, good or bad: each lengthens its reach and strikes after its attacks.
struct DianQiuAbilityImpact : MagicAbility<> {
    // Counted afresh from the statuses, not from the balls, so it does not depend on countBalls
    // having run.
    int32_t GetAddAttackRange() override { return statuses(); }
    void OnBuffChange(BuffChange& c) override {
        BuffClass kind = c.buff->buffClass();
        // Changes this ability caused itself are passed over; otherwise adding or dropping balls
        // would set off another count.
        if (c.cause != this && kind != BuffClass::faculty && kind != BuffClass::buff_effect) countBalls(c.wd, c.info);
    }
    bool CanAddBuff(BuffGate& g) override {
        if (g.buff.buffType == BuffType::MinMie) dropBalls(g.wd ? *g.wd : g.info.make(soldier), g.info);
        return true;
    }
    void OnAfterOnceAttack(Attack& a) override {
        if (a.skill || !soldier->CanGoTurn() || balls() <= 0) return;
        Soldiers targets = prey(soldier->AttackRange);
        if (targets.empty()) return;
        KorActionAbility& storm = prepare(a.info);
        // The number of strikes is fixed before the first, so balls won or lost on the way do not
        // change it. The dead are removed before each pick, and the loop ends early when nobody is
        // left.
        for (int32_t i = 0, n = balls(); i < n; ++i) {
            targets.removeIf(isDead);
            KorSoldier* target = pick(targets);
            if (!target) break;
            // The first ball prefers the soldier's current target, but only if it is in reach and
            // outlived the attack. With 3 balls, one goes there and two to whoever is picked.
            if (i == 0 && targets.has(soldier->curTargerSoldier)) target = soldier->curTargerSoldier;
            strike(target, storm.info, [](KorDamage& wd) {
                wd.nature = SkillNature::thunder;
                wd.SetFlag(KorDamageFlag2::dianqiu);
            });
            fired();
        }
        a.outer->actions.add(&storm);
    }
    // Balls are dropped before the data changes, and AfterChangeAbility counts them again from the
    // statuses that remain. OnRevert runs even when there were none.
    void BeforeChangeData(KorBaseInfo& info) override {
        if (balls() > 0) {
            KorDamage& wd = info.add(soldier);
            dropBalls(wd, info);
            recordRange(wd);
        }
        OnRevert();
    }
    void AfterChangeAbility(KorBaseInfo& info) override { countBalls(info.add(soldier), info); }

private:
    int32_t statuses() const { return soldier->GetBuffCount({BuffClass::state, BuffClass::state_negative}); }
    int32_t balls() const { return soldier->GetBuffOverlyingByConifg(cfg(buffParam)); }
    void dropBalls(KorDamage& wd, KorBaseInfo& info, int32_t n = -1) {
        soldier->RemoveBuff(cfg(buffParam), n, wd, this, info);
    }
    void countBalls(KorDamage& wd, KorBaseInfo& info) {
        // Brings the balls level with the statuses: 5 statuses and 3 balls add 2, while 2 statuses
        // and 3 balls drop 1. When they already agree nothing is recorded.
        int32_t more = statuses() - balls();
        if (more == 0) return;
        if (more > 0)
            gainInto(wd, cfg(buffParam), info, NoCreator, more);
        else
            dropBalls(wd, info, -more);
        recordRange(wd);
    }
};

// ---- Fire

// Burning: stronger for each fire near it, with a longer reach in fire, and it sets the cell ahead alight.
struct FenShaoAbilityImpact : PassiveAbility {
    static constexpr PropertyTypes workedOut{PropertyType::PhysicalAttackRate};
    int32_t GetProperty(KorSoldier*, PropertyType, SoldierPropertyType) override {
        // Three fires in range at a rateParam of 5 give 3 * 5 * 100 = 1500; no fire gives 0.
        return countTerrain(KorMapGirdType::fire, cfg(rangeParam)) * cfg(rateParam) * 100;
    }
    int32_t GetAddAttackRange() override { return run(intParam); }
    void OnEnterGrid(KorMapGird* cell, KorBaseInfo& info) override { reach(cell->gridType, cfg(intParam), info); }
    void OnLeaveGrid(KorMapGird* cell, KorBaseInfo& info) override { reach(cell->gridType, 0, info); }
    void OnGridChange(TerrainChange& c) override {
        // The old terrain must come first. When fire replaces fire, reach sets 0 and then
        // intParam; the other way round the bonus would be lost.
        reach(c.oldtype, 0, c.info);
        reach(c.newtype, cfg(intParam), c.info);
    }
    void OnEnterRound(KorRoundInfo& info) override {
        if (!IsProbability()) return;
        lay(combat().GetKorMapGird(soldier->PosRow() + dirRow[soldier->dir], soldier->PosCol() + dirCol[soldier->dir]),
            KorMapGirdType::fire, cfg(countParam), info);
    }

private:
    void reach(KorMapGirdType terrain, int32_t more, KorBaseInfo& info) {
        // Other terrain leaves the bonus as it is. A step from fire to fire therefore relies on
        // the leaving being told before the entering, or the 0 would come last.
        if (terrain != KorMapGirdType::fire) return;
        run(intParam) = more;
        recordRange(info.add(soldier));
    }
};

// Hears when its holder comes to stand in fire: by walking into it, or because its cell changes.
struct FireFedAbility : PassiveAbility {
    virtual void feed(KorBaseInfo& info) = 0;

    void OnEnterGrid(KorMapGird* cell, KorBaseInfo& info) override {
        if (cell->gridType == KorMapGirdType::fire) feed(info);
    }
    void actionMapGirdChange(KorMapGird* cell, KorBaseInfo& info) override {
        // Goes through OnEnterGrid for its test of the terrain, so a change to anything but fire
        // feeds nobody.
        if (cell == soldier->cell()) OnEnterGrid(cell, info);
    }
};

struct FenJinAbilityImpact : FireFedAbility {
    int32_t GetAddAttackRange() override { return cfg(intParam); }
    void feed(KorBaseInfo& info) override { give(soldier, cfg(buffParam), info); }
    // Covers a holder that was already standing in fire, for whom neither event of the base comes.
    // It gets the same buff as on entering.
    void OnEnterRound(KorRoundInfo& info) override {
        if (!soldier->IsDie() && standsOn(soldier, KorMapGirdType::fire)) feed(info);
    }
};

struct FireDogAbilityImpact : FireFedAbility {
    void feed(KorBaseInfo& info) override {
        // Only the awake are fed on entering fire. The buff at the start of a round is a different
        // call and does not ask for it.
        if (IsAwake()) give(soldier, cfg(countParam), info);
    }
    void OnEnterRound(KorRoundInfo& info) override {
        if (standsOn(soldier, KorMapGirdType::fire)) AddBuff(info, nullptr);
    }
};

// Its side's fire lasts longer, and adds to every attack on who stands in it.
struct ImmortalFlameAbilityImpact : PassiveAbility {
    void OnSetMapGrid(TerrainChange& c) override {
        // Both ends count: fire laid exactly rangeParam away is lengthened too. A count of 3 with
        // intParam 2 becomes 5.
        if (c.newtype == KorMapGirdType::fire && distanceTo(c.grid->mapPos) <= cfg(rangeParam))
            c.count += cfg(intParam);
    }
    void actionZhuiJiaDamage(DamageStep& s) override {
        const KorSoldier* target = s.wd.targeter;
        if (!s.isOnceAttack || !isEnemy(target) || !standsOn(target, KorMapGirdType::fire) || !active()) return;
        // Damage this ability added is passed over, or it would add to itself without end. The
        // fire must have been laid by an ally, and the reach is countParam here, not the
        // rangeParam used for lengthening.
        if (within(target, cfg(countParam)) && s.trueAbility != this && isAlly(target->cell()->gridCreater))
            addTrueDamage(s, ofAttack(cfg(s.wd.nature == SkillNature::fire ? probabilityParam : rateParam)));
    }
};

}  // namespace

// The types above sit in an unnamed namespace, so other files can get at them only through what is
// registered here. A new ability needs its own line.
void addCellAndRangeAbilities(Registry& r) {
    r.add<CanNotMoveAbilityImpact>(AbilityType::CanNotMove);
    r.add<CanNotBeTakenAwayAbilityImpact>(AbilityType::CanNotBeTakenAway);
    r.add<AddAttackRangeAbilityImpact>(AbilityType::AddAttackRange);
    r.add<PoZhenTwoAbilityImpact>(AbilityType::PoZhenTwo);
    r.add<JiFengTwoAbilityImpact>(AbilityType::JiFengTwo);
    r.add<LongRangeAbilityImpact>(AbilityType::LongRange);
    r.add<DianQiuAbilityImpact>(AbilityType::DianQiu);
    r.add<FenShaoAbilityImpact>(AbilityType::FenShao);
    r.add<FenJinAbilityImpact>(AbilityType::FenJin);
    r.add<FireDogAbilityImpact>(AbilityType::FireDog);
    r.add<ImmortalFlameAbilityImpact>(AbilityType::ImmortalFlame);
}

}  // namespace Korvane
