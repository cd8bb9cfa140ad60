// Tells of a map copy that isn't open, and lets the king or a bishop open it.
#pragma once
#include "modes/kingdom/map/map_things.h"
#include "ui/items/icon_grid.h"
#include "ui/my_window.h"

namespace game {

class CopyOpennerWindow : public MyWindow {
public:
    DECLARE_VIEW(CopyOpennerWindow)
    using Param = int;  // the map config
    UI(Label, labEndTime)
    UI(Label, labDes)
    UI(Label, labReward)
    UI(Label, labCost)
    UI(Grid, gridReward)
    UI(Node, trOffsetLabels)  // what stands below the description
    UI(Node, trTips)
    UI_ON(OnClickOpen)
    UI_ON(OnClickTip)
    UI_ON(OnClickClose)

    void OnSetWndParamList(const WndParam& param) override { tarMap = param.as<Param>(); }
    void OnOpenWindow() override;
    void OnUpdate() override;

private:
    void makeRoomForDescription();

    int tarMap = kingdomCopyMap;
    GameUtils::FinalItemUIs rewards;
};

}  // namespace game
