#include "modes/arena/ladder/arena_window.h"

#include "battle/play/control/history/combat_history_manamger.h"
#include "content/language_manager.h"
#include "player/city_event.h"
#include "player/team_manager.h"
#include "social/ranks/rank_manager.h"
#include "ui/mode_widgets.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(ArenaWindow)

void ArenaWindow::OnRefreshPage() {
    using enum ArenaPageType;
    constexpr int arena = 166, ranking = 120, history = 168;
    TeamManager& team = *TeamManager::Instance;
    const ArenaPageType page = GetCurrPage();
    if (page == ArenaHistory) team.OperaNewMsg(CityEventType::ArenaHistory, false);
    mLabName->setText(page == ArenaCombat ? LanguageManager::GetLanguage(arena)
                                          : JoinTitle(arena, page == ArenaRank ? ranking : history));
    mTrDotCombat->setActive(page != ArenaCombat && team.GetDotShow(CityEventType::ArenaCombat));
    mTrDotHistory->setActive(team.GetDotShow(CityEventType::ArenaHistory));
}

void ArenaWindow::OnCloseWindow() {
    CombatHistoryManamger::Instance->arenaHistoryAsked = {};
    PageWindowBase::OnCloseWindow();
    RankManager::Instance->ClearRankQueryData(ServerRankType::arena);
}

void ArenaWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    mNowPage = int(ArenaPageType::ArenaCombat);
    UIManager::Instance()->CloseWindow(this, true);
}

}  // namespace game
