#include "social/chat/views/world_chat_window.h"

#include "content/language_manager.h"
#include "core/generator_type.h"
#include "doors/social.h"
#include "doors/team_dungeon.h"
#include "player/team_manager.h"
#include "player/week_quiz.h"
#include "social/chat/chat_channels.h"
#include "social/chat/chat_service.h"
#include "social/chat/views/chat_expression_window.h"
#include "social/friends/friend_manager.h"
#include "ui/mode_widgets.h"
#include "ui/motion/slide.h"
#include "ui/notice/game_notice.h"
#include "ui/side_page.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

static constexpr float chatPanelHidden = -900;

DEFINE_VIEW(WorldChatWindow)

void Door::OpenWorldChat() { UIManager::Instance()->OpenWindow<WorldChatWindow>(); }

// ---- its life

void WorldChatWindow::OnInitWindow() {
    SetUIFlags(UIFlagType::Independent, UIFlagType::MaskWnd, UIFlagType::ChatWnd);
    PlaceX(mTrLeft, chatPanelHidden);
    channelLines_.Init(*mScrollChat, *mWorldChatUI);
    privateLines_.Init(*mScrollPrivate, *mWorldChatUI);
    mScrollFriend->WireCells<ChatFriendUI>([this](ChatFriendUI& cell) { cell.window = this; });
    mTraInput->maySend = [this] { return ChatChannels::MaySend(mChatType, friendID); };
}

void WorldChatWindow::OnSetWndParamList(const WndParam& param) {
    const Param& wanted = param.as<Param>();
    Chats().NowChatType = wanted.channel;
    wanted_ = wanted.partner;
}

void WorldChatWindow::OnRegisterEvent() {
    TeamManager& team = *TeamManager::Instance;
    followChats();
    FollowTaps(whileOpen, [this](Node* tapped) {
        if (!tapped || IsElsewhere(*tapped, *this)) slideOut();
    });
    RegisterEvent(GeneratorType::BattleEnd, [this] { slideOut(); });
    RegisterEvent(GeneratorType::ReConnectEnd, [this] {  // he may have written meanwhile
        if (isPrivate()) showPartner(friendID);
    });
    whileOpen += FriendManager::Instance->actionFriendQuery.add([this] { OnFriendQuery(); });
    whileOpen += Door::OnTeamCopyJoined([] { GameNotice::ShowNotcie(55, LanguageManager::GetLanguage(410208)); });
    whileOpen += team.actionTeamPropertyChange.add([this](AttributeName name, int, int) {
        if (name == AttributeName::answer_other_count) list().Redraw();
    });
    whileOpen += team.quiz->actionAnswerOther.add([this](auto&&...) { list().Redraw(); });
}

void WorldChatWindow::followChats() {
    ChatService& chats = Chats();
    whileOpen += chats.actionRefreshWorldChat.add([this](const ChatPtr& line) {
        if (isPrivate() && line->type == mChatType) RefreshFriendScroll();
        if (!isPrivate() && line->type == mChatType) RefreshChat(line->IsOwn());
    });
    whileOpen += chats.actionGetFrienfChat.add([this](std::int64_t partner) {
        if (!isPrivate() || partner != friendID) return;
        Chats().OnWatchedChat(partner);
        RefreshChat(true);
    });
    whileOpen += chats.actionRefreshFriendChat.add([this](std::int64_t) {
        if (!isPrivate()) return;
        RefreshFriendScroll();
        list().Redraw();
    });
    whileOpen += chats.actionToChat.add([this](std::int64_t partner) {
        friendID = partner;
        showChannel(ChatType::siliao);
    });
    whileOpen += chats.actionRefeshMark.add([this] { OnRefeshMark(); });
    whileOpen += chats.actionReporePlayer.add([this] { RefreshChat(true); });
}

void WorldChatWindow::OnOpenWindow() {
    ChatService& chats = Chats();
    chats.RemoveChat = false;
    if (!chats.worldChatMsg.empty()) mTraInput->mInputChat->setText(std::exchange(chats.worldChatMsg, {}));
    RefreshBtn();
    if (chats.HaveNewMsg()) FriendManager::Instance->QueryFriend();
    if (const std::int64_t wanted = std::exchange(wanted_, 0))
        friendID = wanted;
    else if (chats.HaveNewMsg() && !chats.ShowMark(friendID))
        friendID = chats.GetNewMsgID();
    showChannel(chats.HaveNewMsg() ? ChatType::siliao : ChatChannels::ToOpenOn(chats.NowChatType));
    SlideX(mTrLeft, 0);
}

void WorldChatWindow::OnCloseWindow() {
    Chats().RemoveChat = true;
    Chats().worldChatMsg = mTraInput->mInputChat->text();
    mTraInput->ClosePicker();
    UIManager::Instance()->CloseWindow<ChatFriendWindow>();
    PlaceX(mTrLeft, chatPanelHidden);
}

void WorldChatWindow::slideOut() {
    SlideX(mTrLeft, chatPanelHidden, [this] { Close(); });
}

