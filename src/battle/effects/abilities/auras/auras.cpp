/*
 * Runs auras as a chain of small steps that derived auras replace one at a time. RefreshBuff
 * either withdraws the aura or lets refreshReceivers compare mBuffers with receivers(), which
 * filters what GetTargets finds; grant and release then act on the difference. mBuffers is the
 * shared memory of who has been served, so it has to be corrected before a refresh when buffs
 * vanish by other means. The derived auras here mostly change the area, the condition for a
 * refresh or what happens around it.
 */
#include "battle/effects/abilities/auras/auras.h"

#include "battle/effects/buffs/damage_buffs.h"

namespace Korvane {

Soldiers GuangHuanAbilityImpact::GetTargets(int32_t range, SoldierCamp camp) {
    return auraArea(soldier, range, camp, cfg(probabilityParam) > 0);
}

Soldiers GuangHuanAbilityImpact::perhapsWithoutHolder(Soldiers list) {
    // A countParam of zero or less leaves the holder in, if GetTargets found it.
    if (cfg(countParam) > 0) list.remove(soldier);
    return list;
}

Soldiers GuangHuanAbilityImpact::receivers() {
    return only(perhapsWithoutHolder(candidates()), fittingRace(cfg(rateParam)));
}

// Writes into a record the caller already has, so several buffs can be stripped from one fighter
// under the same record. SteadyAura passes a count of 1 to take back a single stack.
void GuangHuanAbilityImpact::strip(KorDamage& wd, int32_t buffID, KorBaseInfo& info, int32_t count) {
    wd.targeter->RemoveBuff(buffID, count, wd, nullptr, info);
}

void GuangHuanAbilityImpact::RemoveAllBuffer(KorBaseInfo& info) {
    // Strips buffParam directly and does not go through release. An aura that grants something
    // else has to override this too if its holder's death should take that back, since OnDie comes
    // straight here.
    dropAll(mBuffers, [&](KorSoldier* s) { strip(info.add(s), cfg(buffParam), info); });
}

void GuangHuanAbilityImpact::RefreshBuff(KorBaseInfo& info) {
    if (present())
        refreshReceivers(info);
    else
        withdraw(info);
}

Soldiers GuangHuanAbilityImpact::refreshReceivers(KorBaseInfo& info) {
    Soldiers targets = receivers();
    // With A and B in mBuffers and B and C as targets, A is released, C is granted the buff and B
    // keeps what it has.
    followTargets(
        mBuffers, targets, [&](KorSoldier* s) { release(info.add(s), info); },
        [&](KorSoldier* s) { grant(info.add(s), info); });
    // Lets an override go on with the same targets without searching the area again.
    return targets;
}

// A revival has cleared somebody's buffs.
void GuangHuanAbilityImpact::actionSoldierFuHuoClearBuff(KorSoldier*, KorBaseInfo& info) {
    // Without this, those who lost the buff would still count as served and the refresh would give
    // them nothing.
    mBuffers.removeIf([this](const KorSoldier* s) { return !s->HasBuff(cfg(buffParam)); });
    RefreshBuff(info);
}

namespace {

// Ice crystal: never burns. Its aura works only when it is awake.
struct BingJingAbilityImpact : GuangHuanAbilityImpact {
    bool CanAddBuff(BuffGate& g) override { return g.buff.buffType != BuffType::ZhuoShao; }
    void RefreshBuff(KorBaseInfo& info) override {
        // While it is not awake, a refresh neither gives nor withdraws; RemoveAllBuffer on death
        // is not held back by this.
        if (IsAwake()) GuangHuanAbilityImpact::RefreshBuff(info);
    }
};

// Cooling: also clears the ground around it.
struct JiangWenAbilityImpact : GuangHuanAbilityImpact {
    // intParam is the number of cells to clear here, so the base must not read it as a camp.
    SoldierCamp GetCamp() override { return SoldierCamp::team; }
    void OnExitRound(KorRoundInfo& info) override {
        if (soldier->IsDie()) return;
        forDrawn(only(cellsAround(1), hasTerrain), cfg(intParam), [&](KorMapGird* cell) { clearTerrain(cell, info); });
    }
};

// Reaches who stands in the holder's column and, awake, in its row.
struct WallAbilityImpact : GuangHuanAbilityImpact {
    Soldiers GetTargets(int32_t, SoldierCamp camp) override {
        // Whether it is awake is asked at each refresh, so the row joins or drops out at the next
        // one. The configured range has no effect.
        return IsAwake() ? combat().GetSoldiersByLineRow(soldier, soldier->PosRow(), soldier->PosCol(), camp)
                         : combat().GetSoldiersByLineRow(soldier, soldier->PosCol(), camp);
    }
};

// Covers who is behind the holder, or in front of it.
struct GuardAbilityImpact : GuangHuanAbilityImpact {
    Soldiers GetTargets(int32_t, SoldierCamp camp) override {
        // probabilityParam chooses the direction here, not a ring.
        Soldiers list = combat().GetSoldiersByWay(soldier, cfg(probabilityParam) > 0, camp);
        // The holder is put in so that countParam can decide in receivers() whether it stays.
        list.add(soldier);
        return list;
    }
};

// For the poisoned. Awake, it keeps the enemies' poison fresh.
struct SpecialAbilityImpact : GuangHuanAbilityImpact {
    Soldiers GetTargets(int32_t range, SoldierCamp camp) override {
        bool ring = cfg(probabilityParam) > 0;
        return only(ring ? GuangHuanAbilityImpact::GetTargets(range, camp) : soldier->around(range, camp), isPoisoned);
    }
    void actionSoldierAddBuff(BuffChange& c) override {
        // Fresh poison can make a fighter eligible without any move, so the aura must look again.
        if (c.buff->buffType() == BuffType::ZhongDu) RefreshBuff(c.info);
    }
    void OnExitRound(KorRoundInfo&) override {
        if (!IsAwake()) return;
        // Resets the remaining rounds to the full length at the end of each round, for enemies
        // within 10 whatever rangeParam says.
        for (const KorSoldier* s : soldier->around(10, SoldierCamp::enemy, true))
            if (KorBuffImpact* poison = s->GetBuffImpact(BuffType::ZhongDu)) poison->SetRound(poison->MaxRound());
    }
};

// Also marks enemies that step into its reach.
struct PowerAbilityImpact : GuangHuanAbilityImpact {
    void actionSoldierMove(Move& m) override {
        if (!active()) return;
        RefreshBuff(m.info);
        // The mark is for arriving from outside; an enemy that moves about within the reach gets
        // no new one.
        if (!isEnemy(m.soldier) || !cameIntoReach(m)) return;
        KorDamage& wd = m.info.add(m.soldier, soldier);
        // countParam is the buff of the mark here, and a positive one also makes receivers() leave
        // out the holder.
        giveInto(wd, cfg(countParam), m.info);
        if (const KorAbilityImpact* more = IsAwake() ? partner(AbilityType::OutRangeEnemyBeHit) : nullptr)
            giveInto(wd, more->cfg(buffParam), m.info);
    }
};

// Lends the holder's strength as true damage.
struct DestroyAbilityImpact : GuangHuanAbilityImpact {
    Soldiers GetTargets(int32_t range, SoldierCamp camp) override { return soldier->around(range, camp, true); }
    void RefreshBuff(KorBaseInfo& info) override {
        GuangHuanAbilityImpact::RefreshBuff(info);
        // Runs after the base refresh, so that newcomers have the buff by then and learn whose
        // strength they are lent. Listed fighters without the buff are skipped.
        for (const KorSoldier* s : mBuffers)
            if (auto* lent = buffOf<AddChunCuiBuffImpact>(s, BuffType::AddChunCui)) lent->SetFrom(soldier, this);
    }
};

// A stack for each elf that the side began with.
struct NewMoonTwoAbilityImpact : GuangHuanAbilityImpact {
    int32_t overlying = 0;

