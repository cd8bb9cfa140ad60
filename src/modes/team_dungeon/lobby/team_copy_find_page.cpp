#include "modes/team_dungeon/lobby/team_copy_find_page.h"

#include "content/language_manager.h"
#include "engine/text/literal.h"
#include "modes/team_dungeon/forming/team_copy_level_window.h"
#include "modes/team_dungeon/team_copy_manager.h"
#include "player/team_manager.h"
#include "social/friends/friend_manager.h"
#include "ui/mode_widgets.h"
#include "ui/motion/slide.h"
#include "ui/notice/game_notice.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(TeamCopyFindUI)
DEFINE_VIEW(TeamCopyFindPage)

void TeamCopyFindUI::OnShow(const TeamCopyFindInfo& team) {
    using LanguageManager::GetLanguage;
    constexpr int applyText = 410208, withdrawText = 410209, stageText = 410379;
    const TeamCopyManager& teams = *TeamCopyManager::Instance;
    const std::vector<TeamCopyPartnerInfo>& members = team.ListBravePartner;
    const TeamCopyInfo* dungeon = teams.GetTeamCopyInfo(team.TeamCopyType);
    const int stage = teams.GetNowLevel(team.Level, team.TeamCopyType);
    mLabName->setText(dungeon ? dungeon->Name() + ": " + GetLanguage(stageText, stage) : "");
    mLabMasterName->setText(!members.empty() && members[0].IsMaster ? engine::literal(members[0].Name) : "");
    mLabProgress->setText(teams.GetFindUIProgressStr(team));
    mLabBtn->setText(GetLanguage(team.IsApply ? withdrawText : applyText));
    mSprBtn->setSprite(team.IsApply ? "yeqian2" : "anniu3");
    mSprBtn->setHeight(team.IsApply ? 50 : 60);
    for (std::size_t i = 0; i < mListPartner.size(); ++i)
        mListPartner[i]->SetInfo(i < members.size() ? &members[i] : nullptr);
}

void TeamCopyFindUI::OnClickItemUI() {
    constexpr int tooManyApplications = 108, levelTooLow = 117;
    GameUtils::PlaySound("click");
    TeamCopyManager& teams = *TeamCopyManager::Instance;
    if (!Data().IsApply && !teams.CanJoin()) return GameNotice::ShowNotcie(tooManyApplications);
    const TeamCopyInfo* dungeon = teams.GetTeamCopyInfo(Data().TeamCopyType);
    if (!dungeon) return;
    if (TeamManager::Instance->Level() < dungeon->OpenLevel())
        return GameNotice::ShowNotcie(levelTooLow, dungeon->OpenLevel());
    teams.JoinTeam(Data().ID, TeamCopyManager::JoinSource::finder);
}

// ---- the list

void TeamCopyFindPage::OnInitPage() {
    mScroll->WireCells<TeamCopyFindUI>([this](TeamCopyFindUI& cell) {
        for (const auto& place : cell.mListPartner)
            place->actionClickIcon = [this](const auto& member, Node& head) { OnClickTeamCopyIcon(member, head); };
    });
}

void TeamCopyFindPage::OnRegisterEvent() {
    whileOpen += TeamCopyManager::Instance->actionTeamCopyFind.add([this](bool fresh) { RefreshTeamCopyFind(fresh); });
}

void TeamCopyFindPage::OnOpenPage() {
    TeamCopyManager& teams = *TeamCopyManager::Instance;
    if (!IsRecovery()) mFilter->filter = DifficultyFilter::Load();
    if (teams.GetListTeamCopyFindInfo().empty() || !teams.asked.IsFresh(60))
        teams.QueryTeamCopy();
    else
        RefreshTeamCopyFind(true);
    if (std::exchange(param_.createRoom, false)) TeamCopyLevelWindow::Open(TeamCopyLevelWindow::Purpose::create);
}

void TeamCopyFindPage::OnClosePage() {
    mFilter->filter->Save();
    mFilter->Fold();
}

void TeamCopyFindPage::RefreshTeamCopyFind(bool needReset) {
    const std::vector<TeamCopyFindInfo> teams = TeamCopyManager::Instance->GetListTeamCopyFindInfo();
    mScroll->ShowList(teams, needReset);
    mTraNoneTeam->setActive(teams.empty());
    if (needReset) mTraSelect->setActive(false);  // another head stands there now
}

// ---- a member

void TeamCopyFindPage::OnClickTeamCopyIcon(const TeamCopyPartnerInfo& member, Node& head) {
    constexpr float hiddenX = 650;
    shownMember_ = shownMember_ == member.ID ? std::nullopt : std::optional(member.ID);
    mTraSelect->setActive(shownMember_.has_value());
    mTraSelect->setPosition(head.position());
    RefreshRightInfo(member);
    SlideX(mTrRight, shownMember_ ? 0 : hiddenX);
}

void TeamCopyFindPage::RefreshRightInfo(const TeamCopyPartnerInfo& member) {
    const TeamManager& player = *TeamManager::Instance;
    ShowHead(mSprIcon, mSprIconFrame, member.Head);
    mLabLevel->setText(member.Level);
    mLabName->setText(engine::literal(member.Name));
    mLabProcess->setText(member.Process);
    mLabServerName->setText(member.ServerName());
    mLabKingName->setText(member.KingName());
    const bool sameServer = member.ID % 10000 == player.AreaID;
    mTraAddFriend->setActive(member.ID != player.id && sameServer && !FriendManager::Instance->GetFriend(member.ID));
}

void TeamCopyFindPage::ClickAddFriend() {
    GameUtils::PlaySound("click");
    if (shownMember_) FriendManager::Instance->SendFriendInviteReq(*shownMember_);
}

// ---- the buttons

void TeamCopyFindPage::ClickCreatTeam() {
    GameUtils::PlaySound("click");
    TeamCopyLevelWindow::Open(TeamCopyLevelWindow::Purpose::create);
}

void TeamCopyFindPage::ClickMatchTeam() {
    GameUtils::PlaySound("click");
    TeamCopyLevelWindow::Open(TeamCopyLevelWindow::Purpose::match);
}

void TeamCopyFindPage::ClickRefreshTeam() {
    GameUtils::PlaySound("click");
    mFilter->filter->Save();
    TeamCopyManager::Instance->RefreshTeamCopyFind();
}

void TeamCopyFindPage::ClickSerch() {
    GameUtils::PlaySound("click");
    if (!mInputName->text().empty()) TeamCopyManager::Instance->SerchTeamCopy(mInputName->text());
}

void TeamCopyFindPage::ClickClearInput() {
    GameUtils::PlaySound("click");
    mInputName->setText("");
}

}  // namespace game
