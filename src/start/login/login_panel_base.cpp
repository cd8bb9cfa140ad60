#include "start/login/login_panel_base.h"

#include "account/account_manager.h"
#include "account/notices/account_notice_window.h"
#include "account/reply.h"
#include "core/logging.h"
#include "engine/ui/tween.h"
#include "start/login/login_window_ex.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

using engine::ui::Tween;

static constexpr float slideTime = 0.5f;

void LoginPanelBase::Init(LoginWindowEx& window) {
    mWnd = &window;
    std::vector<Input*> inputs;
    object().collect(inputs, true);
    for (Input* input : inputs)
        if (input->password()) passwords_.emplace_back(input);
    std::vector<Toggle*> toggles;
    object().collect(toggles, true);
    showsPassword_.assign(toggles.begin(), toggles.end());
}

void LoginPanelBase::PanelIn(bool) {
    timers_.StopAll();
    Tween::stop(object());
    object().setActive(true);
    for (const auto& input : passwords_) input->setQuietly("");
    for (const auto& shown : showsPassword_) shown->setValue(false);
}
void LoginPanelBase::PanelOut(bool) {
    timers_.StopAll();
    Tween::stop(object());
    object().setActive(false);
}

void LoginPanelBase::OnClickBack() {
    click();
    if (mWnd)
        mWnd->PanelBack();
    else
        Debuger::LogError(" mWnd error");
}

AccountManager& LoginPanelBase::accounts() { return AccountManager::GetInst(); }
void LoginPanelBase::click() { GameUtils::PlaySound("click"); }
void LoginPanelBase::open(LoginPanelType type) { mWnd->OpenPanel(type); }
void LoginPanelBase::enter() {
    mWnd->OnSignedIn(GetPanleType());
    if (mWnd->Shows(LoginPanelType::Main)) UIManager::Instance()->OpenWindow<AccountNoticeWindow>();
}
std::string LoginPanelBase::typed(const Input& input) { return std::string(trimmed(input.text())); }

bool LoginPanelBase::hasServer() {
    if (accounts().GetLastServer()) return true;
    accounts().RequestServerList([](AccountError) {
        const auto& servers = accounts().GetServersList();
        if (!accounts().GetLastServer() && !servers.empty()) accounts().SetSelectServer(servers.back());
    });
    return false;
}

void LoginPanelBase::chooseServer() {
    accounts().RequestServerList(weak([this](AccountError error) {
        if (!mWnd->Shows(GetPanleType())) return;  // he tapped twice, or went on
        if (error == AccountError::NoError)
            open(LoginPanelType::ServerSelect);
        else
            AccountErrorHandle::ShowError(error);
    }));
}

// ---- how they come and go

void LoginMovePanel::PanelIn(bool back) {
    LoginPanelBase::PanelIn(back);
    object().setPosition((back ? mWnd->GetLeftPanelPoint() : mWnd->GetRightPanelPoint()).position());
    Tween::position(object(), slideTime, Vec3(0)).ease = engine::ui::Ease::Out;
}

void LoginMovePanel::PanelOut(bool back) {
    timers_.StopAll();
    const Node& target = back ? mWnd->GetRightPanelPoint() : mWnd->GetLeftPanelPoint();
    Tween& slide = Tween::position(object(), slideTime, mWnd->object().toLocal(target.position()));
    slide.ease = engine::ui::Ease::In;
    slide.finished = [this] { object().setActive(false); };
}

void FullScreenPanel::PanelIn(bool) {
    timers_.StopAll();
    timers_.StartTimer(slideTime, TimeMode::Once, [this] { object().setActive(true); });
}

}  // namespace game
