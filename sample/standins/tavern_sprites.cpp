#include "sample/standins/tavern_sprites.h"

#include "engine/ui/canvas.h"

namespace sample {
namespace tavern_art {

using engine::rgb;
using engine::ui::Canvas;

struct Plate {
    std::string_view name;
    engine::Color fill, edge;
};
constexpr engine::Color slate = rgb(0x4d4868), dusk = rgb(0x3b3754), rim = rgb(0x766f9c), gold = rgb(0xf6c453);
constexpr Plate plates[] = {{"ybpz-1", rgb(0x6b7080), rgb(0xb9bfcc)},
                            {"ybpz-2", rgb(0x4f8248), rgb(0xa8d36b)},
                            {"ybpz-3", rgb(0x3f66a8), rgb(0x8fbaf5)},
                            {"ybpz-4", rgb(0x7550a8), rgb(0xc9a5f2)},
                            {"ybpz-5", rgb(0xb8702f), gold},
                            {"tx-anpq", rgb(0x4a6a96), rgb(0xa0c8dc)},
                            {"tx-anpq2", rgb(0xe8a53c), rgb(0xffe1ab)},
                            {"yb-d1", slate, rim},
                            {"yb-d1-2", dusk, gold},
                            {"fb-xqd1-1", slate, rim},
                            {"fb-xqd1", dusk, gold},
                            {"fl-an1-1", slate, rim},
                            {"fl-an2-2", dusk, gold},
                            {"hy-zzs", dusk, slate}};

engine::Texture plate(const Plate& look) {
    return Canvas(32, 32)
        .box({0, 0, 32, 32}, 10, look.edge, look.edge)
        .box({2, 2, 28, 28}, 8, look.fill, Canvas::mix(look.fill, rgb(0x1d1a2c), 0.3f))
        .done();
}

}  // namespace tavern_art

std::optional<engine::ui::SpritePicture> tavernSprite(std::string_view name) {
    for (const tavern_art::Plate& look : tavern_art::plates)
        if (name == look.name)
            return engine::ui::SpritePicture{32, 32, engine::Vec4(12), [&look] { return tavern_art::plate(look); }};
    return {};
}

}  // namespace sample
