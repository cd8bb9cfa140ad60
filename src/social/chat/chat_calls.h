// Lines that call on their readers: a dungeon team looks for members, a player for help in the quiz.
#pragma once
#include "social/chat/friend_chat_info.h"

namespace game::ChatCalls {

// Both say in a notice why it can't be done.
void JoinTeam(const FriendChatInfo& call);
void HelpWithQuestion(const FriendChatInfo& call);
std::string AnswersLeftText();

}  // namespace game::ChatCalls
