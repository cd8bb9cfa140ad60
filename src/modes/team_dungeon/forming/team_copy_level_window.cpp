#include "modes/team_dungeon/forming/team_copy_level_window.h"

#include "content/language_manager.h"
#include "kit/heroes/fill_grid.h"
#include "kit/unlocks.h"
#include "modes/team_dungeon/forming/team_copy_chat_set_window.h"
#include "modes/team_dungeon/team_copy_manager.h"
#include "player/team_manager.h"
#include "ui/change_colors.h"
#include "ui/notice/game_notice.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {
namespace {

std::string warningOf(const TeamCopyInfo& dungeon) {
    using LanguageManager::GetLanguage;
    constexpr int recommendedText = 410649, topLevelText = 410650;
    const TeamManager& player = *TeamManager::Instance;
    if (dungeon.RecLevel() == player.MaxLevel()) return lossTag + GetLanguage(topLevelText) + "[-]";
    if (dungeon.RecLevel() > player.Level()) return lossTag + GetLanguage(recommendedText, dungeon.RecLevel()) + "[-]";
    return "";
}

}  // namespace

DEFINE_VIEW(TeamCopyLevelUI)
DEFINE_VIEW(TeamCopyLevelWindow)

void TeamCopyLevelUI::SetInfo(const TeamCopyInfo& dungeon) {
    constexpr int unlocksText = 410318;
    const bool locked = dungeon.OpenLevel() > TeamManager::Instance->Level();
    info = dungeon;
    mLabLevel->setText(dungeon.Name() + (locked ? LanguageManager::GetLanguage(unlocksText, dungeon.OpenLevel()) : ""));
    mLabHard->setText(locked ? "" : warningOf(dungeon));
}

void TeamCopyLevelUI::OnClickTeamCopy() {
    GameUtils::PlaySound("click");
    if (actionClickTeamCopy) actionClickTeamCopy(info);
}

// ---- TeamCopyLevelWindow

void TeamCopyLevelWindow::Open(Purpose purpose) {
    UIManager::Instance()->OpenWindowByParam<TeamCopyLevelWindow>(purpose);
}

void TeamCopyLevelWindow::OnOpenWindow() {
    const TeamCopyManager& teams = *TeamCopyManager::Instance;
    const std::vector<TeamCopyInfo>& dungeons = teams.TeamCopyInfoList();
    ui::setParent(mTrSelect, &object());  // or it would be copied with the first cell
    FillGrid(*mGrid, *mLevelUI, mListTeamCopyLevelUI, dungeons.size(), [&](TeamCopyLevelUI& cell, std::size_t i) {
        cell.SetInfo(dungeons[i]);
        cell.actionClickTeamCopy = [this](const TeamCopyInfo& dungeon) { OnClickLevel(dungeon); };
    });
    select(purpose_ == Purpose::create ? 0 : teams.NowTeamCopyType);
}

void TeamCopyLevelWindow::select(int difficult) {
    mTrSelect->setActive(false);
    for (const auto& cell : mListTeamCopyLevelUI) {
        if (!cell->object().active() || cell->info.difficult != difficult) continue;
        ui::setParent(mTrSelect, &cell->object());
        mTrSelect->setLocalPosition({-309, 2, 0});
        mTrSelect->setActive(true);
    }
}

void TeamCopyLevelWindow::OnClickLevel(const TeamCopyInfo& dungeon) {
    constexpr int memberIsFighting = 3279;
    if (!CheckLevel(dungeon.OpenLevel())) return;
    select(dungeon.difficult);
    if (purpose_ == Purpose::match) return StartMatching(dungeon.difficult);
    const std::vector<TeamCopyHitInfo>& members = TeamCopyManager::Instance->ListTeamCopyHitInfo;
    const auto fights = [](const TeamCopyHitInfo& one) {
        return one.Result != TeamCopyResult::notFought && one.Result != TeamCopyResult::fought;
    };
    if (std::ranges::any_of(members, fights)) GameNotice::ShowNotcie(memberIsFighting);  // only a warning
    UIManager::Instance()->OpenWindowByParam<TeamCopyChatSetWindow>(
        {.isCreat = true, .isChangeTeam = !members.empty(), .creatid = dungeon.difficult});
}

}  // namespace game
