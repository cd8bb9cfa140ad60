/*
 * Lists this mode's pictures by name, built wholly from shared brooches and plates.
 */
#include "sample/standins/artwork.h"

namespace sample {

// The five qws-dw brooches share 150 and 0.6f, so they differ in glyph and colour alone. The dlddw
// plates must match those in contests.cpp.
static const Artwork funGameArt{
    {"qws-dw1", art::brooch(Glyph::Shield, palette::clay, 150, 0.6f)},
    {"qws-dw2", art::brooch(Glyph::Sword, palette::stone, 150, 0.6f)},
    {"qws-dw3", art::brooch(Glyph::Swords, palette::gold, 150, 0.6f)},
    {"qws-dw4", art::brooch(Glyph::Star, palette::blue, 150, 0.6f)},
    {"qws-dw5", art::brooch(Glyph::Crown, palette::plum, 150, 0.6f)},
    {"qws-fight", art::brooch(Glyph::Swords, palette::coral, 150)},
    {"dlddw-d1", art::plate(art::slate, art::rim)},
    {"dlddw-d2", art::plate(art::dusk, palette::gold)},
    {"ybzl-jnztd1", art::plate(palette::blue, palette::sky)},
    {"ybzl-jnztd2", art::plate(palette::wood, palette::orange)},
};

}  // namespace sample
