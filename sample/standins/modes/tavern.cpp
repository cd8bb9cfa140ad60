/*
 * Lists the tavern's plates by name; a fill and a second colour make up each of them.
 */
#include "sample/standins/artwork.h"

namespace sample {

// A suffix does not tell the look by itself: yb-d1 has slate and rim, but so does fb-xqd1-1, whose
// plain name has dusk and gold.
static const Artwork tavernArt{
    {"ybpz-1", art::plate(palette::rgb(0x6b7080), palette::rgb(0xb9bfcc))},
    {"ybpz-2", art::plate(palette::rgb(0x4f8248), palette::rgb(0xa8d36b))},
    {"ybpz-3", art::plate(palette::rgb(0x3f66a8), palette::rgb(0x8fbaf5))},
    {"ybpz-4", art::plate(palette::rgb(0x7550a8), palette::rgb(0xc9a5f2))},
    {"ybpz-5", art::plate(palette::rgb(0xb8702f), palette::gold)},
    {"yb-d1", art::plate(art::slate, art::rim)},
    {"yb-d1-2", art::plate(art::dusk, palette::gold)},
    {"fb-xqd1-1", art::plate(art::slate, art::rim)},
    {"fb-xqd1", art::plate(art::dusk, palette::gold)},
    {"fl-an1-1", art::plate(art::slate, art::rim)},
    {"fl-an2-2", art::plate(art::dusk, palette::gold)},
    {"hy-zzs", art::plate(art::dusk, art::slate)},
};

}  // namespace sample
