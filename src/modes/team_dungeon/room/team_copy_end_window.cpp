#include "modes/team_dungeon/room/team_copy_end_window.h"

#include "content/language_manager.h"
#include "model/hero/model_info.h"
#include "modes/team_dungeon/team_copy_manager.h"
#include "ui/notice/game_notice.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(TeamCopyEndWindow)

void TeamCopyEndWindow::OnRegisterEvent() {
    whileOpen += TeamCopyManager::Instance->actionLoadCombatAck.add([this] {
        if (needQuery) RefreshInfo();
    });
}

void TeamCopyEndWindow::OnOpenWindow() {
    constexpr int dungeonTitle = 410358;
    TeamCopyManager& teams = *TeamCopyManager::Instance;
    ShowOutcome(true);  // every share counts: no fight is lost here
    mLabTitle->setText(LanguageManager::GetLanguage(dungeonTitle));
    FitPanel(320);
    showNotified(false);
    needQuery = teams.TeamCopyInfoList().empty();
    needQuery ? teams.QueryTeamCopy() : RefreshInfo();
}

void TeamCopyEndWindow::RefreshInfo() {
    constexpr int damageText = 410363;
    const TeamCopyManager& teams = *TeamCopyManager::Instance;
    mNotifyBtn->object().setActive(teams.ListTeamCopyHitInfo.size() > 1);
    mSliderHP->setValue(1 - float(msg.hitpercent) / wholeStrength);
    mLabHitPercent->setText("-" + GetPercent(msg.hitpercent) + "%");
    const TeamCopyInfo* dungeon = teams.GetTeamCopyInfo();
    if (!dungeon || dungeon->difficult != msg.teamcopy_level) return;
    if (const ModelPtr boss = ModelInfo::NewModelInfo(dungeon->ModelID())) mSprIcon->setSprite(boss->Icon());
    mLabNowPercent->setText(LanguageManager::GetLanguage(damageText, GetPercent(msg.hitpercent)));
}

void TeamCopyEndWindow::showNotified(bool notified) {
    constexpr int notifyText = 410551, notifiedText = 410552;
    notified_ = notified;
    mNotifyBtn->setGrey(notified);
    mLabNotify->setText(LanguageManager::GetLanguage(notified ? notifiedText : notifyText));
}

void TeamCopyEndWindow::OnClickNotify() {
    constexpr int notifiedNotice = 3243;
    if (notified_) return;
    GameUtils::PlaySound("click");
    TeamCopyManager::Instance->QueryTeamNotify();
    GameNotice::ShowNotcie(notifiedNotice);
    showNotified(true);
}

void TeamCopyEndWindow::OnClickClose() {
    TeamCopyManager::Instance->QueryTeamCopy();
    BattleEndWindow::OnClickClose();
}

}  // namespace game
