#include "modes/arena/competition/challenge_arena_window.h"

#include "battle/play/control/history/combat_history_manamger.h"
#include "content/language_manager.h"
#include "modes/arena/arena_manager.h"
#include "player/team_manager.h"
#include "social/ranks/rank_manager.h"
#include "ui/mode_widgets.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(ChallengeArenaWindow)

void ChallengeArenaWindow::OnOpenWindow() {
    if (std::exchange(ArenaManager::Instance->fromCompetetionRecord, false))
        mNowPage = int(ChallengePageType::ChallengeHistory);
    PageWindowBase::OnOpenWindow();
}

void ChallengeArenaWindow::OnRefreshPage() {
    using enum ChallengePageType;
    constexpr int competition = 410524, history = 168, ranking = 120;
    const ChallengePageType page = GetCurrPage();
    mLabName->setText(page == ChallengeCombat ? LanguageManager::GetLanguage(competition)
                                              : JoinTitle(competition, page == ChallengeHistory ? history : ranking));
}

void ChallengeArenaWindow::OnCloseWindow() {
    CombatHistoryManamger::Instance->competitionHistoryAsked = {};
    PageWindowBase::OnCloseWindow();
}

void ChallengeArenaWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    TeamManager::Instance->ChangeStage(StageType::TownStage);
    RankManager::Instance->ClearRankQueryData(ServerRankType::Competition);
}

}  // namespace game
