// Grids whose cells are copies of an authored first one.
#pragma once
#include <algorithm>

#include "engine/ui/view.h"
#include "engine/ui/widgets.h"

namespace game {

// Shows `count` cells of a grid and hides the others. Missing ones are copies of the first.
template <class Cell, class Fill> void FillGrid(engine::ui::Grid& grid, Cell& first,
                                                std::vector<engine::Handle<Cell>>& cells, std::size_t count,
                                                Fill fill) {
    count = std::min<std::size_t>(count, 500);  // a server's list could fill the memory with cells
    if (cells.empty()) cells.emplace_back(&first);
    while (cells.size() < count) cells.emplace_back(engine::copy(first.object(), &grid.object()).template get<Cell>());
    for (std::size_t i = 0; i < cells.size(); ++i) {
        cells[i]->object().setActive(i < count);
        if (i < count) fill(*cells[i], i);
    }
    grid.layout();
}

}  // namespace game
