/*
 * Turns the end of a round into attacks and harm. The OnExitRound hooks gather targets by range,
 * terrain or buff and pass the round's record on to what they start. Settings come from cfg, while
 * run holds what must last from one hook to another, such as the HP at the last round's end.
 * XianZhaoAbilityImpact differs: its round end only refills a counter that enemy summons then use
 * up.
 */
#include "battle/effects/abilities/rounds/round_exit_strikes.h"

namespace Korvane {

// The CanGoTurn test sits here and not in TunShi, so a direct caller of TunShi has to decide for
// itself whether the soldier may act.
void TunShiAbilityImpact::OnExitRound(KorRoundInfo& info) {
    if (soldier->CanGoTurn()) TunShi(info);
}

bool TunShiAbilityImpact::TunShi(KorBaseInfo& info) {
    KorSoldier* victim = pick(only(soldier->around(cfg(rangeParam), SoldierCamp::team), [this](const KorSoldier* s) {
        return s != soldier && isSummon(s) && s->IsCareerRace(CareerRace::chongzu) && !s->HasBuff(BuffType::BugEgg);
    }));
    if (!victim) return false;
    KorBaseInfo& meal = act(info, victim);
    // The victim's MaxHp is still read below for the heal, so its object has to outlive being
    // devoured.
    devour(victim, meal, soldier);
    combat().raise<&KorImpact::actionSoldierTunshiYinBao>(soldier, victim, meal, false);
    fired();
    heal(soldier, percent(victim->MaxHp(), cfg(rateParam)), meal);
    give(soldier, cfg(buffParam), meal, After);
    if (IsAwake()) giveAll(soldier->around(cfg(intParam), SoldierCamp::team), cfg(countParam), meal, After);
    return true;
}

void PoisonedGroundAbility::AfterStartCombat() {
    KorBaseInfo& info = combat().offRecord();
    forDrawn(only(cellsAround(cfg(rangeParam)), [this](const KorMapGird* cell) { return !isAlly(cell->soldier); }),
             cfg(countParam), [&](KorMapGird* cell) { lay(cell, KorMapGirdType::duye, cfg(intParam), info); });
}

namespace {

// Attacks the poisoned, as many as probabilityParam says.
struct EQuAbilityImpact : PoisonedGroundAbility {
    // The inherited AfterStartCombat already reads rangeParam, countParam and intParam for the
    // poison, so changing those here would change the cells too.
    void OnExitRound(KorRoundInfo& info) override {
        forDrawn(only(enemies(soldier->attackRange), isPoisoned), cfg(probabilityParam),
                 [&](KorSoldier* s) { attackByName(s, info); });
    }
};

// Passes on a share of what the round has cost it. The run-time countParam is its HP at the last round's end.
struct ExitRoundDoHurtAbilityImpact : PassiveAbility {
    void OnInit() override { run(countParam) = soldier->MaxHp(); }
    void OnExitRound(KorRoundInfo& info) override {
        // The exchange stores the present HP for the next round and returns the old one, so
        // healing within the round offsets damage. From 1000 to 700 the loss is 300; a rise to
        // 1100 gives -100 and harms nobody.
        int32_t lost = std::exchange(run(countParam), soldier->hp) - soldier->hp;
        if (KorSoldier* target = lost < 0 ? nullptr : randomEnemy(cfg(rangeParam)))
            harm(target, percent(lost, cfg(rateParam)), info, soldier);
    }
};

// An attack for each fire near it; more of them count as the battle goes on.
struct FireAttackAbilityImpact : PassiveAbility {
    void OnExitRound(KorRoundInfo& info) override {
        // With 5 fires in round 2 and intParam 1, n is min(5, 3) = 3. The target is chosen once
        // and tested again before each attack, so the attacks end early when it can no longer be
        // attacked and don't move on to another.
        int32_t n = std::min(countTerrain(KorMapGirdType::fire, cfg(rangeParam)), combat().combatRound + cfg(intParam));
        for (KorSoldier* target = soldier->FindAttackTarget(); n > 0 && soldier->CanAttackTargetSoldier(target); --n)
            soldier->PerformOnceAttack(target, info, {.rate = cfg(rateParam)});
    }
};

// Forestalls: attacks whenever the enemy summons. Run-time intParam: how often it still may in this round.
struct XianZhaoAbilityImpact : PassiveAbility {
    void OnInit() override { run(intParam) = cfg(intParam); }
    void OnExitRound(KorRoundInfo&) override { OnInit(); }
    void actionSoldierZhaoHuan(Spawn& spawn) override {
        // Busy holds run(countParam) during its own attacks, so a summon that one of them sets off
        // isn't answered in turn.
        if (run(intParam) <= 0 || run(countParam) || !present() || isAlly(spawn.creater)) return;
        Soldiers near = enemies(soldier->AttackRange);
        if (near.empty()) return;
        forDrawn(std::move(near), cfg(countParam), [&](KorSoldier* s) {
            Busy own(run(countParam));
            soldier->PerformOnceAttack(s, spawn.info, {.rate = cfg(rateParam)});
        });
        --run(intParam);
    }
};

struct ExitRoundAttackAbilityImpact : MagicAbility<> {
    SkillNature abilityNature() override { return natureOf(cfg(intParam)); }
    void OnExitRound(KorRoundInfo& info) override { soldier->PerformOnceAbilityAttack(ownTarget(), this, info); }
};

// Bullying: an attack for each fighter that its side has more.
struct QiLingAbilityImpact : PassiveAbility {
    void OnExitRound(KorRoundInfo& info) override {
        // The lead is taken before the first attack, so enemies that fall don't add more. With 6
        // against 4 and intParam 3 it attacks twice; a negative lead skips the loop.
        int32_t lead = side()->findable().size() - side()->enemy()->findable().size();
        Soldiers near;
        for (int32_t n = std::min(lead, cfg(intParam)); n > 0; --n) {
            if (near.empty()) near = enemies(soldier->AttackRange);
            if (near.empty()) return;
            attackByName(drawFrom(near), info);
            fired();
        }
    }
};

// From an eye cell it rolls fire over its target's group.
struct NianYaAbilityImpact : MagicAbility<SkillNature::fire> {
    void OnExitRound(KorRoundInfo& info) override {
        KorSoldier* target = soldier->curTargerSoldier;
        if (!standsOn(soldier, KorMapGirdType::eye) || !isEnemy(target) || target->IsDie()) return;
        fired();
        KorBaseInfo& blaze = act(info, target, target->MapPos());
        strikeAll(enemiesAround(target, cfg(rangeParam)), blaze);
        // Reported once for the whole blaze, not for each enemy struck.
        side()->OnSoldierUseNature(soldier, SkillNature::fire, blaze);
    }
};

// Strikes every enemy on an eye cell.
struct KuiLeiAttackAbilityImpact : PassiveAbility {
    PropertyAtkType AtkType() override { return PropertyAtkType{cfg(intParam) != 0}; }
    SkillNature abilityNature() override { return natureOf(cfg(countParam)); }
    void OnExitRound(KorRoundInfo& info) override {
        Soldiers seen = combat().found<KorSoldier*>();
        // Searches the whole map without a range, and completes the list before the first strike,
        // so nothing a strike does can change who is in it.
        for (const KorMapGird* cell : combat().GetMapGirds())
            if (cell->gridType == KorMapGirdType::eye && isEnemy(cell->soldier)) seen.add(cell->soldier);
        if (seen.empty()) return;
        KorBaseInfo& gaze = act(info);
        strikeAll(seen, gaze, [this, &gaze](KorDamage& wd) {
            if (IsProbability()) giveInto(wd, cfg(buffParam), gaze, NoCause);
        });
    }
};

}  // namespace

void addRoundExitStrikeAbilities(Registry& r) {
    r.add<TunShiAbilityImpact>(AbilityType::TunShi);
    r.add<EQuAbilityImpact>(AbilityType::EQu);
    r.add<ExitRoundDoHurtAbilityImpact>(AbilityType::ExitRoundDoHurt);
    r.add<FireAttackAbilityImpact>(AbilityType::FireAttack);
    r.add<XianZhaoAbilityImpact>(AbilityType::XianZhao);
    r.add<ExitRoundAttackAbilityImpact>(AbilityType::ExitRoundAttack);
    r.add<QiLingAbilityImpact>(AbilityType::QiLing);
    r.add<NianYaAbilityImpact>(AbilityType::NianYa);
    r.add<KuiLeiAttackAbilityImpact>(AbilityType::KuiLeiAttack);
}

}  // namespace Korvane
