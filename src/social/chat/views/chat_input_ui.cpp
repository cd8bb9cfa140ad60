#include "social/chat/views/chat_input_ui.h"

#include "net/network_manager.h"
#include "player/team_manager.h"
#include "social/chat/chat_service.h"
#include "social/chat/views/chat_expression_window.h"
#include "ui/notice/game_notice.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(ChatInputUI)

// What is typed while the connection is lost stays in the field.
bool ChatInputUI::allowed() const { return NetworkManager::Instance().KnowsPlayer() && (!maySend || maySend()); }

void ChatInputUI::OnSendMsg() {
    constexpr int nothingToSend = 3025;
    GameUtils::PlaySound("click");
    if (!allowed()) return;
    const std::string& typed = mInputChat->text();
    const auto text = channel == ChatType::siliao ? ChatFormat::GetJsonBySiliao(typed, TeamManager::Instance->name, dic)
                                                  : ChatFormat::GetJson(typed, dic);
    if (!text) return GameNotice::ShowNotcie(nothingToSend);
    Chats().Say(channel, partner, *text);
    mInputChat->setText("");
    dic.clear();
}

void ChatInputUI::AddInput(const std::string& key, const std::string& name, const std::string& value) {
    const std::string typed = mInputChat->text(), token = "[" + name + "]";
    mInputChat->setSelectAllOnFocus(false);
    if (key == "Face" || key == "Text") return mInputChat->setText(typed + value);
    if (key != "Item" || (dic.contains(token) && typed.find(token) != typed.npos)) return;
    dic[token] = value;
    mInputChat->setText(typed + token);
    mInputChat->cursorToEnd();
}

void ChatInputUI::OnClickFace() {
    GameUtils::PlaySound("click");
    if (isOpenwnd) return ClosePicker();
    showPickerOpen(true);
    const Handle<ChatInputUI> self = this;
    UIManager::Instance()->OpenWindowByParam<ChatExpressionWindow>({.mInput = self,
                                                                    .opener = mTrFaceBtn,
                                                                    .isRight = isRight,
                                                                    .callback =
                                                                        [self](const std::string& line, int hero) {
                                                                            if (self && self->allowed())
                                                                                Chats().Say(self->channel,
                                                                                            self->partner, line, hero);
                                                                        },
                                                                    .callbackClose =
                                                                        [self] {
                                                                            if (self) self->showPickerOpen(false);
                                                                        }});
}

void ChatInputUI::ClosePicker() {
    if (isOpenwnd) UIManager::Instance()->CloseWindow<ChatExpressionWindow>();
}

void ChatInputUI::showPickerOpen(bool open) {
    isOpenwnd = open;
    mTrFaceFlag->setLocalScale({1, open ? -1 : 1, 1});
}

}  // namespace game
