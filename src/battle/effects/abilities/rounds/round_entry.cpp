/*
 * Gives out buffs, heals, shields and burning ground from the hooks around a round, and in a few
 * cases after a hurt or an attack. A hook checks its conditions, gathers targets from the side or
 * the cells nearby, then acts on them. Some abilities carry state between hooks in run():
 * XueGeAbilityImpact measures at a round's end what it pays out at the next start, and
 * SpiritDieGetAbilityAbilitiImpact clears at the start a flag that decides who acts at the end.
 * Settings come from cfg() and are only read here.
 */
#include "battle/effects/abilities/rounds/round_entry.h"

#include "battle/effects/abilities/side/battle_start.h"
#include "battle/effects/buffs/state_buffs.h"

namespace Korvane {

// The stacks are given through the other ability, but the buff is the one in this ability's
// settings and the mark is tied to this one. The mark is looked up after giving, and tested,
// because the target may not have it.
void ImprintAbilityImpact::brand(KorSoldier* target, int32_t stacks, KorImpact& by, KorBaseInfo& info) {
    by.give(target, cfg(buffParam), info, After, stacks);
    if (auto* mark = target->GetBuffImpact<DemonMarkBuffImpact>()) mark->ability = this;
}

// An enemy without the mark counts as not locked.
bool ImprintAbilityImpact::isLocked(const KorSoldier* s) const {
    const KorBuffImpact* mark = s->GetBuffImpactByConifg(cfg(buffParam));
    return mark && mark->GetParam(intParam) == 1;
}

void ImprintAbilityImpact::OnAfterHurt(Hurt& h) {
    // The roll comes last, so dead or locked targets don't use one. A hit with a skill brings one
    // stack, a hit without one brings two.
    if (h.isOnceAttack && !h.target->IsDie() && !isLocked(h.target) && IsProbability())
        brand(h.target, stacksFor(h), *this, h.info);
}

void ImprintAbilityImpact::OnEnterRound(KorRoundInfo& info) {
    if (!IsAwake()) return;
    Soldiers near = enemies(soldier->AttackRange);
    // A locked enemy uses up a turn and stays in the draw, so fewer than cfg(countParam) brands
    // may land. A branded one leaves the list and isn't branded twice in the same round.
    for (int32_t n = cfg(countParam); n > 0 && !near.empty(); --n) {
        KorSoldier* enemy = pick(near);
        if (isLocked(enemy)) continue;
        brand(enemy, 1, *this, info);
        near.remove(enemy);
    }
}

namespace {

// ---- The holder's own buffs

struct TurnAddPropertyAbilityImpact : PassiveAbility {
    void OnEnterRound(KorRoundInfo& info) override {
        if (soldier->IsDie()) return;
        give(soldier, cfg(buffParam), info, NoAttacker);
        fired();
    }
};

// For itself (intParam 0), or by chance for an enemy.
struct TurnAddBuffAbilityImpact : PassiveAbility {
    void OnEnterRound(KorRoundInfo& info) override {
        // Only the enemy variant rolls; with intParam 0 the buff is certain as long as the holder
        // lives.
        if (soldier->IsDie() || (cfg(intParam) != 0 && !IsProbability())) return;
        if (KorSoldier* to = cfg(intParam) == 0 ? soldier : pick(side()->enemy()->findable()))
            give(to, cfg(buffParam), info);
    }
};

// A dragon's buff every few rounds. Run-time intParam: rounds since the last; countParam: how many it has had.
struct TurnAddBuffLongAbilityImpact : PassiveAbility {
    void OnEnterRound(KorRoundInfo& info) override {
        // The bond shortens only the wait for the first buff. With cfg(intParam) 4 and a bond of
        // 1, the first comes in the third round and the next four rounds after it. Rounds count
        // only while the holder lives.
        if (soldier->IsDie() || ++run(intParam) < cfg(intParam) - (run(countParam) == 0 ? dragonBond() : 0)) return;
        run(intParam) = 0;
        ++run(countParam);
        const KorBuffImpact* buff = give(soldier, cfg(buffParam), info);
        // The heal depends on which buff was really given, and its rate comes from that buff's
        // settings, not from the ability's.
        if (buff && buff->buffType() == BuffType::LongXi) heal(soldier, ofMaxHp(buff->cfg(rateParam)), info);
    }
    bool CanAddBuff(BuffGate& g) override {
        // Refuses MaBi while the holder has YinGong, and lets other buffs through.
        return g.buff.buffType != BuffType::MaBi || !soldier->HasAbility(AbilityType::YinGong);
    }
};

// The sword's soul: a stack for each swordsman more than the enemy has, whose dead count too.
struct JianHunAbilityImpact : PassiveAbility {
    void OnEnterRound(KorRoundInfo& info) override {
        auto swordsman = ofRace(CareerRace::jianshi);
        // Four living swordsmen against two enemy ones, one of them dead, make a lead of 2 and so
        // two stacks. A tie or less gives nothing.
        int32_t lead = only(side()->living(), swordsman).size() - side()->enemy()->select(swordsman).size();
        if (lead <= 0 || soldier->IsDie()) return;
        give(soldier, cfg(buffParam), info, After, lead);
        fired();
    }
};

// The song of blood: stacks for what the last round cost it. Run-time intParam: its HP at that round's end;
// rateParam: the stacks due.
struct XueGeAbilityImpact : PassiveAbility {
    // Sets the base for the first round's loss; without it the first OnExitRound would have no HP
    // to compare with.
    void OnInit() override { run(intParam) = soldier->hp; }
    void OnExitRound(KorRoundInfo&) override {
        if (soldier->IsDie()) return;
        // Net loss: healing within the round offsets damage, and a gain comes out negative, which
        // the max below turns into 0. The 64-bit type keeps lost * 100 from overflowing.
        int64_t lost = std::exchange(run(intParam), soldier->hp) - soldier->hp;
        // Losing 300 of 1000 HP is 30 percent; with cfg(intParam) 10 that makes 3 stacks. The
        // value is replaced at each round's end, not added to.
        run(rateParam) = std::max(0, ratio(ratio(lost * 100, soldier->MaxHp()), cfg(intParam)));
    }
    void OnEnterRound(KorRoundInfo& info) override {
        if (!soldier->IsDie() && run(rateParam) > 0) give(soldier, cfg(buffParam), info, NoAttacker, run(rateParam));
    }
};

// ---- For its side

// Revelation, for some knights.
struct TianQiAbilityImpact : PassiveAbility {
    void OnBeforeEnterRound(KorRoundInfo& info) override {
        Soldiers knights = only(soldier->around(100, SoldierCamp::team),
                                [](const KorSoldier* s) { return s->Career() == CareerRace::qishi; });
        if (soldier->IsDie() || knights.empty()) return;
        forDrawn(std::move(knights), cfg(countParam), [&](KorSoldier* s) { give(s, cfg(buffParam), info); });
        fired();
    }
};

// Backs the ally before it; awake, also heals it.
struct HouYuanAbilityImpact : PassiveAbility {
    void OnEnterRound(KorRoundInfo& info) override {
        if (KorSoldier* ally = soldier->IsDie() ? nullptr : allyAhead()) give(ally, cfg(buffParam), info, After);
    }
    void OnExitRound(KorRoundInfo& info) override {
        if (KorSoldier* ally = IsAwake() && !soldier->IsDie() ? allyAhead() : nullptr)
            hurt(ally, -ofAttack(cfg(rateParam)), info);
    }
};

// Fervour for one of the side, and more for a warrior. Awake, warriors come first.
struct KuangReAbilityImpact : PassiveAbility {
    void OnEnterRound(KorRoundInfo& info) override {
        KorSoldier* s = soldier->IsDie() ? nullptr : side()->FindRadomSoldier(IsAwake(), CareerRace::zhanshi);
        if (!s) return;
        give(s, cfg(buffParam), info);
        fired();
        // Here intParam holds a second buff, not a number of rounds or stacks.
        if (s->IsCareerRace(CareerRace::zhanshi)) give(s, cfg(intParam), info);
    }
};

// May cleanse some afflicted allies, and with them itself.
struct RandomJingHuaAbilityImpact : PassiveAbility {
    void OnEnterRound(KorRoundInfo& info) override {
        // The holder is left out, so its own affliction alone doesn't start the rite. Once the
        // rite does start, the holder is cleansed first.
        Soldiers afflicted = without(only(soldier->around(cfg(rangeParam), SoldierCamp::team), isAfflicted), soldier);
        if (soldier->IsDie() || afflicted.empty() || !IsProbability()) return;
        KorBaseInfo& rite = act(info);
        cleanse(soldier, soldier, rite);
        forDrawn(std::move(afflicted), cfg(countParam), [&](KorSoldier* s) { cleanse(s, soldier, rite); });
    }
};

struct MoHenAbilityImpact : PassiveAbility {
    void OnEnterRound(KorRoundInfo& info) override { giveAll(allies(cfg(rangeParam)), cfg(buffParam), info); }
};

// The same for the hurt.
struct HugAbilityImpact : PassiveAbility {
    void OnEnterRound(KorRoundInfo& info) override {
        giveAll(only(allies(cfg(rangeParam)), isHurt), cfg(buffParam), info);
    }
};

// Shields, at a rate of their own for one career or race.
struct QiDunAbilityImpact : PassiveAbility {
    void OnEnterRound(KorRoundInfo& info) override {
        Soldiers near = allies(cfg(rangeParam));
        if (near.empty()) return;
        KorBaseInfo& rite = act(info);
        int32_t attack = ofAttack(100);
        // The holder's attack is read once for everybody. With 200 attack, countParam 50 and
        // rateParam 30, a favoured ally gets a shield of 100 and another one 60.
        for (KorSoldier* s : near)
            s->AddSP(percent(attack, cfg(isFavoured(s, cfg(intParam)) ? countParam : rateParam)), rite);
    }
};

// At every round's end one elf teaches those around it an ability, for the price of a card. Of two holders the second
// yields: the run-time countParam says so.
struct SpiritDieGetAbilityAbilitiImpact : PassiveAbility {
    void OnEnterRound(KorRoundInfo&) override { run(countParam) = 0; }
    // Works in a fixed order: settle which holder acts, teach, give the holder its buff, then take
    // the card. The lesson doesn't depend on the card, so it also takes place when there is none
    // to take.
    void OnExitRound(KorRoundInfo& info) override {
        Soldiers elves = without(side()->findable(CareerRace::jingling), soldier);
        if (run(countParam) || elves.empty()) return;
        KorBaseInfo& lesson = act(info);
        FloatAbility(lesson);
        Soldiers peers = select(elves, [this](const KorSoldier* s) { return s->HasAbility(abilityType()); });
        // The holder whose OnExitRound runs first silences the other, which then returns at its
        // own check. OnEnterRound lifts this for the next round. Only the first peer found is
        // silenced.
        if (KorAbilityImpact* second = peers.empty() ? nullptr : peers[0]->GetAbilityImpact(abilityType()))
            second->run(countParam) = 1;

        KorSoldier* teacher = pick(elves);
        int32_t amount = percent(teacher->GetProperty(PropertyType::PhysicalAttack), cfg(rateParam));
        for (KorSoldier* pupil : teacher->around(cfg(rangeParam), SoldierCamp::team, true))
            if (pupil != teacher && pupil->IsCareerRace(CareerRace::jingling)) teach(teacher, pupil, amount, lesson);
        give(soldier, cfg(buffParam), info, Nameless);
        // Cards that belong to the holder itself are left out of the draw for the price.
        Cards others =
            select(player()->skillImps, [this](KorSkillImpact* card) { return !soldier->skillImps.has(card); });
        if (KorSkillImpact* price = pick(others)) player()->SetSkillFlag(price, KorSkillFlag::xiaohui, true, lesson);
        fired();
    }

private:
    // The reach is noted before learning, since the new ability may change it. If it did, the
    // heal's record carries the new reach itself, not the difference: from 1 to 2 it reports 2.
    // Learning must therefore stay ahead of the heal.
    void teach(const KorSoldier* teacher, KorSoldier* pupil, int32_t amount, KorBaseInfo& info) {
        int32_t reach = pupil->AttackRange;
        auto suits = [this](KorAbilityImpact* a) { return !IsAwake() || !a->IsGuangHuanAbility(); };
        if (const KorAbilityImpact* art = pick(preferring(learnable(teacher, pupil), suits))) learn(pupil, *art, info);
        heal(pupil, amount, info, [=](KorDamage& wd) {
            if (pupil->AttackRange != reach) wd.changes().add({KorPropertyType::attackRange, pupil->AttackRange});
        });
    }
};

// Marks distant enemies under plain attacks, once a round for each attacker.
struct OutRangeEnemyBeHitAbilityImpact : PassiveAbility {
    // Compared by the two pointers, so an attacker may mark several targets in a round, but each
    // of them once.
    struct Blow {
        const KorSoldier *attacker, *target;
        bool operator==(const Blow&) const = default;
    };
    List<Blow> dics;

