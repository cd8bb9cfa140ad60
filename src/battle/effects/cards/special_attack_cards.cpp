/*
 * Plays attack cards that do more than one plain hit: random, repeated, executing, area and group
 * attacks, and a duel. Most cards pick their targets, open one attack on the first of them, and
 * deal the real hits inside the function handed to it, so that these share one action of the
 * record. What follows, such as a buff, MP or a returned card, comes after the hits because it
 * depends on who died or whether the attack took place. Several cards use the configured numbers
 * in their own way, so a parameter's meaning has to be read from each card.
 */
#include "battle/effects/cards/special_attack_cards.h"

#include "battle/effects/buffs/card_buffs.h"
#include "battle/engine/core/sort.h"

namespace Korvane {

// Of the insects with the most enemies around them, the summoned; of those, the hurt.
bool YinBaoSkillImpact::IsLegalAISoldier(KorSoldier* s) {
    if (!s || !s->HasSoldierFlag(KorSoldierFlag::summon) || s->around(1, SoldierCamp::enemy).empty()) return false;
    Soldiers insects = combat().GetSoldierCamp(side(), 0, 0, wholeGrid, SoldierCamp::team);
    // The queen is dropped before the comparison, or she could take the place of the best-placed
    // insect.
    insects.removeIf(
        [](auto* one) { return !one->IsCareerRace(CareerRace::chongzu) || one->modelID == insectQueenModel; });
    Soldiers best = combat().GetRangeEnemiesCountMySoldiers(insects, 1, SoldierCamp::enemy);
    auto hurt = [](KorSoldier* one) { return one->HasSoldierFlag(KorSoldierFlag::summon) && one->hp < one->MaxHp(); };
    // If any summoned insect among the best is hurt, only hurt ones are legal: of two with 5 of 10
    // and 10 of 10 HP, just the first. If none is, a whole one will do.
    return best.has(s) && (std::any_of(best.begin(), best.end(), hurt) ? hurt(s) : s->hp <= s->MaxHp());
}

void YinBaoSkillImpact::YinBao(KorSoldier* insect, KorBaseInfo& info) {
    // The blast is prepared first, so the insect's own death can be written into it, and joins the
    // actions only after that.
    auto& blast = info.prepare<KorActionAttack>(insect, insect, this);
    KorDamage& own = info.make(insect, insect);
    own.SetFlag(KorDamageFlag2::yinbao);
    own.SetFlag(KorDamageFlag::zhansha);
    // The insect loses all the HP it has left.
    own.hp = insect->hp;
    insect->OnDamage(own, blast.info);
    info.actions.add(&blast);
    for (KorSoldier* s : insect->around(1, SoldierCamp::enemy, true))
        harm(s, percent(insect->MaxHp(), cfg(rateParam)), blast.info, insect, [&](KorDamage& wd) {
            if (!s->IsDie()) giveInto(wd, cfg(buffParam), blast.info, FromNobody);
        });
    combat().raise<&KorImpact::actionSoldierTunshiYinBao>(insect, insect, blast.info, true);
}

void LianXieZhanSkillImpact::OnUseSkill(CardUse& use) {
    KorActionAttack* made = use.user()->PerformOnceAttack(FindAttackTarget(use.user()), use.info, {.skill = this});
    // The extra card needs an attack that took place and a fighter who owns the card. An intParam
    // of 0 stands for no card.
    if (made && soldier && cfg(intParam) != 0) player()->AddSkillImpactBySkill(cfg(intParam), made->info);
}

namespace {

// ---- By chance

// So many different enemies. Even asking for a target draws.
struct AttackRandomCountSkillImpact : SkillCard {
    bool NeedAttackTarget() override { return true; }
    KorSoldier* FindAttackTarget(KorSoldier* s) override {
        // Each call draws anew, so the enemy named here needn't be among those that OnUseSkill
        // draws later.
        return combat().GetRandomSoldierByCamp(s, s->PosRow(), s->PosCol(), wholeGrid, s->AttackSoldierCamp());
    }
    void OnUseSkill(CardUse& use) override {
        KorSoldier* s = use.user();
        Soldiers targets = combat().GetRandomSoldiersByCamp(s, s->PosRow(), s->PosCol(), wholeGrid,
                                                            s->AttackSoldierCamp(), cfg(countParam));
        // The first target only opens the attack. The hits go to the whole list, the first
        // included, and not to blow.target.
        if (!targets.empty()) attack(s, targets[0], use.info, [&](Blow blow) { hitEach(s, targets, blow.info); });
    }
};

// Chasing arrows, harder on a career that comes in numbers. All are aimed before the first flies.
struct ZhuiJianSkillImpact : SkillCard {
    bool NeedAttackTarget() override { return true; }
    KorSoldier* FindAttackTarget(KorSoldier* user) override {
        Soldiers near = user->around(cfg(rangeParam), SoldierCamp::enemy);
        return near.empty() ? SkillCard::FindAttackTarget(user) : near[0];
    }
    void OnUseSkill(CardUse& use) override {
        KorSoldier* user = use.user();
        Soldiers near = user->around(cfg(rangeParam), SoldierCamp::enemy), arrows = combat().found<KorSoldier*>();
        // Each arrow is drawn from the full list, so one enemy can be hit by several. With nobody
        // in range no arrow is made.
        for (int32_t n = cfg(countParam); n > 0 && !near.empty(); --n) arrows.add(near[random(near.size())]);
        if (arrows.empty()) return;
        // attackInto works even if the user can't act, so the cast action is made first to hold
        // the record.
        attackInto(user, arrows[0], cast(user, use.info).info, [&](Blow blow) {
            for (KorSoldier* s : arrows) {
                auto alike =
                    std::count_if(near.begin(), near.end(), [=](auto* t) { return t->Career() == s->Career(); });
                // The bonus is set afresh before each arrow, since the next may fly at another
                // career. It counts the enemies in range when the card was played, fallen ones
                // too, and leaves out the target itself: 3 alike at an intParam of 20 give 40, a
                // lone one gives 0.
                run(rateParam) = wrapMul(cut(alike - 1), cfg(intParam));
                hit(user, s, blow.info, 100, numbered(ConfigID()));
            }
        });
    }
};

// Called after each strike, so that the next draw can't fall on a corpse and the loop ends when
// nobody is left.
void dropDead(Soldiers& list) {
    list.removeIf([](const KorSoldier* s) { return s->IsDie(); });
}

// The time strike: each hit harder than the one before.
struct ShijianZhiYiSkillImpact : SkillCard {
    bool NeedAttackTarget() override { return true; }
    // The card finds no target when everyone in range is a spirit body.
    KorSoldier* FindAttackTarget(KorSoldier* user) override { return firstIfAnyBody(near(user)); }
    void OnUseSkill(CardUse& use) override {
        KorSoldier* user = use.user();
        Soldiers left = near(user);
        if (left.empty()) return;
        KorActionAttack* made = attack(user, left[0], use.info, [&](Blow blow) {
            // The sums are read again for each hit, so a change made by an earlier hit counts at
            // once. With an intParam of 20 the rates run 100, 120, 140.
            for (int32_t i = 0; i < sum(countParam) && !left.empty(); ++i) {
                hit(user, left[random(left.size())], blow.info, wrapAdd(100, wrapMul(sum(intParam), i)));
                dropDead(left);
            }
        });
        // No attack, no buff: `made` is null when the user can't act.
        if (made) OnAddBuff(user, made->info);
    }

private:
    Soldiers near(const KorSoldier* s) const {
        return combat().GetAttackSoldierCamp(s, s->PosRow(), s->PosCol(), cfg(rangeParam), s->AttackSoldierCamp());
    }
};

// Strikes among the marked, with one more stack each time. Strikes that are left over become cards.
struct LunHuiSkillImpact : SkillCard {
    void OnUseSkill(CardUse& use) override {
        KorSoldier* user = use.user();
        // The marked are gathered once. An enemy leaves the list only by dying, whatever becomes
        // of its mark.
        Soldiers marked = combat().GetHasAnyBuffSolider(user, user->PosRow(), user->PosCol(), wholeGrid,
                                                        user->AttackSoldierCamp(), BuffType::CiKeMark);
        int32_t done = 0;
        auto strike = [&](Blow blow) {
            for (int32_t n = cfg(countParam); n > 0 && !marked.empty(); --n, ++done) {
                // The stack comes before the hit, so even the first strike has one.
                give(user, cfg(buffParam), blow.info, FromNobody);
                hit(user, marked[random(marked.size())], blow.info);
                dropDead(marked);
            }
        };
        KorActionAttack* made = marked.empty() ? nullptr : attack(user, marked[0], use.info, strike);
        // The stacks served only these strikes and are taken off again, in the attack's record if
        // there is one and in the card's otherwise.
        take(user, cfg(buffParam), recordOf(made, use.info), NoAttacker);
        // `done` stays 0 when nobody was marked or the user couldn't act, and then every strike
        // becomes a card. With a countParam of 5 and the last marked enemy dead after 3, two cards
        // are added. Here rangeParam is the id of that card and no range.
        for (; done < cfg(countParam); ++done)
            actor(use)->AddSkillImpactBySkill(cfg(rangeParam), use.info, {KorSkillFlag::xiaohuiByUse});
    }
};

// ---- On the weak

struct AttackWeakSoldierSkillImpact : SkillCard {
    // Beyond the usual test, the fighter needs an enemy within its own AttackRange, for this card
    // looks no farther.
    bool IsLegalAISoldier(KorSoldier* s) override { return s && SkillCard::IsLegalAISoldier(s) && weakest(s); }
    void OnUseSkill(CardUse& use) override {
        use.user()->PerformOnceAttack(weakest(use.user()), use.info, {.skill = this});
    }

private:
    KorSoldier* weakest(KorSoldier* s) const { return combat().FindHpLeastSoldier(s, s->AttackRange, false); }
};

// The spear of judgement executes below a share of HP. Awake, a kill brings MP.
struct ZhiCaiZhiQiangSkillImpact : SkillCard {
    bool NeedAttackTarget() override { return true; }
    void OnUseSkill(CardUse& use) override {
        KorSoldier *user = use.user(), *target = FindAttackTarget(user);
        if (!target) return;
        user->PerformOnceAttack(target, use.info, {.skill = this});
        // The target is kept from before the attack, so its death can be checked afterwards and
        // the MP gain recorded against it.
        if (IsAwake() && target->IsDie()) player()->AddMp(cfg(countParam), use.info.add(target, user).attrs());
    }
    void OnProcessKorDamage(Hurt& h) override {
        KorSoldier* s = h.target;
        // The share itself still counts: with a MaxHp of 1000 and an intParam of 30, a target at
        // 300 HP is executed and one at 301 is not. The products are 64-bit because HP times 100
        // could overflow.
        if (s->HasBuff(BuffType::CanNotZhanSha) || int64_t{s->hp} * 100 > int64_t{cfg(intParam)} * s->MaxHp()) return;
        h.wd.SetFlag(KorDamageFlag::zhansha);
        // Replaces the damage worked out so far with exactly the HP that is left.
        h.wd.hp = s->hp;
    }
};

// Wounds all around. Awake, it comes back after a real kill, and its wounds grow deeper.
struct DemonCutSkillImpact : SkillCard {
    bool IsLegalAISoldier(KorSoldier* s) override {
        // The computer wants an enemy right beside the fighter, though the cut itself reaches as
        // far as rangeParam.
        return s && FindAttackTarget(s) && !s->around(1, SoldierCamp::enemy, true).empty() &&
               SkillCard::IsLegalAISoldier(s);
    }
    void OnUseSkill(CardUse& use) override {
        KorSoldier* user = use.user();
        Soldiers near = user->around(cfg(rangeParam), SoldierCamp::enemy, true);
        if (near.empty()) return;
        combat().SortSoldier(near, user);
        KorActionAttack* made = attack(user, near[0], use.info, [&](Blow blow) { hitAtOnce(user, near, blow.info); });
        // `near` still holds those who fell to the cut. Called creatures don't count as kills.
        if (!IsAwake() || std::none_of(near.begin(), near.end(), [](auto* s) { return s->IsDie() && !s->IsCalled(); }))
            return;
        // rangeParam is also the step by which wounds deepen: an intParam of 10 with a range of 2
        // becomes 12, then 14. The wounds of this play are laid already, so the growth shows from
        // the next one on.
        run(intParam) = wrapAdd(run(intParam), cfg(rangeParam));
        returnToHand(recordOf(made, use.info));
    }
    void OnHitTargetAddBuff(Hurt& h) override {
        KorDamage& wd = h.info.make(h.target, h.attacker);
        // The dead get no wound. `wd` is appended only when there is a buff to show, so a refused
        // one leaves no empty entry.
        KorBuffImpact* bleeding = h.target->IsDie() ? nullptr : wound(h, wd);
        if (!bleeding) return;
        h.info.append(wd);
        // Told after the append, so that whatever answers to the new buff is recorded behind it.
        tellBuffAdded(bleeding, h);
    }
};

// Hits every enemy. From the start its side holds a buff that brings the card back.
struct PoisonKillSkillImpact : SkillCard {
    void OnInit() override {
        // There is no action to record at the start, so the buff goes into a record that isn't
        // kept.
        KorBuffImpact* added = give(side(), cfg(buffParam), combat().noRecord(), NoCreator | NoAttacker);
        // The buff needs to know which card to bring back. If the configuration names another kind
        // of buff, the cast gives null and nothing is linked.
        if (auto* watch = dynamic_cast<PoisonKillBuffImpact*>(added)) watch->skill = this;
    }
    void OnUseSkill(CardUse& use) override {
        KorSoldier* user = use.user();
        Soldiers all = user->around(wholeGrid, SoldierCamp::enemy);
        if (all.empty()) return;
        KorActionAttack* made = attack(user, all[0], use.info, [&](Blow blow) { hitEach(user, all, blow.info); });
        // countParam is the id of a buff here, not a number of things.
        if (IsAwake()) give(user, cfg(countParam), recordOf(made, use.info), After | NoCause);
    }
};

// ---- With several attackers

// Every demon of the side attacks, the most marked enemy if it can.
struct DemonDanceSkillImpact : FreeCard {
    bool CanUseByAI() override { return !side()->select(dances).empty(); }
    void OnUseSkill(CardUse& use) override {
        side()->eachLiving([&](KorSoldier* demon) {
            // Each demon chooses when its own turn comes, so later ones see what the earlier
            // attacks left. A demon without a target makes no cast action.
            if (KorSoldier* target = dances(demon) ? preyOf(demon) : nullptr)
                demon->PerformAttack(target, cast(demon, use.info, target).info, {.skill = this});
        });
    }

private:
    static bool dances(const KorSoldier* s) { return s->IsCareerRace(CareerRace::emo) && s->CanGoTurn(); }
    static KorSoldier* preyOf(KorSoldier* demon) {
        Soldiers marked = demon->around(demon->AttackRange, SoldierCamp::enemy);
        // The sort below reads the mark of everyone in the list without a test, so the unmarked
        // have to go first.
        marked.removeIf([](const KorSoldier* s) { return !s->GetBuffImpact(BuffType::DemonMark); });
        // A demon with that ability, or with nobody marked in range, takes its ordinary target.
        if (marked.empty() || demon->HasAbility(AbilityType::AttackDemonMark)) return demon->FindAttackTarget();
        auto marks = [](const KorSoldier* s) { return s->GetBuffImpact(BuffType::DemonMark)->Overlying(); };
        // The arguments are swapped to put the most marks first: 5 marks come before 2.
        listSort(marked, [=](const KorSoldier* a, const KorSoldier* b) { return order(marks(b), marks(a)); });
        return marked[0];
    }
};

// The card's fighter and all fire demons of the side attack. The computer summons more of them first.
struct HuoYanLuanWuSkillImpact : FreeCard {
    bool CanUseByAI() override {
        const Soldiers& all = side()->soldiers;
        auto ready = [this](KorSoldier* s) {
            return joins(s) && s->CanGoTurn() && s->FindAttackTarget(this, cfg(rangeParam));
        };
        // One fighter who can act and has a target is enough, but the summoning cards have to be
        // gone from the side.
        return std::any_of(all.begin(), all.end(), ready) && side()->FindSkills(SkillType::ZhaoHuanAddSkill).empty();
    }
    void OnUseSkill(CardUse& use) override {
        const Soldiers& all = side()->soldiers;
        // Goes by index and reads the size each time, because attacks can change the side's list
        // while it is walked. Fighters added at the end get their turn too.
        for (int32_t i = 0; i < all.size(); ++i) {
            KorSoldier* s = all[i];
            KorSoldier* target = joins(s) ? s->FindAttackTarget(this, cfg(rangeParam)) : nullptr;
            if (!target || !s->CanGoTurn()) continue;
            // Every damage of the attack is marked as fire before the side is told that fire was
            // used.
            s->PerformOnceAttack(target, use.info,
                                 {.skill = this, .onDamage = [](KorDamage& wd) { wd.nature = SkillNature::fire; }});
            side()->OnSoldierUseNature(s, SkillNature::fire, use.info);
        }
    }

private:
    // Without a fighter of its own the card still works, for then the flag alone decides.
    bool joins(const KorSoldier* s) const { return s == soldier || s->HasSoldierFlag(KorSoldierFlag::yanmo); }
};

// A duel of plain attacks, the faster first. The challenger's buffs last for it; each blow it takes costs a stack.
struct JueDouSkillImpact : SkillCard {
    bool NeedAttackTarget() override { return true; }
    void OnUseSkill(CardUse& use) override {
        KorSoldier *user = use.user(), *rival = FindAttackTarget(user);
        if (!rival) return;
        // Both buffs go into one entry, appended before the first blow.
        KorDamage& armed = use.info.make(user, soldier);
        giveInto(armed, cfg(buffParam), use.info, NoCause);
        if (IsAwake()) giveInto(armed, cfg(countParam), use.info, NoCause);
        use.info.append(armed);

        bool opened = false,
             userFirst = user->GetProperty(PropertyType::Speed) >= rival->GetProperty(PropertyType::Speed);
        // Each side gets one turn, the second with the roles swapped.
        for (bool byUser : {userFirst, !userFirst}) strike(byUser ? user : rival, byUser ? rival : user, use, opened);

        // Blows may have used up both buffs already, and then no closing entry is made.
        if (!user->HasBuff(cfg(buffParam)) && !user->HasBuff(cfg(countParam))) return;
        KorDamage& over = use.info.make(actor(use));
        user->RemoveBuff(cfg(buffParam), 1, over, nullptr, use.info);
        if (IsAwake()) user->RemoveBuff(cfg(countParam), 1, over, nullptr, use.info);
        use.info.append(over);
    }

private:
    void strike(KorSoldier* by, KorSoldier* target, CardUse& use, bool& opened) {
        // Tested at the start of each turn, so a rival who was felled or stunned by the first turn
        // doesn't strike back.
        if (!by->CanGoTurn() || !by->CanAttack() || !target->CanBeAttack() || !by->CanAttackTargetSoldier(target))
            return;
        for (int32_t n = by->GetAttackCount(); n > 0 && !combat().guard.stopped; --n) {
            // The first blow shows the card.
            auto* shown = std::exchange(opened, true) ? nullptr : &use.info.prepare<KorActionAttack>(by, target, this);
            KorActionAttack* made = by->PerformOnceAttack(target, use.info, {.action = shown});
            // Only blows that the challenger takes cost a stack, and only while it has one. The
            // loss is written into the record of that blow.
            if (!made || target != use.user() || !target->HasBuff(cfg(buffParam))) continue;
            KorDamage& wd = made->info.make(actor(use));
            target->RemoveBuff(cfg(buffParam), 1, wd, nullptr, made->info);
            made->info.append(wd);
        }
    }
};

}  // namespace

void addSpecialAttackCards(Registry& r) {
    r.add<YinBaoSkillImpact>(SkillType::YinBao);
    r.add<AttackRandomCountSkillImpact>(SkillType::AttackRandomCount);
    r.add<ZhuiJianSkillImpact>(SkillType::ZhuiJian);
    r.add<ShijianZhiYiSkillImpact>(SkillType::ShijianZhiYi);
    r.add<LunHuiSkillImpact>(SkillType::LunHui);
    r.add<AttackWeakSoldierSkillImpact>(SkillType::AttackWeakSoldier);
    r.add<ZhiCaiZhiQiangSkillImpact>(SkillType::ZhiCaiZhiQiang);
    r.add<DemonCutSkillImpact>(SkillType::DemonCut);
    r.add<PoisonKillSkillImpact>(SkillType::PoisonKill);
    r.add<DemonDanceSkillImpact>(SkillType::DemonDance);
    // Of the cards added here, this one alone gets a flag for being awake.
    r.add<FlaggedWhenAwake<HuoYanLuanWuSkillImpact, KorSkillFlag::topskill>>(SkillType::HuoYanLuanWu);
    r.add<JueDouSkillImpact>(SkillType::JueDou);
}

}  // namespace Korvane
