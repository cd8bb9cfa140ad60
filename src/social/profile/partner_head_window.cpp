/*
 * Runs the profile window: three modes choose the panels, and one page at a time opens beside
 * them. mNowPage names the current page even after it has closed, so Shows also asks whether it is
 * open. Account data is drawn on opening from TeamManager, while the rank record arrives by event
 * and fills the name card, the model and the formation. Picked avatar parts live in picked_ and in
 * two row pointers until OnCloseWindow sends them. The side panels of SettingsMenu and the pages
 * share the space, so opening one puts the other away.
 */
#include "social/profile/partner_head_window.h"

#include "account/outside/notification_page.h"
#include "content/hero_lookups.h"
#include "content/language_manager.h"
#include "doors/profile.h"
#include "engine/text/literal.h"
#include "figures/preview_utils.h"
#include "kit/currency/currency_window.h"
#include "model/hero/model_info.h"
#include "model/rows.h"
#include "player/city_event.h"
#include "player/player_looks.h"
#include "player/player_requests.h"
#include "player/player_services.h"
#include "player/team_manager.h"
#include "player/window_memory.h"
#include "schema/tables/profile_rows.wire.h"
#include "social/profile/head.h"
#include "social/profile/names/name_windows.h"
#include "social/ranks/views/player_facts.h"
#include "ui/motion/slide.h"
#include "ui/notice/game_notice.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(PartnerHeadWindow)

void Door::OpenProfile() { UIManager::Instance()->OpenWindow<PartnerHeadWindow>(true); }

void PartnerHeadWindow::OnInitWindow() {
    MyPageWindow::OnInitWindow();
    mNowPage = int(PartnerHeadPageType::PartnerHeadMsg);
    SetUIFlag(UIFlagType::FullScreen);
    for (const auto& button : mListBtn)
        button->SetInfo("yeqian1", "yeqian2", engine::rgb(0xfae3aa), engine::rgb(0xd6d6d6));
    for (const auto& cell : mListFormationUI)
        cell->actionOnClickUI = [this](const PartnerPtr& hero) { OnClickFormationUI(hero); };
    // Tabs are tied to pages by node name. The position in names() becomes the listener's number
    // and is cast back to the enum on a tap, so both must keep the same order: "Notification" is 5
    // in each. A node with another name gets no handler.
    for (const auto& tab : mListPageBtn) {
        const auto page = std::ranges::find(names(), tab->name());
        if (page == names().end()) continue;
        auto& listener = TouchListener::of(*tab);
        listener.setParam(int(page - names().begin()));
        listener.click = [this](Node& node) { OnClickChangePage(node); };
    }
    SetType(PartnerHeadBtnType::account);
    mSettings->Init(*this);
}

void PartnerHeadWindow::OnOperateRelatedWindow() { CurrencyWindow::OpenFor(*this, CurrencyType::VPGoldMoney); }

void PartnerHeadWindow::OnRegisterEvent() {
    TeamManager& team = *TeamManager::Instance;
    whileOpen += team.actionStrName.add([this](const std::string& name) { OnLoadServerName(name); });
    whileOpen += team.memory->actionPartnerHeadIcon.add([this](const HeadIconData& icon) { ChangeHeadIcon(icon); });
    whileOpen +=
        team.memory->actionPartnerHeadFrame.add([this](const HeadIconFrameData& frame) { ChangeHeadFrameIcon(frame); });
    whileOpen += team.looks->actionPartnerHeadRank.add([this] { RefreshRankMsg(); });
    whileOpen += team.looks->actionPartnerHeadMsg.add([this] { OnRefreshFormation(); });
    // Ends the picking of heroes. In account mode CloseAllPage also brings the page of records
    // back.
    whileOpen += team.services->actionNameCardPartner.add([this] {
        if (Shows(PartnerHeadPageType::PartnerHeadFormation)) CloseAllPage();
    });
    whileOpen += team.actionTeamPropertyChange.add(SettingsMenu::OnTeamPropertyChange);
    PreviewUtils::Instance().WindowActiveLight(*this, true);
}

void PartnerHeadWindow::OnUnRegisterEvent() {
    MyPageWindow::OnUnRegisterEvent();
    // Undoes the call in OnRegisterEvent; the two must stay paired.
    PreviewUtils::Instance().WindowActiveLight(*this, false);
    mPreviewCtrl->Recycle();
}

