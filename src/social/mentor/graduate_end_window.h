#pragma once
#include "battle/play/results/battle_end_window.h"
#include "schema/mentor.wire.h"

namespace game {

class GraduateEndWindow : public BattleEndWindow {
public:
    DECLARE_VIEW(GraduateEndWindow)
    using Param = NFMsg::GraduateCombatEndAck;

    void OnSetWndParamList(const WndParam& param) override { msg = param.as<Param>(); }
    void OnInitWindow() override;
    void OnOpenWindow() override;

private:
    Param msg;
};

}  // namespace game
