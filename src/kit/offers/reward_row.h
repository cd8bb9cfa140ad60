// The icons of a reward row, side by side. Layouts take it by {"bind": "mReward", "copy": "RewardRow"}; the icons
// begin at its node, and pass drags on to a list above.
#pragma once
#include "ui/items/icon_grid.h"

namespace game {

class RewardRow : public ViewBase {
public:
    DECLARE_VIEW(RewardRow)
    UI(Grid, mGrid)
    UI_VALUE(float, iconScale, 0.95f)

    void Show(int reward);  // a missing row shows nothing

private:
    GameUtils::FinalItemUIs mListItemUI;
};

}  // namespace game
