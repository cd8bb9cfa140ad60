#include "modes/arena/competition/challenge_match_window.h"

#include "content/joined_words.h"
#include "content/language_manager.h"
#include "core/game_setting.h"
#include "core/game_time.h"
#include "core/session.h"
#include "modes/arena/arena_manager.h"
#include "modes/arena/competition/challenge_match_tip.h"
#include "modes/arena/competition/competition_formation.h"
#include "player/team_manager.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(ChallengeMatchWindow)

void ChallengeMatchWindow::OnRegisterEvent() {
    LiveMatchWindow::OnRegisterEvent();
    ArenaManager& arena = *ArenaManager::Instance;
    for (engine::Action<>* change :
         {&arena.actionCompetitionMatch, &arena.actionQueryCompetition, &arena.actionReconnect})
        whileOpen += change->add([this] { RefreshUI(); });
    whileOpen += arena.actionCompetitionMatchUpdate.add([this] { OnCompetitionMatchUpdate(); });
    whileOpen += arena.actionQueryPlayerFormation.add([](const ChallengeMatchTip::Param& heroes) {
        UIManager::Instance()->OpenWindowByParam<ChallengeMatchTip>(heroes);
    });
}

void ChallengeMatchWindow::OnOpenWindow() { RefreshUI(); }

void ChallengeMatchWindow::OnCompetitionMatchUpdate() {
    ArenaManager& arena = *ArenaManager::Instance;
    if (GameSetting::ChallengeCombatAuto && !arena.SelfReady) arena.CompetitionReady();
    RefreshUI();
}

void ChallengeMatchWindow::RefreshUI() {
    constexpr int longOverdue = 30, pointsText = 410785;
    const ArenaManager& arena = *ArenaManager::Instance;
    if (arena.CompetitionState() == MatchStage::Idle) return Close();
    const bool matched = arena.CompetitionState() == MatchStage::Matched;
    const TeamManager& team = *TeamManager::Instance;
    const auto points = [](int count) { return GameUtils::Fact(LanguageManager::GetLanguage(pointsText), count); };
    const MatchPlayer own{team.name, team.Head(), arena.MsgCompetition ? points(arena.MsgCompetition->point) : "",
                          matched && arena.SelfReady};
    mTrArray->setActive(matched && !arena.SelfReady);
    mTrView->setActive(matched && !arena.EnemyReady);
    isLoadCD = matched && GameTime::CurrentTime() < arena.match_time + longOverdue;
    if (!matched) return ShowSearching(own);
    const auto& other = arena.CompetitionPlayerAck;
    if (!other) return ShowMatched(own, nullptr);  // after a lost connection, until he is told again
    const MatchPlayer opponent{other->name, other->icon, points(other->point), arena.EnemyReady};
    ShowMatched(own, &opponent);
}

void ChallengeMatchWindow::OnUpdate() {
    constexpr int searching = 410528, found = 410529;
    LiveMatchWindow::OnUpdate();
    if (!Session::isUpdateFrame) return;
    const ArenaManager& arena = *ArenaManager::Instance;
    const std::int64_t now = GameTime::CurrentTime();
    if (arena.CompetitionState() == MatchStage::Searching && arena.match_time > 0)
        ShowSeconds(searching, now - arena.match_time);
    else if (arena.CompetitionState() == MatchStage::Matched && isLoadCD)
        ShowSeconds(found, std::max<std::int64_t>(0, arena.match_time - now));
}

void ChallengeMatchWindow::OnClickReady() {
    GameUtils::PlaySound("click");
    ArenaManager& arena = *ArenaManager::Instance;
    if (arena.CompetitionState() == MatchStage::Matched && !arena.SelfReady) arena.CompetitionReady();
    if (arena.CompetitionState() != MatchStage::Searching) return;
    arena.CompetitionMatch(false);
    GameSetting::ChallengeCombatAuto = false;
}

void ChallengeMatchWindow::OnClickArray() {
    GameUtils::PlaySound("click");
    OpenCompetitionFormation(CompetitionArrayUse::DuringMatch);
}

void ChallengeMatchWindow::OnClickView() {
    GameUtils::PlaySound("click");
    ArenaManager::Instance->QueryPlayerForamtion();
}

void ChallengeMatchWindow::OnClickClose() {
    if (!ArenaManager::Instance->CanClickArrayPartner()) return;
    GameUtils::PlaySound("click");
    Close();
}

}  // namespace game
