#include "sample/standins/gear_sprites.h"

#include "engine/ui/canvas.h"
#include "engine/ui/paint.h"
#include "sample/standins/glyphs.h"

namespace sample {
namespace gear_art {

using engine::Color;
using engine::rgb;
using engine::Vec2;

ui::SpritePicture badge(Glyph sign, float corners, Color top, Color bottom, Color ink) {
    return {64, 64, engine::Vec4(0), [=] {
                return ui::Canvas(64, 64)
                    .box({0, 0, 64, 64}, corners, rgb(0x1d1a2c), rgb(0x1d1a2c))
                    .box({3, 3, 58, 58}, corners - 3, top, bottom)
                    .shape([=](Vec2 p) { return distanceTo(sign, (p - Vec2(32)) / 20.0f) * 20; }, ink, ink)
                    .done();
            }};
}

ui::SpritePicture slotTab(int slot, bool chosen) {
    constexpr Glyph signs[] = {Glyph::Sword, Glyph::Shield, Glyph::Crown, Glyph::Wind, Glyph::Sun, Glyph::Moon};
    const Glyph sign = signs[std::clamp(slot, 1, 6) - 1];
    return chosen ? badge(sign, 14, rgb(0xffe1ab), rgb(0xf0a93a), rgb(0x4a2f1d))
                  : badge(sign, 14, rgb(0x776fa5), rgb(0x565080), rgb(0xfff3dc));
}

ui::SpritePicture suit(int kind) {
    constexpr Glyph signs[] = {Glyph::Star,  Glyph::Flame, Glyph::Shield, Glyph::Bolt,
                               Glyph::Heart, Glyph::Drop,  Glyph::Eye,    Glyph::Frost};
    return badge(signs[std::size_t(kind) % std::size(signs)], 32, rgb(0xa98be8), rgb(0x5f45a8), rgb(0xfff3dc));
}

}  // namespace gear_art

std::optional<ui::SpritePicture> gearSprite(std::string_view name) {
    constexpr std::string_view tab = "bwxz-0";
    if (name.starts_with(tab)) return gear_art::slotTab(name.back() - '0', name.size() > tab.size() + 1);
    if (name.starts_with("fs-")) return gear_art::suit(name.back() - '0');
    if (name.starts_with("wg-zd")) return ui::standIn(name.ends_with('2') ? "jb-xzd1" : "jb-xzd2");
    return std::nullopt;
}

}  // namespace sample
