// The two dialogs that ask for a name.
#pragma once
#include <optional>

#include "ui/my_window.h"

namespace game {

// Renames the player, for money.
class PlayerNameWindow : public MyWindow {
public:
    DECLARE_VIEW(PlayerNameWindow)
    // With it the name is free, and there is no way out: it runs when the server has agreed, and the window stays.
    using Param = std::function<void()>;
    UI(Input, mInput)
    UI(Node, mTrRoll)
    UI(Node, mTrOK)
    UI(Node, mTrCannel)
    UI(Label, mLabCost)
    UI_ON(OnClickOK)
    UI_ON(OnRollName)
    UI_ON(OnClickClose)

    void OnSetWndParamList(const WndParam& param) override { actionOK = param.as<Param>(); }
    WndParam OnGetWndParamList() const override { return actionOK; }
    void OnRegisterEvent() override;
    void OnOpenWindow() override;
    void OnCloseWindow() override { actionOK = nullptr; }

private:
    void OnUpdateName();
    Param actionOK;
};

// Hands a short name to its caller.
class NameInputWindow : public MyWindow {
public:
    DECLARE_VIEW(NameInputWindow)
    struct Param {
        int lanID = 0;  // of the prompt
        std::string defaultStr;
        std::function<void(const std::string&)> actionOK;
    };
    UI(Input, mInput)
    UI(Label, mLabDes)
    UI_ON(OnClickOK)
    UI_ON(OnClickClose)

    void OnSetWndParamList(const WndParam& param) override { param_ = param.as<Param>(); }
    WndParam OnGetWndParamList() const override { return param_; }
    void OnOpenWindow() override;

private:
    Param param_;
};

}  // namespace game
