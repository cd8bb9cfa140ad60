// The last step before an endless run: the items to take along, and how strong the enemies are to be.
#pragma once
#include <map>

#include "ui/items/final_item_ui.h"
#include "ui/my_window.h"

namespace game {

class MercenaryItemWindow : public MyWindow {
public:
    DECLARE_VIEW(MercenaryItemWindow)
    UI_LIST(FinalItemUI, mListItem, {5})
    UI_LIST(Node, mListAtk)  // a button for each level, from 1
    UI_LIST(Node, mListHp)
    UI_LIST(Node, mListDef)
    UI_LIST(Node, mListSelect)  // a marker for each of these rows
    UI(Label, mLabDes1)
    UI(Label, mLabDes2)
    UI(Label, mLabDes3)
    UI_ON(OnClickItems)
    UI_ON(OnClickOk)
    UI_ON(OnClickClose)

    void OnInitWindow() override;
    void OnOpenWindow() override;

private:
    std::array<const std::vector<Handle<Node>>*, 3> rows() const { return {&mListAtk, &mListHp, &mListDef}; }
    void RefreshHard();
    void RefreshItems(const std::map<int, int>& chosen);
    std::map<int, int> dic;  // counts by item
};

}  // namespace game
