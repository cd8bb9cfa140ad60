/*
 * Plays the cards that strike with the user's own attack, and adds what sets them apart: knocks,
 * drains, wounds, marks, extra blows. The plain play finds a target, makes one attack per count
 * with the card passed along as its skill, and may add one more for mages. Variants either replace
 * one hook of that path, such as the rate, the target or what follows a hit, or take over the
 * whole play. What comes after an attack is written to that attack's record, which is missing if
 * no attack came about. The registry ties the classes to their skill types.
 */
#include "battle/effects/cards/attack_cards.h"

#include "battle/effects/buffs/round_tick_buffs.h"

namespace Korvane {

// Answers whether there was a target, not whether the attack came about. The target is looked up
// at each call, so a card with several attacks can go on to another enemy when the first one
// falls.
bool AttackSkillImpact::AttackOnce(KorSoldier* attacker, int32_t count, CardUse& use) {
    KorSoldier* target = FindAttackTarget(attacker);
    if (target) attacker->PerformOnceAttack(target, use.info, {.skill = this, .count = count});
    return target;
}

void AttackSkillImpact::OnUseSkill(CardUse& use) {
    int32_t n = std::max(1, cfg(countParam));
    bool any = false;
    // A count below 1 still gives one attack. The |= calls AttackOnce each time, even after an
    // earlier success.
    for (int32_t c = 1; c <= n; ++c) any |= AttackOnce(use.user(), c, use);
    // The extra attack needs at least one that found a target, and is numbered after the others: 4
    // for a card with three.
    if (any && mageAttacksAgain(use.user())) AttackOnce(use.user(), n + 1, use);
}

void AttackSkillImpact::OnHitTargetAddBuff(Hurt& h) {
    // A targetParam of 0 gives the buff to the attacker, any other value to the one hit.
    if (IsProbability()) OnAddBuff(cfg(targetParam) == 0 ? h.wd.attacker : h.wd.targeter, h.info);
}

bool AttackSkillImpact::IsLegalUseParam(const KorSkillUseParam& param, std::optional<UseSkillFailedType>& tips) {
    // The general rules come first; after them the chosen fighter must exist and have somebody to
    // attack with this card.
    return KorSkillImpact::IsLegalUseParam(param, tips) && param.tarSoldier && param.tarSoldier->FindAttackTarget(this);
}

namespace {

// Hits harder under a status: poison, burn, paralysis.
template <BuffType status> struct AttackUnderStatus : AttackSkillImpact {
    // The intParam rate takes the place of the usual one, it is not added to it.
    int32_t GetAtkRate(KorSoldier* target) override { return sum(target->HasBuff(status) ? intParam : rateParam); }
};

// Knocks the target back, or against what stands behind it.
struct JiTuiSkillImpact : AttackSkillImpact {
    void OnUseSkill(CardUse& use) override {
        KorSoldier* user = use.user();
        KorSoldier* target = user->FindAttackTarget(this);
        KorActionAttack* attack = target ? user->PerformOnceAttack(target, use.info, {.skill = this}) : nullptr;
        // No attack, a target that cannot be moved or a failed chance all leave it where it is.
        if (!attack || !target->CanBeMove() || !IsProbability()) return;
        // The cell directly behind the target, seen from the user.
        int32_t d = GetDir(user, target), row = target->PosRow() + dirRow[d], col = target->PosCol() + dirCol[d];
        if (combat().IsEmptyPosition(row, col))
            target->PerformMove(GetPosition(combat().mapRowCount, row, col), KorMoveFlag::jitui, {}, attack->info,
                                user);
        else
            harm(target, percent(target->MaxHp(), cfg(rangeParam)), attack->info, user);
    }
};

// Lends its user stats for the attacks.
struct PropertyAttackSkillImpact : AttackSkillImpact {
    void OnUseSkill(CardUse& use) override {
        KorSoldier* user = use.user();
        // The set must be filled before the card is lent, and be emptied and taken back once all
        // attacks are done. An early return in between would leave the user with the stats.
        propertySet.AddAttributeProtectSet(combat().host.GetPropertySet(cfg(propertyParam)));
        user->lend(this);
        AttackSkillImpact::OnUseSkill(use);
        propertySet.Clear();
        user->takeBack(this);
    }
};

// Drains the enemy's MP first.
struct AttackReduceMpSkillImpact : AttackSkillImpact {
    void OnUseSkill(CardUse& use) override {
        // The loss hits the MP of the whole side and comes before the attack. With an intParam of
        // 2 and a countParam of 1, an awakened card takes 3.
        if (KorSoldier* target = use.user()->FindAttackTarget(this)) {
            int32_t amount = wrapAdd(cfg(intParam), IsAwake() ? cfg(countParam) : 0);
            target->side()->AddMp(-amount, use.info.add(target).attrs());
        }
        AttackSkillImpact::OnUseSkill(use);
    }
};

// Executes: harder the more HP the target has lost.
struct ZhiMingAttackSkillImpact : AttackSkillImpact {
    void OnUseSkill(CardUse& use) override { MageCard::OnUseSkill(use); }  // one attack, whatever its count
    int32_t GetAtkRate(KorSoldier* target) override {
        // With 400 of 1000 HP left, 60 percent are lost. An intParam of 10 makes that 6 steps, and
        // a rangeParam of 5 adds 30 to a base of 100. Awake against poison, a countParam of 20
        // lifts 130 to 156. The product is taken in 64 bits, as HP times 100 can pass the 32-bit
        // range.
        int32_t most = target->MaxHp(), lost = ratio(int64_t{most - target->hp} * 100, most);
        int32_t rate = wrapAdd(sum(rateParam), wrapMul(ratio(lost, cfg(intParam)), cfg(rangeParam)));
        if (IsAwake() && target->HasBuff(BuffType::ZhongDu)) rate = wrapAdd(rate, percent(rate, cfg(countParam)));
        return rate;
    }
};

// Marks its target for assassins.
struct BiaoJiAttackSkillImpact : AttackSkillImpact {
    // The AI may pick a fighter who is no enemy, has the card's career and has a target. A card
    // without a fighter of its own skips the camp test.
    bool IsLegalAISoldier(KorSoldier* s) override {
        return s && !(soldier && soldier->IsCamp(s, SoldierCamp::enemy)) && s->IsCareerRace(skillData->needCareer) &&
               FindAttackTarget(s);
    }
    void OnHitTargetAddBuff(Hurt& h) override {
        if (!IsProbability() || cfg(buffParam) == 0) return;
        KorBuffImpact* mark = give(h.wd.targeter, cfg(buffParam), h.info, NoCause);
        // Arms the mark: CiKeMarkBuffImpact rewards hits only while this value is above 0. The
        // type is checked because buffParam may name another buff, whose intParam must be left
        // alone.
        if (mark && IsAwake() && mark->buffType() == BuffType::CiKeMark) mark->run(intParam) = 1;
    }
};

// Cuts the target's most HP by a part of the damage; awake, that of its neighbours too.
struct CauseAttackSkillImpact : AttackSkillImpact {
    void OnUseSkill(CardUse& use) override {
        KorSoldier *user = use.user(), *target = FindAttackTarget(user);
        if (!target) return;
        int32_t cut = 0;
        // Stands in for the attack's own damage step, to learn how much was dealt. The cut is
        // captured by reference, so it is set by the time the attack returns; it stays 0 if the
        // step never ran.
        auto hit = [=, this, &cut](KorSoldier*, KorSkillImpact*, KorBaseInfo& info, int32_t) {
            cut = percent(user->PerformHurtAttack(target, info, {.skill = this, .isOnceAttack = true}).hp,
                          cfg(countParam));
        };
        KorActionAttack* attack = user->PerformOnceAttack(target, use.info, {.skill = this, .hurt = hit});
        if (!attack) return;
        // Awake, the same cut goes to everyone around, worked out once from the hit on the target.
        // Otherwise only a target that survived is cut.
        if (IsAwake())
            for (KorSoldier* s : target->around(cfg(rangeParam), SoldierCamp::team))
                s->SetHpCap(cut, user, attack->info);
        else if (!target->IsDie())
            target->SetHpCap(cut, user, attack->info);
    }
};

// Critical hits splash.
struct CritAttackRangeSkillImpact : PropertyAttackSkillImpact {
    // The splash is centred on the target, which is skipped because it has taken the critical hit
    // itself. It is a share of that hit: 50 percent of 300 costs each of the others 150. The lent
    // stats come from the base class.
    void OnCrit(Hurt& h) override {
        for (KorSoldier* s : combat().GetSoldierCamp(h.attacker, h.target->PosRow(), h.target->PosCol(),
                                                     cfg(rangeParam), h.attacker->AttackSoldierCamp(), true))
            if (s != h.target) harm(s, percent(h.wd.hp, cfg(intParam)), h.info, h.attacker);
    }
};

// Strikes with the user's shield.
struct EatShieldSkillImpact : AttackSkillImpact {
    void ZhenShiDamageAdd(DamageStep& s) override {
        // Adds a share of the attacker's shield to the damage: 50 percent of 300 is 150 more. The
        // shield is only read here, not spent.
        s.wd.hp = wrapAdd(s.wd.hp, percent(s.wd.attacker->sp, cfg(intParam)));
    }
    // Prefers the user with the highest shield and leaves the target open. With no list, or nobody
    // in it, the usual choice is made.
    std::optional<KorSkillUseParam> OnAiChooseTarget(Soldiers* users) override {
        KorSoldier* best = users ? GetSPHighest(*users) : nullptr;
        return best ? KorSkillUseParam{best, {}} : AttackSkillImpact::OnAiChooseTarget(users);
    }
};

// Awake, its mark spreads to some beside the target.
struct FengMoZhanSkillImpact : AttackSkillImpact {
    void OnUseSkill(CardUse& use) override {
        KorSoldier *user = use.user(), *target = FindAttackTarget(user);
        if (!target) return;
        KorActionAttack* attack = user->PerformOnceAttack(target, use.info, {.skill = this});
        if (!IsAwake()) return;
        // If the attack did not come about, the marks are written to the card's own record.
        KorBaseInfo& info = recordOf(attack, use.info);
        Soldiers near = target->around(cfg(rangeParam), SoldierCamp::team);
        // The target has its own chance at the mark through the hit, so it must not be drawn again
        // here.
        near.remove(target);
        // Each draw takes a neighbour out, so nobody is marked twice: a countParam of 3 with two
        // neighbours gives two marks. The spread has no chance to pass.
        for (int32_t n = cfg(countParam); n > 0 && !near.empty(); --n) {
            KorSoldier* s = drawFrom(near);
            KorDamage& wd = info.add(s, user);
            s->AddBuff(user, cfg(buffParam), 1, &wd, nullptr, info);
        }
    }
    void OnHitTargetAddBuff(Hurt& h) override {
        if (IsProbability()) h.target->AddBuff(soldier, cfg(buffParam), 1, &h.wd, nullptr, h.info);
    }
};

// Burns as many times as its chance says, surely.
struct HuoYanSkillImpact : AttackSkillImpact {
    // The chance is not tested, because probabilityParam is used below as the number of stacks: 3
    // means three stacks each time.
    void OnHitTargetAddBuff(Hurt& h) override {
        OnAddBuff(cfg(targetParam) == 0 ? h.wd.attacker : h.wd.targeter, h.info);
    }
    void OnAddBuff(KorSoldier* to, KorBaseInfo& info) override {
        if (!to || cfg(buffParam) == 0) return;
        int32_t stacks = cfg(probabilityParam);
        // A rangeParam of 0 burns just the one fighter. Otherwise everyone around him in the camp
        // that intParam names gets the same stacks.
        if (cfg(rangeParam) == 0)
            give(to, cfg(buffParam), info, NoCause, stacks);
        else
            for (KorSoldier* s : to->around(cfg(rangeParam), static_cast<SoldierCamp>(cfg(intParam)), true))
                give(s, cfg(buffParam), info, NoAttacker | NoCause, stacks);
        // The second buff goes only to the fighter himself, whatever the range.
        if (cfg(buffParamEx) != 0) give(to, cfg(buffParamEx), info, NoAttacker | NoCause, stacks);
    }
};

// Knocks the target up and away.
struct JiFeiSkillImpact : AttackSkillImpact {
    // Left empty on purpose: the buff is given in OnUseSkill, after the flight.
    void OnHitTargetAddBuff(Hurt&) override {}
    void OnUseSkill(CardUse& use) override {
        KorSoldier *user = use.user(), *target = user->FindAttackTarget(this);
        KorActionAttack* attack = target ? user->PerformOnceAttack(target, use.info, {.skill = this}) : nullptr;
        if (!attack || !target->CanBeMove()) return;
        // A negative position means there is nowhere to land, and then the target neither moves
        // nor gets the buff.
        int32_t pos = combat().GetJiFeiEmptyPos(target, target->PosRow(), target->PosCol(), GetDir(user, target));
        KorActionMove* move = pos < 0 ? nullptr : target->PerformMove(pos, KorMoveFlag::jifei, {}, attack->info, user);
        if (!move || !IsAwake() || !IsProbability()) return;
        // Written to the record of the move, not of the attack, so that the buff belongs to the
        // flight.
        KorDamage& wd = move->info.add(target, user);
        target->AddBuff(user, cfg(buffParam), 1, &wd, nullptr, move->info);
    }
};

// Awake, the faster user strikes again.
struct JianDaoSkillImpact : AttackSkillImpact {
    void OnUseSkill(CardUse& use) override {
        AttackSkillImpact::OnUseSkill(use);
        KorSoldier *user = use.user(), *target = user->curTargerSoldier;
        constexpr auto speed = PropertyType::Speed;
        // Read after the normal attacks, so the target must still be one the user can attack.
        // Equal speed is not enough.
        if (IsAwake() && user->CanAttackTargetSoldier(target) && user->GetProperty(speed) > target->GetProperty(speed))
            user->PerformOnceAttack(target, use.info, {.rate = cfg(intParam)});
    }
};

// Snipes the farthest enemy, and breaks off what it is charging.
struct JuJiSkillImpact : AttackSkillImpact {
    KorSoldier* FindAttackTarget(KorSoldier* user) override {
        return combat().FindFarthestSoldier(user, user->AttackSoldierCamp());
    }
    // The farthest enemy is offered only when the usual search finds nobody.
    Soldiers GetDirectSkillTargets(KorSoldier* user) override {
        Soldiers list = AttackSkillImpact::GetDirectSkillTargets(user);
        KorSoldier* far = list.empty() ? FindAttackTarget(user) : nullptr;
        if (far) list.add(far);
        return list;
    }
    // Any chosen fighter will do; the general rules of the base class are not asked.
    bool IsLegalUseParam(const KorSkillUseParam& param, std::optional<UseSkillFailedType>&) override {
        return param.tarSoldier;
    }
    void OnUseSkill(CardUse& use) override {
        KorSoldier* target = FindAttackTarget(use.user());
        KorActionAttack* attack = target ? use.user()->PerformOnceAttack(target, use.info, {.skill = this}) : nullptr;
        if (!attack) return;
        for (KorBuffImpact* charge : target->GetXuLiStateBuffs()) {
            // One record for each charge broken off. It is filled by both removals, flagged, and
            // only then appended to the attack.
            KorDamage& wd = attack->info.make(target, soldier);
            // The buff that the charge names goes first, while the charge's own settings can still
            // be read; the charge itself follows.
            if (KorBuffImpact* its = target->GetBuffImpactByConifg(charge->cfg(buffParam)))
                target->RemoveBuff(its->BuffID(), its->Round(), wd, nullptr, attack->info);
            target->RemoveBuff(charge->BuffID(), charge->Round(), wd, nullptr, attack->info);
            wd.SetFlag(KorDamageFlag::daduan);
            attack->info.append(wd);
        }
    }
};

// Leaves a wound that bleeds as much as the heaviest hit.
struct LiuXueSkillImpact : AttackSkillImpact {
    void OnUseSkill(CardUse& use) override {
        KorSoldier* user = use.user();
        // The card is lent for as long as the attacks last and must be taken back after them, so
        // that OnCauseHP does not act on the user's later damage.
        user->lend(this);
        AttackSkillImpact::OnUseSkill(use);
        user->takeBack(this);
    }
    void OnCauseHP(DamageStep& s) override {
        // While lent, the card may be shown damage that is not its own, hence the test of the
        // skill. Damage of 0 or less leaves no wound.
        if (s.wd.hp <= 0 || !s.wd.targeter || s.skill != this) return;
        KorBuffImpact* bleeding = s.wd.targeter->AddBuff(soldier, cfg(buffParam), 1, &s.wd, s.ability, s.info);
        // A hit of 40 with an intParam of 5 offers the wound a depth of 45.
        deepenWound(bleeding, wrapAdd(s.wd.hp, run(intParam)));
    }
};

// The hammer that petrifies.
struct ShiHuaZhiChuiSkillImpact : AttackSkillImpact {
    bool AttackOnce(KorSoldier* attacker, int32_t count, CardUse& use) override {
        KorSoldier* target = FindAttackTarget(attacker);
        // The bonus needs both an awakened card and the KuangRe buff on the attacker: an intParam
        // of 30 then makes the rate 130.
        int32_t rate = 100 + (IsAwake() && attacker->HasBuff(BuffType::KuangRe) ? cfg(intParam) : 0);
        if (target) attacker->PerformOnceAttack(target, use.info, {.skill = this, .count = count, .rate = rate});
        return target;
    }
    void OnHitTargetAddBuff(Hurt& h) override {
        // The buff goes to the one hit, whatever targetParam says.
        if (IsProbability() && cfg(buffParam) != 0) give(h.wd.targeter, cfg(buffParam), h.info, NoCause);
    }
};

// Heavier on those who suffer already.
struct ZhongJiSkillImpact : AttackSkillImpact {
    bool AttackOnce(KorSoldier* attacker, int32_t count, CardUse& use) override {
        KorSoldier* target = FindAttackTarget(attacker);
        if (!target) return false;
        // Asked before the attack, so that a bad buff brought by this very attack does not count.
        bool suffers = IsAwake() && target->HasNegativeBuff();
        KorActionAttack* attack = attacker->PerformOnceAttack(target, use.info, {.skill = this, .count = count});
        if (!suffers) return true;
        // The target is known to have suffered, so it gets the buff even if no attack came about;
        // the card's own record is used then.
        KorBaseInfo& info = recordOf(attack, use.info);
        KorDamage& wd = info.add(target, attacker);
        target->AddBuff(attacker, cfg(buffParam), 1, &wd, nullptr, info);
        return true;
    }
};

// The attack card of a side: its buff comes after the attack, from nobody.
struct TeamSkillAttackSkillImpact : AttackSkillImpact {
    // Emptied so that the buff is not given a second time, by the hit as well as by AttackOnce.
    void OnHitTargetAddBuff(Hurt&) override {}
    bool AttackOnce(KorSoldier* attacker, int32_t count, CardUse& use) override {
        KorSoldier* target = FindAttackTarget(attacker);
        if (!target) return false;
        KorActionAttack* made = attacker->PerformOnceAttack(target, use.info, {.skill = this, .count = count});
        // The chance is drawn once per attack, however many hits it has. As in the base class, a
        // targetParam of 0 means the attacker.
        if (IsProbability()) TeamSkillOnAddBuff(cfg(targetParam) != 0 ? target : attacker, recordOf(made, use.info));
        return true;
    }
};

// Stronger for each fire around the attacker.
struct AroundFireAddDamageAkillImpact : TeamSkillAttackSkillImpact {
    void OnProcessKorDamage(Hurt& h) override {
        if (h.wd.hp <= 0 || h.wd.HasFlag(KorDamageFlag::jianshe)) return;
        Cells fires = combat().GetMapGirdRangeType(h.attacker->PosRow(), h.attacker->PosCol(), cfg(rangeParam),
                                                   KorMapGirdType::fire);
        // The share is taken once from the hit as it came in, then multiplied, so fires do not
        // build on each other: 200 damage with a countParam of 10 and 3 fires gives 260.
        h.wd.hp = wrapAdd(h.wd.hp, wrapMul(percent(h.wd.hp, cfg(countParam)), fires.size()));
    }
};

}  // namespace

// One class may serve several types: the plain attack stands for two, and the status template for
// three that differ only in the status they look for.
void addAttackCards(Registry& r) {
    r.add<AttackSkillImpact>(SkillType::Attack);
    r.add<AttackSkillImpact>(SkillType::DaJi);
    r.add<AttackUnderStatus<BuffType::ZhongDu>>(SkillType::CuiDuJian);
    r.add<AttackUnderStatus<BuffType::ZhuoShao>>(SkillType::LieYanBaoPo);
    r.add<AttackUnderStatus<BuffType::MaBi>>(SkillType::ThunderHit);
    r.add<JiTuiSkillImpact>(SkillType::JiTui);
    r.add<PropertyAttackSkillImpact>(SkillType::PropertyAttack);
    r.add<AttackReduceMpSkillImpact>(SkillType::AttackReduceMp);
    r.add<ZhiMingAttackSkillImpact>(SkillType::ZhiMingAttack);
    r.add<BiaoJiAttackSkillImpact>(SkillType::BiaoJi);
    r.add<CauseAttackSkillImpact>(SkillType::CauseAttack);
    r.add<CritAttackRangeSkillImpact>(SkillType::CritAttackRange);
    r.add<EatShieldSkillImpact>(SkillType::EatShield);
    r.add<FengMoZhanSkillImpact>(SkillType::FengMoZhan);
    r.add<HuoYanSkillImpact>(SkillType::HuoYan);
    r.add<JiFeiSkillImpact>(SkillType::JiFei);
    r.add<JianDaoSkillImpact>(SkillType::JianDao);
    r.add<JuJiSkillImpact>(SkillType::JuJi);
    r.add<LiuXueSkillImpact>(SkillType::LiuXue);
    r.add<ShiHuaZhiChuiSkillImpact>(SkillType::ShiHuaZhiChui);
    r.add<ZhongJiSkillImpact>(SkillType::ZhongJi);
    r.add<TeamSkillAttackSkillImpact>(SkillType::TeamSkillAttack);
    r.add<AroundFireAddDamageAkillImpact>(SkillType::AroundFireAddDamage);
}

}  // namespace Korvane
