// Abilities that keep as many stacks of a buff on their holder as there is something to count on the battlefield.
#include "battle/effects/abilities/passive_ability.h"

namespace Korvane {
namespace {

// Derived abilities supply GetCount, and the events below bring the stacks in line with it. No
// count is stored: each refresh counts afresh, so a change that no event reported is made good by
// the next one.
struct AddBuffByRoundAbilityImpact : PassiveAbility {
    virtual int32_t GetCount() { return 0; }

    void RefreshBuff(KorBaseInfo& info) override {
        // Passes the total wanted, not a difference: when the count falls from 3 to 1, stacksTo is
        // given 1. While the ability is not active, the stacks stay as they are.
        if (active()) stacksTo(cfg(buffParam), GetCount(), info);
    }
    void RemoveAllBuffer(KorBaseInfo& info) override {
        if (soldier->HasBuff(cfg(buffParam))) take(soldier, cfg(buffParam), info, NoCause);
    }

    // Whatever may change the count.
    void AfterStartCombat() override { RefreshBuff(combat().noRecord()); }
    void OnCombatSoldierDie(Death& d) override { RefreshBuff(d.info); }
    void actionSoldierMove(Move& m) override { RefreshBuff(m.info); }
    void actionSoldierEndAttack(Attack& a) override { RefreshBuff(a.info); }
    void actionSoldierUseSkill(CardPlay& p) override { RefreshBuff(p.info); }
    void actionSoldierEnterBattle(Spawn& s) override { RefreshBuff(s.info); }
    void actionSoldierTunshiYinBao(KorSoldier*, KorSoldier*, KorBaseInfo& info, bool) override { RefreshBuff(info); }
    void actionMapGirdChange(KorMapGird*, KorBaseInfo& info) override { RefreshBuff(info); }

protected:
    // The living of the side's list, on a cell or not.
    template <class Test> int32_t countListed(int32_t range, Test test) const {
        // The test runs before the check for death, so it must cope with dead fighters.
        return std::ranges::count_if(side()->soldiers,
                                     [&](const KorSoldier* s) { return test(s) && !s->IsDie() && within(s, range); });
    }
};

// Burning cells beside it.
struct FireAddDefenceAbilityImpact : AddBuffByRoundAbilityImpact {
    // The distance is fixed at 1; rangeParam is not read.
    int32_t GetCount() override { return countTerrain(KorMapGirdType::fire, 1); }
};

// Entangled foes.
struct ChanGenAbilityImpact : AddBuffByRoundAbilityImpact {
    int32_t GetCount() override {
        // The camp is the one the holder attacks, asked at each count, not a fixed enemy side.
        return count(soldier->AttackSoldierCamp(), cfg(rangeParam), holding(BuffType::ChanRao));
    }
};

// Its own side around it, itself included.
struct ShengGuangAbilityImpact : AddBuffByRoundAbilityImpact {
    int32_t GetCount() override {
        // Two allies beside the holder make 3, and a holder on its own still has 1.
        return count(SoldierCamp::team, 1, [](const KorSoldier*) { return true; });
    }
};

// Its clones.
struct DemonsAbilityImpact : AddBuffByRoundAbilityImpact {
    int32_t GetCount() override {
        // Compares the direct master, so a clone made by a clone does not count for the first
        // holder.
        return countListed(cfg(rangeParam), [this](const KorSoldier* s) { return s->Master == soldier; });
    }
};

// Bleeding enemies.
struct XueQiTwoAbilityImpact : AddBuffByRoundAbilityImpact {
    int32_t GetCount() override { return count(SoldierCamp::enemy, cfg(rangeParam), holding(BuffType::LiuXue)); }
};

// The bleeding of both sides.
struct ButterFlyAbilityImpact : AddBuffByRoundAbilityImpact {
    // The range comes from countParam here, unlike in the abilities above.
    int32_t GetCount() override { return count(SoldierCamp::all, cfg(countParam), holding(BuffType::LiuXue)); }
};

// Other goblins.
struct BaoTuanAbilityImpact : AddBuffByRoundAbilityImpact {
    int32_t GetCount() override {
        // The holder is left out, so a goblin with no other goblin in range has a count of 0.
        return count(SoldierCamp::team, cfg(rangeParam),
                     [this](const KorSoldier* s) { return s != soldier && s->IsCareerRace(CareerRace::gebulin); });
    }
};

// Allies of a configured race.
struct WeiYanBilityImpact : AddBuffByRoundAbilityImpact {
    int32_t GetCount() override {
        // A positive intParam leaves the holder out. Otherwise it counts as well, but only if it
        // fits the race like the others.
        bool itselfToo = cfg(intParam) <= 0;
        return count(SoldierCamp::team, cfg(rangeParam), [&, race = cfg(rateParam)](const KorSoldier* s) {
            return (s != soldier || itselfToo) && fitsRace(s, race);
        });
    }
};

// Flame demons. The death of one heals the weakest near the holder.
struct FireBathTwoAbilityImpact : AddBuffByRoundAbilityImpact {
    int32_t GetCount() override {
        return countListed(cfg(rangeParam), [this](const KorSoldier* s) { return s != soldier && isFlameDemon(s); });
    }
    void OnCombatSoldierDie(Death& d) override {
        // A dead holder neither recounts nor heals.
        if (soldier->IsDie()) return;
        // Comes before the conditions of the heal, because the count has to follow any death, not
        // just that of an allied flame demon.
        RefreshBuff(d.info);
        if (soulBroken() || !isFlameDemon(d.soldier) || !isAlly(d.soldier)) return;
        // The amount depends on the dead, not on the healed: with MaxHp 500 and rateParam 20 it is
        // 100. The range limits who is healed, not where the demon died, and without a candidate
        // nothing happens.
        if (KorSoldier* weakest = GetBestSoldierByHp(allies(cfg(countParam)), false, true))
            heal(weakest, percent(d.soldier->MaxHp(), cfg(rateParam)), d.info);
    }
};

// The lone knight: one stack as the only one of its side, and less damage while no other stands beside it.
struct NoKnightAbilityImpact : AddBuffByRoundAbilityImpact {
    void RefreshBuff(KorBaseInfo& info) override {
        // The count runs over the whole side at any distance. As the holder has to be a knight
        // itself, a total of 1 means that it is the one.
        bool alone = isKnight(soldier) && std::ranges::count_if(side()->soldiers, isKnight) == 1;
        // Acts only when the state has changed, so repeated events neither pile up stacks nor take
        // a buff that is not there.
        if (cfg(buffParam) == 0 || alone == soldier->HasBuff(cfg(buffParam))) return;
        if (alone)
            give(soldier, cfg(buffParam), info, NoAttacker);
        else
            take(soldier, cfg(buffParam), info, NoAttacker);
    }
    void OnDamageSub(DamageStep& s) override {
        // Stricter than isKnight: a neighbour that is an envoy, hidden or not an original does not
        // count as a comrade, so the protection stays. It does not depend on the stack either: a
        // second knight far away ends the stack but not this.
        int32_t comrades = count(SoldierCamp::team, 1, [this](const KorSoldier* k) {
            return k != soldier && k->Career() == CareerRace::qishi && !k->IsCareerRace(CareerRace::shizhe) &&
                   isOriginal(k) && !k->IsYinShen();
        });
        // With rateParam 20, the hit keeps 80 percent.
        if (comrades == 0) scale(s.wd, 100 - cfg(rateParam));
    }
    // A knight that can't be found does not spoil the holder's being alone, but a holder that
    // can't be found is not alone either.
    static bool isKnight(const KorSoldier* s) { return s->IsCareerRace(CareerRace::qishi) && s->CanFind(); }
};

}  // namespace

void addCountedBuffAbilities(Registry& r) {
    r.add<FireAddDefenceAbilityImpact>(AbilityType::FireAddDefence);
    r.add<ChanGenAbilityImpact>(AbilityType::ChanGen);
    r.add<ShengGuangAbilityImpact>(AbilityType::ShengGuang);
    r.add<DemonsAbilityImpact>(AbilityType::Demons);
    r.add<XueQiTwoAbilityImpact>(AbilityType::XueQiTwo);
    r.add<ButterFlyAbilityImpact>(AbilityType::ButterFly);
    r.add<BaoTuanAbilityImpact>(AbilityType::BaoTuan);
    // The same class serves two ability types; a change to it affects both.
    r.add<BaoTuanAbilityImpact>(AbilityType::GroupsPower);
    r.add<WeiYanBilityImpact>(AbilityType::WeiYan);
    r.add<FireBathTwoAbilityImpact>(AbilityType::FireBathTwo);
    r.add<NoKnightAbilityImpact>(AbilityType::NoKnight);
}

}  // namespace Korvane