void WorldChatWindow::ClickCloseWindow() {
    GameUtils::PlaySound("click");
    slideOut();
}

// ---- channels

void WorldChatWindow::RefreshBtn() {
    tabs_ = ChatChannels::Offered();
    for (std::size_t i = 0; i < mListLabBtn.size(); ++i) {
        mListLabBtn[i]->object().setActive(i < tabs_.size());
        if (i < tabs_.size()) mListLabBtn[i]->setText(ChannelName(tabs_[i]));
    }
}

void WorldChatWindow::OnClickBtn(Node& tab) {
    GameUtils::PlaySound("click");
    showChannel(tabs_.at(TouchListener::of(tab).param<std::size_t>()));
}

void WorldChatWindow::showChannel(ChatType channel) {
    mTraInput->channel = Chats().NowChatType = mChatType = channel;
    const auto tab = std::size_t(std::ranges::find(tabs_, channel) - tabs_.begin());
    for (std::size_t i = 0; i < tabs_.size(); ++i)
        mListLabBtn[i]->setColor(engine::rgb(i == tab ? 0xfae3aa : 0xd6d6d6));
    mTraSelect->setActive(tab < tabs_.size());
    if (tab < tabs_.size()) PlaceY(mTraSelect, mListLabBtn[tab]->object().localPosition().y);

    mTraInput->object().setActive(ChatChannels::CanChat(channel));
    mLabNoChatDes->setText(ChatChannels::CanChat(channel) ? "" : ChatChannels::GetNoChatDes(channel));
    mTrChannel->setActive(!isPrivate());
    mTrFriend->setActive(isPrivate());
    PlaceY(mTrToEnd, isPrivate() ? -152 : -256);
    UIManager::Instance()->CloseWindow<ChatFriendWindow>();
    OnRefeshMark();
    if (!isPrivate()) return RefreshChat(true);
    const auto& recent = Chats().GetFriendChatGroup();
    RefreshFriendScroll(true);
    showPartner(friendID == 0 && !recent.empty() ? recent.front().id : friendID);
}

void WorldChatWindow::RefreshChat(bool toEnd) {
    mTrToEnd->setActive(!list().Show(Chats().GetWorldChatMsg(mChatType, friendID), toEnd));
}

void WorldChatWindow::OnClickToEnd() {
    GameUtils::PlaySound("click");
    RefreshChat(true);
}

// ---- private chats

void WorldChatWindow::showPartner(std::int64_t partner) {
    mTraInput->partner = friendID = partner;
    mTrNoPartner->setActive(partner == 0);
    if (partner != 0) {
        Chats().RefreshFriendChat(partner, false);
        Chats().OnWatchedChat(partner);
        Chats().LoadFriendChat(partner);
    }
    UIManager::Instance()->CloseWindow<ChatFriendWindow>();
    RefreshFriendScroll();
    RefreshChat(true);
}

void WorldChatWindow::RefreshFriendScroll(bool fromStart) {
    std::vector<FriendChatGroup> partners = Chats().GetFriendChatGroup();
    if (partners.size() < ChatService::mostPartners) partners.emplace_back();
    mScrollFriend->ShowList(partners, fromStart);
    MarkRow(mTrFriendSelect, *mScrollFriend,
            [this](const ScrollItem& item) { return friendID != 0 && item.as<FriendChatGroup>()->id == friendID; });
}

void WorldChatWindow::OnClickFriend(std::int64_t partner) {
    if (partner > 0) return showPartner(partner);
    if (UIManager::Instance()->IsOpen<ChatFriendWindow>()) return;
    UIManager::Instance()->OpenWindow<ChatFriendWindow>();
    FriendManager::Instance->QueryFriend();
}

void WorldChatWindow::OnFriendQuery() {
    list().Redraw();
    OnRefeshMark();
    if (!UIManager::Instance()->IsOpen<ChatFriendWindow>()) return;
    UIManager::Instance()->FindWindow<ChatFriendWindow>()->ShowList([self = Handle(this)](std::int64_t partner) {
        if (self) self->OnClickFriend(partner);
    });
}

void WorldChatWindow::OnCloseFriendChat(std::int64_t partner) {
    const std::int64_t next = Chats().NeighbourOf(partner);
    Chats().RemoveFriendChat(partner);
    if (partner == friendID) return showPartner(next);
    RefreshFriendScroll();
}

void WorldChatWindow::OnRefeshMark() {
    const FriendPtr writer = isPrivate() ? nullptr : FriendManager::Instance->GetFriendOrMentor(Chats().GetNewMsgID());
    mSprFriendIcon->object().setActive(bool(writer));
    if (!writer) return;
    ShowHead(mSprFriendIcon, nullptr, writer->headID());
    mLabFriendChat->setText(Chats().GetNewMsgCount());
}

void WorldChatWindow::OnClickFriendIcon() {
    GameUtils::PlaySound("click");
    if (!Chats().HaveNewMsg()) return;
    friendID = Chats().GetNewMsgID();
    showChannel(ChatType::siliao);
}

}  // namespace game
