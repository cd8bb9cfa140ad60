// Buffs that act when their holder is hit or has been attacked.
#include "battle/effects/buffs/round_tick_buffs.h"
#include "battle/engine/core/sort.h"

namespace Korvane {
namespace {

// Throws a part of each hit back.
template <bool meleeOnly> struct Reflecting : FighterBuff {
    // A hit of 200 with a rateParam of 30 throws 60 back. The share is worked out before harm is
    // called and handed in by the hook, while harm itself is asked for 0.
    void OnBeHit(Hurt& h) override {
        // Damage thrown back carries fanshang, and a hit with that flag stops here. Without this,
        // two fighters who both reflect would answer each other without end.
        if (h.wd.hp <= 0 || h.wd.HasFlag(KorDamageFlag::fanshang)) return;
        // Both tests must pass: an archer standing next to the holder is spared for his long
        // range, and a fighter with a range of 1 is spared if he struck from farther off.
        if (meleeOnly && (h.attacker->AttackRange > 1 || soldier->GetDistance(h.attacker) > 1)) return;
        harm(h.attacker, 0, h.info, soldier, [back = percent(h.wd.hp, cfg(rateParam))](KorDamage& wd) {
            wd.SetFlag(KorDamageFlag::fanshang);
            wd.hp = back;  // past the holder's limit of status damage
        });
    }
};

// Thorns: they wound any one enemy beside the holder.
struct JingJiBuffImpact : FighterStatsBuff {
    void OnAfterBeHit(Hurt& h) override {
        // The chance is tested last, so hits that cannot prick never reach it. The fanshang test
        // also keeps thorns from answering thorns.
        if (h.wd.hp <= 0 || h.wd.HasFlag(KorDamageFlag::magic) || h.wd.HasFlag(KorDamageFlag::fanshang) ||
            h.wd.HasFlag(KorDamageFlag::yichang) || !IsProbability())
            return;
        Soldiers near = soldier->around(1, SoldierCamp::enemy);
        if (near.empty()) return;
        KorSoldier* victim = drawFrom(near);
        // The record is kept by reference because its hp is read below, after harm has settled
        // what the victim lost.
        const KorDamage& prick = harm(victim, percent(h.wd.hp, cfg(rateParam)), h.info, soldier,
                                      [](KorDamage& wd) { wd.SetFlag(KorDamageFlag::fanshang); });
        // The wound grows by the damage dealt plus a fixed part: a prick of 12 with an intParam of
        // 5 adds 17.
        deepenWound(give(victim, cfg(buffParam), h.info, After | NoCause), wrapAdd(prick.hp, run(intParam)));
    }
};

// Each hit costs a share of one of the holder's own stats more.
template <class Base, PropertyType stat> struct Exposed : Base {
    // The loss follows the holder's stat and not the size of the hit, so a hit for 0 costs as much
    // as a heavy one. The base is a template parameter, which is why its members need this->.
    void OnBeHit(Hurt& h) override {
        this->harm(h.target, percent(h.target->GetProperty(stat), this->cfg(rateParam)), h.info, h.attacker);
    }
};

struct BeHitAddBuffBuffImpact : FighterStatsBuff {
    void OnBeHit(Hurt& h) override {
        // A targetParam of 0 gives the buff to the holder, any other value to the attacker. The
        // range limit below is then checked against whoever receives it, not against the attacker
        // in each case.
        KorSoldier* to = cfg(targetParam) != 0 ? h.attacker : soldier;
        if (h.wd.HasFlag(KorDamageFlag2::normalAttack) && !to->IsDie() && IsProbability() &&
            to->AttackRange <= cfg(rangeParam))
            give(to, cfg(buffParam), h.info, NoAttacker | NoCause);
    }
};

// The assassins' mark. Armed by an awakened card, it rewards each of them that hits.
struct CiKeMarkBuffImpact : FighterBuff {
    // The awakened BiaoJiAttackSkillImpact card sets run(intParam) to 1 on the mark. Nothing here
    // uses it up, so one mark can reward several hits.
    void OnAfterBeHit(Hurt& h) override {
        if (run(intParam) > 0 && h.wd.HasFlag(KorDamageFlag2::normalAttack) &&
            soldier->IsCamp(h.attacker, SoldierCamp::enemy) && h.attacker->IsCareerRace(CareerRace::cike))
            give(h.attacker, cfg(buffParam), h.info, FromNobody);
    }
};

// Counter-attack. It is not countered again, and any other attack in between makes the holder forget.
struct FanJiBuffImpact : FighterBuff {
    // Who is attacking the holder now; null while the latest attack was aimed at someone else.
    KorSoldier* attacker = nullptr;

