#include "social/chat/friend_chat_info.h"

#include "content/language_manager.h"
#include "core/game_time.h"
#include "doors/social.h"
#include "player/team_manager.h"
#include "player/week_quiz.h"
#include "social/chat/announcements.h"
#include "social/chat/chat_format.h"

namespace game {
namespace {

const char* channelBadge(ChatType channel) {
    switch (channel) {
        case ChatType::world: return "lt-xkd2";
        case ChatType::country: return "lt-xkd3";
        case ChatType::teamcopy: return "lt-xkd4";
        case ChatType::systemchat: return "lt-xkd5";
        default: return "lt-xkd6";
    }
}

}  // namespace

std::string ChannelName(ChatType channel) {
    static constexpr int names[] = {410205, 410206, 410427, 410426, 410437, 410541, 410542, 420000, 410541, 410587};
    return std::size_t(channel) < std::size(names) ? LanguageManager::GetLanguage(names[int(channel)]) : "";
}

FriendChatInfo::FriendChatInfo(std::int64_t sender, std::string_view text, int area, std::int64_t time,
                               ChatType channel, int title)
    : id(sender), areaid(area), Title(title), type(channel), creatTime(time), mm(ChatFormat::FromWire(text)) {
    if (id == 0) InitSystemMsg();
}

void FriendChatInfo::InitSystemMsg() {
    icon = 201004;
    level = 70;
    name = LanguageManager::GetLanguage(410352);
    creatTime = GameTime::CurrentTime();
}

std::string FriendChatInfo::msg() const {
    return strongholdParam.empty() ? mm : StrongholdText(strongholdLange, strongholdParam);
}

bool FriendChatInfo::IsOwn() const { return id == TeamManager::Instance->id; }

bool FriendChatInfo::IsExpiredQuestion() const {
    return isExpired = isExpired || TeamManager::Instance->quiz->ExpiredQuestion(id, QuestionConfig());
}

ChatPreview FriendChatInfo::Preview() const { return {channelBadge(type), ChannelName(type), name, msg(), rank}; }

}  // namespace game
