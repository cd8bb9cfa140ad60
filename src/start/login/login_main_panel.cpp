#include "start/login/login_main_panel.h"

#include "account/notices/board_window.h"
#include "account/outside/event_handle.h"
#include "content/language_manager.h"
#include "core/game_setting.h"
#include "core/generator_type.h"
#include "core/outside_links.h"
#include "engine/device/device_info.h"
#include "engine/ui/touch.h"
#include "start/login/login_window_ex.h"
#include "ui/notice/game_notice.h"
#include "ui/ui_manager.h"

namespace game {

DEFINE_VIEW(LoginMainPanel)

using LanguageManager::GetLanguage;

void LoginMainPanel::PanelIn(bool back) {
    FullScreenPanel::PanelIn(back);
    mWidgetTopRight->setLocalPosition({UIManager::normalXSpace(), mWidgetTopRight->localPosition().y, 0});
    mEventListener.UnRegisterAll();
    mEventListener.RegisterEvent(GeneratorType::UnreadStatusChanged,
                                 [this](bool unread) { trDotSupport->setActive(unread); });
    const ServerPtr& server = accounts().GetLastServer();
    serverLabel->setText(server ? server->ShowName() : "---");
    const bool huawei = GameSetting::GAME_PLATFORM == GamePlatform::HUAWEI;
    mTrOutBtn->setActive(GameSetting::ChannelType() != GamePlatform::BILIBILI);
    trLogOffBtn->setActive(huawei);
    mTrKefu->setActive(false);
    mTrAcount->setActive(false);
    if (huawei) mTrOutBtnLabel->setText(GetLanguage(100000423));
    accountLabel->setText(GetLanguage(62098));
    mLabProtect->setText(GetLanguage(1000020));
    RefreshProtocol();
    if (accounts().GetServersList().empty()) accounts().RequestServerList();
}

void LoginMainPanel::PanelOut(bool back) {
    FullScreenPanel::PanelOut(back);
    mEventListener.UnRegisterAll();
}

// ---- consent

void LoginMainPanel::RefreshProtocol() { mTogProtect->setActive(GameSetting::KorvanePrivacyPolicy); }

void LoginMainPanel::OnClickProtocol1() {
    click();
    GameSetting::KorvanePrivacyPolicy = !GameSetting::KorvanePrivacyPolicy;
    accounts().SaveProtocol();
}

void LoginMainPanel::OnClickProtocol2() {
    click();
    const auto* touch = engine::ui::currentTouch();
    const std::string address = touch ? mLabProtect->linkAt(touch->hit) : "";
    if (!address.empty()) GameUtils::OpenWebPage(address);
}

// ---- the other buttons

void LoginMainPanel::OnClickMessage() {
    click();
    UIManager::Instance()->OpenWindow<BoardWindow>();
}

void LoginMainPanel::OnClickService() {
    click();
    open(LoginPanelType::BugReport);
}

void LoginMainPanel::OnServiceChange() {
    click();
    chooseServer();
}

void LoginMainPanel::signOut() {
    EventHandle::Instance->Logout(weak([this] { mWnd->JumpToPanel(LoginPanelType::First); }));
}
void LoginMainPanel::OnClickLogout() {
    click();
    signOut();
}

void LoginMainPanel::OnClickLogOff() {
    click();
    constexpr int ask = 3389, accepted = 3366, refused = 31;
    GameNotice::ShowConfrimWindow(ask, weak([this] {
                                      if (GameSetting::GAME_PLATFORM != GamePlatform::HUAWEI) return;
                                      const auto deleted = weak([this] {
                                          GameNotice::ShowNotcie(accepted);
                                          signOut();
                                      });
                                      accounts().ChannelLogOff(deleted,
                                                               [](AccountError) { GameNotice::ShowNotcie(refused); });
                                  }));
}

}  // namespace game
