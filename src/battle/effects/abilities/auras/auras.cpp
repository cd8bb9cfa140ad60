#include "battle/effects/abilities/auras/auras.h"

namespace Korvane {

Soldiers GuangHuanAbilityImpact::GetTargets(int32_t range, SoldierCamp camp) {
    return auraArea(soldier, range, camp, cfg(probabilityParam) > 0);
}

Soldiers GuangHuanAbilityImpact::perhapsWithoutHolder(Soldiers list) {
    if (cfg(countParam) > 0) list.remove(soldier);
    return list;
}

Soldiers GuangHuanAbilityImpact::receivers() {
    return only(perhapsWithoutHolder(candidates()), fittingRace(cfg(rateParam)));
}

void GuangHuanAbilityImpact::strip(KorDamage& wd, int32_t buffID, KorBaseInfo& info, int32_t count) {
    wd.targeter->RemoveBuff(buffID, count, wd, nullptr, info);
}

void GuangHuanAbilityImpact::RemoveAllBuffer(KorBaseInfo& info) {
    dropAll(mBuffers, [&](KorSoldier* s) { strip(info.add(s), cfg(buffParam), info); });
}

void GuangHuanAbilityImpact::RefreshBuff(KorBaseInfo& info) {
    if (present())
        refreshReceivers(info);
    else
        withdraw(info);
}

void GuangHuanAbilityImpact::refreshReceivers(KorBaseInfo& info) {
    followTargets(
        mBuffers, receivers(), [&](KorSoldier* s) { release(info.add(s), info); },
        [&](KorSoldier* s) { grant(info.add(s), info); });
}

// A revival has cleared somebody's buffs.
void GuangHuanAbilityImpact::actionSoldierFuHuoClearBuff(KorSoldier*, KorBaseInfo& info) {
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
        list.add(soldier);
        return list;
    }
};

struct CangQiongTwoAbilityImpact : GuangHuanAbilityImpact {
    void OnAttackRangeDamageSub(DamageStep& s) override {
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
