// The members' scores in the running war.
#pragma once
#include "modes/kingdom/side_panel.h"
#include "schema/kingdom_war.wire.h"
#include "ui/widgets/better_scroll_view.h"

namespace game {

class KingdomWarSituationUI : public ScrollCell<NFMsg::KingdomWarSituation> {
public:
    DECLARE_VIEW(KingdomWarSituationUI)
    UI(Sprite, mSprBk)
    UI(Sprite, mSprRank)
    UI(Label, mLabRank)
    UI(Label, mLabName)
    UI(Label, mLabBoss)     // kills
    UI(Label, mLabMonster)  // survivals
    void OnShow(const NFMsg::KingdomWarSituation& score) override;
};

class KingdomWarSituationTip : public SidePanelWindow {
public:
    DECLARE_VIEW(KingdomWarSituationTip)
    UI(BetterScrollView, mScroll, ui::cell<KingdomWarSituationUI>())
    UI(Label, mLabMyPoint1)  // kills
    UI(Label, mLabMyPoint2)  // survivals
    UI(Sprite, mSprRank)
    UI(Label, mLabRank)

    void OnRegisterEvent() override;
    void OnOpenWindow() override;

private:
    void RefreshUI(NFMsg::KingdomWarSituationAck msg);
};

}  // namespace game
