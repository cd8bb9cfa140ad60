// Abilities that lower the damage their holder takes.
#include "battle/effects/abilities/passive_ability.h"

namespace Korvane {
namespace {

// ---- By who attacks

struct ReduceAttackDamageAbilityImpact : PassiveAbility {
    // Damage from a card is left alone even when it comes as part of an attack, since both tests
    // must pass.
    void OnDamageSub(DamageStep& s) override {
        if (!s.skill && s.isOnceAttack) subPercent(s.wd, cfg(rateParam));
    }
};

struct ReduceDemonDamageAbilityImpact : PassiveAbility {
    void OnDamageSub(DamageStep& s) override {
        // A negative hp is a heal, so the hp test keeps healing from being lowered. The Master is
        // spared because a demon may be the holder's own Master.
        if (isFrom(s.wd, CareerRace::emo) && s.wd.attacker != soldier->Master && s.wd.hp > 0)
            subPercent(s.wd, cfg(rateParam));
    }
};

// Against envoys.
struct SupressTheSoulAbilityImpact : PassiveAbility {
    void OnDamageSub(DamageStep& s) override {
        if (isFrom(s.wd, CareerRace::shizhe)) subPercent(s.wd, cfg(rateParam));
    }
};

// Royal might: against all but its own target.
struct WangQuanAbilityImpact : PassiveAbility {
    void OnDamageSub(DamageStep& s) override {
        const KorSoldier* foe = soldier->curTargerSoldier;
        // Without a current target there is nobody to except, so the cut applies whoever attacks.
        // With one, damage from that target comes through in full.
        if (!foe || (s.wd.attacker != foe && s.wd.hp > 0)) subPercent(s.wd, cfg(rateParam));
    }
};

// Awake, against those who have a status.
template <BuffType status> struct ProofAgainstAbility : PassiveAbility {
    // The attacker can be null, so it is tested before its buffs are read. Abilities built on this
    // template inherit the cut and its rateParam, so their own effects have to be set by other
    // parameters.
    void OnDamageSub(DamageStep& s) override {
        if (IsAwake() && s.wd.attacker && s.wd.attacker->HasBuff(status)) subPercent(s.wd, cfg(rateParam));
    }
};

// Its death infects those around.
struct DieAddBuffRangeAbilityImpact : ProofAgainstAbility<BuffType::JiSheng> {
    void OnDie(Death& d) override {
        // The run-time intParam marks that the first death has been handled, so a holder that dies
        // again doesn't infect twice.
        if (!firstDeath(intParam)) return;
        for (KorSoldier* s : enemies(cfg(rangeParam))) {
            // The chance is rolled anew for each enemy in range, so one death may infect some of
            // them and spare others.
            if (!IsProbability()) continue;
            give(s, cfg(buffParam), d.info, After);
            fired();
        }
    }
};

// The demon hunter reaches a cell farther for each demon that the battle begins with.
struct LieMoAbilityImpact : ProofAgainstAbility<BuffType::MinMie> {
    void AfterStartCombat() override {
        // Both camps are counted, but never the holder itself, even if it is a demon.
        int32_t demons = count(SoldierCamp::all, 99, [this](const KorSoldier* s) {
            return s != soldier && s->IsCareerRace(CareerRace::emo);
        });
        if (demons == 0 || soldier->IsDie()) return;
        // Set before the refresh, because GetAddAttackRange reports this number. It is taken once:
        // three demons at the start give three extra cells, and their later deaths take none away.
        run(countParam) = demons;
        soldier->RefreshAttackRange(combat().noRecord());
    }
    int32_t GetAddAttackRange() override { return run(countParam); }
};

// Silences enemies that play a card near it.
struct PeaceAbilityImpact : ProofAgainstAbility<BuffType::ChenMo> {
    void actionSoldierUseSkill(CardPlay& p) override {
        // The chance comes last, so it is rolled only for a card played by an enemy that can be
        // found and is in range.
        if (active() && isEnemy(p.soldier) && p.soldier->CanFind() && within(p.soldier, cfg(rangeParam)) &&
            IsProbability())
            give(p.soldier, cfg(buffParam), p.info);
    }
};

// Frostbite: its ice cuts the target's most HP; awake, those so cut hurt it less.
struct SnowShangAbilityImpact : PassiveAbility {
    void OnDamageSub(DamageStep& s) override {
        // hpCap is the amount cut from the most HP. Any cut counts here, whether this holder or
        // something else made it.
        if (IsAwake() && s.wd.attacker && s.wd.attacker->hpCap > 0) subPercent(s.wd, cfg(intParam));
    }
    // Adds no true damage. The hook is used to act on the target: with rateParam 25, an ice hit of
    // 40 cuts its most HP by 10. Only magic ice counts, and only on a target within rangeParam.
    void ZhenShiDamageAdd(DamageStep& s) override {
        if (s.wd.hp > 1 && s.wd.nature == SkillNature::ice && isMagic(s.wd) && within(s.wd.targeter, cfg(rangeParam)))
            s.wd.targeter->SetHpCap(percent(s.wd.hp, cfg(rateParam)), soldier, s.info);
    }
};

// ---- By nature

template <SkillNature nature> struct NatureLoweredAbility : PassiveAbility {
    // The nature is fixed by the template argument, while the size of the cut comes from the
    // config.
    void OnNatureDamageSub(DamageStep& s) override {
        if (s.wd.nature == nature) subPercent(s.wd, cfg(rateParam));
    }
};

// Adds nothing to the template but the nature.
struct BaTiAbilityImpact : NatureLoweredAbility<SkillNature::thunder> {};

// Also puts out a fire every round.
struct BingFengTwoAbilityImpact : NatureLoweredAbility<SkillNature::ice> {
    void OnExitRound(KorRoundInfo& info) override {
        if (soldier->IsDie()) return;
        // At most one cell is cleared each round, drawn from those in range that burn. When none
        // does, pick gives null and nothing happens.
        if (KorMapGird* cell = pick(only(cellsAround(cfg(rangeParam)), covered(KorMapGirdType::fire))))
            clearTerrain(cell, info);
    }
};

// Its own fire heals it.
struct FireHornAbilityImpact : NatureLoweredAbility<SkillNature::fire> {
    void OnAfterHurt(Hurt& h) override {
        // The inherited cut already uses rateParam, so the healed share is in intParam: with 50,
        // fire damage of 60 heals 30.
        if (h.wd.nature == SkillNature::fire) heal(soldier, percent(h.wd.hp, cfg(intParam)), h.info);
    }
};

// Leaves a trail of fire.
struct YanHuoTwoAbilityImpact : PassiveAbility {
    void OnNatureDamageSub(DamageStep& s) override {
        // Unlike the template above, this tests hp as well, so a heal of fire nature keeps its
        // full size.
        if (s.wd.hp > 0 && s.wd.nature == SkillNature::fire) subPercent(s.wd, cfg(rateParam));
    }
    void OnPassGrid(const Cells& passed, KorBaseInfo& info) override {
        // Every cell of the path is laid with fire, not just the last one.
        for (KorMapGird* cell : passed) lay(cell, KorMapGirdType::fire, cfg(countParam), info);
    }
};

struct ReducePropertyDamageAbilityImpact : PassiveAbility {
    void OnNatureDamageSub(DamageStep& s) override {
        // The config number is turned straight into a SkillNature, so it must be the value of one
        // of its enumerators. With rateParam 30, a matching damage keeps 70 percent.
        if (s.wd.nature == SkillNature{cfg(intParam)}) scale(s.wd, 100 - cfg(rateParam));
    }
};

// Either more damage of a nature dealt, or less of it taken.
struct NatureDamageAddSubAbilityImpact : PassiveAbility {
    void OnNatureDamageAdd(DamageStep& s) override {
        // countParam selects the side that works: 0 raises damage dealt, a positive number lowers
        // damage taken, and a negative one does neither. One holder therefore never gets both from
        // the same config.
        if (cfg(countParam) == 0 && fits(s.wd)) addPercent(s.wd, cfg(rateParam));
    }
    void OnNatureDamageSub(DamageStep& s) override {
        if (cfg(countParam) > 0 && fits(s.wd)) subPercent(s.wd, cfg(rateParam));
    }
    // Damage of normal nature never fits, even if the config's intParam maps to normal.
    bool fits(const KorDamage& wd) const {
        return wd.nature != SkillNature::normal && wd.nature == natureOf(cfg(intParam));
    }
};

// ---- By what is behind the damage

struct ReduceAbilityDamageAbilityImpact : PassiveAbility {
    void OnSkillAbilityDamageSub(DamageStep& s) override {
        if (s.ability) subPercent(s.wd, cfg(rateParam));
    }
};

struct ReduceSkillDamageAbilityImpact : PassiveAbility {
    void OnSkillAbilityDamageSub(DamageStep& s) override {
        if (s.skill) subPercent(s.wd, cfg(rateParam));
    }
};

struct ReduceSkillAbilityDamageAbilityImpact : PassiveAbility {
    // Cards use rateParam and abilities intParam. The tests are independent, so damage that has
    // both behind it is lowered by both.
    void OnSkillAbilityDamageSub(DamageStep& s) override {
        if (s.skill) subPercent(s.wd, cfg(rateParam));
        if (s.ability) subPercent(s.wd, cfg(intParam));
    }
};

struct ZhenShiDamageSubAbilityImpact : PassiveAbility {
    void ZhenShiDamageSub(DamageStep& s) override {
        // Works on the true damage alone and leaves wd.hp as it is: with rateParam 20, a
        // trueDamage of 50 becomes 40.
        if (s.trueDamage > 0) s.trueDamage -= percent(s.trueDamage, cfg(rateParam));
    }
};

// Dark rock takes a share of its armour off every damage.
struct AnYanAbilityImpact : PassiveAbility {
    // The amount depends on the holder's own PhysicalDefense and not on the size of the hit, so
    // small hits lose a greater part than big ones.
    void ZhenShiDamageSub(DamageStep& s) override { s.wd.hp -= ofStat(PropertyType::PhysicalDefense, cfg(rateParam)); }
};

// ---- Now and then

// Blocks.
struct BeHitReduceDamageAbilityImpact : PassiveAbility {
    void OnDamageSub(DamageStep& s) override {
        // Magic can't be blocked. It is ruled out before the chance is rolled.
        if (isMagic(s.wd) || !IsProbability()) return;
        scale(s.wd, 100 - cfg(rateParam));
        // Marks the damage as blocked for whatever handles it later.
        s.wd.SetFlag(KorDamageFlag::gedang);
        fired();
    }
};

// Tough: one rate for heavy blows, another for light ones.
struct NaiDaAbilityImpact : PassiveAbility {
    void OnBearHp(DamageStep& s) override {
        if (s.wd.hp <= 0) return;
        // The product is taken in 64 bits, as HP times 100 could overflow 32. With 1000 MaxHp and
        // rateParam 20, a damage of 200 is heavy and uses intParam, while 199 is light and uses
        // countParam.
        bool heavy = int64_t{s.wd.hp} * 100 >= int64_t{soldier->MaxHp()} * cfg(rateParam);
        scale(s.wd, 100 - cfg(heavy ? intParam : countParam));
        fired();
    }
};

// One damage arms a buff, which lowers the next.
struct BeHitDamageSubAbilityImpact : PassiveAbility {
    void OnBearHp(DamageStep& s) override {
        if (s.wd.hp <= 1) return;
        // The buff itself is the memory between two damages. The one that arms it comes through
        // whole; the next is lowered and takes the buff away, so the one after that arms it again.
        if (!soldier->HasBuff(cfg(buffParam))) {
            gainInto(s.wd, cfg(buffParam), s.info, NoCreator);
            return;
        }
        subPercent(s.wd, cfg(rateParam));
        soldier->RemoveBuff(cfg(buffParam), -1, s.wd, this, s.info);
    }
};

// Once in a battle a deadly blow falls back on who dealt it.
struct AlmostDieAbilityImpact : PassiveAbility {
    void OnBearHp(DamageStep& s) override {
        KorSoldier* attacker = s.wd.attacker;
        // If the attacker is missing or can't be found, the blow goes on as usual and the single
        // use is kept.
        if (s.wd.hp <= soldier->hp || run(intParam) || !attacker || !attacker->CanFind()) return;
        // The whole blow is passed on, not just what exceeds the holder's HP: with 30 HP left and
        // a blow of 50, the attacker takes 50 and the holder 0.
        hurt(attacker, s.wd.hp, s.info, flagged(KorDamageFlag::zhansha));
        s.wd.hp = 0;
        give(soldier, cfg(buffParam), s.info, Nameless | After);
        run(intParam) = 1;
    }
};

// The elves around take a share.
struct BehitShareSpiritAbilityImpact : PassiveAbility {
    void OnBearHp(DamageStep& s) override {
        if (s.wd.hp <= 0) return;
        // The holder may be an elf itself, so it is taken out of the list; otherwise it would bear
        // part of its own share again.
        Soldiers elves = without(only(allies(cfg(rangeParam)), ofRace(CareerRace::jingling)), soldier);
        // Must come before the subtraction, or the share would vanish with nobody to take it.
        if (elves.empty()) return;
        int32_t shared = percent(s.wd.hp, cfg(rateParam));
        s.wd.hp -= shared;
        for (KorSoldier* elf : elves) {
            KorDamage& part = s.info.make(elf, s.wd.attacker);
            // With a damage of 100, rateParam 40 and two elves, the holder keeps 60 and each elf
            // takes 20. An elf takes at least 1, even when the division gives 0.
            part.hp = std::max(1, shared / elves.size());
            // Copied before the single flags are changed, as the assignment overwrites whatever
            // was set.
            part.damageFlag = s.wd.damageFlag;
            part.SetFlag(KorDamageFlag::zhansha);  // past all modifiers, and not shared again
            part.RemoveFlag(KorDamageFlag::crit);
            elf->OnDamage(part, s.info);
        }
    }
};

// Learns each kind of damage from the first of it in a round. Its three run-time parameters mark what it has met.
struct KuiWeiAbilityImpact : PassiveAbility {
    void OnDamageSub(DamageStep& s) override {
        // The rateParam test stands before firstTime, so a holder without this cut doesn't use up
        // the mark that OnBearHp needs.
        if (s.wd.hp <= 0 || cfg(rateParam) <= 0 || firstTime(kindOf(s.wd))) return;
        int32_t eyes = combat().GetMapGirdsByType(KorMapGirdType::eye).size();
        // The cut grows with the eye cells on the map, up to countParam: with rateParam 10,
        // countParam 30 and four eyes, it is 30 and not 40.
        subPercent(s.wd, std::min(cfg(rateParam) * eyes, cfg(countParam)));
    }
    void OnBearHp(DamageStep& s) override {
        // The second form of the defence: a flat amount off each damage of a kind already met this
        // round.
        if (s.wd.hp > 0 && cfg(intParam) > 0 && !firstTime(kindOf(s.wd))) s.wd.hp -= cfg(intParam);
    }
    // Forgets all three kinds, so the first damage of each comes through unlowered again next
    // round.
    void OnExitRound(KorRoundInfo&) override { run(intParam) = run(countParam) = run(rateParam) = 0; }

