// Abilities that keep as many stacks of a buff on their holder as there is something to count on the battlefield.
#include "battle/engine/search.h"

namespace Korvane {
namespace {

struct AddBuffByRoundAbilityImpact : KorAbilityImpact {
    virtual int32_t GetCount() = 0;

    void RefreshBuff(KorBaseInfo& info) override {
        if (soldier->IsDie() || !soldier->AbilityEffect()) return;
        int32_t more = GetCount() - soldier->GetBuffOverlyingByConifg(cfg(buffParam));
        if (more > 0) give(soldier, cfg(buffParam), info, {}, more);
        if (more < 0) take(soldier, cfg(buffParam), info, {}, -more);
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
    template <class Test> int32_t count(SoldierCamp camp, int32_t range, Test test) const {
        int32_t n = 0;
        eachSoldier(combat(), {combat(), soldier->PosRow(), soldier->PosCol(), range}, soldier->side(), camp,
                    [&](const KorSoldier* s) { n += test(s) && s->CanFind(); });
        return n;
    }
};

// Burning cells beside it.
struct FireAddDefenceAbilityImpact : AddBuffByRoundAbilityImpact {
    int32_t GetCount() override {
        return combat().GetMapGirdRangeType(soldier->PosRow(), soldier->PosCol(), 1, KorMapGirdType::fire).size();
    }
};

// Its own side around it, itself included.
struct ShengGuangAbilityImpact : AddBuffByRoundAbilityImpact {
    int32_t GetCount() override {
        return count(SoldierCamp::team, 1, [](const KorSoldier*) { return true; });
    }
};

// Bleeding enemies.
struct XueQiTwoAbilityImpact : AddBuffByRoundAbilityImpact {
    int32_t GetCount() override {
        return count(SoldierCamp::enemy, cfg(rangeParam),
                     [](const KorSoldier* s) { return s->HasBuff(BuffType::LiuXue); });
    }
};

// Other goblins.
struct BaoTuanAbilityImpact : AddBuffByRoundAbilityImpact {
    int32_t GetCount() override {
        return count(SoldierCamp::team, cfg(rangeParam),
                     [this](const KorSoldier* s) { return s != soldier && s->IsCareerRace(CareerRace::gebulin); });
    }
};

struct WeiYanBilityImpact : AddBuffByRoundAbilityImpact {
    int32_t GetCount() override {
        auto race = static_cast<CareerRace>(cfg(rateParam));
        return count(SoldierCamp::team, cfg(rangeParam), [=, this](const KorSoldier* s) {
            return (s != soldier || cfg(intParam) <= 0) && (race == CareerRace::None || s->IsCareerRace(race));
        });
    }
};

}  // namespace

void addCountedBuffAbilities(Registry& r) {
    r.add<FireAddDefenceAbilityImpact>(AbilityType::FireAddDefence);
    r.add<ShengGuangAbilityImpact>(AbilityType::ShengGuang);
    r.add<XueQiTwoAbilityImpact>(AbilityType::XueQiTwo);
    r.add<BaoTuanAbilityImpact>(AbilityType::BaoTuan);
    r.add<BaoTuanAbilityImpact>(AbilityType::GroupsPower);
    r.add<WeiYanBilityImpact>(AbilityType::WeiYan);
}

}  // namespace Korvane
