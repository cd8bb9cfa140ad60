/*
 * Lists pictures by name in two tables, one for community entries and one for the team dungeon,
 * and paints the latter's member frames.
 */
#include "engine/ui/canvas.h"
#include "sample/standins/artwork.h"

namespace sample {

static const Artwork communityArt{
    {"community/ways", art::brooch(Glyph::Flag, palette::teal, 96)},
    {"community/guide", art::brooch(Glyph::Info, palette::sky, 96)},
    {"community/formations", art::brooch(Glyph::Swords, palette::coral, 96)},
    {"community/quiz", art::brooch(Glyph::Question, palette::violet, 96)},
    {"community/tier", art::brooch(Glyph::Star, palette::gold)},
};

// Paints at once and returns the finished texture, so the table wraps its calls in lambdas; these
// supply the colour and delay the work.
static engine::Texture memberFrame(engine::Color color) {
    return engine::ui::Canvas(64, 64).outline({2, 2, 60, 60}, 12, 4, color, color).done();
}

static const Artwork teamDungeonArt{
    {"tdfb-kp1", art::plate(palette::bark, palette::gold)},
    {"tdfb-kp2", art::plate(art::dusk, art::rim)},
    {"tdfb-scd1-1", {64, 64, engine::Vec4(0), [] { return memberFrame(art::rim); }}},
    {"tdfb-scd2-2", {64, 64, engine::Vec4(0), [] { return memberFrame(palette::gold); }}},
};

}  // namespace sample
