// The last step before a run: which items go along.
#pragma once
#include "schema/common.wire.h"
#include "ui/items/final_item_ui.h"
#include "ui/my_window.h"

namespace game {

class SilentItemWindow : public MyWindow {
public:
    DECLARE_VIEW(SilentItemWindow)
    struct Param {
        std::vector<NFMsg::MsgFormationPos> formation;
        int floor = 1;
    };
    UI_LIST(FinalItemUI, mListItem, {6})
    UI(Label, mLabFloor)
    UI_ON(OnClickItem)
    UI_ON(OnClickOK)
    UI_ON(OnClickClose)

    void OnInitWindow() override { SetUIFlag(UIFlagType::Independent); }
    void OnSetWndParamList(const WndParam& param) override { run_ = param.as<Param>(); }
    void OnOpenWindow() override;

private:
    void RefreshItems(const std::map<int, int>& chosen);

    Param run_;
    std::map<int, int> dic;  // counts by item
};

}  // namespace game
