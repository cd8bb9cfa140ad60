#include "start/login/login_account_panel.h"

#include "start/login/login_window_ex.h"
#include "ui/items/icon_grid.h"

namespace game {

DEFINE_VIEW(LoginAccountPanel)
DEFINE_VIEW(LoginAccountRegPanel)
DEFINE_VIEW(LoginNameUI)

// ---- one remembered name

static LoginAccountPanel& panelOf(const LoginNameUI& name) {
    return *Handle<LoginAccountPanel>(name.object().getInParents<LoginAccountPanel>());
}
void LoginNameUI::OnClickName() { panelOf(*this).choose(labName->text()); }
void LoginNameUI::OnClickDelete() { panelOf(*this).forget(labName->text()); }

// ---- sign in

void LoginAccountPanel::PanelIn(bool back) {
    LoginMovePanel::PanelIn(back);
    fill();
}

void LoginAccountPanel::fill() {
    constexpr std::size_t shown = 10;
    auto remembered = accounts().GetCacheAccounts();
    if (remembered.size() > shown) remembered.resize(shown);
    popUp->setActive(false);
    GameUtils::RefreshCells<LoginNameUI>(
        *this, popUpGrid, remembered.size(), names_, 1,
        [&](LoginNameUI& cell, std::size_t index) { cell.labName->setText(remembered[index].AccountName); });
    nameInput->setQuietly(remembered.empty() ? "" : remembered.front().AccountName);
    if (remembered.empty()) pwdInput->setQuietly("");
    followName();
}

void LoginAccountPanel::choose(const std::string& name) {
    click();
    popUp->setActive(false);
    nameInput->setQuietly(name);
    followName();
}

void LoginAccountPanel::forget(const std::string& name) {
    click();
    accounts().RemoveCacheAccount(name);
    fill();
}

// A guest never typed his password, so the remembered one stands there.
void LoginAccountPanel::followName() {
    const std::string name = typed(*nameInput);
    const auto remembered = accounts().GetCacheAccounts();
    const auto known = std::ranges::find(remembered, name, &AccountInfo::AccountName);
    if (known != remembered.end() && known->bTemp)
        lockPsw(known->Password);
    else
        unlockPsw();
    refreshColors();
}

void LoginAccountPanel::lockPsw(const std::string& guestPsw) {
    bGuestPswLock = true;
    pswToggle->setQuietly(false);
    pwdInput->setPassword(true);
    pwdInput->setQuietly(guestPsw);
    pswToggle->setEnabled(false);
    pwdInput->setEnabled(false);
}

void LoginAccountPanel::unlockPsw() {
    if (std::exchange(bGuestPswLock, false)) pwdInput->setQuietly("");
    pswToggle->setEnabled(true);
    pwdInput->setEnabled(true);
}

void LoginAccountPanel::refreshColors() {
    constexpr Color empty = engine::rgb(0xb0aeae), filled = engine::rgb(0x343434);
    for (Input* input : {nameInput.get(), pwdInput.get()})
        input->object().getInChildren<Label>()->setColor(input->text().empty() ? empty : filled);
}

void LoginAccountPanel::OnNameChange(const std::string&) {
    popUp->setActive(false);
    followName();
}
void LoginAccountPanel::OnPswChange(const std::string&) { refreshColors(); }
void LoginAccountPanel::OnPswToggle(bool shown) { pwdInput->setPassword(!shown); }
void LoginAccountPanel::OnClickPopUp() {
    click();
    popUp->setActive(!popUp->active() && !accounts().GetCacheAccounts().empty());
}

void LoginAccountPanel::OnClickLogin() {
    click();
    accounts().Login(typed(*nameInput), typed(*pwdInput), false, weak([this] { enter(); }),
                     AccountErrorHandle::ShowError);
}
void LoginAccountPanel::OnClickForget() {
    click();
    open(LoginPanelType::RetrieveAccount);
}
void LoginAccountPanel::OnClickRegist() {
    click();
    open(LoginPanelType::AccountRegist);
}

// ---- a new account

void LoginAccountRegPanel::OnClickRegist() {
    click();
    const std::string name = typed(*mAccountName), psw = typed(*mPsw);
    const auto signIn = [this, name, psw] {
        mWnd->SetAccountCreate();  // the guest is bound by now
        accounts().Login(name, psw, false, weak([this] { enter(); }), AccountErrorHandle::ShowError);
    };
    mWnd->DoAccountRequest(name, psw, typed(*mCheckPsw), weak(signIn), AccountErrorHandle::ShowError);
}

}  // namespace game
