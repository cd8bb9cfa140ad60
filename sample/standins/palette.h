// The colours of all stand-in content: few, warm and soft, so that everything made from them fits together.
#pragma once
#include "engine/base/math.h"

namespace sample::palette {
using engine::rgb;

inline constexpr auto ink = rgb(0x33304a), cream = rgb(0xfff3dc), white = rgb(0xfdfbf7);
inline constexpr auto coral = rgb(0xe86a56), orange = rgb(0xf29a4b), gold = rgb(0xf6c453), lime = rgb(0xa8d36b);
inline constexpr auto grass = rgb(0x86c66c), leaf = rgb(0x4fa46a), pine = rgb(0x2f7a63), teal = rgb(0x38a3a5);
inline constexpr auto sky = rgb(0x9cd8f0), blue = rgb(0x4f86d9), violet = rgb(0x7f6bd0), plum = rgb(0x9a5aa8);
inline constexpr auto pink = rgb(0xf29bb2), sand = rgb(0xead2a4), clay = rgb(0xc98f62), wood = rgb(0x9c6b4a);
inline constexpr auto bark = rgb(0x6b4a3d), stone = rgb(0xbdb8c4), slate = rgb(0x77748f), steel = rgb(0xc9d3e0);
inline constexpr auto skin = rgb(0xffd6b0), tan = rgb(0xdca07a), brown = rgb(0xa86f50);

}  // namespace sample::palette
