/*
 * Lists pictures for solo dungeons by name and paints a repeating wall, outlines for a chosen
 * entry and short connecting strokes. Each painter returns a picture whose lambda holds copies of
 * its arguments and draws when called.
 */
#include "engine/ui/canvas.h"
#include "sample/standins/artwork.h"

namespace sample {
namespace {

// Courses of stone. It joins itself above and below.
art::SpritePicture towerWall() {
    return {280, 180, engine::Vec4(0), [] {
                engine::ui::Canvas canvas(280, 180);
                // The mortar runs 4 past the picture above and below, so no edge of it shows where
                // copies meet.
                canvas.box({0, -4, 280, 188}, 0, engine::rgb(0x2c2940), engine::rgb(0x2c2940));
                // Six courses of 30 fill the height of 180. An even number is needed: the last
                // course is shifted and the next copy begins with an unshifted one.
                for (int course = 0; course < 6; ++course)
                    for (int stone = 0; stone < 6; ++stone) {
                        // A sum divisible by 3 gets the lighter tone: stones 0 and 3 in course 0,
                        // then 1 and 4 in course 1. The pattern returns after three courses, so
                        // six keep it whole across the join.
                        const engine::Color tone = engine::rgb((course * 2 + stone) % 3 ? 0x5d5678 : 0x675f84);
                        // Odd courses move left by 28, half a stone. Five stones of 56 span 280,
                        // but a shifted course needs the sixth, from 253, to close its right end.
                        // Each stone is 2 smaller than its place, leaving the joints.
                        canvas.box({float(stone * 56 - course % 2 * 28 + 1), float(course * 30 + 1), 54, 28}, 3, tone,
                                   tone);
                    }
                return canvas.done();
            }};
}

// Round what is chosen.
art::SpritePicture halo(float radius) {
    // The outlined square is 94 wide, so a radius of 47 makes a circle and 16 a square with
    // rounded corners.
    return {
        96, 96, engine::Vec4(radius < 48 ? 24 : 0), [radius] {
            return engine::ui::Canvas(96, 96).outline({1, 1, 94, 94}, radius, 5, palette::cream, palette::gold).done();
        }};
}

art::SpritePicture stroke(engine::Color dye) {
    // A radius of 5 is half the height of 10, which rounds the ends fully.
    return {24, 12, engine::Vec4(6), [dye] {
                return engine::ui::Canvas(24, 12).box({0, 1, 24, 10}, 5, dye, dye).done();
            }};
}

const Artwork soloDungeonsArt{
    {"jlcb-bj", towerWall()},
    {"jlcb-xz", halo(16)},
    {"jlcb-gkk1", art::plate(art::dusk, art::rim)},
    {"jlcb-gkk2", art::plate(palette::orange, palette::gold)},
    {"jlcb-gkk3", art::plate(palette::pine, palette::lime)},
    {"jlcb-gkk4", art::sign(Glyph::Question, art::ash, 80)},
    {"jlcb-gkx1", art::plate(art::dusk, art::rim)},
    {"jlcb-gkx1-1", art::plate(art::slate, palette::gold)},
    {"jlcb-gkx2", stroke(art::rim)},
    {"jlcb-gkx2-2", stroke(palette::gold)},

    {"qyzs-bj", art::plate(engine::rgb(0x2f4a44), palette::pine)},
    {"qyzs-xz", halo(47)},
    {"qyzs-jt", art::sign(Glyph::Play, palette::gold)},
    {"qyzs-gq01", art::brooch(Glyph::Swords, palette::leaf)},
    {"qyzs-gq011", art::brooch(Glyph::Swords, art::ash)},
    {"qyzs-gq02", art::brooch(Glyph::Skull, palette::coral)},
    {"qyzs-gq022", art::brooch(Glyph::Skull, art::ash)},
    {"qyzs-gqx01", stroke(engine::rgb(0x4c635d))},
    {"qyzs-gqx02", stroke(palette::sand)},
    {"anniu-hhsz", art::plate(art::dusk, art::rim)},
    {"anniu-hhsz2", art::plate(art::slate, palette::gold)},

    {"icon-yxsl", art::brooch(Glyph::Crown, palette::coral)},
    {"yzfb-d1", art::plate(art::slate, art::rim)},
    {"yzfb-d2", art::plate(engine::rgb(0x5d5480), palette::gold)},
};

}  // namespace
}  // namespace sample
