/*
 * What a fighter's own death sets off: it is undone, others take its place, or a last blow falls,
 * with everything written into the info of the death. The one-off handlers ask firstDeath() before
 * anything else, naming the run-time counter that remembers it. Those that bring a fighter back
 * clear its old state first and give the new buff afterwards, so that the clearing cannot take it
 * away. Another group holds stats or a side's buff that must end with the holder. The first
 * ability works by a countdown at the end of rounds instead, and its death hook only withdraws its
 * card.
 */
#include "battle/effects/abilities/death/own_death.h"

#include "battle/effects/abilities/partners.h"
#include "battle/effects/abilities/rounds/every_few_rounds.h"
#include "battle/effects/buffs/life_buffs.h"
#include "battle/effects/cards/special_attack_cards.h"

namespace Korvane {

void YouHunAbilityImpact::RemoveBuff(KorBaseInfo& info) { take(soldier, cfg(buffParam), info, NoAttacker); }

// Two countdowns run one after the other. With run(countParam) at 2, run(intParam) at 1 and a
// configured intParam of 3, the first round's end leaves 1, the second uses up run(intParam), and
// the third acts and reloads 3. The next three ends count that down, so it acts again at the
// seventh: a configured 3 means every fourth round.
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
    // rangeParam holds the id of a buff for the side here, not a distance. That buff is renewed
    // even when the holder still has its own and the method ends on the next line.
    if (!side()->HasBuff(cfg(rangeParam))) give(side(), cfg(rangeParam), info, Nameless);
    if (soldier->HasBuff(cfg(buffParam))) return;
    fired();
    // probabilityParam is a mere switch here. The cleansing comes before the new buff is given, so
    // it cannot touch it.
    if (cfg(probabilityParam) > 0) cleanse(soldier, nullptr, info);
    KorDamage& wd = info.add(soldier);
    giveInto(wd, cfg(buffParam), info, NoCreator);
    // The partner gets the same record the buff went into, so both appear as one step.
    if (auto* parting = partner<HunLiAbilityImpact>()) parting->HunLi(wd, info);
    handOutCard(info);
}

// The configured countParam is the id of the card, and 0 means there is none. A YouHun card
// already bound to this holder prevents a second, while cards of other holders do not.
void YouHunAbilityImpact::handOutCard(KorBaseInfo& info) {
    if (cfg(countParam) == 0) return;
    for (const KorSkillImpact* held : player()->FindSkills(SkillType::YouHun))
        if (held->soldier == soldier) return;
    KorSkillImpact* card = player()->AddSkillImpactBySkill(cfg(countParam), info, 1,
                                                           {KorSkillFlag::xiaohuiByUse, KorSkillFlag::specialactor});
    // This binding is what the check above and OnDie() go by. Without it the card would be handed
    // out again and would outlive its holder.
    if (card) card->soldier = soldier;
}

// Finds the card by its holder and its id, so the cards of another holder with the same ability
// stay.
void YouHunAbilityImpact::OnDie(Death& d) {
    for (KorSkillImpact* card : player()->skillImps) {
        if (card->soldier != soldier || card->ConfigID() != cfg(countParam)) continue;
        player()->SetSkillFlag(card, KorSkillFlag::xiaohui, true, d.info);
        // Only the first match is flagged, and leaving at once means the walk over skillImps does
        // not go on after the call.
        return;
    }
}

