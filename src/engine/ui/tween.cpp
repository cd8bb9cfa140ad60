#include "engine/ui/tween.h"

#include <algorithm>
#include <cmath>

#include "engine/base/clock.h"
#include "engine/scene/world.h"
#include "engine/ui/widget.h"

namespace engine::ui {

DEFINE_COMPONENT(Tween)

namespace {

struct Running {
    std::vector<Handle<Tween>> tweens;
    Running() {
        world().onStep(World::Step::Tweens, [this] {
            const std::vector<Handle<Tween>> now = tweens;  // those that start meanwhile join in the next frame
            for (const Handle<Tween>& one : now)
                if (one && one->object().activeInHierarchy()) one->step(clock().realDeltaTime());
            std::erase_if(tweens, [](const Handle<Tween>& one) { return !one || !one->running(); });
        });
    }
};

float bounce(float t) {
    constexpr float k = 7.5625f;
    if (t < 1 / 2.75f) return k * t * t;
    if (t < 2 / 2.75f) return t -= 1.5f / 2.75f, k * t * t + 0.75f;
    if (t < 2.5f / 2.75f) return t -= 2.25f / 2.75f, k * t * t + 0.9375f;
    return t -= 2.625f / 2.75f, k * t * t + 0.984375f;
}

Color colorOf(const Node& node) {
    const auto* widget = node.get<Widget>();
    return widget ? widget->color() : Color{};
}

}  // namespace

float eased(Ease ease, float t) {
    constexpr float pi = 3.14159265f;
    switch (ease) {
        case Ease::Linear: return t;
        case Ease::In: return 1 - std::cos(t * pi / 2);
        case Ease::Out: return std::sin(t * pi / 2);
        case Ease::InOut: return (1 - std::cos(t * pi)) / 2;
        case Ease::BounceIn: return 1 - bounce(1 - t);
        case Ease::BounceOut: return bounce(t);
    }
    return t;
}

Tween* Tween::find(Node& node, Kind kind) {
    for (Component* one : node.components())
        if (auto* tween = dynamic_cast<Tween*>(one); tween && tween->kind_ == kind) return tween;
    return nullptr;
}

Tween& Tween::start(Node& node, Kind kind, float seconds, Vec4 from, Vec4 to) {
    Tween* tween = find(node, kind);
    if (!tween) {
        tween = &node.add<Tween>();
        tween->kind_ = kind;
    }
    tween->from = from;
    tween->to = to;
    tween->duration = seconds;
    tween->delay = tween->share_ = tween->waited_ = 0;
    tween->ease = Ease::Linear;
    tween->style = Style::Once;
    tween->curve = nullptr;
    tween->finished = nullptr;
    tween->play();
    if (seconds <= 0) tween->toEnd();
    return *tween;
}

Tween& Tween::position(Node& node, float seconds, Vec3 to) {
    return start(node, Kind::Position, seconds, Vec4(node.localPosition(), 0), Vec4(to, 0));
}
Tween& Tween::scale(Node& node, float seconds, Vec3 to) {
    return start(node, Kind::Scale, seconds, Vec4(node.localScale(), 0), Vec4(to, 0));
}
Tween& Tween::rotation(Node& node, float seconds, Vec3 degrees) {
    return start(node, Kind::Rotation, seconds, Vec4(node.localEuler(), 0), Vec4(degrees, 0));
}
Tween& Tween::color(Node& node, float seconds, engine::Color to) {
    const engine::Color now = colorOf(node);
    return start(node, Kind::Color, seconds, {now.r, now.g, now.b, now.a}, {to.r, to.g, to.b, to.a});
}
Tween& Tween::alpha(Node& node, float seconds, float to) {
    const auto* panel = node.get<Panel>();
    return start(node, Kind::Alpha, seconds, Vec4(panel ? panel->alpha() : colorOf(node).a), Vec4(to));
}
Tween& Tween::custom(Node& node, float seconds, std::function<void(float)> step) {
    Tween& tween = start(node, Kind::Custom, seconds, Vec4(0), Vec4(1));
    tween.custom_ = std::move(step);
    if (seconds <= 0) tween.apply();
    return tween;
}

void Tween::stop(Node& node) {
    for (Component* one : node.components())
        if (auto* tween = dynamic_cast<Tween*>(one)) tween->running_ = false;
}

void Tween::play(bool forward) {
    forward_ = forward;
    if (std::exchange(running_, true)) return;
    auto& all = world().part<Running>().tweens;
    if (std::find(all.begin(), all.end(), this) == all.end()) all.push_back(this);
}

void Tween::toStart() {
    share_ = 0;
    apply();
}

void Tween::toEnd() {
    share_ = 1;
    apply();
}

void Tween::step(float seconds) {
    if (!running_) return;
    if (waited_ < delay) {
        waited_ += seconds;
        return;
    }
    const float move = duration > 0 ? seconds / duration : 1;
    share_ += forward_ ? move : -move;
    const bool over = share_ >= 1 || share_ <= 0;
    if (over && style == Style::Loop && duration > 0) {
        share_ -= std::floor(share_);
    } else if (over && style == Style::PingPong && duration > 0) {
        forward_ = share_ <= 0;
        share_ = std::clamp(share_ <= 0 ? -share_ : 2 - share_, 0.0f, 1.0f);
    } else {
        share_ = std::clamp(share_, 0.0f, 1.0f);
        // At the end it was heading for, not at the one it has just left.
        running_ = !(forward_ ? share_ >= 1 : share_ <= 0);
    }
    const Handle<Tween> self = this;
    apply();
    if (self && !running_) finished();
}

void Tween::apply() {
    const float t = curve ? curve(share_) : eased(ease, share_);
    const Vec4 now = from + (to - from) * t;
    Node& node = object();
    switch (kind_) {
        case Kind::Position: node.setLocalPosition(Vec3(now)); break;
        case Kind::Scale: node.setLocalScale(Vec3(now)); break;
        case Kind::Rotation: node.setLocalEuler(Vec3(now)); break;
        case Kind::Color:
            if (auto* widget = node.get<Widget>()) widget->setColor({now.x, now.y, now.z, now.w});
            break;
        case Kind::Alpha:
            if (auto* panel = node.get<Panel>())
                panel->setAlpha(now.x);
            else if (auto* widget = node.get<Widget>())
                widget->setAlpha(now.x);
            break;
        case Kind::Custom:
            if (custom_) custom_(t);
            break;
    }
}

}  // namespace engine::ui
