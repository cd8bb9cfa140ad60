#include "start/login/login_window_ex.h"

#include "account/account_check.h"
#include "account/outside/event_handle.h"
#include "content/language_manager.h"
#include "core/build_settings.h"
#include "core/logging.h"
#include "core/session.h"
#include "engine/device/device_info.h"
#include "engine/scene/world.h"
#include "net/network_manager.h"
#include "player/team_manager.h"
#include "start/launch/confirm_protocol_window.h"
#include "start/login/login_main_panel.h"
#include "start/main_game.h"
#include "ui/notice/game_notice.h"
#include "ui/notice/tips_window.h"
#include "ui/ui_manager.h"
#include "ui/wait_for_loading_window.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(LoginWindowEx)

static constexpr int signingIn = 312;  // text

static bool inChinese() { return GameSetting::LanguagePackage == LanguageType::Chinese; }

void LoginWindowEx::OnInitWindow() {
    const bool chinese = inChinese();
    mTrBottomSprite->setActive(chinese);
    mWdRightBottom->setLocalPosition({mWdRightBottom->localPosition().x, chinese ? -356 : -420, 0});

    std::vector<LoginPanelBase*> panels;
    object().collect(panels, true);
    for (LoginPanelBase* panel : panels) {
        loginPanelTab.emplace(panel->GetPanleType(), panel);
        panel->object().setActive(false);
        panel->Init(*this);
    }
    EventHandle::Instance->ReInit();
    OpenPanel(LoginPanelType::First);
    idleTime_ = GameTime::Time();
    if (AccountManager::GetInst().GetCacheAccountData()) signInRemembered();
}

void LoginWindowEx::signInRemembered() {
    if (EventHandle::HasChannel())
        return DoChannelLogin([self = Handle<LoginWindowEx>(this)](AccountError) {
            if (self) self->OpenPanel(LoginPanelType::First);
        });
    const AccountInfo account = *AccountManager::GetInst().GetCacheAccountData();
    if (account.Password.empty()) return;  // it couldn't be read
    const auto signedIn = [self = Handle<LoginWindowEx>(this)] {
        if (self) self->OnSignedIn(LoginPanelType::First);
    };
    const auto failed = [self = Handle<LoginWindowEx>(this)](AccountError error) {
        if (self && self->Shows(LoginPanelType::First)) AccountErrorHandle::ShowError(error);
    };
    AccountManager::GetInst().Login(account.AccountName, account.Password, account.bTemp, signedIn, failed);
}

void LoginWindowEx::DoChannelLogin(AccountManager::ErrorCallback createFailed) {
    const Handle<LoginWindowEx> self = this;
    const auto show = [self](LoginPanelType type) {
        return [self, type](auto...) {
            if (self) self->OpenPanel(type);
        };
    };
    EventHandle::Instance->Login([=](const std::string& userId, const std::string&, const std::string& token) {
        AccountManager& accounts = AccountManager::GetInst();
        const auto create = [=, &accounts](AccountError) {
            const auto again = [=, &accounts] {
                accounts.Login(userId, token, false, show(LoginPanelType::Main), show(LoginPanelType::First));
            };
            accounts.RegistChannel(again, createFailed);
        };
        accounts.Login(userId, token, false, show(LoginPanelType::Main), create);
    });
}

void LoginWindowEx::OnRegisterEvent() {
    whileOpen += GameSetting::actionPrivacyPolicyChange.add([this](bool) {
        if (auto* main = dynamic_cast<LoginMainPanel*>(mCurrPanel.get())) main->RefreshProtocol();
    });
    whileOpen += NetworkManager::Instance().networkNotif.add([this](NetworkType type) { OnNetworkType(type); });
    whileOpen += AccountManager::GetInst().actionSignInAgain.add([this] { OpenPanel(LoginPanelType::First); });
}

// ---- the way through the panels

void LoginWindowEx::OpenPanel(LoginPanelType type) {
    if (mCurrPanel) mOpenStack.push_back(mCurrPanel->GetPanleType());
    Open(type, false);
}

