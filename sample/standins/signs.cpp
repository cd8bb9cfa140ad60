/*
 * A table of sprite names, each with a glyph and a colour from which art::brooch or art::sign
 * makes the picture. Nothing here uses the table by its variable, so it takes effect only through
 * what Artwork does with the entries while it is constructed.
 */
#include "sample/standins/artwork.h"

namespace sample {

// Some entries share a glyph and differ only in colour, such as daoju-jingyan in leaf and
// daoju-duiwu in blue, so check the others with that glyph before changing one. Where the numbers
// after the colour are left out, the defaults of brooch and sign apply.
static const Artwork commonSigns{
    {"help", art::brooch(Glyph::Question, palette::teal, 40)},
    {"signs/hero", art::sign(Glyph::Person, palette::cream, 32)},
    {"daoju-jingyan", art::brooch(Glyph::Up, palette::leaf)},
    {"daoju-duiwu", art::brooch(Glyph::Up, palette::blue)},  // experience of the whole team
    {"icon-wjyizhi", art::brooch(Glyph::Moon, palette::violet)},
    {"ach-01", art::sign(Glyph::Flag, palette::lime)},
    {"ach-02", art::sign(Glyph::Wind, palette::sky)},
    {"ach-03", art::sign(Glyph::Shield, palette::steel)},
    {"ach-04", art::sign(Glyph::Person, palette::orange)},
    {"ach-05", art::sign(Glyph::Star, palette::gold)},
    {"ach-06", art::sign(Glyph::Heart, palette::pink)},
    {"ach-07", art::sign(Glyph::Swords, palette::steel)},
    {"ach-08", art::sign(Glyph::Crown, palette::gold)},
    {"ach-09", art::sign(Glyph::Up, palette::lime)},
    {"ach-10", art::sign(Glyph::Sun, palette::orange)},
    {"ach-11", art::sign(Glyph::Eye, palette::violet)},
    {"ach-12", art::sign(Glyph::Axe, palette::clay)},
    {"ach-13", art::sign(Glyph::Chat, palette::teal)},
    {"ach-14", art::sign(Glyph::Hand, palette::tan)},
    {"ach-15", art::sign(Glyph::Flame, palette::coral)},
    {"ach-16", art::sign(Glyph::Bolt, palette::gold)},
    {"ybjx-iconshengming", art::brooch(Glyph::Heart, palette::coral)},
    {"ybjx-icongongji", art::brooch(Glyph::Sword, palette::orange)},
    {"ybjx-iconfangyu", art::brooch(Glyph::Shield, palette::blue)},
    {"ybjx-iconmokang", art::brooch(Glyph::Star, palette::violet)},
    {"journey-1", art::brooch(Glyph::Flag, palette::leaf)},
    {"journey-2", art::brooch(Glyph::Dagger, palette::coral)},
    {"journey-5", art::brooch(Glyph::Card, palette::teal)},
    {"journey-6", art::brooch(Glyph::Star, palette::violet)},
    {"journey-7", art::brooch(Glyph::Crown, palette::orange)},
    {"journey-8", art::brooch(Glyph::Hourglass, palette::blue)},
    {"game-otters", art::brooch(Glyph::Paw, palette::teal, 72, 0.3f)},
    {"game-pumpkin", art::brooch(Glyph::Sun, palette::orange, 72, 0.3f)},
};

}  // namespace sample
