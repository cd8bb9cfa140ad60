/*
 * Adds effects to the stages of an attack: the start sets rates or gives buffs, hits and crits
 * bring buffs, loot, splashes or heals, a kill pays MP, and the end gives buffs or sends further
 * blows. The Attack or Hurt passed along says who struck whom and how, and its info collects the
 * records of what each effect does. State that must outlast one call sits in run slots, as with
 * the plundered attack and the feathers. Effects that strike again need a mark on the new blow, or
 * they could set themselves off.
 */
#include "battle/effects/buffs/on_attack_buffs.h"

#include "battle/effects/abilities/auras/special_auras.h"
#include "battle/engine/rules.h"

namespace Korvane {

// The amount follows the emperor's attack at the moment of the crit, not the holder's, and the
// record names her as its source. Until emperor is set, a crit brings nothing.
void FemaleEmperorBuffImpact::OnCrit(Hurt& h) {
    if (emperor)
        heal(soldier, percent(emperor->GetProperty(PropertyType::PhysicalAttack), cfg(rateParam)), h.info,
             [this](KorDamage& wd) { wd.attacker = emperor; });
}

namespace {

// ---- At the start

// One more attack in each action, at a rate of its own.
struct LianJiBuffImpact : KorBuffImpact {
    int32_t GetAttackCount() override { return 1; }
    void OnStartAttack(Attack& a) override {
        // The attack with count 1 keeps its own rate; one with count 2 takes rateParam.
        if (a.count != 1) a.rate = cfg(rateParam);
    }
};

struct StartAttackAddBuffBuffImpact : FighterBuff {
    // Its own Overlying() goes along as the amount, so a holder with three stacks gives three.
    void OnStartAttack(Attack& a) override { give(a.target, cfg(buffParam), a.info, NoCause, Overlying()); }
};

// ---- At a hit

// A buff for the target or the holder. Under the poison king its chance grows with the side's assassins.
struct HitAddBuffBuffImpact : FighterBuff {
    const DuWangAbility* duwang = nullptr;

