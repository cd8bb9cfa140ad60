// Picks the fallen hero that a rebirth checkpoint brings back.
#pragma once
#include "modes/eternal/map/hero_picker_window.h"

namespace game {

class EternalSelectPartnerWindow : public HeroPickerWindow {
public:
    DECLARE_VIEW(EternalSelectPartnerWindow)
    struct Param {
        std::function<void(const PartnerInfo&)> chosen;
    };
    UI_ON(OnClickOK)

    void OnSetWndParamList(const WndParam& param) override { param_ = param.as<Param>(); }
    WndParam OnGetWndParamList() const override { return param_; }
    void OnOpenWindow() override;

private:
    Param param_;
};

}  // namespace game
