#include "social/chat/views/chat_partners_ui.h"

#include "engine/text/literal.h"
#include "social/chat/views/world_chat_window.h"
#include "social/friends/friend_manager.h"
#include "ui/mode_widgets.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(ChatFriendUI)
DEFINE_VIEW(FriendListUI)
DEFINE_VIEW(ChatFriendWindow)

void ChatFriendUI::OnShow(const FriendChatGroup& partner) {
    mTrPartner->setActive(partner.id != 0);
    mLabName->setText(engine::literal(partner.name));
    mTrDot->setActive(partner.isNew);
    if (partner.id == 0) return;
    ShowHead(mSprIcon, mSprIconFrame, partner.icon);
    mLabLevel->setText(partner.level);
}

void ChatFriendUI::OnClickFriend() {
    GameUtils::PlaySound("click");
    window->OnClickFriend(Data().id);
}

void ChatFriendUI::OnClickClose() {
    GameUtils::PlaySound("click");
    window->OnCloseFriendChat(Data().id);
}

void FriendListUI::OnShow(const FriendPtr& player) {
    FriendRow::OnShow(player);
    mLabName->setText(engine::literal(player->mName()));
}

void FriendListUI::OnClickFriend() {
    GameUtils::PlaySound("click");
    actionClickFriend(Data()->ID());
}

void ChatFriendWindow::OnInitWindow() {
    SetUIFlags(UIFlagType::MaskWnd, UIFlagType::ChatWnd, UIFlagType::LimitRecord);
    mScrollFriend->WireCells<FriendListUI>(
        [this](FriendListUI& cell) { cell.actionClickFriend = [this](std::int64_t id) { callback(id); }; });
}

void ChatFriendWindow::ShowList(std::function<void(std::int64_t)> chosen) {
    callback = std::move(chosen);
    const std::vector<FriendPtr> friends = FriendManager::Instance->getSortFriendList();
    mTrNoFriend->setActive(friends.empty());
    mScrollFriend->ShowList(friends);
}

void ChatFriendWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    Close();
}

}  // namespace game
