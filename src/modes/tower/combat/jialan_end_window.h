// After a fight of the tower. In the automatic mode it starts the next one by itself.
#pragma once
#include "battle/play/results/battle_end_window.h"
#include "schema/solo_dungeons.wire.h"

namespace game {

class JiaLanEndWindow : public BattleEndWindow {
public:
    DECLARE_VIEW(JiaLanEndWindow)
    using Param = NFMsg::JiaLanCombatAck;
    UI(Node, mTrArray)
    UI(Node, mTrAgain)
    UI(Label, mLabAuto)  // with the button that stops it
    UI_ON(OnClickArray)
    UI_ON(OnClickAgain)
    UI_ON(OnClickStopAuto)

    void OnClickClose() override;
    void OnSetWndParamList(const WndParam& param) override { msg = param.as<Param>(); }
    WndParam OnGetWndParamList() const override { return msg; }
    void OnOperateRelatedWindow() override;
    void OnOpenWindow() override;
    void OnUpdate() override;

private:
    void goOn();
    void stopAuto(int notice = 0);

    Param msg;
    AutoNext next_;
};

}  // namespace game
