#include "social/friends/window/friend_window.h"

#include "content/language_manager.h"
#include "doors/social.h"
#include "engine/text/font.h"
#include "figures/preview_utils.h"
#include "kit/currency/currency_window.h"
#include "kit/entrances.h"
#include "player/city_event.h"
#include "player/team_manager.h"
#include "player/window_memory.h"
#include "schema/tables/client_rows.wire.h"
#include "social/chat/chat_format.h"
#include "social/chat/chat_service.h"
#include "social/friends/friend_manager.h"
#include "social/mentor/teach_manager.h"
#include "social/ranks/rank_manager.h"
#include "ui/motion/slide.h"
#include "ui/notice/game_notice.h"
#include "ui/notice/help.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {
namespace {

constexpr int friendWord = 410483, mentorshipTitle = 410481;
constexpr float pageButtonsShown = 200, pageButtonsHidden = 900;

bool refusedAsFull() {
    constexpr int listIsFull = 52;
    const bool full = FriendManager::Instance->FriendCount() >= GameParamData::Instance.friendMax;
    if (full) GameNotice::ShowNotcie(listIsFull);
    return full;
}

// A notice; 0: it may be searched for.
int faultOfSearchedName(std::string_view name) {
    constexpr int empty = 3025, specialLetters = 1001, forbidden = 3026;
    if (name.empty()) return empty;
    for (std::size_t at = 0; at < name.size();)
        if (const char32_t letter = engine::text::next(name, at); letter >= 0xff01 && letter <= 0xff5e)
            return specialLetters;
    return GameUtils::IsMaskWord(name) ? forbidden : 0;
}

}  // namespace

DEFINE_VIEW(FriendWindow)

void Door::OpenFriends() { UIManager::Instance()->OpenWindow<FriendWindow>(true); }
static const Entrance friendsEntrance{LinkType::Friend, Door::OpenFriends, FunType::firends};

// ---- its life

void FriendWindow::OnInitWindow() {
    SetUIFlag(UIFlagType::FullScreen);
    for (const auto& button : mListTabBtn)
        button->SetInfo("yeqian1", "yeqian2", engine::rgb(0xfae3aa), engine::rgb(0xd6d6d6));
    for (MyPage* page : pages()) page->InitPage();
    for (MyPage* tab : tabs()) tab->InitPage();
    PlaceX(mTrPageBtns, pageButtonsHidden);
    mHelpPage->actionClickPartner = [this](const PartnerPtr& hero) { mHelpTab->OnClickHelpPartner(hero); };
    mMsgPage->actionClickDel = [this](const FriendPtr& player) {
        mFriendsTab->OnActionDelFriend(player);
        CloseAllPage();
    };
}

void FriendWindow::OnOperateRelatedWindow() { CurrencyWindow::OpenFor(*this, CurrencyType::VPGoldMoney); }

void FriendWindow::OnRegisterEvent() {
    FriendManager& friends = *FriendManager::Instance;
    PreviewUtils::Instance().WindowActiveLight(*this, true);
    whileOpen += TeamManager::Instance->memory->actDoubleRenderingFormation.add(
        [this](bool on) { PreviewUtils::Instance().WindowActiveLight(*this, !on); });
    whileOpen += TeamManager::Instance->actionRedDot.add([this] { RefreshMark(); });
    whileOpen += Chats().actionRefeshMark.add([this] { mListTabMark[0]->setActive(Chats().HaveNewMsg()); });
    const auto showFigures = [this](const FriendPtr& player) {
        if (asked_ != FriendPageType::msgPage || player->ID() != curFriendID) return;
        const FriendPtr listed = chosen();
        if (listed) listed->figures = player->figures;
        OnGetFriendMsg(listed ? listed : player);
    };
    whileOpen += friends.actionGetFriendMsg.add(showFigures);
    whileOpen += friends.actionDelFriend.add([this] {
        if (curFriendID && !isFromApply && !FriendManager::Instance->GetFriendOrMentor(curFriendID)) CloseAllPage();
    });
    whileOpen += friends.actionTuiJian.add([this](const auto& players, std::int64_t nextRefresh, bool recommended) {
        showFound(players, nextRefresh, FriendType::Friend, recommended);
    });
    TeachManager& teach = *TeachManager::Instance;
    whileOpen += teach.actionTuiJian.add([this](const auto& players, std::int64_t nextRefresh, FriendType type) {
        showFound(players, nextRefresh, type, true);
    });
    whileOpen += teach.actionLoadMentor.add([this] { mTeachTab->RefreshTeachPage(); });
    whileOpen += teach.actionQueryMentor.add(showFigures);
    whileOpen += RankManager::Instance->actionQueryServiceRank.add(
        [this](std::int64_t, const auto& card) { RefreshCardPage(card); });
}

