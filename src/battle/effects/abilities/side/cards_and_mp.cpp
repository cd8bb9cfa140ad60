// Abilities that act on their side's draw of cards and on its MP.
#include "battle/effects/abilities/passive_ability.h"

namespace Korvane {
namespace {

// A card that is gone when it has been played, and when the round ends.
constexpr std::initializer_list<KorSkillFlag> fleeting{KorSkillFlag::xiaohuiByUse, KorSkillFlag::xiaohuiExitRound};

bool isLasting(const KorSkillImpact* card) {
    return !card->HasFlag(KorSkillFlag::xiaohuiByUse) && !card->HasFlag(KorSkillFlag::xiaohuiExitRound);
}

KorSkillImpact* priced(KorSkillImpact* card, int32_t mp) {
    if (card) card->mpEx = mp - card->skillData->costMp;
    return card;
}

// ---- MP

struct RoundGetMPAbilityImpact : PassiveAbility {
    int32_t GetExtraMP(int32_t) override { return cfg(intParam); }
};

// A magic crystal: each of its own cards brings MP along.
struct MoJingTwoAbilityImpact : PassiveAbility {
    void OnSkillImpactGet(List<KorAttrChange>& changes) override { player()->AddMp(cfg(countParam), changes); }
};

// Every few cards for priests bring MP.
struct FengNengAbilityImpact : PassiveAbility {
    void OnTeamGetSkill(CardGain& g) override {
        if (g.skill->skillData->needCareer != CareerRace::mushi || !isLasting(g.skill)) return;
        if (isMultiple(++run(countParam), cfg(countParam))) player()->AddMp(cfg(intParam), g.wd.attrs());
    }
};

// ---- More cards

struct RoundGetCardAbilityImpact : PassiveAbility {
    int32_t GetExtraSkillImpact(int32_t) override { return cfg(intParam); }
};

// Every few rounds it slips a card into the enemy's draw.
struct ChengJieTwoAbilityImpact : PassiveAbility {
    void OnExitRound(KorRoundInfo&) override { ++run(countParam); }
    void OnEnemyGetSkillImpact(Cards& drawn, int32_t, KorPlayer* enemy) override {
        if (soldier->IsDie() || run(countParam) == 0 || !isMultiple(run(countParam), cfg(countParam))) return;
        if (KorSkillImpact* card = enemy->GetSkillImpact(cfg(intParam), nullptr, {KorSkillFlag::xiaohuiByUse}))
            drawn.add(card);
    }
};

// The insects' queen: a card for each summoned one that is devoured or blown up; awake, one to begin with.
struct BugQweenAbilityImpact : PassiveAbility {
    void actionSoldierTunshiYinBao(KorSoldier* by, KorSoldier* victim, KorBaseInfo& info, bool) override {
        if (active() && victim->IsCareerRace(CareerRace::chongzu) && isSummon(victim) && isAlly(by) && IsProbability())
            handOut(cfg(intParam), info);
    }
    void OnSkillRoundGetSkill(const Cards&, Cards& more) override {
        if (combat().combatRound != 1 || !IsAwake() || cfg(intParam) == 0) return;
        if (KorSkillImpact* card = player()->GetSkillImpact(cfg(intParam), soldier, {KorSkillFlag::xiaohuiByUse}))
            more.add(card);
    }
};

// Free copies of one of its cards in its first draw.
struct WashAbilityImpact : PassiveAbility {
    void OnSkillRoundGetSkill(const Cards&, Cards& more) override {
        if (!firstTime(intParam)) return;
        for (int32_t n = cfg(countParam); n > 0; --n)
            if (KorSkillImpact* card = soldier->GetSkillImpactBySkill(cfg(intParam), {KorSkillFlag::xiaohuiByUse}))
                more.add(priced(card, 0));
    }
};

// From the second round on, a copy of one of its cards every few draws.
struct InfiniteAbilityImpact : PassiveAbility {
    void OnSkillRoundGetSkill(const Cards&, Cards& more) override {
        if (combat().combatRound <= 1) return;
        if (run(intParam) != 0) {
            --run(intParam);
        } else if (KorSkillImpact* card = soldier->GetSkillImpactBySkill(cfg(rateParam), fleeting)) {
            more.add(priced(card, cfg(countParam)));
            run(intParam) = cfg(intParam);
        }
    }
};

// Every few draws, a copy for each two insects that the side began with.
struct BugBoomAbilityImpact : PassiveAbility {
    void AfterStartCombat() override {
        run(countParam) = only(wholeSide(), [](const KorSoldier* s) {
                              return s->IsCareerRace(CareerRace::chongzu) && isOriginal(s);
                          }).size();
    }
    void OnSkillRoundGetSkill(const Cards&, Cards& more) override {
        if (rests()) return;
        for (int32_t n = run(countParam) / 2; n > 0; --n)
            if (KorSkillImpact* card = soldier->GetSkillImpactBySkill(cfg(countParam), fleeting)) more.add(card);
        run(intParam) = cfg(intParam);
    }
};

// Each fire blast that the side gets may come with a free copy.
struct UnderstandAbilityImpact : PassiveAbility {
    Cards hasCheckskills;  // each card has one chance only

