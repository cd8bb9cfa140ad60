/*
 * Reactions to what happens to others: a death, a summoning, a played card, a move or the turn of
 * a round. Each ability overrides hooks that receive the event, checks its own conditions, and
 * writes its effects into the info the event carries, so that consequences are recorded under
 * their cause. cfg() reads a configured parameter, while run() is a changing counter or flag under
 * the same parameter name; the two often mean quite different things. The function at the end
 * binds each type to its AbilityType.
 */
#include "battle/effects/abilities/death/deaths_and_summons.h"

#include "battle/effects/abilities/attack/end_of_attack_buffs.h"
#include "battle/effects/abilities/partners.h"
#include "battle/effects/abilities/side/battle_start.h"
#include "battle/effects/buffs/card_buffs.h"
#include "battle/effects/buffs/event_buffs.h"
#include "battle/effects/buffs/on_attack_buffs.h"

namespace Korvane {

// The buff of buffParam comes whatever active() says; only the recount that follows depends on it.
void NvWangAbilityImpact::NvWang(KorBaseInfo& info) {
    give(soldier, cfg(buffParam), info, After);
    countSpiders(info);
}

// Only a card of type YiJieZhiMen leads to a recount here; the round, death and entry hooks in the
// header call the same counter.
void NvWangAbilityImpact::actionSoldierUseSkill(CardPlay& p) {
    if (p.skill->skillType() == SkillType::YiJieZhiMen) countSpiders(p.info);
}

// Passes stacksTo() the total, not the difference since the last call. With three spiders each
// call asks for 3, so it does not matter that several hooks may recount after one event.
void NvWangAbilityImpact::countSpiders(KorBaseInfo& info) {
    if (!active()) return;
    int32_t spiders = std::ranges::count_if(
        side()->soldiers, [](const KorSoldier* s) { return s->HasSoldierFlag(KorSoldierFlag::zhizhu); });
    if (stacksTo(cfg(rateParam), spiders, info) == 0) info.add(soldier, soldier);  // a step with a record is judged
}

namespace {

// ---- Souls of the dead

struct SoulGatherer : PassiveAbility {
protected:
    // Draws the soul of the dead to the holder, unless a side's machinery has claimed it.
    KorDamage* gather(Death& d) {
        // A null result means no soul was drawn, and it is the only thing the callers test. The
        // holder must be alive and free of both ZhanLing buffs, and a dead clone yields nothing.
        bool barred = soulBroken() || soldier->HasBuff(BuffType::ZhanLing) || soldier->HasBuff(BuffType::ZhanLingTwo);
        if (barred || soldier->IsDie() || d.soldier->IsClone()) return nullptr;
        // The dead fighter's own side is asked first, and its enemy side only if the first has no
        // such buff. The first buff found decides alone through canLianHun; with none on either
        // side the soul is free.
        const auto* machinery = d.soldier->side()->GetBuffImpact<MachanicsBuffImpact>();
        if (!machinery) machinery = d.soldier->side()->enemy()->GetBuffImpact<MachanicsBuffImpact>();
        if (machinery && !machinery->canLianHun) return nullptr;
        // The record belongs to the death's info. The pointer handed back lets a caller put more
        // into that same record.
        KorDamage& soul = d.info.add(soldier, d.soldier);
        sign(soul);
        return &soul;
    }
};

// Turns a drawn soul into the buff of buffParam, written into the soul's own record rather than a
// new one. Without a soul, fired() is not reached either.
struct DieAddPropertyAbilityImpact : SoulGatherer {
    void OnCombatSoldierDie(Death& d) override {
        KorDamage* soul = gather(d);
        if (!soul) return;
        giveInto(*soul, cfg(buffParam), d.info);
        fired();
    }
};

// Lets the souls it has gathered (the run-time intParam) fly at the enemies when a round begins.
struct ShiSanAbilityImpact : SoulGatherer {
    PropertyAtkType AtkType() override { return PropertyAtkType::Magic; }
    // The conditional is worked out before the addition: an awake holder gains 2 for the death of
    // an original fighter and 1 for another, so one of each brings 3. A holder that is not awake
    // gains 1 for either.
    void OnCombatSoldierDie(Death& d) override {
        if (gather(d)) run(intParam) += IsAwake() && isOriginal(d.soldier) ? 2 : 1;
    }
    // A holder that cannot take its turn returns before the reset at the end, so its souls are
    // kept for a later round.
    void OnEnterRound(KorRoundInfo& info) override {
        if (!soldier->CanGoTurn() || run(intParam) <= 0) return;
        // Opened without a target. The first enemy drawn becomes its targeter, which afterwards
        // also tells whether any soul flew at all.
        auto& volley = info.act<KorActionAbility>(soldier, nullptr, this);
        // Walks down a copy of the count and draws an enemy anew for each soul, so one enemy may
        // be hit several times. The volley breaks off as soon as no enemy can be drawn.
        for (int32_t souls = run(intParam); souls > 0; --souls) {
            KorSoldier* target = randomEnemy(99);
            if (!target) break;
            if (!volley.targeter) volley.targeter = target;
            release(target, act(volley.info, target));
        }
        // With no targeter nothing was released, and the partner is not told of a volley.
        if (auto* glow = volley.targeter ? partner<MoHuiSixAbilityImpact>() : nullptr) glow->OnMoHuiSix(volley.info);
        // Spends everything, including souls left over when the loop broke off.
        run(intParam) = 0;
    }

private:
    // The ally for the partner's JiuShu() is drawn after the strike, so the choice reflects what
    // the strike has changed. Both share the info of this one soul.
    void release(KorSoldier* target, KorBaseInfo& info) {
        strike(target, info).helpParam = 1;
        if (auto* redemption = partner<JiuShuAbilityImpact>())
            redemption->JiuShu(pick(patients(side()->living())), info);
        fired();
    }
};

// ---- What a death brings

// Gains by playing cards; awake, a mage that falls near it leaves it a blast.
struct UseSkillAddBuffAbilityImpact : PassiveAbility {
    void UseSkill(CardPlay& p) override {
        give(soldier, cfg(buffParam), p.info, NoAttacker);
        fired();
    }
    // The blast takes an awake holder and another fighter of its own side, within rangeParam; a
    // summoned mage leaves none.
    void OnCombatSoldierDie(Death& d) override {
        const KorSoldier* dead = d.soldier;
        if (IsAwake() && isAlly(dead) && dead != soldier && within(dead, cfg(rangeParam)) &&
            dead->IsCareerRace(CareerRace::fashi) && !isSummon(dead))
            handOutCopy(SkillType::LieYanBaoPo, d.info);
    }
};

// Parasites hatch from a dead enemy.
struct MiShuAbilityImpact : PassiveAbility {
    void OnCombatSoldierDie(Death& d) override {
        const KorSoldier* host = d.soldier;
        // Relies on the dead enemy still carrying JiSheng when this hook runs. Were its buffs
        // cleared earlier, nothing would hatch.
        if (!isEnemy(host) || !host->HasBuff(BuffType::JiSheng) || !present() || soulBroken()) return;
        Soldiers brood = combat().found<KorSoldier*>();
        for (int32_t n = cfg(countParam); n > 0; --n) {
            // Worked out anew for each hatchling: the host's cell while it is empty, then the
            // nearest empty one. A negative position means there is no room, and the brood stays
            // smaller than countParam.
            int32_t pos = combat().IsEmptyPosition(host->MapPos()) ? host->MapPos() : host->nearestEmpty();
            if (pos < 0) break;
            summon(cfg(intParam), pos, brood);
            fired();
        }
        // The brood is announced once as a whole, after the loop. DieCreat is one of the two types
        // that isOwnSummoning() accepts.
        combat().OnCreateSoldier(soldier, brood, CreatType::DieCreat, d.info);
    }
};

// Punishment: its kills cost the enemy MP and may slip a card into its hands.
struct ChengJieSixAbilityImpact : PassiveAbility {
    void OnInit() override {
        KorBaseInfo& none = combat().noRecord();
        KorDamage& wd = none.make(nullptr);
        side()->AddBuff(nullptr, cfg(buffParam), 1, &wd, this, none);
        gainInto(wd, cfg(rateParam), none, NoCreator);
        // The buff sits on the side, not on the holder, so each holder enters itself in its
        // targets.
        if (auto* punishment = side()->GetBuffImpact<ChengJieSixBuffImpact>()) punishment->targets.add(soldier);
    }
    void OnCombatSoldierDie(Death& d) override {
        if (!heedsDeaths() || d.soldier->IsCalled() || !isEnemy(d.soldier) || d.wd.attacker != soldier) return;
        // The MP goes before the chance is asked: each kill that counts costs the dead fighter's
        // side countParam, and the chance governs only the card.
        d.soldier->side()->AddMp(-cfg(countParam), d.wd.attrs());
        if (!IsProbability() || cfg(intParam) == 0) return;
        for (KorPlayer* p : d.soldier->side()->player)
            p->AddSkillImpactBySkill(cfg(intParam), d.info, 1, {KorSkillFlag::xiaohuiByUse});
    }
};

// MP for dead insects.
struct ChongDieAddMPAbilityImpact : PassiveAbility {
    // No camp is tested here, so insects of both sides can count. The chance is asked last, only
    // once the other conditions hold.
    void OnCombatSoldierDie(Death& d) override {
        if (d.soldier->IsCareerRace(CareerRace::chongzu) && heedsDeaths() && IsProbability())
            player()->AddMp(cfg(countParam), d.info.add(soldier).attrs());
    }
};

// A cheaper card for a fallen warlock.
struct YouQueenAbilityImpact : PassiveAbility {
    void OnCombatSoldierDie(Death& d) override {
        if (!isAlly(d.soldier) || isSummon(d.soldier) || !d.soldier->IsCareerRace(CareerRace::shushi)) return;
        if (!heedsDeaths() || !IsProbability()) return;
        // No card may come of it, hence the test. mpEx is an adjustment to the cost: countParam 2
        // sets it to -2.
        if (KorSkillImpact* card = handOutOwn(cfg(intParam), d.info)) card->mpEx = -cfg(countParam);
    }
};

// Mourns the ice dragons.
struct CallDragonTwoAbilityImpact : PassiveAbility {
    void OnCombatSoldierDie(Death& d) override {
        if (isAlly(d.soldier) && d.soldier->HasAbility(AbilityType::BingJing) && heedsDeaths())
            give(soldier, cfg(buffParam), d.info, Nameless);
    }
};

// An enemy can go in two ways, by dying or by being blown up, and both lead to relieve(), which
// turns away the holder's own side. The second hook also runs for cases that are no explosion, so
// it tests isYinBao first.
struct EnemyDieClearNegativeAbilityImpact : PassiveAbility {
    void OnCombatSoldierDie(Death& d) override { relieve(d.soldier, d.info); }
    void actionSoldierTunshiYinBao(KorSoldier*, KorSoldier* victim, KorBaseInfo& info, bool isYinBao) override {
        if (isYinBao && active()) relieve(victim, info);
    }

private:
    void relieve(const KorSoldier* gone, KorBaseInfo& info) {
        if (isAlly(gone)) return;
        Soldiers afflicted = preferring(only(side()->findable(), isAfflicted), isOriginal);
        if (!afflicted.empty()) cleanse(pick(listOf(afflicted.back())), soldier, info);  // always the last, with a draw
    }
};

// Brings its spirit along from among the substitutes; awake, it inherits an ability when that dies.
struct GuLingAbilityImpact : PassiveAbility {
    // Only the death of a fighter listed here passes on an ability. OnInit ties the list to the
    // battle's memory, and must do so before anything is added.
    Soldiers targets;

