// Moves, turns, scales, colours and fades a node over time, in real time. One of a kind a node: starting another
// one of the same kind replaces it.
//     Tween::position(node, 0.3f, target).from = start;
#pragma once
#include "engine/base/signal.h"
#include "engine/scene/component.h"
#include "engine/ui/callback.h"
#include "engine/ui/fwd.h"

namespace engine::ui {

enum class Ease : std::uint8_t { Linear, In, Out, InOut, BounceIn, BounceOut };
float eased(Ease ease, float share);

class Tween : public Component {
public:
    DECLARE_COMPONENT(Tween)
    enum class Kind : std::uint8_t { Position, Scale, Rotation, Color, Alpha, Custom };
    enum class Style : std::uint8_t { Once, Loop, PingPong };

    // From the present value to the target; the start may be overwritten afterwards. Without a length the end applies
    // at once, and `finished` still comes on the next frame.
    static Tween& position(Node& node, float seconds, Vec3 to);
    static Tween& scale(Node& node, float seconds, Vec3 to);
    static Tween& rotation(Node& node, float seconds, Vec3 degrees);
    static Tween& color(Node& node, float seconds, engine::Color to);
    static Tween& alpha(Node& node, float seconds, float to);
    // Calls with the eased share, 0 to 1.
    static Tween& custom(Node& node, float seconds, std::function<void(float)> step);
    static Tween* find(Node& node, Kind kind);
    static void stop(Node& node);  // all of the node, without telling

    Vec4 from{0}, to{0};  // vectors: x y z; colours; alpha: x
    float duration = 0.5f, delay = 0;
    Ease ease = Ease::Linear;
    std::function<float(float)> curve;  // in place of the ease
    Style style = Style::Once;
    Callback<> finished;

    Kind animates() const { return kind_; }
    float share() const { return share_; }
    void play(bool forward = true);  // from where it stands
    void toStart();
    void toEnd();
    void setFrom(Vec3 value) { from = Vec4(value, 0); }

    bool running() const { return running_; }
    void step(float seconds);  // called once a frame by the layer

private:
    static Tween& start(Node& node, Kind kind, float seconds, Vec4 from, Vec4 to);
    void apply();
    std::function<void(float)> custom_;
    Kind kind_ = Kind::Position;
    float share_ = 0, waited_ = 0;
    bool forward_ = true, running_ = false;
};

}  // namespace engine::ui
