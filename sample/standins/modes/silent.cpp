/*
 * Lists this mode's pictures by name, built from shared brooches, plates and signs without
 * painting code of its own.
 */
#include "sample/standins/artwork.h"

namespace sample {

// The eight numbered wj-gq brooches rely on the default measures, so they match in size, whereas
// the item signs all state 64. The two wj-gq-d plates pass one colour twice, which leaves their
// rim no different from their face. The wjcq-an pair uses slate with rim and dusk with gold, a
// pairing repeated in other modes' tables.
static const Artwork silentArt{
    {"wj-gq-01", art::brooch(Glyph::Swirl, art::slate)},
    {"wj-gq-02", art::brooch(Glyph::Flag, palette::teal)},
    {"wj-gq-03", art::brooch(Glyph::Flame, palette::orange)},
    {"wj-gq-04", art::brooch(Glyph::Star, palette::gold)},
    {"wj-gq-05", art::brooch(Glyph::Question, palette::sky)},
    {"wj-gq-06", art::brooch(Glyph::Paw, palette::bark)},
    {"wj-gq-07", art::brooch(Glyph::Swords, palette::violet)},
    {"wj-gq-08", art::brooch(Glyph::Skull, palette::coral)},
    {"wj-gq-d3", art::plate(art::slate, art::slate)},
    {"wj-gq-d4", art::plate(palette::gold, palette::gold)},
    {"wjcq-an01", art::plate(art::slate, art::rim)},
    {"wjcq-an02", art::plate(art::dusk, palette::gold)},
    {"item-1531", art::sign(Glyph::Heart, palette::pink, 64)},
    {"item-1532", art::sign(Glyph::Note, palette::gold, 64)},
    {"item-1533", art::sign(Glyph::Flag, palette::lime, 64)},
    {"item-1534", art::sign(Glyph::Moon, palette::sky, 64)},
    {"item-1535", art::sign(Glyph::Flame, palette::orange, 64)},
    {"item-1536", art::sign(Glyph::Wind, palette::steel, 64)},
    {"silent/away", art::brooch(Glyph::Hourglass, palette::teal, 128)},
    {"silent/chest", art::brooch(Glyph::Crown, palette::gold, 84, 0.4f)},
    {"silent/flag", art::sign(Glyph::Flag, palette::gold)},
    {"silent/lock", art::sign(Glyph::Lock, art::ash)},
};

}  // namespace sample
