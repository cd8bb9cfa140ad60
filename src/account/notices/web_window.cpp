/*
 * Closes the two web windows with a click sound, tells listeners by one event, with true or false,
 * when the chat window opens and closes, and keeps a version label current.
 */
#include "account/notices/web_window.h"

#include "core/game_setting.h"
#include "core/generator_type.h"
#include "engine/base/log.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(WebWindow)
DEFINE_VIEW(WebChatWindow)
DEFINE_COMPONENT(VersionShow)

void WebWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    Close();
}

void WebChatWindow::OnInitWindow() { SetUIFlag(UIFlagType::ChatWnd); }
void WebChatWindow::OnOpenWindow() { EventGenerator::FireEvent(GeneratorType::TaolunUIUpdate, true); }
void WebChatWindow::OnCloseWindow() { EventGenerator::FireEvent(GeneratorType::TaolunUIUpdate, false); }
void WebChatWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    UIManager::Instance()->CloseWindow(this, true);
}

// The text is put together anew on each update; an object without a Label is passed over.
void VersionShow::onUpdate() {
    if (auto* label = object().get<engine::ui::Label>())
        label->setText(engine::join(GameSetting::GameVersionStr(), ".", GameSetting::littleClientVersion));
}

}  // namespace game
