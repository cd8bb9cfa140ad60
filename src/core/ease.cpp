/*
 * Computes easing curves as plain functions of one float and finds them by number. Several
 * families give an In and an Out half, which two templates join into whole curves; the others have
 * formulas of their own. A table in the order of Type links the numbers to the functions. Many
 * formulas only come close to 0 or 1 at their ends, so these ends are returned outright.
 */
#include "core/ease.h"

#include <cmath>
#include <iterator>
#include <numbers>

namespace game::Ease {

namespace {

constexpr float pi = std::numbers::pi_v<float>;

// ---- how two halves make a whole
template <easeCallback In, easeCallback Out> float inOut(float t) {
    // Each half is squeezed to half its time and half its height. With squares, t = 0.25 gives
    // In(0.5) / 2 = 0.125 and t = 0.75 gives 0.5 + Out(0.5) / 2 = 0.875.
    return t < 0.5f ? In(2 * t) / 2 : 0.5f + Out(2 * t - 1) / 2;
}
template <easeCallback In, easeCallback Out> float outIn(float t) {
    // The halves swap places, so the curve is slow in the middle instead of at the ends: with
    // squares, t = 0.25 already gives 0.375.
    return t < 0.5f ? Out(2 * t) / 2 : 0.5f + In(2 * t - 1) / 2;
}

float Linear(float t) { return t; }

template <int Power> float PowerIn(float t) {
    float product = t;
    // Counts from 1 because product already holds the first factor.
    for (int i = 1; i < Power; ++i) product *= t;
    return product;
}
// The In curve turned around in both time and value: for a power of 2, t = 0.5 gives 1 - 0.25 =
// 0.75.
template <int Power> float PowerOut(float t) { return 1 - PowerIn<Power>(1 - t); }

float SineIn(float t) { return t == 1 ? 1 : 1 - std::cos(t * pi / 2); }
float SineOut(float t) { return std::sin(t * pi / 2); }
float SineInOut(float t) { return -0.5f * (std::cos(pi * t) - 1); }

// At 0 the power is 1/1024, which the 0.001 roughly cancels. The same 0.001 would leave the other
// end at 0.999, hence the exact returns for both.
float ExpoIn(float t) { return t == 0 || t == 1 ? t : std::exp2(10 * (t - 1)) - 0.001f; }
// 1 - 1/1024 falls short of 1; the factor lifts it to about 1.00002, and the test makes the end
// exact.
float ExpoOut(float t) { return t == 1 ? 1 : (1 - std::exp2(-10 * t)) * 1.001f; }
float ExpoInOut(float t) {
    if (t == 0 || t == 1) return t;
    const float u = 2 * t;
    return u < 1 ? 0.5f * std::exp2(10 * (u - 1)) - 0.005f : (2 - std::exp2(-10 * (u - 1))) * 0.5025f;
}

float CircIn(float t) { return 1 - std::sqrt(1 - t * t); }
float CircOut(float t) { return std::sqrt(1 - (t - 1) * (t - 1)); }

// ---- elastic: amplitude 0.1 is below the range of every use, so the range takes its place
constexpr float elasticPeriod = 0.05f;
// The shift by a quarter period makes the sine -1 at t = 0. An out curve thus starts at range -
// range = 0, and an in curve arrives at its full range.
float wave(float t, float amplitude) { return amplitude * std::sin((t - elasticPeriod / 4) * 2 * pi / elasticPeriod); }
float elasticInPart(float t, float from, float range) {
    // Without this the curve would start about a thousandth of the range too high, as the swing
    // has only shrunk to 1/1024 there.
    if (t == 0) return from;
    if (t == 1) return from + range;
    return from - std::exp2(10 * (t - 1)) * wave(t - 1, range);
}
float elasticOutPart(float t, float range) {
    if (t == 0) return 0;
    if (t == 1) return range;
    return std::exp2(-10 * t) * wave(t, range) + range;
}
float ElasticIn(float t) { return elasticInPart(t, 0, 1); }
float ElasticOut(float t) { return elasticOutPart(t, 1); }
float ElasticInOut(float t) {
    if (t == 0 || t == 1) return t;
    const float w = 2 * t - 1;
    // w runs from -1 to 1, so the swing grows towards the middle and fades after it. Both formulas
    // give 0.5 at w = 0, where they meet.
    return w < 0 ? -0.5f * std::exp2(10 * w) * wave(w, 1) : 0.5f * std::exp2(-10 * w) * wave(w, 1) + 1;
}
float ElasticOutIn(float t) { return t < 0.5f ? elasticOutPart(2 * t, 0.5f) : elasticInPart(2 * t - 1, 0.5f, 0.5f); }

// ---- back: the constants are the ones all layouts are tuned to
constexpr float overshoot = 2;
// Negative until t reaches s / (s + 1), which is the pull back before the start: with s = 2, t =
// 0.5 gives 0.25 * (1.5 - 2) = -0.125.
float backIn(float t, float s) { return t * t * ((s + 1) * t - s); }
// Takes w from -1 to 0 and gives the distance from the end value, so callers add the end
// themselves. With s = 2, w = -0.5 gives 0.125 beyond the end.
float backOut(float w, float s) { return w * w * ((s + 1) * w + s); }
float BackIn(float t) { return backIn(t, overshoot); }
float BackOut(float t) { return backOut(t - 1, overshoot) + 1; }
float BackInOut(float t) {
    // The larger s makes up for halving the height: the dip below 0 stays near 0.13, as in BackIn.
    const float u = 2 * t, s = 1.55f * overshoot;
    return u < 1 ? 0.5f * backIn(u, s) : 0.5f * (backOut(u - 2, s) + 2);
}
float BackOutIn(float t) {
    const float w = 2 * t - 1;
    // One w serves both halves: it is -1 to 0 for the out part and 0 to 1 for the in part, and
    // both give 0.5 at w = 0.
    return t < 0.5f ? 0.5f * (backOut(w, overshoot) + 1) : 0.5f * backIn(w, overshoot) + 0.5f;
}

// ---- bounce
float bounce(float t, float range) {
    constexpr float amplitude = 2;
    // For a range of 1 the last arc ends near 0.99996, so the end is returned outright.
    if (t == 1) return range;
    if (t < 4 / 11.f) return 7.565f * t * t * range;
    const auto dip = [t](float middle, float height) { return 7.565f * (t - middle) * (t - middle) + height; };
    const float d = t < 8 / 11.f    ? dip(6 / 11.f, 0.5f)
                    : t < 10 / 11.f ? dip(9 / 11.f, 0.935f)
                                    : dip(21 / 22.f, 0.98435f);
    return range - (1 - d) * amplitude;
}
float BounceOut(float t) { return bounce(t, 1); }
// BounceOut turned around in time and value, so the small bounces come first.
float BounceIn(float t) { return 1 - bounce(1 - t, 1); }
float BounceInOut(float t) {
    if (t == 1) return 1;
    return t < 0.5f ? BounceIn(2 * t) / 2 : BounceOut(2 * t - 1) / 2 + 0.5f;
}
// Each half covers 0.5. The second runs its time backwards from 1 to 0 and is taken from 1, so the
// halves join at 0.5.
float BounceOutIn(float t) { return t < 0.5f ? bounce(2 * t, 0.5f) : 1 - bounce(2 - 2 * t, 0.5f); }

float clamp(float t) { return t <= 0 ? 0 : t >= 1 ? 1 : t; }
float Smooth(float t) {
    t = clamp(t);
    // The slope is 0 at both ends; t = 0.25 gives 0.0625 * 2.5 = 0.15625.
    return t * t * (3 - 2 * t);
}
float Fade(float t) {
    t = clamp(t);
    // Here the second derivative is 0 at both ends too, so the motion starts and stops more softly
    // than in Smooth: t = 0.25 gives about 0.104.
    return t * t * t * ((6 * t - 15) * t + 10);
}
float Spring(float t) {
    // Needed beyond limiting the range: above 1, pow would get a negative base with a fractional
    // exponent and return NaN.
    t = clamp(t);
    return (1 + 1.2f * (1 - t)) * (t + std::sin(pi * t * (2.5f * t * t * t + 0.2f)) * std::pow(1 - t, 2.2f));
}

// The row number is the number of the Type, so a new curve goes in the same place in both lists.
// The assertion below compares only the counts; two swapped rows would still compile.
constexpr easeCallback typeToCallback[] = {Linear,
                                           PowerIn<2>,
                                           PowerOut<2>,
                                           inOut<PowerIn<2>, PowerOut<2>>,
                                           outIn<PowerIn<2>, PowerOut<2>>,
                                           PowerIn<3>,
                                           PowerOut<3>,
                                           inOut<PowerIn<3>, PowerOut<3>>,
                                           outIn<PowerIn<3>, PowerOut<3>>,
                                           PowerIn<4>,
                                           PowerOut<4>,
                                           inOut<PowerIn<4>, PowerOut<4>>,
                                           outIn<PowerIn<4>, PowerOut<4>>,
                                           PowerIn<5>,
                                           PowerOut<5>,
                                           inOut<PowerIn<5>, PowerOut<5>>,
                                           outIn<PowerIn<5>, PowerOut<5>>,
                                           SineIn,
                                           SineOut,
                                           SineInOut,
                                           outIn<SineIn, SineOut>,
                                           ExpoIn,
                                           ExpoOut,
                                           ExpoInOut,
                                           outIn<ExpoIn, ExpoOut>,
                                           CircIn,
                                           CircOut,
                                           inOut<CircIn, CircOut>,
                                           outIn<CircIn, CircOut>,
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
                                           Spring};
static_assert(std::size(typeToCallback) == int(Type::Spring) + 1);

}  // namespace

easeCallback TypeToFunction(Type type) {
    // A negative number becomes a huge unsigned one, so the single comparison catches it as well.
    const auto index = std::size_t(type);
    return index < std::size(typeToCallback) ? typeToCallback[index] : Linear;
}

}  // namespace game::Ease
