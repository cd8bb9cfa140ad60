#include "ui/notice/help.h"

#include "content/language_manager.h"
#include "ui/notice/tips_window.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

void ShowHelp(int titleText, int bodyText) {
    ShowHelp(LanguageManager::GetLanguage(titleText), LanguageManager::GetLanguage(bodyText));
}

void ShowHelp(const std::string& title, const std::string& body) {
    GameUtils::PlaySound("click");
    if (auto* tips = UIManager::Instance()->OpenWindow<TipsWindow>()) tips->ShowTips(title, body);
}

}  // namespace game
