// Offers a reward for watching a video, and the card that gives it without.
#pragma once
#include "account/outside/ads_manager.h"
#include "ui/my_window.h"

namespace game {

class AdsWindow : public MyWindow {
public:
    DECLARE_VIEW(AdsWindow)
    struct Param {
        AdRewardType type = AdRewardType::MONEY;
        int gold = 0;  // of a mercenary run
    };
    UI(Sprite, mSprIcon)
    UI(Label, mLabReward)
    UI(Label, mLabCount)  // how many are left today, or how long until the next one
    UI(Node, mTrWatch)
    UI(Node, mTrSkip)
    UI_ON(OnClickWatch)
    UI_ON(OnClickTip)
    UI_ON(OnClickSkip)
    UI_ON(OnClickClose)
    void OnInitWindow() override { SetUIFlag(UIFlagType::MaskWnd); }
    void OnSetWndParamList(const WndParam& param) override { param_ = param.as<Param>(); }
    WndParam OnGetWndParamList() const override { return param_; }
    void OnOpenWindow() override;
    void OnRegisterEvent() override;
    void OnUpdate() override;

private:
    void RefreshUI();
    Param param_;
    bool countsDown_ = false;
};

class AdsConfirmWindow : public MyWindow {
public:
    DECLARE_VIEW(AdsConfirmWindow)
    UI(Label, mLabMoney)  // what the card gives a day
    UI(Label, mLabGold)
    UI(Label, mLabInfo)
    UI(Label, mLabPrice)
    UI_ON(OnClickOk)
    UI_ON(OnClickClose)
    void OnOpenWindow() override;
};

}  // namespace game
