// Cards that heal and cleanse.
#include "battle/effects/cards/skill_card.h"

namespace Korvane {
namespace {

// Each amount in this group that comes from a fighter's attack goes through here, ShengYu's magic
// damage too, so all of them follow PhysicalAttack.
int32_t shareOfAttack(KorSoldier* s, int32_t rate) {
    return percent(s->GetProperty(PropertyType::PhysicalAttack), rate);
}

// Negative buffs go, HP comes.
struct RestoringCard : SkillCard {
    // Cleansing comes first. The healer's attack is read only after it, so a healer that treats
    // itself gets its share of the attack it has once the negative buffs are off.
    void restore(KorSoldier* s, KorSoldier* healer, KorBaseInfo& info) {
        KorDamage& wd = info.make(s, healer);
        s->RemoveBuff(BuffClass::state_negative, wd, this, info);
        // hp in a KorDamage is a loss, so healing is written as a negative number: a share of 300
        // becomes -300. A plus sign here would turn the cure into a wound.
        wd.hp = wrapSub(0, shareOfAttack(healer, sum(rateParam)));
        s->OnRecovery(wd, info, {.skill = this});
    }
};

// For the whole side.
struct AddTeamHpSkillImpact : RestoringCard {
    void OnUseSkill(CardUse& use) override {
        // The cast's own record takes everything that follows, so the healing of the whole side
        // hangs under one cast.
        KorBaseInfo& info = cast(use.user(), use.info).info;
        for (KorSoldier* s : use.user()->around(wholeGrid, SoldierCamp::team, true)) {
            restore(s, use.user(), info);
            // The buff comes after the cleansing of the same fighter, so restore can't strip it
            // again.
            OnAddBuff(s, info);
        }
    }
};

// Faith: for the user. Its buff goes to the card's own fighter.
struct XinYangSkillImpact : RestoringCard {
    bool IsLegalAISoldier(KorSoldier* s) override {
        // A null fighter passes this half, and the base check decides about it. Full HP rules a
        // fighter out: 100 of 100 is refused, 99 of 100 is not.
        return RestoringCard::IsLegalAISoldier(s) && !(s && s->hp >= s->MaxHp());
    }
    void OnUseSkill(CardUse& use) override {
        restore(use.user(), use.user(), use.info);
        OnAddBuff(soldier, use.info);
    }
};

// Heals the side and swallows the enemy's clones and summons. Awake, it then comes as it did the first time.
struct EternalLightSkillImpact : SkillCard {
    // The steps build on each other: the own side is healed, the prey is picked, the prey is
    // devoured, and only then is the card's round mark reset.
    void OnUseSkill(CardUse& use) override {
        KorSoldier* user = use.user();
        user->side()->eachLiving([&](KorSoldier* s) {
            if (s->CanFind())
                heal(s, shareOfAttack(user, cfg(rateParam)), use.info, [&](KorDamage& wd) {
                    // The record names the user as attacker before it goes into AddBuff, so the
                    // buff is added with its source already filled in.
                    wd.attacker = user;
                    s->AddBuff(user, cfg(buffParam), 1, &wd, nullptr, use.info);
                });
        });
        // The prey is gathered into its own list first, so devouring one doesn't disturb the
        // search for the others. A called fighter that can't be found is still taken if it has
        // Wind.
        Soldiers prey = user->side()->enemy()->select(
            [](const KorSoldier* s) { return s->IsCalled() && (s->CanFind() || s->HasBuff(BuffType::Wind)); });
        for (KorSoldier* s : prey) devour(s, use.info);
        // Both conditions count: without any prey even an awake card keeps its round mark.
        if (IsAwake() && !prey.empty()) useRound = neverUsed;
    }
};

// Holy ground heals friends and hurts enemies. Awake, more so those below half their HP.
struct ShengYuSkillImpact : SkillCard {
    void OnUseSkill(CardUse& use) override {
        KorSoldier* user = use.user();
        Soldiers near = user->around(cfg(rangeParam), SoldierCamp::all, true);
        // Leaves before the cast is made, so a use with nobody in range writes no cast record.
        if (near.empty()) return;
        KorBaseInfo& info = cast(user, use.info).info;
        for (KorSoldier* s : near) {
            // The two rates are added before the share is taken. With 100 and an extra of 50, an
            // awake card takes a share at 150 from a fighter at 4999, but at 100 from one at
            // exactly 5000. The HP is read when that fighter's turn comes.
            auto amount = [&](ParamType rate, ParamType more) {
                return shareOfAttack(user, wrapAdd(cfg(rate), IsAwake() && s->HpPercent() < 5000 ? cfg(more) : 0));
            };
            KorDamage& wd = info.make(s, user);
            if (user->IsCamp(s, SoldierCamp::team)) {
                wd.hp = wrapSub(0, amount(intParam, probabilityParam));
                s->OnRecovery(wd, info);
            } else {
                // A hit costs at least 1, even if the share comes to nothing. The healing branch
                // above has no such floor.
                wd.hp = std::max(1, amount(rateParam, countParam));
                wd.SetFlag(KorDamageFlag::magic);
                s->OnDamage(wd, info);
            }
        }
    }
};

// A wave that goes on from friend to weakest friend.
struct ZhiLiaoBoSkillImpact : SkillCard {
    // One fighter in need is enough. DelayDamage counts as need even at full HP.
    bool CanUseByAI() override {
        auto inNeed = [](KorSoldier* s) {
            return s->CanFind() && (s->hp < s->MaxHp() || s->HasBuff(BuffType::DelayDamage));
        };
        return std::any_of(side()->soldiers.begin(), side()->soldiers.end(), inNeed);
    }
    bool NeedAttackTarget() override { return true; }
    // Takes the first of the fighters in range. Null means nobody is there, and OnUseSkill then
    // ends before it makes a cast.
    KorSoldier* FindAttackTarget(KorSoldier* s) override {
        Soldiers near = combat().GetAttackSoldierCamp(s, s->PosRow(), s->PosCol(), sum(rangeParam), SoldierCamp::team,
                                                      KorSortType::normal, true);
        return near.empty() ? nullptr : near[0];
    }
    void OnUseSkill(CardUse& use) override {
        KorSoldier *healer = use.user(), *s = FindAttackTarget(healer);
        if (!s) return;
        KorBaseInfo& info = cast(healer, use.info).info;
        // The share is taken once, from the healer. Later steps only multiply it, so the attack of
        // the friends on the way plays no part.
        int32_t amount = shareOfAttack(healer, cfg(rateParam));
        // The factor applies before the first heal already. With a share of 50 and an intParam of
        // 200 the heals are 100, 200, 400. The loop ends at the step limit or as soon as no next
        // friend is found.
        for (int32_t step = 1; s && step <= sum(countParam); ++step) {
            amount = wrapMul(amount, cfg(intParam) / 100);  // whole times only: below 100 nothing is left
            heal(s, amount, info, [=](KorDamage& wd) { wd.attacker = healer, wd.helpParam = step; });
            // The search starts from the friend just healed, not from the healer, so the wave can
            // travel beyond the healer's own range.
            s = combat().FindReallyHpLeastSoldier(s, SoldierCamp::team, sum(rangeParam), true);
        }
    }
};

// Takes the bad buffs off a friend or the good ones off an enemy. An enemy wind is swallowed.
struct TeamSkillJingHuaSkillImpact : SkillCard {
    // A hook for derived cards. It runs after the buffs are off and before the record is appended,
    // so whatever it writes into the record goes out with it.
    virtual void afterCleansingFriend(KorDamage&, KorBaseInfo&) {}

