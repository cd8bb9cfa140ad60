// A hero of a mercenary run has reached a new level.
#pragma once
#include "hero/growth/result_window.h"

namespace game {

enum class PartnerPlace;

class PartnerLevelUpWindow : public ResultWindow {
public:
    DECLARE_VIEW(PartnerLevelUpWindow)
    struct Param {
        PartnerPtr hero;
        PartnerPlace place{};
        std::function<void()> onClose;  // the run goes on
    };
    UI(Label, mLabTitle)
    UI_LIST(Label, mLastProperty, {5})  // the level, then the basic stats
    UI_LIST(Label, mNowProperty, {5})

    void OnSetWndParamList(const WndParam& param) override;
    void OnOpenWindow() override;

private:
    PartnerPlace mPartnerPlace{};
};

}  // namespace game
