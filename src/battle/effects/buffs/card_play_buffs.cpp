// Buffs that answer the play of a card.
#include "battle/effects/buffs/card_buffs.h"
#include "battle/engine/rules.h"

namespace Korvane {
namespace {

// The card's effect once more, for another user. It is no play: nobody hears of it.
KorRoundInfo& repeatFor(KorSoldier* user, CardPlay& p) {
    KorCombat& combat = user->combat();
    KorSkillUseParam param{user, combat.found<int32_t>()};
    param.targetPos.add(0);
    CardUse use{param, *p.rounds.add(&combat.newRound(user, KorRoundInfoType::useSkill)), p.rounds};
    p.skill->UseOnceSkill(use);
    return use.info;
}

// Thrift: a mage's card may give back some of its price. Not the card that brought it.
struct JieNengBuffImpact : KorBuffImpact {
    void UseSkill(CardPlay& p) override {
        const KorSoldier* owner = p.skill->soldier;
        if (std::exchange(run(intParam), 1) && owner && owner->Career() == CareerRace::fashi && IsProbability())
            owner->side()->AddMp(percent(p.skill->CostMp(), cfg(rateParam)), p.info.attrs);
    }
};

// Lies in wait for an enemy that uses a card.
struct FuJiBuffImpact : FighterBuff {
    void actionSoldierUseSkill(CardPlay& p) override {
        if (!soldier->IsCamp(p.soldier, SoldierCamp::enemy) || !soldier->CanGoTurn() ||
            !soldier->CanAttackTargetSoldier(p.soldier))
            return;
        KorRoundInfo& info = *p.rounds.add(&combat().newRound(soldier, KorRoundInfoType::useSkill));
        soldier->PerformOnceAttack(p.soldier, info, {.rate = cfg(rateParam)});
    }
};

// Hellfire: each card of the side burns another of the hand, or else its user.
struct YeHuoBuffImpact : KorBuffImpact {
    void actionSoldierUseSkill(CardPlay& p) override {
        if (p.skill->side() != side() || side()->ProhibitXiaoHuiCard()) return;
        KorPlayer* owner = p.skill->player();
        Cards others = owner->skillImps.copy(*p.info.arena);
        others.remove(p.skill);
        if (!others.empty()) {
            owner->SetSkillFlag(drawFrom(others), KorSkillFlag::xiaohui, true, p.info);
        } else if (p.soldier) {
            KorRoundInfo& info = *p.rounds.add(&combat().newRound(nullptr, KorRoundInfoType::skillRound));
            harm(p.soldier, percent(p.soldier->MaxHp(), cfg(rateParam)), info, mCreater);
        }
    }
};

// The cube: its holder may repeat what another priest plays.
struct MoFangBuffImpact : FighterStatsBuff {
    void actionSoldierUseSkill(CardPlay& p) override {
        SkillTargetType aim = p.skill->skillData->targetType;
        if (p.skill->skillType() != SkillType::MoFang && p.soldier != soldier &&
            soldier->IsCamp(p.soldier, SoldierCamp::team) && p.soldier->IsCareerRace(CareerRace::mushi) &&
            (aim == SkillTargetType::OwnSide_Career || aim == SkillTargetType::OwnSide) && IsProbability() &&
            soldier->CanUseSkill())
            repeatFor(soldier, p);
    }
};

// The holder's next direct cards act twice.
struct DirectSkillUseAgainBuffImpact : FighterBuff {
    void OnInit() override { run(intParam) = cfg(intParam); }
    void actionSoldierUseSkill(CardPlay& p) override {
        if (run(intParam) <= 0 || p.soldier != soldier || !IsDirectSkillType(p.skill->skillType()) ||
            !soldier->CanUseSkill())
            return;
        KorRoundInfo& info = repeatFor(soldier, p);
        if (--run(intParam) <= 0) take(soldier, BuffID(), info, NoAttacker);
    }
};

// The chain: so many times, a card of the side draws others, of its own career if there are any.
struct UseSkillGetSkillBuffImpact : KorBuffImpact {
    void actionSoldierUseSkill(CardPlay& p) override {
        if (p.skill->cfg(buffParam) == BuffID()) return showUsesLeft(p);
        auto ours = [this](const KorSoldier* s) { return s && s->side() == side(); };
        if ((!ours(p.soldier) && !ours(p.skill->soldier)) || run(intParam) >= cfg(intParam)) return;
        Cards drawn = draw(p.skill->skillData->needCareer);
        if (drawn.empty()) return;
        ++run(intParam);
        showUsesLeft(p);
        if (run(intParam) >= cfg(intParam)) take(side(), BuffID(), p.info, NoAttacker);
        for (KorSkillImpact* card : drawn) {
            card->id = combat().GetInstance();
            player()->take(card);
            KorDamage& wd = p.info.add(p.soldier ? p.soldier : p.skill->soldier);
            wd.addCard().add(card);
            side()->OnGetSkill(card, player(), p.info, wd);
        }
    }

private:
    Cards draw(CareerRace career) {
        KorPlayer& p = *player();
        int32_t count = std::max(1, cfg(countParam));
        Cards drawn = notInHand(p, p.GetNextSkill(count, true, career));
        return drawn.empty() ? notInHand(p, p.GetNextSkill(count)) : std::move(drawn);
    }
    void showUsesLeft(CardPlay& p) {
        KorDamage& wd = p.info.add(p.soldier);
        wd.SetFlag(KorDamageFlag2::lianxie);
        wd.helpParam = wrapSub(cfg(intParam), run(intParam));
        wd.helpParam2 = side()->isLeft;
    }
};

}  // namespace

void addCardPlayBuffs(Registry& r) {
    r.add<JieNengBuffImpact>(BuffType::JieNeng);
    r.add<FuJiBuffImpact>(BuffType::FuJi);
    r.add<YeHuoBuffImpact>(BuffType::YeHuo);
    r.add<MoFangBuffImpact>(BuffType::MoFang);
    r.add<DirectSkillUseAgainBuffImpact>(BuffType::DirectSkillUseAgain);
    r.add<UseSkillGetSkillBuffImpact>(BuffType::UseSkillGetSkill);
}

}  // namespace Korvane
