#include "account/notices/account_notice_window.h"

#include "account/account_manager.h"
#include "account/notices/board_window.h"
#include "account/outside/event_handle.h"
#include "content/language_manager.h"
#include "core/game_setting.h"
#include "engine/ui/tween.h"
#include "ui/ui_manager.h"

namespace game {

DEFINE_VIEW(AccountNoticeWindow)

void AccountNoticeWindow::OnInitWindow() { SetUIFlags(UIFlagType::LockDepth, UIFlagType::Independent); }

void AccountNoticeWindow::OnOpenWindow() {
    if (!GameSetting::ForbidShowBoard() && !std::exchange(openBorad, true))
        UIManager::Instance()->OpenWindow<BoardWindow>();

    std::string name = EventHandle::Instance ? EventHandle::Instance->UserName() : "";
    const AccountInfo* account = AccountManager::GetInst().GetCacheAccountData();
    if (name.empty() && account) name = account->AccountName;
    constexpr int welcome = 313;
    uiLabel->setText(LanguageManager::GetLanguage(welcome, "[3cf8ff]" + name + "[-]  "));

    constexpr float shownHeight = 324, hiddenHeight = 420;
    const auto move = [this](float seconds, float height) -> engine::ui::Tween& {
        const Vec3 place = UIBase->localPosition();
        return engine::ui::Tween::position(*UIBase, seconds, {place.x, height, place.z});
    };
    move(0.25f, shownHeight).finished = [this, move] {
        engine::ui::Tween& leaving = move(0.5f, hiddenHeight);
        leaving.delay = 1;
        leaving.finished = [this] { Close(); };
    };
}

}  // namespace game
