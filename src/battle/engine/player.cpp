/*
 * Keeps a player's MP, sums what its fighters and its side's buffs add to MP and to the draw, and
 * counts careers for the computer; OnInitAI has to run before GetAICareerRate finds anything. It
 * also settles which single holder of an ability acts for the others. That choice is stored in the
 * ability's highestParam, so later calls return the same fighter while it qualifies.
 */
#include "battle/engine/player.h"

#include <algorithm>

#include "battle/engine/combat.h"

namespace Korvane {

KorPlayer::KorPlayer(Arena& a, KorTeam& side)
    : soldiers(a), substitutes(a), winTeam(&side), skillImps(a), teamSkillImps(a), mDicCareerCount(a) {}

KorCombat& KorPlayer::combat() const { return winTeam->combat(); }

// ---- MP

void KorPlayer::AddMp(int32_t value, List<KorAttrChange>& changes) {
    // A loss is cut to what is there, so the record tells the real change: with 3 MP, -5 becomes
    // -3.
    if (wrapAdd(mp, value) <= 0) value = -mp;
    mp = std::max(0, std::min(wrapAdd(mp, value), winTeam->GetProperty(nullptr, PropertyType::SkillMaxMp)));
    changes.add({AttributeName::mp, this, value});
}

int32_t KorPlayer::GetExtraMP(int32_t round) {
    int32_t total = 0;
    for (int32_t i = 0; i < soldiers.size(); ++i) total = wrapAdd(total, soldiers[i]->GetExtraMP(round));
    return wrapAdd(total, winTeam->buffImps.sum<&KorImpact::GetExtraMP>(round));
}

int32_t KorPlayer::GetExtraSkillImpact(int32_t round) {
    int32_t total = 0;
    for (int32_t i = 0; i < soldiers.size(); ++i) total = wrapAdd(total, soldiers[i]->GetExtraSkillImpact(round));
    return wrapAdd(total, winTeam->buffImps.sum<&KorImpact::GetExtraSkillImpact>(round));
}

// ---- For the computer

void KorPlayer::OnInitAI() {
    // Counted once: later deaths or newcomers do not change the numbers.
    if (!mDicCareerCount.empty()) return;
    for (const KorSoldier* s : soldiers) {
        auto known = std::find_if(mDicCareerCount.begin(), mDicCareerCount.end(),
                                  [=](const CareerCount& c) { return c.career == s->Career(); });
        if (known != mDicCareerCount.end())
            ++known->count;
        else
            mDicCareerCount.add({s->Career(), 1});
    }
}

int32_t KorPlayer::GetAICareerRate(CareerRace career) const {
    for (const CareerCount& c : mDicCareerCount)
        if (c.career == career) return c.count;
    return 0;
}

// ---- One holder of an ability acts for all, and stays the one

static KorAbilityImpact* firstOf(const KorSoldier* s, AbilityType type) {
    // Callers use the result unchecked, so they pass only fighters already known to hold the
    // ability.
    for (KorAbilityImpact* a : s->abilityImps)
        if (a->abilityType() == type) return a;
    return nullptr;
}

KorSoldier* KorPlayer::GetSkillLevelHighestSoldier(AbilityType type) {
    Soldiers holders = combat().found<KorSoldier*>();
    for (const Soldiers* list : {&soldiers, &winTeam->utilsSoldiers})
        for (KorSoldier* s : *list)
            if (s->HasAbility(type) && !s->IsDie() && !s->IsCalled()) holders.add(s);
    if (holders.empty()) return nullptr;
    // A holder marked earlier wins over any level; from the end, so the last marked one counts.
    for (int32_t i = holders.size(); i-- > 0;)
        if (firstOf(holders[i], type)->GetParam(highestParam) > 0) return holders[i];

    int32_t highest = -1;
    for (const KorSoldier* s : holders) highest = std::max(highest, firstOf(s, type)->abilityData->level);
    holders.removeIf([=](const KorSoldier* s) { return firstOf(s, type)->abilityData->level != highest; });
    if (holders.empty()) return nullptr;
    // Of levels 1, 3 and 3 the two with 3 remain and chance decides; a single one costs no draw.
    KorSoldier* chosen = holders[holders.size() == 1 ? 0 : combat().Random(0, holders.size())];
    firstOf(chosen, type)->SetParam(highestParam, 1);
    return chosen;
}

void KorPlayer::MoJingOnGetSkill(KorSkillImpact* skill, List<KorAttrChange>& changes) {
    if (skill->HasFlag(KorSkillFlag::xiaohuiByUse)) return;
    // Looked up before the card's owner is checked, so even a side's card can fix the holder.
    const KorSoldier* holder = GetSkillLevelHighestSoldier(AbilityType::MoJingTwo);
    if (skill->soldier && (!holder || holder == skill->soldier)) skill->soldier->OnSkillImpactGet(changes);
}

}  // namespace Korvane