    // The list takes its memory from the combat, so it is built here, before the round hooks and
    // attacks use it.
    void OnInit() override { dics = List<Blow>(combat().memory()); }
    void OnEnterRound(KorRoundInfo&) override { dics.clear(); }
    void OnExitRound(KorRoundInfo&) override { dics.clear(); }
    void actionSoldierEndAttack(Attack& a) override {
        if (!a.plain() || !isEnemy(a.target) || a.target->IsDie() || within(a.target, cfg(rangeParam))) return;
        if (!active() || dics.has({a.attacker, a.target})) return;
        dics.add({a.attacker, a.target});
        give(a.target, cfg(buffParam), a.info, NoCreator);
    }
};

// ---- In fire

// A spring of flame; awake, for all of its side who stand in fire.
struct YanQuanAbilityImpact : PassiveAbility {
    void OnEnterRound(KorRoundInfo& info) override {
        // The holder's own need decides for everybody: at full HP, or out of the fire, it heals no
        // ally either.
        if (soldier->IsDie() || !standsOn(soldier, KorMapGirdType::fire) || !soldier->needsHealing()) return;
        heal(soldier, cfg(countParam), info);
        if (!IsAwake()) return;
        for (KorSoldier* s : without(allies(cfg(rangeParam)), soldier))
            if (standsOn(s, KorMapGirdType::fire)) heal(s, cfg(countParam), info);
    }
};

// Heals a share of maximum HP, unlike YanQuanAbilityImpact with its flat amount.
struct FireRecoveryAbilityImpact : PassiveAbility {
    void OnEnterRound(KorRoundInfo& info) override {
        if (standsOn(soldier, KorMapGirdType::fire)) heal(soldier, ofMaxHp(cfg(rateParam)), info);
    }
};

// Lava: sets bare ground on fire, and each fire near it heals it.
struct YanJiangAbilityImpact : PassiveAbility {
    void OnEnterRound(KorRoundInfo& info) override {
        Cells bare = only(cellsAround(cfg(rangeParam)), covered(KorMapGirdType::none));
        if (soldier->IsDie() || bare.empty()) return;
        // Each of the cfg(intParam) tries rolls for itself, and the bare cells may run out before
        // the tries do. The ability counts as fired even if no roll succeeds.
        for (int32_t n = cfg(intParam); n > 0; --n)
            if (IsProbability() && !bare.empty()) lay(drawFrom(bare), KorMapGirdType::fire, cfg(countParam), info);
        fired();
    }
    void OnExitRound(KorRoundInfo& info) override {
        if (soldier->IsDie() || !soldier->needsHealing()) return;
        // Three fires at a rate of 4 heal 12 percent of maximum HP. Fires count whoever lit them.
        if (int32_t fires = countTerrain(KorMapGirdType::fire, cfg(rangeParam)))
            heal(soldier, ofMaxHp(fires * cfg(rateParam)), info);
    }
};

}  // namespace

// Ties each class to the AbilityType it answers to. Apart from ImprintAbilityImpact, they are
// local to this file and can be registered only here.
void addRoundEntryAbilities(Registry& r) {
    r.add<ImprintAbilityImpact>(AbilityType::Imprint);
    r.add<TurnAddPropertyAbilityImpact>(AbilityType::TurnAddProperty);
    r.add<TurnAddBuffAbilityImpact>(AbilityType::TurnAddBuff);
    r.add<TurnAddBuffLongAbilityImpact>(AbilityType::TurnAddBuffLong);
    r.add<JianHunAbilityImpact>(AbilityType::JianHun);
    r.add<XueGeAbilityImpact>(AbilityType::XueGe);
    r.add<TianQiAbilityImpact>(AbilityType::TianQi);
    r.add<HouYuanAbilityImpact>(AbilityType::HouYuan);
    r.add<KuangReAbilityImpact>(AbilityType::KuangRe);
    r.add<RandomJingHuaAbilityImpact>(AbilityType::RandomJingHua);
    r.add<MoHenAbilityImpact>(AbilityType::MoHen);
    r.add<HugAbilityImpact>(AbilityType::Hug);
    r.add<QiDunAbilityImpact>(AbilityType::QiDun);
    r.add<SpiritDieGetAbilityAbilitiImpact>(AbilityType::SpiritDieGetAbility);
    r.add<OutRangeEnemyBeHitAbilityImpact>(AbilityType::OutRangeEnemyBeHit);
    r.add<YanQuanAbilityImpact>(AbilityType::YanQuan);
    r.add<FireRecoveryAbilityImpact>(AbilityType::FireRecovery);
    r.add<YanJiangAbilityImpact>(AbilityType::YanJiang);
}

}  // namespace Korvane
