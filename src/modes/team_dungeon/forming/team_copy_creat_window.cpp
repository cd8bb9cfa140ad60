#include "modes/team_dungeon/forming/team_copy_creat_window.h"

#include <algorithm>

#include "content/hero_lookups.h"
#include "content/joined_words.h"
#include "content/language_manager.h"
#include "doors/seasonal.h"
#include "modes/team_dungeon/forming/team_copy_chat_set_window.h"
#include "modes/team_dungeon/team_copy_manager.h"
#include "player/team_manager.h"
#include "ui/notice/game_notice.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {
namespace {

std::string cardProgress(const TeamCopyInfo& dungeon, bool locked) {
    using LanguageManager::GetLanguage;
    constexpr int needsLevelText = 24, completeText = 138, progressText = 410423, opensAtText = 410553;
    if (locked) {
        const int text = TeamCopyManager::Instance->GetTeamCopyInfo() ? opensAtText : needsLevelText;
        return "[e52121]" + GetLanguage(text, dungeon.OpenLevel()) + "[-]";
    }
    return "[F9CB8E]" + GetLanguage(progressText) + "[-]   " +
           (dungeon.IsPassed() ? "[39e12f]" + GetLanguage(completeText) + "[-]"
                               : engine::join(dungeon.Progress, "/", dungeon.MaxLevel()));
}

}  // namespace

DEFINE_VIEW(TeamCopyCreatUI)
DEFINE_VIEW(TeamCopyCreatWindow)

int TeamCopyChoice::minLevel() const {
    return members.empty() ? TeamManager::Instance->Level()
                           : std::ranges::min(members, {}, &TeamCopyHitInfo::Level).Level;
}

void TeamCopyCreatUI::OnShow(const TeamCopyInfo& dungeon) {
    using LanguageManager::GetLanguage;
    constexpr int daysText = 12, festivalText = 410442, timesText = 410449, mostContracts = 20;
    const TeamCopyChoice& choice = object().getInParents<TeamCopyCreatWindow>()->Choice();
    const bool locked = choice.minLevel() < dungeon.OpenLevel(), festive = !dungeon.IsAlwaysExist();
    mSprbj->setSprite(dungeon.mTeamCopyData->sprName);
    mSprbj->setGrey(locked);
    mLabName->setText(dungeon.Name());
    mLabProgress->setText(cardProgress(dungeon, locked));
    mSprFinish->setActive(!locked && dungeon.IsPassed());
    mLabEndTime->setText(dungeon.TimeToReset());
    const std::string span = engine::join(dungeon.mTeamCopyData->resetDays, GetLanguage(daysText)),
                      once = GetLanguage(timesText, 1);
    mLabReTime->setText(GameUtils::HasWideSigns() ? span + once : once + " / " + span);
    mTraIsJieRi->setActive(festive);
    mLabDes->object().setActive(festive);
    if (festive)
        mLabDes->setText(GetLanguage(festivalText, GameUtils::GetPartnerName(Door::FestivalPartner()), mostContracts));
    showButtons(dungeon, choice, locked);
}

void TeamCopyCreatUI::showButtons(const TeamCopyInfo& dungeon, const TeamCopyChoice& choice, bool locked) {
    constexpr int createText = 410447, matchText = 410448;
    const TeamCopyManager& teams = *TeamCopyManager::Instance;
    const TeamCopyInfo* current = teams.GetTeamCopyInfo();
    const bool offered = !locked && dungeon.ConfigID() != choice.notshowbtn, onlyMoves = choice.notshowbtn == -1;
    const bool isMembersOwn = current && !teams.IsMaster() && current->difficult == dungeon.difficult;
    mLabBtn->setText(LanguageManager::GetLanguage(choice.isCreat ? createText : matchText));
    mSprBtn->setActive(offered && !onlyMoves);
    mSwitchBtn->setActive(offered && onlyMoves && !isMembersOwn);
}

void TeamCopyCreatUI::OnClickCreat() {
    GameUtils::PlaySound("click");
    object().getInParents<TeamCopyCreatWindow>()->OnCreatTeamCopy(Data());
}

void TeamCopyCreatUI::OnClickSwitch() {
    GameUtils::PlaySound("click");
    TeamCopyManager::Instance->TeamPartnerSwitchCopy(Data());
}

// ---- TeamCopyCreatWindow

void TeamCopyCreatWindow::OnCreatTeamCopy(const TeamCopyInfo& dungeon) {
    constexpr int levelTooLow = 3029, notRunning = 3045;
    if (dungeon.IsAlwaysExist() && choice_.minLevel() < dungeon.OpenLevel()) return GameNotice::ShowNotcie(levelTooLow);
    if (!dungeon.IsAlwaysExist() && !dungeon.IsOpen()) return GameNotice::ShowNotcie(notRunning);
    if (!choice_.isCreat) return StartMatching(dungeon.ConfigID());
    UIManager::Instance()->OpenWindowByParam<TeamCopyChatSetWindow>(
        {.isCreat = true, .isChangeTeam = !choice_.members.empty(), .creatid = dungeon.ConfigID()});
}

void TeamCopyCreatWindow::OnClickLeft() {
    GameUtils::PlaySound("click");
    mScroll->ResetPosition();
}

void TeamCopyCreatWindow::OnClickRight() {
    GameUtils::PlaySound("click");
    if (!choice_.dungeons.empty()) mScroll->ToEnd();
}

}  // namespace game
