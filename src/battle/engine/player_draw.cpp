// How cards come into a player's hand.
#include <algorithm>

#include "battle/engine/combat.h"

namespace Korvane {

void KorPlayer::take(KorSkillImpact* skill) {
    // Stamped even when the card is already held; only the adding is skipped then.
    skill->useRound = combat().combatRound;
    if (!skillImps.has(skill)) skillImps.add(skill);
}

// Cards of fighters that may act, then the side's.
template <class OfSoldier, class OfSide> Cards KorPlayer::candidates(OfSoldier ofSoldier, OfSide ofSide) {
    // The order of this list matters: pick() turns a random index into a card, so another order
    // gives other cards for the same chance.
    Cards list = combat().found<KorSkillImpact*>();
    for (KorSoldier* s : soldiers)
        if (s->CanFind() && !s->IsClone())
            for (KorSkillImpact* card : s->skillImps)
                if (ofSoldier(s, card)) list.add(card);
    for (KorSkillImpact* card : teamSkillImps)
        if (ofSide(card)) list.add(card);
    return list;
}

// Chance picks, one draw each.
void KorPlayer::pick(Cards& from, int32_t count, Cards& picked, bool topFirst) {
    // Ends early when the cards run out: asked for 3 with 2 left, it picks 2. A picked card leaves
    // the list, so it cannot come twice.
    for (; count > 0 && !from.empty(); --count) {
        int32_t at = -1;
        // A topskill card is taken without asking chance, the first in the list before the others.
        if (topFirst)
            for (int32_t i = 0; at < 0 && i < from.size(); ++i)
                if (from[i]->HasFlag(KorSkillFlag::topskill)) at = i;
        if (at < 0) at = combat().Random(0, from.size());
        picked.add(from[at]);
        from.removeAt(at);
    }
}

// A drawn card costs what it says, unless it may keep its price once.
void KorPlayer::resetPrices(const Cards& drawn) {
    // Removing the flag uses up the exception: the card keeps mpEx this time and loses it at the
    // next draw, unless flagged again.
    for (KorSkillImpact* card : drawn)
        if (!card->RemoveFlag(KorSkillFlag::keepmpex)) card->mpEx = 0;
}

Cards KorPlayer::GetFirstSkill() {
    // Does not go through take(): useRound stays as it was, and the cards must not be in the hand
    // yet.
    Cards first = combat().found<KorSkillImpact*>();
    for (KorSoldier* s : soldiers)
        if (s->CanFind() && !s->IsClone())
            for (KorSkillImpact* card : s->skillImps)
                if (card->HasFlag(KorSkillFlag::firstGetUse)) {
                    first.add(card);
                    skillImps.add(card);
                }
    return first;
}

// Only chooses; the callers put the cards into the hand. The result holds the sure cards of the
// first round, then the picked ones.
Cards KorPlayer::GetNextSkill(int32_t count, bool needCareer, CareerRace career) {
    Cards dealt = combat().found<KorSkillImpact*>(), picked = combat().found<KorSkillImpact*>();
    Cards from = candidates(
        [&](const KorSoldier* s, KorSkillImpact* card) {
            // These come on top of count: with a count of 3 and two such cards, up to 5 are dealt.
            // They skip the tests below, the hand included, which is why callers that may run
            // again in this round check it themselves.
            if (combat().combatRound == 1 && card->HasFlag(KorSkillFlag::firstGet)) return dealt.add(card), false;
            // The career asked for is compared with the card's need, not with the fighter's own
            // career. The side's cards below are not tested for it.
            bool fits = !needCareer || card->skillData->needCareer == career ||
                        (career == CareerRace::shushi && card->skillType() == SkillType::YinBao);
            return fits && !s->IsLingTi() && card->CanUse() && !FindSkill(card->id);
        },
        [&](KorSkillImpact* card) { return card->CanUse() && !FindSkill(card->id); });
    pick(from, count, picked, true);
    // Before the two lists are joined, so the cards dealt for sure keep their mpEx.
    resetPrices(picked);
    dealt.addAll(picked);
    return dealt;
}

Cards KorPlayer::GetRoundSkill(List<KorAttrChange>& changes) {
    // Cards that nobody is left to use go.
    skillImps.removeIf([&](KorSkillImpact* card) {
        CareerRace need = card->skillData->needCareer;
        // Cards without a needed career, without a fighter or from the side's cards stay in any
        // case.
        if (need == CareerRace::None || !card->soldier || teamSkillImps.has(card)) return false;
        auto able = [=](const KorSoldier* s) { return !s->IsDie() && s->IsCareerRace(need); };
        // One living fighter of that career anywhere on the side is enough, even if it belongs to
        // another player.
        return std::none_of(winTeam->soldiers.begin(), winTeam->soldiers.end(), able) &&
               std::none_of(winTeam->utilsSoldiers.begin(), winTeam->utilsSoldiers.end(), able);
    });

    int32_t round = combat().combatRound;
    int32_t count = wrapAdd(winTeam->GetProperty(nullptr, PropertyType::SkillRoundNum), GetExtraSkillImpact(round));
    Cards drawn = GetNextSkill(count);
    // The enemy has its say while the cards are still outside the hand, so a change to the list
    // decides what is taken.
    OnEnemyGetChengJieSkillImpact(drawn, round);
    for (KorSkillImpact* card : drawn) {
        take(card);
        MoJingOnGetSkill(card, changes);
    }
    // Gathered apart, so extra cards cause no further extra cards; they join the result only after
    // all are taken.
    Cards more = combat().found<KorSkillImpact*>();
    OnSkillRoundGetSkill(drawn, more);
    for (KorSkillImpact* card : more) {
        take(card);
        MoJingOnGetSkill(card, changes);
    }
    drawn.addAll(more);

    // Grows with the rounds up to SkillRoundMp: with 10 there, round 3 gives 3 and round 12 gives
    // 10. What is added afterwards is not held to that limit, only to the side's most in AddMp.
    int32_t gain = std::min(round, winTeam->GetProperty(nullptr, PropertyType::SkillRoundMp));
    gain = wrapAdd(gain, winTeam->GetProperty(nullptr, PropertyType::SkillExRoundMp));
    AddMp(wrapAdd(gain, GetExtraMP(round)), changes);
    return drawn;
}

Cards KorPlayer::AddNextSkill(int32_t count, KorDamage& wd, bool needCareer, CareerRace career) {
    Cards drawn = GetNextSkill(count, needCareer, career);
    for (KorSkillImpact* card : drawn) {
        // In the first round GetNextSkill can return cards that are already held.
        if (skillImps.has(card)) continue;
        take(card);
        wd.addCard().add(card);
        MoJingOnGetSkill(card, wd.attrs());
    }
    return drawn;
}

Cards KorPlayer::GetCombatSkill(int32_t count, KorBaseInfo& info) {
    Cards drawn = GetNextSkill(count);
    // Left before a record is made, so an empty draw leaves none.
    if (drawn.empty()) return drawn;
    KorDamage& wd = info.add(soldiers.empty() ? nullptr : soldiers[0]);
    for (KorSkillImpact* card : drawn) {
        if (skillImps.has(card)) continue;
        take(card);
        // Must follow take(), which stamps the current round: drawn during round 4, the card
        // carries 5.
        if (combat().combatStage == KorCombatSatge::round) ++card->useRound;
        winTeam->OnGetSkill(card, this, info, wd);
    }
    wd.addCard().addAll(drawn);
    return drawn;
}

KorSkillImpact* KorPlayer::GetNextSoldierSkillByID(KorSoldier* s, int32_t config) {
    if (!s->CanFind() || s->IsClone() || s->IsLingTi()) return nullptr;
    // No chance here: the first usable card with this config that is not in the hand.
    for (KorSkillImpact* card : s->skillImps)
        if (card->ConfigID() == config && card->CanUse() && !FindSkill(card->id)) return card;
    return nullptr;
}

void KorPlayer::AddNextSoldierSkillByID(KorSoldier* s, int32_t config, KorBaseInfo& info) {
    KorSkillImpact* card = GetNextSoldierSkillByID(s, config);
    if (!card) return;
    KorDamage& wd = info.add(card->soldier);
    take(card);
    wd.addCard().add(card);
    MoJingOnGetSkill(card, wd.attrs());
    Cards drawn = combat().found<KorSkillImpact*>(), more = combat().found<KorSkillImpact*>();
    // The single card counts as a draw of its own, so fighters and the side's buffs may add cards
    // to it as in GetRoundSkill.
    drawn.add(card);
    OnSkillRoundGetSkill(drawn, more);
    for (KorSkillImpact* another : more) {
        if (skillImps.has(another)) continue;
        take(another);
        MoJingOnGetSkill(another, wd.attrs());
    }
}

Cards KorPlayer::AddRandomHuDunSkill(int32_t count) {
    // Only picks: hand and prices stay as they are, and cards already held are not left out.
    Cards picked = combat().found<KorSkillImpact*>();
    auto shield = [](const KorSkillImpact* card) { return card->IsHuDunSkill(); };
    Cards from = candidates([=](const KorSoldier*, KorSkillImpact* card) { return shield(card); }, shield);
    pick(from, count, picked, false);
    return picked;
}

Cards KorPlayer::GetRandomInCDSkill(int32_t count, bool needCareer, const List<CareerRace>& careers) {
    Cards picked = combat().found<KorSkillImpact*>();
    // Asks CDMoreThanOne instead of CanUse, so cards that are not ready yet can come too.
    auto waiting = [this](KorSkillImpact* card) { return !card->CDMoreThanOne() && !FindSkill(card->id); };
    Cards from = candidates(
        [&](const KorSoldier* s, KorSkillImpact* card) {
            // Here the fighter's career counts, not the card's need. With needCareer and an empty
            // list no fighter's card fits, but the side's still do.
            bool fits = !needCareer ||
                        std::any_of(careers.begin(), careers.end(), [=](CareerRace c) { return s->IsCareerRace(c); });
            return fits && !s->IsLingTi() && waiting(card);
        },
        waiting);
    pick(from, count, picked, false);
    resetPrices(picked);
    return picked;
}

void KorPlayer::OnSkillRoundGetSkill(const Cards& drawn, Cards& more) {
    for (int32_t i = 0; i < soldiers.size(); ++i)
        if (soldiers[i]->CanFind()) soldiers[i]->OnSkillRoundGetSkill(drawn, more);
    winTeam->tellBuffs<&KorImpact::OnSkillRoundGetSkill>(drawn, more);
}

// One enemy with the punishing ability has a say in the draw: once chosen, always the same.
void KorPlayer::OnEnemyGetChengJieSkillImpact(Cards& drawn, int32_t round) {
    const KorTeam* enemy = combat().FindEnemy(winTeam->teamID);
    if (!enemy || enemy->player.empty()) return;
    Soldiers chosen = combat().found<KorSoldier*>(), others = combat().found<KorSoldier*>();
    auto ability = [](const KorSoldier* s) { return s->GetAbilityImpact(AbilityType::ChengJieTwo); };
    auto gather = [&](const Soldiers& from, bool onGrid) {
        for (KorSoldier* s : from)
            if (const KorAbilityImpact* a = s->IsDie() ? nullptr : ability(s)) {
                // A marked fighter counts only on the grid; one in utilsSoldiers lands in neither
                // list, so an unmarked one can be chosen instead.
                if (a->GetParam(highestParam) == 1 && onGrid) chosen.add(s);
                if (a->GetParam(highestParam) == 0) others.add(s);
            }
    };
    gather(enemy->soldiers, true);
    gather(enemy->utilsSoldiers, false);

    KorAbilityImpact* acts = nullptr;
    if (!chosen.empty()) {
        // Draws even for a single fighter, unlike GetSkillLevelHighestSoldier; a shortcut would
        // change how often chance is asked.
        acts = ability(chosen[combat().Random(0, chosen.size())]);
    } else if (!others.empty()) {
        // Starts at 0, so when all levels are below 0 nobody remains and nobody acts.
        int32_t highest = 0;
        for (const KorSoldier* s : others) highest = std::max(highest, ability(s)->abilityData->level);
        others.removeIf([=](const KorSoldier* s) { return ability(s)->abilityData->level != highest; });
        if (others.empty()) return;
        acts = ability(others[combat().Random(0, others.size())]);
        // The mark puts this fighter into the chosen list at the next draw, if it is on the grid
        // by then.
        acts->SetParam(highestParam, 1);
    }
    if (acts) acts->OnEnemyGetSkillImpact(drawn, round, this);
}

}  // namespace Korvane
