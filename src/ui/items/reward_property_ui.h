// A small cell for an amount of a currency. Grids of them: GameUtils::RefreshRewardPropertyUI in icon_grid.h.
#pragma once
#include "model/item/icon_info.h"
#include "ui/view_base.h"

namespace game {

class RewardPropertyUI : public engine::ui::View {
public:
    DECLARE_VIEW(RewardPropertyUI)
    UI(Node, tr)
    UI(Label, labNum)
    UI(Sprite, sprIcon)
    UI_ON(OnClickInfo)
    std::function<void(const IconPtr&)> actionClickInfo;
    void SetRewardPropertyUI(const IconPtr& info, int amount);  // none: hidden

private:
    IconPtr mInfo;
};

}  // namespace game
