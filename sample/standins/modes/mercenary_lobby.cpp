/*
 * Lists the lobby's pictures by name, made from shared brooches, plates and signs, plus one frame
 * painted here. Several entries form sets in which a glyph or a size stays fixed and the colour
 * tells the members apart.
 */
#include "engine/ui/canvas.h"
#include "sample/standins/artwork.h"

namespace sample {

// The outline fills the canvas to its edges, with no margin. Its corner radius of 10 is less than
// the 12 in the Vec4, so a curve ends within that distance of its corner.
static engine::ui::SpritePicture chosenFrame() {
    return {32, 32, engine::Vec4(12), [] {
                return engine::ui::Canvas(32, 32).outline({0, 0, 32, 32}, 10, 3, palette::gold, palette::gold).done();
            }};
}

// The box and locked-box entries share 72 and 0.4f, so swapping one for the other changes glyph
// and colour but not the shape. The two ybzl cards differ in colour alone, and jbzl-jjdj01 to 05
// run through five colour pairs.
static const Artwork mercenaryLobbyArt{
    {"mercenary/normal", art::brooch(Glyph::Swords, palette::coral, 160)},
    {"mercenary/endless", art::brooch(Glyph::Cycle, palette::violet, 160)},
    {"mercenary/pair", art::brooch(Glyph::Person, palette::teal, 160)},
    {"mercenary/difficulty", art::brooch(Glyph::Skull, palette::plum, 120)},
    {"mercenary/vanguard", art::brooch(Glyph::Sword, palette::coral)},
    {"mercenary/logistics", art::brooch(Glyph::Shield, palette::blue)},
    {"mercenary/won", art::brooch(Glyph::Crown, palette::leaf)},
    {"mercenary/lost", art::brooch(Glyph::Skull, art::ash)},
    {"mercenary/box", art::brooch(Glyph::Star, palette::orange, 72, 0.4f)},
    {"mercenary/locked-box", art::brooch(Glyph::Lock, art::ash, 72, 0.4f)},
    {"mercenary/free", art::brooch(Glyph::Flag, palette::teal)},
    {"mercenary/level", art::plate(art::dusk, art::rim)},
    {"mercenary/raise", art::sign(Glyph::Up, palette::lime)},
    {"mercenary/chosen", chosenFrame()},
    {"ybzl-wl-yz2", art::brooch(Glyph::Card, art::ash)},
    {"ybzl-wl-yz3", art::brooch(Glyph::Card, palette::gold)},
    {"anniu-xz1", art::plate(palette::blue, palette::sky)},
    {"anniu-xz2", art::plate(palette::orange, palette::gold)},
    {"qiyue-kuang", art::plate(art::dusk, palette::teal)},
    {"jbzl-jjdjd5", art::plate(art::dusk, art::slate)},
    {"jbzl-jjdj01", art::plate(palette::steel, palette::white)},
    {"jbzl-jjdj02", art::plate(palette::leaf, palette::lime)},
    {"jbzl-jjdj03", art::plate(palette::blue, palette::sky)},
    {"jbzl-jjdj04", art::plate(palette::plum, palette::pink)},
    {"jbzl-jjdj05", art::plate(palette::orange, palette::gold)},
};

}  // namespace sample
