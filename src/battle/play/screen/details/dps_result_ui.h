// One fighter's row in the statistics: a single bar, or three segments that grow one after the other.
#pragma once
#include "battle/play/screen/details/battle_statistics.h"
#include "engine/ui/view.h"

namespace game {

class DpsResultUI : public ui::View {
public:
    DECLARE_VIEW(DpsResultUI)
    UI(Sprite, sprIcon)
    UI(Sprite, sprRare)
    UI(Node, mTr1)  // holds the single bar
    UI(Node, mTr2)  // and the segments
    UI(Bar, mSlider)
    UI(Sprite, mSprSlid)
    UI(Sprite, mSprV1)
    UI(Sprite, mSprV2)
    UI(Sprite, mSprV3)
    UI(Label, labValue)

    void SetSoldier(const SoldierSettlementInfo& fighter, StatisticsTab tab, double share);  // per cent
    void ShowGrowth(float grown);  // of its bar, 0 to 1; its column animates it

private:
    float v = 0;                   // the single bar's final fill
    int tot = 0;                   // the final length of all segments
    std::array<int, 3> widths_{};  // and of each
};

}  // namespace game
