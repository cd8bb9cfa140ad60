#include "start/login/login_frist_panel.h"

#include "account/outside/event_handle.h"
#include "core/logging.h"
#include "core/session.h"
#include "engine/assets/files.h"
#include "engine/base/log.h"
#include "engine/device/device_info.h"
#include "start/login/login_window_ex.h"

namespace game {

DEFINE_VIEW(LoginFristPanel)

using namespace KPlatform;

void LoginFristPanel::PanelIn(bool back) {
    FullScreenPanel::PanelIn(back);
    for (Node* other : {mTrBtn1.get(), mTrBtn3.get(), mTrFaceBook.get(), mTrGoogle.get()}) other->setActive(false);
    mTrBtn2->setActive(true);
}

void LoginFristPanel::OnClickAccountRegist() {
    click();
    if (EventHandle::HasChannel())
        mWnd->DoChannelLogin(AccountErrorHandle::ShowError);
    else
        open(LoginPanelType::Account);
}

void LoginFristPanel::OnClickPhoneRegist() {
    click();
    mWnd->SetAccountCreate();
    open(LoginPanelType::PhoneRegist);
}

void LoginFristPanel::OnClickGuestRegist() {
    click();
    accounts().RegistGuest(weak([this] {
                               mWnd->PushAndOpen(LoginPanelType::Main, Session::RealIdCheck
                                                                           ? LoginPanelType::RealIDCheck
                                                                           : LoginPanelType::GuestNotice);
                           }),
                           AccountErrorHandle::ShowError);
}

void LoginFristPanel::OnClickFacebook() { signInWith(PlatformType::facebook); }
void LoginFristPanel::OnClickGoogle() { signInWith(PlatformType::google); }

void LoginFristPanel::signInWith(PlatformType type) {
    click();
    if (!engine::onNetwork()) return AccountErrorHandle::ShowError(AccountError::Connect_Error);
    KPlatformManager::DoAuth(type, weak([this](PlatformType from, ResponseState state, const AuthData& data) {
                                 OnDoAuth(from, state, data);
                             }));
}

void LoginFristPanel::OnDoAuth(PlatformType type, ResponseState state, const AuthData& data) {
    Debuger::Log(engine::join("DoAuth state ", int(state)));
    if (state != ResponseState::Success) return;
    const KAccountType kind = type == PlatformType::google ? KAccountType::google : KAccountType::facebook;
    accounts().CreateAccountByPlatform(data.id, engine::md5(data.id), kind,
                                       weak([this](AccountError error, std::int64_t) {
                                           if (error == AccountError::NoError)
                                               open(LoginPanelType::Main);
                                           else
                                               AccountErrorHandle::ShowError(error);
                                       }));
}

}  // namespace game
