#pragma once
#include "modes/seasonal/event_fights.h"
#include "schema/seasonal.wire.h"

namespace game {

class YuanDanEndWindow : public EventEndWindow {
public:
    DECLARE_VIEW(YuanDanEndWindow)
    struct Param {
        NFMsg::YuanDanCombatEndAck msg;
        std::function<void()> callback;
    };
    UI(Label, mLabHurtValue)

    void OnSetWndParamList(const WndParam& param) override;
    void OnOpenWindow() override;
    void OnClickClose() override;

private:
    NFMsg::YuanDanCombatEndAck msg;
};

}  // namespace game
