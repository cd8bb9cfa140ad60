// The three reels of a treasure. The server has drawn the result already.
#pragma once
#include <array>

#include "modes/mercenary/run/events/event_kinds.h"
#include "schema/mercenary.wire.h"
#include "ui/my_window.h"

namespace game {

// Where the reels stop so that `matches` of them show the prize. `other`, 0 or 1, picks the odd symbol beside a pair.
std::array<float, 3> ReelStops(TreasurePrize prize, int matches, int other);

class MercenaryEventBWindow : public MyWindow {
public:
    DECLARE_VIEW(MercenaryEventBWindow)
    struct Param {
        NFMsg::MercenaryEventAck msg;
        std::function<void()> callback;
    };
    UI_LIST(Node, mTreasureItemList, {3})  // the strips: money at y 0, gold at 120, gcoin at 240, money at 360
    UI_LIST(Label, mTreasureGoldLabList, {3})
    UI_LIST(Label, mTreasureMoneyLabList, {3})
    UI_LIST(Label, mTreasureGcoinLabList, {3})
    UI_ON(OnClickTip)
    UI_ON(OnClickHurry)  // beside the window: the reels stand at once

    void OnInitWindow() override { SetUIFlag(UIFlagType::Independent); }
    void OnSetWndParamList(const WndParam& param) override { param_ = param.as<Param>(); }
    void OnOpenWindow() override;
    void OnCloseWindow() override { timers_.StopAll(); }
    void OnUpdate() override;

private:
    struct Reel {
        float finishPos = 0, y = 0;
        int lapsLeft = 0;
        float speed = 50;  // a frame
        bool turns = false;
        void step();
    };
    void finish();

    Param param_;
    std::array<Reel, 3> reels_;
    float waitTime = 0;  // while none of them turns
};

}  // namespace game