void LoginWindowEx::JumpToPanel(LoginPanelType type) {
    mOpenStack.clear();
    Open(type, false);
}

void LoginWindowEx::PushAndOpen(LoginPanelType push, LoginPanelType open) {
    if (mCurrPanel) mOpenStack.push_back(mCurrPanel->GetPanleType());
    mOpenStack.push_back(push);
    Open(open, false);
}

bool LoginWindowEx::Shows(LoginPanelType type) const { return mCurrPanel && mCurrPanel->GetPanleType() == type; }

void LoginWindowEx::OnSignedIn(LoginPanelType askedFrom) {
    if (Shows(askedFrom) || Shows(LoginPanelType::First))
        OpenPanel(LoginPanelType::Main);
    else
        std::ranges::replace(mOpenStack, LoginPanelType::First, LoginPanelType::Main);
}

void LoginWindowEx::PanelBack() {
    if (mOpenStack.empty()) return;
    const LoginPanelType type = mOpenStack.back();
    mOpenStack.pop_back();
    Open(type, true);
}

void LoginWindowEx::Open(LoginPanelType type, bool back) {
    if (Shows(type)) return;
    const auto panel = loginPanelTab.find(type);
    if (panel == loginPanelTab.end()) return Debuger::LogError(engine::join("no login panel ", int(type)));
    if (mCurrPanel) mCurrPanel->PanelOut(back);
    mCurrPanel = panel->second;
    mCurrPanel->PanelIn(back);
    mTrOutBtn->setActive(type != LoginPanelType::First);
}

// ---- into the game

void LoginWindowEx::OnClickStart() {
    GameUtils::PlaySound("click");
    if (!GameSetting::KorvanePrivacyPolicy && inChinese()) {
        UIManager::Instance()->OpenWindow<ConfirmProtocolWindow>();
        return;
    }
    const AccountInfo* account = AccountManager::GetInst().GetCacheAccountData();
    if (account && (!Session::RealIdCheck || account->bRealId) && !account->bTemp)
        DoGameLogin();
    else
        OpenPanel(LoginPanelType::RealIDCheck);
}

void LoginWindowEx::DoGameLogin() {
    if (mbEnter) return;
    AccountManager& accounts = AccountManager::GetInst();
    const ServerPtr server = accounts.GetLastServer();
    if (!server) return mCurrPanel->chooseServer();
    if (server->SState() == ServerState::close) {
        constexpr int closedWithReason = 66, closed = 41;
        const auto refresh = [] { AccountManager::GetInst().RequestServerList(); };
        if (server->StateStr.empty() ||
            !GameNotice::ShowConfrimWindow(closedWithReason, refresh, {}, {server->StateStr}))
            GameNotice::ShowNotcie(closed);
        return;
    }
    const AccountInfo* account = accounts.GetCacheAccountData();
    if (account && AccountCheck::HasBlanks(account->Password))
        return AccountErrorHandle::ShowError(AccountError::Psw_Illegal_Error);

    mbEnter = true;
    mEnterTime = GameTime::Time();
    UIManager::Instance()->OpenWindowByParam<WaitForLoadingWindow>({LanguageManager::GetLanguage(signingIn)});
    Session::saveIp = engine::join("http://", server->ServerAddr, ":", buildSettings().gameServerWebPort);
    MainGame::Instance->Connect(server->ServerAddr, server->port);
}

void LoginWindowEx::OnNetworkType(NetworkType type) {
    if (type == NetworkType::ConnectSucceed) return;
    // A server that turns the player away says why, before it hangs up.
    const bool told = TeamManager::Instance && TeamManager::Instance->IsKicked;
    if (type != NetworkType::ConnectFail && (!mbEnter || told)) return;
    constexpr int tryAgain = 900004;
    const auto end = [self = Handle<LoginWindowEx>(this)](bool again) {
        return [self, again] {
            if (!self) return;
            self->SetEnterEnd();
            if (again) self->DoGameLogin();
        };
    };
    GameNotice::ShowConfrimWindow(tryAgain, end(true), end(false));
}