    void OnInit() override { targets = Soldiers(combat().memory()); }
    void AfterStartCombat() override {
        KorSoldier* spirit = waitingSubstitute([this](const KorSoldier* s) {
            return s->IsCareerRace(CareerRace::jingling) && s->configID == cfg(intParam);
        });
        if (!spirit) return;
        // Looks for a free cell behind the holder; a negative result means none. The spirit is
        // listed only once it has really been placed, so one that stayed among the substitutes
        // leaves no legacy.
        int32_t pos = combat().GetEmptyMapGirdByBackPos(soldier->PosRow(), soldier->PosCol(), soldier->BackDir());
        if (pos >= 0 && combat().CreateInitialSoldier(soldier, spirit, pos, cfg(probabilityParam))) targets.add(spirit);
    }
    void OnCombatSoldierDie(Death& d) override {
        if (!IsAwake() || !targets.has(d.soldier)) return;
        // The draw is among what the holder can learn from the dead spirit; with nothing to learn
        // it gives null and the holder gains nothing.
        if (const KorAbilityImpact* legacy = pick(learnable(d.soldier, soldier))) learn(soldier, *legacy, d.info);
    }
};

// ---- Newcomers

// Begins with one buff, and gains another with the first damage of each round.
struct LeiTingSixAbilityImpact : PassiveAbility {
    // Gives the starting buff through the same path as a later creation, but with an info that
    // keeps no record.
    void OnInit() override { OnSoldierCreat(combat().noRecord()); }
    void OnSoldierCreat(KorBaseInfo& info) override { give(soldier, cfg(intParam), info, Nameless); }
    // Damage has positive hp and healing negative. The sign is tested first, so healing does not
    // use up the one chance of the round.
    void OnHpChange(DamageStep& s) override {
        if (s.wd.hp > 0 && firstTime(intParam)) give(soldier, cfg(buffParam), s.info, Nameless);
    }
    // The run-time intParam marks that the round's damage has come, and clearing it opens the next
    // round. It has nothing to do with the configured intParam, which names the starting buff.
    void OnExitRound(KorRoundInfo&) override { run(intParam) = 0; }
};

// Creations of other types, such as clone or bansheng, do not count even when a fighter caused
// them.
bool isOwnSummoning(const Spawn& s) {
    return s.isCreateBySoldier && (s.type == CreatType::normal || s.type == CreatType::DieCreat);
}

// Its summons have more HP.
struct ZaiETwoAbilityImpact : PassiveAbility {
    void OnCreateSoldier(Spawn& spawn) override {
        if (!isOwnSummoning(spawn)) return;
        for (KorSoldier* s : spawn.soldiers) {
            int32_t most = s->propertySet[PropertyType::MaxHp];
            s->propertySet[PropertyType::MaxHp] = most + percent(most, cfg(rateParam));
            // HP is read from MaxHp() only after the property was raised, so the newcomer starts
            // full. With 200 and a raise of 30 percent both become 260; the other order would
            // leave HP at 200.
            s->hp = std::max(0, s->MaxHp());
        }
    }
};

// One summon more, by chance.
struct ZaiESixAbilityImpact : PassiveAbility {
    void OnCreateSoldier(Spawn& spawn) override {
        // Spawns marked isFromCreate are turned away before the chance is asked.
        if (spawn.isFromCreate || !IsProbability() || !isOwnSummoning(spawn)) return;
        const KorSoldier* first = spawn.soldiers[0];
        // The extra one is of the same kind as the first of the spawn and joins the same list, so
        // whoever reads the list afterwards meets it too.
        summon(first->configID, first->nearestEmpty(), spawn.soldiers);
    }
};

// Attacks whenever it summons.
struct XianZhaoTwoAbilityImpact : PassiveAbility {
    // Unlike the two abilities above, it does not look at the type of the creation.
    void OnCreateSoldier(Spawn& spawn) override {
        if (present()) soldier->PerformOnceAttack(ownTarget(), spawn.info);
    }
};

// Each flame demon that comes stokes it, each that dies leaves a fire; and its card always comes back.
struct FireBathAbilityImpact : MagicAbility<SkillNature::fire> {
    void actionSoldierEnterBattle(Spawn& spawn) override {
        // The run-time intParam is a busy flag here: while the strike below is under way,
        // newcomers are ignored.
        if (run(intParam) || !active() || !isAlly(spawn.creater) || !anyOf(spawn.soldiers, isFlameDemon)) return;
        // Given before a target is sought, so the buff comes even when no strike can follow.
        give(soldier, cfg(buffParam), spawn.info, Nameless);
        KorSoldier* target = soldier->FindAttackTarget();
        if (!target || !soldier->CanGoTurn()) return;
        // Keeps the flag set until the method ends. Without it, a demon entering because of the
        // strike could start another strike inside this one.
        Busy own(run(intParam));
        KorBaseInfo& flame = act(spawn.info, target);
        strike(target, flame);
        side()->OnSoldierUseNature(soldier, abilityNature(), flame);
    }
    void OnCombatSoldierDie(Death& d) override {
        if (isFlameDemon(d.soldier) && d.soldier != soldier && heedsDeaths())
            lay(d.soldier->cell(), KorMapGirdType::fire, cfg(countParam), d.info);
    }
    // The card is added only if none of the player's cards has its id, so unplayed copies do not
    // pile up.
    void OnExitRound(KorRoundInfo& info) override {
        if (!anyOf(player()->skillImps,
                   [this](const KorSkillImpact* card) { return card->ConfigID() == cfg(intParam); }))
            player()->AddNextSoldierSkillByID(soldier, cfg(intParam), info);
    }
};

// The empress blesses who leaves her reach, and heals who lands a critical hit.
struct FemaleEmperorAbilityImpact : PassiveAbility {
    Soldiers allSoldiers;  // within her reach when she last looked

