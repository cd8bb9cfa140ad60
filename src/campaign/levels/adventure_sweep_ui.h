// What one sweep has brought: a row of the level panel's list.
#pragma once
#include "doors/fwd.h"
#include "schema/common.wire.h"
#include "ui/items/icon_grid.h"
#include "ui/widgets/scroll_cell.h"

namespace game {

struct AdventureSweepInfo {
    int index = 0;  // from 1
    int exp = 0, gold = 0;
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

class AdventureSweepUI : public ScrollCell<AdventureSweepInfo> {
public:
    DECLARE_VIEW(AdventureSweepUI)
    UI(Label, mLabTitle)
    UI(Label, mLabEXP)
    UI(Label, mLabGold)  // a layout may leave it out
    UI(Grid, mGrid)
    UI_LIST(SweepPartnerUI, mPartnerList, {10})

    static float Height();  // by the rows that the campaign's formation fills
    void OnShow(const AdventureSweepInfo& info) override;

private:
    GameUtils::FinalItemUIs finalItemList;
};

}  // namespace game