    // First of three steps: remember the attacker and clear the flag here, set it in OnBeHit,
    // strike back in OnEndBeAttack.
    void actionSoldierStartAttack(Attack& a) override {
        attacker = a.target == soldier ? a.attacker : nullptr;
        if (attacker) run(intParam) = 0;
    }
    void OnBeHit(Hurt& h) override {
        // A hit for 0 still provokes, a negative one does not. Hits flagged fanji are left out,
        // which stops two holders from countering each other forever.
        if (h.wd.hp >= 0 && !h.wd.HasFlag(KorDamageFlag::fanji) && h.attacker == attacker) run(intParam) = 1;
    }
    void OnEndBeAttack(Attack& a) override {
        if (a.attacker != attacker || !a.hit || run(intParam) != 1 ||
            soldier->GetDistance(attacker) > soldier->AttackRange || !soldier->CanAttackTargetSoldier(attacker))
            return;
        // The flag goes on the damage of this strike, where the other fighter's OnBeHit looks for
        // it.
        soldier->PerformOnceAttack(attacker, a.info, {.rate = cfg(rateParam), .onDamage = [](KorDamage& wd) {
                                                          wd.SetFlag(KorDamageFlag::fanji);
                                                      }});
    }
};

// Thunder on some enemies, anywhere.
struct ThunderOutfitBuffImpact : FighterStatsBuff {
    void OnEndBeAttack(Attack& a) override {
        // While the thunder strikes, run(intParam) is held nonzero by the Busy below, so an attack
        // that ends on the holder meanwhile calls no second storm.
        if (run(intParam) != 0 || !IsProbability()) return;
        Soldiers targets = combat().GetRandomSoldiersByCamp(soldier, soldier->PosRow(), soldier->PosCol(), 99,
                                                            SoldierCamp::enemy, cfg(countParam));
        if (targets.empty()) return;
        KorAbilityImpact* storm = soldier->GetAbilityImpact(AbilityType::LeiTingSix);
        // The ability is optional; without it a null one is passed on and only the buff's own rate
        // counts.
        if (storm) storm->run(rateParam) = 100;
        auto thunder = [](KorDamage& wd) {
            wd.SetFlag(KorDamageFlag::magic);
            wd.SetFlag(KorDamageFlag2::thunder);
            wd.nature = SkillNature::thunder;
        };
        Busy own(run(intParam));
        soldier->PerformHurtAttacks(targets, a.info, {.ability = storm, .rate = cfg(rateParam), .onDamage = thunder});
    }
};

// Fear spreads: the more demons and the more neighbours, the further. The most frightened come first.
struct FearBuffImpact : FighterStatsBuff {
    void OnEndBeAttack(Attack& a) override {
        int32_t chance = cfg(a.attacker->IsCareerRace(CareerRace::emo) ? intParam : probabilityParam);
        Soldiers near = soldier->around(cfg(rangeParam), SoldierCamp::team);
        // With a base of 20, 2 demons on the attacker's side and 3 neighbours the chance is 120.
        // The first neighbour is tested at 120, the second at 20, the third at -80. No demon, no
        // spread.
        chance = wrapMul(chance, a.attacker->side()->findable(CareerRace::emo).size() * near.size());
        listSort(near, [this](const KorSoldier* x, const KorSoldier* y) {
            return order(y->GetBuffOverlyingByConifg(BuffID()), x->GetBuffOverlyingByConifg(BuffID()));
        });
        for (KorSoldier* s : near) {
            if (IsProbabilityParam(chance)) giveFor(mCreater, s, BuffID(), a.info, NoCause);
            chance = wrapSub(chance, 100);
        }
    }
};

// An envoy's attack spreads it, but not the attack that brought it.
struct ZhanLingBuffImpact : FighterStatsBuff {
    void OnInit() override { run(intParam) = 1; }
    void OnEndBeAttack(Attack& a) override {
        // The exchange must stand first: it clears the flag whoever attacked, so only the first
        // attack to end is let pass. Summoned envoys do not spread it.
        if (std::exchange(run(intParam), 0) || !a.attacker->IsCareerRace(CareerRace::shizhe) || a.attacker->IsCalled())
            return;
        for (KorSoldier* s : soldier->around(cfg(rangeParam), SoldierCamp::team))
            if (IsProbability()) give(s, BuffID(), a.info, FromNobody);
    }
};

}  // namespace

// The buff classes are local to this file, so other code gets at them only through these entries.
// The two templates serve two types each, told apart by their arguments.
void addWhenHitBuffs(Registry& r) {
    r.add<Reflecting<false>>(BuffType::FanShang);
    r.add<Reflecting<true>>(BuffType::FanShangJinZhan);
    r.add<JingJiBuffImpact>(BuffType::JingJi);
    r.add<Exposed<ShuXingBuffImpact, PropertyType::PhysicalAttack>>(BuffType::LeSuo);
    r.add<Exposed<KorBuffImpact, PropertyType::MaxHp>>(BuffType::ZhenDui);
    r.add<BeHitAddBuffBuffImpact>(BuffType::BeHitAddBuff);
    r.add<CiKeMarkBuffImpact>(BuffType::CiKeMark);
    r.add<FanJiBuffImpact>(BuffType::FanJi);
    r.add<ThunderOutfitBuffImpact>(BuffType::ThunderOutfit);
    r.add<FearBuffImpact>(BuffType::Fear);
    r.add<ZhanLingBuffImpact>(BuffType::ZhanLing);
}

}  // namespace Korvane
