#include "modes/arena/competition/challenge_history_page.h"

#include "battle/play/control/history/combat_history_manamger.h"
#include "player/team_manager.h"

namespace game {

DEFINE_VIEW(ChallengeHistoryUI)
DEFINE_VIEW(ChallengeHistoryPage)

void ChallengeHistoryUI::OnShow(const PastFight& fight) {
    ShowVersus(fight.versus);
    ShowOwnResult(fight.versus.firstWon, !fight.versus.firstWon);  // the challenger's, whoever that was
}

void ChallengeHistoryPage::OnRegisterEvent() {
    CombatHistoryManamger& history = *CombatHistoryManamger::Instance;
    whileOpen += history.actionCompetitionHistoryChange.add([this] { RefreshUI(); });
    whileOpen += history.actionQueryCompetitionHistory.add(
        [this](const std::string& id, const std::vector<NFMsg::MsgFormationPartner>& heroes,
               const NFMsg::KorSettlementAck* statistics) { ShowHeroes(id, heroes, statistics); });
}

std::vector<PastFight> ChallengeHistoryPage::Fights() const {
    std::vector<PastFight> all;
    for (const auto& record : CombatHistoryManamger::Instance->GetCompetitionHistoryList()) {
        const NFMsg::MsgCompetitionHistory& one = record->msg;
        all.push_back(
            {.id = record->id,
             .versus = {{one.challenger, one.crIcon, one.crLastRank, one.crNewRank, one.crLastRank < one.crNewRank},
                        {one.challenged, one.cdIcon, one.cdLastRank, one.cdNewRank, one.cdLastRank < one.cdNewRank},
                        one.win,
                        one.combatDate},
             .ownChallenge = one.playerId == TeamManager::Instance->id,
             .video = one.videoid});
    }
    return all;
}

bool ChallengeHistoryPage::IsStale() const {
    return !CombatHistoryManamger::Instance->competitionHistoryAsked.IsFresh();
}
void ChallengeHistoryPage::Query() { CombatHistoryManamger::Instance->QueryCompetitionHistory(); }
void ChallengeHistoryPage::AskHeroes(const std::string& id) {
    CombatHistoryManamger::Instance->QueryCompetitionHistoryPartners(id);
}

}  // namespace game
