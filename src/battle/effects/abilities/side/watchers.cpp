// Abilities that watch the whole battle: who moves, who gets a status, who plays a card, who summons.
#include "battle/effects/abilities/rounds/every_few_rounds.h"

namespace Korvane {
namespace {

// Supplies: heals an ally that sets out from near it, and itself.
struct BuJiAbilityImpact : PassiveAbility {
    void actionSoldierMove(Move& m) override {
        if (m.soldier == soldier || !isAlly(m.soldier) || distanceTo(m.oldpos) > cfg(rangeParam)) return;
        if (!active() || !soldier->CanGoTurn()) return;
        int32_t amount = ofAttack(cfg(rateParam));
        for (KorSoldier* s : {m.soldier, soldier}) heal(s, amount, m.info);
        fired();
    }
};

// Gains when the enemy summons, and may answer with a curse.
struct SpellAbilityImpact : PassiveAbility {
    void actionSoldierEnterBattle(Spawn& spawn) override {
        if (!isEnemy(spawn.creater) || !active()) return;
        give(soldier, cfg(buffParam), spawn.info, NoAttacker | NoCause);
        if (auto* eyun = soldier->GetAbilityImpact<TurnAddBuffRandomAbilityImpact>(); eyun && IsProbability())
            eyun->DoEffect(spawn.info);
    }
};

// ---- Statuses

// Gains when an enemy freezes.
struct IceHeartAbilityImpact : PassiveAbility {
    void actionSoldierAddBuff(BuffChange& c) override {
        if (c.isAdd && c.buff->buffType() == BuffType::BingDong && isEnemy(c.soldier) && active())
            give(soldier, cfg(buffParam), c.info, Nameless);
    }
};

struct StatusWatcher : PassiveAbility {
protected:
    bool afflictsAllyNear(const BuffChange& c) const {
        return c.isAdd && isAllyNear(c.soldier) && isStatus(c.buff) && active() && soldier->CanGoTurn();
    }
};

// Heals an ally that gets a status.
struct JiuCuoAbilityImpact : StatusWatcher {
    void actionSoldierAddBuff(BuffChange& c) override {
        if (!afflictsAllyNear(c) || c.soldier->IsDie()) return;
        heal(c.soldier, ofAttack(cfg(rateParam)), act(c.info, c.soldier), signature());
        fired();
    }
};

// Turns a status back on the side it came from.
struct ReWriteAbilityImpact : StatusWatcher {
    void actionSoldierAddBuff(BuffChange& c) override {
        bool rewritten = c.cause && c.cause->impactClass == impactClass;
        if (rewritten || !afflictsAllyNear(c) || !IsProbability() || !c.buff->mCreater) return;
        KorSoldier* target = pick(c.buff->mCreater->around(cfg(intParam), SoldierCamp::team));
        if (!target) target = c.buff->mCreater;
        KorBaseInfo& answer = act(c.info, target);
        give(target, c.buff->BuffID(), answer);
        FloatAbility(answer);
    }
};

// ---- Cards

// MP when its side lays an egg.
struct BugPowerAbilityImpact : PassiveAbility {
    void actionSoldierUseSkill(CardPlay& p) override {
        const KorTeam* whose = p.soldier ? p.soldier->side() : p.skill->side();
        if (p.skill->skillType() == SkillType::BugEgg && whose == side() && active() && IsProbability())
            player()->AddMp(cfg(intParam), p.info.add(soldier, soldier).attrs());
    }
};

// An ally's card strips some enemies of good statuses; what is left of that number marks those who have none.
struct YuShengAbility : PassiveAbility {
    void actionSoldierUseSkill(CardPlay& p) override {
        if (!active() || p.skill->HasFlag(KorSkillFlag::xiaohuiByUse)) return;
        if (!isAlly(p.soldier) || !fitsRace(p.soldier, cfg(rateParam))) return;
        auto blessed = [](const KorSoldier* s) { return s->HasPositiveBuff(); };
        Soldiers foes = side()->enemy()->findable(), bare = select(foes, std::not_fn(blessed));
        int32_t left = cfg(countParam);
        forDrawn(select(foes, blessed), left, [&](KorSoldier* s) {
            combat().ClearPositiveBuff(soldier, s, p.info, cfg(intParam), nullptr);
            --left;
        });
        for (; left > 0 && !bare.empty(); --left) give(pick(bare), cfg(buffParam), p.info, NoCause);
    }
};

// Every few cards for priests bless the side.
struct MuYuAbilityImpact : PassiveAbility {
    void actionSoldierUseSkill(CardPlay& p) override {
        if (!active() || p.skill->skillData->needCareer != CareerRace::mushi) return;
        if (p.skill->HasFlag(KorSkillFlag::xiaohuiByUse) || (!isAlly(p.soldier) && !isAlly(p.skill->soldier))) return;
        if (isMultiple(++run(countParam), cfg(countParam)))
            giveAll(only(side()->findable(), fittingRace(cfg(rateParam))), cfg(buffParam), p.info, NoCause);
    }
};

}  // namespace

void addWatcherAbilities(Registry& r) {
    r.add<BuJiAbilityImpact>(AbilityType::BuJi);
    r.add<SpellAbilityImpact>(AbilityType::Spell);
    r.add<IceHeartAbilityImpact>(AbilityType::IceHeart);
    r.add<JiuCuoAbilityImpact>(AbilityType::JiuCuo);
    r.add<ReWriteAbilityImpact>(AbilityType::ReWrite);
    r.add<BugPowerAbilityImpact>(AbilityType::BugPower);
    r.add<YuShengAbility>(AbilityType::YuSheng);
    r.add<MuYuAbilityImpact>(AbilityType::MuYu);
}

}  // namespace Korvane
