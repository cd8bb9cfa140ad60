// A hero has gained a star: the stat that it adds, and the cards that it opens.
#pragma once
#include "hero/growth/result_window.h"

namespace game {

class PartnerStarUpWindow : public ResultWindow {
public:
    DECLARE_VIEW(PartnerStarUpWindow)
    using Param = PartnerPtr;
    UI(Label, mLabTitle)
    UI(Label, mLabLastStar)
    UI(Label, mLabNowStar)
    UI(Label, mLabDes)
    UI(Label, mLabPropertyName)
    UI(Label, mLabLastProperty)
    UI(Label, mLabNowProperty)
    UI_LIST(Sprite, mSprCards, {3})
    UI_LIST(Sprite, mSprCardRares, {3})

    void OnInitWindow() override { SetUIFlag(UIFlagType::Independent); }
    void OnSetWndParamList(const WndParam& param) override { mPartner = param.as<Param>(); }
    void OnOpenWindow() override;

private:
    void ShowStat(int star), ShowCards(int star);
};

}  // namespace game
