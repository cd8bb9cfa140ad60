// Accounts and phones: registering with a number, and binding one to an account. Both take a code by text message.
#pragma once
#include "schema/tables/client_rows.wire.h"
#include "start/login/login_panel_base.h"
#include "ui/widgets/better_scroll_view.h"

namespace game {

// A country with its calling code.
class RegistRegionUI : public ScrollCell<const PhoneCodeData*> {
public:
    DECLARE_VIEW(RegistRegionUI)
    UI(Label, mLabRegion)
    UI(Label, mLabNum)
    UI_ON(OnClickCellItem)
    std::function<void(const PhoneCodeData&)> onClick;
    void OnShow(const PhoneCodeData* const& row) override;
};

// A number, and the country it belongs to.
class LoginNumberPanel : public LoginMovePanel {
public:
    using Self = LoginNumberPanel;
    UI(Input, mInputPhone)
    UI(Label, mLabCurRegion)
    UI(Node, trDropdown)
    UI(BetterScrollView, scroll, engine::ui::cell<RegistRegionUI>())
    UI_ON(OnClickRegion)
    void Init(LoginWindowEx& window) override;
    void PanelIn(bool back) override;

protected:
    std::string region() const { return mCurData ? mCurData->code : ""; }
    void requestCode(const std::string& number, LoginPanelType next);

private:
    void choose(const PhoneCodeData* row);
    const PhoneCodeData* mCurData = nullptr;
};

class LoginPhoneRegPanel : public LoginNumberPanel {
public:
    PANEL(LoginPhoneRegPanel, PhoneRegist)
    UI_ON(OnClickRegist)

private:
    std::string mLastCheckNo;  // the service has said that it is free
};

class LoginPhoneRegCheckPanel : public LoginMovePanel {
public:
    PANEL(LoginPhoneRegCheckPanel, PhoneRegistCheck)
    UI(Input, mCheckCode)
    UI(Input, mPsw)
    UI(Input, mCheckPsw)
    UI_ON(OnClickRegist)
};

class LoginPhoneBindPanel : public LoginNumberPanel {
public:
    PANEL(LoginPhoneBindPanel, PhoneBind)
    UI_ON(OnClickCheck)

private:
    void OnChecked(const std::string& number, AccountError error);
};

class LoginPhoneBindCheckPanel : public LoginMovePanel {
public:
    PANEL(LoginPhoneBindCheckPanel, PhoneBindCheck)
    UI(Input, code)
    UI_ON(OnClickOk)
};

class LoginPhoneBindPswCheckPanel : public LoginPhoneBindCheckPanel {
public:
    PANEL(LoginPhoneBindPswCheckPanel, PhoneBindCheckPsw)
    UI(Input, psw)  // no request uses it
};

}  // namespace game
