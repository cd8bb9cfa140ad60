#include "battle/play/screen/chat_ticker.h"

#include "engine/base/clock.h"

namespace game {

DEFINE_VIEW(ChatTicker)

void ChatTicker::onCreated() { panChatUI->setAlpha(0); }

void ChatTicker::NEWOnGetServerChat(const ChatPreview& line) {
    qChatInfos.push_back(line);
    if (!shownFor_) showNext();
}

void ChatTicker::showNext() {
    shownFor_.reset();
    theChatUI->SetBattleInfo(qChatInfos.empty() ? nullptr : &qChatInfos.front());
    if (qChatInfos.empty()) return;
    qChatInfos.pop_front();
    shownFor_ = 0;
}

void ChatTicker::onUpdate() {
    constexpr float fadeTime = 0.5f, holdTime = 3, whole = fadeTime + holdTime + fadeTime;
    if (!shownFor_) return;
    const float time = *shownFor_ += engine::clock().realDeltaTime();
    panChatUI->setAlpha(std::clamp(std::min(time, whole - time) / fadeTime, 0.0f, 1.0f));
    if (time >= whole) showNext();
}

}  // namespace game
