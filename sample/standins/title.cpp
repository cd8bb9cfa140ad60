#include "sample/standins/artwork.h"
#include "sample/standins/outlines.h"

namespace sample {
namespace title_art {

using namespace outline;
using engine::rgb;
using engine::ui::Canvas;

constexpr int width = 620, height = 160;
constexpr float unit = 44, thick = 18, gap = 0.62f;  // half a letter's height; pixels; between letters, in units

struct Letter {
    float width;
    std::vector<std::vector<Vec2>> lines;
};
const Letter letters[] = {
    {1.1f, {{{0, -1}, {1.1f, -1}}, {{0.55f, -1}, {0.55f, 1}}}},
    {1.2f, {{{0, 1}, {0.6f, -1}, {1.2f, 1}}, {{0.3f, 0.35f}, {0.9f, 0.35f}}}},
    {0.95f,
     {{{0, 1}, {0, -1}, {0.6f, -1}, {0.9f, -0.75f}, {0.9f, -0.35f}, {0.6f, -0.05f}, {0, -0.05f}},
      {{0.5f, -0.05f}, {0.95f, 1}}}},
    {1.05f, {{{0, 1}, {0, -1}, {1.05f, 1}, {1.05f, -1}}}},
    {1.6f, {{{0, -1}, {0.4f, 1}, {0.8f, -0.3f}, {1.2f, 1}, {1.6f, -1}}}},
    {0, {{{0, -0.35f}, {0, 1}}}},  // under a crown
    {0.95f,
     {{{0.95f, -0.65f}, {0.65f, -1}, {0.35f, -1}, {0, -0.6f}, {0, 0.6f}, {0.35f, 1}, {0.65f, 1}, {0.95f, 0.65f}}}},
    {1, {{{0, -1}, {0, 1}}, {{0.95f, -1}, {0.1f, 0.1f}}, {{0.35f, -0.15f}, {1, 1}}}}};

// Pixels to the nearest stroke; the line of the letters is a little bent.
float toWord(Vec2 p) {
    const float fromMiddle = (p.x - width / 2.0f) / width;
    const Vec2 at((p.x - 42) / unit, (p.y - 80 - 64 * fromMiddle * fromMiddle) / unit);
    float left = 0, nearest = 9;
    for (const Letter& letter : letters) {
        if (std::abs(at.x - left - letter.width / 2) < letter.width / 2 + gap)
            for (const std::vector<Vec2>& line : letter.lines)
                for (std::size_t i = 1; i < line.size(); ++i)
                    nearest = std::min(nearest, stroke(at - Vec2(left, 0), line[i - 1], line[i], thick / unit));
        if (letter.width == 0)
            nearest = std::min(nearest, distanceTo(Glyph::Crown, (at - Vec2(left, -0.92f)) / 0.42f) * 0.42f);
        left += letter.width + gap;
    }
    return nearest * unit;
}

art::SpritePicture title() {
    return {width, height, engine::Vec4(0), [] {
                const auto grown = [](float by) { return [by](Vec2 p) { return toWord(p) - by; }; };
                const auto shine = [](Vec2 p) { return std::max(toWord(p) + 4, p.y - 72); };
                return Canvas(width, height)
                    .shape(grown(8), rgb(0x5b3a74), rgb(0x3a2350))
                    .shape(grown(3.5f), palette::white, palette::cream)
                    .shape(grown(0), rgb(0xffd768), rgb(0xe8703f))
                    .shape(shine, rgb(0xffffff, 0.45f), rgb(0xffffff, 0.1f), 3)
                    .done();
            }};
}

const Artwork drawn{{"start/title", title()}};

}  // namespace title_art
}  // namespace sample
