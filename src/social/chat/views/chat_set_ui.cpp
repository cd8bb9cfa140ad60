#include "social/chat/views/chat_set_ui.h"

#include "content/language_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(ChatSetUI)

void ChatSetUI::OnShow(const int& value) {
    constexpr int stageText = 410379, levelText = 46;
    const bool isStage = FuncGetNowType && FuncGetNowType() == stages;
    if (value != 0) mLabDes->setText(LanguageManager::GetLanguage(isStage ? stageText : levelText, value));
}

void ChatSetUI::OnClickSetUI() {
    GameUtils::PlaySound("click");
    if (actionCallBackSelect) actionCallBackSelect(Data());
}

}  // namespace game
