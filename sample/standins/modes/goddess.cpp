#include "engine/ui/canvas.h"
#include "sample/standins/artwork.h"

namespace sample {
namespace {

// From the middle to these sides; y points down. Of one colour, since the pieces overlap.
art::SpritePicture road(std::vector<engine::Vec2> sides) {
    return {60, 60, engine::Vec4(0), [sides] {
                engine::ui::Canvas canvas(60, 60);
                for (const engine::Vec2 side : sides)
                    canvas.line(std::array{engine::Vec2(30), 30.f + side * 40.f}, 18, palette::sand);
                return canvas.done();
            }};
}

const Artwork goddessArt{
    {"P1", road({{-1, 0}, {1, 0}})},
    {"P2", road({{0, 1}, {1, 0}})},
    {"P3", road({{0, 1}, {0, -1}, {1, 0}})},
    {"P4", road({{0, 1}, {0, -1}, {1, 0}, {-1, 0}})},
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