void PartnerHeadWindow::OnOpenWindow() {
    SetType(mType);
    MyPageWindow::OnOpenWindow();
    Head head = Head::Own();
    // A part that is 0 was not picked and keeps the stored value: a picked icon 12 with frame 0
    // gives icon 12 in the player's own frame.
    if (picked_->icon) head.icon = picked_->icon;
    if (picked_->frame) head.frame = picked_->frame;
    // Both rows must be looked up before RefreshAccount, which draws the avatar from them. Frame 0
    // has no row of its own here and is looked up as the first frame.
    nowFrameData = expectedRow<HeadIconFrameData>(head.frame == 0 ? Head::firstFrame : head.frame);
    nowHeadIconData = expectedRow<HeadIconData>(head.icon);
    // A window that is being recovered keeps the heroes chosen for the name card; a fresh opening
    // starts without them.
    if (!IsRecovery()) TeamManager::Instance->looks->DropNameCardChoice();
    RefreshAccount();
    RefreshIconMark();
    RefreshActive();
    mSettings->Open();
    TeamManager::Instance->requests->SendPartnerHeadRankMsg();
}

void PartnerHeadWindow::OnCloseWindow() {
    MyPageWindow::OnCloseWindow();
    // Closing is the one place that sends the avatar, so trying several icons costs a single
    // request.
    SendPickedHead();
}

void PartnerHeadWindow::OnClickCloseWindow() {
    GameUtils::PlaySound("click");
    UIManager::Instance()->CloseWindow(this, true);
}

// ---- modes

void PartnerHeadWindow::SetType(PartnerHeadBtnType type) {
    mType = type;
    // Buttons stand in the order of the enum: account 0, setting 1, namecard 2.
    for (std::size_t i = 0; i < mListBtn.size(); ++i) mListBtn[i]->RefreshSelect(i == std::size_t(type));
}

void PartnerHeadWindow::RefreshActive() {
    mTraAccount->setActive(mType == PartnerHeadBtnType::account);
    mTraSetting->setActive(mType == PartnerHeadBtnType::setting);
    // The common part serves both the account and the name card, so it is tested against setting
    // alone.
    mTraCommon->setActive(mType != PartnerHeadBtnType::setting);
    mTraNameCard->setActive(mType == PartnerHeadBtnType::namecard);
    mTrSkillCard->setActive(mType != PartnerHeadBtnType::namecard);
}

void PartnerHeadWindow::ChooseMode(PartnerHeadBtnType type) {
    GameUtils::PlaySound("click");
    SetType(type);
    // The switches are brought up to date before RefreshActive shows them.
    if (type == PartnerHeadBtnType::setting) mSettings->RefeshSettingMenu();
    RefreshActive();
    // Must follow SetType, since CloseAllPage decides by the new mode whether a page opens again.
    CloseAllPage();
}
void PartnerHeadWindow::OnClickAccount() { ChooseMode(PartnerHeadBtnType::account); }
void PartnerHeadWindow::OnClickSetting() { ChooseMode(PartnerHeadBtnType::setting); }
void PartnerHeadWindow::OnClickNameCard() { ChooseMode(PartnerHeadBtnType::namecard); }

// ---- pages

MyPage* PartnerHeadWindow::ShownPage() const { return mNowMyPage && mNowMyPage->IsOpen ? mNowMyPage.get() : nullptr; }

void PartnerHeadWindow::ShowPage(PartnerHeadPageType page) {
    // Has to come before mNowPage changes: ClosePage acts on the current page alone, and the old
    // one would otherwise stay open. Showing the current page again skips the closing.
    if (page != GetCurrPage()) ClosePage(GetCurrPage());
    mNowPage = int(page);
    RefreshPage();
}

void PartnerHeadWindow::ClosePage(PartnerHeadPageType page) {
    if (Shows(page)) mNowMyPage->ClosePage();
}

void PartnerHeadWindow::DropNotificationPage() {
    // The panel jumps to its hidden place first, so the slide of the closing page has no way left
    // to go. This also catches a page that is closed but still on its way out. With no page at all
    // the cast gives null and nothing moves.
    if (auto* page = dynamic_cast<NotificationPage*>(mNowMyPage.get()))
        PlaceX(page->mTrRightIcon, SidePage::usualHiddenX);
    ClosePage(PartnerHeadPageType::Notification);
}

