#include "modes/arena/ladder/arena_history_page.h"

#include "battle/play/control/history/combat_history_manamger.h"
#include "modes/arena/arena_manager.h"
#include "modes/arena/ladder/arena_challenge.h"
#include "player/team_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(ArenaHistoryUI)
DEFINE_VIEW(ArenaHistoryPage)

void ArenaHistoryUI::OnShow(const PastFight& fight) {
    const bool won = fight.versus.firstWon == fight.ownChallenge;
    ShowVersus(fight.versus);
    ShowOwnSide(fight.ownChallenge);
    ShowOwnResult(won, !won && fight.avenge == 0);
    mTrCombat->setActive(fight.avenge > 0);
}

void ArenaHistoryUI::OnClickCombat() {
    GameUtils::PlaySound("click");
    if (!CheckArenaChallenge()) return;
    ChooseArenaAttack([target = Data().avenge, record = Data().id](int index) {
        ArenaManager::Instance->ArenaRevenge(target, index, record);
    });
}

void ArenaHistoryPage::OnRegisterEvent() {
    CombatHistoryManamger& history = *CombatHistoryManamger::Instance;
    whileOpen += history.actionArenaHistoryChange.add([this] { RefreshUI(); });
    whileOpen += history.actionQueryHistory.add(
        [this](const std::string& id, const std::vector<NFMsg::MsgHistoryPartner>& heroes,
               const NFMsg::KorSettlementAck* statistics) { ShowHeroes(id, AsTeam(heroes), statistics); });
    // After a skipped revenge the page is still open, and must not offer it again.
    whileOpen +=
        TeamManager::Instance->actionArenaCombatEnd.add([this](const NFMsg::ArenaCombatResultAck&) { Query(); });
}

std::vector<PastFight> ArenaHistoryPage::Fights() const {
    std::vector<PastFight> all;
    for (const auto& record : CombatHistoryManamger::Instance->GetArenaHistoryList()) {
        const NFMsg::MsgArenaHistory& one = record->msg;
        const bool attacked = one.playerId == TeamManager::Instance->id;
        all.push_back(
            {.id = record->id,
             .versus = {{one.challenger, one.crIcon, one.crLastRank, one.crNewRank, one.crNewRank <= one.crLastRank},
                        {one.challenged, one.cdIcon, one.cdLastRank, one.cdNewRank, one.cdNewRank <= one.cdLastRank},
                        one.win,
                        one.combatDate},
             .ownChallenge = attacked,
             .video = one.videoid == 0 ? "" : std::to_string(one.videoid),
             .avenge = !attacked && one.win && one.flag == 0 ? one.playerId : 0});
    }
    return all;
}

bool ArenaHistoryPage::IsStale() const { return !CombatHistoryManamger::Instance->arenaHistoryAsked.IsFresh(); }
void ArenaHistoryPage::Query() { CombatHistoryManamger::Instance->QueryArenaHistory(); }
void ArenaHistoryPage::AskHeroes(const std::string& id) {
    CombatHistoryManamger::Instance->QueryArenaHistoryPartners(id);
}

}  // namespace game
