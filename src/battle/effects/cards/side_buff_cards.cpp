// Cards that put a buff on a side as a whole: their own, or with targetParam 1 the enemy's.
#include "battle/effects/buffs/state_buffs.h"
#include "battle/effects/cards/spirit_cards.h"

namespace Korvane {
namespace {

struct SideBuffCard : FreeCard {
    // Any targetParam but 1 falls back to the card's own side.
    KorTeam* buffedSide() const { return cfg(targetParam) == 1 ? side()->enemy() : side(); }
    void buffSide(KorSoldier* creater, KorBaseInfo& info) {
        // The creater may be null, as it is for a team skill. The record names no target, since
        // the holder is a side and not a fighter.
        buffedSide()->AddBuff(creater, cfg(buffParam), 1, &info.add(nullptr), nullptr, info, true);
    }
};

struct TeamSkillAddTeamBuffSkillImpact : SideBuffCard {
    void OnUseSkill(CardUse& use) override { buffSide(nullptr, use.info); }
};

// The chain of cards is worth playing only with MP to spare and a card to draw.
struct AddTeamBuffSkillImpact : SideBuffCard {
    // Only a card whose configured buff is a ShieldArea gets the flag here, awake or not.
    // Subclasses that override this call it first, so they keep that rule.
    void OnInit() override {
        if (givesBuff(BuffType::ShieldArea)) SetFlag(KorSkillFlag::topskill);
    }
    bool CanUseByAI() override {
        // The computer doesn't play the card while the buff still stands on the side that would
        // get it. For the chain it also wants twice the cost in MP: a card that costs 3 is held
        // back at 5 MP and allowed at 6. The 64-bit factor keeps the doubling from overflowing.
        return !buffedSide()->HasBuff(cfg(buffParam)) &&
               !(givesBuff(BuffType::UseSkillGetSkill) && player()->mp < int64_t{2} * skillData->costMp);
    }
    bool IsLegalUseParam(const KorSkillUseParam& param, std::optional<UseSkillFailedType>& tips) override {
        // Only the chain asks for cards to draw, and for it anyToDraw alone decides. The tip is
        // written on refusal only.
        if (!givesBuff(BuffType::UseSkillGetSkill)) return SideBuffCard::IsLegalUseParam(param, tips);
        if (anyToDraw()) return true;
        tips = UseSkillFailedType::LianXie;
        return false;
    }
    void OnUseSkill(CardUse& use) override { buffSide(soldier, use.info); }

private:
    bool anyToDraw() const {
        // A card counts when it could be used now and isn't in the hand already.
        auto anyReady = [this](const Cards& deck) {
            return std::any_of(deck.begin(), deck.end(),
                               [this](auto* card) { return card->CanUse() && !inHand(card); });
        };
        // The decks of clones and spirit bodies are passed over. The player's team skills are
        // looked at last, when no fighter had a card.
        for (const KorSoldier* s : side()->findable())
            if (!s->IsClone() && !s->IsLingTi() && anyReady(s->skillImps)) return true;
        return anyReady(player()->teamSkillImps);
    }
};

// Comes sooner in a side with many of its fighter's career.
struct AddTeamBuffByTeamSkillImpact : AddTeamBuffSkillImpact {
    void OnInit() override {
        AddTeamBuffSkillImpact::OnInit();
        // A countParam of 0 means the default of 2 heads a round, which also keeps the divisor
        // from being zero. So 6 comrades earn 3 rounds, as far as the floor in shortenFirstWait
        // lets them. Without a fighter, comrades() is 0 and nothing is earned.
        shortenFirstWait(comrades(), cfg(countParam) != 0 ? cfg(countParam) : 2);
    }
};

// ... or with many demons.
struct DemonAreaSkillImpact : AddTeamBuffSkillImpact {
    void OnInit() override {
        AddTeamBuffSkillImpact::OnInit();
        Soldiers demons = side()->select([](const KorSoldier* s) { return s->IsCareerRace(CareerRace::emo); });
        // The default is 1 here, so 3 demons earn 3 rounds where 3 comrades would not.
        shortenFirstWait(demons.size(), cfg(countParam) != 0 ? cfg(countParam) : 1);
    }
};

struct DuLangSkillImpact : AddTeamBuffByTeamSkillImpact {
    void OnUseSkill(CardUse& use) override {
        AddTeamBuffSkillImpact::OnUseSkill(use);
        // The buff goes on first, so one that this very play put on the side is found as well. The
        // search is on the card's own side, whatever targetParam says, and finds null when no such
        // buff is there.
        if (auto* wolves = side()->GetBuffImpact<DuLangBuffImpact>()) wolves->OperaBuff(use.info);
    }
};

// The goddess's power is cheaper for each of its fighter's career.
struct NvShenZhiLiSkillImpact : AddTeamBuffByTeamSkillImpact {
    // The result is negative, a discount: 3 comrades at an intParam of 1 give -3. The same
    // intParam is the floor of the first wait in shortenFirstWait, so changing it moves both.
    int32_t GetMpEx() override { return wrapMul(-comrades(), cfg(intParam)); }
};

// Of no use without machines.
struct KingPowerSkillImpact : AddTeamBuffSkillImpact {
    bool CanUseByAI() override {
        auto machine = [](const KorSoldier* s) { return s->IsCareerRace(CareerRace::machanics); };
        return !side()->select(machine).empty() && AddTeamBuffSkillImpact::CanUseByAI();
    }
};

// Eternity also lengthens the good buffs that are there already.
struct YongHengSkillImpact : AddTeamBuffSkillImpact {
    // The card's own buff is added before the lengthening, so it gains rounds too if it lies on
    // this side and passes the test in lengthen.
    void OnUseSkill(CardUse& use) override {
        AddTeamBuffSkillImpact::OnUseSkill(use);
        for (const KorSoldier* s : side()->soldiers) lengthen(*s);
        lengthen(*side());
    }

private:
    void lengthen(const KorBuffUser& holder) const {
        // Buffs with a round count of 0 or less are left alone, and so are those of another class
        // than state. With a countParam of 3, a buff with 2 rounds left goes to 5.
        for (KorBuffImpact* b : holder.buffImps)
            if (b->Round() > 0 && b->buffClass() == BuffClass::state) b->SetRound(wrapAdd(b->Round(), cfg(countParam)));
    }
};

struct YouHunPowerSkillImpact : AddTeamBuffSkillImpact {
    void OnUseSkill(CardUse& use) override {
        // The buff is in place before the first spirit wakes.
        AddTeamBuffSkillImpact::OnUseSkill(use);
        for (KorSoldier* s : spiritsOf(*side())) wakeSpirit(s);
    }
};

// The card's own OnInit runs before the flag is set, so whatever it sets up stays.
template <class Card> using TopWhenAwake = FlaggedWhenAwake<Card, KorSkillFlag::topskill>;

}  // namespace

void addSideBuffCards(Registry& r) {
    r.add<TeamSkillAddTeamBuffSkillImpact>(SkillType::TeamSkillAddTeamBuff);
    r.add<AddTeamBuffSkillImpact>(SkillType::AddTeamBuff);
    // These types share one class and differ only in their configuration.
    for (SkillType type : {SkillType::GeBuLinTime, SkillType::MoFaShiDai, SkillType::SheShouLingYu, SkillType::YeHuo})
        r.add<TopWhenAwake<AddTeamBuffSkillImpact>>(type);
    r.add<FlaggedWhenAwake<AddTeamBuffSkillImpact, KorSkillFlag::firstGet>>(SkillType::ShangJin);
    r.add<AddTeamBuffByTeamSkillImpact>(SkillType::AddTeamBuffByTeam);
    r.add<TopWhenAwake<AddTeamBuffByTeamSkillImpact>>(SkillType::MagicCentury);
    r.add<TopWhenAwake<AddTeamBuffByTeamSkillImpact>>(SkillType::NvShen);
    r.add<DemonAreaSkillImpact>(SkillType::DemonArea);
    r.add<TopWhenAwake<DuLangSkillImpact>>(SkillType::DuLang);
    r.add<TopWhenAwake<NvShenZhiLiSkillImpact>>(SkillType::NvShenZhiLi);
    r.add<KingPowerSkillImpact>(SkillType::KingPower);
    r.add<YongHengSkillImpact>(SkillType::YongHeng);
    r.add<YouHunPowerSkillImpact>(SkillType::YouHunPower);
}

}  // namespace Korvane