void PartnerHeadWindow::CloseAllPage() {
    ClosePage(GetCurrPage());
    // The other two modes can stand without a page; the account falls back to the records.
    if (mType != PartnerHeadBtnType::account) return;
    ShowPage(PartnerHeadPageType::PartnerHeadMsg);
    mSettings->DropPanels();
}

// The tab asks for the two records in turns.
bool PartnerHeadWindow::AskKingdomRecord() {
    constexpr int noticeNoKingdom = 42;
    TeamManager& team = *TeamManager::Instance;
    // A player without a kingdom gets a notice. Nothing is requested, and the turn does not pass
    // to the other record.
    if (team.looks->record.kingdomid < 1) {
        GameNotice::ShowNotcie(noticeNoKingdom);
        return false;
    }
    // Flipped before it is read: it starts false, so the first tap asks for the kingdom's record
    // and the second for the rank record.
    isCountry = !isCountry;
    isCountry ? team.requests->SendPartnerHeadKingdomRankMsg() : team.requests->SendPartnerHeadRankMsg();
    return true;
}

void PartnerHeadWindow::OnClickChangePage(Node& button) {
    GameUtils::PlaySound("page");
    const auto page = PartnerHeadPageType(TouchListener::of(button).param<int>(mNowPage));
    // A tap on the kingdom's tab while that page is current just requests the other record and
    // leaves the page alone. Other tabs go on to the next line, where a second tap closes the
    // page.
    if (page == PartnerHeadPageType::PartnerHeadCountry && (!AskKingdomRecord() || page == GetCurrPage())) return;
    if (Shows(page)) return ClosePage(page);
    ShowPage(page);
    mSettings->DropPanels();
    if (page == PartnerHeadPageType::PartnerHeadIcon) RefreshIconMark();
}

void PartnerHeadWindow::OnClickChangeCityPage() {
    GameUtils::PlaySound("click");
    // Done before ShowPage, which would close the notification page with its usual slide while the
    // city page comes in.
    DropNotificationPage();
    ShowPage(PartnerHeadPageType::PartnerCity);
    mSettings->SlidePanelsOut();
}

// ---- who the player is

void PartnerHeadWindow::RefreshAccount() {
    const TeamManager& team = *TeamManager::Instance;
    mLabID->setText(LanguageManager::GetLanguage(128, team.IDStr()));
    OnLoadServerName(team.name);
    // An avatar part without a row falls back to what TeamManager holds.
    mSprHeadIcon->setSprite(nowHeadIconData ? GameUtils::GetHeadIcon(nowHeadIconData->id) : team.HeadIcon());
    mSprHeadIconFrame->setSprite(nowFrameData ? nowFrameData->icon : team.HeadIconFrame());
    mLabPartnerLevel->setText(team.Level());
    // Without a maximum the bar is full, which also avoids a division by zero. The casts keep the
    // fraction: 50 of 200 gives 0.25, where whole numbers would give 0.
    sliExp->setValue(team.MaxExp() > 0 ? float(team.Exp()) / float(team.MaxExp()) : 1);
    mLabNowExpValue->setText(team.Exp());
    mLabMaxExpValue->setText(team.MaxExp());
    mLabJingJiChang->setText(PlayerFacts::ArenaRank(team.ArenaRank()));
    mLabYongBingCount->setText(PlayerFacts::PartnerCount(team.GetPartnerCount()));
}

void PartnerHeadWindow::RefreshIconMark() {
    mTraHeadIconMark->setActive(TeamManager::Instance->GetDotShow(CityEventType::PartnerHeadIcon));
}

void PartnerHeadWindow::RefreshRankMsg() {
    const TeamManager& team = *TeamManager::Instance;
    const NFMsg::PartnerHeadRankAck& record = team.looks->record;
    mLabDianFeng->setText(PlayerFacts::PeakRank(record.lastrank));
    // The id decides, not the name: with id 0 an empty name is passed, whatever the record holds.
    mLabKingdom->setText(PlayerFacts::Kingdom(record.kingdomid != 0 ? record.kingdomname : ""));
    // RefreshAccount has already drawn TeamManager's rank. The record's figure replaces it when
    // that rank is 0.
    if (team.ArenaRank() == 0) mLabJingJiChang->setText(PlayerFacts::ArenaRank(record.areanrank));
    RefreshMsg();
    ChangeIconModel();
    OnRefreshFormation();
}

