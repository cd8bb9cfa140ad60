// Things that stand about in scenes. Each is added where `at` says, its foot at the origin.
#pragma once
#include <cstdint>

#include "sample/standins/sculptor.h"

namespace sample::scenery {

void tree(Sculptor& s, const Mat4& at, Color leaves);
void fir(Sculptor& s, const Mat4& at, Color needles);
void bush(Sculptor& s, const Mat4& at, Color leaves);
void rock(Sculptor& s, const Mat4& at, Color color);
void flowers(Sculptor& s, const Mat4& at, Color color);
void lamp(Sculptor& s, const Mat4& at);
void flag(Sculptor& s, const Mat4& at, Color color);
void barrel(Sculptor& s, const Mat4& at);
void fence(Sculptor& s, const Mat4& at, float length);  // along x
// Half-timbered, the door toward -x.
void house(Sculptor& s, const Mat4& at, Vec3 size, Color walls, Color roof);
void tower(Sculptor& s, const Mat4& at, float radius, float height, Color walls, Color roof);
void stall(Sculptor& s, const Mat4& at, Color cloth);

// Trees, bushes and rocks spread over a ring around the origin; the same for the same seed.
void grove(Sculptor& s, float inner, float outer, int count, std::uint32_t seed, std::vector<Color> leaves);
// Hills and sky that close a scene off. `reach`: where the hills begin.
void hills(Sculptor& s, float reach, Color near, Color far);
void skyDome(Sculptor& s, float radius, Color horizon, Color top);

}  // namespace sample::scenery