void FriendWindow::OnUnRegisterEvent() {
    PreviewUtils::Instance().WindowActiveLight(*this, false);
    mCardPage->mCard->Recycle();
}

void FriendWindow::OnOpenWindow() {
    if (!IsRecovery() || IsFirstOpen()) mTrAddFriend->setActive(false);
    if (!IsRecovery()) CloseAllPage();
    showTab(IsRecovery() ? typeFriend : FriendBtnType::Friend);
    mFriendsTab->Load();
    if (getFriend) OnGetFriendMsg(FriendPtr(getFriend));
    curFriendID != 0 && asked_ != FriendPageType::none ? ask(asked_) : ShowPage(typePage);
}

void FriendWindow::OnCloseWindow() {
    for (MyPage* tab : tabs()) tab->ClosePage();
    for (MyPage* page : pages()) page->ClosePage();
}

void FriendWindow::OnUpdate() {
    if (mHelpTab->IsOpen) mHelpTab->OnUpdate();
    if (mListPage->IsOpen) mListPage->TimeUpdate();
}

void FriendWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    CloseAllPage();
    UIManager::Instance()->CloseWindow(this, true);
}

void FriendWindow::OnClickTip() { ShowHelp(410517, 410518); }

// ---- tabs

void FriendWindow::OnClickBtn(Node& button) {
    GameUtils::PlaySound("click");
    CloseAllPage();
    if (const auto tab = TouchListener::of(button).param<FriendBtnType>(); tab != typeFriend) showTab(tab);
}

void FriendWindow::showTab(FriendBtnType tab) {
    const bool mentors = tab == FriendBtnType::FriendTeach, lends = tab == FriendBtnType::FriendHelp;
    typeFriend = tab;
    mLabTitle->setText(mentors ? LanguageManager::GetLanguage(mentorshipTitle) : mListTabBtn[0]->mLabName->text());
    for (const auto& button : mListFindFriendBtn) button->setActive(!mentors && !lends);
    for (std::size_t i = 0; i < tabs().size(); ++i) {
        const bool shown = FriendBtnType(i) == tab;
        mListTabBtn[i]->RefreshSelect(shown);
        tabs()[i]->object().setActive(shown);
        shown ? tabs()[i]->OpenPage() : tabs()[i]->ClosePage();
    }
    RefreshMark();
}

void FriendWindow::RefreshMark() {
    mListTabMark[0]->setActive(TeamManager::Instance->GetDotShow(CityEventType::FriendChat));
    mListTabMark[1]->setActive(TeamManager::Instance->GetDotShow(CityEventType::FriendApply));
    mListTabMark[2]->setActive(TeamManager::Instance->GetDotShow(CityEventType::TeacherVp));
}

// ---- pages

void FriendWindow::ShowPage(FriendPageType type) {
    asked_ = typePage = type;
    if (type != FriendPageType::msgPage) getFriend = nullptr;
    for (std::size_t i = 0; i < pages().size(); ++i) {
        MyPage& page = *pages()[i];
        if (FriendPageType(i) == type && !page.IsOpen) page.OpenPage();
        if (FriendPageType(i) != type && page.IsOpen) page.ClosePage();
    }
    RefreshRightPageBtns();
}

void FriendWindow::CloseAllPage() {
    RefreshMark();
    choose(0, false);
    ShowPage(FriendPageType::none);
}

void FriendWindow::choose(std::int64_t player, bool isApplicant) {
    curFriendID = player;
    isFromApply = isApplicant;
    mFriendsTab->Redraw();
    mTeachTab->Redraw();
    SlideX(mTrPageBtns, player ? pageButtonsShown : pageButtonsHidden);
}

FriendPtr FriendWindow::chosen() const {
    const FriendManager& friends = *FriendManager::Instance;
    return isFromApply ? friends.GetApplyFriend(curFriendID) : friends.GetFriendOrMentor(curFriendID);
}

void FriendWindow::OnClickFriendChat(std::int64_t player) {
    GameUtils::PlaySound("ui_toggle");
    if (typePage == FriendPageType::chatPage && player == curFriendID) return CloseAllPage();
    choose(player, false);
    ask(FriendPageType::chatPage);
}

void FriendWindow::OnClickPartner(std::int64_t player, bool isApplicant) {
    GameUtils::PlaySound("click");
    if (typePage == FriendPageType::msgPage && player == curFriendID) return CloseAllPage();
    choose(player, isApplicant);
    ask(FriendPageType::msgPage);
}

