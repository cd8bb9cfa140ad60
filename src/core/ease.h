// The curves along which animated values move: from 0 at 0 to 1 at 1. The numbers stand in content.
#pragma once

namespace game::Ease {

enum class Type {
    Linear,
    QuadIn,
    QuadOut,
    QuadInOut,
    QuadOutIn,
    CubicIn,
    CubicOut,
    CubicInOut,
    CubicOutIn,
    QuartIn,
    QuartOut,
    QuartInOut,
    QuartOutIn,
    QuintIn,
    QuintOut,
    QuintInOut,
    QuintOutIn,
    SineIn,
    SineOut,
    SineInOut,
    SineOutIn,
    ExpoIn,
    ExpoOut,
    ExpoInOut,
    ExpoOutIn,
    CircIn,
    CircOut,
    CircInOut,
    CircOutIn,
    ElasticIn,
    ElasticOut,
    ElasticInOut,
    ElasticOutIn,
    BackIn,
    BackOut,
    BackInOut,
    BackOutIn,
    BounceIn,
    BounceOut,
    BounceInOut,
    BounceOutIn,
    Smooth,
    Fade,
    Spring
};

using easeCallback = float (*)(float);
easeCallback TypeToFunction(Type type);  // Linear for a number that is none of them

}  // namespace game::Ease

namespace game::GameUtils {
inline constexpr float slideTime = 0.25f;  // seconds in which windows and button bars slide
}
