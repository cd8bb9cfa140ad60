#include "social/profile/others/player_tip_window.h"

#include "content/language_manager.h"
#include "content/loader_manager.h"
#include "core/ease.h"
#include "doors/kingdom.h"
#include "doors/profile.h"
#include "doors/seasonal.h"
#include "doors/team_dungeon.h"
#include "engine/base/clock.h"
#include "engine/text/literal.h"
#include "engine/ui/touch.h"
#include "player/team_manager.h"
#include "schema/tables/client_rows.wire.h"
#include "social/chat/chat_service.h"
#include "social/friends/friend_manager.h"
#include "social/mentor/teach_manager.h"
#include "social/profile/others/player_card_window.h"
#include "social/ranks/rank_manager.h"
#include "social/ranks/views/player_facts.h"
#include "ui/await_answer.h"
#include "ui/mode_widgets.h"
#include "ui/motion/slide.h"
#include "ui/notice/game_notice.h"
#include "ui/side_page.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(PlayerTipWindow)

namespace {

constexpr float playerTipHiddenX = 900;

bool isMentorLevel(int level) { return level >= GameParamData::Instance.teacherLevel; }

}  // namespace

void Door::OpenPlayerTip(const WorldChatPartnerInfo& player, bool siliao) {
    UIManager::Instance()->OpenWindowByParam<PlayerTipWindow>({player, siliao});
}

void PlayerTipWindow::OnSetWndParamList(const WndParam& param) {
    const Param& given = param.as<Param>();
    showChat = given.showChat;
    mInfo = mInfo && mInfo->id == given.player.id ? std::nullopt : std::optional(given.player);
}

void PlayerTipWindow::OnRegisterEvent() {
    constexpr int noticeTeamInvited = 3339, noticeKingdomInvited = 3340;
    whileOpen += engine::ui::touchEvents().click.add([this](Node* node) { OnUIClick(node); });
    whileOpen += Chats().actionReporePlayer.add([this] { ShowRightPage(false); });
    whileOpen += Door::OnTeamCopyInviteSent([] { GameNotice::ShowNotcie(noticeTeamInvited); });
    whileOpen += Door::OnKingdomInviteSent([] { GameNotice::ShowNotcie(noticeKingdomInvited); });
}

void PlayerTipWindow::OnOpenWindow() {
    mSendTime.reset();
    if (!mInfo) return ShowRightPage(false);
    ShowFacts();
    LayOutEntries();
    ShowRightPage(true);
}

void PlayerTipWindow::OnCloseWindow() {
    mInfo.reset();
    PlaceX(mTrRight, playerTipHiddenX);
}

void PlayerTipWindow::ShowRightPage(bool show) {
    if (show) return SlideX(mTrRight, 0);
    SlideX(mTrRight, playerTipHiddenX, [this] { Close(); });
}

void PlayerTipWindow::OnUIClick(Node* clicked) {
    if (clicked && IsElsewhere(*clicked, *this)) mSendTime = engine::clock().time();
}

// It waits a little: the tap may have asked for another player.
void PlayerTipWindow::OnUpdate() {
    if (!mSendTime || engine::clock().time() - *mSendTime <= GameUtils::slideTime) return;
    mSendTime.reset();
    ShowRightPage(false);
}

// ---- what it shows

void PlayerTipWindow::ShowFacts() {
    constexpr int textTakeApprentice = 65202, textAskMentor = 65203;
    const bool elsewhere = mInfo->area >= 1 && mInfo->area != TeamManager::Instance->AreaID;
    ShowHead(mSprIcon, mSprFrameIcon, mInfo->icon);
    mLabName->setText((elsewhere ? PlayerFacts::ServerTag(mInfo->area) : "") + engine::literal(mInfo->name));
    mLabCountry->setText(PlayerFacts::Kingdom(mInfo->country != 0 ? mInfo->countryname : ""));
    mLabJJRank->setText(PlayerFacts::ArenaRank(mInfo->jjrank));
    mLabDFRank->setText(PlayerFacts::PeakRank(mInfo->dfrank));
    mLabYBCount->setText(PlayerFacts::PartnerCount(mInfo->ybcount));
    mLabLevel->setText(mInfo->level);
    labTeacherStudent->setText(LanguageManager::GetLanguage(CanBeTeacher() ? textTakeApprentice : textAskMentor));
}

