// What a run, or a sweep, has earned the player.
#pragma once
#include "modes/mercenary/lobby/fates/mercenary_fate_ui.h"
#include "modes/mercenary/run/results/run_reward_window.h"
#include "schema/mercenary.wire.h"

namespace game {

class MercenaryRewardWindow : public RunRewardWindow {
public:
    DECLARE_VIEW(MercenaryRewardWindow)
    using Param = NFMsg::MercenaryCombatEndAck;
    UI(Node, mTrFate)
    UI(Sprite, mSprFatebk)
    UI_LIST(MercenaryFateUI, mFateTextGroups, {5})
    UI(Node, mTrAds)
    UI_ON(OnClickAds)  // a video doubles the gold

    void OnClickClose() override;
    void OnSetWndParamList(const WndParam& param) override { msg = param.as<Param>(); }
    void OnRegisterEvent() override;
    void OnOpenWindow() override;

private:
    void showFates(), refreshAds(), closeInTown();
    Param msg;
};

}  // namespace game