    // Gives the run-time parameter that serves as the mark for this kind. Magic is tested first,
    // so magic damage that also has the yichang flag counts as magic.
    static ParamType kindOf(const KorDamage& wd) {
        return isMagic(wd) ? countParam : wd.HasFlag(KorDamageFlag::yichang) ? rateParam : intParam;
    }
};

// The ancestors' wisdom: the more often one attacks it, the less that one hurts.
struct XianZuAbilityImpact : PassiveAbility {
    // How many attacks one attacker has made, kept by its ID and not by pointer.
    struct Tally {
        int64_t soldierID;
        int32_t attacks;
    };
    List<Tally> mAtkCount;

    // The list takes its memory from the combat, so it has to be set up here before the first hit
    // adds to it.
    void OnInit() override { mAtkCount = List<Tally>(combat().memory()); }
    void OnDamageSub(DamageStep& s) override {
        // When the chance fails, the attack is neither lowered nor counted.
        if (isMagic(s.wd) || !IsProbability() || !s.wd.attacker) return;
        Tally& tally = tallyOf(s.wd.attacker->soldierID);
        // Read before the count goes up, so an attack is never lowered on its own account. With
        // rateParam 10 and countParam 3, the first keeps 100 percent, the second 90, and the
        // fourth and all later ones 70.
        int32_t earlier = tally.attacks;
        // Other damage from the same attacker profits from the tally but doesn't raise it.
        if (isAttack(s.wd) && ++tally.attacks > 1) fired();
        scale(s.wd, 100 - cfg(rateParam) * std::min(earlier, cfg(countParam)));
    }

private:
    Tally& tallyOf(int64_t attacker) {
        for (Tally& t : mAtkCount)
            if (t.soldierID == attacker) return t;
        // Returns the entry inside the list, so the caller's increment is kept.
        return mAtkCount.add({attacker, 0});
    }
};

// Foresees every second hit from one card, ability or attacker.
struct PredictAbilityImpact : PassiveAbility {
    List<KorAbilityImpact*> abilitys;  // whose last hit came through
    Cards skills;
    Soldiers soldiers;