void LoginWindowEx::OnUpdate() {
    constexpr float patience = 60;  // seconds
    if (mbEnter && GameTime::Time() - mEnterTime > patience) SetEnterEnd();
    if (!mbEnter) tellOfSignIn();
}

// One on the web is over in no time, or the network is slow. The player may do something else meanwhile.
void LoginWindowEx::tellOfSignIn() {
    constexpr float noTime = 0.6f;
    const double now = GameTime::Time();
    const bool signsIn = AccountManager::IsSigningIn();
    if (!signsIn) idleTime_ = now;
    const bool tell = signsIn && now - idleTime_ > noTime;
    if (tell == std::exchange(tells_, tell)) return;
    if (tell)
        UIManager::Instance()->OpenWindowByParam<WaitForLoadingWindow>(
            {.message = LanguageManager::GetLanguage(signingIn), .blocks = false});
    else
        UIManager::Instance()->CloseWindow<WaitForLoadingWindow>();
}

void LoginWindowEx::SetEnterEnd() {
    if (!std::exchange(mbEnter, false)) return;
    if (UIManager* windows = UIManager::TryGetInstance()) windows->CloseWindow<WaitForLoadingWindow>();
}

void LoginWindowEx::StopWaiting() {
    if (auto* window = UIManager::Instance()->FindWindow<LoginWindowEx>()) window->SetEnterEnd();
}

void LoginWindowEx::onDestroyed() {
    SetEnterEnd();
    MyWindow::onDestroyed();
}

// ---- new accounts

void LoginWindowEx::DoAccountRequest(const std::string& name, const std::string& psw, const std::string& pswCheck,
                                     AccountManager::Callback callback, AccountManager::ErrorCallback errorCallback) {
    AccountManager& accounts = AccountManager::GetInst();
    const AccountManager::Callback created = thenBind(false, std::move(callback), errorCallback);
    // He may try again because only what follows has failed.
    const AccountInfo* account = accounts.GetCacheAccountData();
    if (account && account->AccountName == name && account->Password == psw && psw == pswCheck) return created();
    accounts.RegistAccount(name, psw, pswCheck, created, errorCallback);
}

void LoginWindowEx::DoPhoneRequest(const std::string& checkCode, const std::string& psw, const std::string& pswCheck,
                                   AccountManager::Callback callback, AccountManager::ErrorCallback errorCallback) {
    AccountManager& accounts = AccountManager::GetInst();
    accounts.RegistAsPhone(accounts.TempPhone.number, accounts.TempPhone.country, checkCode, psw, pswCheck,
                           thenBind(true, std::move(callback), errorCallback), errorCallback);
}

AccountManager::Callback LoginWindowEx::thenBind(bool phoneBind, AccountManager::Callback callback,
                                                 const AccountManager::ErrorCallback& errorCallback) const {
    if (waitBindAccount.empty()) return callback;
    return [=, guest = waitBindAccount] {
        AccountManager& accounts = AccountManager::GetInst();
        const AccountInfo created = *accounts.GetCacheAccountData();
        accounts.RequireGuestBind(created.AccountName, created.Password, guest, phoneBind, callback, errorCallback);
    };
}

// ---- the other buttons

void LoginWindowEx::OnClickOut() {
    GameUtils::PlaySound("click");
    EventHandle::Instance->onExit();
}
void LoginWindowEx::OnConfirmLogOff() { engine::world().quit(); }
void LoginWindowEx::OnClickProtocol3() {
    GameUtils::PlaySound("click");
    engine::openAddress(buildSettings().privacyPage);
}
void LoginWindowEx::OnClickProtocol4() {
    GameUtils::PlaySound("click");
    constexpr int title = 415000, text = 415001;
    if (inChinese()) UIManager::Instance()->OpenWindow<TipsWindow>()->ShowTips(title, text);
}

}  // namespace game
