#include "social/friends/window/friend_pages.h"

#include "social/chat/chat_service.h"
#include "ui/motion/slide.h"

namespace game {

static constexpr float sidePageShown = -300, sidePageHidden = 500;

void FriendSidePage::OnInitPage() { PlaceX(mTrRight, sidePageHidden); }
void FriendSidePage::OnOpenPage() { SlideX(mTrRight, sidePageShown); }
void FriendSidePage::OnClosePage() { SlideX(mTrRight, sidePageHidden); }

DEFINE_VIEW(FriendChatPage)
DEFINE_VIEW(FriendCardPage)

void FriendChatPage::OnInitPage() {
    FriendSidePage::OnInitPage();
    mInput->isRight = true;
    lines_.Init(*mScrollChat, *mRuler);
}

void FriendChatPage::OnClosePage() {
    FriendSidePage::OnClosePage();
    mInput->ClosePicker();
}

void FriendChatPage::OnRegisterEvent() {
    whileOpen += Chats().actionGetFrienfChat.add([this](std::int64_t partner) { OnGetServerChat(partner); });
}

void FriendChatPage::OnSelectChatMsg(std::int64_t partner) {
    mInput->partner = partner;
    OnGetServerChat(partner);
    Chats().LoadFriendChat(partner);
}

void FriendChatPage::OnGetServerChat(std::int64_t partner) {
    if (partner != NowChatID()) return;
    Chats().OnWatchedChat(partner);
    lines_.Show(Chats().GetChatMsgByID(partner), true);
}

}  // namespace game
