// A hero has advanced: its new level cap, stats and ability.
#pragma once
#include "hero/growth/result_window.h"

namespace game {

class PartnerProgressWindow : public ResultWindow {
public:
    DECLARE_VIEW(PartnerProgressWindow)
    using Param = PartnerPtr;
    UI(Node, mTrTitle)
    UI_LIST(Label, mLastProperty, {4})
    UI_LIST(Label, mNowProperty, {4})
    UI(Label, labLvLeft)
    UI(Label, labLvRight)
    UI(Sprite, mSprAbility)
    UI(Label, labAbilityLab)
    UI_ON(OnClickAbility)

    void OnSetWndParamList(const WndParam& param) override { mPartner = param.as<Param>(); }
    void OnOpenWindow() override;

private:
    AbilityPtr ability;
};

}  // namespace game
