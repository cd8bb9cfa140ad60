#include "ui/items/icon_grid.h"

#include "model/player_store.h"

namespace game::GameUtils {

using engine::ui::DragForwarder;
using engine::ui::Grid;

namespace {
template <class Info> auto showing(const std::vector<Info>& all) {
    return [&all](FinalItemUI& cell, std::size_t i) { cell.SetFinalItemUI(all[i], all[i] ? all[i]->Count() : 0); };
}
void forwardDrags(FinalItemUI& cell) { cell.object().getOrAdd<DragForwarder>(); }
}  // namespace

void RefreshFinalItemUI(IUIResHolder& holder, Grid* grid, const std::vector<ItemPtr>& items, FinalItemUIs& cells,
                        float scale) {
    RefreshCells<FinalItemUI>(holder, grid, items.size(), cells, scale, showing(items), forwardDrags);
}
void RefreshFinalItemUI(IUIResHolder& holder, Grid* grid, const std::vector<IconPtr>& icons, FinalItemUIs& cells,
                        float scale) {
    RefreshCells<FinalItemUI>(holder, grid, icons.size(), cells, scale, showing(icons), forwardDrags);
}
void RefreshRewardPropertyUI(IUIResHolder& holder, Grid* grid, const std::vector<IconPtr>& currencies,
                             std::vector<engine::Handle<RewardPropertyUI>>& cells, float scale,
                             const std::function<void(const IconPtr&)>& actionClickInfo) {
    RefreshCells<RewardPropertyUI>(
        holder, grid, currencies.size(), cells, scale,
        [&](RewardPropertyUI& cell, std::size_t i) {
            cell.SetRewardPropertyUI(currencies[i], currencies[i] ? currencies[i]->Count() : 0);
        },
        [&](RewardPropertyUI& cell) {
            cell.object().getOrAdd<DragForwarder>();
            cell.actionClickInfo = actionClickInfo;
        });
}
void RefreshFinalItemBetterScroll(IUIResHolder& holder, Grid* grid, const std::vector<IconPtr>& icons,
                                  FinalItemUIs& cells, float scale) {
    RefreshCells<FinalItemUI>(holder, grid, icons.size(), cells, scale, showing(icons), [](FinalItemUI& cell) {
        (cell.mBoxCollider ? cell.mBoxCollider->object() : cell.object()).getOrAdd<DragForwarder>();
    });
}
void RefreshFinalItemUIOnCost(IUIResHolder& holder, Grid* grid, const std::vector<ItemPtr>& costs, FinalItemUIs& cells,
                              float scale) {
    RefreshCells<FinalItemUI>(holder, grid, costs.size(), cells, scale, [&](FinalItemUI& cell, std::size_t i) {
        const ItemPtr& cost = costs[i];
        cell.SetFinalItemUI(cost, cost ? playerStore().GetItemCountByConfigID(cost->ConfigId()) : 0,
                            cost ? cost->Count() : 0);
    });
}

}  // namespace game::GameUtils
