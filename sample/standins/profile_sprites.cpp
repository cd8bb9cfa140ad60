/*
 * Draws avatar frames and city pictures from small tables of names, colours and signs. A lookup by
 * name finds the table row and returns the picture's size together with a function that paints it
 * on a canvas; nothing is painted until that function runs. The rows live as long as the program,
 * so these functions can hold references to them.
 */
#include "sample/standins/profile_sprites.h"

#include "engine/ui/canvas.h"
#include "sample/standins/glyphs.h"

namespace sample {
namespace profile_art {

using engine::rgb;
using engine::Vec2;
using engine::ui::Canvas;

struct Look {
    std::string_view name;
    std::uint32_t light, dark;
    Glyph sign;
};
constexpr Look frames[] = {{"txk-01", 0xc99a62, 0x7d5433, Glyph::Person}, {"txk-02", 0x9bdc74, 0x3f8a45, Glyph::Drop},
                           {"txk-03", 0xe9a873, 0x9a5a2c, Glyph::Sword},  {"txk-04", 0xffe9a0, 0xd9962a, Glyph::Crown},
                           {"txk-05", 0xd9b4f6, 0x7a4cb0, Glyph::Star},   {"txk-06", 0x9cc8ff, 0x3a66c0, Glyph::Star},
                           {"txk-07", 0xff9d80, 0xc43c34, Glyph::Flame},  {"txk-08", 0xffffff, 0x7fb8d9, Glyph::Frost},
                           {"txk-09", 0xffc2dc, 0xc9558c, Glyph::Heart}};
constexpr Look seasons[] = {{"1", 0x9fd6f0, 0x5f9a4c, Glyph::Sun},
                            {"2", 0xd9eefc, 0x6f8fbf, Glyph::Frost},
                            {"3", 0xffd98a, 0xb8603a, Glyph::Wind}};

// Scales the point into the glyph's own units and the distance back into pixels: with radius 42, a
// distance of 0.5 becomes 21 pixels. The result holds its own copy of the look.
auto sign(const Look& look, Vec2 middle, float radius) {
    return [=](Vec2 p) { return distanceTo(look.sign, (p - middle) / radius) * radius; };
}

engine::Texture frame(const Look& look) {
    // The badge's radius of 13 puts its edge at 83 + 13 = 96, just at the canvas border.
    constexpr Vec2 badge(83, 83);
    return Canvas(96, 96)
        .outline({2, 2, 92, 92}, 18, 7, rgb(look.light), rgb(look.dark))
        .shape([=](Vec2 p) { return glm::length(p - badge) - 13; }, rgb(look.dark), rgb(look.dark))
        .shape(sign(look, badge, 9), rgb(0xffffff), rgb(look.light))
        .done();
}

engine::Texture emblem(const Look& look) {
    return Canvas(96, 96).shape(sign(look, Vec2(48), 42), rgb(0xffffff), rgb(0xfff3c4)).done();
}

engine::Texture ground(const Look& look) {
    return Canvas(116, 71).box({0, 0, 116, 71}, 7, rgb(look.light), rgb(look.dark)).done();
}

}  // namespace profile_art

std::optional<engine::ui::SpritePicture> profileSprite(std::string_view name) {
    using engine::ui::SpritePicture;
    const engine::Vec4 whole(0);
    for (const auto& look : profile_art::frames)
        if (name == look.name) return SpritePicture{96, 96, whole, [&look] { return profile_art::frame(look); }};
    for (const auto& look : profile_art::seasons) {
        // Names must match as a whole, so "city_back_1" is not taken for "city_1".
        if (name == std::string("city_").append(look.name))
            return SpritePicture{96, 96, whole, [&look] { return profile_art::emblem(look); }};
        if (name == std::string("city_back_").append(look.name))
            return SpritePicture{116, 71, whole, [&look] { return profile_art::ground(look); }};
    }
    return std::nullopt;
}

}  // namespace sample
