// What an endless run asks between its rounds.
#pragma once
#include "model/fwd.h"
#include "ui/items/final_item_ui.h"
#include "ui/my_window.h"

namespace game {

// How the next round is played: fought, computed unseen, or won by an item.
class MercenarySkipWindow : public MyWindow {
public:
    DECLARE_VIEW(MercenarySkipWindow)
    UI(Label, mLabDes)
    UI_LIST(Node, mListUI, {3})
    UI_LIST(Label, mListLab, {3})
    UI_ON(OnClickTip)
    UI_ON(OnClickClose)

    static bool HasChoice();  // in the round that comes
    void OnInitWindow() override;
    void OnOpenWindow() override;

private:
    enum Option { Fight, Skip, UseItem };
    void OnClickSelect(Option option);
};

// The items that the player has taken along. Its close uses them all.
class MercenaryConfirmWIndow : public MyWindow {
public:
    DECLARE_VIEW(MercenaryConfirmWIndow)
    UI_LIST(FinalItemUI, mListItem, {3})
    UI_ON(OnClickClose)

    static std::vector<ItemInfoPtr> ItemsToUse();
    void OnInitWindow() override { SetUIFlag(UIFlagType::Independent); }
    void OnOpenWindow() override;

private:
    std::map<int, int> mDicItem;  // counts by item
};

}  // namespace game
