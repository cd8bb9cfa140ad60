// The members who stand at one end of a road.
#pragma once
#include "schema/kingdom_war.wire.h"
#include "ui/my_window.h"
#include "ui/widgets/better_scroll_view.h"

namespace game {

class KingdomWarOtherUI : public ScrollCell<NFMsg::KingdomWarPlayer> {
public:
    DECLARE_VIEW(KingdomWarOtherUI)
    UI(Sprite, mSprIcon)
    UI(Label, mLabName)
    UI(Label, mLabLevel)
    UI(Label, mLabDes)
    void OnShow(const NFMsg::KingdomWarPlayer& player) override;
};

class KingdomWarRoadTip : public MyWindow {
public:
    DECLARE_VIEW(KingdomWarRoadTip)
    using Param = NFMsg::QueryWarRoadFormationAck;
    UI(Label, mLabRoad)
    UI(BetterScrollView, mScroll, ui::cell<KingdomWarOtherUI>())
    UI_ON(OnClickClose)

    void OnSetWndParamList(const WndParam& param) override { side_ = param.as<Param>(); }
    WndParam OnGetWndParamList() const override { return side_; }
    void OnOpenWindow() override;

private:
    Param side_;
};

}  // namespace game
