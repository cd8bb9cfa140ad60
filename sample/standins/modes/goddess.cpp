#include "sample/standins/artwork.h"

namespace sample {
namespace {

// Its roads are the pieces of eternal.cpp.
const Artwork goddessArt{
    {"nsdx-dk01", art::plate(palette::bark, palette::coral)},
    {"nsdx-dk02", art::plate(palette::pine, palette::sand)},
    {"jlcb-gkk5", art::plate(art::dusk, palette::gold)},
    {"nsdx-rqd", art::brooch(Glyph::Swirl, palette::plum, 150)},
    {"nsdx-nsdx", art::brooch(Glyph::Sun, palette::teal, 150)},
    {"nsdx-tire", art::sign(Glyph::Hourglass, palette::orange)},
    {"nsdx-hp", art::sign(Glyph::Heart, palette::coral)},
    {"nsdx-mob", art::sign(Glyph::Skull, palette::stone)},
    {"nsdx-place", art::sign(Glyph::Flag, palette::lime, 64)},
    {"js-x1", art::plate(palette::lime, palette::lime)},
    {"js-x2", art::plate(palette::coral, palette::coral)},
    {"wj-an01", art::plate(art::slate, art::rim)},
    {"wj-an02", art::plate(art::dusk, palette::gold)},
};

}  // namespace
}  // namespace sample