    // A nonzero intParam shuts out cards. A chance of 0 means no roll at all: the buff is given
    // for certain. countParam above 0 sends it to the target, otherwise to the holder.
    void OnHitTarget(Hurt& h) override {
        if (h.skill && cfg(intParam) != 0) return;
        if (int32_t p = chance(); p != 0 && !IsProbabilityParam(p)) return;
        KorSoldier* to = cfg(countParam) > 0 ? h.target : soldier;
        soldier->HitTargetOnAddBuff(give(to, cfg(buffParam), h.info, NoAttacker | NoCause), h);
    }

private:
    // A chance of 20 with three assassins becomes 60. The king is looked for only if rateParam is
    // above 0 and the buff has a creator; once found he is kept, until then each hit looks again.
    int32_t chance() {
        if (!duwang && cfg(rateParam) > 0 && mCreater) duwang = mCreater->GetAbilityImpact<DuWangAbility>();
        return wrapMul(cfg(probabilityParam), duwang ? duwang->GetCiKeCount() : 1);
    }
};

struct HitAddTargetBuffBuffImpact : FighterStatsBuff {
    void OnHitTargetAddBuff(Hurt& h) override {
        if (h.target->IsDie() || !IsProbability()) return;
        // 0 asks for no other buff. The roll comes first, so it is made even when the target turns
        // out to lack the needed one.
        if (int32_t needed = cfg(rateParam); needed != 0 && !h.target->HasBuff(needed)) return;
        soldier->HitTargetOnAddBuff(give(h.target, cfg(buffParam), h.info, After), h);
    }
};

// The phantom gathers stacks by hitting and loses them by moving.
struct MiYingBuffImpact : FighterStatsBuff {
    void OnHitTarget(Hurt& h) override { give(soldier, cfg(buffParam), h.info, After | FromNobody); }
    // Takes as much as the gathered buff's Round() says at the time of the move; with nothing
    // gathered, moving costs nothing.
    void OnMove(Move& m) override {
        if (const KorBuffImpact* gathered = soldier->GetBuffImpactByConifg(cfg(buffParam)))
            take(soldier, cfg(buffParam), m.info, NoAttacker, gathered->Round());
    }
};

// Plunders attack: one buff holds the target's loss, another the holder's gain.
struct LieQuBuffImpact : FighterBuff {
    void OnHitTargetAddBuff(Hurt& h) override {
        // Read once, before either buff changes, so that loss and gain are the same amount.
        int32_t loot = percent(h.target->GetProperty(PropertyType::PhysicalAttack), cfg(rateParam));
        KorDamage& lost = h.info.make(h.target, soldier);
        // Loots of 10 and then 9 take this slot from 0 to -10 and -19, and the gain's to 10 and
        // 19. The bounds at 0 keep a loss from turning into a gain, and the reverse. If one buff
        // can't be had, its half is skipped and the other still happens.
        if (KorBuffImpact* loss = purse(cfg(buffParam), lost, h.info))
            loss->run(intParam) = std::min(0, wrapSub(loss->run(intParam), loot));
        lost.SetFlag(KorDamageFlag::liequ);
        // Appended after purse, which may write a newly added buff into this record.
        h.info.append(lost);
        KorDamage& gained = h.info.make(soldier, soldier);
        if (KorBuffImpact* gain = purse(cfg(intParam), gained, h.info))
            gain->run(intParam) = std::max(0, wrapAdd(gain->run(intParam), loot));
        h.info.append(gained);
    }

private:
    // Finds the buff on the record's targeter or adds it, so repeated hits build up one slot
    // instead of many buffs. May return null.
    static KorBuffImpact* purse(int32_t buffID, KorDamage& wd, KorBaseInfo& info) {
        KorBuffImpact* held = wd.targeter->GetBuffImpactByConifg(buffID);
        return held ? held : wd.targeter->AddBuff(nullptr, buffID, 1, &wd, nullptr, info);
    }
};

// The other half of the plunder: it turns the slot that LieQu writes into attack, below 0 for the
// robbed and above 0 for the robber. A buff fresh from elsewhere adds whatever its slot holds.
struct LieQuPropertyBuffImpact : KorBuffImpact {
    static constexpr PropertyTypes workedOut{PropertyType::PhysicalAttack};
    int32_t GetProperty(KorSoldier*, PropertyType, SoldierPropertyType) override { return run(intParam); }
};

// Stronger magic, and magic cards may leave a buff.
struct MoFaChongJiBuffImpact : KorBuffImpact {
    static constexpr PropertyTypes workedOut{PropertyType::MagicDamageAdd};
    int32_t GetProperty(KorSoldier* s, PropertyType, SoldierPropertyType) override {
        // An intParam of 15 answers 1500; a negative one counts as 0.
        return s ? wrapMul(std::max(0, cfg(intParam)), 100) : 0;
    }
    void OnHitTarget(Hurt& h) override {
        // The roll stands last, so it is made only for a card's magic that did damage and left the
        // target alive.
        if (h.skill && h.wd.HasFlag(KorDamageFlag::magic) && h.wd.hp > 0 && !h.target->IsDie() && IsProbability())
            give(h.target, cfg(buffParam), h.info, After | FromNobody);
    }
};

// Magic attacks splash.
struct MagicJianSheBuffImpact : ShuXingBuffImpact {
    void OnHitTarget(Hurt& h) override {
        if (!h.wd.HasFlag(KorDamageFlag2::normalAttack) || !h.wd.HasFlag(KorDamageFlag::magic) || cfg(rateParam) <= 0)
            return;
        // At least 1, even where the share of a small hit rounds down to 0.
        int32_t amount = std::max(1, percent(h.wd.hp, cfg(rateParam)));
        // The camp is seen from the struck fighter, so team means its own comrades. It may be in
        // the list itself and must not be hit twice.
        for (KorSoldier* s : h.target->around(1, SoldierCamp::team)) {
            if (s == h.target) continue;
            KorDamage& wd = h.info.make(s, soldier);
            wd.hp = amount;
            // The splash carries no normalAttack flag, which the test above demands, so it can't
            // splash in turn.
            wd.SetFlag(KorDamageFlag::magic);
            wd.SetFlag(KorDamageFlag::jianshe);
            s->OnDamage(wd, h.info);
        }
    }
};

// A bounty in MP for an assassin's kill.
struct ShangJinBuffImpact : KorBuffImpact {
    void OnKill(Hurt& h) override {
        if (h.attacker->Career() == CareerRace::cike)
            h.attacker->side()->AddMp(cfg(intParam), h.info.add(h.attacker).attrs());
    }
};

// ---- At the end

struct AttackAddBuffBuffImpact : FighterBuff {
    // Cards count unless intParam is above 0. A negative value lets them in here, whereas
    // HitAddBuff shuts them out at any value but 0.
    void OnEndAttack(Attack& a) override {
        if (a.hit && (!a.skill || cfg(intParam) <= 0)) give(soldier, cfg(buffParam), a.info, NoAttacker | NoCause);
    }
};

// Cold blood.
struct LengXueBuffImpact : FighterBuff {
    void OnEndAttack(Attack& a) override {
        if (a.hit && a.plain()) give(soldier, cfg(buffParam), a.info, NoAttacker | NoCause);
    }
};

struct EndAttackAddBuffBuffImpact : FighterBuff {
    void OnEndAttack(Attack& a) override {
        // Doesn't ask for a.hit, so an attack that missed can bring the buff too.
        if (!soldier->IsDie() && IsProbability()) give(soldier, cfg(buffParam), a.info, After | FromNobody);
    }
};

// A stray arrow at the weakest enemy.
struct LiuShiBuffImpact : FighterBuff {
    void OnEndAttack(Attack& a) override {
        // Looks for its own target, whoever was attacked, and flies even if the attack missed.
        KorSoldier* weakest = combat().FindHpLeastSoldier(soldier, 99, false);
        if (!weakest) return;
        KorDamage& wd =
            CalculationDamage(soldier, weakest, cfg(rateParam), PropertyAtkType::Physical, true, nullptr, a.info);
        wd.SetFlag(KorDamageFlag::liushi);
        weakest->OnDamage(wd, a.info);
    }
};

// An angel's feathers: after the next plain attack they fly as magic at enemies near, and are gone.
struct AngelLingBuffImpact : FighterBuff {
    // Asking has an effect: the answer Magic sets the slot back to 0, so a second question during
    // the same feather gets Physical.
    PropertyAtkType GetPropertyAtkType() override {
        if (run(intParam) != 1) return PropertyAtkType::Physical;
        run(intParam) = 0;
        return PropertyAtkType::Magic;
    }
    void OnEndAttack(Attack& a) override {
        // A slot other than 0 means a feather is in flight, and its own end must not send more.
        if (!a.plain() || run(intParam) != 0) return;
        Soldiers near = soldier->around(cfg(rangeParam), soldier->AttackSoldierCamp());
        auto& action = a.info.act<KorActionAbility>(soldier, nullptr, nullptr);
        for (int32_t n = cfg(countParam); n > 0; --n) {
            // Drops those whom earlier feathers killed. The one drawn stays in the list, so with
            // countParam 3 a lone enemy that survives takes all three.
            near.removeIf([](const KorSoldier* s) { return s->IsDie(); });
            if (near.empty()) break;
            KorSoldier* target = near[random(near.size())];
            // Raises the slot for this one feather, which makes GetPropertyAtkType answer Magic.
            Busy feather(run(intParam));
            soldier->PerformHurtAttack(target, action.info,
                                       {.rate = cfg(rateParam),
                                        .onDamage = [](KorDamage& wd) { wd.SetFlag(KorDamageFlag::zheyi); },
                                        .isOnceAttack = true,
                                        .buff = this});
        }
        // The buff goes even if nobody was near and no feather flew.
        take(soldier, BuffID(), action.info, NoAttacker);
    }
};

// Of a side: when a goblin has attacked, another joins in.
struct GeBuLinBuffImpact : ShuXingBuffImpact {
    void OnCombatSoldierEndAttack(Attack& a) override {
        KorSoldier *first = a.attacker, *target = a.target;
        // Only a goblin's own attack counts, not one made by a card or buff, nor one that already
        // carries the goblin limit.
        if (target->IsDie() || first->HasBuff(BuffType::HunLuan) || a.buff || a.skill ||
            !first->IsCareerRace(CareerRace::gebulin) || a.limits.has(SkillLimit::gebulin))
            return;
        KorSoldier* second = combat().FindNearlySoldier(target, target->PosRow(), target->PosCol(), first);
        if (!second || !second->CanAttackTargetSoldier(target)) return;
        a.info.add(first).SetFlag(KorDamageFlag::gebulin);
        // The helper need not be a goblin: a goblin gets the buff first, but anyone near who can
        // reach the target strikes.
        if (second->IsCareerRace(CareerRace::gebulin)) give(second, cfg(buffParam), a.info, After | FromNobody);
        // The limit travels with the new attack; without it two goblins would go on calling each
        // other in until the target fell.
        second->PerformOnceAttack(target, a.info,
                                  {.rate = cfg(rateParam), .limits = a.limits.with(SkillLimit::gebulin, a.info)});
    }
};

}  // namespace

void addOnAttackBuffs(Registry& r) {
    r.add<FemaleEmperorBuffImpact>(BuffType::FemaleEmperor);
    r.add<LianJiBuffImpact>(BuffType::LianJi);
    r.add<StartAttackAddBuffBuffImpact>(BuffType::StartAttackAddBuff);
    r.add<HitAddBuffBuffImpact>(BuffType::HitAddBuff);
    r.add<HitAddTargetBuffBuffImpact>(BuffType::HitAddTargetBuff);
    r.add<MiYingBuffImpact>(BuffType::MiYing);
    r.add<LieQuBuffImpact>(BuffType::LieQu);
    r.add<LieQuPropertyBuffImpact>(BuffType::LieQuProperty);
    r.add<MoFaChongJiBuffImpact>(BuffType::MoFaChongJi);
    r.add<MagicJianSheBuffImpact>(BuffType::MagicJianShe);
    r.add<ShangJinBuffImpact>(BuffType::ShangJin);
    r.add<AttackAddBuffBuffImpact>(BuffType::AttackAddBuff);
    r.add<LengXueBuffImpact>(BuffType::LengXue);
    r.add<EndAttackAddBuffBuffImpact>(BuffType::EndAttackAddBuff);
    r.add<LiuShiBuffImpact>(BuffType::LiuShi);
    r.add<AngelLingBuffImpact>(BuffType::AngelLing);
    r.add<GeBuLinBuffImpact>(BuffType::GeBuLin);
}

}  // namespace Korvane
