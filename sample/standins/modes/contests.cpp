/*
 * Pairs picture names with recipes that paint them in code: plates, signs, brooches and one empty
 * frame. The table is built at static initialisation; bareFrame is handed over as a function and
 * not called here.
 */
#include <cmath>

#include "engine/ui/canvas.h"
#include "sample/standins/artwork.h"

namespace sample {

// So many strokes side by side, like a Roman numeral.
static art::Sign strokes(int count) {
    // The lambda holds its own copy of count, so it stays valid after this call. Results below
    // zero mean the point is inside a stroke.
    return [count](engine::Vec2 point) {
        float nearest = 1;
        // Centres lie 0.56 apart around x = 0: a count of 3 gives -0.56, 0 and 0.56, a count of 2
        // gives -0.28 and 0.28. With a count of 0, nearest stays 1 and no point is inside.
        for (int i = 0; i < count; ++i)
            nearest = std::min(nearest, std::abs(point.x - 0.56f * (float(i) - float(count - 1) / 2)));
        // The larger value wins, so a point must be within 0.16 of a centre and within 0.75 of
        // mid-height.
        return std::max(nearest - 0.16f, std::abs(point.y) - 0.75f);
    };
}

static engine::Texture bareFrame() {
    return engine::ui::Canvas(64, 64).outline({2, 2, 60, 60}, 12, 4, art::rim, art::rim).done();
}

// The two dlddw plates are repeated in fungame.cpp with equal colours; keep them in step.
static const Artwork contestsArt{
    {"zc-jsd", {64, 64, engine::Vec4(0), bareFrame}},
    {"vortal-band1", art::brooch(Glyph::Shield, palette::clay)},
    {"vortal-band2", art::brooch(Glyph::Swords, palette::slate)},
    {"vortal-band3", art::brooch(Glyph::Star, palette::orange)},
    {"vortal-band4", art::brooch(Glyph::Crown, palette::violet)},
    {"vortal/gate", art::brooch(Glyph::Swirl, palette::violet, 160)},
    {"vortal/order", art::sign(Glyph::Up, palette::gold)},
    {"dlddw-d1", art::plate(art::slate, art::rim)},
    {"dlddw-d2", art::plate(art::dusk, palette::gold)},
    {"yhzc-xd1", art::brooch(strokes(1), palette::coral, 48, 0.4f)},
    {"yhzc-xd2", art::brooch(strokes(2), palette::teal, 48, 0.4f)},
    {"yhzc-xd3", art::brooch(strokes(3), palette::violet, 48, 0.4f)},
    {"cqs-jc1", art::brooch(Glyph::Hand, palette::teal)},
    {"cqs-jc2", art::brooch(Glyph::Heart, palette::coral)},
    {"legend/versus", art::brooch(Glyph::Swords, palette::coral, 160)},
    {"legend/life", art::sign(Glyph::Heart, palette::coral, 48)},
    {"legend/lost", art::brooch(Glyph::Skull, art::ash)},
};

}  // namespace sample
