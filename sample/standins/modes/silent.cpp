#include "sample/standins/artwork.h"

namespace sample {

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
    {"silent/chest", art::brooch(Glyph::Crown, palette::gold, 84, 0.4f)},
    {"silent/flag", art::sign(Glyph::Flag, palette::gold)},
    {"silent/lock", art::sign(Glyph::Lock, art::ash)},
};

}  // namespace sample
