/*
 * Brings fighters back from death, banishment or a borrowed shape, and ends those whose undying or
 * cloned state runs out. The timed ones do their work in OnBuffRound once Round() is down to 0, or
 * count round exits in a run slot; the others answer a death within that death's own record. A
 * search for a cell that yields -1 puts a return off or drops it. The brother, the elves and the
 * self-reviver keep one order: ClearAllState first, OnSoldierFuHuoClearBuff last, when the fighter
 * already stands again.
 */
#include "battle/effects/buffs/life_buffs.h"

#include "battle/effects/buffs/card_buffs.h"
#include "battle/effects/buffs/control_buffs.h"
#include "battle/effects/buffs/round_tick_buffs.h"
#include "battle/engine/rules.h"

namespace Korvane {

// Fighters on utilsSoldiers are off the grid though not dead for good, so the egg and the two sons
// leave them out of their revivals.
static bool isBanished(KorSoldier* s) { return s->side()->utilsSoldiers.has(s); }

// An empty cell by chance; -1: the grid is full.
static int32_t anyEmptyPlace(const KorImpact& by) {
    Cells empty = by.combat().found<KorMapGird*>();
    for (KorMapGird* cell : by.combat().GetMapGirds())
        if (cell->IsEmpty()) empty.add(cell);
    return empty.empty() ? -1 : by.drawFrom(empty)->mapPos;
}

// The egg must be dead before FuHuoSoldier runs, because the fighter is put on the egg's own cell.
// With no target, or a banished one, the egg dies all the same and nobody takes its place.
void BugEggBuffImpact::OnBuffRound(KorDamage&, KorBaseInfo& info) {
    if (Round() > 0) return;
    KorDamage& shell = info.add(soldier);
    shell.SetFlag(KorDamageFlag2::tunshi);
    // Copied before the zeroing, or the record would show a loss of 0.
    shell.hp = soldier->hp;
    soldier->hp = 0;
    if (target && !isBanished(target))
        combat().FuHuoSoldier(CreatType::DieCreat, soldier, target, percent(target->MaxHp(), cfg(rateParam)),
                              soldier->MapPos(), target->dir, info);
}

void TransformingBuffImpact::OnBuffRound(KorDamage&, KorBaseInfo& info) {
    if (Round() > 0 || soldier->IsDie()) return;
    // A spirit body can't change back yet: at 0 the rounds go up to 1, which puts the end off
    // until a later call finds it no longer a spirit.
    if (soldier->IsLingTi()) return SetRound(Round() + 1);
    // The exchange empties the field before the call, so the identity is handed back once at most.
    if (KorSoldier* own = std::exchange(targetSoldier, nullptr)) soldier->SetSoldierData(own, info, true);
    KorDamage& wd = info.add(soldier);
    wd.SetFlag(KorDamageFlag::bianshen);
    // Read after SetSoldierData, so both values come from the identity just given back.
    soldier->PerformPropertyChange(KorPropertyType::modelID, soldier->configID, wd.changes());
    soldier->PerformPropertyChange(KorPropertyType::modelID, soldier->modelID, wd.changes());
}

// ---- Two sons

void DoubleAliveBuffImpact::OnCombatSoldierDie(Death& d) {
    // The brother's death starts the countdown afresh, whatever the slot had sunk to while he
    // lived.
    if (d.soldier == doubleAliveSoldier) run(countParam) = cfg(countParam);
}

void DoubleAliveBuffImpact::OnExitRound(KorRoundInfo& info) {
    KorSoldier* brother = doubleAliveSoldier;
    // With countParam 2 the first round exit leaves 1 and stops, the second reaches 0 and goes on.
    // At 0 or below every later exit tries again, so a full grid only delays the return. A dead
    // holder doesn't count down, since IsDie is asked first.
    if (soldier->IsDie() || --run(countParam) > 0 || !brother || !brother->IsDie() || isBanished(brother)) return;
    int32_t pos = soldier->nearestEmpty();
    if (pos < 0) return;
    KorActionCreate* back = combat().ZhaoHuanDeadSoldier(
        CreatType::fuhuo, soldier, brother, percent(brother->MaxHp(), cfg(rateParam)), pos, brother->dir, info);
    if (!back) return;
    // A record from make is not yet in the list; it is appended once the clearing has written its
    // changes into it.
    KorDamage& wd = back->info.make(brother);
    brother->ClearAllState(wd, back->info, brother->GetBuffImpact(BuffType::DoubleAlive));
    back->info.append(wd);
    combat().OnSoldierFuHuoClearBuff(brother, back->info);
    if (awake == 1 && data) player()->AddSkillImpactBySkill(*data, back->info, {KorSkillFlag::xiaohuiByUse});
}

// Does nothing while the brother lives. A living master leaves a buff to the side; a dead one
// stands up near the fallen son, with the share in intParam and not the brother's rateParam.
void DoubleAliveBuffImpact::OnDie(Death& d) {
    if (!doubleAliveSoldier || !doubleAliveSoldier->IsDie() || !master) return;
    if (!master->IsDie()) {
        // Given before the lookup, since the DoubleSon buff found next may be the very one given
        // here.
        give(side(), cfg(buffParam), d.info, FromNobody);
        if (auto* heritage = side()->GetBuffImpact<DoubleSonBuffImpact>()) heritage->master = master;
    } else if (int32_t pos = soldier->nearestEmpty(); pos >= 0 && !isBanished(master)) {
        combat().FuHuoSoldier(CreatType::fuhuo, soldier, master, percent(master->MaxHp(), cfg(intParam)), pos,
                              master->dir, d.info);
    }
}

// ---- The elves' return

Soldiers fallenElves(const KorTeam& side) {
    return side.select(
        [](const KorSoldier* s) { return s->IsDie() && s->IsCareerRace(CareerRace::jingling) && !s->IsCalled(); });
}

// Without findableOnly the draw also takes those that CanFind rejects: enough to be named as
// reviver, though not to choose the first place.
static KorSoldier* drawGatherer(KorImpact& by, bool findableOnly) {
    Soldiers list = by.side()->select([=](const KorSoldier* s) {
        return s->HasAbility(AbilityType::SpiritDieGetAbility) && (!findableOnly || s->CanFind());
    });
    return list.empty() ? nullptr : by.drawFrom(list);
}

// An elf that finds no place or fails to return still uses up one of the count: with countParam 3
// and one failure, two come back at most.
void reviveElves(KorBuffImpact& time, KorBaseInfo& info, Func<KorSoldier*(KorSoldier*&)> reviver) {
    KorCombat& combat = time.combat();
    Soldiers fallen = fallenElves(*time.side());
    if (fallen.empty()) return;
    KorSoldier* gatherer = drawGatherer(time, true);
    for (int32_t n = time.cfg(countParam); n > 0 && !fallen.empty(); --n) {
        KorSoldier* elf = time.drawFrom(fallen);
        // The place is chosen before the reviver is asked, so a gatherer named in this turn sets
        // the place from the next elf on.
        int32_t pos = gatherer ? gatherer->nearestEmpty() : anyEmptyPlace(time);
        if (pos < 0) continue;
        KorSoldier* by = reviver(gatherer);
        KorActionCreate* back = combat.FuHuoSoldier(CreatType::DieCreat, by, elf,
                                                    percent(elf->MaxHp(), time.cfg(rateParam)), pos, elf->dir, info);
        if (!back) continue;
        // With no reviver the action is credited to the side's first findable fighter. The list is
        // read after the revival, so this may be the elf itself.
        if (Soldiers present = time.side()->findable(); !by && !present.empty()) back->soldier = present[0];
        KorDamage& wd = back->info.make(elf, elf);
        elf->OnDamage(wd, back->info, {.fromdie = true});  // of nothing: those who watch the HP hear of it
        elf->ClearAllState(wd, back->info);
        combat.OnSoldierFuHuoClearBuff(elf, back->info);
    }
}

namespace {

struct SpiritTimeBuffImpact : ExitXRoundBuff {
    void DoSomething(KorBaseInfo& info) override {
        // Assigning through the reference keeps the drawn gatherer for the remaining elves. If
        // none has the ability it stays null and is drawn for again at the next elf.
        reviveElves(*this, info, [this](KorSoldier*& gatherer) {
            return gatherer ? gatherer : gatherer = drawGatherer(*this, false);
        });
    }
};

// Revives its holder where it lies, unless an egg or another has come there.
struct FuHuoBuffImpact : FighterBuff {
    void OnDie(Death& d) override {
        // The slot marks the one revival as spent. A taken cell returns before it is set, so such
        // a death doesn't use it up.
        if (run(countParam) || combat().isTaken(soldier->MapPos(), soldier)) return;
        run(countParam) = 1;
        KorDamage& wd = d.info.make(soldier, soldier);
        wd.SetFlag(KorDamageFlag::fuhuo);
        // Records count losses as positive, so a gain of 300 is written as -300.
        wd.hp = wrapSub(0, percent(soldier->MaxHp(), cfg(rateParam)));
        soldier->ClearAllState(wd, d.info);
        soldier->OnRecovery(wd, d.info, {.fromdie = true});
        combat().OnSoldierFuHuoClearBuff(soldier, d.info);
    }
};

// Undying: whatever happens leaves it at 1 HP, and when it runs out its holder dies.
struct BuSiBuffImpact : FighterStatsBuff {
    bool CanAddBuff(BuffGate&) override { return false; }
    bool ProhibitBeTakenAway() override { return true; }
    void OnBearHp(DamageStep& s) override { spare(s.wd); }
    void OnDelayHp(DamageStep& s) override { spare(s.wd); }
    void OnBuffRound(KorDamage&, KorBaseInfo& info) override {
        if (Round() > 0) return;
        KorDamage& wd = info.make(soldier, soldier);
        // The buff comes off before the HP are zeroed and OnDie is called, so that its holder dies
        // without it.
        soldier->RemoveBuff(buffType(), wd, nullptr, info);
        wd.hp = std::max<int32_t>(soldier->hp, 1);  // more, if nothing has struck it meanwhile
        soldier->hp = 0;
        info.append(wd);
        if (!soldier->isGone()) soldier->OnDie(nullptr, wd, info);
    }

private:
    // Marks the record and leaves wd.hp as it is; the flags tell whoever applies the damage to
    // spare the holder.
    void spare(KorDamage& wd) const {
        if (soldier->isGone()) return;  // it has no cell to stand up on
        wd.SetFlag(KorDamageFlag2::lingti);
        wd.SetFlag(KorDamageFlag2::noxishou);
    }
};

// A clone deals and takes other damage than its master, and vanishes when it runs out.
struct IsCloneBuffImpact : FighterStatsBuff {
    bool ProhibitUseSkill() override { return true; }
    bool CanAddBuff(BuffGate& g) override { return !IsYiChangBuffType(g.buff.buffType); }
    void OnCauseHP(DamageStep& s) override { scale(s.wd, cfg(rateParam)); }
    void OnBearHp(DamageStep& s) override { scale(s.wd, cfg(intParam)); }
    void OnBuffRound(KorDamage&, KorBaseInfo& info) override {
        // A clone turned spirit doesn't wait for its rounds: they drop to 0 and it vanishes in
        // this same call.
        if (soldier->IsLingTi()) SetRound(0);
        if (Round() > 0) return;
        devour(soldier, info);
        take(soldier, BuffID(), info, FromNobody);
    }

private:
    // Applies the rate once for each stack. With a rate that halves and two stacks, 800 becomes
    // 400, then 200. Heals, being negative, pass unchanged.
    void scale(KorDamage& wd, int32_t rate) const {
        for (int32_t n = wd.hp > 0 ? Overlying() : 0; n > 0; --n) wd.hp = percent(wd.hp, rate);
    }
};

// Banished to the other world. After some rounds it falls onto any empty cell.
struct YiJieZhiMenBuffImpact : Helpless<FighterBuff> {
    bool ProhibitBeMove() override { return true; }
    void OnExitRound(KorRoundInfo& round) override {
        // The run slot counts round exits, while cfg(intParam) below is a switch of its own. Once
        // the count is reached, a full grid means another try at the next exit.
        if (++run(intParam) < cfg(countParam)) return;
        int32_t pos = anyEmptyPlace(*this);
        if (pos < 0) return;
        // The return comes before RemoveBuff: OnBuffRemove asks isBanished, and would otherwise
        // bring the holder back a second time.
        KorBaseInfo& info = recordOf(comeBack(pos, round), round);
        KorDamage& wd = info.add(soldier, soldier);
        soldier->RemoveBuff(BuffID(), 1, wd, this, info);
        if (cfg(intParam) > 0) {
            soldier->SetSp(0, wd);
            soldier->AddBuff(mCreater, cfg(buffParam), 1, &wd, this, info);
        }
        harm(soldier, percent(soldier->MaxHp(), cfg(rateParam)), info, mCreater);
        // Raised last, even when the fall has killed the holder.
        combat().raise<&KorImpact::actionOnComeBack>(soldier, info);
    }
    // Taken off by another effect: nothing else would bring its holder back.
    void OnBuffRemove(KorDamage&, KorBaseInfo& info) override {
        if (isBanished(soldier)) comeBack(anyEmptyPlace(*this), info);
    }

private:
    KorActionMove* comeBack(int32_t pos, KorBaseInfo& info) {
        return combat().SoldierLeaveOrEnterCombat(pos, false, soldier, KorMoveFlag::transfer, info);
    }
};

}  // namespace

// One class serves BuSi, SiGe and WangQu, which is why it takes itself off by buffType() and not
// by a fixed type.
void addLifeBuffs(Registry& r) {
    r.add<BuSiBuffImpact>(BuffType::BuSi);
    r.add<BuSiBuffImpact>(BuffType::SiGe);              // a spirit body
    r.add<Helpless<BuSiBuffImpact>>(BuffType::WangQu);  // a spirit body that only stands there
    r.add<IsCloneBuffImpact>(BuffType::IsClone);
    r.add<BugEggBuffImpact>(BuffType::BugEgg);
    r.add<YiJieZhiMenBuffImpact>(BuffType::YiJieZhiMen);
    r.add<TransformingBuffImpact>(BuffType::Transforming);
    r.add<FuHuoBuffImpact>(BuffType::FuHuo);
    r.add<DoubleAliveBuffImpact>(BuffType::DoubleAlive);
    r.add<SpiritTimeBuffImpact>(BuffType::SpiritTime);
}

}  // namespace Korvane
