#include "modes/team_dungeon/room/team_copy_record_page.h"

#include "content/language_manager.h"
#include "engine/text/literal.h"
#include "modes/team_dungeon/room/team_copy_combat_page.h"
#include "modes/team_dungeon/team_copy_manager.h"
#include "player/city_event.h"
#include "player/team_manager.h"
#include "ui/notice/game_notice.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(TeamCopyRecordUI)
DEFINE_VIEW(TeamCopyRecordPage)

void TeamCopyRecordUI::OnShow(const TeamCopyRecordInfo& member) {
    constexpr int masterText = 410370, memberText = 410371;
    mPartnerUI->SetInfo(&member.Partner);
    mLabName->setText(engine::literal(member.Name));
    if (mLabIsMaster)
        mLabIsMaster->setText(LanguageManager::GetLanguage(member.Partner.IsMaster ? masterText : memberText));
    mLabNowLevel->setText(member.Level);
    ShowOnlineTime(*mLabOnLine, member.OnlineTime);
    ShowResult(*mLabResultType, member.Result);
    mSprResultType->setActive(member.Result == TeamCopyResult::fought);
    mTraKick->setActive(TeamCopyManager::Instance->IsMaster() && member.Partner.ID != TeamManager::Instance->id);
}

void TeamCopyRecordUI::OnClickItemUI() {
    GameUtils::PlaySound("click");
    TeamCopyManager::Instance->Kick(Data().Partner.ID);
}

// ---- TeamCopyRecordPage

void TeamCopyRecordPage::OnInitPage() {
    mScrollApply->WireCells<TeamCopyInviteUI>(
        [](TeamCopyInviteUI& cell) { cell.actionClickIsAgree = OnClickTeamCopyApplyUI; });
}

void TeamCopyRecordPage::OnRegisterEvent() {
    whileOpen += TeamCopyManager::Instance->actionTeamCopyRecord.add([this] { RefreshTeamCopyRecord(); });
    whileOpen += TeamCopyManager::Instance->actionTeamCopyApply.add([this] { RefreshTeamCopyApply(); });
    for (auto* fought : {&TeamCopyManager::Instance->actionRefreshCombat, &TeamCopyManager::Instance->actionPassLevel})
        whileOpen += fought->add([] { TeamCopyManager::Instance->QueryRecord(); });
    whileOpen += TeamManager::Instance->actionRedDot.add([this] { ResetDot(); });
}

void TeamCopyRecordPage::OnOpenPage() {
    wantsMembers_ ? TeamCopyManager::Instance->QueryRecord() : TeamCopyManager::Instance->QueryApply();
    showList(wantsMembers_);
}

void TeamCopyRecordPage::RefreshTeamCopyRecord() {
    showList(isRecord || wantsMembers_);
    mScrollTeam->ShowList(TeamCopyManager::Instance->ListTeamCopyRecordInfo);
}

void TeamCopyRecordPage::RefreshTeamCopyApply() {
    ResetDot();
    showList(isRecord && wantsMembers_);
    mScrollApply->ShowList(TeamCopyManager::Instance->ListTeamCopyApplyInfo);
}

void TeamCopyRecordPage::showList(bool members) {
    const TeamCopyManager& teams = *TeamCopyManager::Instance;
    isRecord = members;
    mTraTeam->setActive(members);
    mTraApply->setActive(!members);
    mTraNone->setActive(!members && teams.ListTeamCopyApplyInfo.empty());
    mSprRecord->setSprite(members ? "ybzl-ms1" : "ybzl-ms2");
    mSprApply->setSprite(members ? "ybzl-ms2" : "ybzl-ms1");
    mSprApply->object().setActive(teams.IsMaster());
    showDot();
}

void TeamCopyRecordPage::showDot() {
    mTraDot->setActive(TeamManager::Instance->GetDotShow(CityEventType::TeamCopyApply));
}

void TeamCopyRecordPage::ResetDot() {
    TeamManager& team = *TeamManager::Instance;
    if (team.GetDotShow(CityEventType::TeamCopyApply)) team.OperaNewMsg(CityEventType::TeamCopyApply, false);
    showDot();
}

void TeamCopyRecordPage::ClickRecord() {
    GameUtils::PlaySound("click");
    wantsMembers_ = true;
    if (!isRecord) TeamCopyManager::Instance->QueryRecord();
}

void TeamCopyRecordPage::ClickAppy() {
    GameUtils::PlaySound("click");
    wantsMembers_ = false;
    if (isRecord) TeamCopyManager::Instance->QueryApply();
}

void TeamCopyRecordPage::OnClickTeamCopyApplyUI(const TeamCopyInviteInfo& applicant, bool agree) {
    constexpr int reallyAccept = 103;
    const auto answer = [id = applicant.Partner.ID, agree] { TeamCopyManager::Instance->ApplyOpera(id, agree); };
    if (!agree) return answer();
    GameNotice::ShowConfrimWindow(reallyAccept, answer);
}

}  // namespace game
