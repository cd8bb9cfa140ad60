/*
 * Lists kingdom pictures by name, built from shared plates, signs and brooches. Differences
 * between related entries are carried by glyph and colour, while the numbers passed along are kept
 * equal within a group.
 */
#include "sample/standins/artwork.h"

namespace sample {

// Colours without a palette name are given through engine::rgb; wg-zd2 and ybpj-an2 repeat the
// same pair, so a change to one look means editing both. The four wgkj signs share 64, and the
// kingdom entries from taxes to stronghold share 112, which keeps them uniform when shown side by
// side. The emblem alone passes a fourth argument here.
static const Artwork kingdomArt{
    {"wg-zd1", art::plate(art::slate, art::rim)},
    {"wg-zd2", art::plate(engine::rgb(0x5d5480), palette::gold)},
    {"wg-zd3", art::plate(engine::rgb(0x35606c), palette::teal)},
    {"wg-zwd1", art::plate(art::dusk, palette::gold)},
    {"wg-zwd2", art::plate(art::dusk, engine::rgb(0xc77fd9))},
    {"wg-zwd3", art::plate(art::dusk, palette::sky)},
    {"ybzl-sdd", art::plate(art::slate, art::rim)},
    {"ybzl-sdd2", art::plate(art::dusk, art::slate)},
    {"ybpj-an1", art::plate(art::dusk, art::rim)},
    {"ybpj-an2", art::plate(engine::rgb(0x5d5480), palette::gold)},
    {"wgkj-kzd", art::plate(palette::bark, palette::gold)},
    {"wgkj-dzd", art::plate(palette::pine, palette::sky)},
    {"wgkj-hp", art::sign(Glyph::Heart, palette::coral, 64)},
    {"wgkj-attack", art::sign(Glyph::Sword, palette::gold, 64)},
    {"wgkj-armour", art::sign(Glyph::Shield, palette::sky, 64)},
    {"wgkj-ward", art::sign(Glyph::Swirl, palette::teal, 64)},
    {"kingdom/emblem", art::brooch(Glyph::Crown, palette::coral, 96, 0.5f)},
    {"kingdom/sort", art::sign(Glyph::Up, palette::gold, 20)},
    {"kingdom/taxes", art::brooch(Glyph::Sun, palette::bark, 112)},
    {"kingdom/tasks", art::brooch(Glyph::Hand, palette::pine, 112)},
    {"kingdom/map", art::brooch(Glyph::Flag, palette::teal, 112)},
    {"kingdom/war", art::brooch(Glyph::Swords, palette::coral, 112)},
    {"kingdom/technology", art::brooch(Glyph::Bolt, palette::sky, 112)},
    {"kingdom/market", art::brooch(Glyph::Star, engine::rgb(0x8a66b8), 112)},
    {"kingdom/stronghold", art::brooch(Glyph::Shield, art::slate, 112)},
};

}  // namespace sample