    bool IsLegalAISoldier(KorSoldier* s) override {
        // An enemy wind is fair game even with nothing to strip and even if it is LingTi. Anybody
        // else needs a buff of the class this card takes from its side, and must not be LingTi.
        return s && ((!isFriend(s) && isWind(s)) || (hasSomething(s) && !s->IsLingTi()));
    }
    std::optional<KorSkillUseParam> OnAiChooseTarget(Soldiers* given) override {
        KorSoldier* target = choose(usersFrom(given));
        if (!target) return {};
        return playAt(target, target->MapPos());
    }
    void OnUseSkill(CardUse& use) override {
        // The user of this card is the one it is played on, so it may well be an enemy.
        KorSoldier* s = use.user();
        KorDamage& wd = use.info.make(s);
        // IsClone and PingFan are taken out of the list beforehand and so stay on the fighter. The
        // rest is removed from the end of the list to its start.
        List<KorBuffImpact*> buffs = s->GetClassBuffs(stripped(s));
        buffs.removeIf(
            [](auto* b) { return b->buffType() == BuffType::IsClone || b->buffType() == BuffType::PingFan; });
        buffs.reverse();
        for (const KorBuffImpact* b : buffs)
            if (b->Overlying() > 0) s->RemoveBuff(b->BuffID(), -1, wd, this, use.info);
        if (isFriend(s)) afterCleansingFriend(wd, use.info);
        // For a friend, or an enemy without wind, the work ends here and the record is appended.
        // An enemy wind's record goes into OnDamage instead.
        if (isFriend(s) || !isWind(s)) return use.info.append(wd);
        // The damage is the full HP of the card's own fighter. A card without a fighter uses the
        // wind's current HP, just as much as it has left.
        wd.hp = soldier ? soldier->MaxHp() : s->hp;
        wd.SetFlag(KorDamageFlag2::tunshi);
        s->OnDamage(wd, use.info);
    }

private:
    static bool isWind(const KorSoldier* s) { return s->HasBuff(BuffType::Wind); }
    bool isFriend(const KorSoldier* s) const { return s->side() == side(); }
    // The legality check, the choice and the removal all ask here, so they agree on what counts as
    // something to take off.
    BuffClass stripped(const KorSoldier* s) const { return isFriend(s) ? BuffClass::state_negative : BuffClass::state; }
    bool hasSomething(const KorSoldier* s) const { return s->HasBuff(stripped(s)); }

