// Where the player writes: the input, the button for faces and links, and the one that sends.
#pragma once
#include "social/chat/chat_format.h"
#include "social/chat/friend_chat_info.h"
#include "ui/view_base.h"

namespace game {

class ChatInputUI : public engine::ui::View {
public:
    DECLARE_VIEW(ChatInputUI)
    UI(Input, mInputChat)
    UI(Node, mTrFaceBtn)
    UI(Node, mTrFaceFlag)  // an arrow, turned over while the picker is open

    UI_ON(OnClickFace)
    UI_ON(OnSendMsg)

    bool isRight = false;  // the side on which the picker opens
    ChatType channel = ChatType::siliao;
    std::int64_t partner = 0;       // of a private chat
    std::function<bool()> maySend;  // says itself why not; none: always
    void AddInput(const std::string& key, const std::string& name,
                  const std::string& value);  // "Face", "Text" or "Item"
    void ClosePicker();

private:
    bool allowed() const;
    void showPickerOpen(bool open);
    bool isOpenwnd = false;
    ChatFormat::Attachments dic;
};

}  // namespace game
