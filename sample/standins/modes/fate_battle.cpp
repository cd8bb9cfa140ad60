/*
 * Names the pictures of this mode and builds them from shared plates, brooches and signs, with no
 * painting code of its own.
 */
#include "sample/standins/artwork.h"

namespace sample {

// Two brooches use ash where the others have a livelier palette colour.
static const Artwork fateBattleArt{
    {"tmz-cz01", art::brooch(Glyph::Lock, art::ash)},         {"tmz-cz02", art::brooch(Glyph::Shield, palette::teal)},
    {"tmz-cz03", art::brooch(Glyph::Skull, palette::coral)},  {"tmz-cz04", art::brooch(Glyph::Cycle, art::ash)},
    {"tmz-czd01", art::plate(art::slate, art::rim)},          {"tmz-czd02", art::plate(palette::pine, palette::sky)},
    {"tmz-czd03", art::plate(palette::bark, palette::coral)}, {"tmz-xj", art::sign(Glyph::Star, palette::gold)},
    {"tmz-tmnl", art::sign(Glyph::Drop, palette::sky)},
};

}  // namespace sample
