// The rows of heroes and of items that the result windows share.
#pragma once
#include "kit/runs/eternal_add_hp_item_ui.h"
#include "model/fwd.h"
#include "ui/items/icon_grid.h"

namespace game {

struct HpChange {
    std::int64_t hero = 0;
    int before = 0, after = 0;
};
using HpChanges = std::vector<HpChange>;

class HpChangeRow {
public:
    void Show(IUIResHolder& holder, engine::ui::Grid* grid, const HpChanges& changes);  // the bars run after a moment
    bool IsRunning() const { return running_; }

private:
    std::vector<Handle<EternalAddHpItemUI>> cells_;
    TimerCtrl timers_;
    bool running_ = false;
};

void ShowItemRow(IUIResHolder& holder, engine::ui::Grid* grid, const std::vector<ItemInfoPtr>& items,
                 GameUtils::FinalItemUIs& cells);
void ShowItemGains(const std::vector<ItemInfoPtr>& items);  // a toast each

}  // namespace game
