// What a round has brought the run, or cost it.
#pragma once
#include "modes/mercenary/run/results/round_result_window.h"
#include "schema/mercenary.wire.h"
#include "ui/items/icon_grid.h"

namespace game {

class MercenaryResultWindow : public RoundResultWindow {
public:
    DECLARE_VIEW(MercenaryResultWindow)
    struct Param {
        NFMsg::MercenaryRoundResultAck msg;
        bool isEvent = false;  // no battle was fought
    };
    UI(Node, mTrExp)  // at the foot of the panel
    UI(Bar, sliExp)
    UI(Label, labLevel)
    UI(Node, mTrLevelUp)

    void OnClickClose() override;
    void OnSetWndParamList(const WndParam& param) override { param_ = param.as<Param>(); }
    void OnOpenWindow() override;
    void OnUpdate() override;

private:
    void RefreshUI(), prepareExpBar(), showLevelUp();

    Param param_;
    bool changed = false;    // the bar moves
    bool isLevelUp = false;  // it has to fill up first
    float changeExp = 0;     // where it stops
    GameUtils::FinalItemUIs finalItemList;
};

}  // namespace game
