// An on-screen stick. The thumb follows the finger within a radius.
#pragma once
#include <set>

#include "engine/base/signal.h"
#include "engine/ui/sprite.h"

namespace game {

class UIJoystick : public engine::Component {
public:
    DECLARE_COMPONENT(UIJoystick)
    // Of all sticks; `joystickAxis` tells the rest. Holding comes every frame.
    static inline engine::Action<UIJoystick&> On_JoystickMoveStart, On_JoystickHolding, On_JoystickMoveEnd;

    VALUE(std::string, joystickName, "")
    VALUE(bool, isLimitInCircle, true)
    VALUE(int, radius, 100)
    VALUE(float, minAlpha, 0.3f)  // while nobody touches it
    REF(engine::ui::Sprite, bg)
    REF(engine::ui::Sprite, thumb)

    engine::Vec2 joystickAxis{0}, lastJoystickAxis{0};  // -1 to 1; up is positive
    float Axis2Angle(bool inDegree = true) const { return Axis2Angle(joystickAxis, inDegree); }
    static float Axis2Angle(engine::Vec2 axis, bool inDegree = true);  // from straight up, clockwise
    bool isHolding() const { return isHolding_; }
    bool isForBid() const { return !keys_.empty(); }
    // Whoever locks it gets a key. It works again once all keys have been returned.
    int ForbidJosystick();
    void ActivizeJosystick(int key);

    void onCreated() override;
    void onUpdate() override;

private:
    void press(bool pressed);
    void release();
    void follow();
    void light(float alpha);
    engine::ui::Widget* root() const { return object().get<engine::ui::Widget>(); }
    std::set<int> keys_;
    int finger_ = -1;
    bool isHolding_ = false;
};

}  // namespace game
