// For the tutorial's scenes: while it is shown, it fills sprites along a curve.
#pragma once
#include "battle/play/screen/authored_curve.h"
#include "engine/ui/sprite.h"

namespace game {

class BattleTutorial : public engine::Component {
public:
    DECLARE_COMPONENT(BattleTutorial)
    REF_LIST(ui::Sprite, uiList)
    VALUE(AnimationCurve, mCurve, {})
    VALUE(float, wait_time, 1)  // seconds to the curve's time 1

    void Show() { shownFor_ = 0; }
    void UnShow() { shownFor_.reset(); }
    void onUpdate() override;

private:
    std::optional<float> shownFor_;
};

}  // namespace game
