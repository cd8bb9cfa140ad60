/*
 * Carries out what the card classes share: hits, wounds, volleys, waits and choices of user or
 * target. Hits go through the attacker, with this card named as the skill, so that the attacker's
 * own routines work out the damage. Other helpers ask the card's side about buffs and careers, and
 * the results are written to the record that the caller hands in. Lists returned here are built
 * anew for each call.
 */
#include "battle/effects/cards/skill_card.h"

#include "battle/effects/buffs/round_tick_buffs.h"

namespace Korvane {

KorDamage& SkillCard::hit(KorSoldier* by, KorSoldier* target, KorBaseInfo& info, int32_t rate, DamageAction mark) {
    return by->PerformHurtAttack(target, info, {.skill = this, .rate = rate, .onDamage = mark, .isOnceAttack = true});
}

void SkillCard::hitEach(KorSoldier* by, const Soldiers& targets, KorBaseInfo& info) {
    for (KorSoldier* s : targets) hit(by, s, info);
}

void SkillCard::hitAtOnce(KorSoldier* by, const Soldiers& targets, KorBaseInfo& info) {
    by->PerformHurtAttacks(targets, info, {.skill = this, .isOnceAttack = true});
}

KorBuffImpact* SkillCard::wound(Hurt& h, KorDamage& wd) {
    // The wound's depth is the damage of the hit plus the running intParam: a hit of 120 with 30
    // gives 150. The running value may have grown since the start, as DemonCutSkillImpact makes it
    // do. The caller has to append `wd` itself, and must expect null.
    KorBuffImpact* bleeding = h.target->AddBuff(h.attacker, cfg(buffParam), 1, &wd, nullptr, h.info);
    deepenWound(bleeding, wrapAdd(h.wd.hp, run(intParam)));
    return bleeding;
}

bool SkillCard::mageAttacksAgain(KorSoldier* user) {
    // Career and fitness are tested first, so that no chance is drawn for a user who couldn't
    // attack again anyway.
    if (skillData->needCareer != CareerRace::fashi || !user->CanGoTurn()) return false;
    const KorBuffImpact* surge = side()->GetBuffImpact(BuffType::MoFaYongDong);
    return surge && surge->IsProbability() && user->CanUseSkill();
}

void SkillCard::otherArchers(CardUse& use, Func<void(KorSoldier*, KorRoundInfo&)> shoot) {
    if (!isVolley()) return;
    // The user is left out, having shot already in the card's own record.
    for (KorSoldier* s : side()->FindSoldierByCareer(CareerRace::gongjianshou))
        if (s != use.user() && s->CanUseSkill()) shoot(s, furtherRecord(use, s));
}

const KorBuffImpact* SkillCard::magicWall() const {
    return skillData->propertyAtkType == PropertyAtkType::Magic ? side()->GetBuffImpact(BuffType::MagicWall) : nullptr;
}

void SkillCard::returnToHand(KorBaseInfo& info) {
    useRound = neverUsed;
    side()->AddCombatSkill(this, info, false);
}

void SkillCard::shortenFirstWait(int32_t heads, int32_t perRound) {
    // The gain is capped so that the wait doesn't fall below intParam. With 6 heads at 2 a round,
    // an initCD of 4 and an intParam of 2, 3 rounds are earned but 2 granted.
    SetCdEx(std::min(ratio(heads, perRound), wrapSub(skillData->initCD, cfg(intParam))));
}

int32_t SkillCard::headsOf(CareerRace career) const {
    const Soldiers& all = side()->soldiers;
    return cut(std::count_if(all.begin(), all.end(), [=](const KorSoldier* s) { return s->Career() == career; }));
}

KorSoldier* SkillCard::firstIfAnyBody(const Soldiers& list) {
    // One body anywhere in the list is enough, and the first is returned even if it is a spirit
    // itself. An empty list gives null.
    return std::any_of(list.begin(), list.end(), [](const KorSoldier* s) { return !s->IsLingTi(); }) ? list[0]
                                                                                                     : nullptr;
}

Soldiers SkillCard::fullestLine(KorSoldier* from, bool orItsTarget) const {
    Soldiers line = combat().found<KorSoldier*>();
    combat().FindMostSoldierByLine(from, from->PosRow(), from->PosCol(), from->AttackSoldierCamp(), line, {},
                                   orItsTarget, false);
    return line;
}

Soldiers SkillCard::usersFrom(const Soldiers* given) {
    if (!given) return combat().GetAISkillUserSoldier(*this);
    Soldiers own = combat().found<KorSoldier*>();
    // Copied, so that a caller can thin out the result without touching the given list.
    own.addAll(*given);
    return own;
}

KorSkillUseParam SkillCard::playAt(KorSoldier* user, int32_t pos) const {
    KorSkillUseParam param{user, combat().found<int32_t>()};
    param.targetPos.add(pos);
    return param;
}

std::optional<KorSkillUseParam> SkillCard::playOn(KorSoldier* user) {
    if (!user) return {};
    return KorSkillUseParam{user, {}};
}

}  // namespace Korvane
