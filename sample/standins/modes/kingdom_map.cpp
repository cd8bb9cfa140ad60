/*
 * Lists the map's pictures by name and paints its towers. One painter serves both standing towers
 * and the ruin: whether a roof colour is given decides the wall's height and which details follow.
 */
#include "engine/ui/canvas.h"
#include "sample/standins/artwork.h"

namespace sample {

// With a roof of its side's colour; without one it is a ruin.
static art::SpritePicture warTower(std::optional<engine::Color> roof) {
    // The optional is captured by value, as painting happens after warTower has returned.
    return {88, 112, engine::Vec4(0), [roof] {
                using namespace palette;
                // The upper edge of the wall: a ruin starts 30 lower.
                const float top = roof ? 42 : 72;
                engine::ui::Canvas canvas(88, 112);
                // The faint shadow comes first so the tower stands on it.
                canvas.box({6, 98, 76, 12}, 6, rgb(0x1d1a2c, 0.3f), rgb(0x1d1a2c, 0.3f), 3);
                // Heights are reckoned from top so the foot stays at 106: the ink box is 64 high
                // with a roof and 34 without. The lighter box is inset by 2 on each side, which
                // leaves the ink as an outline.
                canvas.box({18, top, 52, 106 - top}, 5, ink, ink).box({20, top + 2, 48, 102 - top}, 4, white, slate);
                canvas.box({36, 82, 16, 22}, 6, bark, bark);
                if (!roof)
                    return canvas.box({20, 60, 16, 16}, 3, stone, stone).box({68, 92, 16, 13}, 4, stone, slate).done();
                // A triangle with its tip at (44, 3) and its base at y = 48, where it spans x from
                // 8 to 80. The factor 0.6 offsets the steeper growth caused by 1.25, keeping the
                // slanted side's values close to true distances.
                const auto cone = [](engine::Vec2 p) {
                    return std::max(p.y - 48, (std::abs(p.x - 44) * 1.25f + 3 - p.y) * 0.6f);
                };
                // Reached with a colour present, since the ruin returned above; that makes *roof
                // valid. The roof is drawn over the wall, whose upper edge at 42 lies behind it.
                return canvas.box({40, 56, 8, 14}, 3, ink, ink)
                    .shape(cone, *roof, engine::ui::Canvas::mix(*roof, ink, 0.7f))
                    .done();
            }};
}

// The empty braces given to warTower for wgz-dtt3 mean no roof colour, hence the ruin. The other
// two differ in roof colour alone.
static const Artwork kingdomMapArt{
    {"wg-wjtxk1", art::plate(art::dusk, palette::sky)},
    {"wg-wjtxk2", art::plate(palette::bark, palette::gold)},
    {"cm", art::sign(Glyph::Person, palette::steel, 64)},
    {"icon-wg-shiwu", art::sign(Glyph::Drop, palette::orange)},
    {"icon-wg-sw", art::brooch(Glyph::Star, palette::teal)},
    {"icon-wg-zj", art::brooch(Glyph::Crown, palette::clay)},
    {"item-1527", art::sign(Glyph::Drop, palette::orange, 72)},
    {"item-1528", art::sign(Glyph::Cross, palette::lime, 72)},
    {"item-1529", art::sign(Glyph::Heart, palette::pink, 72)},
    {"item-1530", art::sign(Glyph::Flag, palette::gold, 72)},
    {"wgfz-mgzd", art::brooch(Glyph::Swirl, palette::violet)},
    {"wghd-03", art::brooch(Glyph::Flag, palette::teal)},
    {"kingdom/send", art::brooch(Glyph::Flag, palette::coral, 104)},
    {"kingdom/city", art::brooch(Glyph::Crown, palette::blue)},
    {"kingdom/refresh", art::brooch(Glyph::Cycle, palette::pine)},
    {"kingdom/glory", art::brooch(Glyph::Sun, palette::bark)},
    {"kingdom/more", art::brooch(Glyph::Cross, palette::teal, 28)},
    {"kingdom/fighting", art::sign(Glyph::Swords, palette::coral, 56)},
    {"kingdom/target", art::sign(Glyph::Up, palette::gold, 48)},
    {"kingdom/play", art::brooch(Glyph::Play, palette::teal, 56)},
    {"kingdom/field", art::plate(engine::rgb(0x5f9a5e), palette::pine)},
    {"kingdom/road", art::plate(palette::sand, palette::clay)},
    {"anniu-hhsz", art::plate(art::dusk, art::rim)},
    {"anniu-hhsz2", art::plate(palette::bark, palette::gold)},
    {"wgz-jb1", art::sign(Glyph::Crown, art::ash, 34)},
    {"wgz-jb2", art::sign(Glyph::Crown, palette::gold, 34)},
    {"wgz-dtt1", warTower(palette::coral)},
    {"wgz-dtt2", warTower(palette::blue)},
    {"wgz-dtt3", warTower({})},
};

}  // namespace sample
