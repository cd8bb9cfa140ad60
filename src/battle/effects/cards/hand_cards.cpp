// Cards about cards: they make, draw, send back, burn and lock them.
#include "battle/effects/cards/skill_card.h"
#include "battle/engine/core/sort.h"

namespace Korvane {
namespace {

// Makes side cards of the kind its intParam names.
struct CardMaker : FreeCard {
    KorSkillImpact* makeCard(KorBaseInfo& info, std::initializer_list<KorSkillFlag> flags = {}) {
        return cfg(intParam) != 0 ? player()->AddSkillImpactBySkill(cfg(intParam), info, 1, flags) : nullptr;
    }
};

struct GetOneSkillImpactSkillImpact : CardMaker {
    void OnUseSkill(CardUse& use) override {
        if (team) makeCard(use.info);
    }
};

struct HatchSkillImpact : CardMaker {
    void OnUseSkill(CardUse& use) override {
        for (int32_t n = cfg(countParam); n > 0; --n) makeCard(use.info, {KorSkillFlag::xiaohuiByUse});
    }
};

// Sends the hand, or its cards of one career, back to wait, and makes new cards.
struct AllInSkillImpact : CardMaker {
    bool IsLegalUseParam(const KorSkillUseParam& param, std::optional<UseSkillFailedType>& tips) override {
        return !(player()->skillImps.size() == 1 && inHand(this)) && CardMaker::IsLegalUseParam(param, tips);
    }
    void OnUseSkill(CardUse& use) override {
        sendBack(use.info);
        for (int32_t n = cfg(countParam); n > 0; --n) makeCard(use.info);
    }

protected:
    int32_t sendBack(KorBaseInfo& info) {  // answers how many
        Cards hand = player()->skillImps.copy(*info.arena);
        hand.reverse();
        int32_t sent = 0;
        for (KorSkillImpact* card : hand) {
            card->RemoveFlag(KorSkillFlag::backin);
            if (cfg(rateParam) != 0 && static_cast<int32_t>(card->skillData->needCareer) != cfg(rateParam)) continue;
            player()->SetSkillFlag(card, KorSkillFlag::backin, true, info);
            player()->RemoveSkill(card, info);
            ++sent;
        }
        return sent;
    }
};

// One more for each that went back; they cost 1 less and serve once.
struct AllInTwoSkillImpact : AllInSkillImpact {
    void OnUseSkill(CardUse& use) override {
        for (int32_t n = wrapAdd(sendBack(use.info), cfg(countParam)); n > 0; --n)
            if (KorSkillImpact* made = makeCard(use.info, {KorSkillFlag::xiaohuiByUse}))
                made->SetMpEx(wrapSub(made->GetMpEx(), 1));
    }
};

// Burns every second card, as the hand closes up behind each, and makes one for each that is left.
struct BurnSkillGetSkillSkillImpact : CardMaker {
    void OnUseSkill(CardUse& use) override {
        const Cards& hand = player()->skillImps;
        for (int32_t i = 0; i < hand.size(); ++i)
            player()->SetSkillFlag(hand[i], KorSkillFlag::xiaohui, true, use.info);
        for (int32_t n = hand.size(); n > 0; --n) makeCard(use.info);
    }
};

struct GetSkillImpactSkillImpact : FreeCard {
    void OnUseSkill(CardUse& use) override {
        if (soldier) player()->GetCombatSkill(cfg(countParam), use.info);
    }
};

// All waiting cards come sooner.
struct ReduceAllSkillCDSkillImpact : FreeCard {
    void OnUseSkill(CardUse&) override {
        for (const KorSoldier* s : side()->soldiers) hasten(s->skillImps);
        hasten(player()->teamSkillImps);
    }

private:
    void hasten(const Cards& deck) const {
        for (KorSkillImpact* card : deck)
            if (!inHand(card)) card->useRound = wrapSub(card->useRound, cfg(intParam));
    }
};

// Forges a copy of a cheap swordsman's card of the hand.
struct ZhuJianSkillImpact : FreeCard {
    bool CanUseByAI() override {
        CareerRace career = soldier ? soldier->Career() : skillData->needCareer;
        Cards others = combat().found<KorSkillImpact*>();
        for (KorSkillImpact* card : player()->skillImps)
            if (card != this && card->skillData->needCareer == career) others.add(card);
        return others.size() > 1 || (others.size() == 1 && others[0]->skillType() != SkillType::KingPower);
    }
    void OnUseSkill(CardUse& use) override {
        Cards pool = combat().found<KorSkillImpact*>();
        for (const KorPlayer* p : side()->player) pool.addAll(p->skillImps);
        pool.removeIf([this](KorSkillImpact* card) {
            return card == this || card->skillData->needCareer != CareerRace::jianshi ||
                   card->skillType() == SkillType::KingPower || card->CostMp() > cfg(intParam);
        });
        if (pool.empty()) return;
        const KorSkillImpact* model = drawFrom(pool);
        if (KorSoldier* owner = model->actor(use))
            owner->AddSkillImpactBySkill(model->ConfigID(), use.info, {KorSkillFlag::xiaohuiByUse});
    }
};

// Locks the dearest cards in the enemy's hands.
struct SuoDingSkillImpact : FreeCard {
    void OnUseSkill(CardUse& use) override {
        for (KorPlayer* p : side()->enemy()->player)
            for (int32_t n = cfg(countParam); n > 0 && lockDearest(*p, use.info); --n) {
            }
    }

private:
    bool lockDearest(KorPlayer& p, KorBaseInfo& info) {
        Cards open = p.skillImps.copy(*info.arena);
        open.removeIf([](const KorSkillImpact* card) { return card->HasFlag(KorSkillFlag::suoding); });
        if (open.empty()) return false;
        listSort(open, [](auto* a, auto* b) { return order(b->skillData->costMp, a->skillData->costMp); });
        open[0]->run(suodingParam) = cfg(intParam);
        p.SetSkillFlag(open[0], KorSkillFlag::suoding, true, info);
        return true;
    }
};

// ---- Junk. What they do while they are held is in KorPlayer::OnExitRound; playing them gets rid of them.

struct ChengJieSkillImpact : FreeCard {
    void OnUseSkill(CardUse&) override { player()->teamSkillImps.remove(this); }
};

struct WeakSkillImpact : ChengJieSkillImpact {
    void OnInit() override { SetFlag(KorSkillFlag::xiaohuiExitRound); }
    void OnBeforeUseSkill(CardUse&) override { SetFlag(KorSkillFlag::xiaohuiByUse); }
};

}  // namespace

void addHandCards(Registry& r) {
    r.add<GetOneSkillImpactSkillImpact>(SkillType::GetOneSkillImpact);
    r.add<HatchSkillImpact>(SkillType::Hatch);
    r.add<AllInSkillImpact>(SkillType::AllIn);
    r.add<AllInTwoSkillImpact>(SkillType::AllInTwo);
    r.add<BurnSkillGetSkillSkillImpact>(SkillType::BurnSkillGetSkill);
    r.add<GetSkillImpactSkillImpact>(SkillType::GetSkillImpact);
    r.add<ReduceAllSkillCDSkillImpact>(SkillType::ReduceAllSkillCD);
    r.add<ZhuJianSkillImpact>(SkillType::ZhuJian);
    r.add<SuoDingSkillImpact>(SkillType::SuoDing);
    r.add<ChengJieSkillImpact>(SkillType::ChengJie);
    r.add<WeakSkillImpact>(SkillType::Weak);
}

}  // namespace Korvane
