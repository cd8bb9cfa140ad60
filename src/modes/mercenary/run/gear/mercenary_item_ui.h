// A place in the run's bag.
#pragma once
#include "model/fwd.h"
#include "ui/view_base.h"
#include "ui/widgets/scroll_cell.h"

namespace game {

enum class RunBagPage { partner = 0, equip = 1, item = 2 };

struct RunBagPlace {
    ItemInfoPtr item;  // none: it is empty
    RunBagPage page = RunBagPage::partner;
    bool locked = false;  // beyond the page's capacity
};

class MercenaryItemUI : public ScrollCell<RunBagPlace> {
public:
    DECLARE_VIEW(MercenaryItemUI)
    UI(Sprite, mSprIcon)
    UI(Sprite, mSprRare)
    UI(Label, mLabNum)
    UI(Node, trFlag)
    UI(Sprite, mTrSelect)
    UI_ON(OnClickItem)

    engine::ui::Callback<const ItemInfoPtr&> actionClickItemInfo;
    std::function<bool(const ItemInfoPtr&)> funcSelect;
    void OnShow(const RunBagPlace& place) override;
};

}  // namespace game