void FriendWindow::OnClickRightPageBtn(Node& button) {
    const auto type = TouchListener::of(button).param<FriendPageType>();
    if (type == typePage || curFriendID == 0) return CloseAllPage();
    ask(type);
}

void FriendWindow::ask(FriendPageType type) {
    constexpr int allServers = 1;
    asked_ = type;
    RefreshRightPageBtns();
    if (type == FriendPageType::msgPage) {
        if (const FriendPtr listed = chosen()) OnGetFriendMsg(listed);  // the server may have no more to say of him
        return FriendManager::Instance->SendInviteFriendMsgReq(curFriendID);
    }
    if (type == FriendPageType::cardPage) return RankManager::Instance->QueryServiceRank(curFriendID, allServers);
    ShowPage(FriendPageType::chatPage);
    mChatPage->OnSelectChatMsg(curFriendID);
}

void FriendWindow::OnGetFriendMsg(const FriendPtr& player) {
    const bool isRelation = player->Type != FriendType::Friend;
    if (player->ID() != curFriendID)
        choose(player->ID(), !isRelation && !FriendManager::Instance->ContainFriend(player->ID()));
    getFriend = player;
    mMsgPage->SetFriendInfo(player, isRelation || typeFriend == FriendBtnType::FriendTeach);
    ShowPage(FriendPageType::msgPage);
}

void FriendWindow::RefreshCardPage(const NFMsg::QueryServiceRankAck& card) {
    if (asked_ != FriendPageType::cardPage || card.id != curFriendID) return;
    mCardPage->mCard->RefreshPlayer(card, {.showCheckFormation = true});
    ShowPage(FriendPageType::cardPage);
}

// Those that are offered stand at the right end.
void FriendWindow::RefreshRightPageBtns() {
    constexpr int cardsFromLevel = 20;
    constexpr float places[] = {-282, -412, -545};
    if (curFriendID == 0) return;
    const FriendPtr player = FriendManager::Instance->GetFriendOrMentor(curFriendID);
    const bool offered[] = {!isFromApply, true, !isFromApply && player && player->Level() >= cardsFromLevel};
    for (std::size_t i = std::size(offered), taken = 0; i-- > 0;) {
        Node& button = mListPageBtn[i]->object();
        mListPageBtn[i]->setSprite(TouchListener::of(button).param<FriendPageType>() == asked_ ? "grxx-js2"
                                                                                               : "grxx-js1");
        button.setActive(offered[i]);
        if (offered[i]) PlaceX(&button, places[taken++]);
    }
}

// ---- finding players

void FriendWindow::ClickTuiJianFriend() {
    GameUtils::PlaySound("click");
    if (refusedAsFull()) return;
    ExpectList();
    FriendManager::Instance->QueryFriendTuiJian();
}

void FriendWindow::OnClickOpenAddFriend() {
    GameUtils::PlaySound("click");
    if (!refusedAsFull()) AskForName(friendWord);
}

void FriendWindow::AskForName(int soughtWord) {
    constexpr int enterName = 410491;
    mLabAddFriend->setText(LanguageManager::GetLanguage(enterName, LanguageManager::GetLanguage(soughtWord)));
    mTrAddFriend->setActive(true);
}

void FriendWindow::OnClickSendAddFriend() {
    GameUtils::PlaySound("click");
    const std::string name(ChatFormat::Trimmed(mInputName->text()));
    if (const int fault = faultOfSearchedName(name)) return GameNotice::ShowNotcie(fault);
    ExpectList();
    if (typeFriend == FriendBtnType::FriendTeach)
        TeachManager::Instance->QueryMentor(name);
    else if (typeFriend != FriendBtnType::FriendHelp)
        FriendManager::Instance->QueryFriendByName(name);
    mTrAddFriend->setActive(false);
    mInputName->setText("");
}

void FriendWindow::showFound(const std::vector<NFMsg::MsgQueryFriend>& players, std::int64_t nextRefresh,
                             FriendType type, bool recommended) {
    const bool forMentors = typeFriend == FriendBtnType::FriendTeach;
    if (asked_ != FriendPageType::listPage || forMentors != (type != FriendType::Friend)) return;
    choose(0, false);
    ShowPage(FriendPageType::listPage);
    mListPage->RefeshInfo(players, nextRefresh, type, recommended);
}

void FriendWindow::OnClickCloseAddFriend() {
    GameUtils::PlaySound("click");
    mTrAddFriend->setActive(false);
}

}  // namespace game
