// All bonds, and what a run at the shown difficulty can make of each.
#pragma once
#include "kit/heroes/partner_head_ui.h"
#include "modes/mercenary/lobby/fates/fate_cells.h"
#include "ui/my_page.h"
#include "ui/widgets/better_scroll_view.h"

namespace game {

class MercenaryFatePage : public MyPage {
public:
    DECLARE_VIEW(MercenaryFatePage)
    UI(BetterScrollView, mScroll, engine::ui::cell<MercenaryFateItemUI>())
    UI(Toggle, mToggle)  // only those that are still to reach
    UI(Label, mLabUnlock)
    UI_EVENT(change, OnToggleChange, bool)
    // ---- the chosen one
    UI(Node, trTip)
    UI(Label, mLabName)
    UI(Label, mLabDes)
    UI(Label, mLabNowLevel)
    UI(Label, mLabNextLevel)
    UI(Label, label1)  // before the heads
    UI_LIST(PartnerHeadUI, mPartnerUIList, {4})
    UI(Label, mLabel)  // before the rewards
    UI(Grid, mGrid)
    UI(Label, mLabDes2)

    void OnInitPage() override;
    void OnSetPageParams(const WndParam& params) override;
    void OnOpenPage() override;
    void OnClosePage() override;

private:
    void RefreshScroll(), RefreshUI();
    void OnClickFate(const FatePtr& fate);
    void show(const FatePtr& fate);  // none is fine
    void showNextLevel(), fitToCaptions();

    int level = 2;
    KeptEntry<> fate_{this};
    FatePtr info;
    GameUtils::FinalItemUIs mFinalItemList;
};

}  // namespace game
