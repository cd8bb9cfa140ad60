// Cards whose one attack hits all in an area: around the user or the target, a fan, a cross, a column, the whole grid.
#include "battle/effects/cards/skill_card.h"
#include "battle/engine/shared_rules.h"

namespace Korvane {
namespace {

// ---- Around the user

// In the archers' realm everyone of the card's career plays it.
struct AreaAttackSkillImpact : FreeCard {
    // One fighter's play of the card. In the realm it runs once for each of them, so it must work
    // from the attacker it is given and not from the card's own fighter.
    virtual void OnSkillUse(KorSoldier* attacker, KorRoundInfo& info) = 0;

    bool NeedAttackTarget() override { return true; }
    // In the realm the parameters are not looked at, since OnUseSkill picks the users itself.
    bool IsLegalUseParam(const KorSkillUseParam& param, std::optional<UseSkillFailedType>& tips) override {
        return hasArchersRealm() || FreeCard::IsLegalUseParam(param, tips);
    }
    // The AI holds the card back while any findable fighter of its career is charging, under
    // either of the two charging buffs.
    bool CanUseByAI() override {
        auto charging = [this](const KorSoldier* s) {
            return s->CanFind() && s->Career() == skillData->needCareer &&
                   (s->HasBuff(BuffType::XuLi) || s->HasBuff(BuffType::XuLiBuff));
        };
        return side()->select(charging).empty();
    }
    void OnUseSkill(CardUse& use) override {
        // Outside the realm only the chosen user plays, and without a user nothing happens.
        if (!hasArchersRealm()) return use.user() ? OnSkillUse(use.user(), use.info) : void();
        Soldiers all = side()->FindSoldierByCareer(skillData->needCareer);
        for (KorSoldier* s : all)
            if (s->CanUseSkill()) OnSkillUse(s, s == all[0] ? use.info : furtherRecord(use, s));
    }
};

// Awake, harder on clones and summons.
struct AttackSelfRangeSkillImpact : AreaAttackSkillImpact {
    KorSoldier* FindAttackTarget(KorSoldier* user) override { return firstIfAnyBody(near(user)); }
    void OnSkillUse(KorSoldier* attacker, KorRoundInfo& info) override {
        Soldiers targets = near(attacker);
        // The cast is recorded before the list is checked, so a play that reaches nobody still
        // leaves its action behind.
        KorActionAttack& action = cast(attacker, info);
        if (targets.empty()) return;
        // The blow goes into the action opened by the cast. The first target only stands for the
        // attack; the loop hits them all, and summons take more: a blow rate of 100 with a
        // countParam of 50 gives 150.
        attackInto(attacker, targets[0], action.info, [&](Blow blow) {
            for (KorSoldier* s : targets)
                hit(attacker, s, blow.info, wrapAdd(blow.rate, IsAwake() && s->IsCalled() ? cfg(countParam) : 0));
        });
    }

private:
    Soldiers near(const KorSoldier* s) const { return s->around(cfg(rangeParam), SoldierCamp::enemy, true); }
};

// A fan of stars.
struct HaoHanXingChenSkillImpact : AreaAttackSkillImpact {
    // Only the list filled by the search matters here; the direction it answers is dropped.
    KorSoldier* FindAttackTarget(KorSoldier* user) override {
        Soldiers seen = combat().found<KorSoldier*>();
        fullestFan(user, seen);
        return firstIfAnyBody(seen);
    }
    void OnSkillUse(KorSoldier* attacker, KorRoundInfo& info) override {
        Soldiers seen = combat().found<KorSoldier*>();
        // Here it is the other way round: only the direction is kept, and the targets are looked
        // up again below with another last argument. So seen must not be used as the list to hit.
        int32_t dir = fullestFan(attacker, seen);
        Soldiers targets = combat().FindSoldierByShanXing(attacker, attacker->PosRow(), attacker->PosCol(),
                                                          attacker->AttackSoldierCamp(), dir, wholeGrid, true);
        if (targets.empty()) return;
        // The turn comes after the check for targets, so a fighter with nobody to hit keeps his
        // direction.
        attacker->SetDir(dir);
        attack(attacker, targets[0], info, [&](Blow blow) {
            for (KorSoldier* s : targets) {
                hit(attacker, s, blow.info);
                // Each target gets the buff right after its own hit. It is given in the attacker's
                // name, since in the realm he need not be the card's own fighter.
                giveFor(attacker, s, cfg(buffParam), blow.info, After | NoCause);
            }
        });
    }

private:
    // Answers the direction whose fan holds the most targets, and fills seen with those it found.
    int32_t fullestFan(const KorSoldier* s, Soldiers& seen) const {
        return combat().FindMostSoldierByShanXing(s, s->PosRow(), s->PosCol(), s->AttackSoldierCamp(), seen, wholeGrid,
                                                  false);
    }
};

// ---- Around the target

struct AttackRangeSkillImpact : MageCard {
    bool AttackOnce(KorSoldier* attacker, int32_t, CardUse& use) override {
        KorSoldier* target = FindAttackTarget(attacker);
        if (!target) return false;
        // The area is centred on the target and gathered before the attack, so whoever stands
        // there at the start is hit. The target has no hit of its own beside this list.
        Soldiers area = combat().GetSoldierCamp(attacker, target->PosRow(), target->PosCol(), cfg(rangeParam),
                                                attacker->AttackSoldierCamp(), true);
        attack(attacker, target, use.info, [&](Blow blow) { hitEach(attacker, area, blow.info); });
        return true;
    }
    // There is no chance to pass: each survivor gets the buff, and the result is reported together
    // with the hit.
    void OnHitTargetAddBuff(Hurt& h) override {
        if (!h.target->IsDie()) tellBuffAdded(giveFor(h.attacker, h.target, cfg(buffParam), h.info, NoCause), h);
    }
};

// A cross.
struct ShiZiAttackSkillImpact : MageCard {
    bool AttackOnce(KorSoldier* attacker, int32_t, CardUse& use) override {
        KorSoldier* target = FindAttackTarget(attacker);
        if (!target) return false;
        // The cross is fixed before the attack begins. Unlike the area card above, its hits are
        // dealt by hitAtOnce.
        Soldiers cross = combat().FindSoldierByShiZi(attacker, target, attacker->AttackSoldierCamp(), cfg(rangeParam));
        attack(attacker, target, use.info, [&](Blow blow) { hitAtOnce(attacker, cross, blow.info); });
        return true;
    }
};

// A wall of fire in the target's column.
struct AttackLineRowSkillImpact : MageCard {
    // No target is demanded to play the card, yet AttackOnce still looks for one, because its
    // column is where the wall goes.
    bool NeedAttackTarget() override { return false; }
    bool AttackOnce(KorSoldier* attacker, int32_t, CardUse& use) override {
        KorSoldier* target = FindAttackTarget(attacker);
        if (!target) return false;
        // The column is read before the fire is laid, so the list holds those who stood there when
        // the card was played.
        Soldiers column = combat().GetSoldiersByLineRow(attacker, target->PosCol(), SoldierCamp::enemy);
        // Cells with a yinbaobomb keep their ground; all others in the column burn in the
        // attacker's name.
        for (KorMapGird* cell : combat().GetMapGridByLineRow(target->PosCol()))
            if (cell->bombGridType != KorMapBombGirdType::yinbaobomb)
                combat().SetMapGrid(cell, KorMapGirdType::fire, attacker, use.info, cfg(countParam));
        if (!column.empty())
            attack(attacker, target, use.info, [&](Blow blow) { hitAtOnce(attacker, column, blow.info); });
        // The wall alone counts as success: it stays even when there was nobody in the column to
        // hit.
        return true;
    }
};

// Ice that splits in two at each one it hits, and puts out the fires it flies over. Its hits are numbered by
// generation.
struct AttackTanSheSkillImpact : MageCard {
    // Only the nearest is considered. If that one is warded the card has no target, even with an
    // unwarded enemy farther off.
    KorSoldier* FindAttackTarget(KorSoldier* user) override {
        KorSoldier* near = combat().nearestAttackable(user, user->AttackRange, user->AttackSoldierCamp());
        return near && !isWarded(*near) ? near : nullptr;
    }
    void OnHitTargetAddBuff(Hurt& h) override {
        if (!h.target->IsDie()) OnAddBuff(h.target, h.info);
    }
    bool AttackOnce(KorSoldier* attacker, int32_t count, CardUse& use) override {
        KorSoldier* first = attacker->FindAttackTarget(this);
        if (!first) return false;
        attack(attacker, first, use.info, [&](Blow blow) { bounce(attacker, first, blow); }, {.count = count});
        return true;
    }

private:
    struct Splinter {
        KorSoldier* at;
        int32_t generation;
    };

