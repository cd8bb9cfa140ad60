// What a run for two has earned the player. It leads back to the hall.
#pragma once
#include "modes/mercenary/run/results/run_reward_window.h"
#include "schema/pair_run.wire.h"

namespace game {

class PmRewardWindow : public RunRewardWindow {
public:
    DECLARE_VIEW(PmRewardWindow)
    using Param = NFMsg::PmEndAck;

    void OnSetWndParamList(const WndParam& param) override { msg = param.as<Param>(); }
    void OnOpenWindow() override;
    void OnClickClose() override;

private:
    Param msg;
};

}  // namespace game
