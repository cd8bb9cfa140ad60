// What a new team takes along.
#pragma once
#include "ui/items/final_item_ui.h"
#include "ui/my_window.h"

namespace game {

class KingdomItemWindow : public MyWindow {
public:
    DECLARE_VIEW(KingdomItemWindow)
    using Param = std::function<void(const std::vector<int>& items)>;  // on OK; an entry for each piece
    UI_LIST(FinalItemUI, mListItem, {3})
    UI_ON(OnClickItem)
    UI_ON(OnClickOK)
    UI_ON(OnClickClose)

    void OnInitWindow() override { SetUIFlag(UIFlagType::Independent); }
    void OnSetWndParamList(const WndParam& param) override { callback = param.as<Param>(); }
    WndParam OnGetWndParamList() const override { return callback; }
    void OnOpenWindow() override { RefreshItems({}); }

private:
    void RefreshItems(const std::map<int, int>& counts);

    Param callback;
    std::map<int, int> picked_;  // counts by item
};

}  // namespace game