    // A wind; else the strongest from the last that has something on. If that is the very last, the first of all.
    KorSoldier* choose(const Soldiers& users) const {
        // Every fighter that has something on empties the list before joining it. Of A, B, C, D
        // with only B affected, B, C and D are left, and the strongest of them is chosen. If
        // nobody is affected, all stay in. A wind ends the search at once.
        Soldiers kept = combat().found<KorSoldier*>();
        for (KorSoldier* s : users) {
            if (isWind(s)) return s;
            if (hasSomething(s)) kept.clear();
            kept.add(s);
        }
        if (kept.size() == 1) return users[0];
        return GetBestSoldierByProperty(kept, PropertyType::PhysicalAttack, true, {.includeChunCui = true});
    }
};

// A fighter's own leaves a friend a buff.
struct JingHuaSkillImpact : TeamSkillJingHuaSkillImpact {
    void afterCleansingFriend(KorDamage& wd, KorBaseInfo& info) override {
        // The buff goes into the cleansing's own record, which the base card appends right
        // afterwards.
        giveInto(wd, cfg(buffParam), info, NoCreator);
    }
};

}  // namespace

// The classes above are local to this file, so the registry reaches them only through this
// function. RestoringCard is just a base and gets no entry.
void addHealingCards(Registry& r) {
    r.add<AddTeamHpSkillImpact>(SkillType::AddTeamHp);
    r.add<XinYangSkillImpact>(SkillType::XinYang);
    r.add<EternalLightSkillImpact>(SkillType::EternalLight);
    r.add<ShengYuSkillImpact>(SkillType::ShengYu);
    r.add<ZhiLiaoBoSkillImpact>(SkillType::ZhiLiaoBo);
    r.add<TeamSkillJingHuaSkillImpact>(SkillType::TeamSkillJingHua);
    r.add<JingHuaSkillImpact>(SkillType::JingHua);
}

}  // namespace Korvane
