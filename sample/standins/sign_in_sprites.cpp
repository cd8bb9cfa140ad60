#include "sample/standins/artwork.h"

namespace sample {

// Tabs and list rows: chosen, and not.
static const Artwork signInArt{
    {"mx-bz-an1", art::plate(palette::wood, palette::gold)},
    {"mx-bz-an2", art::plate(art::slate, art::rim)},
    {"hdgg-an1", art::plate(palette::wood, palette::gold)},
    {"hdgg-an2", art::plate(art::slate, art::rim)},
};

}  // namespace sample
