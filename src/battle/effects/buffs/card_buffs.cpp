/*
 * Answers battle hooks for gained, played and destroyed cards and for the start and end of rounds,
 * and moves cards, their prices and MP in return. Fixed numbers come from cfg(), while run() holds
 * the counters that change during the fight. A price is changed through the card's mpEx, which
 * counts on top of its costMp, so a negative value makes it cheaper. What happened is recorded in
 * the info object that came with the hook. addCardBuffs ties each struct to its BuffType.
 */
#include "battle/effects/buffs/card_buffs.h"

namespace Korvane {

void DoubleSonBuffImpact::OnSkillRoundGetSkill(const Cards&, Cards& more) {
    if (!master) return;
    KorSkillImpact* card =
        master->GetSkillImpactBySkill(cfg(intParam), {KorSkillFlag::xiaohuiByUse, KorSkillFlag::xiaohuiExitRound});
    // An mpEx of minus costMp cancels the price: a card of 3 gets -3 and costs 0.
    if (card) more.add(card)->SetMpEx(-card->skillData->costMp);
}

// endIfAlone is asked only about another player's loss; when it has just removed the buff, that
// loss is no longer charged.
void ChengJieSixBuffImpact::OnPlayerUseSkillXiaoHui(CardLoss& loss) {
    KorPlayer* loser = loss.player;
    if (loser == player() || endIfAlone(loss.info)) return;
    loser->AddMp(-cfg(intParam), loss.info.add(loser->soldiers.empty() ? nullptr : loser->soldiers[0]).attrs());
}

// With an empty targets list any_of is false too, so the buff is then removed at the first
// question.
bool ChengJieSixBuffImpact::endIfAlone(KorBaseInfo& info) {
    if (std::any_of(targets.begin(), targets.end(), [](const KorSoldier* s) { return !s->IsDie(); })) return false;
    take(side(), BuffID(), info, FromNobody);
    return true;
}

// run(intParam) counts the returns of this round and is zeroed by OnExitRound; run(countParam)
// counts them over the buff's life and sets the price.
void PoisonKillBuffImpact::actionSoldierAddBuff(BuffChange& c) {
    if (c.buff->buffType() != BuffType::ZhongDu || !skill || run(intParam) >= cfg(countParam) ||
        player()->skillImps.has(skill))
        return;
    // One findable enemy without poison is enough to stop the return; called ones and those with
    // IsLingTi don't count.
    for (const KorSoldier* s : side()->enemy()->soldiers)
        if (s->CanFind() && !s->IsCalled() && !s->IsLingTi() && !s->HasBuff(BuffType::ZhongDu)) return;
    int32_t returns = run(countParam) + 1;
    ++run(intParam);
    // The price becomes returns times intParam: with costMp 5 and intParam 2 the first return gets
    // mpEx -3 and costs 2, the second gets -1 and costs 4.
    skill->SetMpEx(wrapSub(wrapMul(returns, cfg(intParam)), skill->skillData->costMp));
    side()->AddCombatSkill(skill, c.info, true);
    run(countParam) = returns;
}

namespace {

// The surge of magic. It is also asked whether a mage's card attacks once more.
struct MoFaYongDongBuffImpact : KorBuffImpact {
    int32_t GetExtraMP(int32_t) override { return cfg(intParam); }
};

// The dancers: MP in the first round, and again every so many.
struct WuNiangBuffImpact : ShuXingBuffImpact {
    int32_t GetExtraMP(int32_t round) override {
        if (round == 1) return cfg(probabilityParam);
        // With rateParam 3 this pays in rounds 4, 7 and 10. The zero test also keeps the modulo
        // from dividing by zero.
        return cfg(rateParam) != 0 && round % cfg(rateParam) == 1 ? cfg(intParam) : 0;
    }
};

// The bishops: more cards every so many rounds.
struct ZhuJiaoBuffImpact : KorBuffImpact {
    int32_t GetExtraSkillImpact(int32_t round) override {
        return cfg(rateParam) != 0 && round % cfg(rateParam) == 0 ? cfg(intParam) : 0;
    }
};

// Each mage's card that comes shields all mages.
struct MagicShieldTeamBuffImpact : KorBuffImpact {
    void OnTeamGetSkill(CardGain& g) override {
        if (g.skill->skillData->needCareer != CareerRace::fashi) return;
        side()->eachLiving([&](KorSoldier* s) {
            if (s->IsCareerRace(CareerRace::fashi)) give(s, cfg(buffParam), g.info, After | FromNobody);
        });
    }
};

// The age of magic: the side draws on as long as mages' cards come. The first other is burnt for its price.
struct MagicCenturyBuffImpact : KorBuffImpact {
    void OnBeforeGetSkill(Rounds& rounds) override {
        KorRoundInfo& info = *rounds.add(&combat().newRound(nullptr, KorRoundInfoType::skillRound));
        // Each pass handles one card. It ends when guard.stopped is set, when nothing new can be
        // drawn, or once a card of another career was burnt.
        while (KorSkillImpact* card = combat().guard.stopped ? nullptr : nextCard()) {
            KorDamage& wd = info.add(side()->GetADamageSoldier());
            wd.SetFlag(KorDamageFlag2::card);
            wd.addCard().add(card);
            wd.buffs().add({this, BuffID()});
            card->useRound = combat().combatRound;
            if (card->skillData->needCareer != CareerRace::fashi) return burn(card, info);
            CardGain gain{card, info, wd};
            // MagicShieldTeamBuffImpact answers this hook, which runs before the card is taken
            // into the hand.
            side()->OnTeamGetSkill(gain);
            player()->take(card);
        }
    }

private:
    KorSkillImpact* nextCard() {
        // A draw may name cards that are already in the hand; without this they would be taken
        // twice.
        Cards drawn = notInHand(*player(), player()->GetNextSkill(1));
        drawn.removeIf([](const KorSkillImpact* card) { return card->HasFlag(KorSkillFlag::xiaohui); });
        return drawn.empty() ? nullptr : drawn[0];
    }
    void burn(KorSkillImpact* card, KorBaseInfo& info) {
        player()->take(card);
        if (KorDamage* burnt = player()->SetSkillFlag(card, KorSkillFlag::xiaohui, true, info))
            burnt->SetFlag(KorDamageFlag2::card);
        // Pays the plain costMp, whatever mpEx has done to the card's price.
        player()->AddMp(card->skillData->costMp, info.add(nullptr).attrs());
    }
};

// The demons' realm: their waiting cards come sooner and cheaper, and an enemy is marked.
struct DemonAreaBuffImpact : KorBuffImpact {
    void OnEnterRound(KorRoundInfo& info) override {
        KorDamage& wd = info.add(nullptr);
        for (KorSoldier* demon : side()->findable(CareerRace::emo))
            for (KorSkillImpact* card : demon->skillImps)
                if (!demon->IsCalled() && !player()->skillImps.has(card) && !card->CanUse()) hasten(card, wd);
        Soldiers enemies = side()->enemy()->findable();
        if (enemies.empty()) return;
        random(1);  // a choice of one: it is always the last
        give(enemies.back(), cfg(buffParam), info, FromNobody);
    }

private:
    void hasten(KorSkillImpact* card, KorDamage& wd) {
        card->useRound = wrapSub(card->useRound, cfg(countParam));
        // rateParam is the price that must be left. From CostMp 5, rateParam 1 and mpEx 0, an
        // intParam of 2 gives -2, while one of 6 stops at -4.
        int32_t most = wrapSub(card->CostMp(), cfg(rateParam));
        card->SetFlag(KorSkillFlag::keepmpex);
        card->SetMpEx(std::max(wrapSub(0, most), wrapSub(card->mpEx, cfg(intParam))));
        wd.cardchanges().add(card);
    }
};

// The knights' realm: each of their shield cards comes back once a round, and shield cards and time bring a gift.
struct ShieldAreaBuffImpact : KorBuffImpact {
    Cards skills;  // that came back in this round

