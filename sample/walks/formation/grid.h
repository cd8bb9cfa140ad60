// For walks that arrange heroes:  drag("ArrayWindow/heroes/1015", sample::gridCell(*array.mFormationUI, 12));
#pragma once
#include "formation/grid/formation_ui_ctrl.h"

namespace sample {

inline engine::Vec2 gridCell(const game::FormationUICtrl& grid, int cell) {
    return engine::ui::worldToScreen(grid.PointOfCell(cell));
}

}  // namespace sample
