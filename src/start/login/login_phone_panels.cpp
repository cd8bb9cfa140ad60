#include "start/login/login_phone_panels.h"

#include "content/language_manager.h"
#include "content/loader_manager.h"
#include "start/login/login_window_ex.h"
#include "ui/notice/game_notice.h"

namespace game {

DEFINE_VIEW(LoginPhoneRegPanel)
DEFINE_VIEW(LoginPhoneRegCheckPanel)
DEFINE_VIEW(LoginPhoneBindPanel)
DEFINE_VIEW(LoginPhoneBindCheckPanel)
DEFINE_VIEW(LoginPhoneBindPswCheckPanel)
DEFINE_VIEW(RegistRegionUI)

void RegistRegionUI::OnShow(const PhoneCodeData* const& row) {
    mLabNum->setText("+" + row->code);
    mLabRegion->setText(LanguageManager::GetLanguage(row->nameLid));
}
void RegistRegionUI::OnClickCellItem() {
    if (onClick) onClick(*Data());
}

// ---- the number

void LoginNumberPanel::Init(LoginWindowEx& window) {
    LoginMovePanel::Init(window);
    scroll->WireCells<RegistRegionUI>(
        [this](RegistRegionUI& cell) { cell.onClick = [this](const PhoneCodeData& row) { choose(&row); }; });
}

void LoginNumberPanel::PanelIn(bool back) {
    LoginMovePanel::PanelIn(back);
    const PhoneCodeData* usual =
        LoaderManager::Instance->GetStringConfigData<PhoneCodeData>(GameSetting::DefaultPhoneCode());
    choose(mCurData ? mCurData : usual);
}

void LoginNumberPanel::choose(const PhoneCodeData* row) {
    mCurData = row;
    mLabCurRegion->setText("+" + region());
    trDropdown->setActive(false);
}

void LoginNumberPanel::OnClickRegion() {
    trDropdown->setActive(!trDropdown->active());
    if (trDropdown->active()) scroll->ShowList(LoaderManager::Instance->GetAllStringConfigData<PhoneCodeData>());
}

void LoginNumberPanel::requestCode(const std::string& number, LoginPanelType next) {
    accounts().TempPhone = {number, region()};
    const AccountError error = accounts().RequestPhoneCheckCode(number, region());
    if (error != AccountError::NoError) AccountErrorHandle::ShowError(error);
    open(next);  // also after an error: the code of an earlier request will do
}

// ---- a new account

void LoginPhoneRegPanel::OnClickRegist() {
    click();
    const std::string number = typed(*mInputPhone);
    const auto goOn = [this, number] {
        mLastCheckNo = number;
        requestCode(number, LoginPanelType::PhoneRegistCheck);
    };
    if (!number.empty() && number == mLastCheckNo) return goOn();
    if (accounts().IsWaitCode()) return AccountErrorHandle::ShowError(AccountError::Wait_PhoneNo_Check);
    const auto checked = weak(
        [goOn](AccountError error) { error == AccountError::NoError ? goOn() : AccountErrorHandle::ShowError(error); });
    accounts().ServerCheckPhone(number, checked, region());
}

void LoginPhoneRegCheckPanel::OnClickRegist() {
    click();
    mWnd->DoPhoneRequest(typed(*mCheckCode), typed(*mPsw), typed(*mCheckPsw), weak([this] { enter(); }),
                         AccountErrorHandle::ShowError);
}

// ---- binding

void LoginPhoneBindPanel::OnClickCheck() {
    click();
    const std::string number = typed(*mInputPhone);
    accounts().ServerCheckPhone(number, weak([this, number](AccountError error) { OnChecked(number, error); }),
                                region());
}

void LoginPhoneBindPanel::OnChecked(const std::string& number, AccountError error) {
    const bool isFree = error == AccountError::NoError, used = error == AccountError::Phone_Used;
    // A phone for the account has to be free. A guest joins the account of a phone that has one.
    if (mWnd->IsBindingPhone ? isFree : used) return requestCode(number, LoginPanelType::PhoneBindCheck);
    if (!isFree) return AccountErrorHandle::ShowError(error);
    constexpr int createOne = 33;
    GameNotice::ShowConfrimWindow(createOne, weak([this, number] {
                                      const AccountInfo* guest = accounts().GetCacheAccountData();
                                      if (guest) mWnd->SetAccountBind(guest->AccountName);
                                      requestCode(number, LoginPanelType::PhoneRegistCheck);
                                  }));
}

void LoginPhoneBindCheckPanel::OnClickOk() {
    click();
    const AccountInfo* account = accounts().GetCacheAccountData();
    if (!account) return;
    const auto bound = weak([this] {
        enter();
        mWnd->JumpToPanel(LoginPanelType::Main);
    });
    const auto& phone = accounts().TempPhone;
    accounts().RequireBindPhone(account->AccountName, phone.number, phone.country, typed(*code), account->Password,
                                account->Password, bound, AccountErrorHandle::ShowError);
}

}  // namespace game
