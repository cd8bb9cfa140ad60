// The panels of the login window, one for each step of signing in. The window shows one at a time.
#pragma once
#include "account/account_error.h"
#include "ui/view_base.h"

namespace game {

class AccountManager;
class LoginWindowEx;

enum class LoginPanelType {
    First = 0,
    PhoneRegist = 1,
    PhoneRegistCheck = 2,
    Account = 3,
    AccountRegist = 4,
    Guest = 5,
    PhoneBind = 6,
    PhoneBindCheck = 7,
    PhoneBindCheckPsw = 8,
    AccountBind = 9,
    Main = 10,
    GuestNotice = 11,
    AccountInfo = 12,
    Password = 13,
    ServerSelect = 14,
    BugReport = 15,
    RealIDCheck = 16,
    RetrieveAccount = 17,
    LogOff = 18,
};

class LoginPanelBase : public ViewBase {
public:
    using Self = LoginPanelBase;
    virtual LoginPanelType GetPanleType() const = 0;
    virtual void Init(LoginWindowEx& window);
    // Each ends what the one before has begun, and isn't done yet. `back`: the player returns to an earlier panel.
    virtual void PanelIn(bool back);
    virtual void PanelOut(bool back);
    void chooseServer();  // from the list, once that has arrived
    UI_ON(OnClickBack)
    Shape shape() const override { return Shape::Page; }

protected:
    static AccountManager& accounts();
    static void click();  // its sound
    void open(LoginPanelType type);
    void enter();                                  // the player has signed in: the banner, and the main panel
    static std::string typed(const Input& input);  // without the blanks around it
    // A server is known. If not, one is asked for, and there may be one the next time.
    static bool hasServer();
    // Answers may come when the panel is gone.
    template <class Call> auto weak(Call call) {
        return [self = Handle<LoginPanelBase>(this), call = std::move(call)](const auto&... args) {
            if (self) call(args...);
        };
    }
    Handle<LoginWindowEx> mWnd;

private:
    // Empty and hidden whenever the panel comes in: somebody else may sit there by then.
    std::vector<Handle<Input>> passwords_;
    std::vector<Handle<Toggle>> showsPassword_;
};

// Slides in and out: forward from the right to the left, and back the other way.
class LoginMovePanel : public LoginPanelBase {
public:
    void PanelIn(bool back) override;
    void PanelOut(bool back) override;
};

// Covers the screen. It appears when the panel before it has slid away.
class FullScreenPanel : public LoginPanelBase {
public:
    void PanelIn(bool back) override;
};

// PANEL(LoginAccountPanel, Account)
#define PANEL(C, type) \
    DECLARE_VIEW(C)    \
    LoginPanelType GetPanleType() const override { return LoginPanelType::type; }

}  // namespace game
