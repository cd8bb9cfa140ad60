/*
 * Adds blows to an attack, picks other targets, and moves soldiers around their attacks. An extra
 * blow takes two steps: an earlier hook notes in run-time parameters that it was earned, and
 * OnAfterOnceAttack spends the note and deals it. That blow runs through the same hooks again, so
 * each of these abilities carries a mark or a limit that keeps it from earning one more. The order
 * of clearing notes and dealing blows therefore matters throughout.
 */
#include "battle/effects/abilities/attack/extra_attacks.h"

#include "battle/effects/abilities/partners.h"

namespace Korvane {

void AccompanyAbilityImpact::AfterStartCombat() {
    // The companion is chosen once. If no ally is ahead, or it is more than one cell away, the
    // pointer stays null.
    if (KorSoldier* ahead = allyAhead(); ahead && within(ahead, 1)) AccompanySoldier = ahead;
}

void AccompanyAbilityImpact::CopyFrom(const KorAbilityImpact& other) {
    // The cast holds only if the other ability is of this same type. The copy follows the very
    // same companion.
    AccompanySoldier = static_cast<const AccompanyAbilityImpact&>(other).AccompanySoldier;
}

void AccompanyAbilityImpact::actionSoldierMove(Move& m) {
    if (m.soldier == AccompanySoldier) run(intParam) = 1;
}

void AccompanyAbilityImpact::OnExitRound(KorRoundInfo& info) {
    KorSoldier* companion = AccompanySoldier;
    if (!isAlly(companion) || !companion->CanFind() || !soldier->CanGoTurn() || !soldier->CanWalk()) return;
    // The tests above come first, so a holder that can't go this round keeps the note for a later
    // one. From here on the note is spent, even if no free cell is found.
    if (!std::exchange(run(intParam), 0)) return;
    int32_t pos = combat().GetEmptyGridByRange(companion);
    KorActionMove* move = combat().IsEmptyPosition(pos) ? shift(soldier, pos, KorMoveFlag::transfer, info) : nullptr;
    if (!move) return;
    move->path.add({pos, combat().mapRowCount});

    int32_t amount = ofAttack(cfg(rateParam));
    for (KorSoldier* s : {soldier, companion}) heal(s, amount, move->info);
    // The order is the reverse of the heals: the companion is cleansed first.
    for (KorSoldier* s : {companion, soldier}) cleanse(s, soldier, move->info, cfg(countParam));
    if (auto* blessing = partner<MoveAddBuffToFriendsAbilityImpact>()) blessing->OnFollow(companion, move->info);
}

bool AccompanyAbilityImpact::SpecialAttackType(KorBaseInfo&) {
    // Answers true without doing anything itself, while the companion lives and the holder has no
    // target to attack.
    return AccompanySoldier && !AccompanySoldier->IsDie() && !soldier->FindAttackTarget();
}

namespace {

// A second blow that earns no third. Run-time intParam: the attack has earned one; countParam: it is being dealt.
struct SecondBlowAbility : PassiveAbility {
    virtual bool earns(const Attack& a) = 0;

