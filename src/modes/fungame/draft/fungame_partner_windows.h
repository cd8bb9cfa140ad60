// The two windows that show a hero of the arena.
#pragma once
#include "modes/fungame/draft/fungame_cells.h"
#include "modes/fungame/draft/fungame_partner_panel.h"
#include "ui/widgets/better_scroll_view.h"

namespace game {

// Any one: offered, just recruited, or another player's.
class FunGamePartnerTip : public MyWindow {
public:
    DECLARE_VIEW(FunGamePartnerTip)
    using Param = PartnerPtr;
    UI(FunGamePartnerPanel, mPanel)
    UI_ON(OnClickClose)

    void OnInitWindow() override { SetUIFlag(UIFlagType::Independent); }
    void OnSetWndParamList(const WndParam& param) override { mPartner = param.as<Param>(); }
    void OnOperateRelatedWindow() override;
    void OnRegisterEvent() override;
    void OnUnRegisterEvent() override;
    void OnOpenWindow() override;

protected:
    PartnerPtr mPartner;
};

// The player's own, with the others in a list beside it.
class FunGamePartnerWindow : public FunGamePartnerTip {
public:
    DECLARE_VIEW(FunGamePartnerWindow)
    UI(BetterScrollView, mScroll, ui::cell<FunGamePartnerUI>())
    UI(Node, mTrSelect)
    UI(Node, trShareBtn)
    UI_ON(OnClickFenXiang)  // share
    UI_ON(OnClickPartnerTexture)
    UI_ON(OnClickPingJia)  // comments
    UI_ON(OnClickRecommend)

    void OnInitWindow() override;
    void OnOperateRelatedWindow() override {}
    void OnOpenWindow() override;

private:
    void RefreshRight();
};

}  // namespace game
