#include "sample/standins/gear_sprites.h"

#include "engine/ui/canvas.h"
#include "engine/ui/paint.h"
#include "sample/standins/glyphs.h"
#include "sample/standins/outlines.h"

namespace sample {
namespace gear_art {

using engine::Color;
using engine::rgb;
using engine::Vec2;

using Shape = float (*)(Vec2);

float sword(Vec2 p) { return distanceTo(Glyph::Sword, p); }
float shield(Vec2 p) { return distanceTo(Glyph::Shield, p); }
float helmet(Vec2 p) {
    using namespace outline;
    const float shell = all(std::max(disc(p, {0, -0.05f}, 0.85f), p.y), box(p, {-0.85f, -0.05f, 1.7f, 0.95f}, 0.12f));
    return without(shell, all(box(p, {-0.6f, 0.02f, 1.2f, 0.24f}, 0.05f), box(p, {-0.11f, 0.02f, 0.22f, 1}, 0.05f)));
}
float boot(Vec2 p) {
    return outline::polygon(
        p, {{-0.6f, -0.9f}, {0.1f, -0.9f}, {0.12f, 0.05f}, {0.75f, 0.3f}, {0.85f, 0.85f}, {-0.6f, 0.85f}});
}
float ring(Vec2 p) {
    return outline::all(outline::ring(p, {0, 0.3f}, 0.52f, 0.22f),
                        outline::polygon(p, {{0, -1}, {0.42f, -0.62f}, {0, -0.2f}, {-0.42f, -0.62f}}));
}
float pendant(Vec2 p) {
    return outline::all(std::max(outline::ring(p, {0, -0.75f}, 0.75f, 0.15f), -0.85f - p.y),
                        outline::polygon(p, {{0, -0.15f}, {0.45f, 0.4f}, {0, 0.95f}, {-0.45f, 0.4f}}));
}

ui::SpritePicture badge(std::function<float(Vec2)> sign, float corners, Color top, Color bottom, Color ink) {
    return {64, 64, engine::Vec4(0), [=] {
                return ui::Canvas(64, 64)
                    .box({0, 0, 64, 64}, corners, rgb(0x1d1a2c), rgb(0x1d1a2c))
                    .box({3, 3, 58, 58}, corners - 3, top, bottom)
                    .shape([=](Vec2 p) { return sign((p - Vec2(32)) / 20.0f) * 20; }, ink, ink)
                    .done();
            }};
}

ui::SpritePicture slotTab(int slot, bool chosen) {
    constexpr Shape signs[] = {sword, shield, helmet, boot, ring, pendant};
    const Shape sign = signs[std::clamp(slot, 1, 6) - 1];
    return chosen ? badge(sign, 14, rgb(0xffe1ab), rgb(0xf0a93a), rgb(0x4a2f1d))
                  : badge(sign, 14, rgb(0x776fa5), rgb(0x565080), rgb(0xfff3dc));
}

ui::SpritePicture suit(int kind) {
    constexpr Glyph signs[] = {Glyph::Frost, Glyph::Star,  Glyph::Flame, Glyph::Shield,
                               Glyph::Bolt,  Glyph::Heart, Glyph::Drop,  Glyph::Eye};
    const Glyph sign = signs[std::size_t(kind) % std::size(signs)];
    return badge([sign](Vec2 p) { return distanceTo(sign, p); }, 32, rgb(0xa98be8), rgb(0x5f45a8), rgb(0xfff3dc));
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
