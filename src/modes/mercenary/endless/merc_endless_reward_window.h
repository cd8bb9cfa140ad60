// The items that an endless run has earned. It leads to the city.
#pragma once
#include "modes/mercenary/run/results/run_reward_window.h"
#include "schema/mercenary.wire.h"

namespace game {

class MercEndlessRewardWindow : public RunRewardWindow {
public:
    DECLARE_VIEW(MercEndlessRewardWindow)
    using Param = NFMsg::MercenaryCombatEndAck;

    void OnSetWndParamList(const WndParam& param) override { msg = param.as<Param>(); }
    void OnOpenWindow() override { ShowRewards(0, 0, 0, msg.items); }  // its layout shows no currencies
    void OnClickClose() override;

private:
    Param msg;
};

}  // namespace game
