// The count dialog: uses some of a stack, or only tells its opener how many.
#pragma once
#include "items/use/item_counter.h"
#include "model/fwd.h"
#include "ui/my_window.h"

namespace game {

void UseStack(const ItemInfo& stack, int count);  // the toasts wait where a pop-up will tell what it gave

class ItemUseWindow : public MyWindow, public ClosesWithAnswer {
public:
    DECLARE_VIEW(ItemUseWindow)
    struct Param {
        std::int64_t id = 0;                                         // of the stack
        std::function<void(std::int64_t id, int count)> okCallback;  // none: the dialog uses them
    };
    UI(Label, mLabTitle)
    UI(ItemCounter, mCounter)
    UI_ON(OnClickOk)
    UI_ON(OnClickCancel)

    void OnInitWindow() override { SetUIFlag(UIFlagType::Independent); }
    void OnSetWndParamList(const WndParam& param) override { param_ = param.as<Param>(); }
    void OnRegisterEvent() override;
    void OnOpenWindow() override;
    void OnCloseWindow() override;

private:
    bool onlyCounts() const { return bool(param_.okCallback); }
    void OnItemUpdate(const ItemInfoPtr& item);
    Param param_;
    ItemInfoPtr mItemInfo;
};

}  // namespace game
