// Abilities that act when an attack has ended: the holder's own, or one on it.
#include "battle/effects/abilities/partners.h"

namespace Korvane {
namespace {

// ---- More hits and attacks

// A sweep at all beside the holder.
struct AttackAddJianAbilityImpact : PassiveAbility {
    // The sweep is prepared apart from the attack's record and added to it last, once its strikes
    // have been written into it. It is added even when no one stands within one cell, so such an
    // attack still shows an empty sweep.
    void OnEndAttack(Attack& a) override {
        // run(intParam) is held by Busy while the strikes run, so an attack end set off by one of
        // them can't start another sweep.
        if (!a.plain() || run(intParam) || !IsProbabilityWithJiLi()) return;
        KorActionAbility& sweep = prepare(a.info, a.target);
        if (Soldiers targets = prey(1); !targets.empty()) {
            Busy own(run(intParam));
            for (KorSoldier* s : targets) {
                // Built anew for each target, so its effect covers a single strike. The ice burst
                // in multi_attacks.cpp holds one Frenzy over all its strikes instead.
                Frenzy frenzy(soldier);
                strike(s, sweep.info).SetFlag(KorDamageFlag::jianshe);
            }
            // Called while Busy still holds the mark, so whatever the partner sets off here can't
            // start a sweep either.
            if (auto* awe = partner<ZhenSheAbilityImpact>()) awe->ZhenShe(targets, a.info);
            fired();
        }
        a.info.actions.add(&sweep);
    }
};

// A melee blow that runs on along the line.
struct ShortAttackLineAbilityImpact : PassiveAbility {
    void OnEndAttack(Attack& a) override {
        // The roll stands last, so it is made only by a living holder with a reach of one cell at
        // most, and not from within its own strikes.
        if (run(intParam) || soldier->IsDie() || soldier->AttackRange > 1 || !IsProbability()) return;
        Busy own(run(intParam));
        // The target is left out because the attack that has just ended was already aimed at it.
        strikeAll(without(lineAhead(SoldierCamp::enemy, 99), a.target), a.info);
    }
};

// The gale: moving earns a buff, and with the buff a kill earns another action. Run-time intParam: moves in this round;
// rateParam: it has killed; rangeParam: a stack is due at the end of its next attack.
struct JiFengSixAbilityImpact : PassiveAbility {
    void OnMove(Move&) override { ++run(intParam); }
    void OnExitRound(KorRoundInfo& info) override {
        // The count is emptied before the roll, so moves never carry over to the next round,
        // whether the buff is won or not. With a probabilityParam of 20, three moves roll once
        // with 60 instead of three times with 20.
        int32_t moves = std::exchange(run(intParam), 0);
        if (moves > 0 && IsProbabilityParam(cfg(probabilityParam) * moves))
            give(soldier, cfg(buffParam), info, Nameless);
    }
    void OnKill(Hurt&) override {
        // The buff is looked for at the moment of the kill, so gaining or losing it before the
        // attack ends changes nothing.
        if (soldier->HasBuff(cfg(buffParam))) run(rateParam) = 1;
    }
    void OnEndAttack(Attack& a) override {
        // A stack owed from an earlier extra action is paid first. If the new debt were noted
        // before this line, it would be paid at the end of the attack that earned it, not the next
        // one.
        if (std::exchange(run(rangeParam), 0)) give(soldier, cfg(buffParam), a.info, Nameless);
        if (std::exchange(run(rateParam), 0)) {
            // Set before ActionOnce, because an attack of the extra action can end inside that
            // call and must find the stack due.
            run(rangeParam) = 1;
            soldier->ActionOnce(a.info, 100);
        }
        // Drops a kill mark that the extra action set and no attack end has used up, so that it
        // can't earn an action at some later attack.
        run(rateParam) = 0;
    }
};

// The side's demons feed on the healthiest of the target's side.
struct PeiYangAbilityImpact : PassiveAbility {
    static constexpr int32_t feeding = 7002;  // how the host shows it

