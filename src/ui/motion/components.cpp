#include "ui/motion/components.h"

#include "engine/base/clock.h"
#include "engine/ui/widget.h"

namespace game {

DEFINE_COMPONENT(StraightAround)
DEFINE_COMPONENT(Rotate)
DEFINE_COMPONENT(KorRotation)
DEFINE_COMPONENT(Delay)

using engine::Vec3;

void StraightAround::SetTarget(engine::Object* target) {
    mTarget = target;
    if (!target) return;
    const engine::ui::Box box = engine::ui::boundsOf(target);
    leftBottom = currentPoint = box.min;
    rightTop = box.max;
    targetPos = target->position();
}

void StraightAround::onUpdate() {
    if (!mTarget || !mTarget->activeInHierarchy()) return;
    if (mTarget->position() != targetPos) SetTarget(mTarget);
    const float step = Speed * engine::clock().deltaTime();
    Vec3& at = currentPoint;
    if (at.x <= leftBottom.x && at.y < rightTop.y)
        at.y = std::min(at.y + step, rightTop.y);
    else if (at.y >= rightTop.y && at.x < rightTop.x)
        at.x = std::min(at.x + step, rightTop.x);
    else if (at.x >= rightTop.x && at.y > leftBottom.y)
        at.y = std::max(at.y - step, leftBottom.y);
    else
        at.x = std::max(at.x - step, leftBottom.x);
    object().setPosition(mTarget->toWorld(at));
}

void Rotate::onUpdate() {
    if (!autoRotate && !isActive) return;
    engine::Object& node = object();
    node.setLocalRotation(node.localRotation() * engine::fromEuler({0, 0, speed * engine::clock().deltaTime()}));
}

void KorRotation::onUpdate() {
    object().setLocalEuler(glm::mod(glm::dvec3(rotationDir()) * engine::clock().time(), 360.0));
}

void Delay::onEnabled() {
    if (std::exchange(m_enableMySelf, false)) return;
    object().setActive(false);
    timers_.StopAll();
    timers_.StartTimer(delayTime, TimeMode::Once, [this] {
        m_enableMySelf = true;
        object().setActive(true);
    });
}

engine::ui::Tween& TweenPositionExtend::Begin(engine::Object& go, float duration, ValueCurveInfo xValue,
                                              ValueCurveInfo yValue, ValueCurveInfo zValue, bool worldSpace) {
    return engine::ui::Tween::custom(go, duration, [=, node = &go](float share) {
        const Vec3 at{xValue.Sample(share), yValue.Sample(share), zValue.Sample(share)};
        worldSpace ? node->setPosition(at) : node->setLocalPosition(at);
    });
}

}  // namespace game
