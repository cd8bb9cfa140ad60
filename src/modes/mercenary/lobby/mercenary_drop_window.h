// What a normal run can drop, a tab for each difficulty.
#pragma once
#include "kit/items/drop_ui.h"
#include "modes/mercenary/lobby/choice_tabs.h"
#include "ui/widgets/better_scroll_view.h"

namespace game {

class MercenaryDropWindow : public MyWindow {
public:
    DECLARE_VIEW(MercenaryDropWindow)
    using Param = int;  // difficulty
    UI_LIST(SimpleBtn, mSimpleBtns, {6})
    UI(BetterScrollView, mScroll, engine::ui::cell<DropUI>())
    UI_ON(OnClickClose)

    void OnInitWindow() override;
    void OnSetWndParamList(const WndParam& param) override { level = param.as<Param>(); }
    WndParam OnGetWndParamList() const override { return level; }
    void OnOpenWindow() override;

private:
    void show(int difficulty);
    ChoiceTabs tabs_;
    int level = 2;
};

}  // namespace game