    // Pairs each victim, highest HP first, with a demon of its own. With a countParam of 3 and two
    // demons on the side, the first two victims are bitten, and the third is simply hurt by the
    // holder.
    void OnEndAttack(Attack& a) override {
        Soldiers victims = only(a.target->side()->findable(), [](const KorSoldier* s) { return s->CanBeAttack(); });
        if (victims.empty()) return;
        sortBy(combat(), victims, [](const KorSoldier* s) { return -s->hp; });
        // A negative countParam is raised to zero, which leaves no victims but still reaches
        // fired().
        victims.cutTo(std::max(0, cfg(countParam)));
        Soldiers demons = side()->findable(CareerRace::emo);
        int32_t amount = ofAttack(cfg(rateParam));
        for (KorSoldier* victim : victims) {
            // Chosen again for each victim, since the list of demons shrinks. Those that pass
            // isOriginal go first, and the rest get their turn when none of them is left.
            Soldiers originals = select(demons, isOriginal);
            KorSoldier* hungriest = GetBestSoldierByHp(originals.empty() ? demons : originals, false, true);
            if (hungriest)
                feed(hungriest, victim, amount, a.info);
            else
                harm(victim, amount, a.info, soldier);
            // A demon feeds once per attack, so it leaves the list after its bite.
            demons.remove(hungriest);
        }
        fired();
    }

private:
    // The bite is recorded as the demon's action, but the holder is passed as the one who deals
    // the damage. The heal uses the hp of the damage that harm returns, not the amount asked for,
    // so both numbers agree in the record.
    void feed(KorSoldier* demon, KorSoldier* victim, int32_t amount, KorBaseInfo& info) {
        auto& bite = info.act<KorActionAttack>(demon, victim, nullptr);
        bite.skillCfgID = feeding;
        auto mark = [](KorDamage& wd) { wd.helpParam2 = feeding; };
        heal(demon, harm(victim, amount, bite.info, soldier, mark).hp, bite.info, mark);
    }
};

// Strikes back.
struct EndAttackFanJiAbilityImpact : PassiveAbility {
    void OnEndBeAttack(Attack& a) override {
        // The mark keeps two soldiers that both strike back from answering each other without end:
        // the counter to this blow finds run(countParam) set. The roll comes before the test of
        // reach, so it is made for a distant attacker too.
        if (!a.hit || run(countParam) || !IsProbability()) return;
        // An intParam of 0 limits the counter to attackers within the holder's own reach. Any
        // other value drops this test.
        if (cfg(intParam) == 0 && !within(a.attacker, soldier->AttackRange)) return;
        Busy own(run(countParam));
        auto mark = [](KorDamage& wd) { wd.SetFlag(KorDamageFlag::fanji); };
        soldier->PerformOnceAttack(a.attacker, a.info, {.rate = cfg(rateParam), .onDamage = mark});
    }
};

// The pack joins in on one who is full of darkness.
struct QunMangAbilityImpact : PassiveAbility {
    void OnEndAttack(Attack& a) override {
        // Two guards work together: run(countParam) stops this holder from answering its own pack,
        // and the qunmang limit, carried by each blow of the pack, stops a beast with the same
        // ability from calling a pack in turn.
        if (!a.plain() || a.limits.has(SkillLimit::qunmang) || run(countParam)) return;
        if (!isFull(a.target->GetBuffImpact(BuffType::AnMie))) return;
        Soldiers pack = only(side()->findable(), [&](const KorSoldier* s) {
            // Each beast is measured by its own reach, not the holder's.
            return s != soldier && s->IsCareerRace(CareerRace::yeshou) && s->GetDistance(a.target) <= s->AttackRange;
        });
        SkillLimits limits = a.limits;
        forDrawn(std::move(pack), cfg(countParam), [&](KorSoldier* beast) {
            showName(a.info.add(beast, soldier));
            Busy own(run(countParam));
            // Built on the limits of the beast before, so the set is carried on from one blow to
            // the next.
            limits = limits.with(SkillLimit::qunmang, a.info);
            beast->PerformOnceAttack(a.target, a.info, {.rate = cfg(rateParam), .limits = limits});
        });
    }
};

// ---- Pushes and steps

// Steps back after its attack, or braces itself where it can't.
struct AttackMoveBackAbilityImpact : PassiveAbility {
    void OnEndAttack(Attack& a) override {
        // With LianJi the first attack is followed by another, so the holder stays in place at a
        // count of 1 and steps back at a count of 2.
        if (!a.plain() || (soldier->HasBuff(BuffType::LianJi) && a.count <= 1)) return;
        // The cell lies on the far side of the holder as seen from the target; a negative value
        // means there is none.
        int32_t pos = soldier->cellBeyond(a.target);
        if (!soldier->CanBeMove() || !soldier->CanWalk() || pos < 0) {
            // rateParam is the ID of a buff here, not a rate, and countParam only switches it on.
            if (cfg(countParam) != 0) give(soldier, cfg(rateParam), a.info, Nameless);
            return;
        }
        KorActionMove* move = shift(soldier, pos, KorMoveFlag::chetui, a.info);
        if (!move) return;
        // Given only when missing, so repeated steps don't stack it.
        if (!soldier->HasBuff(cfg(buffParam))) give(soldier, cfg(buffParam), move->info, Nameless | After);
        if (cfg(awakeParam) != 0 && cfg(intParam) != 0 && !soldier->skills.empty())
            player()->AddSkillImpactBySkill(*soldier->skills[0], move->info, {KorSkillFlag::xiaohuiByUse});
    }
};

// Pushes whom it hits one cell on, and arms the archers for it.
struct FenZhiAbilityImpact : PassiveAbility {
    void OnEndAttack(Attack& a) override {
        // A card counts only when its own damage made the attack, not an ability or a buff working
        // through it.
        bool directCard = a.skill && !a.ability && !a.buff && IsDirectSkillType(a.skill->skillType());
        if ((!a.plain() && !directCard) || !IsProbability()) return;
        int32_t pos = a.target->cellBeyond(soldier);
        if (pos < 0 || !a.target->CanBeMove()) return;
        // The archers depend on the move: without one from shift they get nothing, and their buff
        // is recorded under it.
        if (KorActionMove* move = shift(a.target, pos, KorMoveFlag::jitui, a.info))
            giveAll(only(allies(cfg(rangeParam)), ofRace(CareerRace::gongjianshou)), cfg(buffParam), move->info);
    }
};

// Knocks back, or hurts what can't give way.
struct RangeAttackBackTargetAbilityImpact : PassiveAbility {
    void OnEndAttack(Attack& a) override {
        if (!a.plain() || !a.hit || a.target->IsDie() || !IsProbability()) return;
        // A missing cell beyond the target and a target that can't be moved both lead to the
        // damage, which is measured by the target's maximum HP, not by the attack.
        if (int32_t pos = a.target->cellBeyond(soldier); pos >= 0 && a.target->CanBeMove())
            shift(a.target, pos, KorMoveFlag::jitui, a.info);
        else
            harm(a.target, percent(a.target->MaxHp(), cfg(rateParam)), a.info, soldier);
    }
};

// ---- What it takes from the target

// Steals a stack of a good status.
struct XiShouAbilityImpact : PassiveAbility {
    void OnEndAttack(Attack& a) override {
        if (soldier->IsDie() || a.target->IsDie() || !IsProbability()) return;
        const KorBuffImpact* stolen = pick(a.target->GetClassBuffs(BuffClass::state));
        if (!stolen) return;
        // The action is opened only once a buff was found, so a target without one leaves no trace
        // in the record.
        KorBaseInfo& theft = act(a.info, a.target);
        take(a.target, stolen->BuffID(), theft, {}, 1);
        give(soldier, stolen->BuffID(), theft);
    }
};

// Locks the dearest cards of the target's side.
struct FanSuoAbilityImpact : PassiveAbility {
    void OnEndAttack(Attack& a) override {
        if (!a.plain() || !IsProbability()) return;
        for (KorPlayer* p : a.target->side()->player)
            for (int32_t n = cfg(countParam); n > 0 && lockDearest(*p, a.info);) --n;
    }

private:
    bool lockDearest(KorPlayer& p, KorBaseInfo& info) {
        Cards open = select(p.skillImps, [](const KorSkillImpact* c) { return !c->HasFlag(KorSkillFlag::suoding); });
        if (open.empty()) return false;
        // Widened before the minus, so that negating a 32-bit cost can't overflow. The minus puts
        // the highest cost first.
        sortBy(combat(), open, [](const KorSkillImpact* c) { return -int64_t{c->skillData->costMp}; });
        // Set before the flag, so the number is in place when the lock is made known.
        open[0]->SetParam(suodingParam, cfg(intParam));
        p.SetSkillFlag(open[0], KorSkillFlag::suoding, true, info);
        return true;
    }
};

// Wounds that lower the most HP the target can have.
struct ShangYunAbilityImpact : PassiveAbility {
    void OnEndAttack(Attack& a) override {
        if (a.target->IsDie() && a.hit) return;
        // The smaller of two limits counts: one from the target's maximum HP, one from the
        // holder's attack. Results of 300 and 180 give a cap of 180, and a result of zero or less
        // sets none.
        int32_t cap = std::min(percent(a.target->MaxHp(), cfg(rateParam)), ofAttack(cfg(intParam)));
        if (cap > 0) a.target->SetHpCap(cap, soldier, a.info);
    }
};

// ---- The ground

// Buries a bomb near the target.
struct CreateBombAbilityImpact : MagicAbility<> {
    void OnEndAttack(Attack& a) override {
        if (!a.plain() || !IsProbability()) return;
        Cells free = only(combat().GetMapGirdRange(a.target->PosRow(), a.target->PosCol(), cfg(rangeParam)),
                          [](const KorMapGird* c) { return c->bombGridType == KorMapBombGirdType::none; });
        // This draw also tells whether a free cell exists at all. The target's own cell, if it is
        // among them, then replaces the drawn one.
        KorMapGird* cell = pick(free);
        if (!cell) return;
        if (free.has(a.target->cell())) cell = a.target->cell();
        KorBaseInfo& info = act(a.info, nullptr, cell->mapPos);
        cell->SetParam(propertyParam, cfg(intParam));
        combat().SetBombMapGrid(cell, KorMapBombGirdType::maifubomb, soldier, info, cfg(countParam));
        fired();
    }
};

// Feeds on fire, and draws it under itself.
struct BrightRedAbilityImpact : PassiveAbility {
    void OnEndAttack(Attack& a) override {
        KorMapGird* under = soldier->cell();
        // The heal is judged before fire is laid, so fire that this attack brings under the holder
        // can feed it only at a later one. It grows with the HP missing: at 400 of 1000, intParam
        // applies to 600. Laying fire needs no hit.
        if (a.hit && soldier->hp < ofMaxHp(cfg(rateParam)) && standsOn(soldier, KorMapGirdType::fire))
            recover(percent(soldier->MaxHp() - soldier->hp, cfg(intParam)), a.info);
        if (countTerrain(KorMapGirdType::fire, cfg(rangeParam)) > 0)
            lay(under, KorMapGirdType::fire, cfg(countParam), a.info);
    }
};

}  // namespace

// The abilities above are local to this file, so a new one can be reached from outside only after
// it gets a line here.
void addEndOfAttackAbilities(Registry& r) {
    r.add<AttackAddJianAbilityImpact>(AbilityType::AttackAddJian);
    r.add<ShortAttackLineAbilityImpact>(AbilityType::ShortAttackLine);
    r.add<JiFengSixAbilityImpact>(AbilityType::JiFengSix);
    r.add<PeiYangAbilityImpact>(AbilityType::PeiYang);
    r.add<EndAttackFanJiAbilityImpact>(AbilityType::EndAttackFanJi);
    r.add<QunMangAbilityImpact>(AbilityType::QunMang);
    r.add<AttackMoveBackAbilityImpact>(AbilityType::AttackMoveBack);
    r.add<FenZhiAbilityImpact>(AbilityType::FenZhi);
    r.add<RangeAttackBackTargetAbilityImpact>(AbilityType::RangeAttackBackTarget);
    r.add<XiShouAbilityImpact>(AbilityType::XiShou);
    r.add<FanSuoAbilityImpact>(AbilityType::FanSuo);
    r.add<ShangYunAbilityImpact>(AbilityType::ShangYun);
    r.add<CreateBombAbilityImpact>(AbilityType::CreateBomb);
    r.add<BrightRedAbilityImpact>(AbilityType::BrightRed);
}

}  // namespace Korvane
