// The land behind the opening story. It repeats, and takes its colour from the layout.
#include <cmath>
#include <numbers>

#include "engine/ui/canvas.h"
#include "sample/standins/artwork.h"

namespace sample {

namespace {

// Both the picture's width and the period of the ridge; they must stay equal for the land to
// repeat.
constexpr float hillsWide = 320;

float ridge(float x) {
    const float turn = 2 * std::numbers::pi_v<float> * x / hillsWide;
    // The waves turn 1, 2 and 5 whole times across the width, so both ends meet at one height. The
    // result stays between 26 and 78.
    return 52 - 16 * std::sin(turn) - 7 * std::sin(2 * turn + 1) - 3 * std::sin(5 * turn);
}

float woods(engine::Vec2 p) {
    float nearest = ridge(p.x) - p.y;
    for (const float foot : {34.f, 47.f, 62.f, 141.f, 190.f, 203.f, 268.f, 284.f}) {
        // Tips stand 11 to 29 above the ridge; below counts downwards from the tip.
        const float height = 20 + 9 * std::sin(foot), below = p.y - (ridge(foot) - height);
        // Each tree widens by 0.3 per unit and ends 3 under the ridge at its foot.
        nearest = std::min(nearest, std::max(std::abs(p.x - foot) - below * 0.3f, below - height - 3));
    }
    return nearest;
}

engine::ui::SpritePicture land(float (*shape)(engine::Vec2)) {
    return {int(hillsWide), 110, engine::Vec4(0), [shape] {
                return engine::ui::Canvas(int(hillsWide), 110).shape(shape, palette::white, palette::white).done();
            }};
}

}  // namespace

static const Artwork storyArt{{"story/hills", land([](engine::Vec2 p) { return ridge(p.x) - p.y; })},
                              {"story/woods", land(woods)}};

}  // namespace sample
