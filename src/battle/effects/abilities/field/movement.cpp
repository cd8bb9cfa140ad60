#include "battle/effects/abilities/field/movement.h"

namespace Korvane {
namespace {

// ---- For the holder

// So many stacks, or one for each cell.
struct MoveAddBuffAbilityImpact : PassiveAbility {
    virtual void gainMore(KorDamage&, KorBaseInfo&, int32_t /*stacks*/) {}

    void OnMove(Move& m) override {
        int32_t stacks = cfg(intParam) > 0 ? cfg(intParam) : cellsMoved(m);
        KorDamage& wd = m.info.add(soldier, soldier);
        giveInto(wd, cfg(buffParam), m.info, {}, stacks);
        gainMore(wd, m.info, stacks);
        fired();
    }
};

// Footwork: awake, of two buffs.
struct ZouWeiAbilityImpact : MoveAddBuffAbilityImpact {
    void gainMore(KorDamage& wd, KorBaseInfo& info, int32_t stacks) override {
        if (IsAwake()) giveInto(wd, cfg(rateParam), info, {}, stacks);
    }
};

struct YouZuAbilityImpact : PassiveAbility {
    void OnMove(Move& m) override { give(soldier, cfg(buffParam), m.info, Nameless); }
};

struct MoveAddHpAbilityImpact : PassiveAbility {
    void OnMove(Move& m) override {
        if (soldier->IsDie() || !soldier->needsHealing()) return;
        heal(soldier, (ofMaxHp(cfg(rateParam)) + cfg(intParam)) * cellsMoved(m), m.info,
             flagged(KorDamageFlag::zhiliao));
    }
};

// Shakes off what ails it as it moves.
struct GhostAbilityImpact : PassiveAbility {
    void AfterStartCombat() override {
        if (IsAwake() && side()->HasBuff(BuffType::MoHun)) giveSilently(soldier, cfg(rateParam), NoCreator);
    }
    void OnMove(Move& m) override {
        combat().ClearNegativeBuff(soldier, soldier, m.info, cfg(countParam), this);
        give(soldier, cfg(buffParam), m.info, Nameless);
    }
};

// Begins each round free of statuses, with one buff if it has stood still and another if not.
struct NoMoveAddBuffAbilityImpact : PassiveAbility {
    void OnMove(Move&) override { ++run(countParam); }
    void OnEnterRound(KorRoundInfo& info) override {
        if (soldier->IsDie()) return;
        for (const KorBuffImpact* status : select(soldier->buffImps, isStatus))
            take(soldier, status->BuffID(), info, NoAttacker);
        give(soldier, cfg(run(countParam) == 0 ? buffParam : intParam), info, Nameless);
        run(countParam) = 0;
    }
};

// A stat is higher while it stands in fire.
struct InFireAddDamageAbilityImpact : PassiveAbility {
    void OnEnterRound(KorRoundInfo&) override { check(); }
    void OnStartAttack(Attack&) override { check(); }
    void OnMove(Move&) override { check(); }
    void actionMapGirdChange(KorMapGird*, KorBaseInfo&) override { check(); }

private:
    void check() {
        if (!present() || !soldier->cell()) return;
        bool inFire = standsOn(soldier, KorMapGirdType::fire);
        propertySet.SetAttributeValue(PropertyType{cfg(intParam)}, inFire ? cfg(rateParam) * 100 : 0);
    }
};

// In a round in which it has moved its plain attacks strike twice; awake, in any other they heal it.
struct RunHuaAbilityImpact : PassiveAbility {
    void OnMove(Move&) override { run(intParam) = 1; }
    void OnExitRound(KorRoundInfo&) override { run(intParam) = 0; }
    void OnAfterOnceAttack(Attack& a) override {
        if (a.skill || run(countParam)) return;
        if (!run(intParam)) {
            if (IsAwake() && !soldier->IsDie())
                hurt(soldier, -ofMaxHp(cfg(intParam)), a.info, [](KorDamage& wd) { wd.attacker = nullptr; });
        } else if (!a.target->IsDie() && soldier->CanGoTurn()) {
            Busy own(run(countParam));
            soldier->PerformOnceAttack(a.target, *a.outer,
                                       {.rate = cfg(rateParam), .limits = a.limits.with(SkillLimit::gebulin, a.info)});
            fired();
        }
    }
};

// ---- For its side

// Takes off with all who are faster than the faster of the last two enemies.
struct QiFeiAbilityImpact : PassiveAbility {
    void OnMove(Move& m) override {
        auto speed = [](KorSoldier* s) { return s->GetProperty(PropertyType::Speed); };
        const Soldiers& foes = side()->enemy()->soldiers;
        int32_t pace = foes.size() < 2 ? 0 : std::max(speed(foes[foes.size() - 2]), speed(foes.back()));
        giveAll(only(side()->findable(), [&](KorSoldier* s) { return speed(s) > pace; }), cfg(buffParam), m.info);
    }
};

// Its momentum carries the side along.
struct QiShiAbilityImpact : PassiveAbility {
    void OnMove(Move& m) override { giveAll(only(side()->findable(), isOriginal), cfg(buffParam), m.info); }
};

// Repairs itself and, awake, some allies; at another rate on an eye cell.
struct XiuFuAbilityImpact : PassiveAbility {
    void OnMove(Move& m) override {
        Soldiers mended = listOf(soldier);
        if (IsAwake())
            forDrawn(without(allies(cfg(rangeParam)), soldier), cfg(intParam), [&](KorSoldier* s) { mended.add(s); });
        int32_t amount = ofAttack(cfg(standsOn(soldier, KorMapGirdType::eye) ? countParam : rateParam));
        for (KorSoldier* s : mended) heal(s, amount, m.info);
    }
};

// Sets the strongest swordsman near it going, a few times a round.
struct QiDongAbilityImpact : PassiveAbility {
    void OnMove(Move& m) override {
        if (run(intParam) || run(countParam) >= cfg(countParam)) return;
        Soldiers ready = only(allies(cfg(rangeParam)), [this](KorSoldier* s) {
            return s != soldier && s->IsCareerRace(CareerRace::jianshi) && s->FindAttackTarget();
        });
        if (ready.empty()) return;
        ++run(countParam);
        Busy own(run(intParam));
        if (KorSoldier* swordsman = strongestOf(ready)) attackOnce(swordsman, m.info, cfg(rateParam));
    }
    void OnExitRound(KorRoundInfo&) override { run(countParam) = 0; }
};

// ---- Who comes into its reach, and who drops out of it

struct ReachWatcher : PassiveAbility {
protected:
    // Those in reach from one cell who are not from another. Allies are found though invisible.
    Soldiers onlyFrom(int32_t pos, int32_t other, SoldierCamp camp) const {
        auto inReach = [&](int32_t at) {
            RowCol cell = rowCol(combat().mapRowCount, at);
            return combat().GetSoldierCamp(soldier, cell.row, cell.col, soldier->AttackRange, camp,
                                           camp == SoldierCamp::team);
        };
        Soldiers also = inReach(other);
        return only(inReach(pos), [&](KorSoldier* s) { return !also.has(s); });
    }
};

// Shakes the souls of the enemies it comes near.
struct LiHunAbilityImpact : ReachWatcher {
    void OnMove(Move& m) override {
        giveAll(onlyFrom(m.nowpos, m.oldpos, SoldierCamp::enemy), cfg(buffParam), m.info, NoAttacker);
    }
    void actionOnComeBack(KorSoldier* s, KorBaseInfo& info) override {
        if (isEnemy(s) && within(s, soldier->AttackRange)) give(s, cfg(buffParam), info);
    }
};

// Guards the souls of the allies it leaves behind.
struct YuHunAbilityImpact : ReachWatcher {
    void OnMove(Move& m) override {
        giveAll(onlyFrom(m.oldpos, m.nowpos, SoldierCamp::team), cfg(buffParam), m.info, NoAttacker);
    }
    void actionOnComeBack(KorSoldier* s, KorBaseInfo& info) override {
        if (isAlly(s) && soldier->GetDistance(s) >= soldier->AttackRange) take(s, cfg(buffParam), info);
    }
};

// ---- Against its enemies

// Strikes all around where it arrives.
struct CatchHitAbilityImpact : PassiveAbility {
    void OnMove(Move& m) override {
        if (run(intParam) || !soldier->CanGoTurn()) return;
        Soldiers targets = prey(cfg(rangeParam));
        if (targets.empty()) return;
        Busy own(run(intParam));
        KorBaseInfo& landing = act(m.info);
        strikeAll(targets, landing);
        for (KorSoldier* s : targets)
            if (!s->IsDie()) give(s, cfg(buffParam), landing);
    }
};

// Gas escapes as it moves; awake, also after a round in which it stood still.
struct PoisonGasAbilityImpact : PassiveAbility {
    void OnMove(Move& m) override {
        ++run(intParam);
        Do(m.info, cfg(countParam));
    }
    void OnExitRound(KorRoundInfo& info) override {
        if (IsAwake() && run(intParam) == 0) Do(info, cfg(intParam));
        run(intParam) = 0;
    }
    void Do(KorBaseInfo& info, int32_t victims) {
        Soldiers near = combat().GetAttackSoldierCamp(soldier, soldier->PosRow(), soldier->PosCol(), cfg(rangeParam),
                                                      SoldierCamp::enemy);
        forDrawn(std::move(near), victims, [&](KorSoldier* s) { give(s, cfg(buffParam), info); });
    }
};

}  // namespace

void addMovementAbilities(Registry& r) {
    r.add<ShuiShengAbilityImpact>(AbilityType::ShuiSheng);
    r.add<MoveAddBuffAbilityImpact>(AbilityType::MoveAddBuff);
    r.add<ZouWeiAbilityImpact>(AbilityType::ZouWei);
    r.add<YouZuAbilityImpact>(AbilityType::YouZu);
    r.add<MoveAddHpAbilityImpact>(AbilityType::MoveAddHp);
    r.add<GhostAbilityImpact>(AbilityType::Ghost);
    r.add<NoMoveAddBuffAbilityImpact>(AbilityType::NoMoveAddBuff);
    r.add<InFireAddDamageAbilityImpact>(AbilityType::InFireAddDamage);
    r.add<RunHuaAbilityImpact>(AbilityType::RunHua);
    r.add<QiFeiAbilityImpact>(AbilityType::QiFei);
    r.add<QiShiAbilityImpact>(AbilityType::QiShi);
    r.add<XiuFuAbilityImpact>(AbilityType::XiuFu);
    r.add<QiDongAbilityImpact>(AbilityType::QiDong);
    r.add<LiHunAbilityImpact>(AbilityType::LiHun);
    r.add<YuHunAbilityImpact>(AbilityType::YuHun);
    r.add<CatchHitAbilityImpact>(AbilityType::CatchHit);
    r.add<PoisonGasAbilityImpact>(AbilityType::PoisonGas);
}

}  // namespace Korvane