    void OnInit() override { hasCheckskills = Cards(combat().memory()); }
    void OnSkillRoundGetSkill(const Cards& drawn, Cards& more) override {
        for (KorSkillImpact* card : drawn) {
            if (!isBlast(card)) continue;
            isNew(card);
            if (!IsProbability() || !card->soldier) continue;
            if (KorSkillImpact* copy = card->soldier->GetSkillImpactBySkill(card->ConfigID(), fleeting))
                more.add(priced(copy, 0));
        }
    }
    void OnTeamGetSkill(CardGain& g) override {
        if (isBlast(g.skill) && isLasting(g.skill) && isNew(g.skill) && IsProbability())
            priced(player()->AddSkillImpactBySkill(*g.skill->skillData, g.info, fleeting), 0);
    }

private:
    static bool isBlast(const KorSkillImpact* card) { return card->skillType() == SkillType::LieYanBaoPo; }
    bool isNew(KorSkillImpact* card) { return !hasCheckskills.has(card) && hasCheckskills.add(card); }
};

// Drawn shield cards cost a quarter, and every few draws copies of some come at half the price.
struct OpenShieldAbilityImpact : PassiveAbility {
    Cards skillss;  // of the last draw: halved once, and again when the side gets them

    void OnInit() override { skillss = Cards(combat().memory()); }
    void OnSkillRoundGetSkill(const Cards& drawn, Cards& more) override {
        skillss.clear();
        for (KorSkillImpact* card : drawn)
            if (card->IsHuDunSkill()) skillss.add(halved(card));
        if (rests()) return;
        for (const KorSkillImpact* card : player()->AddRandomHuDunSkill(cfg(countParam))) {
            more.add(halved(player()->GetSkillImpact(*card->skillData, card->soldier, {KorSkillFlag::xiaohuiByUse})));
            run(intParam) = cfg(intParam);
        }
    }
    void OnTeamGetSkill(CardGain& g) override {
        if (skillss.has(g.skill)) halved(g.skill);
    }

private:
    static KorSkillImpact* halved(KorSkillImpact* card) {  // an odd price is rounded up
        card->mpEx -= card->CostMp() / 2;
        return card;
    }
};

}  // namespace

void addCardAndMpAbilities(Registry& r) {
    r.add<RoundGetMPAbilityImpact>(AbilityType::RoundGetMP);
    r.add<MoJingTwoAbilityImpact>(AbilityType::MoJingTwo);
    r.add<FengNengAbilityImpact>(AbilityType::FengNeng);
    r.add<RoundGetCardAbilityImpact>(AbilityType::RoundGetCard);
    r.add<ChengJieTwoAbilityImpact>(AbilityType::ChengJieTwo);
    r.add<BugQweenAbilityImpact>(AbilityType::BugQween);
    r.add<WashAbilityImpact>(AbilityType::Wash);
    r.add<InfiniteAbilityImpact>(AbilityType::Infinite);
    r.add<BugBoomAbilityImpact>(AbilityType::BugBoom);
    r.add<UnderstandAbilityImpact>(AbilityType::Understand);
    r.add<OpenShieldAbilityImpact>(AbilityType::OpenShield);
}

}  // namespace Korvane