bool PlayerTipWindow::CanBeTeacher() const {
    return isMentorLevel(TeamManager::Instance->Level()) && !isMentorLevel(mInfo->level);
}
bool PlayerTipWindow::CanBeStudent() const {
    return !isMentorLevel(TeamManager::Instance->Level()) && isMentorLevel(mInfo->level);
}

bool PlayerTipWindow::Offers(Entry entry) const {
    if (entry == Entry::card) return true;
    if (!showChat) return entry == Entry::game && (Door::IsCollectWordsTime() || !Door::HasZijiShopEnded());
    if (mInfo->id == TeamManager::Instance->id) return false;
    switch (entry) {
        case Entry::mentor: return !TeachManager::Instance->IsFull() && (CanBeTeacher() || CanBeStudent());
        case Entry::addFriend: return !FriendManager::Instance->ContainFriend(mInfo->id);
        case Entry::inviteKingdom: return mInfo->country == 0 && Door::MayInviteToKingdom();
        case Entry::inviteTeam: return Door::IsTeamCopyMaster();
        case Entry::game: return false;
        default: return true;
    }
}

// In two columns. The template is drawn for two rows.
void PlayerTipWindow::LayOutEntries() {
    constexpr float DisXLeft = -257, DisXRight = -102, firstRowY = 177, rawClosePosY = 75;
    constexpr int rowHeight = 52, rawBG1Height = 258, rawBG2Height = 107;
    int shown = 0;
    for (std::size_t i = 0; i < mListTrans.size(); ++i) {
        const bool offered = Offers(Entry(i));
        mListTrans[i]->setActive(offered);
        if (!offered) continue;
        mListTrans[i]->setLocalPosition(
            {shown % 2 == 0 ? DisXLeft : DisXRight, firstRowY - float(rowHeight * (shown / 2)), 0});
        ++shown;
    }
    const int taller = rowHeight * ((shown + 1) / 2 - 2);
    mSprBk1->setHeight(rawBG1Height + taller);
    mSprBk2->setHeight(rawBG2Height + taller);
    PlaceY(mTrClose, rawClosePosY - float(taller));
}

// ---- buttons

bool PlayerTipWindow::Clicked() const {
    GameUtils::PlaySound("click");
    return mInfo.has_value();
}

void PlayerTipWindow::OnClickNameCard() {
    if (!Clicked()) return;
    AwaitAnswer(
        RankManager::Instance->actionQueryServiceRank,
        [](std::int64_t, const NFMsg::QueryServiceRankAck& card) { PlayerCardWindow::Open(card); },
        [player = mInfo->id](std::int64_t id, const auto&) { return id == player; });
    RankManager::Instance->QueryPlayerTip(mInfo->id);
}

void PlayerTipWindow::OnClickChat() {
    if (!Clicked()) return;
    const std::int64_t player = mInfo->id;
    Chats().RefreshFriendChat(player);
    Chats().actionToChat(player);
}

void PlayerTipWindow::OnClickApplyTeacher() {
    if (Clicked()) TeachManager::Instance->ApplyMentor({mInfo->id});
}

void PlayerTipWindow::OnClickAddFriend() {
    if (Clicked()) FriendManager::Instance->SendFriendInviteReq(mInfo->id);
}

void PlayerTipWindow::OnClickReport() {
    constexpr int askReport = 3316, noticeReported = 3315;
    if (!Clicked()) return;
    const auto report = [player = mInfo->id] {
        Chats().ReportPlayer(player);
        GameNotice::ShowConfrimWindow(noticeReported);
    };
    GameNotice::ShowConfrimWindow(askReport, report, {}, {engine::literal(mInfo->name)});
}

void PlayerTipWindow::OnClickInvitKingdom() {
    if (Clicked()) Door::KingdomInvite(mInfo->id);
}

void PlayerTipWindow::OnClickTeamCopyInvite() {
    if (Clicked()) Door::TeamCopyInvite(mInfo->id);
}

void PlayerTipWindow::OnClickGamblingGame() {
    if (Clicked()) Door::OpenGamblingGame(mInfo->name);
}

void PlayerTipWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    ShowRightPage(false);
}

}  // namespace game
