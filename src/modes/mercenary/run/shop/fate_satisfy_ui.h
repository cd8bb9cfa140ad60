// A bond, with who of its heroes the run has.
#pragma once
#include "model/fwd.h"
#include "ui/view_base.h"
#include "ui/widgets/scroll_cell.h"

namespace game {

class FateHeadUI : public engine::ui::View {
public:
    DECLARE_VIEW(FateHeadUI)
    UI(Sprite, mSprIcon)
    UI(Sprite, mSprBk)
    UI(Label, mLabName)
    UI(Sprite, mSprName)
    UI(Sprite, mSprFlag)  // on the grid, or kept out of the shop
    UI_ON(OnClickTip)
    void SetPartner(int config, bool singledOut, bool limited);

private:
    bool canUse = true;
};

class FateSatisfyUI : public ScrollCell<FatePtr> {
public:
    DECLARE_VIEW(FateSatisfyUI)
    UI(Label, mLabName)
    UI(Label, mLabLevel)
    UI(Label, mLabLevel2)
    UI(Grid, mGrid)

    std::function<int()> GetSelectID;  // the hero on offer
    std::function<bool(int)> IsLimit;
    void OnShow(const FatePtr& fate) override;

private:
    std::vector<Handle<FateHeadUI>> mListHeadUI;
};

}  // namespace game