    // Works through the queue breadth first, so all splinters of one generation fly before the
    // next. With a countParam sum of 3 and enough neighbours the first target splits into two of
    // generation 2, and the earlier of them sends one of generation 3: four hits in all.
    void bounce(KorSoldier* by, KorSoldier* first, const Blow& blow) {
        List<Splinter> queue = combat().found<Splinter>();
        // Only this first hit gets the bonus rate; splinters fly at 100. It is not taken off the
        // count below.
        fly(by, by, queue.add({first, 1}), wrapAdd(100, cfg(probabilityParam)), cast(by, blow.info, blow.target));
        int32_t left = sum(countParam);
        for (int32_t next = 0; next < queue.size() && left > 0; ++next) {
            // Copied out of the queue, so that the adds in the inner loop cannot disturb them.
            auto [from, generation] = queue[next];
            // The team is that of the one just hit, which means the attacker's enemies. The list
            // is made afresh each time, so a fighter hit before can be hit again by a later
            // splinter.
            Soldiers near = from->around(sum(rangeParam), SoldierCamp::team);
            for (int32_t halves = 2; halves > 0 && left > 0 && !near.empty();) {
                KorSoldier* to = drawFrom(near);
                // Drawing takes a fighter out of the list, so the loop ends. The one the ice
                // splits from may be drawn too, and costs neither a half nor a splinter.
                if (to == from) continue;
                fly(by, from, queue.add({to, generation + 1}), 100, cast(by, blow.info, to));
                --halves, --left;
            }
        }
    }
    // One flight: number the action, deal the hit, then put out the fires between the two
    // fighters. For the first flight both the thrower and the start are the attacker.
    void fly(KorSoldier* by, const KorSoldier* from, Splinter to, int32_t rate, KorActionAttack& action) {
        action.effectID = to.generation;
        hit(by, to.at, action.info, rate, [=](KorDamage& wd) {
            wd.helpParam2 = to.generation;
            wd.nature = SkillNature::ice;
        });
        for (KorMapGird* cell : combat().GetMapGirdByTwoSoldier(from->PosRow(), from->PosCol(), to.at->PosRow(),
                                                                to.at->PosCol(), GetDir(from, to.at)))
            if (cell->gridType == KorMapGirdType::fire && cell->bombGridType != KorMapBombGirdType::yinbaobomb)
                combat().SetMapGrid(cell, KorMapGirdType::none, nullptr, action.info);
    }
};

// ---- The whole grid

struct WholeGridCard : MageCard {
    // Called for each cell of the grid at each blow, before the hits of that blow.
    virtual void changeGround(KorMapGird* cell, KorSoldier* creater, KorBaseInfo& info) = 0;
    // Called once, after all attacks of an awakened card, whether or not they found anybody.
    virtual void afterAwakened(KorSoldier* by, KorBaseInfo& info) = 0;

