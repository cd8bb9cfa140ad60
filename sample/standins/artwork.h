// The stand-in sprites of a mode, by the names that its code and layouts use. One source each, in modes/:
//     const Artwork towerArt{{"jl-d1", art::plate(art::slate, art::rim)},
//                            {"jl-boss", art::brooch(Glyph::Skull, coral)}};
#pragma once
#include <functional>
#include <initializer_list>
#include <optional>

#include "engine/ui/atlas.h"
#include "sample/standins/glyphs.h"
#include "sample/standins/palette.h"

namespace sample {

namespace art {

using engine::Color;
using engine::ui::SpritePicture;
using Sign = std::function<float(engine::Vec2)>;  // a distance, like a glyph's

inline constexpr Color slate = engine::rgb(0x4d4868), dusk = engine::rgb(0x3b3754), rim = engine::rgb(0x766f9c),
                       ash = engine::rgb(0x77738a);

SpritePicture plate(Color fill, Color edge);                // a ground with round corners, for "type": "sliced"
SpritePicture sign(Glyph glyph, Color dye, int size = 40);  // by itself, with a dark edge
// On enamel, in a rim of brass; `roundness` 1 is a disc. With `ash` it is dull.
SpritePicture brooch(Sign sign, Color dye, int size, float roundness = 1);
SpritePicture brooch(Glyph glyph, Color dye, int size = 72, float roundness = 1);

}  // namespace art

struct Artwork {
    Artwork(std::initializer_list<std::pair<std::string_view, engine::ui::SpritePicture>> sprites);
    static std::optional<engine::ui::SpritePicture> find(std::string_view name);
};

}  // namespace sample
