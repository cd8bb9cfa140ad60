// Lays out what players write to each other: texts, faces, and links to items, heroes and formations.
#pragma once
#include <functional>
#include <string>

#include "content/chat_text.h"
#include "engine/base/math.h"

namespace game {

class UIGroup;

namespace GameUtils {

struct ChatLine {
    ChatParts parts;  // see ResolveJson
    engine::Color color;
    int rank = 0;  // of the player; told with a hero from 1 to 200
    int faceWidth = 30, faceHeight = 30;
    std::function<void(const std::string& kind, const std::string& value)> onLink;  // none: links are only text
};
void BottomLeftGroud(UIGroup& group, const ChatLine& line);  // in the city, where the sender's name comes first
void ChatInfoGroud(UIGroup& group, const ChatLine& line);    // in the chats themselves
void CardInfoGroup(UIGroup& group, const ChatParts& parts, const std::string& number, const std::string& sprite);

}  // namespace GameUtils

}  // namespace game
