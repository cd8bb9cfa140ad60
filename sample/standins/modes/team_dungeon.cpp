#include "sample/standins/artwork.h"

namespace sample {

static const Artwork communityArt{
    {"community/ways", art::brooch(Glyph::Flag, palette::teal, 96)},
    {"community/guide", art::brooch(Glyph::Info, palette::sky, 96)},
    {"community/formations", art::brooch(Glyph::Swords, palette::coral, 96)},
    {"community/quiz", art::brooch(Glyph::Question, palette::violet, 96)},
    {"community/tier", art::brooch(Glyph::Star, palette::gold)},
    {"community/right", art::brooch(Glyph::Star, palette::pine)},
    {"community/wrong", art::brooch(Glyph::Skull, palette::coral)},
};

}  // namespace sample
