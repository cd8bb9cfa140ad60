// Fills grids with cells. A window keeps a list of the cells of each grid; it grows when more are needed, and the ones
// that aren't are hidden.
//     GameUtils::RefreshFinalItemUI(*this, gridItems, reward.GetAwardItemList(1), itemUIs, 0.85f);
#pragma once
#include <algorithm>

#include "ui/items/final_item_ui.h"
#include "ui/items/reward_property_ui.h"

namespace game::GameUtils {

using FinalItemUIs = std::vector<engine::Handle<FinalItemUI>>;

// For cells of any kind: the template is called like the class. `fill` gets a cell and the entry's index; `made` gets
// each new cell. None: nothing more to do with it.
template <class Cell> void RefreshCells(IUIResHolder& holder, engine::ui::Grid* grid, std::size_t count,
                                        std::vector<engine::Handle<Cell>>& cells, float scale,
                                        const std::function<void(Cell&, std::size_t)>& fill,
                                        const std::function<void(Cell&)>& made = {}) {
    if (!grid) return;
    count = std::min<std::size_t>(count, 500);  // a server's list could fill the memory with cells
    while (cells.size() < count) {
        Cell* cell = GetNewUI<Cell>(holder, &grid->object(), Cell::kind);
        if (!cell) return;
        cell->object().setLocalScale(engine::Vec3(scale));
        if (made) made(*cell);
        cells.emplace_back(cell);
    }
    for (std::size_t i = 0; i < cells.size(); ++i) {
        if (!cells[i]) continue;
        cells[i]->object().setActive(i < count);
        if (i < count) fill(*cells[i], i);
    }
    grid->layout();
}

// Each with its own count. Cells of icons can be dragged, to scroll what they stand in; those of items can't.
void RefreshFinalItemUI(IUIResHolder& holder, engine::ui::Grid* grid, const std::vector<ItemPtr>& items,
                        FinalItemUIs& cells, float scale);
void RefreshFinalItemUI(IUIResHolder& holder, engine::ui::Grid* grid, const std::vector<IconPtr>& icons,
                        FinalItemUIs& cells, float scale);
// How many there are, of how many are needed.
void RefreshFinalItemUIOnCost(IUIResHolder& holder, engine::ui::Grid* grid, const std::vector<ItemPtr>& costs,
                              FinalItemUIs& cells, float scale);
// Currencies. New cells call the action when they are tapped; those of an earlier call keep theirs.
void RefreshRewardPropertyUI(IUIResHolder& holder, engine::ui::Grid* grid, const std::vector<IconPtr>& currencies,
                             std::vector<engine::Handle<RewardPropertyUI>>& cells, float scale,
                             const std::function<void(const IconPtr&)>& actionClickInfo = {});
// Within the cells of a list view.
void RefreshFinalItemBetterScroll(IUIResHolder& holder, engine::ui::Grid* grid, const std::vector<IconPtr>& icons,
                                  FinalItemUIs& cells, float scale);

}  // namespace game::GameUtils
