// The login window: nineteen panels, the way back through them, and the sign-in on the game server.
#pragma once
#include <map>

#include "account/account_manager.h"
#include "net/network_type.h"
#include "start/login/login_panel_base.h"
#include "ui/my_window.h"

namespace game {

class LoginWindowEx : public MyWindow {
public:
    DECLARE_VIEW(LoginWindowEx)
    UI(Node, mLeftPoint)  // where panels slide to and come from
    UI(Node, mRightPoint)
    UI(Node, mTrBottomSprite)  // in Chinese only
    UI(Node, mTrOutBtn)
    UI(Node, mWdLeftTop)
    UI(Node, mWdRightBottom)
    UI_ON(OnClickStart)
    UI_ON(OnClickOut)
    UI_ON(OnConfirmLogOff)
    UI_ON(OnClickProtocol3)
    UI_ON(OnClickProtocol4)

    // ---- the way through the panels
    void OpenPanel(LoginPanelType type);
    void JumpToPanel(LoginPanelType type);                       // nothing to return to
    void PushAndOpen(LoginPanelType push, LoginPanelType open);  // from where the way back leads to `push`
    void PanelBack();
    bool Shows(LoginPanelType type) const;
    // On to the main panel. Who has turned to another one before the answer came is left there: his way back leads on.
    void OnSignedIn(LoginPanelType askedFrom);
    Node& GetLeftPanelPoint() const { return *mLeftPoint; }
    Node& GetRightPanelPoint() const { return *mRightPoint; }

    void DoGameLogin();
    static void StopWaiting();  // the game server won't have the player, who may try again
    // Signs in as the player who is signed in at the store. `createFailed`: the store's player can't have an account.
    void DoChannelLogin(AccountManager::ErrorCallback createFailed);

    // ---- new accounts. The next one takes over the guest's progress if that was asked for.
    void DoAccountRequest(const std::string& name, const std::string& psw, const std::string& pswCheck,
                          AccountManager::Callback callback, AccountManager::ErrorCallback errorCallback);
    void DoPhoneRequest(const std::string& checkCode, const std::string& psw, const std::string& pswCheck,
                        AccountManager::Callback callback, AccountManager::ErrorCallback errorCallback);
    void SetAccountBind(const std::string& guest) { waitBindAccount = guest; }
    void SetAccountCreate() { waitBindAccount.clear(); }
    bool IsBindingPhone = false;  // a phone is bound to the account; else a guest becomes the phone's account

    void OnInitWindow() override;
    void OnOpenWindow() override { mbEnter = false; }
    void OnCloseWindow() override { SetEnterEnd(); }
    void OnRegisterEvent() override;
    void OnUpdate() override;
    void onQuit() override { SetEnterEnd(); }
    void onDestroyed() override;
    Node* LeftTopWidget() const override { return mWdLeftTop; }
    Node* RightBottomWidget() const override { return mWdRightBottom; }

private:
    void Open(LoginPanelType type, bool back);
    void signInRemembered();
    AccountManager::Callback thenBind(bool phoneBind, AccountManager::Callback callback,
                                      const AccountManager::ErrorCallback& errorCallback) const;
    void OnNetworkType(NetworkType type);
    void SetEnterEnd();
    void tellOfSignIn();

    std::map<LoginPanelType, engine::Handle<LoginPanelBase>> loginPanelTab;
    engine::Handle<LoginPanelBase> mCurrPanel;
    std::vector<LoginPanelType> mOpenStack;
    std::string waitBindAccount;  // a guest, or nobody
    bool mbEnter = false;         // signing in on the game server
    double mEnterTime = 0;        // real time at which that began
    bool tells_ = false;          // that the web sign-in takes a while
    double idleTime_ = 0;         // real time at which none was under way
};

}  // namespace game
