/*
 * Sculpts plants, buildings, props, hills and sky from rods, balls, boxes and turned profiles, all
 * added to the sculptor that the caller passes in. Pieces are laid out around the thing's own foot
 * and then moved by `at`, which therefore stands on the left of each product. The last paint stays
 * in force for the pieces that follow, so the order of calls decides the colours. The grove
 * scatters some of the things defined above it, while hills and sky are laid around the origin.
 */
#include "sample/standins/scenery.h"

#include "engine/base/random.h"
#include "sample/standins/palette.h"

namespace sample::scenery {

using namespace palette;

void tree(Sculptor& s, const Mat4& at, Color leaves) {
    s.paint(bark).rod(0.11f, 0.07f, 0.8f, at, 7);
    s.paint(leaves, 0.3f).ball({0.55f, 0.5f, 0.55f}, at * place({0, 1.15f, 0}), 10);
    s.ball({0.36f, 0.32f, 0.36f}, at * place({0.3f, 0.95f, 0.16f}), 8);
    s.ball({0.34f, 0.32f, 0.34f}, at * place({-0.22f, 1.48f, -0.1f}), 8);
}

void fir(Sculptor& s, const Mat4& at, Color needles) {
    s.paint(bark).rod(0.09f, 0.07f, 0.4f, at, 6);
    s.paint(needles, 0.35f);
    for (int i = 0; i < 3; ++i) {
        // Three cones with bases at 0.32, 0.68 and 1.04. The lowest is 0.7 high and ends at 1.02,
        // well inside the next one, so no trunk shows between them.
        const float wide = 0.52f - 0.13f * float(i);
        s.turned({{0, 0}, {wide, 0}, {wide, 0.03f}, {0, 0.7f - 0.08f * float(i)}},
                 at * place({0, 0.32f + 0.36f * float(i), 0}, {0, 20 * float(i), 0}), 8);
    }
}

void bush(Sculptor& s, const Mat4& at, Color leaves) {
    s.paint(leaves, 0.3f).ball({0.3f, 0.24f, 0.3f}, at * place({0, 0.14f, 0}), 8);
    s.ball({0.2f, 0.17f, 0.2f}, at * place({0.24f, 0.1f, 0.06f}), 7);
}

void rock(Sculptor& s, const Mat4& at, Color color) {
    s.paint(color, 0.3f).box({0.5f, 0.36f, 0.42f}, at * place({0, 0.12f, 0}, {8, 25, 12}), 0.11f);
    s.box({0.26f, 0.2f, 0.24f}, at * place({0.28f, 0.06f, 0.12f}, {0, 50, 6}), 0.06f);
}

void flowers(Sculptor& s, const Mat4& at, Color color) {
    // Steps of 2.4 radians, about 137 degrees, with a radius growing by 0.07 make a spiral from
    // the middle out to 0.28, so the flowers spread without lining up.
    for (int i = 0; i < 5; ++i) {
        const Vec3 where(std::sin(float(i) * 2.4f) * 0.07f * float(i), 0.05f,
                         std::cos(float(i) * 2.4f) * 0.07f * float(i));
        s.paint(color, 0).ball({0.04f, 0.028f, 0.04f}, at * place(where + Vec3(0, 0.03f, 0)), 5);
    }
}

void lamp(Sculptor& s, const Mat4& at) {
    s.paint(ink).rod(0.05f, 0.03f, 1.25f, at, 6);
    s.paint(gold, 0).ball({0.11f, 0.13f, 0.11f}, at * place({0, 1.35f, 0}), 8);
    s.paint(ink).turned({{0.15f, 0}, {0, 0.12f}}, at * place({0, 1.45f, 0}), 6);
}

void flag(Sculptor& s, const Mat4& at, Color color) {
    s.paint(wood).rod(0.03f, 0.025f, 1.5f, at, 5);
    s.paint(color, 0.15f)
        .plate({{0, 0}, {0.62f, 0.1f}, {0.44f, 0.24f}, {0.62f, 0.42f}, {0, 0.48f}}, 0.02f,
               at * place({0.02f, 0.98f, 0}));
    s.paint(gold, 0).ball({0.05f, 0.05f, 0.05f}, at * place({0, 1.52f, 0}), 6);
}

void barrel(Sculptor& s, const Mat4& at) {
    s.paint(wood).turned({{0, 0}, {0.15f, 0}, {0.19f, 0.2f}, {0.15f, 0.4f}, {0.15f, 0.4f}, {0, 0.4f}}, at, 9);
    s.paint(slate, 0).turned({{0.176f, 0.1f}, {0.186f, 0.1f}, {0.19f, 0.14f}, {0.18f, 0.14f}}, at, 9);
}

void fence(Sculptor& s, const Mat4& at, float length) {
    // At least two posts, so the division below never meets zero. A length of 3 gives int(4.28) +
    // 1 = 5 posts, 0.75 apart, with one at each end.
    const int posts = std::max(2, int(length / 0.7f) + 1);
    const float step = length / float(posts - 1);
    s.paint(wood);
    for (int i = 0; i < posts; ++i) s.box({0.09f, 0.5f, 0.09f}, at * place({step * float(i), 0.25f, 0}), 0.02f);
    for (const float y : {0.18f, 0.37f}) s.box({length, 0.07f, 0.045f}, at * place({length / 2, y, 0}), 0.015f);
}

void house(Sculptor& s, const Mat4& at, Vec3 size, Color walls, Color roof) {
    const float w = size.x, h = size.y, d = size.z, ridge = d * 0.48f;
    s.paint(stone).box({w + 0.12f, 0.3f, d + 0.12f}, at * place({0, 0.1f, 0}), 0.05f);
    s.paint(walls, 0.22f).box({w, h, d}, at * place({0, h / 2, 0}), 0.03f);
    // Gables toward -x and +x; two slopes with a ridge along x.
    s.plate({{-d / 2, 0}, {d / 2, 0}, {0, ridge}}, w * 0.96f, at * place({0, h, 0}, {0, 90, 0}));
    // The roof's length from eaves to ridge and its tilt: a house 4 deep has a ridge 1.92 high, so
    // the slope is 2.77 long at 43.8 degrees.
    const float slope = std::sqrt(ridge * ridge + d * d / 4), angle = glm::degrees(std::atan2(ridge, d / 2));
    s.paint(roof, 0.25f);
    for (const float side : {-1.f, 1.f})
        s.box({w + 0.4f, 0.12f, slope + 0.3f},
              at * place({0, h + ridge / 2 + 0.03f, side * d / 4}, {side * angle, 0, 0}), 0.035f);
    s.box({w + 0.44f, 0.14f, 0.2f}, at * place({0, h + ridge + 0.06f, 0}), 0.05f);
    // Beams, door and windows.
    const float front = -w / 2 - 0.02f;
    s.paint(wood);
    for (const float z : {-d / 2 + 0.05f, d / 2 - 0.05f}) s.box({0.1f, h, 0.12f}, at * place({front, h / 2, z}), 0.02f);
    s.box({0.1f, 0.1f, d}, at * place({front, h - 0.02f, 0}), 0.02f);
    // Half the door's width: 0.32, or less on a house under 2 deep.
    const float door = std::min(0.32f, d * 0.16f);
    s.paint(bark).box({0.08f, 0.85f, door * 2}, at * place({front, 0.5f, 0}), 0.03f);
    s.paint(gold, 0).ball({0.03f, 0.03f, 0.03f}, at * place({front - 0.05f, 0.5f, door * 0.6f}), 5);
    // A house up to 2 high gets its windows at 0.58 of the height; taller ones start at 0.85 and
    // add a row every 1.05. Height 3 gives rows at 0.85 and 1.9, as 2.95 is beyond the limit of
    // 2.75.
    for (const float z : {-d * 0.32f, d * 0.32f})
        for (float y = h > 2 ? 0.85f : h * 0.58f; y < h - 0.25f; y += 1.05f) {
            s.paint(wood).box({0.06f, 0.46f, 0.42f}, at * place({front, y, z}), 0.02f);
            s.paint(gold, 0).box({0.07f, 0.34f, 0.3f}, at * place({front - 0.01f, y, z}), 0.01f);
        }
    s.paint(stone).box({0.24f, 0.7f, 0.24f}, at * place({w * 0.25f, h + ridge + 0.05f, d * 0.2f}), 0.03f);
}

void tower(Sculptor& s, const Mat4& at, float radius, float height, Color walls, Color roof) {
    const float r = radius, h = height;
    s.paint(walls, 0.28f)
        .turned({{r * 1.12f, 0},
                 {r, h * 0.12f},
                 {r * 0.92f, h * 0.84f},
                 {r * 1.1f, h * 0.9f},
                 {r * 1.1f, h},
                 {r * 1.1f, h},
                 {0, h}},
                at, 14);
    s.paint(roof, 0.3f)
        .turned({{0, h - 0.02f}, {r * 1.34f, h}, {r * 1.3f, h + 0.06f}, {r * 0.6f, h + r * 1.1f}, {0, h + r * 2.3f}},
                at, 14);
    s.paint(gold, 0).ball({r * 0.1f, r * 0.14f, r * 0.1f}, at * place({0, h + r * 2.35f, 0}), 6);
    s.paint(ink, 0);
    // The middle window faces -x, the others 35 degrees to each side of it. The wall has narrowed
    // to about 0.938 of the radius at this height, so 0.945 puts them just on its surface.
    for (const float turn : {-125.f, -90.f, -55.f})
        s.box({0.16f, 0.36f, 0.06f}, at * place({0, 0, 0}, {0, turn, 0}) * place({0, h * 0.68f, r * 0.945f}), 0.02f);
}

void stall(Sculptor& s, const Mat4& at, Color cloth) {
    s.paint(wood).box({0.7f, 0.5f, 1.5f}, at * place({0, 0.25f, 0}), 0.03f);
    // The posts toward -x are shorter, since the cloth slopes down to that side by 20 degrees.
    for (const float x : {-0.42f, 0.42f})
        for (const float z : {-0.74f, 0.74f}) s.rod(0.04f, 0.04f, x < 0 ? 1.3f : 1.65f, at * place({x, 0, z}), 5);
    for (int i = 0; i < 6; ++i)
        s.paint(i % 2 ? cream : cloth, 0.1f)
            .box({1.25f, 0.06f, 0.29f}, at * place({-0.04f, 1.5f, -0.72f + 0.288f * float(i)}, {0, 0, 20}), 0.02f);
    const Color fruit[] = {coral, gold, lime};
    for (int i = 0; i < 9; ++i)
        s.paint(fruit[i / 3], 0)
            .ball({0.08f, 0.08f, 0.08f},
                  at * place({-0.14f + 0.13f * float(i % 3), 0.56f, -0.5f + 0.5f * float(i / 3)}), 6);
}

void grove(Sculptor& s, float inner, float outer, int count, std::uint32_t seed, std::vector<Color> leaves) {
    engine::Random chance;
    chance.seed(seed);
    for (int i = 0; i < count; ++i) {
        // The square root favours the outer part, where the ring has more room: a draw of 0.25
        // lands halfway. The order of the draws matters too: one more or a swap changes what
        // follows for the same seed.
        const float turn = chance.range(0.f, 360.f), far = inner + (outer - inner) * std::sqrt(chance.range(0.f, 1.f));
        const float size = chance.range(0.8f, 1.5f);
        const Mat4 at = place({0, 0, 0}, {0, turn, 0}) * place({0, 0, far}, {0, turn * 7, 0}, Vec3(size));
        // An index below the size, so leaves must hold at least one colour.
        const Color color = leaves[std::size_t(chance.range(0, int(leaves.size())))];
        switch (chance.range(0, 6)) {
            case 0: bush(s, at, color); break;
            case 1: rock(s, at, stone); break;
            case 2:
            case 3: fir(s, at, color); break;
            default: tree(s, at, color);
        }
    }
}

void hills(Sculptor& s, float reach, Color near, Color far) {
    s.paint(near, 0.1f);
    for (int i = 0; i < 14; ++i) {
        // Fourteen steps of 25.7 degrees close the circle at 359.8. Odd hills stand nearer, at
        // 1.15 of the reach, even ones behind them at 1.5 in the far colour.
        const float turn = float(i) * 25.7f, size = reach * (0.32f + 0.12f * std::sin(float(i) * 2.1f));
        s.paint(i % 2 ? near : far, 0.12f)
            .ball({size * 1.25f, size * 0.5f, size},
                  place({0, 0, 0}, {0, turn, 0}) * place({0, -0.3f, reach * (i % 2 ? 1.15f : 1.5f)}), 12);
    }
}

void skyDome(Sculptor& s, float radius, Color horizon, Color top) {
    const Color middle{(horizon.r + top.r) / 2, (horizon.g + top.g) / 2, (horizon.b + top.b) / 2};
    // Each band begins with the radius, height and colour at which the one before it ended, so
    // they join without a step; the last closes to a radius of 0.01.
    s.band({radius, -radius * 0.2f}, {radius, radius * 0.03f}, horizon, horizon, Mat4(1), 20);
    s.band({radius, radius * 0.03f}, {radius * 0.92f, radius * 0.28f}, horizon, middle, Mat4(1), 20);
    s.band({radius * 0.92f, radius * 0.28f}, {0.01f, radius * 0.95f}, middle, top, Mat4(1), 20);
    s.paint(white, 0.1f);
    for (int i = 0; i < 9; ++i) {
        const Mat4 at = place({0, 0, 0}, {0, float(i) * 41, 0}) *
                        place({0, radius * (0.2f + 0.05f * float(i % 3)), radius * 0.86f});
        const float size = radius * (0.035f + 0.012f * float(i % 2));
        for (const float x : {-1.1f, 0.f, 1.2f})
            s.ball({size * 1.3f, size * (x == 0 ? 0.75f : 0.5f), size * 0.5f}, at * place({x * size, 0, 0}), 8);
    }
}

}  // namespace sample::scenery
