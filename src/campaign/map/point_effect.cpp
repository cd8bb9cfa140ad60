#include "campaign/map/point_effect.h"

#include "engine/base/clock.h"
#include "ui/widget_helpers.h"

namespace game {

void PointEffect::Start(engine::Object& marker, std::function<void()> ended) {
    callback = std::move(ended);
    showEffect = true;
    mUIEffect =
        GameUtils::ShowUIEffect(mUIEffect, GameUtils::GetUIEffect(&marker, 100), "Prefabs/Effect/Ui/eff_ui_tongguan02");
}

void PointEffect::Update() {
    if (!showEffect) return;
    if (wait_time < 1) {
        wait_time += engine::clock().deltaTime();
        return;
    }
    wait_time = 0;
    showEffect = false;
    if (const auto ended = std::exchange(callback, {})) ended();
}

}  // namespace game
