// Sums a finished run up. After a lost one it offers the guide.
#pragma once
#include "modes/mercenary/run/results/run_summary.h"
#include "schema/mercenary.wire.h"
#include "ui/widgets/better_scroll_view.h"

namespace game {

class MercenaryEndWindow : public RunEndWindow {
public:
    DECLARE_VIEW(MercenaryEndWindow)
    using Param = NFMsg::MercenaryCombatEndAck;
    UI(BetterScrollView, mScroll, engine::ui::cell<MercenaryEndPartnerUI>())
    UI(Node, mTrGonglue)  // gonglue: the guide
    UI(Label, mLabGonglue)
    UI_LIST(Node, mTrList, {1})  // give way to the guide
    UI_ON(OnClickGongLue)

    void OnClickClose() override;
    void OnSetWndParamList(const WndParam& param) override { msg = param.as<Param>(); }
    void OnOpenWindow() override;

private:
    void makeRoomForGuide(bool shown);
    Param msg;
};

}  // namespace game
