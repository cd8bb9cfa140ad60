// The bracket of one group of the finals. A match that was played leads to its record.
#pragma once
#include "kit/arena/bracket_view.h"
#include "ui/my_window.h"

namespace game {

class LegendContestFinalWindow : public MyWindow {
public:
    DECLARE_VIEW(LegendContestFinalWindow)
    using Param = int;  // the group
    UI(Label, mLabName)
    UI(BracketView, mBracket)
    UI(Node, trShareBtn)
    UI_ON(OnClickClose)
    UI_ON(OnClickShare)

    Shape shape() const override { return Shape::FullScreen; }
    void OnInitWindow() override;
    void OnSetWndParamList(const WndParam& param) override { group = param.as<Param>(); }
    WndParam OnGetWndParamList() const override { return group; }
    void OnOpenWindow() override;
    void OnRegisterEvent() override;

private:
    void OnClickMatch(int slot) const;
    int group = 0;
};

}  // namespace game
