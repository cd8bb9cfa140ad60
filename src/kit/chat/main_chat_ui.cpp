#include "kit/chat/main_chat_ui.h"

#include <algorithm>

#include "content/joined_words.h"
#include "ui/chat_line.h"

namespace game {

DEFINE_VIEW(MainChatUI)

void MainChatUI::SetInfo(const ChatPreview* line) {
    mGroup->ClearData();
    for (Node* part : {&mSprType->object(), &mLabType->object(), &mGroup->object()}) part->setActive(line);
    mLabType->setSize(50, 26);
    if (!line) return;
    mFriendChatInfo = *line;
    mSprType->setSprite(line->TypeSprName);
    mLabType->setText(line->TypeName);
    std::string text = line->msg;
    if (GameUtils::HasWideSigns())
        std::erase(text, '\n');
    else
        std::ranges::replace(text, '\n', ' ');
    GameUtils::BottomLeftGroud(*mGroup, {.parts = GameUtils::ResolveJson(text, line->name + ": "),
                                         .rank = line->rank,
                                         .faceWidth = 26,
                                         .faceHeight = 22});
}

void MainChatUI::SetBattleInfo(const ChatPreview* line) {
    object().setActive(line);
    SetInfo(line);
}

}  // namespace game
