#include "social/profile/pages/avatar_pages.h"

#include "content/hero_lookups.h"
#include "content/language_manager.h"
#include "doors/seasonal.h"
#include "player/city_event.h"
#include "player/player_looks.h"
#include "player/player_requests.h"
#include "player/window_memory.h"
#include "schema/tables/profile_rows.wire.h"
#include "social/profile/head.h"
#include "ui/notice/game_notice.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(HeadIconUI)
DEFINE_VIEW(PartnerHeadIconPage)
DEFINE_VIEW(HeadIconFrameUI)
DEFINE_VIEW(PartnerHeadFramePage)

namespace {

constexpr int freeFrameType = 0, retiredFrameType = 200;

// Its `nameLid` is no text, but the number of the season.
bool isPeakFrame(const HeadIconFrameData& frame) { return CityEventType(frame.cityEventTypeID) == CityEventType::Peak; }

bool mayWearFrame(const HeadIconFrameData& frame) {
    return frame.type == freeFrameType || TeamManager::Instance->looks->HasFrameIconFlag(frame.id);
}

bool frameEventRuns(const HeadIconFrameData& frame) {
    const auto event = CityEventType(frame.cityEventTypeID);
    if (event == CityEventType::Festival) return Door::IsFestivalActive() && Door::FestivalType() == frame.festivalType;
    return TeamManager::Instance->IsActivityOpen(event);
}

// Why it can't be won now. 0: it can, as its description says.
int noticeOfFrame(const HeadIconFrameData& frame) {
    constexpr int notRunning = 3045, peakSeason = 3265;
    if (frame.type != retiredFrameType && isPeakFrame(frame)) return peakSeason;
    return frame.type == retiredFrameType || !frameEventRuns(frame) ? notRunning : 0;
}

}  // namespace

// ---- icons

void HeadIconUI::OnShow(const HeadIconData* const& icon) {
    mSprIcon->setSprite(GameUtils::GetHeadIcon(icon->id));
    mSprMark->object().setActive(TeamManager::Instance->IsNewPartner(icon->partnerid));
}

void HeadIconUI::OnClickIcon() {
    constexpr int noticeNoHero = 12, noticeNoSkin = 101;
    const HeadIconData& icon = *Data();
    TeamManager& team = *TeamManager::Instance;
    if (!team.GetPartnerByConfigID(icon.partnerid)) return GameNotice::ShowNotcie(noticeNoHero);
    if (icon.clothesid != 0 && !team.looks->GetCloth(icon.clothesid)) return GameNotice::ShowNotcie(noticeNoSkin);
    team.HideNewPartner(icon.partnerid);
    mSprMark->object().setActive(false);
    actionHeadIcon(icon);
}

void PartnerHeadIconPage::OnInitPage() {
    LookPage::OnInitPage();
    mScrollFrame->WireCells<HeadIconUI>(
        [this](HeadIconUI& cell) { cell.actionHeadIcon = [this](const HeadIconData& icon) { ChangeHeadIcon(icon); }; });
}

void PartnerHeadIconPage::OnOpenPage() {
    SlideIn();
    TeamManager::Instance->OperaNewMsg(CityEventType::PartnerHeadIcon, false);
}

void PartnerHeadIconPage::RefreshRightIconFrame() {
    List(TeamManager::Instance->looks->GetHeadIconData(mSelectFrameUnLock), nowChangeData, Head::Own().icon);
    Mark(nowChangeData);
}

void PartnerHeadIconPage::ChangeHeadIcon(const HeadIconData& icon) {
    nowChangeData = &icon;
    Mark(nowChangeData);
    TeamManager::Instance->memory->actionPartnerHeadIcon(icon);
}

// ---- frames

std::string HeadFrameTitle(const HeadIconFrameData& frame) {
    constexpr int textPeakSeason = 410734, textFrame = 410733;
    using LanguageManager::GetLanguage;
    return (isPeakFrame(frame) ? GetLanguage(textPeakSeason, frame.nameLid) : GetLanguage(frame.nameLid)) +
           GetLanguage(textFrame);
}

void HeadIconFrameUI::OnShow(const HeadIconFrameData* const& frame) { mSprIcon->setSprite(frame->icon); }

void HeadIconFrameUI::OnClickIcon() {
    GameUtils::PlaySound("click");
    actionHeadIconFrame(*Data());
}

void PartnerHeadFramePage::OnInitPage() {
    LookPage::OnInitPage();
    mScrollFrame->WireCells<HeadIconFrameUI>([this](HeadIconFrameUI& cell) {
        cell.actionHeadIconFrame = [this](const HeadIconFrameData& frame) { ChangeHeadFrameIcon(frame); };
    });
}

void PartnerHeadFramePage::OnRegisterEvent() {
    whileOpen += TeamManager::Instance->looks->actionQueryFrameIcon.add([this] { SlideIn(); });
}

void PartnerHeadFramePage::OnOpenPage() { TeamManager::Instance->requests->QueryFrameIcon(); }

void PartnerHeadFramePage::RefreshRightIconFrame() {
    List(TeamManager::Instance->looks->GetPartnerFrame(mSelectFrameUnLock), nowChangeFrame, Head::Own().frame);
    RefreshDes(nowChangeFrame);
}

void PartnerHeadFramePage::RefreshDes(const HeadIconFrameData* frame) {
    nowChangeFrame = frame;
    Mark(frame);
    mTrFrameDes->setActive(frame != nullptr);
    if (!frame) return;
    mTrBtn->setActive(!mayWearFrame(*frame) && noticeOfFrame(*frame) != 0);
    mLabName->setText(HeadFrameTitle(*frame));
    mLabDes->setText(Describe(frame->desLid, isPeakFrame(*frame) ? std::to_string(frame->nameLid)
                                                                 : LanguageManager::GetLanguage(frame->nameLid)));
}

void PartnerHeadFramePage::ChangeHeadFrameIcon(const HeadIconFrameData& frame) {
    RefreshDes(&frame);
    if (mayWearFrame(frame)) TeamManager::Instance->memory->actionPartnerHeadFrame(frame);
}

void PartnerHeadFramePage::OnClickFrameDes() {
    GameUtils::PlaySound("click");
    const HeadIconFrameData* frame = nowChangeFrame;
    if (!frame || mayWearFrame(*frame)) return;
    if (const int notice = noticeOfFrame(*frame)) GameNotice::ShowNotcie(notice, frame->nameLid);
}

}  // namespace game