namespace {

// ---- The death is undone

// Where another has taken the dead holder's cell meanwhile, an egg for one, there is no coming back.
struct UndyingAbility : PassiveAbility {
protected:
    // A negative oldPos means no earlier cell is noted: 12 tests cell 12, -1 tests the present
    // cell. Position 0 is a valid cell. The holder is passed along as the one whose own presence
    // is not in question.
    bool hasRoom() const {
        return !combat().isTaken(soldier->oldPos >= 0 ? soldier->oldPos : soldier->MapPos(), soldier);
    }
};

// Revives its holder where it lies.
struct FuHuoAbilityImpact : UndyingAbility {
    void OnDie(Death& d) override {
        // firstDeath() is asked before the room, so the question is put even when the cell turns
        // out to be taken.
        if (!firstDeath(countParam) || !hasRoom()) return;
        KorDamage& wd = d.info.make(soldier, soldier);
        wd.SetFlag(KorDamageFlag::fuhuo);
        // Negative hp in a record is healing: 30 percent of 200 maximum HP is written as -60.
        wd.hp = -ofMaxHp(cfg(rateParam));
        soldier->ClearAllState(wd, d.info);
        soldier->OnRecovery(wd, d.info, {.ability = this});
        // Comes after the recovery, so that the holder enters its cell with its HP restored.
        soldier->OnEnterMapGird(soldier->MapPos(), d.info);
        combat().OnSoldierFuHuoClearBuff(soldier, d.info);
        // Reads buffParam from the partner's configuration, not from this ability's, and puts that
        // buff into the record of the revival.
        if (const KorAbilityImpact* revelation = IsAwake() ? partner(AbilityType::TianQi) : nullptr)
            giveInto(wd, revelation->cfg(buffParam), d.info, FromNobody);
    }
};

// Fights on with 1 HP.
struct SiDouAbilityImpact : PassiveAbility {
    void OnDie(Death& d) override {
        if (!firstDeath(countParam)) return;
        KorDamage& wd = d.info.make(soldier, soldier);
        wd.SetFlag(KorDamageFlag::sidou);
        // Healing by a single point, again as a negative number. It goes through OnDamage() marked
        // fromdie, not through OnRecovery() as the full revival does.
        wd.hp = -1;
        soldier->OnDamage(wd, d.info, {.fromdie = true});
        giveInto(wd, cfg(buffParam), d.info);
    }
};

// Fights on as a spirit, for as long as its buff lasts.
struct DieAddBusiBuffForMeAbilityImpact : UndyingAbility {
    void OnDie(Death& d) override {
        // A plain flag instead of firstDeath(). It is set only at the end, so a death barred by a
        // broken soul or a taken cell does not use up the one time.
        if (soulBroken() || run(intParam) || !hasRoom()) return;
        KorDamage& wd = d.info.add(soldier, soldier);
        if (IsAwake() && cfg(rangeParam) > 0)
            soldier->ClearAllState(wd, d.info, BuffClass::faculty);
        else
            soldier->ClearAllState(wd, d.info);
        // Awake, the buff lasts longer: 2 rounds and an intParam of 1 make 3. It has to come after
        // the clearing above, or it could be swept away with the old state.
        if (KorBuffImpact* spirit = giveInto(wd, cfg(buffParam), d.info); spirit && IsAwake())
            spirit->SetRound(spirit->Round() + cfg(intParam));
        combat().OnSoldierFuHuoClearBuff(soldier, d.info);
        run(intParam) = 1;
    }
};

// ---- Others come

// An empty heal, so that all who watch a fighter's HP look again.
KorDamage& touch(KorSoldier* s, KorSoldier* by, KorBaseInfo& info) {
    // Leaves hp untouched in the new record and returns it, so a caller can go on to use it for a
    // clearing or for a buff.
    KorDamage& wd = info.make(s, by);
    s->OnDamage(wd, info, {.fromdie = true});
    return wd;
}

// The strongest fallen swordsman rises in its place.
struct BanShengAbilityImpact : PassiveAbility {
    void OnDie(Death& d) override {
        if (!firstDeath(countParam)) return;
        // Candidates are the dead swordsmen of the side apart from the holder, which is itself
        // dead by now and would otherwise be among them.
        Soldiers fallen = side()->select(
            [this](const KorSoldier* s) { return s != soldier && s->IsDie() && s->Career() == CareerRace::jianshi; });
        KorSoldier* heir = GetBestSoldierByOriginalProperty(fallen, PropertyType::PhysicalAttack, true, true);
        if (!heir) return;
        // The floor of 1 matters where the share comes out as 0, which would raise the heir
        // without HP.
        int32_t hp = std::max(1, percent(heir->MaxHp(), cfg(rateParam)));
        KorActionCreate* rising =
            combat().FuHuoSoldier(CreatType::bansheng, soldier, heir, hp, soldier->MapPos(), soldier->dir, d.info);
        if (!rising) return;
        // touch() runs first, as its record is an argument of the clearing. From here on
        // everything goes into the info of the rising, not of the death.
        heir->ClearAllState(touch(heir, soldier, rising->info), rising->info);
        combat().OnSoldierFuHuoClearBuff(heir, rising->info);
        if (auto* slash = partner<HunZhanAbilityImpact>()) slash->HunZhan(heir, rising->info);
        // Last on purpose: both clearings are over, and the partner's slash has been dealt without
        // this buff.
        give(heir, cfg(buffParam), rising->info, After);
    }
};

// Leaves an egg, from which it hatches again.
struct BackToEggAbilityImpact : PassiveAbility {
    void OnDie(Death& d) override {
        if (!firstDeath(intParam)) return;
        // The holder's state is cleared before the egg is made on its cell.
        soldier->ClearAllState(d.info.add(soldier), d.info);
        combat().OnSoldierFuHuoClearBuff(soldier, d.info);
        // The configured intParam is the kind of the egg, while firstDeath() uses the run-time
        // value of the same name as its mark.
        KorSoldier* egg = combat().CreateSoldier(soldier, soldier->MapPos(), cfg(intParam));
        if (!egg) return;
        // The flag is dropped before the egg is announced, so those who react to its coming see a
        // fighter that is no summon.
        egg->SetSoldierFlag(KorSoldierFlag::summon, false);
        Soldiers made = listOf(egg);
        KorBaseInfo& laid =
            combat().OnCreateSoldier(soldier, made, CreatType::normal, d.info, false, false, true)->info;
        egg->AddBuff(soldier, cfg(buffParam), 1, &laid.add(soldier), this, laid);
        // Ties the egg to the fighter that left it. The buff must be on the egg first, as the link
        // is kept in the buff.
        if (auto* shell = egg->GetBuffImpact<BugEggBuffImpact>()) shell->target = soldier;
    }
};

// Digs holes with an insect in each; then an ally's card may blow it up.
struct BugDieBombAbilityImpact : PassiveAbility {
    void OnDie(Death& d) override {
        if (!firstDeath(intParam)) return;
        Soldiers brood = combat().found<KorSoldier*>();
        // Draws among the empty cells of type none, up to countParam of them. In each the hole is
        // set before the insect is put on it.
        forDrawn(combat().GetMapGirdsByTypeEmpty(KorMapGirdType::none), cfg(countParam), [&](KorMapGird* cell) {
            combat().SetMapGrid(cell, KorMapGirdType::chongdong, soldier, d.info, cfg(rateParam), cfg(intParam));
            summon(cfg(intParam), cell->mapPos, brood);
        });
        // The buff is given only if the announcement yields an action, because its info is where
        // the buff is recorded.
        if (KorActionCreate* hatching = combat().OnCreateSoldier(soldier, brood, CreatType::normal, d.info))
            giveAll(brood, cfg(buffParam), hatching->info, Nameless);
        // Runs after the insects are out. The return ends the search at the first fighter of the
        // side with such a card, so one death causes at most one explosion.
        for (const KorSoldier* s : side()->soldiers)
            if (auto* card = s->GetSkillImpact<YinBaoSkillImpact>()) return card->YinBao(soldier, d.info);
    }
};

// Leaves clones with full HP on up to countParam empty cells near the holder. A holder that itself
// has a Master leaves none.
struct DeadCloneAbilityImpact : PassiveAbility {
    void OnDie(Death& d) override {
        if (!firstDeath(intParam) || soldier->Master) return;
        Soldiers clones = combat().found<KorSoldier*>();
        for (int32_t pos :
             combat().GetEmptyMapGirdByPos(soldier->PosRow(), soldier->PosCol(), soldier->dir, cfg(countParam), false))
            if (KorSoldier* clone = combat().CloneSoldier(soldier, pos, soldier->MaxHp())) clones.add(clone);
        // Not run here but handed to OnCreateCloneSoldier(), which supplies the clone and the
        // info. rangeParam and buffParam are both buff ids. The record comes from make(), so it is
        // appended explicitly once both buffs are in it.
        auto equip = [this](KorSoldier* clone, KorBaseInfo& info) {
            KorDamage& wd = info.make(clone, soldier);
            for (ParamType which : {rangeParam, buffParam}) giveInto(wd, cfg(which), info, NoCause);
            info.append(wd);
        };
        combat().OnCreateCloneSoldier(soldier, clones, CreatType::clone, d.info, false, true, equip);
    }
};

// ---- Last words

struct DieAddBuffAbilityImpact : PassiveAbility {
    // intParam is turned into the camp from which the heir is drawn, so configuration decides
    // whether friend or foe inherits the buff. With nobody to draw, nothing happens.
    void OnDie(Death& d) override {
        if (!firstDeath(intParam)) return;
        if (KorSoldier* heir = pick(soldier->around(99, SoldierCamp{cfg(intParam)})))
            giveInto(touch(heir, soldier, d.info), cfg(buffParam), d.info);
    }
};

// The damage is a share of the holder's own maximum HP, the same for each enemy in range: with 500
// and 20 percent each one is dealt 100, however much HP it has.
struct DieBombAbilityImpact : PassiveAbility {
    void OnDie(Death& d) override {
        if (!firstDeath(intParam)) return;
        for (KorSoldier* s : soldier->around(cfg(rangeParam), SoldierCamp::enemy, true))
            harm(s, ofMaxHp(cfg(rateParam)), d.info, soldier);
    }
};

// Here the share is of the victim's maximum HP, and a single enemy is drawn: one with 300 is dealt
// 60 at 20 percent.
struct DieHurtOtherAbilityImpact : PassiveAbility {
    void OnDie(Death& d) override {
        if (!firstDeath(intParam)) return;
        if (KorSoldier* victim = pick(soldier->around(10, SoldierCamp::enemy, true)))
            hurtAsAbility(victim, percent(victim->MaxHp(), cfg(rateParam)), d.info);
    }
};

// Explodes, and so does its side's oil beside it: fire for the enemies, healing for its own.
struct ZiBaoAbilityImpact : PassiveAbility {
    SkillNature abilityNature() override { return SkillNature::fire; }
    void OnDie(Death& d) override {
        if (!firstDeath(intParam)) return;
        sign(d.wd);
        // The holder's own blast comes first, then one for each cell of friendly oil next to it.
        // Where the blasts overlap a fighter is caught by each: in reach of the holder and two oil
        // cells, three times.
        HurtRound(soldier->PosRow(), soldier->PosCol(), d.info);
        for (KorMapGird* cell : cellsAround(1)) {
            if (cell->gridType != KorMapGirdType::oil || !isAlly(cell->gridCreater)) continue;
            KorBaseInfo& blast = act(d.info, nullptr, cell->mapPos);
            // The oil goes before its blast, so nothing the blast sets off finds it still there.
            clearTerrain(cell, blast);
            HurtRound(cell->PosRow(), cell->PosCol(), blast);
        }
        if (!IsAwake()) return;
        for (KorSkillImpact* card : player()->AddNextSkill(cfg(countParam), d.info.add(soldier)))
            card->mpEx = 1 - card->CostMp();
    }

private:
    void HurtRound(int32_t row, int32_t col, KorBaseInfo& info) {
        const auto* grown = partner<GetBiggerAbilityImpact>();
        // A partner may widen the blast: rangeParam 1 and an extra range of 1 make 2.
        int32_t radius = cfg(rangeParam) + (grown ? grown->ZiBaoExRange : 0);
        if (Soldiers caught = combat().GetSoldierCamp(soldier, row, col, radius, SoldierCamp::all, true);
            !caught.empty())
            engulf(caught, info);
        // Buried bombs are looked for within 1 cell whatever the radius of the blast, and they go
        // off even when nobody was caught.
        for (KorMapGird* cell : combat().GetMapGirdRange(row, col, 1))
            if (cell->bombGridType == KorMapBombGirdType::maifubomb)
                cell->MaiFuBombBoom(cell->bombGridCreater, cell->soldier, info, false, false);
    }
    void engulf(const Soldiers& caught, KorBaseInfo& info) {
        // Given before the burning, so the holder already has this buff when burn() works out its
        // damage. The partner's second part waits until all are burnt or healed.
        if (auto* embers = partner<YuJinAbilityImpact>())
            embers->give(soldier, embers->cfg(buffParam), info, NoAttacker);
        // The holder is among those caught, as all camps are asked for, and it is neither burnt
        // nor healed.
        for (KorSoldier* s : caught)
            if (isEnemy(s))
                burn(s, info);
            else if (s != soldier)
                heal(s, ofAttack(cfg(intParam)), info);
        if (auto* embers = partner<YuJinAbilityImpact>()) embers->YuJin(caught, info, cellsAround(cfg(rangeParam)));
        side()->OnSoldierUseNature(soldier, SkillNature::fire, info);
    }
    void burn(KorSoldier* enemy, KorBaseInfo& info) {
        KorDamage& wd = CalculationDamage(soldier, enemy, sum(rateParam), PropertyAtkType::Magic, true, nullptr, info);
        wd.nature = SkillNature::fire;
        {
            // The braces limit the frenzy to the damage itself. It is over before the buff is
            // given, and was not yet on when the damage was calculated.
            Frenzy frenzy(soldier);
            enemy->OnDamage(wd, info, {.ability = this});
        }
        give(enemy, cfg(buffParam), info);
    }
};

// ---- What lasts only while the holder lives

// Stats for some rounds of the battle. They count as a buff's, not as the fighter's own.
struct TimedStatsAbility : PassiveAbility {
    static constexpr bool likeBuff = true;
    void OnDie(Death&) override { propertySet.Clear(); }

protected:
    // Called at each check with the state wanted now, not with a change, so callers need not
    // remember whether the stats are already held.
    void hold(ParamType statSet, bool on) {
        if (on)
            takeStats(cfg(statSet));
        else
            propertySet.Clear();
    }
};

// Before a round (intParam 1), or from it on.
struct TurnPropertyAbilityImpact : TimedStatsAbility {
    void AfterStartCombat() override { SetProperty(); }
    // OnDie() has cleared the stats, and a dead holder must not get them back when the round ends.
    void OnExitRound(KorRoundInfo&) override {
        if (!soldier->IsDie()) SetProperty();
    }
    // Compares two truths. With rangeParam 4 and intParam 1 the stats are held while combatRound
    // is 1 to 3; with another intParam they are held from 4 on.
    void SetProperty() { hold(propertyParam, (combat().combatRound < cfg(rangeParam)) == (cfg(intParam) == 1)); }
};

// Stands guard through the first rounds.
struct JianShouTwoAbilityImpact : TimedStatsAbility {
    bool ProhibitWalk() override { return combat().combatRound <= cfg(intParam); }
    void AfterStartCombat() override { hold(countParam, ProhibitWalk()); }
    // The test is stricter than the one for walking. With intParam 2 the stats are renewed when
    // combatRound is 1 and dropped when it is 2, while walking is still barred at 2.
    void OnExitRound(KorRoundInfo&) override {
        if (!soldier->IsDie()) hold(countParam, combat().combatRound < cfg(intParam));
    }
};

// Becomes a dragon after some rounds: stronger, and with a longer reach.
struct LongBaoAbilityImpact : PassiveAbility {
    void OnEnterRound(KorRoundInfo& info) override {
        // Null in each round in which no change is due, so what follows happens only with the
        // transformation. Reach and model are reported in the record of that change.
        KorDamage* change = transformWhenDue(info);
        if (!change) return;
        ++soldier->attackRange;
        soldier->PerformPropertyChange(KorPropertyType::attackRange, 0, change->changes());
        soldier->PerformPropertyChange(KorPropertyType::changeModel, 1, change->changes());
        takeStats(cfg(propertyParam));
    }
    void OnDie(Death&) override { propertySet.Clear(); }
};

// A buff for the whole side that one holder is enough to bring. A second holder finds it there and
// leaves both the buff and its parameters alone.
struct TeamBuffEffectAbilityImpact : PassiveAbility {
    void OnInit() override { OnSoldierCreat(combat().noRecord()); }
    void OnSoldierCreat(KorBaseInfo& info) override {
        if (side()->HasBuff(cfg(buffParam))) return;
        KorBuffImpact* buff = give(side(), cfg(buffParam), info, Nameless);
        // Only the holder whose own call produced the buff sets its parameters, and only on a
        // ColdSun.
        if (!IsAwake() || !buff || buff->buffType() != BuffType::ColdSun) return;
        buff->SetParam(awakeParam, 1);
        buff->SetParam(countParam, cfg(countParam));
    }
    void OnDie(Death& d) override {
        // The buff may have gone already, for instance with another holder, so it is looked for
        // before it is taken.
        if (side()->HasBuff(cfg(buffParam))) take(side(), cfg(buffParam), d.info, NoAttacker, 1);
    }
};

}  // namespace

