/*
 * Turns a play into buffs on the user, on the fighters of a side, or on a target and those near
 * it. A play reaches OnUseSkill as a CardUse, whose info gathers the record of what happened,
 * while buff IDs, ranges and counts are read through cfg. Cards that need a target search for it
 * again when played, and two of them run the same search beforehand to refuse a play or a fighter
 * that would find nobody. The classes in the unnamed namespace can be reached only through
 * addSpecialBuffCards, so a new one does nothing until it is registered there.
 */
#include "battle/effects/cards/special_buff_cards.h"

#include "battle/effects/buffs/life_buffs.h"

namespace Korvane {

void ShuangShengSkillImpact::OnUseSkill(CardUse& use) {
    KorSoldier *own = actor(use), *twin = use.user();
    // A play on the card's own fighter draws a partner at random from its side, over the whole
    // grid. The draw may give nobody or the same fighter again, and then no buff is given.
    if (twin == own) twin = combat().GetRandomSoldierByCamp(own, 0, 0, wholeGrid, SoldierCamp::team);
    if (!twin || twin == own) return;
    auto bind = [&](KorSoldier* s, KorSoldier* other, KorSoldier* creater) {
        // The buff has to be on the fighter before its partner can be written into it. If it did
        // not take, there is no bond to write to and the other fighter is left as it is.
        giveFor(creater, s, cfg(buffParam), use.info, After | NoCause);
        if (auto* bond = s->GetBuffImpact<DoubleAliveBuffImpact>()) bond->doubleAliveSoldier = other;
    };
    // Each of the two points at the other. Only the twin's buff names a creator, the card's
    // fighter.
    bind(twin, own, own);
    bind(own, twin, nullptr);
}

namespace {

// ---- For the user

// A shield.
struct FangYuHuDunSkillImpact : SkillCard {
    void OnUseSkill(CardUse& use) override { give(use.user(), cfg(buffParam), use.info, After | NoCause); }
};

// The red lotus: two buffs.
struct HongLianSkillImpact : SkillCard {
    void OnUseSkill(CardUse& use) override {
        // One record takes both buffs and is appended once they are in it.
        KorDamage& wd = use.info.make(use.user());
        for (ParamType buff : {buffParam, rateParam}) giveInto(wd, cfg(buff), use.info, FromNobody);
        use.info.append(wd);
    }
};

// Cast by the card's fighter.
struct ExtraActionRoundSkillImpact : SkillCard {
    void OnUseSkill(CardUse& use) override {
        // The buff is told inside the action that cast returns, not directly in the record of the
        // play.
        give(use.user(), cfg(buffParam), cast(actor(use), use.info, use.user()).info, After | FromNobody);
    }
};

// A crossbow, which reaches farther for good.
struct QiangNuSkillImpact : SkillCard {
    void OnUseSkill(CardUse& use) override {
        KorSoldier* user = use.user();
        // The flag limits the range change to the first play on a fighter. Later plays add only
        // the buff.
        if (!user->HasSoldierFlag(KorSoldierFlag::qiangnu)) {
            user->SetSoldierFlag(KorSoldierFlag::qiangnu, true);
            user->PerformPropertyChange(KorPropertyType::attackRange, 0, use.info.add(user).changes());
        }
        OnAddBuff(user, use.info);
    }
};

// The taunt turns the enemies around on its user.
struct ChaoFengSkillImpact : SkillCard {
    bool NeedAttackTarget() override { return true; }
    // Looks at the same neighbours that OnUseSkill turns around, so with no enemy within 1 there
    // is no target.
    KorSoldier* FindAttackTarget(KorSoldier* user) override {
        return firstIfAnyBody(user->around(1, SoldierCamp::enemy));
    }
    void OnUseSkill(CardUse& use) override {
        KorSoldier* user = use.user();
        for (KorSoldier* s : user->around(1, SoldierCamp::enemy)) {
            // The enemy is given both a new target and a new facing, so that it looks at the one
            // it now goes for.
            s->curTargerSoldier = user;
            s->SetDir(GetDir(s, user));
            KorDamage& wd = use.info.make(s, user);
            wd.SetFlag(KorDamageFlag::chaofeng);
            // The awake buff goes into the same record as the taunt, which is why the record is
            // appended only afterwards.
            if (IsAwake()) s->AddBuff(user, cfg(rateParam), 1, &wd, nullptr, use.info);
            use.info.append(wd);
        }
        OnAddBuff(user, use.info);
    }
};

// ---- For every fighter of the side

struct AddBuffEXSkillImpact : FreeCard {
    void OnUseSkill(CardUse& use) override {
        side()->eachLiving([&](KorSoldier* s) { giveFor(actor(use), s, cfg(buffParam), use.info, After | NoCause); });
    }
};

// Differs from the card above in the creator: there the acting fighter is named, here nobody.
struct AddSoldiersBuffSkillImpact : FreeCard {
    void OnUseSkill(CardUse& use) override {
        side()->eachLiving([&](KorSoldier* s) { give(s, cfg(buffParam), use.info, After | FromNobody); });
    }
};

// The shelter comes sooner in a side with many priests.
struct BiHuSkillImpact : FreeCard {
    // A rate of 0 in the configuration means 2: 3 stays 3, 0 becomes 2.
    void OnInit() override { shortenFirstWait(headsOf(CareerRace::mushi), cfg(rateParam) != 0 ? cfg(rateParam) : 2); }
    int32_t GetMpEx() override { return IsAwake() ? -cfg(countParam) : 0; }
    void OnUseSkill(CardUse& use) override {
        side()->eachLiving([&](KorSoldier* s) { give(s, cfg(buffParam), use.info, NoCause); });
        use.info.rounder = soldier;
    }
};

// ---- For the user's target and those around it

struct AddOtherBuffSkillImpact : SkillCard {
    bool NeedAttackTarget() override { return true; }
    bool IsLegalUseParam(const KorSkillUseParam& param, std::optional<UseSkillFailedType>& tips) override {
        // The search starts from the fighter named in the play. One who finds no target is refused
        // here, since OnUseSkill would do nothing for it.
        return SkillCard::IsLegalUseParam(param, tips) && param.tarSoldier && FindAttackTarget(param.tarSoldier);
    }
    void OnUseSkill(CardUse& use) override {
        if (KorSoldier* target = FindAttackTarget(use.user()))
            OnAddBuff(target, cast(use.user(), use.info, target).info);
    }
};

// Awake, it also reaches some farther off that are entangled, and some that no search finds.
struct AddBuffByEnemySkillImpact : SkillCard {
    bool NeedAttackTarget() override { return true; }
    void OnUseSkill(CardUse& use) override {
        KorSoldier *user = use.user(), *target = FindAttackTarget(user);
        if (!target) return;
        auto seen = [](const KorSoldier* s) { return s->CanFind() && !s->IsYinShen(); };
        const KorTeam& enemy = *side()->enemy();
        // Distance is measured from the target, not from the user.
        Soldiers near = enemy.select([&](auto* s) { return seen(s) && s->GetDistance(target) <= cfg(rangeParam); });
        // Whoever is already in the first group is left out, so nobody gets the buff twice. An
        // enemy that is seen, out of range and not entangled belongs to neither group.
        Soldiers rest =
            enemy.select([&](auto* s) { return !near.has(s) && (!seen(s) || s->HasBuff(BuffType::ChanRao)); });
        near.reverse();
        for (KorSoldier* s : near) giveFor(user, s, cfg(buffParam), use.info, After | NoCause);
        // Ends when the count is used up or nobody is left: a count of 3 with two in the list
        // gives two buffs.
        for (int32_t n = IsAwake() ? cfg(countParam) : 0; n > 0 && !rest.empty(); --n)
            giveFor(user, drawFrom(rest), cfg(buffParam), use.info, After | NoCause);
    }
};

// Spreads one stack of each of the target's negative buffs.
struct KuoSanSkillImpact : SkillCard {
    bool NeedAttackTarget() override { return true; }
    int32_t GetSkillRange() override { return cfg(rangeParam); }
    // The null check comes first because both later tests use the fighter.
    bool IsLegalAISoldier(KorSoldier* s) override { return s && SkillCard::IsLegalAISoldier(s) && sickTargetOf(s); }
    void OnUseSkill(CardUse& use) override {
        KorSoldier* sick = sickTargetOf(use.user());
        Soldiers near = sick ? sick->around(cfg(rangeParam), SoldierCamp::team) : Soldiers();
        if (near.empty()) return;
        List<KorBuffImpact*> ills = sick->GetClassBuffs(BuffClass::state_negative);
        auto& action = use.info.prepare<KorActionAttack>(use.user(), sick, this);
        // The target already has these buffs and must not get a further stack from itself.
        near.remove(sick);
        for (KorSoldier* s : near) {
            KorDamage& wd = action.info.add(s);
            // Each buff keeps its first creator and goes over as one stack, however many the
            // target carries. Two buffs and three neighbours make six calls, told in three
            // records.
            for (const KorBuffImpact* ill : ills)
                s->AddBuff(ill->mCreater, ill->BuffID(), 1, &wd, nullptr, action.info);
        }
        use.info.actions.add(&action);
    }

private:
    // Both the computer's choice and the play ask here, so they agree on what counts as a target:
    // one that is found and has a negative buff.
    KorSoldier* sickTargetOf(KorSoldier* s) {
        KorSoldier* target = FindAttackTarget(s);
        return target && target->HasNegativeBuff() ? target : nullptr;
    }
};

}  // namespace

void addSpecialBuffCards(Registry& r) {
    r.add<FangYuHuDunSkillImpact>(SkillType::FangYuHuDun);
    r.add<HongLianSkillImpact>(SkillType::HongLian);
    r.add<ExtraActionRoundSkillImpact>(SkillType::ExtraActionRound);
    r.add<QiangNuSkillImpact>(SkillType::QiangNu);
    r.add<ChaoFengSkillImpact>(SkillType::ChaoFeng);
    r.add<AddBuffEXSkillImpact>(SkillType::AddBuffEX);
    r.add<AddSoldiersBuffSkillImpact>(SkillType::AddSoldiersBuff);
    r.add<BiHuSkillImpact>(SkillType::BiHu);
    r.add<AddOtherBuffSkillImpact>(SkillType::AddOtherBuff);
    r.add<AddBuffByEnemySkillImpact>(SkillType::AddBuffByEnemy);
    r.add<KuoSanSkillImpact>(SkillType::KuoSan);
}

}  // namespace Korvane