    // All three lists need the combat's memory before knows can add to them.
    void OnInit() override {
        Arena& memory = combat().memory();
        abilitys = List<KorAbilityImpact*>(memory), skills = Cards(memory), soldiers = Soldiers(memory);
    }
    void OnDamageSub(DamageStep& s) override {
        // Hits that fail these tests must not reach knows, because each call there changes what is
        // remembered.
        if (!s.isOnceAttack || !s.isOnceHurt || !isEnemy(s.wd.attacker) || s.wd.hp <= 0) return;
        // Just one list is asked: the card comes before the ability, and the ability before the
        // attacker. Cards and abilities are compared by config ID, so two with the same ID count
        // as one source.
        bool foreseen = s.skill     ? knows(skills, s.skill, [](auto* card) { return card->ConfigID(); })
                        : s.ability ? knows(abilitys, s.ability, [](auto* a) { return a->abilityData->configID; })
                                    : knows(soldiers, s.wd.attacker, std::identity{});
        if (!foreseen) return;
        fired();
        subPercent(s.wd, cfg(rateParam));
    }

private:
    // Remembers a source it doesn't know, and forgets one it does.
    template <class T, class Key> static bool knows(List<T*>& seen, T* source, Key key) {
        // Has to be settled before the list changes. For plain hits by one attacker, the first is
        // stored, the second is foreseen and the attacker forgotten, and the third is stored
        // again.
        bool known = anyOf(seen, [&](T* other) { return key(other) == key(source); });
        if (known)
            seen.remove(source);
        else
            seen.add(source);
        return known;
    }
};

}  // namespace

// The structs sit in an unnamed namespace, so other files can't name them and a new ability needs
// its line here. The templates are only bases and have no type of their own.
void addDamageReductionAbilities(Registry& r) {
    r.add<ReduceAttackDamageAbilityImpact>(AbilityType::ReduceAttackDamage);
    r.add<ReduceDemonDamageAbilityImpact>(AbilityType::ReduceDemonDamage);
    r.add<SupressTheSoulAbilityImpact>(AbilityType::SupressTheSoul);
    r.add<WangQuanAbilityImpact>(AbilityType::WangQuan);
    r.add<DieAddBuffRangeAbilityImpact>(AbilityType::DieAddBuffRange);
    r.add<LieMoAbilityImpact>(AbilityType::LieMo);
    r.add<PeaceAbilityImpact>(AbilityType::Peace);
    r.add<SnowShangAbilityImpact>(AbilityType::SnowShang);
    r.add<BaTiAbilityImpact>(AbilityType::BaTi);
    r.add<BingFengTwoAbilityImpact>(AbilityType::BingFengTwo);
    r.add<FireHornAbilityImpact>(AbilityType::FireHorn);
    r.add<YanHuoTwoAbilityImpact>(AbilityType::YanHuoTwo);
    r.add<ReducePropertyDamageAbilityImpact>(AbilityType::ReducePropertyDamage);
    r.add<NatureDamageAddSubAbilityImpact>(AbilityType::NatureDamageAddSub);
    r.add<ReduceAbilityDamageAbilityImpact>(AbilityType::ReduceAbilityDamage);
    r.add<ReduceSkillDamageAbilityImpact>(AbilityType::ReduceSkillDamage);
    r.add<ReduceSkillAbilityDamageAbilityImpact>(AbilityType::ReduceSkillAbilityDamage);
    r.add<ZhenShiDamageSubAbilityImpact>(AbilityType::ZhenShiDamageSub);
    r.add<AnYanAbilityImpact>(AbilityType::AnYan);
    r.add<BeHitReduceDamageAbilityImpact>(AbilityType::BeHitReduceDamage);
    r.add<NaiDaAbilityImpact>(AbilityType::NaiDa);
    r.add<BeHitDamageSubAbilityImpact>(AbilityType::BeHitDamageSub);
    r.add<AlmostDieAbilityImpact>(AbilityType::AlmostDie);
    r.add<BehitShareSpiritAbilityImpact>(AbilityType::BehitShareSpirit);
    r.add<KuiWeiAbilityImpact>(AbilityType::KuiWei);
    r.add<XianZuAbilityImpact>(AbilityType::XianZu);
    r.add<PredictAbilityImpact>(AbilityType::Predict);
}

}  // namespace Korvane