    void OnInit() override {
        skills = Cards(combat().memory());
        run(intParam) = cfg(countParam);
    }
    void actionBeforeAddSP(ShieldChange& c) override {
        if (c.soldier->side() == side() && !c.soldier->HasBuff(cfg(buffParam)))
            give(c.soldier, cfg(buffParam), c.info, FromNobody);
    }
    void UseSkill(CardPlay& p) override {
        KorSkillImpact* card = p.skill;
        if (card->skillData->needCareer != CareerRace::qishi || skills.has(card) || !card->IsHuDunSkill()) return;
        card->useRound = KorSkillImpact::neverUsed;
        // Remembered until OnExitRound clears the list, so that a second play in the same round
        // doesn't bring the card back again.
        skills.add(card);
        auto keepsPrice = [](const KorSoldier* s) { return s->CanFind() && s->HasAbility(AbilityType::OpenShield); };
        // A changed price lasts only if a findable soldier of the side has OpenShield; otherwise
        // the card returns at its plain one.
        if (side()->select(keepsPrice).empty()) card->SetMpEx(0);
        side()->AddCombatSkill(card, p.info, false);
    }
    void actionSoldierUseSkill(CardPlay& p) override {
        const KorSkillImpact* card = p.skill;
        // Gifts carry xiaohuiByUse, so playing one brings no further gift.
        if (card->HasFlag(KorSkillFlag::xiaohuiByUse) || card->HasFlag(KorSkillFlag::xiaohui)) return;
        if (card->side() != side() && !(p.soldier && p.soldier->side() == side())) return;
        if (!card->IsHuDunSkill() || combat().host.GetBuff(card->cfg(buffParam))->buffType == buffType()) return;
        if (KorSkillImpact* made = gift(p.info)) made->SetMpEx(wrapSub(made->mpEx, cfg(rateParam)));
    }
    void OnExitRound(KorRoundInfo& info) override {
        skills.clear();
        // With countParam 3 the counter goes 2, 1, 0 and the gift comes at the third round's end.
        // The list is cleared before this test because that is due in every round, even with
        // countParam 0.
        if (cfg(countParam) == 0 || --run(intParam) > 0) return;
        gift(info);
        run(intParam) = cfg(countParam);
    }

private:
    KorSkillImpact* gift(KorBaseInfo& info) {
        if (cfg(intParam) == 0) return nullptr;
        return player()->AddSkillImpactBySkill(cfg(intParam), info, 1, {KorSkillFlag::xiaohuiByUse});
    }
};

}  // namespace

void addCardBuffs(Registry& r) {
    r.add<DoubleSonBuffImpact>(BuffType::DoubleSon);
    r.add<ChengJieSixBuffImpact>(BuffType::ChengJieSix);
    r.add<PoisonKillBuffImpact>(BuffType::PoisonKill);
    r.add<MoFaYongDongBuffImpact>(BuffType::MoFaYongDong);
    r.add<WuNiangBuffImpact>(BuffType::WuNiang);
    r.add<ZhuJiaoBuffImpact>(BuffType::ZhuJiao);
    r.add<MagicShieldTeamBuffImpact>(BuffType::MagicShieldTeam);
    r.add<MagicCenturyBuffImpact>(BuffType::MagicCentury);
    r.add<DemonAreaBuffImpact>(BuffType::DemonArea);
    r.add<ShieldAreaBuffImpact>(BuffType::ShieldArea);
}

}  // namespace Korvane
