/*
 * Keeps a buff on the fighters around a holder by comparing, at each refresh, who should have it
 * with mBuffers, the list of who was given it. The events in the header lead to RefreshBuff, which
 * asks the virtual GetTargets for the area, filters the answer, takes the buff from leavers and
 * gives it to newcomers. The derived auras change the area or add a damage rule.
 */
#include "battle/effects/abilities/auras.h"

namespace Korvane {

Soldiers GuangHuanAbilityImpact::GetTargets(int32_t range, SoldierCamp camp) {
    bool ring = cfg(probabilityParam) > 0;  // all but those within the range
    Soldiers list = soldier->around(ring ? 10 : range, camp, true);
    // A ring with range 2 keeps those at distances 3 to 10; the holder, at distance 0, falls out
    // too.
    if (ring) list.removeIf([=, this](const KorSoldier* s) { return soldier->GetDistance(s) <= range; });
    return list;
}

void GuangHuanAbilityImpact::RemoveAllBuffer(KorBaseInfo& info) {
    for (int32_t i = 0; i < mBuffers.size(); ++i) take(mBuffers[i], cfg(buffParam), info, NoAttacker | NoCause);
    mBuffers.clear();
}

void GuangHuanAbilityImpact::RefreshBuff(KorBaseInfo& info) {
    // A holder that can't be found or whose abilities are not in effect gives up the whole list.
    if (!soldier->CanFind() || !soldier->AbilityEffect()) return RemoveAllBuffer(info);
    Soldiers targets = GetTargets(cfg(rangeParam), GetCamp());
    if (cfg(countParam) > 0) targets.remove(soldier);
    if (int32_t race = cfg(rateParam))
        targets.removeIf([=](const KorSoldier* s) { return !s->IsCareerRace(static_cast<CareerRace>(race)); });

    // With A and B listed and B and C as targets, A loses the buff, B is skipped and C gets it.
    // The leavers are collected first, so that mBuffers is not changed while it is walked.
    Soldiers gone = combat().found<KorSoldier*>();
    for (KorSoldier* s : mBuffers)
        if (!targets.has(s)) gone.add(s);
    for (KorSoldier* s : gone) take(s, cfg(buffParam), info, NoAttacker | NoCause);
    mBuffers.removeIf([&](KorSoldier* s) { return gone.has(s); });
    for (KorSoldier* s : targets) {
        if (mBuffers.has(s)) continue;
        give(s, cfg(buffParam), info, NoAttacker, AddBuffOverlying());
        mBuffers.add(s);  // also when it was refused
    }
}

// A revival has cleared somebody's buffs.
void GuangHuanAbilityImpact::actionSoldierFuHuoClearBuff(KorSoldier*, KorBaseInfo& info) {
    // Whoever lost the buff must leave the list, or RefreshBuff would skip them as already served.
    mBuffers.removeIf([this](const KorSoldier* s) { return !s->HasBuff(cfg(buffParam)); });
    RefreshBuff(info);
}

namespace {

// Reaches who stands in the holder's column and, awake, in its row.
struct WallAbilityImpact : GuangHuanAbilityImpact {
    Soldiers GetTargets(int32_t, SoldierCamp camp) override {
        return IsAwake() ? combat().GetSoldiersByLineRow(soldier, soldier->PosRow(), soldier->PosCol(), camp)
                         : combat().GetSoldiersByLineRow(soldier, soldier->PosCol(), camp);
    }
};

// Covers who is behind the holder, or in front of it.
struct GuardAbilityImpact : GuangHuanAbilityImpact {
    Soldiers GetTargets(int32_t, SoldierCamp camp) override {
        Soldiers list = combat().GetSoldiersByWay(soldier, cfg(probabilityParam) > 0, camp);
        // Adds the holder so that countParam decides in RefreshBuff whether it stays.
        list.add(soldier);
        return list;
    }
};

struct CangQiongTwoAbilityImpact : GuangHuanAbilityImpact {
    void OnAttackRangeDamageSub(DamageStep& s) override {
        // Attackers with a range of 1 are not affected; with rateParam 30, a shot keeps 70
        // percent.
        if (s.wd.attacker && s.wd.attacker->AttackRange > 1 && s.wd.hp > 0)
            s.wd.hp = percent(s.wd.hp, 100 - cfg(rateParam));
    }
};

}  // namespace

void addAuraAbilities(Registry& r) {
    r.add<GuangHuanAbilityImpact>(AbilityType::GuangHuan);
    r.add<WallAbilityImpact>(AbilityType::Wall);
    r.add<GuardAbilityImpact>(AbilityType::Guard);
    r.add<CangQiongTwoAbilityImpact>(AbilityType::CangQiongTwo);
}

}  // namespace Korvane
