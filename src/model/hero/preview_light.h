// The light on models that windows show.
#pragma once
#include "core/stage_type.h"
#include "engine/base/math.h"

namespace game::GameUtils {

// False: this stage leaves it as it is.
inline bool ChangeStageColor(StageType stage, engine::Color& ambient) {
    const int grey = stage == StageType::TownStage ? 80 : stage == StageType::CombatStage ? 126 : 0;
    const float value = float(grey) / 255;
    if (grey) ambient = {value, value, value, 1};
    return grey;
}

}  // namespace game::GameUtils
