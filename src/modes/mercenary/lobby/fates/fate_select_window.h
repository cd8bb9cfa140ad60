// Chooses the bonds that a run is to raise, and starts it.
#pragma once
#include "modes/mercenary/lobby/fates/fate_cells.h"
#include "ui/my_window.h"
#include "ui/widgets/better_scroll_view.h"

namespace game {

class FateSelectWindow : public MyWindow {
public:
    DECLARE_VIEW(FateSelectWindow)
    using Param = int;  // difficulty
    UI(BetterScrollView, mScroll, engine::ui::cell<MercenaryFateItemUI>())
    UI(Label, mLabCount)
    UI(Node, mTrTip)  // the cards allow more
    UI(Grid, mGrid)
    UI(MercenaryFateItemUI, mFateUI)
    UI_ON(OnClickOK)
    UI_ON(OnClickClose)

    void OnInitWindow() override;
    void OnSetWndParamList(const WndParam& param) override { level = param.as<Param>(); }
    WndParam OnGetWndParamList() const override { return level; }
    void OnOpenWindow() override;

private:
    void wire(MercenaryFateItemUI& cell);
    void toggle(const FatePtr& fate);
    void showChoice();

    int level = 0;
    std::vector<FatePtr> selectFateList;
    std::vector<Handle<MercenaryFateItemUI>> mGridFateUIList;
};

}  // namespace game
