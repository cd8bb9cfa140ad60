// Sums up a finished run for two.
#pragma once
#include "modes/mercenary/run/results/run_summary.h"
#include "schema/pair_run.wire.h"

namespace game {

class PmEndWindow : public RunEndWindow {
public:
    DECLARE_VIEW(PmEndWindow)
    using Param = NFMsg::PmEndAck;
    UI(Grid, mGrid)
    UI(MercenaryEndPartnerUI, mPartnerUI)

    void OnInitWindow() override;
    void OnSetWndParamList(const WndParam& param) override { msg = param.as<Param>(); }
    void OnOpenWindow() override;
    void OnClickClose() override;

private:
    Param msg;
    std::vector<Handle<MercenaryEndPartnerUI>> mListPartnerUI;
};

}  // namespace game
