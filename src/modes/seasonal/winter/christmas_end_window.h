#pragma once
#include "modes/seasonal/event_fights.h"
#include "schema/seasonal.wire.h"

namespace game {

class ChristmasEndWindow : public EventEndWindow {
public:
    DECLARE_VIEW(ChristmasEndWindow)
    struct Param {
        NFMsg::ChristmasCombatEndAck msg;
        std::function<void()> callback;
    };
    UI(Label, mLabLastWins)
    UI(Label, mLabNowWins)
    UI(Label, mLabLastRate)
    UI(Label, mLabNowRate)

    void OnSetWndParamList(const WndParam& param) override;
    void OnOpenWindow() override;
    void OnClickClose() override;

private:
    NFMsg::ChristmasCombatEndAck msg;
};

}  // namespace game
