// The matches of the finals that are open for bets.
#pragma once
#include "schema/legend.wire.h"
#include "ui/my_window.h"

namespace game {

class LegendBetUI : public engine::ui::View {
public:
    DECLARE_VIEW(LegendBetUI)
    UI(Sprite, sprIconP1)
    UI(Sprite, sprFrameP1)
    UI(Label, labNameP1)
    UI(Label, labSupportP1)
    UI(Sprite, sprSupportP1)
    UI(Sprite, sprIconP2)
    UI(Sprite, sprFrameP2)
    UI(Label, labNameP2)
    UI(Label, labSupportP2)
    UI(Sprite, sprSupportP2)
    UI_ON(OnClickSupportP1)
    UI_ON(OnClickSupportP2)

    void SetUI(const NFMsg::MsgLegendBetGroup& match);

private:
    void showSupport(), RefreshBetState();
    void betOn(std::int64_t player) const;
    NFMsg::MsgLegendBetGroup data;
};

class LegendContestBetWindow : public MyWindow {
public:
    DECLARE_VIEW(LegendContestBetWindow)
    UI(Label, labTip)
    UI(ScrollView, scroll)
    UI(Grid, grid)
    UI(LegendBetUI, firstMatch)
    UI_ON(OnClickClose)

    void OnOpenWindow() override;
    void OnRegisterEvent() override;

private:
    void RefreshUI();
    std::vector<Handle<LegendBetUI>> uis;
};

}  // namespace game
