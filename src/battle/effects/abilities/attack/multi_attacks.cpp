/*
 * Spreads attacks over several targets, adds magic hits, and works out single stats from the
 * holder's form or neighbours. For the spreading ones, OnStartAttack hooks MultiAttack into a
 * plain attack if takesOver() agrees; MultiAttack then hurts the main target and a drawn set of
 * others. Variants change when it takes over, whom it may draw, or how the damage counts. The
 * magic hits hang on later hooks, and most guard themselves with run(intParam).
 */
#include "battle/effects/abilities/attack/multi_attacks.h"

namespace Korvane {

void MultiAttackAbilityImpact::OnStartAttack(Attack& a) {
    if (!a.plain() || !takesOver()) return;
    // Both forms of MultiAttack hurt the main target themselves, and a new one has to do so too.
    a.alsoHurt([this](KorSoldier* target, KorSkillImpact* skill, KorBaseInfo& info, int32_t) {
        MultiAttack(target, skill, info);
    });
}

Soldiers MultiAttackAbilityImpact::drawOthers(Soldiers pool, KorSoldier* target, int32_t count) const {
    // Removed before the draw, so the main target is never hit a second time and doesn't use up a
    // place.
    pool.remove(target);
    Soldiers drawn = combat().found<KorSoldier*>();
    forDrawn(std::move(pool), count, [&](KorSoldier* s) { drawn.add(s); });
    return drawn;
}

void MultiAttackAbilityImpact::MultiAttack(KorSoldier* target, KorSkillImpact*, KorBaseInfo& info) {
    KorBaseInfo& volley = act(info, target);
    Soldiers others = drawOthers(GetTargetList(), target, soldier->GetDuoFaCount());
    // The same order serves twice. The main target is hurt before ability or rate is filled in, so
    // those changes reach only the others; moving them up would alter the main hit.
    HurtOrder shot{.onDamage = [](KorDamage& wd) { wd.SetFlag(KorDamageFlag2::duofa), wd.helpParam = 1; },
                   .isOnceAttack = true};
    soldier->PerformHurtAttack(target, volley, shot);
    if (IsAbilityDamage())
        shot.ability = this;
    else if (cfg(rateParam) != 0)
        shot.rate = cfg(rateParam);
    soldier->PerformHurtAttacks(others, volley, shot);
}

namespace {

constexpr int32_t shardReach = 3;

HurtOrder shard(KorAbilityImpact* ability, int32_t rate) {
    return {.ability = ability,
            .rate = rate,
            .onDamage = [](KorDamage& wd) { wd.SetFlag(KorDamageFlag::zheyi); },
            .isOnceAttack = true,
            .type = PropertyAtkType::Magic};
}

}  // namespace

void ZheYiAbilityImpact::MultiAttack(KorSoldier* target, KorSkillImpact* skill, KorBaseInfo& info) {
    // Drawn before the main hit, so nothing that hit causes can change who is drawn.
    Soldiers others = drawOthers(prey(shardReach), target, soldier->GetDuoFaCount());
    soldier->PerformHurtAttack(target, info, {.skill = skill, .isOnceAttack = true});
    // Without others the main hit still lands, but the ability doesn't count as having fired.
    if (others.empty()) return;
    fired();
    for (KorSoldier* s : others) soldier->PerformHurtAttack(s, info, shard(this, 100));
}

// Lets another soldier's attack splinter. Reach, camp and damage are the attacker's, while the
// holder appears only as the one acting in the record. The number of shards comes from countParam,
// not from GetDuoFaCount.
void ZheYiAbilityImpact::ZheYi(KorSoldier* attacker, KorSoldier* target, KorBaseInfo& info) {
    Soldiers others = drawOthers(attacker->around(shardReach, attacker->AttackSoldierCamp()), target, cfg(countParam));
    if (others.empty()) return;
    KorBaseInfo& shards = info.act<KorActionAbility>(soldier, nullptr, nullptr).info;
    for (KorSoldier* s : others) attacker->PerformHurtAttack(s, shards, shard(nullptr, cfg(rateParam)));
}

namespace {

// Sometimes several shots at once.
struct DuoFaAbilityImpact : MultiAttackAbilityImpact {
    bool IsAbilityDamage() override { return true; }
    // Rolled first, so the roll is made even when another ability outranks this one.
    bool takesOver() override { return IsProbability() && !isOutranked(); }
};

// More shots, for the afflicted only.
struct SuppressAbilityImpact : MultiAttackAbilityImpact {
    bool IsAbilityDamage() override { return true; }
    bool takesOver() override { return !isOutranked(); }
    // Only the others are filtered; the main target is hurt whether afflicted or not.
    Soldiers GetTargetList() override { return only(MultiAttackAbilityImpact::GetTargetList(), isAfflicted); }
};

// ---- A hit of their own

// Ice bursts around the target.
struct AttackAddSkillAbilityImpact : MagicAbility<SkillNature::ice> {
    void OnEndAttack(Attack& a) override {
        if (!a.plain() || run(intParam) || !IsProbabilityWithJiLi()) return;
        KorActionAbility& burst = prepare(a.info, a.target);
        // Fixed before the strikes, so the list still holds those that die of them, which the last
        // test of this method needs.
        Soldiers targets = preyAround(a.target, 1);
        {
            Busy own(run(intParam));
            Frenzy frenzy(soldier);
            strikeAll(targets, burst.info);
        }
        a.info.actions.add(&burst);
        fired();
        // Reported after Busy and Frenzy have ended, so reactions to the use of ice run without
        // them.
        side()->OnSoldierUseNature(soldier, SkillNature::ice, a.info);
        // However many of the targets died, a single copy is handed out.
        if (IsAwake() && anyOf(targets, isDead)) handOutCopy(SkillType::YinLiu, burst.info);
    }
};

// One magic hit more, once in a battle.
struct AttackExDamageAbilityImpact : MagicAbility<> {
    SkillNature abilityNature() override { return natureOf(cfg(intParam)); }
    void OnEndAttack(Attack& a) override {
        if (!a.plain() || run(intParam) || !a.hit || a.target->IsDie() || !IsProbability()) return;
        // Set before the strike, so an attack end within it can't repeat the hit, and not cleared
        // again here. A miss or a failed roll doesn't get this far and leaves the chance for a
        // later attack.
        run(intParam) = 1;
        KorBaseInfo& info = a.info.act<KorActionAbility>(soldier, nullptr, nullptr).info;
        strike(a.target, info);
        side()->OnSoldierUseNature(soldier, abilityNature(), info);
    }
};

// From an eye cell its hits call thunder down on the target's group.
struct LeiHongAbilityImpact : MagicAbility<SkillNature::thunder> {
    void OnHitTarget(Hurt& h) override {
        // The thunder's own hits find the mark set and call down no more.
        if (run(intParam) || !isPlainAttack(h.wd) || !standsOn(soldier, KorMapGirdType::eye)) return;
        fired();
        Soldiers group = h.target->around(cfg(rangeParam), SoldierCamp::team);
        Busy own(run(intParam));
        strikeAll(group, act(h.info, nullptr, h.target->MapPos()));
    }
};

// Pays for every attack with blood, and adds ice to the plain ones.
struct AttackReduceHpTwoAbilityImpact : MagicAbility<SkillNature::ice> {
    void OnEndAttack(Attack& a) override {
        KorDamage& price = bloodPrice(cfg(intParam), a.info);
        // The buff is written into the price before the damage is applied, so both form one entry.
        giveInto(price, cfg(buffParam), a.info);
        soldier->OnDamage(price, a.info);
        // The blood is paid for any attack; only what follows needs a plain one.
        if (!a.plain()) return;
        strike(a.target, a.info);
        // The ice answers only if its cell still names a creator.
        if (IsAwake() && standsOn(a.target, KorMapGirdType::ice) && a.target->cell()->gridCreater)
            a.target->cell()->OnIceDamage(a.target, a.info);
    }
};

// The side's buried bombs blast farther and set fire: the cell reads its numbers.
struct LevelUpAbilityImpact : MagicAbility<> {};

// ---- One stat

// Transformed, it pierces magic defence.
struct YouMingAbilityImpact : PassiveAbility {
    static constexpr PropertyTypes workedOut{PropertyType::MagicDefenseSubRate};
    int32_t GetProperty(KorSoldier*, PropertyType, SoldierPropertyType) override {
        // The factor brings the configured number to the property's finer scale: a rateParam of 30
        // gives 3000.
        return soldier->HasChangeModel() ? cfg(rateParam) * 100 : 0;
    }
};

// Greed: armour for each goblin beside it.
struct TanLanAbilityImpact : PassiveAbility {
    // GetProperty doesn't look at which property is asked for, so this list must name no other.
    // The same holds for the abilities around it.
    static constexpr PropertyTypes workedOut{PropertyType::PhysicalDefense};
    int32_t GetProperty(KorSoldier*, PropertyType, SoldierPropertyType) override {
        // The holder may be a goblin too and is left out. With an intParam of 5, three goblins
        // beside it give 15.
        return cfg(intParam) * count(SoldierCamp::team, 1, [this](const KorSoldier* s) {
                   return s != soldier && s->IsCareerRace(CareerRace::gebulin);
               });
    }
};

// Wits: dodge for each goblin archer beside it.
struct JiLingAbilityImpact : PassiveAbility {
    static constexpr PropertyTypes workedOut{PropertyType::Dodge};
    int32_t GetProperty(KorSoldier*, PropertyType, SoldierPropertyType) override {
        // Both races must fit the same neighbour. With an intParam of 5, two such archers give 5 *
        // 100 * 2 = 1000.
        return cfg(intParam) * 100 * count(SoldierCamp::team, 1, [this](const KorSoldier* s) {
                   return s != soldier && s->IsCareerRace(CareerRace::gebulin) &&
                          s->IsCareerRace(CareerRace::gongjianshou);
               });
    }
};

}  // namespace

// The base form is registered as an ability in its own right, beside the variants derived from it.
void addMultiAttackAbilities(Registry& r) {
    r.add<MultiAttackAbilityImpact>(AbilityType::MultiAttack);
    r.add<ZheYiAbilityImpact>(AbilityType::ZheYi);
    r.add<DuoFaAbilityImpact>(AbilityType::DuoFa);
    r.add<SuppressAbilityImpact>(AbilityType::Suppress);
    r.add<AttackAddSkillAbilityImpact>(AbilityType::AttackAddSkill);
    r.add<AttackExDamageAbilityImpact>(AbilityType::AttackExDamage);
    r.add<LeiHongAbilityImpact>(AbilityType::LeiHong);
    r.add<AttackReduceHpTwoAbilityImpact>(AbilityType::AttackReduceHpTwo);
    r.add<LevelUpAbilityImpact>(AbilityType::LevelUp);
    r.add<YouMingAbilityImpact>(AbilityType::YouMing);
    r.add<TanLanAbilityImpact>(AbilityType::TanLan);
    r.add<JiLingAbilityImpact>(AbilityType::JiLing);
}

}  // namespace Korvane
