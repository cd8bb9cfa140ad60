// One line of a channel or of a private chat.
#pragma once
#include <memory>
#include <string>
#include <vector>

namespace game {

struct ChatPreview;

enum class ChatType {
    world = 0,
    country = 1,  // the player's kingdom
    systemchat = 2,
    teamcopy = 3,  // his dungeon team
    local = 4,
    taolun = 5,  // discussion
    siliao = 6,  // private
    combat = 7,
    taolun2 = 8,
    stronghold = 9,
    None = 100,
};

// What a line's msgType says of its content; 0 is typed text.
namespace ChatContent {
inline constexpr int recruiting = 1, question = 2000, hero = 10000, dragonCall = 410679;
inline constexpr std::size_t recruitingPieces = 9;
}  // namespace ChatContent

class FriendChatInfo {
public:
    // The sender 0 is the system. `text` as it travels.
    FriendChatInfo(std::int64_t sender, std::string_view text, int area, std::int64_t time, ChatType channel,
                   int title);
    void InitSystemMsg();

    std::int64_t id;
    std::string name;
    int icon = 1, level = 0, areaid, Title, rank = 0;
    std::int64_t kingdom = 0;
    ChatType type;
    std::int64_t creatTime;
    int msgType = 0;
    std::vector<std::string> ParamList;
    // Of a stronghold's announcement, whose text depends on the kingdoms' colours at the time it is read.
    int strongholdLange = 0;
    std::vector<std::string> strongholdParam;

    std::string msg() const;
    bool IsOwn() const;
    bool IsQuestion() const { return msgType / 1000 == ChatContent::question / 1000; }  // asks for help in the quiz
    int QuestionConfig() const { return msgType % 1000; }
    bool IsExpiredQuestion() const;
    ChatPreview Preview() const;

private:
    std::string mm;
    mutable bool isExpired = false;
};
using ChatPtr = std::shared_ptr<FriendChatInfo>;
using ChatLines = std::vector<ChatPtr>;

std::string ChannelName(ChatType channel);

}  // namespace game
