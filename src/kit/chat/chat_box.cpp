#include "kit/chat/chat_box.h"

#include "player/city_event.h"
#include "player/team_manager.h"

namespace game {

DEFINE_VIEW(ChatBox)

void FollowChatDot(engine::ui::Node& dot, engine::Subscriptions& whileOpen) {
    const auto refresh = [&dot] { dot.setActive(TeamManager::Instance->GetDotShow(CityEventType::FriendSiliao)); };
    refresh();
    whileOpen += TeamManager::Instance->actionRedDot.add(refresh);
}

void ChatBox::Follow(engine::Subscriptions& whileOpen) {
    const std::vector<ChatPreview> newest = Door::MainWorldChat();
    for (std::size_t age = 0; age < 2; ++age)
        mListMainChatUI.at(1 - age)->SetInfo(age < newest.size() ? &newest[age] : nullptr);
    FollowChatDot(*mTrFlag, whileOpen);
    whileOpen += Door::OnWorldChat([this](const ChatPreview& message) { OnGetServerChat(message); });
}

void ChatBox::OnGetServerChat(const ChatPreview& message) {
    if (const auto& before = mListMainChatUI.at(1)->ChatInfo()) mListMainChatUI.at(0)->SetInfo(&*before);
    mListMainChatUI.at(1)->SetInfo(&message);
}

}  // namespace game
