#include "ui/widgets/ui_joystick.h"

#include <cmath>
#include <numbers>

#include "engine/base/log.h"
#include "engine/ui/screen.h"
#include "engine/ui/theme.h"
#include "engine/ui/touch.h"
#include "engine/ui/tween.h"

namespace game {

DEFINE_COMPONENT(UIJoystick)

using engine::Object;
using engine::Vec2;
using engine::Vec3;
using engine::ui::Sprite;

float UIJoystick::Axis2Angle(Vec2 axis, bool inDegree) {
    return std::atan2(axis.x, axis.y) * (inDegree ? 180 / std::numbers::pi_v<float> : 1);
}

void UIJoystick::onCreated() {
    if (!joystickName.value.empty()) object().setName(joystickName);
    object().getOrAdd<engine::ui::Widget>().setSize(2 * radius, 2 * radius);
    for (auto* part : {&bg, &thumb}) {
        if (!*part) {  // a layout that nobody has drawn yet
            *part = &engine::create(part == &bg ? "bg" : "thumb", &object()).add<Sprite>();
            (*part)->setSprite(part == &bg ? engine::ui::theme::slot : engine::ui::theme::mainButton);
            (*part)->setType(Sprite::Type::Sliced);
            (*part)->setDepth(part == &bg ? 0 : 1);
        }
        const int size = part == &bg ? 2 * radius : int(0.4f * 2 * float(radius));
        (*part)->setSize(size, size);
        (*part)->object().setLocalPosition(Vec3(0));
    }
    object().getOrAdd<engine::ui::TouchArea>().followWidget = true;
    auto& listener = engine::ui::TouchListener::of(object());
    listener.press = [this](Object&, bool pressed) { press(pressed); };
    listener.drag = [this](Object&, Vec2) {
        if (!isForBid()) follow();
    };
    light(minAlpha);
}

void UIJoystick::light(float alpha) {
    engine::ui::Tween::stop(object());  // a fade that still runs
    root()->setAlpha(alpha);
}

void UIJoystick::press(bool pressed) {
    if (isForBid()) return engine::info("joystick is forbid!");
    if (!pressed) {
        follow();
        return release();
    }
    light(1);
    follow();
    finger_ = engine::ui::currentTouchId();
    isHolding_ = true;
    On_JoystickMoveStart(*this);
}

void UIJoystick::release() {
    isHolding_ = false;
    On_JoystickMoveEnd(*this);
    thumb->object().setLocalPosition(Vec3(0));
    engine::ui::Tween::alpha(object(), 0.5f, minAlpha);
}

void UIJoystick::follow() {
    const engine::ui::Touch* finger = engine::ui::currentTouch();
    if (!finger) return;
    Vec2 way =
        engine::ui::toLayer(engine::ui::screenToWorld(finger->position)) - engine::ui::toLayer(object().position());
    if (const float length = glm::length(way); isLimitInCircle && length > float(radius)) way *= float(radius) / length;
    way /= Vec2(object().localScale());
    thumb->object().setLocalPosition(Vec3(way, 0));
    lastJoystickAxis = joystickAxis;
    joystickAxis = way / float(radius);
}

void UIJoystick::onUpdate() {
    if (!isHolding_ || isForBid()) return;
    if (!engine::ui::touch(finger_)) return release();  // its end was kept from us
    On_JoystickHolding(*this);
}

int UIJoystick::ForbidJosystick() {
    static int last = 0;
    keys_.insert(++last);
    isHolding_ = false;
    thumb->object().setLocalPosition(Vec3(0));
    return last;
}

void UIJoystick::ActivizeJosystick(int key) { keys_.erase(key); }

}  // namespace game
