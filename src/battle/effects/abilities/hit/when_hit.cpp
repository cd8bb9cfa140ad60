/*
 * Answers hits on an ability's holder by moving somebody, healing, shielding, cloning, infecting
 * or striking back. The answers start in OnBeHit, which first sorts out the hits that don't count
 * and then acts through the hit's info, so that the results are recorded with it. What has to last
 * from one call to the next is kept in run-time parameters: rounds counted, whether a shield was
 * there before the blow, or a mark that a counterattack is running. Some answers also call on a
 * partner ability if the holder has it. The function at the end registers each class under its
 * type.
 */
#include "battle/effects/abilities/hit/when_hit.h"

#include "battle/effects/abilities/partners.h"
#include "battle/effects/abilities/side/ally_support.h"

namespace Korvane {

void FireHealAbilityImpact::OnEndAttack(Attack& a) { give(soldier, GetBuffID(), a.info, NoAttacker); }

void FireHealAbilityImpact::OnBeHit(Hurt& h) {
    // A hit costs one flame, and an awake holder keeps them all. Only attacks count, so other
    // damage doesn't put flames out.
    if (!IsAwake() && isAttack(h.wd) && soldier->HasBuff(GetBuffID()))
        take(soldier, GetBuffID(), h.info, NoAttacker, 1);
}

void FireHealAbilityImpact::OnExitRound(KorRoundInfo& info) {
    int32_t flames = stacksOf(GetBuffID());
    // Without flames the partner below is not called either. With flames it is, even if nobody
    // needed healing.
    if (flames <= 0) return;
    // intParam says which races are fitting. The healing is worked out for one flame and then
    // multiplied: if the share of the ally's maximum HP is 40, 3 flames heal 120.
    for (KorSoldier* s : only(allies(cfg(rangeParam)), fittingRace(cfg(intParam))))
        if (s->needsHealing()) heal(s, percent(s->MaxHp(), cfg(rateParam)) * flames, info);
    if (auto* sword = partner<FireSwordAbilityImpact>()) sword->FireSword(info);
}

namespace {

// ---- Getting away

// Soars: after some rounds it steps back from whom it attacks; awake, always from who hits it.
struct AoXiangAbilityImpact : PassiveAbility {
    void OnEnterRound(KorRoundInfo&) override {
        // run(intParam) counts the rounds entered, and run(countParam) notes that the wait is
        // over. With countParam 3 and a dragonBond() of 1 the second round sets it, since 2 >= 3 -
        // 1. From then on the first test fails and the counting stops.
        if (!run(countParam) && ++run(intParam) >= cfg(countParam) - dragonBond()) run(countParam) = 1;
    }
    void OnEndAttack(Attack& a) override {
        // A position below 0 means there is no cell to step back to, or that the wait isn't over.
        // Cell 0 is a real one, so the test must not be for <= 0.
        int32_t pos = run(countParam) && soldier->CanBeMove() ? soldier->cellBeyond(a.target) : -1;
        if (pos < 0) return;
        shift(soldier, pos, KorMoveFlag::jitui, a.info);
        fired();
    }
    void OnBeHit(Hurt& h) override {
        // This way out doesn't wait for the rounds; being awake is enough. Unlike the step back
        // after its own attack, it also requires that the holder can walk.
        if (!IsAwake() || !isAttack(h.wd) || !soldier->CanBeMove() || !soldier->CanWalk()) return;
        if (int32_t pos = soldier->cellBeyond(h.attacker); pos >= 0) shift(soldier, pos, KorMoveFlag::chetui, h.info);
    }
};

// Leaps away and leaves poison behind.
struct BeBitBackAbilityImpact : PassiveAbility {
    void OnBeHit(Hurt& h) override {
        if (!isAttack(h.wd) || !soldier->CanBeMove() || !soldier->CanWalk() || !IsProbability()) return;
        int32_t pos = soldier->cellBeyond(h.attacker);
        if (pos < 0) return;
        // Flag and poison come after the search for a cell, so a holder with its back to the wall
        // leaves neither.
        h.wd.SetFlag(KorDamageFlag::jiaohua);
        // Has to come before the leap: afterwards soldier->cell() would be the cell it landed on.
        lay(soldier->cell(), KorMapGirdType::duye, cfg(countParam), h.info);
        KorActionMove* leap = shift(soldier, pos, soldier->MoveFlag(), h.info);
        if (!leap || !IsAwake()) return;
        // Row and column are read after the leap, so the poison surrounds the landing place. Cells
        // that aren't empty are passed over.
        for (KorMapGird* cell : combat().GetMapGirdsRange(soldier->PosRow(), soldier->PosCol()))
            if (cell->IsEmpty()) lay(cell, KorMapGirdType::duye, cfg(countParam), leap->info);
    }
};

struct BeHitAttackerGoAwayAbilityImpact : PassiveAbility {
    void OnBeHit(Hurt& h) override {
        if (!h.attacker->CanBeMove() || !IsProbability()) return;
        // Draws from the empty cells of the whole map, however far away. On a full map there is
        // nothing to draw and the attacker stays. Any hit can set this off, since isAttack() isn't
        // asked.
        if (const KorMapGird* cell = pick(select(combat().GetMapGirds(), isEmpty)))
            shift(h.attacker, cell->mapPos, KorMoveFlag::transfer, h.info);
    }
};

// ---- Gaining

struct BeHitAddHpAbilityImpact : PassiveAbility {
    void OnBeHit(Hurt& h) override {
        if (isAttack(h.wd) && !soldier->IsDie() && IsProbability()) ZiYu(h.info);
    }
    void ZiYu(KorBaseInfo& info) {
        heal(soldier, ofMaxHp(cfg(intParam)), info, signature());
        fired();
        if (auto* comfort = partner<FuWeiAbilityImpact>()) comfort->FuWei(soldier, info);
    }
};

// Undying.
struct BuMieAbilityImpact : PassiveAbility {
    void OnBeHit(Hurt& h) override {
        if (!isAttack(h.wd) || soldier->IsDie()) return;
        give(soldier, cfg(buffParam), h.info, NoAttacker | After);
        fired();
    }
};

// A clone appears near the attacker, with one stack more of the buff that makes clones weaker.
struct CloneAbilityImpact : PassiveAbility {
    void OnBeHit(Hurt& h) override {
        // A clone struck by its own master makes no further clone. For a soldier without a master
        // the comparison has no effect.
        if (!isAttack(h.wd) || soldier->IsDie() || h.attacker == soldier->Master || !IsProbability()) return;
        const KorMapGird* cell =
            pick(only(combat().GetMapGirdRange(h.attacker->PosRow(), h.attacker->PosCol(), cfg(rangeParam)), isEmpty));
        KorSoldier* clone = cell ? combat().CloneSoldier(soldier, cell->mapPos, 0) : nullptr;
        if (!clone || clone->hp <= 0) return;  // a spirit has no HP to give
        clone->SetDir(GetDir(clone, h.attacker));
        Soldiers made = listOf(clone);
        combat().OnCreateCloneSoldier(soldier, made, CreatType::clone, h.info, false, true,
                                      [this](KorSoldier* s, KorBaseInfo& info) {
                                          // The stacks are counted on the soldier that was hit.
                                          // One without the buff makes a clone with 1 stack; when
                                          // that clone is hit in turn, its own clone gets 2. Each
                                          // generation is weaker than the last.
                                          give(s, cfg(buffParam), info, Nameless | After, stacksOf(cfg(buffParam)) + 1);
                                      });
        // Clones can make clones too, but they do it without showing it.
        if (!soldier->Master) fired();
    }
};

// Magic that finds it without a shield becomes one.
struct MoMianbilityImpact : PassiveAbility {
    // Must be noted before the hit, because the hit may use up the shield. With 20 sp and a blow
    // of 50, OnBeHit could find 0 and take the holder for unshielded; the note says otherwise and
    // no new shield is made.
    void OnBeforeBeHit(BeforeHurt&) override { run(countParam) = soldier->sp <= 0; }
    void OnBeHit(Hurt& h) override {
        if (!soldier->IsDie() && isMagic(h.wd) && h.wd.hp > 0 && run(countParam))
            soldier->AddSP(percent(h.wd.hp, cfg(rateParam)), h.info);
    }
    void OnBuffChange(BuffChange& c) override {
        // Awake, the holder has a second buff that comes and goes together with its MoFaHuDun
        // buff.
        if (!IsAwake() || c.buff->buffType() != BuffType::MoFaHuDun) return;
        if (c.isAdd)
            soldier->AddBuff(soldier, cfg(buffParam), 1, &c.wd, nullptr, c.info);
        else
            soldier->RemoveBuff(cfg(buffParam), -1, c.wd, nullptr, c.info);
    }
};

// ---- Paying back

// A poisonous body infects the attacker and its side.
struct DuTiAbilityImpact : PassiveAbility {
    void OnBeHit(Hurt& h) override {
        if (!isAttack(h.wd) || !IsProbability()) return;
        // With intParam 0 any attacker is infected; otherwise it has to have struck from close by.
        // The others below are infected in either case, so a distant attacker can bring it on its
        // comrades and stay free of it.
        if (cfg(intParam) == 0 || IsCloseRangeAttack(h.attacker, soldier, h.wd)) {
            give(h.attacker, cfg(buffParam), h.info);
            fired();
        }
        // The attacker is taken out so that the draw doesn't fall on it again. Those not yet
        // poisoned are preferred, which spreads the poison instead of piling it up.
        Soldiers others = without(h.attacker->side()->findable(), h.attacker);
        forDrawn(preferring(std::move(others), std::not_fn(isPoisoned)), cfg(countParam),
                 [&](KorSoldier* s) { give(s, cfg(buffParam), h.info); });
    }
};

// A wild dance: it lashes out at all around it.
struct LuanWuAbilityImpact : PassiveAbility {
    // The one thing SwordQiAbilityImpact changes; the conditions and the guard in OnBeHit serve
    // both.
    virtual Soldiers targets() { return prey(1); }

