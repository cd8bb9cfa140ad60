// The ready handshake and the card phase of each round: the sides take turns.
#include "battle/engine/search.h"

namespace Korvane {

// Two passes are needed: dropping empty damage can leave a record with nothing in it. Of three
// records, one empty and one holding only empty damage, a single one remains.
void KorCombat::finish(Rounds& rounds) {
    auto empty = [](const KorRoundInfo* r) { return r->IsEmpty(); };
    rounds.removeIf(empty);
    for (KorRoundInfo* r : rounds) r->RemoveEmptyDamage();
    rounds.removeIf(empty);
}

// ---- Ready

void KorCombat::SetCombatReady(int64_t playerID) {
    KorPlayer* p = FindPlayer(playerID);
    // Without cells there is no field yet, and nobody can be ready.
    if (cells.empty() || combatStage != KorCombatSatge::ready || winResult != KorResult::none || !p || p->isReady)
        return;
    Control call(*this);
    p->isReady = true;
    // The last player to be ready starts the battle within this very call, up to the first side's
    // turn and beyond if that side plays automatically.
    if (IsAllReady()) StartCombat();
}

bool KorCombat::IsAllReady() const {
    return std::all_of(teamList.begin(), teamList.end(),
                       [](const KorTeam* t) { return t->IsReady() || t->IsIgnoreReady(); });
}

void KorCombat::StartCombat() {
    tellHost(&KorListener::actionStartCombat, *this);
    for (KorTeam* t : teamList) {
        // Opening cards are played while the stage is still ready. JudgeCombatResult returns early
        // in that stage, so they can't decide the battle.
        Cards first = t->GetFirstUseSkill();
        if (first.empty()) continue;
        tellHost(&KorListener::actionTurnRound, *this, *t, first, List<KorAttrChange>());
        int64_t player = t->player[0]->playerID;
        // Played for the side's first player without the stage check, as no turn is open yet, and
        // without cost in mp.
        auto play = [&](KorSkillImpact* card, int64_t target, const List<int32_t>& positions) {
            UseSkill(player, card->id, target, positions, 0, false, true);
        };
        for (KorSkillImpact* card : first) {
            Soldiers users = GetAISkillUserSoldier(*card);
            SkillTargetType aim = card->skillData->targetType;
            SkillType type = card->skillType();
            if (aim == SkillTargetType::EmptyPosition && type != SkillType::YouHun) {
                // With target -1 and no positions, UseSkill lets the card choose for itself.
                if (type == SkillType::ZhaoHuanAddSkill || type == SkillType::ChongDong)
                    play(card, -1, {});
                else if (int32_t pos = card->OnAiChoosePosition(users); pos != -1)
                    UseSkill(player, card->id, -1, pos, 0, false, true);
                continue;
            }
            // Offered twice; once played it has left the hand.
            if (aim == SkillTargetType::DirectRelease) play(card, -1, {});
            auto choice = card->OnAiChooseTarget(&users);
            if (choice && choice->tarSoldier)
                play(card, choice->tarSoldier->soldierID, choice->targetPos);
            else
                play(card, -1, {});
        }
    }
    StartUseSkill();
}

// ---- Turns

void KorCombat::StartUseSkill() {
    ++combatRound;
    // At the first round the stage is still ready and this does nothing. Later it may end the
    // battle, and StartTeamUseSkill then stops at once.
    JudgeCombatResult(true);  // the round limit
    combatStage = KorCombatSatge::useSkill;
    // Counts the turns finished in this round; GetNowUseSkillTeam derives the side from it.
    mUseSkillSeq = 0;
    for (KorTeam* t : teamList) t->SetPlayerFinish(false);
    StartTeamUseSkill();
}

KorTeam* KorCombat::GetNowUseSkillTeam() const {
    if (mUseSkillSeq >= mSkillTeams.size()) return nullptr;
    // In round 1 turn 0 gives index 0 and turn 1 index 1. In round 2 turn 0 gives index 1, so the
    // other side opens.
    return mSkillTeams[(mUseSkillSeq ^ combatRound) & 1 ? 0 : 1];  // the sides take turns to open a round
}

// Matches the rule above one round ahead: in round 1 it gives index 1, the side that opens round
// 2.
KorTeam* KorCombat::GetNextFirstTeam() const { return mSkillTeams.empty() ? nullptr : mSkillTeams[combatRound & 1]; }

void KorCombat::StartTeamUseSkill() {
    if (winResult != KorResult::none) return;
    KorTeam* t = GetNowUseSkillTeam();
    List<KorAttrChange> changes(records);
    Cards drawn = t->GetRoundSkill(changes);
    // The host learns of the drawn cards before it gets the record of what drawing them set off.
    tellHost(&KorListener::actionTurnRound, *this, *t, drawn, changes);

    Rounds rounds(records);
    KorRoundInfo& info = *rounds.add(&newRound(nullptr, KorRoundInfoType::skillRound));
    if (!drawn.empty()) {
        // One damage entry is shared by all cards drawn this turn.
        KorDamage& wd = info.add(t->GetADamageSoldier());
        for (KorSkillImpact* card : drawn) {
            CardGain gain{card, info, wd};
            t->OnTeamGetSkill(gain);
        }
    }
    t->OnAfterGetSkill(rounds);
    finish(rounds);
    if (!rounds.empty()) tellHost(&KorListener::actionGetSkillRound, *this, *t, rounds);

    for (int32_t i = 0; i < t->player.size(); ++i) {
        KorPlayer* p = t->player[i];
        if (!p->IsAoto()) continue;
        OnAiUseSkill(*p);
        // For the side's last player this passes the turn on, so the other side's turn or the
        // whole action round can run inside this loop.
        SetUseSkillFinish(p->playerID);
    }
}

bool KorCombat::SetUseSkillFinish(int64_t playerID) {
    KorPlayer* p = FindPlayer(playerID);
    if (combatStage != KorCombatSatge::useSkill || winResult != KorResult::none || !p ||
        p->winTeam != GetNowUseSkillTeam())
        return false;
    Control call(*this);
    Rounds rounds(records);
    KorRoundInfo& info = *rounds.add(&newRound(nullptr, KorRoundInfoType::skillRound));
    for (int32_t i = 0; i < p->soldiers.size(); ++i) p->soldiers[i]->OnUseSkillRound(info);
    tellHost(&KorListener::actionSkillRound, *this, *p, rounds);
    // A player who had finished already must not move the turn on again.
    if (p->isFinish) return true;
    p->isFinish = true;
    if (!p->winTeam->IsFinish()) return true;
    // Raised before the next step, because both StartTeamUseSkill and the turn checks read the
    // side from it.
    ++mUseSkillSeq;
    if (IsAllFinishRound())
        StartRound();
    else
        StartTeamUseSkill();
    return true;
}

// ---- Cards

bool KorCombat::UseSkill(int64_t playerID, int64_t skillID, int64_t targetID, int32_t position, int64_t skillRealUser,
                         bool needUseSkillStage, bool IgnoreMp) {
    List<int32_t> positions(scratch);
    // A negative position means none, and the list stays empty.
    if (position >= 0) positions.add(position);
    return UseSkill(playerID, skillID, targetID, positions, skillRealUser, needUseSkillStage, IgnoreMp);
}

bool KorCombat::UseSkill(int64_t playerID, int64_t skillID, int64_t targetID, const List<int32_t>& positions,
                         int64_t skillRealUser, bool needUseSkillStage, bool IgnoreMp) {
    // All checks down to Control refuse without a trace: no mp is spent and no hook runs. Opening
    // and spirit cards come with needUseSkillStage off, as no side's turn is open for them.
    if ((needUseSkillStage && combatStage != KorCombatSatge::useSkill) || winResult != KorResult::none) return false;
    KorPlayer* p = FindPlayer(playerID);
    if (!p || (needUseSkillStage && p->winTeam != GetNowUseSkillTeam())) return false;
    KorSkillImpact* card = p->FindSkill(skillID);
    if (!card || card->HasFlag(KorSkillFlag::suoding) || (!IgnoreMp && card->CostMp() > p->mp)) return false;
    KorSoldier* realUser = skillRealUser != 0 ? FindSoldier(skillRealUser) : nullptr;
    if (skillRealUser != 0 && !realUser) return false;
    // Each position must be a cell and appear once. For 4, 9, 4 the find at index 2 answers 0, and
    // the play is refused.
    for (int32_t i = 0; i < positions.size(); ++i)
        if (!GetKorMapGird(positions[i]) || positions.find(positions[i]) != i) return false;
    KorSoldier* onWhom = FindSoldier(targetID);
    // Both -1 and 0 stand for no target; another ID that isn't found is an error.
    if (!onWhom && targetID != -1 && targetID != 0) return false;
    if (onWhom && onWhom->side()->utilsSoldiers.has(onWhom)) return false;  // banished

    Control call(*this);
    Level level(guard);
    if (!level) return false;
    std::optional<UseSkillFailedType> tips;
    std::optional<KorSkillUseParam> target;
    // Target 0 without positions counts as a choice of nothing and is checked as such. Only -1
    // without positions leaves the choice to the card.
    bool chosen = targetID != -1 || !positions.empty();
    if (chosen)
        target = KorSkillUseParam{onWhom, positions.copy(scratch)};
    else
        target = card->OnAiChooseTarget(nullptr);
    bool legal = !chosen || card->IsLegalUseParam(*target, tips);
    // Such a card takes no target. A given one has to be legal first, is then dropped, and the
    // empty parameter is checked in its turn.
    if (legal && card->skillData->targetType == SkillTargetType::DirectRelease) {
        target = KorSkillUseParam{};
        legal = card->IsLegalUseParam(*target, tips);
    }
    if (!legal || !target) {
        if (tips && !p->IsAoto()) tellHost(&KorListener::actionUseSkillTips, *this, *p->winTeam, *tips);
        return false;
    }

    Rounds rounds(records);
    KorRoundInfo& info = *rounds.add(&newRound(realUser ? realUser : target->tarSoldier, KorRoundInfoType::useSkill));
    // Paid before the card's hooks run, so these see the reduced mp.
    if (!IgnoreMp) p->AddMp(-card->CostMp(), info.attrs);
    CardUse use{*target, info, rounds};
    card->BeforeUseSkill(use);
    card->Play(use, skillRealUser);
    finish(rounds);
    // The host gets at least one record, even for a card that did nothing.
    if (rounds.empty()) rounds.add(&info);
    tellHost(&KorListener::actionUseSkill, *this, *card, *p, rounds);
    // Judged after the play was told, so the result comes last.
    JudgeCombatResult(true);
    return true;
}

// Rounds until the card can come back, or -1 if it is unknown or, once played, in the hand again.
// A soldier ID takes precedence over the player ID.
int32_t KorCombat::GetSkillCD(int64_t skillID, int64_t soldierID, int64_t playerID) const {
    const KorSoldier* s = soldierID != 0 ? FindSoldier(soldierID) : nullptr;
    const KorPlayer* p = soldierID != 0 ? (s ? s->player() : nullptr) : playerID != 0 ? FindPlayer(playerID) : nullptr;
    if (!p) return -1;
    for (KorSkillImpact* card : s ? s->skillImps : p->teamSkillImps) {
        if (card->id != skillID) continue;
        // With a cooldown of 3, a card played in round 5 has 2 left in round 6.
        if (card->useRound > KorSkillImpact::neverUsed)
            return p->FindSkill(skillID) ? -1 : card->GetCD() - (combatRound - card->useRound);
        if (combatRound > card->InitCD()) return 0;
        // For a card not yet played: InitCD 4 in round 2 leaves 2. A useRound one below neverUsed
        // takes off one more.
        return std::max(0, card->InitCD() - combatRound - (KorSkillImpact::neverUsed - card->useRound));
    }
    return -1;
}

Soldiers KorCombat::GetAISkillUserSoldier(KorSkillImpact& skill) {
    Soldiers users = found<KorSoldier*>();
    eachSoldier(*this, [&](KorSoldier* s) {
        if (skill.CanUseSkillSoldier(s)) users.add(s);
    });
    return users;
}

// Spirit cards are played by themselves when the action round begins; those left over are destroyed.
void KorCombat::OnAiUseYouHunSkill(KorPlayer& player, KorRoundInfo& info) {
    Cards cards = found<KorSkillImpact*>();
    for (KorSkillImpact* card : player.FindSkills(SkillType::YouHun)) {
        SkillTargetType aim = card->skillData->targetType;
        // Each card is held against the full mp alone. With 5 mp, cards of 3 and 4 are both
        // gathered; after the first, UseSkill refuses the second.
        if (card->CostMp() <= player.mp && !card->HasFlag(KorSkillFlag::suoding) &&
            (aim == SkillTargetType::DirectRelease || aim == SkillTargetType::EmptyPosition))
            cards.add(card);
    }
    // Lower youHunRank first, then the higher career rate, the higher aiOrder and the higher
    // skillClass.
    listSort(cards, [&](const KorSkillImpact* a, const KorSkillImpact* b) {
        const KorSkillData &da = *a->skillData, &db = *b->skillData;
        if (int by = order(youHunRank(a), youHunRank(b))) return by;
        if (int by = order(player.GetAICareerRate(db.needCareer), player.GetAICareerRate(da.needCareer))) return by;
        if (int by = order(db.aiOrder, da.aiOrder)) return by;
        return order(static_cast<int>(db.skillClass), static_cast<int>(da.skillClass));
    });
    for (KorSkillImpact* card : cards) {
        auto choice = card->OnAiChooseTarget(nullptr);
        if (choice && choice->tarSoldier)
            UseSkill(player.playerID, card->id, choice->tarSoldier->soldierID, choice->targetPos, 0, false, false);
        else
            UseSkill(player.playerID, card->id, -1, -1);  // refused: no side's turn is open now
    }
    // Searched anew, since the plays above may have changed the hand.
    for (KorSkillImpact* card : player.FindSkills(SkillType::YouHun))
        player.SetSkillFlag(card, KorSkillFlag::xiaohui, true, info);
}

}  // namespace Korvane