    void OnInit() override { allSoldiers = Soldiers(combat().memory()); }
    // The first look is only remembered. Without it the list would be empty, and nobody could be
    // found to have left.
    void AfterStartCombat() override { remember(inReach()); }
    void OnExitRound(KorRoundInfo& info) override { look(info); }
    void OnCombatSoldierDie(Death& d) override { look(d.info); }
    void actionSoldierMove(Move& m) override { look(m.info); }
    void actionSoldierUseSkill(CardPlay& p) override { look(p.info); }
    void actionSoldierEnterBattle(Spawn& s) override { look(s.info); }
    void OnCombatSoldierHurtsCrit(KorSoldier* attacker, KorBaseInfo& info) override {
        if (!isAlly(attacker) || attacker->IsDie() || !soldier->CanGoTurn()) return;
        KorBaseInfo& grace = act(info, attacker);
        // One amount serves both heals. When the empress lands the critical hit herself, only the
        // first runs, so she is not healed twice.
        int32_t amount = ofAttack(cfg(rateParam));
        heal(attacker, amount, grace);
        if (attacker != soldier) heal(soldier, amount, grace);
    }

private:
    // Reads AttackRange anew at each look, so a shrinking reach counts as leaving just as a step
    // away does.
    Soldiers inReach() const { return allies(soldier->AttackRange); }
    void remember(const Soldiers& near) {
        allSoldiers.clear();
        allSoldiers.addAll(near);
    }
    // Compares the last look with the present one. If A and B were in reach and now B and C are, A
    // is blessed and C merely remembered. While inactive it returns without remembering, so those
    // who left meanwhile are still found at the next active look.
    void look(KorBaseInfo& info) {
        if (!active()) return;
        Soldiers near = inReach();
        for (KorSoldier* s : select(allSoldiers, [&](KorSoldier* was) { return !near.has(was); })) {
            // Dying is not leaving: the dead get no blessing.
            if (s->IsDie()) continue;
            // The cast gives null both when no buff came and when it is of another type, so
            // emperor is set only where the field exists.
            if (auto* favour = dynamic_cast<FemaleEmperorBuffImpact*>(give(s, cfg(buffParam), info, After)))
                favour->emperor = soldier;
        }
        remember(near);
    }
};

}  // namespace

// Apart from the spider queen the types are local to this source, so these entries are the only
// way to them from elsewhere.
void addDeathAndSummonAbilities(Registry& r) {
    r.add<NvWangAbilityImpact>(AbilityType::NvWang);
    r.add<DieAddPropertyAbilityImpact>(AbilityType::DieAddProperty);
    r.add<ShiSanAbilityImpact>(AbilityType::ShiSan);
    r.add<UseSkillAddBuffAbilityImpact>(AbilityType::UseSkillAddBuff);
    r.add<MiShuAbilityImpact>(AbilityType::MiShu);
    r.add<ChengJieSixAbilityImpact>(AbilityType::ChengJieSix);
    r.add<ChongDieAddMPAbilityImpact>(AbilityType::ChongDieAddMP);
    r.add<YouQueenAbilityImpact>(AbilityType::YouQueen);
    r.add<CallDragonTwoAbilityImpact>(AbilityType::CallDragonTwo);
    r.add<EnemyDieClearNegativeAbilityImpact>(AbilityType::EnemyDieClearNegative);
    r.add<GuLingAbilityImpact>(AbilityType::GuLing);
    r.add<LeiTingSixAbilityImpact>(AbilityType::LeiTingSix);
    // The same type under a second ability type: a change to it alters both.
    r.add<LeiTingSixAbilityImpact>(AbilityType::MoJingSix);
    r.add<ZaiETwoAbilityImpact>(AbilityType::ZaiETwo);
    r.add<ZaiESixAbilityImpact>(AbilityType::ZaiESix);
    r.add<XianZhaoTwoAbilityImpact>(AbilityType::XianZhaoTwo);
    r.add<FireBathAbilityImpact>(AbilityType::FireBath);
    r.add<FemaleEmperorAbilityImpact>(AbilityType::FemaleEmperor);
}

}  // namespace Korvane
