// How the kingdom's members are doing in the war.
#pragma once
#include "modes/kingdom/side_panel.h"
#include "schema/stronghold.wire.h"
#include "ui/widgets/better_scroll_view.h"

namespace game {

class StrongholdMemberUI : public ScrollCell<NFMsg::StrongholdMember> {
public:
    DECLARE_VIEW(StrongholdMemberUI)
    UI(Sprite, mSprBK)
    UI(Label, mLabName)
    UI(Label, mLabPoint)
    UI(Label, mLabCount)
    void OnShow(const NFMsg::StrongholdMember& member) override;
};

class StrongholdMemberWindow : public SidePanelWindow, public DrawnAnew {
public:
    DECLARE_VIEW(StrongholdMemberWindow)
    UI(BetterScrollView, mScroll, ui::cell<StrongholdMemberUI>())
    void OnRegisterEvent() override;
    void OnOpenWindow() override;
};

}  // namespace game
