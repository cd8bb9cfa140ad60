// What the server announces to a kingdom, a dungeon team or a stronghold: "code,parameter,...;code,...".
#pragma once
#include "social/chat/friend_chat_info.h"

namespace NFMsg {
struct WorldChatLoadMsgAck;
}

namespace game {

bool IsAnnouncement(const NFMsg::WorldChatLoadMsgAck& ack);
ChatLines ReadAnnouncements(const NFMsg::WorldChatLoadMsgAck& ack);  // without the items that make no sense

std::string StrongholdText(int text, std::vector<std::string> parameters);
// A text for a chat line, where everything shows letter for letter: so without its colour tags.
std::string AnnouncedText(int text, const std::vector<std::string>& parameters);

}  // namespace game
