// The book of run equipment: what each piece gives, what it is made of and what it can become.
#pragma once
#include "items/equipment/equip_book_ui.h"
#include "modes/mercenary/lobby/choice_tabs.h"
#include "modes/mercenary/lobby/equip_details.h"
#include "ui/items/final_item_ui.h"
#include "ui/widgets/better_scroll_view.h"

namespace game {

class MercenaryEquipPage : public MyPage {
public:
    DECLARE_VIEW(MercenaryEquipPage)
    UI(Node, trLeft)
    UI(BetterScrollView, mScroll, engine::ui::cell<EquipBookUI>())
    UI(Node, trSelect)
    UI(Node, trItemTip)
    UI_LIST(SimpleBtn, mSimpleBtns, {2})
    UI(EquipDetails, mTrDes)
    // ---- the second tab: its products above it, its materials below
    UI(Node, mTrLevelUp)
    UI(FinalItemUI, mFinalItemUI)
    UI(Node, mTrCombatUp)
    UI(Node, mTrUpLineFor2)
    UI_LIST(FinalItemUI, mUpMatList, {3})
    UI(Node, mTrCombatDown)
    UI(Node, mTrDownLineFor2)
    UI_LIST(FinalItemUI, mDownMatList, {3})

    const EquipPtr& Selected() const { return mEquipItemInfo; }

    void OnInitPage() override;
    void OnOpenPage() override;
    void OnClosePage() override;

private:
    enum Tab { description, combination };
    void ShowTip(EquipPtr piece, int tab);
    void ShowCombat();
    void showRow(const std::vector<int>& items, Node& row, Node& lines, const std::vector<Handle<FinalItemUI>>& icons);
    void OnClickInfo(int config);

    ChoiceTabs tabs_;
    KeptEntry<> piece_{this};
    EquipPtr mEquipItemInfo;
};

}  // namespace game
