// A buff that makes its holder the centre of an aura. Unlike an ability's it gives and takes single stacks, and takes
// nothing back when it is removed.
#include "battle/effects/aura.h"
#include "battle/effects/buffs/attribute_buffs.h"

namespace Korvane {
namespace {

struct GuangHuanBuffImpact : FighterBuff {
    Soldiers mBuffers;  // who has the second buff from it

    void OnInit() override { mBuffers = Soldiers(combat().memory()); }
    void AfterStartCombat() override { RefreshBuff(combat().noRecord()); }
    void OnBeforeEnterRound(KorRoundInfo& info) override { RefreshBuff(info); }
    void actionSoldierMove(Move& m) override { RefreshBuff(m.info); }
    void actionSoldierEnterBattle(Spawn& s) override { RefreshBuff(s.info); }
    void actionSoldierFuHuoClearBuff(KorSoldier*, KorBaseInfo& info) override {
        mBuffers.removeIf([this](const KorSoldier* s) { return !s->HasBuff(cfg(buffParam)); });
        RefreshBuff(info);
    }
    void OnDie(Death& d) override {
        dropAll(mBuffers, [&](KorSoldier* s) { take(s, cfg(buffParam), d.info, FromNobody, 1); });
    }

private:
    void RefreshBuff(KorBaseInfo& info) {
        if (!soldier->CanFind() || !soldier->AbilityEffect())
            return dropAll(mBuffers, [&](KorSoldier* s) { take(s, cfg(buffParam), info, NoAttacker, 1); });
        followTargets(
            mBuffers, targets(), [&](KorSoldier* s) { take(s, cfg(buffParam), info, FromNobody, 1); },
            [&](KorSoldier* s) { give(s, cfg(buffParam), info, NoAttacker | NoCause); });
    }
    Soldiers targets() const {
        Soldiers list =
            auraArea(soldier, cfg(rangeParam), static_cast<SoldierCamp>(cfg(intParam)), cfg(probabilityParam) > 0);
        if (cfg(countParam) > 0) list.remove(soldier);
        if (int32_t race = cfg(rateParam))
            list.removeIf([=](const KorSoldier* s) { return !s->IsCareerRace(static_cast<CareerRace>(race)); });
        return list;
    }
};

}  // namespace

void addAuraBuff(Registry& r) { r.add<GuangHuanBuffImpact>(BuffType::GuangHuan); }

}  // namespace Korvane