    // The first attack sets run(intParam), and begin() sets run(countParam) just before the
    // second. When the second ends, the mark denies it a further blow and is then cleared, so the
    // next ordinary attack can earn again. earns() is asked each time, so a roll inside it is made
    // for the second blow too.
    void OnEndAttack(Attack& a) override {
        bool earned = earns(a) && run(countParam) == 0;
        run(intParam) = earned;
        run(countParam) = 0;
    }

protected:
    // To be called only when the blow will surely be dealt; a mark left standing would cost the
    // next attack its blow.
    SkillLimits begin(const Attack& a) {
        run(countParam) = 1;
        return a.limits.with(SkillLimit::gebulin, a.info);
    }
};

// A blow that was earned and not dealt stays earned until the next attack ends. The server does the same.
struct AttackTwiceAbilityImpact : SecondBlowAbility {
    bool earns(const Attack& a) override { return a.plain() && a.hit; }
    void OnAfterOnceAttack(Attack& a) override {
        // A probabilityParam of 0 means that no luck is needed. A failed roll leaves before the
        // note is cleared.
        if (run(intParam) != 1 || (!IsProbability() && cfg(probabilityParam) != 0)) return;
        // Spent before the next tests, so a blow that can't be dealt because of the holder or the
        // target is lost.
        run(intParam) = 0;
        if (!soldier->CanGoTurn() || !combat().CanAttack(soldier, a.target, soldier->AttackSoldierCamp())) return;
        SkillLimits limits = begin(a);
        // Awake, the holder is lent a buff for this blow alone. The same record entry serves to
        // give it and to remove it, so it must stay the same across the attack.
        KorDamage* lent = IsAwake() ? &a.info.add(soldier) : nullptr;
        if (lent) giveInto(*lent, cfg(buffParam), a.info, NoCreator | NoCause);
        soldier->PerformOnceAttack(a.target, *a.outer, {.rate = cfg(rateParam), .limits = limits});
        if (lent) soldier->RemoveBuff(cfg(buffParam), -1, *lent, nullptr, a.info);
        fired();
    }
};

// A sneak blow at somebody else.
struct TouJiAbilityImpact : SecondBlowAbility {
    // The roll is made when the attack ends, not when the blow is due, so the note already stands
    // for a won roll.
    bool earns(const Attack& a) override { return a.hit && IsProbability(); }
    void OnAfterOnceAttack(Attack& a) override {
        if (run(intParam) != 1) return;
        // Cleared before the search: with nobody else in reach the blow is lost, not saved.
        run(intParam) = 0;
        KorSoldier* other = pick(without(prey(soldier->AttackRange), a.target));
        if (!other || !soldier->CanGoTurn()) return;
        soldier->PerformOnceAttack(other, *a.outer, {.rate = cfg(rateParam), .limits = begin(a)});
        fired();
    }
};

// Rage: a critical hit earns a blow after the next plain attack of the round.
struct KuangBaoSixAbilityImpact : PassiveAbility {
    void OnEnterRound(KorRoundInfo&) override { run(intParam) = 0; }
    void OnExitRound(KorRoundInfo&) override { run(intParam) = 0; }
    void OnCombatSoldierHurtsCrit(KorSoldier* attacker, KorBaseInfo&) override {
        if (attacker == soldier) run(intParam) = 1;
    }
    void OnAfterOnceAttack(Attack& a) override {
        // The extra blow carries critattackagain and leaves here at once, without touching the
        // note.
        if (a.skill || a.limits.has(SkillLimit::critattackagain) || run(intParam) != 1) return;
        if (soldier->CanAttackTargetSoldier(a.target)) {
            SkillLimits limits = a.limits.with(SkillLimit::gebulin, a.info).with(SkillLimit::critattackagain, a.info);
            soldier->PerformOnceAttack(a.target, *a.outer, {.rate = cfg(rateParam), .limits = limits});
        }
        // Cleared only after the blow, because a critical hit of the blow itself sets the note
        // again and would otherwise earn one more.
        run(intParam) = 0;
    }
};

// One more blow through a defence that is broken.
struct SwordMasterAbilityImpact : PassiveAbility {
    void OnStartAttack(Attack& a) override {
        using enum PropertyType;
        if (!a.plain()) return;
        // Widened before subtracting, so that two 32-bit rates can't overflow. A SubRate of 12000
        // against a defence rate of 2000 gives 10000 and counts as broken; 11999 gives 9999 and
        // doesn't, unless the defence is exactly 1.
        int64_t ignored =
            int64_t{soldier->GetProperty(PhysicalDefenseSubRate)} - a.target->GetProperty(PhysicalDefenseRate);
        run(intParam) = a.target->GetProperty(PhysicalDefense) == 1 || ignored >= 10000;
    }
    void OnAfterOnceAttack(Attack& a) override {
        // Any limit on the attack rules the blow out, so one dealt by the second-blow abilities
        // above, which carry gebulin, earns nothing here.
        if (!a.skill && run(intParam) && !run(countParam) && a.limits.empty()) {
            Busy own(run(countParam));
            if (soldier->CanAttackTargetSoldier(a.target)) attackByName(a.target, *a.outer, a.count);
        }
        run(intParam) = 0;
    }
};

// The long throw: always at the farthest enemy, never at one beside it.
struct YuanTouAbilityImpact : PassiveAbility {
    bool IsSpecialFindTarget(KorSkillImpact*) override { return true; }
    KorSoldier* SpecialWayGetTarget(KorSoldier* s, int32_t, int32_t, int32_t, SoldierCamp) override {
        KorSoldier* farthest = combat().FindFurthestSoldier(s, SoldierCamp::enemy);
        // If even the farthest enemy is within one cell, all of them are, and there is no target.
        return s->GetDistance(farthest) > 1 ? farthest : nullptr;
    }
};

// The side's demon slayer takes the blows meant for the holder.
struct SwordEnvoyAbilityImpact : PassiveAbility {
    void OnBeattackChangeTarget(TargetChange& c) override {
        // The first fitting ally found takes the blow and the search ends. Clones are passed over,
        // and without a fitting ally the target stays as it was.
        for (KorSoldier* s : allies(10)) {
            if (!s->HasAbility(AbilityType::ReduceDemonDamage) || s->IsClone()) continue;
            c.target = s;
            give(s, cfg(buffParam), c.info, NoAttacker);
            return;
        }
    }
};

// A raid: changes cells with an ally that has an enemy in reach, strikes, and changes back.
struct TouXiAbilityImpact : PassiveAbility {
    bool SpecialAttackType(KorBaseInfo& info) override {
        KorSoldier* ally = isFree(soldier) ? combat().FindTouXiSoldier(soldier) : nullptr;
        if (!ally || !isFree(ally) || ally == soldier) return false;
        // Noted before anything moves, since both positions change with the exchange and are
        // needed to sort out a shared cell later.
        int32_t home = soldier->MapPos(), front = ally->MapPos();
        // The exchange is booked for both first, and then each performs its own move.
        combat().bookExchange(soldier, ally);
        follow(ally, info);
        give(soldier, cfg(buffParam), follow(soldier, info), After);
        if (KorSoldier* target = soldier->FindAttackTarget()) soldier->PerformOnceAttack(target, info);

        if (soldier->MapPos() == ally->MapPos()) {  // one of them fell, and the other was driven onto its cell
            // The ally goes to whichever of the two cells it isn't on: with home 3 and front 7,
            // one found on 3 goes to 7. On a third cell it stays put.
            if (ally->MapPos() == home || ally->MapPos() == front)
                shift(ally, ally->MapPos() == home ? front : home, KorMoveFlag::chetui, info);
        } else if (isFree(soldier) && isFree(ally)) {
            combat().bookExchange(soldier, ally);
            KorBaseInfo& back = follow(soldier, info);
            if (IsAwake()) give(ally, cfg(countParam), back);
            follow(ally, info);
        }
        return true;
    }

private:
    bool isFree(const KorSoldier* s) const { return s->CanWalk() && s->CanBeMove() && combat().isOnGrid(s); }
    // Hands back the record of the move, so that a buff can be hung on it.
    KorBaseInfo& follow(KorSoldier* s, KorBaseInfo& info) {
        return recordOf(s->PerformBookedMove(KorMoveFlag::chetui, info, soldier), info);
    }
};

// Nimble: after its attack it returns to where it walked from. Run-time intParam: it has walked in this action.
struct LingDongAbilityImpact : PassiveAbility {
    int32_t oldPos = 0;

