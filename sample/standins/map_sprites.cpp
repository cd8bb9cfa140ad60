#include "sample/standins/map_sprites.h"

#include "engine/base/log.h"
#include "engine/ui/canvas.h"
#include "sample/standins/glyphs.h"
#include "sample/standins/palette.h"

namespace sample {

namespace map_art {

using namespace palette;
using engine::Color;
using engine::Vec2;
using engine::Vec4;
using engine::ui::Canvas;
using engine::ui::SpritePicture;

Color lighter(Color color, float share = 0.35f) { return Canvas::mix(color, white, share); }
Color darker(Color color, float share = 0.35f) { return Canvas::mix(color, ink, share); }

auto disc(Vec2 middle, float radius) {
    return [=](Vec2 p) { return glm::length(p - middle) - radius; };
}

auto sign(Glyph glyph, Vec2 middle, float radius) {
    return [=](Vec2 p) {
        const Vec2 q = (p - middle) / radius;
        return glm::dot(q, q) > 2 ? radius : distanceTo(glyph, q) * radius;
    };
}

SpritePicture point(Color color, Glyph glyph, bool chosen = false) {
    return {68, 68, Vec4(0), [=] {
                constexpr Vec2 middle(34);
                const Color rim = chosen ? white : darker(color, 0.7f);
                return Canvas(68, 68)
                    .shape(disc(middle, chosen ? 33 : 28), rim, rim)
                    .shape(disc(middle, chosen ? 28 : 25), lighter(color), darker(color, 0.15f))
                    .shape(sign(glyph, middle, 16), white, cream)
                    .done();
            }};
}

SpritePicture card(int width, int height, Color ground, Color rim, float corner = 0) {
    return {width, height, Vec4(corner), [=] {
                const engine::Rect all{0, 0, float(width), float(height)};
                return Canvas(width, height)
                    .box(all, 12, lighter(ground, 0.08f), ground)
                    .outline(all, 12, 2.5f, rim, rim)
                    .done();
            }};
}

SpritePicture icon(Color color, Glyph glyph) {
    return {48, 48, Vec4(0), [=] {
                const auto shape = sign(glyph, Vec2(24), 20);
                return Canvas(48, 48)
                    .shape([=](Vec2 p) { return shape(p) - 2.5f; }, ink, ink)
                    .shape(shape, lighter(color), color)
                    .done();
            }};
}

SpritePicture ring(Color color) {
    return {128, 128, Vec4(0), [=] {
                const auto shape = [](Vec2 p) { return std::abs(glm::length(p - Vec2(64)) - 50) - 4; };
                return Canvas(128, 128).shape(shape, lighter(color), color, 8).done();
            }};
}

// Its tip is the upper left corner.
SpritePicture pointer() {
    return {72, 72, Vec4(0), [] {
                const auto shape = [](Vec2 p) {
                    const float head = std::max({6 - p.x, 6 - p.y, (p.x + p.y - 58) * 0.707f});
                    const float shaft =
                        std::max({std::abs(p.x - p.y) * 0.707f - 10, 50 - p.x - p.y, (p.x + p.y - 116) * 0.707f});
                    return std::min(head, shaft);
                };
                return Canvas(72, 72)
                    .shape([=](Vec2 p) { return shape(p) - 4; }, ink, ink)
                    .shape(shape, cream, orange)
                    .done();
            }};
}

SpritePicture chest() {
    return {48, 48, Vec4(0), [] {
                return Canvas(48, 48)
                    .box({3, 8, 42, 34}, 8, ink, ink)
                    .box({5, 10, 38, 30}, 6, clay, wood)
                    .box({5, 21, 38, 3}, 0, ink, ink)
                    .box({19, 17, 10, 12}, 3, cream, gold)
                    .done();
            }};
}

std::map<std::string, SpritePicture, std::less<>> makeAll() {
    constexpr Color dusk = rgb(0x3f3a5c), chosen = rgb(0x6b4f3a), boss = rgb(0x5c3547);
    std::map<std::string, SpritePicture, std::less<>> all = {
        {"mx-dqwz01", point(orange, Glyph::Swords)},
        {"mx-dqwz02", point(orange, Glyph::Swords, true)},
        {"mx-dqwz03", point(blue, Glyph::Question)},
        {"mx-dqwz04", point(coral, Glyph::Skull)},
        {"mx-suosl2", point(coral, Glyph::Swords, true)},
        {"mx-suosl3", point(coral, Glyph::Swords)},
        {"mx-gqd01", card(400, 84, dusk, slate)},
        {"mx-gqd02", card(400, 84, chosen, gold)},
        {"mx-gqd03", card(400, 84, boss, coral)},
        {"mx-gqd04", card(400, 84, darker(coral, 0.5f), gold)},
        {"mxnew-xz1", card(48, 48, dusk, slate, 16)},
        {"mxnew-xz2", card(48, 48, chosen, gold, 16)},
        {"xsydrw-txk1", card(72, 72, darker(coral), coral)},
        {"xsydrw-txk2", card(56, 56, darker(gold), gold)},
        {"icon-jiabuff", icon(lime, Glyph::Up)},
        {"icon-baoxiang", chest()},
        {"icon-shuiguo", icon(pink, Glyph::Drop)},
        {"map/flag", icon(coral, Glyph::Flag)},
        {"map/fight", icon(gold, Glyph::Swords)},
        {"map/talk", icon(cream, Glyph::Chat)},
        {"map/traveller", icon(steel, Glyph::Person)},
        {"ydjt2", pointer()},
        {"map/ring", ring(white)},
    };
    const Color qualities[] = {steel, lime, blue, violet, orange, coral};
    for (int quality = 0; quality < 6; ++quality)
        all[engine::join("wg-xgk", quality)] = card(56, 56, darker(qualities[quality], 0.6f), qualities[quality]);
    for (const auto& [mode, color] : {std::pair("pt", leaf), std::pair("jy", violet), std::pair("sl", coral)}) {
        all[engine::join("mx-tg", mode, "01")] = point(color, Glyph::Star);
        all[engine::join("mx-tg", mode, "02")] = point(color, Glyph::Star, true);
        all[engine::join("mx-suo", mode)] = point(Canvas::mix(slate, color, 0.15f), Glyph::Lock);
        all[engine::join("mx-an", mode, "01")] = card(128, 54, dusk, slate);
        all[engine::join("mx-an", mode, "02")] = card(128, 54, darker(color, 0.2f), cream);
        all[engine::join("map/glow-", mode)] = ring(color);
    }
    return all;
}

}  // namespace map_art

std::optional<engine::ui::SpritePicture> mapSprite(std::string_view name) {
    static const auto all = map_art::makeAll();
    const auto found = all.find(name);
    return found == all.end() ? std::nullopt : std::optional(found->second);
}

}  // namespace sample
