// What sweeps have brought, a row for each.
#pragma once
#include "doors/fwd.h"
#include "schema/common.wire.h"
#include "ui/items/icon_grid.h"
#include "ui/widgets/better_scroll_view.h"
#include "ui/widgets/scroll_cell.h"

namespace game {

struct SweepInfo {
    int index = 0;            // from 1
    int exp = 0, amount = 0;  // of the mode's currency
    std::vector<NFMsg::MsgRewardItem> items;
};

class SweepPartnerUI : public engine::ui::View {
public:
    DECLARE_VIEW(SweepPartnerUI)
    UI(Sprite, mSprIcon)
    UI(Sprite, mSprRare)
    UI(Sprite, mSprBk)
    UI(Label, mLabLevel)
    UI(Bar, mSliExp)
    UI(Label, mLabExp)

    void Show(const PartnerPtr& hero, int exp);  // none: hidden
};

class SweepUI : public ScrollCell<SweepInfo> {
public:
    using Self = SweepUI;
    UI(Label, mLabTitle)
    UI(Label, mLabEXP)
    UI(Label, mLabGold)  // a layout may leave it out
    UI(Grid, mGrid)
    UI_LIST(SweepPartnerUI, mPartnerList, {10})

    static float Height();  // by the rows that the campaign's formation fills
    void OnShow(const SweepInfo& info) override;

private:
    GameUtils::FinalItemUIs finalItemList;
};

// Numbers the rows of a list view, and scrolls it to each new one.
class SweepList {
public:
    void Add(BetterScrollView& list, int exp, int amount, const std::vector<NFMsg::MsgRewardItem>& items);
    void Clear(BetterScrollView& list);
    void Update(BetterScrollView& list);  // every frame

private:
    float delta = 0;  // how far it has yet to move
};

}  // namespace game
