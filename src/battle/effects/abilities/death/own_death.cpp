#include "battle/effects/abilities/death/own_death.h"

#include "battle/effects/abilities/partners.h"

namespace Korvane {

void YouHunAbilityImpact::RemoveBuff(KorBaseInfo& info) { take(soldier, cfg(buffParam), info, NoAttacker); }

void YouHunAbilityImpact::OnExitRound(KorRoundInfo& info) {
    if (--run(countParam) > 0) return;
    if (run(intParam) > 0) {
        --run(intParam);
        return;
    }
    DoSomething(info);
    run(intParam) = cfg(intParam);
}

void YouHunAbilityImpact::DoSomething(KorBaseInfo& info) {
    if (!side()->HasBuff(cfg(rangeParam))) give(side(), cfg(rangeParam), info, Nameless);
    if (soldier->HasBuff(cfg(buffParam))) return;
    fired();
    if (cfg(probabilityParam) > 0) cleanse(soldier, nullptr, info);
    KorDamage& wd = info.add(soldier);
    giveInto(wd, cfg(buffParam), info, NoCreator);
    if (auto* parting = partner<HunLiAbilityImpact>()) parting->HunLi(wd, info);
    handOutCard(info);
}

void YouHunAbilityImpact::handOutCard(KorBaseInfo& info) {
    if (cfg(countParam) == 0) return;
    for (const KorSkillImpact* held : player()->FindSkills(SkillType::YouHun))
        if (held->soldier == soldier) return;
    KorSkillImpact* card = player()->AddSkillImpactBySkill(cfg(countParam), info, 1,
                                                           {KorSkillFlag::xiaohuiByUse, KorSkillFlag::specialactor});
    if (card) card->soldier = soldier;
}

void YouHunAbilityImpact::OnDie(Death& d) {
    for (KorSkillImpact* card : player()->skillImps) {
        if (card->soldier != soldier || card->ConfigID() != cfg(countParam)) continue;
        player()->SetSkillFlag(card, KorSkillFlag::xiaohui, true, d.info);
        return;
    }
}

namespace {

// Revives its holder where it lies.
struct FuHuoAbilityImpact : KorAbilityImpact {
    void OnDie(Death& d) override {
        if (run(countParam) || soldier->HasBuff(BuffType::PoLing)) return;
        run(countParam) = 1;
        KorDamage& wd = d.info.make(soldier, soldier);
        wd.SetFlag(KorDamageFlag::fuhuo);
        wd.hp = -percent(soldier->MaxHp(), cfg(rateParam));
        soldier->ClearAllState(wd, d.info);
        soldier->OnRecovery(wd, d.info, {.ability = this});
        soldier->OnEnterMapGird(soldier->MapPos(), d.info);
        combat().OnSoldierFuHuoClearBuff(soldier, d.info);
    }
};

}  // namespace

void addOwnDeathAbilities(Registry& r) {
    r.add<YouHunAbilityImpact>(AbilityType::YouHun);
    r.add<FuHuoAbilityImpact>(AbilityType::FuHuo);
}

}  // namespace Korvane
