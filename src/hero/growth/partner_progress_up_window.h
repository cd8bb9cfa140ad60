// A hero of a mercenary run has advanced, and what ability that gave it.
#pragma once
#include "hero/growth/result_window.h"

namespace game {

class PartnerProgressUpWindow : public ResultWindow {
public:
    DECLARE_VIEW(PartnerProgressUpWindow)
    struct Param {
        PartnerPtr hero;
        std::function<void()> onClose;  // the run goes on
    };
    UI(Label, mLabTitle)
    UI(Sprite, mSprAbility)
    UI(Label, mLabAbility)
    UI(Label, mLabDes)

    void OnSetWndParamList(const WndParam& param) override {
        mPartner = param.as<Param>().hero;
        callback = param.as<Param>().onClose;
    }
    void OnOpenWindow() override;
};

}  // namespace game
