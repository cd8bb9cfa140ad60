// Tells of an item that a mode keeps outside the bag, and may offer to use it:
//     UIManager::Instance()->OpenWindow<SilentUseItemWindow>()->SetItem(item, count, [] { ... });
// It stays open after a use: its opener follows the answer with SetCount, or closes it.
#pragma once
#include "model/fwd.h"
#include "ui/my_window.h"

namespace game {

class SilentUseItemWindow : public MyWindow {
public:
    DECLARE_VIEW(SilentUseItemWindow)
    UI(Label, mLabName)
    UI(Label, mLabCount)
    UI(Label, mLabDes)
    UI(Sprite, mSprIcon)
    UI(Sprite, mSprRare)
    UI(Node, mTrOK)
    UI_ON(OnClickOK)
    UI_ON(OnClickClose)

    void SetItem(const ItemInfoPtr& item, int owned, std::function<void()> use = {});  // without `use` it only informs
    void SetCount(int left);                                                           // closes when none is left
    const ItemInfoPtr& Item() const { return mInfo; }

    void OnInitWindow() override { SetUIFlag(UIFlagType::Independent); }

private:
    ItemInfoPtr mInfo;
    std::function<void()> callback;
    int count = 0;
};

}  // namespace game
