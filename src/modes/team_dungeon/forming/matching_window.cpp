#include "modes/team_dungeon/forming/matching_window.h"

#include "content/language_manager.h"
#include "core/game_time.h"
#include "modes/team_dungeon/team_copy_manager.h"
#include "net/network_manager.h"
#include "ui/notice/game_notice.h"
#include "ui/widget_helpers.h"

namespace game {

static bool asksForTeam() {
    return IsUnderWay<NFMsg::TeamCopyCreatReq>() || IsUnderWay<NFMsg::TeamCopyTeamChangeReq>() ||
           IsUnderWay<NFMsg::TeamCopyAutoMatchReq>();
}

// Till he has asked, the state of the room that the player is in closes nothing.
void MatchingWindow::OnRegisterEvent() {
    whileOpen +=
        TeamCopyManager::Instance->actionLoadCombatAck.add([this, before = TeamCopyManager::Instance->NowTeamCopyType] {
            if (asksForTeam() || TeamCopyManager::Instance->NowTeamCopyType != before) Close();
        });
    whileOpen += TeamCopyManager::Instance->actionMatchFailed.add([this] {
        constexpr int failedNotice = 56, matchingText = 410448;
        GameNotice::ShowNotcie(failedNotice, LanguageManager::GetLanguage(matchingText));
        mTraWait->setActive(false);
    });
}

void MatchingWindow::OnCloseWindow() { mTraWait->setActive(false); }

void MatchingWindow::StartMatching(int key) {
    mTraWait->setActive(true);
    TeamCopyManager::Instance->TeamCopyAutoMatch(key);
}

void MatchingWindow::OnUpdate() {
    constexpr float secondsADot = 0.2f;
    if (!mTraWait->active() || (timer += GameTime::FixDeltaTime()) < secondsADot) return;
    timer = 0;
    mLabDian->setText(mLabDian->text().size() < 3 ? mLabDian->text() + "." : "");
}

void MatchingWindow::ClickColseWaitWnd() {
    GameUtils::PlaySound("click");
    mTraWait->setActive(false);
}

void MatchingWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    Close();
}

}  // namespace game