    // A target is asked for only while the fighter has no current one that can be found.
    bool NeedAttackTarget() override {
        return !soldier || !soldier->curTargerSoldier || !soldier->curTargerSoldier->CanFind();
    }
    KorSoldier* FindAttackTarget(KorSoldier* user) override { return firstIfAnyBody(everybody(user)); }
    void OnHitTargetAddBuff(Hurt& h) override {
        if (!h.target->IsDie() && IsProbability()) OnAddBuff(h.target, h.info);
    }
    bool AttackOnce(KorSoldier* attacker, int32_t count, CardUse& use) override {
        Soldiers targets = everybody(attacker);
        if (targets.empty()) return false;
        // The ground changes first and the hits follow. With no targets this is never reached, so
        // the terrain stays as it was.
        auto fall = [&](Blow blow) {
            for (KorMapGird* cell : combat().GetMapGirds()) changeGround(cell, actor(use), blow.info);
            hitEach(attacker, targets, blow.info);
        };
        attack(attacker, targets[0], use.info, fall, {.count = count});
        return true;
    }
    void OnUseSkill(CardUse& use) override {
        MageCard::OnUseSkill(use);
        if (IsAwake()) afterAwakened(actor(use), use.info);
    }

private:
    // Sorting here gives FindAttackTarget and AttackOnce the same first target.
    Soldiers everybody(KorSoldier* s) const {
        Soldiers all = s->around(wholeGrid, s->AttackSoldierCamp(), true);
        combat().SortSoldier(all, s);
        return all;
    }
};

// A rain of fire. Awake, its fighter's waiting cards come a round sooner.
struct AttackMapSkillImpact : WholeGridCard {
    void changeGround(KorMapGird* cell, KorSoldier* creater, KorBaseInfo& info) override {
        // Each cell is tested by itself, so the number of fires differs from blow to blow.
        if (IsProbabilityParam(cfg(countParam)))
            combat().SetMapGrid(cell, KorMapGirdType::fire, creater, info, cfg(intParam));
    }
    void afterAwakened(KorSoldier* by, KorBaseInfo&) override {
        // A card due in round 5 is due in round 4 afterwards. Cards in hand are skipped, and this
        // card itself moves up only with a rangeParam above 0.
        for (KorSkillImpact* card : by->skillImps)
            if ((card != this || cfg(rangeParam) > 0) && !inHand(card)) --card->useRound;
    }
};

// Frost from the sky clears all terrain. Awake, it takes good buffs off every enemy.
struct TianJiangBingShuangSkillImpact : WholeGridCard {
    // Takes every cell it is given, with no chance to pass and no exception for bombs.
    void changeGround(KorMapGird* cell, KorSoldier* creater, KorBaseInfo& info) override {
        combat().SetMapGrid(cell, KorMapGirdType::none, creater, info);
    }
    void afterAwakened(KorSoldier* by, KorBaseInfo& info) override {
        // Reaches all findable enemies, hit or not. A countParam of 0 still takes one buff.
        for (KorSoldier* s : side()->enemy()->findable())
            combat().ClearPositiveBuff(by, s, info, std::max(1, cfg(countParam)), this);
    }
};

// Its hits are only shown as thunder: they have been dealt by then.
struct GammaSkillImpact : SkillCard {
    void OnUseSkill(CardUse& use) override {
        KorSoldier* user = use.user();
        Soldiers enemies = user->around(wholeGrid, SoldierCamp::enemy, true);
        if (enemies.empty()) return;
        combat().SortSoldier(enemies, user);
        attack(user, enemies[0], use.info, [&](Blow blow) {
            for (KorSoldier* s : enemies) {
                // The reference matters: the marks must reach the record itself. Set in a hook
                // before the hit, the magic flag could have a say in how the damage is worked out.
                KorDamage& wd = hit(user, s, blow.info);
                wd.SetFlag(KorDamageFlag::magic);
                wd.nature = SkillNature::thunder;
            }
        });
    }
};

}  // namespace

// Ties each card to its skill type. The classes cannot be named outside this file, so a card
// without an entry here cannot be made.
void addAreaCards(Registry& r) {
    r.add<AttackSelfRangeSkillImpact>(SkillType::AttackSelfRange);
    r.add<HaoHanXingChenSkillImpact>(SkillType::HaoHanXingChen);
    r.add<AttackRangeSkillImpact>(SkillType::AttackRange);
    r.add<ShiZiAttackSkillImpact>(SkillType::ShiZiAttack);
    r.add<AttackLineRowSkillImpact>(SkillType::AttackLineRow);
    r.add<AttackTanSheSkillImpact>(SkillType::AttackTanShe);
    r.add<AttackMapSkillImpact>(SkillType::AttackMap);
    r.add<TianJiangBingShuangSkillImpact>(SkillType::TianJiangBingShuang);
    r.add<GammaSkillImpact>(SkillType::Gamma);
}

}  // namespace Korvane