    void OnMove(Move& m) override {
        // Moves outside its own action, such as a push by another, don't count. A second walk
        // overwrites the first, so it returns to where the last one began.
        if (soldier->InActionPerAction()) run(intParam) = 1, oldPos = m.oldpos;
    }
    void OnStartAttack(Attack& a) override {
        if (IsAwake() && hasWalked() && a.count == 1) give(soldier, cfg(rateParam), a.info);
    }
    void OnEndAttack(Attack& a) override {
        // rateParam is a buff ID here. The buff lasts for one attack, so it goes before the early
        // return below.
        if (soldier->HasBuff(cfg(rateParam))) take(soldier, cfg(rateParam), a.info);
        if (soldier->HasBuff(BuffType::LianJi) && a.count <= 1) return;  // another attack follows
        if (hasWalked() && soldier->CanWalk() && combat().IsEmptyPosition(oldPos))
            if (KorActionMove* move = shift(soldier, oldPos, KorMoveFlag::chetui, a.info))
                giveAll(only(allies(cfg(rangeParam)), fittingRace(cfg(countParam))), cfg(buffParam), move->info);
        // Cleared last, as the step back is itself a move and may set the note again.
        run(intParam) = 0;
    }

private:
    bool hasWalked() { return run(intParam) == 1 && soldier->InActionPerAction(); }
};

}  // namespace

// A new ability of this file needs its line here to be found by its type.
void addExtraAttackAbilities(Registry& r) {
    r.add<AccompanyAbilityImpact>(AbilityType::Accompany);
    r.add<AttackTwiceAbilityImpact>(AbilityType::AttackTwice);
    r.add<TouJiAbilityImpact>(AbilityType::TouJi);
    r.add<KuangBaoSixAbilityImpact>(AbilityType::KuangBaoSix);
    r.add<SwordMasterAbilityImpact>(AbilityType::SwordMaster);
    r.add<YuanTouAbilityImpact>(AbilityType::YuanTou);
    r.add<SwordEnvoyAbilityImpact>(AbilityType::SwordEnvoy);
    r.add<TouXiAbilityImpact>(AbilityType::TouXi);
    r.add<LingDongAbilityImpact>(AbilityType::LingDong);
}

}  // namespace Korvane