void PartnerHeadWindow::OnClickChangeName() {
    GameUtils::PlaySound("click");
    UIManager::Instance()->OpenWindow<PlayerNameWindow>();
}

void PartnerHeadWindow::OnLoadServerName(const std::string& name) { mLabName->setText(engine::literal(name)); }

// ---- the name card

void PartnerHeadWindow::RefreshMsg() {
    const TeamManager& team = *TeamManager::Instance;
    const NFMsg::PartnerHeadRankAck& record = team.looks->record;
    mLabNCKingDom->setText(PlayerFacts::Kingdom(record.kingdomname));
    mLabArenaRank->setText(PlayerFacts::ArenaRank(record.areanrank));
    mLabPeakRank->setText(PlayerFacts::PeakRank(record.lastrank));
    mLabPartnerCount->setText(PlayerFacts::PartnerCount(team.GetPartnerCount()));
    mLabAch->setText(LanguageManager::GetLanguage(410689, record.achievepoint));
    mLabStudent->setText(engine::join(LanguageManager::GetLanguage(410480), record.studentcount));
    mLabLegendRank->setText(PlayerFacts::LegendRank(record.legendRank));
    const auto band = PlayerFacts::VortalBand(record.vortalscore);
    for (const auto& label : mListLabVortalBand) {
        // A score without a band writes the text for none to the first label and leaves the second
        // as it is.
        label->setText(PlayerFacts::VortalRank(band.value_or(PlayerFacts::None())));
        if (!band) break;
    }
}

void PartnerHeadWindow::OnRefreshFormation() {
    const std::vector<PartnerPtr>& card = TeamManager::Instance->looks->NameCardPartners();
    // Slots past the end of the card receive null, so a hero who was taken off doesn't linger:
    // with four heroes, slots 4 and 5 are emptied.
    for (std::size_t i = 0; i < mListFormationUI.size(); ++i)
        mListFormationUI[i]->SetInfo(i < card.size() ? card[i] : nullptr);
}

void PartnerHeadWindow::OnClickFormationUI(const PartnerPtr& hero) {
    // The slots are visible outside the formation page too, but a tap changes the card just while
    // that page shows.
    if (Shows(PartnerHeadPageType::PartnerHeadFormation)) TeamManager::Instance->looks->ChangeNameCarPartner(hero);
}

// ---- the avatar

void PartnerHeadWindow::ChangeHeadIcon(const HeadIconData& icon) {
    // The row is kept by address and must outlive its use here. The id goes to picked_ as well,
    // from which OnOpenWindow finds the row again.
    nowHeadIconData = &icon;
    picked_->icon = icon.id;
    mSprHeadIcon->setSprite(GameUtils::GetHeadIcon(icon.id));
    ChangeIconModel();
}

void PartnerHeadWindow::ChangeHeadFrameIcon(const HeadIconFrameData& frame) {
    nowFrameData = &frame;
    picked_->frame = frame.id;
    mSprHeadIconFrame->setSprite(frame.icon);
}

void PartnerHeadWindow::ChangeIconModel() {
    // Without a row or a model the preview keeps the figure it has.
    if (const ModelPtr model = nowHeadIconData ? GameUtils::GetModelByIcon(nowHeadIconData->id) : nullptr)
        mPreviewCtrl->PreviewActor(*model, {.showWin = true});
}

// A part without a row stays as it is.
void PartnerHeadWindow::SendPickedHead() const {
    // Compared with the stored head as a whole, so a player who ends up with what he had sends no
    // request.
    const Head stored = Head::Own();
    Head picked{nowHeadIconData ? nowHeadIconData->id : stored.icon, nowFrameData ? nowFrameData->id : stored.frame};
    if (picked == stored) return;
    // A stored frame of 0 can get here when no row was found; the request then names the first
    // frame, in line with the lookup in OnOpenWindow.
    if (picked.frame == 0) picked.frame = Head::firstFrame;
    TeamManager::Instance->requests->SendChangePartnerHeadIcon(picked.Packed());
}

}  // namespace game