    void OnBeHit(Hurt& h) override {
        if (run(intParam) || !isAttack(h.wd) || !soldier->CanGoTurn() || !IsProbabilityWithJiLi()) return;
        Soldiers struck = targets();
        if (struck.empty()) return;
        // Those struck may hit back while the dance goes on. The mark keeps such hits from
        // starting another one inside it; two holders side by side would otherwise set each other
        // off in turn. It goes up only after targets are found, so an empty reach costs nothing
        // but the roll.
        Busy own(run(intParam));
        Frenzy frenzy(soldier);
        strikeAll(struck, act(h.info));
        fired();
    }
};

// The same at those before it.
struct SwordQiAbilityImpact : LuanWuAbilityImpact {
    Soldiers targets() override { return fanAhead(1); }
};

// Spines.
struct QunCiAbilityImpact : PassiveAbility {
    void OnBeHit(Hurt& h) override {
        if (isAttack(h.wd) && !soldier->IsDie() && IsProbability())
            giveAll(prey(1), cfg(buffParam), h.info, NoCreator | After);
    }
};

struct ThunderBackAbilityImpact : MagicAbility<SkillNature::thunder> {
    void OnBeHit(Hurt& h) override {
        if (run(intParam) || !isAttack(h.wd) || !IsProbability() || soldier->IsDie()) return;
        Busy own(run(intParam));
        strike(h.attacker, h.info);
    }
    void OnDamageAdd(DamageStep& s) override {
        // The busy mark does a second duty here: it tells the counterstrike from the holder's
        // other attacks, which get no bonus even against a target with MaBi.
        if (run(intParam) && s.wd.targeter->HasBuff(BuffType::MaBi)) addPercent(s.wd, cfg(countParam));
    }
};

// Awes whoever hits it.
struct YuWeiSixAbilityImpact : PassiveAbility {
    void OnBeHit(Hurt& h) override {
        // Any hit is answered, without a test for isAttack() or a roll. A dead attacker is passed
        // over.
        if (!h.attacker->IsDie()) give(h.attacker, cfg(buffParam), h.info, After);
    }
};

}  // namespace

void addWhenHitAbilities(Registry& r) {
    r.add<FireHealAbilityImpact>(AbilityType::FireHeal);
    r.add<AoXiangAbilityImpact>(AbilityType::AoXiang);
    r.add<BeBitBackAbilityImpact>(AbilityType::BeBitBack);
    r.add<BeHitAttackerGoAwayAbilityImpact>(AbilityType::BeHitAttackerGoAway);
    r.add<BeHitAddHpAbilityImpact>(AbilityType::BeHitAddHp);
    r.add<BuMieAbilityImpact>(AbilityType::BuMie);
    r.add<CloneAbilityImpact>(AbilityType::Clone);
    r.add<MoMianbilityImpact>(AbilityType::MoMian);
    r.add<DuTiAbilityImpact>(AbilityType::DuTi);
    r.add<LuanWuAbilityImpact>(AbilityType::LuanWu);
    r.add<SwordQiAbilityImpact>(AbilityType::SwordQi);
    r.add<QunCiAbilityImpact>(AbilityType::QunCi);
    r.add<ThunderBackAbilityImpact>(AbilityType::ThunderBack);
    r.add<YuWeiSixAbilityImpact>(AbilityType::YuWeiSix);
}

}  // namespace Korvane