// The types in the unnamed namespace can be reached from elsewhere only through these entries, so
// a new ability needs its line here as well.
void addOwnDeathAbilities(Registry& r) {
    r.add<YouHunAbilityImpact>(AbilityType::YouHun);
    r.add<FuHuoAbilityImpact>(AbilityType::FuHuo);
    r.add<SiDouAbilityImpact>(AbilityType::SiDou);
    r.add<DieAddBusiBuffForMeAbilityImpact>(AbilityType::DieAddBusiBuffForMe);
    r.add<BanShengAbilityImpact>(AbilityType::BanSheng);
    r.add<BackToEggAbilityImpact>(AbilityType::BackToEgg);
    r.add<BugDieBombAbilityImpact>(AbilityType::BugDieBomb);
    r.add<DeadCloneAbilityImpact>(AbilityType::DeadClone);
    r.add<DieAddBuffAbilityImpact>(AbilityType::DieAddBuff);
    r.add<DieBombAbilityImpact>(AbilityType::DieBomb);
    r.add<DieHurtOtherAbilityImpact>(AbilityType::DieHurtOther);
    r.add<ZiBaoAbilityImpact>(AbilityType::ZiBao);
    r.add<TurnPropertyAbilityImpact>(AbilityType::TurnProperty);
    r.add<JianShouTwoAbilityImpact>(AbilityType::JianShouTwo);
    r.add<LongBaoAbilityImpact>(AbilityType::LongBao);
    r.add<TeamBuffEffectAbilityImpact>(AbilityType::TeamBuffEffect);
}

}  // namespace Korvane
