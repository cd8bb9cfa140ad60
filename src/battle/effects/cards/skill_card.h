// The words that cards are written in, beside those of all effects.
#pragma once
#include <algorithm>

#include "battle/engine/combat.h"
#include "battle/engine/rules.h"

namespace Korvane {

inline constexpr int32_t wholeGrid = 99;  // as a range

// What a card's own way to hurt is handed by the attack.
struct Blow {
    KorSoldier* target;  // or who stepped in for it
    KorBaseInfo& info;
    int32_t rate;  // percent, after the attacker's effects
};

class SkillCard : public KorSkillImpact {
protected:
    // ---- Attacks. `hurt(Blow)` says whom they hit, and how.

    // As a new action of the record. Null when the attacker can't act.
    template <class Body>
    KorActionAttack* attack(KorSoldier* by, KorSoldier* target, KorBaseInfo& info, Body hurt, AttackOrder order = {}) {
        order.skill = this, order.hurt = handleOf(hurt);
        return by->PerformOnceAttack(target, info, order);
    }
    // Into the record of an action that stands already, whether the attacker can act or not.
    template <class Body> void attackInto(KorSoldier* by, KorSoldier* target, KorBaseInfo& info, Body hurt) {
        by->PerformAttack(target, info, {.skill = this, .hurt = handleOf(hurt)});
    }
    KorDamage& hit(KorSoldier* by, KorSoldier* target, KorBaseInfo& info, int32_t rate = 100, DamageAction mark = {});
    // One by one, or at once: then no critical hit counts as the attack's.
    void hitEach(KorSoldier* by, const Soldiers& targets, KorBaseInfo& info);
    void hitAtOnce(KorSoldier* by, const Soldiers& targets, KorBaseInfo& info);
    // Tells the host which line, pass or rebound a hit belongs to.
    static DamageAction numbered(int32_t n) {
        return [n](KorDamage& wd) { wd.helpParam2 = n; };
    }
    // A hit leaves the card's wound, which bleeds as much as the heaviest. It is recorded in `wd`.
    KorBuffImpact* wound(Hurt& h, KorDamage& wd);
    void tellBuffAdded(KorBuffImpact* buff, Hurt& h) { (soldier ? soldier : h.attacker)->HitTargetOnAddBuff(buff, h); }

    // ---- What the side grants

    bool mageAttacksAgain(KorSoldier* user);  // draws, if the side has the surge of magic
    bool hasArchersRealm() const { return side()->HasBuff(BuffType::SheShouLingYu); }
    bool isVolley() const { return skillData->needCareer == CareerRace::gongjianshou && hasArchersRealm(); }
    // In a volley the other archers shoot too, each in a record of its own.
    void otherArchers(CardUse& use, Func<void(KorSoldier*, KorRoundInfo&)> shoot);
    const KorBuffImpact* magicWall() const;  // null unless the card is magic and rebounds from it

    // ---- Records

    // An action that shows the card being cast.
    KorActionAttack& cast(KorSoldier* by, KorBaseInfo& info, KorSoldier* target = nullptr) {
        return info.act<KorActionAttack>(by, target, this);
    }
    KorRoundInfo& furtherRecord(CardUse& use, KorSoldier* rounder) {
        return *use.rounds.add(&combat().newRound(rounder, KorRoundInfoType::useSkill));
    }

    // ---- The card itself

    const KorBuffData* buffData() const { return combat().host.GetBuff(cfg(buffParam)); }
    bool givesBuff(BuffType type) const { return buffData() && buffData()->buffType == type; }
    bool inHand(KorSkillImpact* card) const { return player()->skillImps.has(card); }
    void returnToHand(KorBaseInfo& info);  // as if it had never been played
    // One round less before the first play for every `perRound` heads, down to the intParam.
    void shortenFirstWait(int32_t heads, int32_t perRound);
    int32_t headsOf(CareerRace career) const;  // in the side, dead ones too
    int32_t comrades() const { return soldier ? headsOf(soldier->Career()) : 0; }

    // ---- Choices

    // The first of a list, unless all in it are spirit bodies.
    static KorSoldier* firstIfAnyBody(const Soldiers& list);
    // Who stands on the fullest line from a fighter, the nearest first.
    Soldiers fullestLine(KorSoldier* from, bool orItsTarget) const;
    Soldiers usersFrom(const Soldiers* given);  // a list of its own; without one they are looked for
    KorSkillUseParam playAt(KorSoldier* user, int32_t pos) const;
    static std::optional<KorSkillUseParam> playOn(KorSoldier* user);  // none for nobody

private:
    template <class Body> static HurtHandle handleOf(Body& hurt) {
        return [&hurt](KorSoldier* s, KorSkillImpact*, KorBaseInfo& info, int32_t rate) { hurt(Blow{s, info, rate}); };
    }
};

// For cards that can do without a user.
template <CardNeeds needed> struct CardOf : SkillCard {
    CardNeeds needs() const override { return needed; }
};
using ActorCard = CardOf<CardNeeds::actor>;
using FreeCard = CardOf<CardNeeds::nobody>;

// Awake, the card is drawn first, or dealt or played at the start.
template <class Card, KorSkillFlag flag> struct FlaggedWhenAwake : Card {
    void OnInit() override {
        Card::OnInit();
        if (this->IsAwake()) this->SetFlag(flag);
    }
};

// An attack that the side may let a mage make once more.
struct MageCard : SkillCard {
    virtual bool AttackOnce(KorSoldier* attacker, int32_t count, CardUse& use) = 0;  // false: nobody to attack

    bool NeedAttackTarget() override { return true; }
    void OnUseSkill(CardUse& use) override {
        if (AttackOnce(use.user(), 1, use) && mageAttacksAgain(use.user())) AttackOnce(use.user(), 2, use);
    }
};

}  // namespace Korvane
