// Abilities that undo a deadly blow: another of the side dies instead.
#include "battle/effects/abilities/passive_ability.h"
#include "battle/effects/buffs/attribute_buffs.h"

namespace Korvane {
namespace {

// Run-time parameters: intParam lives left this round, targetParam 1 until the revived holder is cleansed, rateParam 1
// once the holder was attacked.
struct LunHuiAbilityImpact : PassiveAbility {
    // Set in AfterStartCombat alone. While it is false, rateParam is not set here, so
    // OnAfterBeHurt cleanses a revived holder at once instead of waiting for the attack to end.
    bool watchesAttacks = false;  // only who was there when the battle began

    void AfterStartCombat() override { run(intParam) = cfg(intParam), watchesAttacks = true; }
    void OnExitRound(KorRoundInfo&) override { run(intParam) = cfg(intParam); }
    void actionSoldierStartAttack(Attack& a) override {
        if (watchesAttacks && a.target == soldier) run(rateParam) = 1;
    }
    void OnDelayHp(DamageStep& s) override {
        // Only a blow that takes all the health left goes on: with 50 hp, a blow of 49 returns
        // here and one of 50 does not.
        if (soldier->IsDie() || s.wd.hp < soldier->hp || soulBroken()) return;
        const KorBuffImpact* delay = soldier->GetBuffImpact(BuffType::DelayDamage);
        // No life is spent while a delay still has rounds to run, or when revive finds nobody to
        // die. With no lives left revive is not called, and the count goes on below zero until the
        // round's end sets it again.
        if ((delay && delay->Round() > 0) || (run(intParam) > 0 && !revive(s))) return;
        run(intParam) = wrapSub(run(intParam), 1);
    }
    void OnAfterBeHurt(Hurt& h) override {
        if (run(targetParam) && !run(rateParam)) rise(h.info);
    }
    void OnEndBeAttack(Attack& a) override {
        // Both marks are needed. An attack without a revival returns here and leaves rateParam at
        // 1.
        if (!run(targetParam) || !run(rateParam)) return;
        rise(a.info);
        run(rateParam) = 0;
    }

    virtual bool CanRevive() { return true; }
    virtual bool IsTeamer(const KorSoldier* s) {
        return isOriginal(s) && !s->IsCareerRace(CareerRace::emo) && !s->IsLingTi();
    }
    // The larger of the two: if the teamer had 300 hp and the share of MaxHp comes to 500, the
    // holder gets 500.
    virtual int32_t RevivedHp(int32_t given) { return std::max(given, percent(soldier->MaxHp(), cfg(rateParam))); }

private:
    Soldiers GetTeamers(const LunHuiTeamBuffImpact* given) {
        Soldiers list = combat().found<KorSoldier*>();
        for (KorSoldier* s : side()->soldiers)
            if (s != soldier && s->CanFind() && !s->HasBuff(BuffType::DaiDing) && IsTeamer(s) &&
                !(given && given->Contains(s)))
                list.add(s);
        return list;
    }
    bool revive(DamageStep& s) {
        if (!CanRevive()) return false;
        // The side's buff remembers who has already died for another, and GetTeamers leaves those
        // out. If it cannot be had, given stays null and nobody is left out.
        auto* given = side()->GetBuffImpact<LunHuiTeamBuffImpact>();
        if (!given)
            given = dynamic_cast<LunHuiTeamBuffImpact*>(
                side()->AddBuff(nullptr, cfg(rangeParam), 1, nullptr, nullptr, combat().offRecord()));
        KorSoldier* teamer = GetBestSoldierByHpAttack(GetTeamers(given), false, true);
        if (!teamer) return false;
        if (given) given->AddTarget(teamer);
        run(targetParam) = 1;
        FloatAbility(s.info);

        auto ours = [this](KorDamage& wd) { wd.helpParam2 = abilityData->configID; };
        KorDamage& death = s.info.make(teamer, s.wd.attacker);
        // Read before OnLoseHP takes it, because RevivedHp starts from this number.
        int32_t life = death.hp = teamer->hp;
        ours(death);
        s.wd.hp = 0;
        teamer->OnLoseHP(death, s.info);

        int32_t hp = RevivedHp(life);
        KorDamage& back = s.info.add(soldier, soldier);
        // Healing is recorded as negative damage: 500 hp given back stand here as -500, while
        // ChangeHP gets +500.
        back.hp = wrapSub(0, hp);
        back.SetFlag(KorDamageFlag::fuhuo);
        ours(back);
        soldier->ChangeHP(hp, s.info, ours);
        if (s.wd.attacker) give(s.wd.attacker, cfg(countParam), s.info, NoCreator);
        return true;
    }
    void rise(KorBaseInfo& info) {
        KorDamage& wd = info.add(soldier);
        if (IsAwake())
            combat().ClearNegativeBuff(soldier, soldier, info, 0, this);
        else
            soldier->ClearAllState(wd, info);
        // Added after the cleansing, which therefore cannot take it off again.
        soldier->AddBuff(nullptr, cfg(buffParam), 1, &wd, this, info);
        combat().OnSoldierFuHuoClearBuff(soldier, info);
        run(targetParam) = 0;
    }
};

// Goblins: one of the summoned likes of it dies, and it strikes back.
struct ReflectionAbilityImpact : LunHuiAbilityImpact {
    bool CanRevive() override { return IsAwake(); }
    bool IsTeamer(const KorSoldier* s) override {
        return s->modelID == soldier->modelID && isSummon(s) && s->IsCareerRace(CareerRace::gebulin);
    }
    int32_t RevivedHp(int32_t given) override { return given; }
    // The base goes first, so a revived holder is cleansed before it strikes. Striking back does
    // not depend on a revival. rangeParam marks a strike under way, so an attack that ends during
    // it gets no answer and no roll.
    void OnEndBeAttack(Attack& a) override {
        LunHuiAbilityImpact::OnEndBeAttack(a);
        if (run(rangeParam) || !IsProbability() || soldier->GetDistance(a.attacker) > soldier->AttackRange) return;
        Busy own(run(rangeParam));
        soldier->PerformOnceAttack(a.attacker, a.info, {.rate = cfg(rateParam)});
    }
};

}  // namespace

void addReincarnationAbilities(Registry& r) {
    r.add<LunHuiAbilityImpact>(AbilityType::LunHui);
    r.add<ReflectionAbilityImpact>(AbilityType::Reflection);
}

}  // namespace Korvane
