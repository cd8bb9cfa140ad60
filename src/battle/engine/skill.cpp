// What all cards share: when and on whom they can be played, and how.
#include <algorithm>

#include "battle/engine/combat.h"
#include "battle/engine/rules.h"
#include "battle/engine/shared_rules.h"

namespace Korvane {

void KorSkillImpact::enter(std::initializer_list<KorSkillFlag> flags) {
    id = battle->GetInstance();
    // Entering counts as a use in this round: while the value is above neverUsed, readySince
    // measures the ordinary cooldown from here, not the initial one.
    useRound = battle->combatRound;
    for (KorSkillFlag f : flags) SetFlag(f);
}

// True only when the flag was not set before, so a caller can tell a change from a repeat; a
// repeat writes nothing.
bool KorSkillImpact::SetFlag(KorSkillFlag f) {
    if (HasFlag(f)) return false;
    run(flagParam) |= static_cast<int32_t>(f);
    return true;
}

bool KorSkillImpact::RemoveFlag(KorSkillFlag f) {
    if (!HasFlag(f)) return false;
    run(flagParam) &= ~static_cast<int32_t>(f);
    return true;
}

// ---- Price and cooldown

int32_t KorSkillImpact::CostMp() {
    int32_t more = side()->buffImps.sum<&KorImpact::AddSkillCost>();
    // The floor is applied once, after both additions, so a reduction beyond the price is lost: 3
    // - 5 + 1 gives 0, not 1.
    return std::max(0, wrapAdd(wrapAdd(skillData->costMp, more), GetMpEx()));
}

// Rounds since the card was ready; below 0: rounds to wait.
static int32_t readySince(KorSkillImpact& card, const KorCombat& c) {
    // During the round stage the current round already counts as passed. A card used in round 3
    // with a cooldown of 2 gives 5 - 3 - 2 = 0 in the round stage of round 4, so it is ready; in
    // other stages of that round it gives -1.
    int32_t now = c.combatRound + (c.combatStage == KorCombatSatge::round ? 1 : 0);
    if (card.useRound > KorSkillImpact::neverUsed) return now - card.useRound - card.GetCD();
    // A useRound below neverUsed is a head start: neverUsed - 2 makes the card ready two rounds
    // sooner than InitCD alone.
    return now - card.InitCD() + KorSkillImpact::neverUsed - card.useRound;
}

bool KorSkillImpact::CanUse() { return !HasFlag(KorSkillFlag::suoding) && readySince(*this, *battle) >= 0; }

bool KorSkillImpact::CDMoreThanOne() { return readySince(*this, *battle) > 1; }

// ---- Kinds

bool KorSkillImpact::CanPassSelectUse() const { return cleanses(skillType()); }

bool KorSkillImpact::IsHuDunSkill() const {
    const KorBuffData* buff = battle->host.GetBuff(cfg(buffParam));
    return buff && buff->paramSet.GetAttributeValue(removeParam) == 1;
}

// ---- On whom

bool KorSkillImpact::IsLegalAISoldier(KorSoldier* s) {
    SkillTargetType aim = skillData->targetType;
    // Such a card is legal only with no fighter at all, so suits turns down every fighter offered
    // for it.
    if (aim == SkillTargetType::DirectRelease) return !s;
    if (!s) return false;
    bool own = s->side() == side();
    switch (aim) {
        case SkillTargetType::OwnSide: return own;
        case SkillTargetType::OtherSide: return !own;
        case SkillTargetType::AllSide: return true;
        case SkillTargetType::OwnSide_Career:
        case SkillTargetType::OwnSide_Career_EmptyPosition: break;
        default: return false;
    }
    // needCareer is not looked at for this type; the race decides, and the insect queen's model is
    // excluded.
    if (skillType() == SkillType::YinBao)
        return own && s->CanUseSkill() && s->IsCareerRace(CareerRace::chongzu) && s->modelID != insectQueenModel;
    if (!own || s->Career() != skillData->needCareer) return false;
    // A clone that can't take cards is still legal for Illusion, provided its own career fits.
    return s->CanUseSkill() || (skillType() == SkillType::Illusion && s->IsClone());
}

bool KorSkillImpact::IsLegalUseParam(const KorSkillUseParam& param, std::optional<UseSkillFailedType>&) {
    const KorSoldier* s = param.tarSoldier;
    bool own = s && s->side() == side();
    switch (skillData->targetType) {
        case SkillTargetType::OwnSide: return own;
        // Transform is the exception that may also be played on the user's own side.
        case SkillTargetType::OtherSide: return s && (!own || skillType() == SkillType::Transform);
        case SkillTargetType::AllSide: return s;
        case SkillTargetType::ByPositon:
        case SkillTargetType::EmptyPosition:
        case SkillTargetType::DirectRelease: return true;  // the card itself looks at the cells
        case SkillTargetType::OwnSide_Career_EmptyPosition:
            // No fighter is fine here; a fighter must be an own one that can take cards and has
            // the needed career.
            return !s || (own && s->CanUseSkill() && s->Career() == skillData->needCareer);
        case SkillTargetType::OwnSide_Career: break;
        default: return false;
    }
    if (!own) return false;
    bool accepts = s->CanUseSkill();
    if (skillType() == SkillType::Illusion && !accepts) {
        const KorSoldier* master = s->Master;
        // For a clone that can't take cards the master answers instead: it must be alive, have the
        // needed career and still share the clone's model.
        accepts =
            master && !master->IsDie() && master->Career() == skillData->needCareer && master->modelID == s->modelID;
    }
    return accepts && isOfUser(skillType(), skillData->needCareer, s->Career(),
                               [s](CareerRace race) { return s->IsCareerRace(race); });
}

bool KorSkillImpact::CanUseSkillSoldier(KorSoldier* user) {
    bool anyway = cleanses(skillType()) || (skillType() == SkillType::Illusion && user->IsClone());
    // The order matters: suits may start a search, so the cheap test has to fail first.
    return (anyway || user->CanUseSkill()) && suits(user);
}

bool KorSkillImpact::mayReachUnable() const { return cleanses(skillType()) || skillType() == SkillType::Illusion; }

// Never asked of those who can't use cards: some cards search here, and that sorts mFindDir.
bool KorSkillImpact::suits(KorSoldier* user) {
    if (!IsLegalAISoldier(user)) return false;
    // The limiting buffs are looked for on the card's own fighter, not on the user; a card without
    // one skips this test.
    if (soldier)
        for (BuffType type : skillData->limitBuffs)
            if (soldier->HasBuff(type)) return false;
    if (IsDirectSkillType(skillType())) {
        Soldiers targets = GetDirectSkillTargets(user);
        // Only the first target counts: if it is a spirit body or warded, the card is refused
        // whatever follows in the list.
        if (targets.empty() || targets[0]->IsLingTi() || isWarded(*targets[0])) return false;
    }
    return !NeedAttackTarget() || FindAttackTarget(user);
}

KorSoldier* KorSkillImpact::FindAttackTarget(KorSoldier* user) { return user->FindAttackTarget(this); }

Soldiers KorSkillImpact::GetDirectSkillTargets(KorSoldier* user) {
    Soldiers list = battle->found<KorSoldier*>();
    if (KorSoldier* s = battle->nearestAttackable(user, user->AttackRange, user->AttackSoldierCamp())) list.add(s);
    return list;
}

// ---- Playing

void KorSkillImpact::UseOnceSkill(CardUse& use) {
    CardNeeds needed = needs();
    // A card that lacks the user it needs does nothing here, yet Play carries on and counts it as
    // played. For CardNeeds::actor the card's own fighter will do.
    if (needed == CardNeeds::nobody || use.user() || (needed == CardNeeds::actor && soldier)) OnUseSkill(use);
}

bool KorSkillImpact::Play(CardUse& use, int64_t skillRealUser) {
    KorPlayer* owner = player();
    // The card is taken from its owner before anything else, so a failed roll below still costs
    // it.
    if (!owner || !owner->RemoveSkill(this, use.info)) return false;
    // A reference into the use, so clearing it further down also changes what the caller holds.
    KorSoldier*& user = use.param.tarSoldier;
    // UseSkillMayFail is the chance to work: at 70 a roll of 69 succeeds and 70 fails. Only a
    // fighter's own card with a target is rolled for.
    if (soldier && user && battle->Random(0, 100) >= user->UseSkillMayFail()) {
        use.info.add(user).SetFlag(KorDamageFlag2::useskillfail);
        return false;
    }
    UseOnceSkill(use);
    // Must come after UseOnceSkill, which still needs the target. From here on nobody counts as
    // the user unless skillRealUser names one.
    if (cleanses(skillType()) && soldier) user = nullptr;

    // Reactions to the card go into a round record of their own, behind the card's effects.
    KorRoundInfo& after = *use.rounds.add(&battle->newRound(nullptr, use.info.infoType));
    KorSoldier* real = skillRealUser != 0 ? battle->FindSoldier(skillRealUser) : user;
    CardPlay play{real, this, after, use.rounds};
    battle->raise<&KorImpact::actionSoldierUseSkill>(play);
    if (real) real->UseSkill(play);
    return true;
}

// ---- The buffs a card brings

// One stack for each fighter around the target, with no name under it.
static void giveAround(KorSkillImpact& card, KorSoldier* target, KorBaseInfo& info, KorSoldier* creater, bool hidden) {
    auto camp = static_cast<SoldierCamp>(card.cfg(intParam));
    for (KorSoldier* s :
         card.combat().GetSoldierCamp(target, target->PosRow(), target->PosCol(), card.cfg(rangeParam), camp, hidden))
        s->AddBuff(creater, card.cfg(buffParam), 1, &info.add(s), nullptr, info);
}

void KorSkillImpact::OnAddBuff(KorSoldier* target, KorBaseInfo& info) {
    // Without a main buff the extra one is not given either.
    if (!target || cfg(buffParam) == 0) return;
    if (cfg(rangeParam) == 0)
        give(target, cfg(buffParam), info, NoCause);
    else
        giveAround(*this, target, info, soldier, true);
    // The extra buff goes to the target alone, even when the main one was spread around.
    if (cfg(buffParamEx) != 0) give(target, cfg(buffParamEx), info, NoAttacker | NoCause);
}

void KorSkillImpact::TeamSkillOnAddBuff(KorSoldier* target, KorBaseInfo& info) {
    if (!target || cfg(buffParam) == 0) return;
    if (cfg(rangeParam) == 0) {
        // A positive targetParam passes the main buff to whomever the target would attack. If that
        // is nobody, or someone dead, the extra buff is dropped too.
        KorSoldier* receiver = cfg(targetParam) > 0 ? target->FindAttackTarget() : target;
        if (!receiver || receiver->IsDie()) return;
        give(receiver, cfg(buffParam), info, NoCreator | NoAttacker | NoCause);
    } else {
        giveAround(*this, target, info, nullptr, false);
    }
    // The extra buff goes to the original target, not the receiver, so its death is tested
    // separately.
    if (cfg(buffParamEx) != 0 && !target->IsDie())
        give(target, cfg(buffParamEx), info, NoCreator | NoAttacker | NoCause);
}

// ---- The computer's choices

int32_t KorSkillImpact::OnAiChoosePosition(const Soldiers&) {
    return battle->FimdMostEmptyMapGird(side(), skillType());
}

std::optional<KorSkillUseParam> KorSkillImpact::OnAiChooseTarget(Soldiers* users) {
    Soldiers own;
    // A caller's own list is reordered in place below; only without one does the battle supply the
    // candidates.
    if (!users) {
        own = battle->GetAISkillUserSoldier(*this);
        users = &own;
    }
    if (users->empty()) return {};
    if (skillData->needCareer == CareerRace::mushi) {
        // Priests under the cube are asked last.
        Soldiers last = battle->found<KorSoldier*>();
        for (KorSoldier* s : *users)
            if (s->HasBuff(BuffType::MoFang)) last.add(s);
        // The priests must be gathered in `last` before this, or they would be lost instead of
        // moved to the end.
        users->removeIf([](const KorSoldier* s) { return s->HasBuff(BuffType::MoFang); });
        users->addAll(last);
    }
    KorSoldier* target = GetAITarget(*users, *this);
    if (!target) return {};
    return KorSkillUseParam{target, {}};
}

}  // namespace Korvane