    int32_t AddBuffOverlying() override { return overlying; }
    void AfterStartCombat() override {
        // Must come before the base call, whose first refresh already grants with this number. It
        // is not counted again: with 4 elves at the start, a fighter that comes into reach later
        // still gets 4 stacks, even if elves have died.
        overlying = side()->findable(CareerRace::jingling).size();
        GuangHuanAbilityImpact::AfterStartCombat();
    }
};

// Also lowers the shots that its holder takes.
struct CangQiongTwoAbilityImpact : GuangHuanAbilityImpact {
    void OnAttackRangeDamageSub(DamageStep& s) override {
        // With rateParam 25, a shot from a range above 1 keeps 75 percent; an attacker with range
        // 1 is not affected.
        if (s.wd.attacker && s.wd.attacker->AttackRange > 1 && s.wd.hp > 0) scale(s.wd, 100 - cfg(rateParam));
    }
};

}  // namespace

void addAuraAbilities(Registry& r) {
    r.add<GuangHuanAbilityImpact>(AbilityType::GuangHuan);
    r.add<BingJingAbilityImpact>(AbilityType::BingJing);
    r.add<JiangWenAbilityImpact>(AbilityType::JiangWen);
    r.add<WallAbilityImpact>(AbilityType::Wall);
    r.add<GuardAbilityImpact>(AbilityType::Guard);
    r.add<SpecialAbilityImpact>(AbilityType::Special);
    r.add<PowerAbilityImpact>(AbilityType::Power);
    r.add<DestroyAbilityImpact>(AbilityType::Destroy);
    r.add<NewMoonTwoAbilityImpact>(AbilityType::NewMoonTwo);
    r.add<CangQiongTwoAbilityImpact>(AbilityType::CangQiongTwo);
}

}  // namespace Korvane
