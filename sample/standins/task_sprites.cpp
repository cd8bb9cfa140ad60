#include "sample/standins/task_sprites.h"

#include "engine/ui/canvas.h"
#include "engine/ui/paint.h"

namespace sample {

namespace task_art {

using engine::Color;
using engine::rgb;
using engine::Texture;
using engine::Vec2;
using engine::ui::Canvas;

constexpr Color brass = rgb(0xf6c453), ink = rgb(0x1d1a2c), cream = rgb(0xf7ecd2);
Color shaded(Color color) { return Canvas::mix(color, ink, 0.45f); }

Texture medal(Color metal) {
    const auto round = [](float radius) { return [=](Vec2 p) { return glm::length(p - Vec2(48, 56)) - radius; }; };
    const Color ribbon = Canvas::mix(metal, rgb(0xc0453a), 0.6f);
    return Canvas(96, 96)
        .box({28, 2, 18, 30}, 3, ribbon, shaded(ribbon))
        .box({50, 2, 18, 30}, 3, ribbon, shaded(ribbon))
        .shape(round(37), shaded(metal), shaded(metal))
        .shape(round(34), Canvas::mix(metal, cream, 0.5f), metal)
        .shape(round(27), shaded(metal), metal)
        .done();
}

Texture chest() {
    const Color wood = rgb(0xc07c3e);
    return Canvas(96, 96)
        .box({10, 44, 76, 42}, 6, wood, shaded(wood))
        .box({7, 18, 82, 30}, 13, rgb(0xdd9a52), wood)
        .box({20, 18, 8, 68}, 2, brass, shaded(brass))
        .box({68, 18, 8, 68}, 2, brass, shaded(brass))
        .box({40, 39, 16, 20}, 4, cream, brass)
        .done();
}

Texture scroll() {
    Canvas canvas(96, 96);
    canvas.box({18, 10, 60, 76}, 4, cream, rgb(0xdcc99e));
    for (const float y : {5.f, 81.f}) canvas.box({11, y, 74, 10}, 5, brass, shaded(brass));
    for (const float y : {27.f, 44.f, 61.f})
        canvas.box({26, y, 9, 9}, 3, rgb(0x8fc05a), rgb(0x5f9a3c))
            .box({40, y + 2, 30, 5}, 2, rgb(0x9a8564), rgb(0x9a8564));
    return canvas.done();
}

// The tabs of the full-screen windows: the chosen one reaches down to its page.
constexpr int tabGap = 19;
Texture idleTab() {
    return Canvas(40, 40 + tabGap)
        .box({0, 0, 40, 40}, 12, rgb(0x766f9c), rgb(0x3a3654))
        .box({1.5f, 1.5f, 37, 37}, 10.5f, rgb(0x57517a), rgb(0x4a4568))
        .done();
}

constexpr std::pair<std::string_view, std::string_view> looksLike[] = {
    {"anniu1", "theme/button"},     {"anniu3", "theme/other"},    {"anniu4", "theme/button"},
    {"tx-anpq", "theme/other"},     {"tx-anpq2", "theme/button"}, {"rw-xzd1", "theme/cell"},
    {"rw-xzd2", "theme/tab-on"},    {"zl-gqd07", "theme/tab-on"}, {"shequ-gld4", "theme/paper"},
    {"shequ-gld5", "theme/tab-on"}, {"ybzl-ms1", "theme/tab-on"}, {"ybzl-ms2", "theme/tab"},
    {"ybzl-an2", "theme/tab-on"}};

}  // namespace task_art

std::optional<engine::ui::SpritePicture> taskSprite(std::string_view name) {
    using namespace task_art;
    const auto square = [](std::function<Texture()> draw) {
        return engine::ui::SpritePicture{96, 96, engine::Vec4(0), std::move(draw)};
    };
    for (const auto& [own, theme] : looksLike)
        if (name == own) return engine::ui::themePicture(theme);
    if (name == "ybzl-an1") return engine::ui::SpritePicture{40, 40 + tabGap, {14, 14 + tabGap, 14, 14}, idleTab};
    if (name == "task-chest") return square(task_art::chest);
    if (name == "task-scroll") return square(task_art::scroll);
    if (!name.starts_with("cj-jb-")) return std::nullopt;
    constexpr Color grades[] = {rgb(0xc98a54), rgb(0xc9d2dc), brass, rgb(0x7fd6d0), rgb(0xc58be0)};
    const Color metal = name == "cj-jb-js01"   ? rgb(0x6d6984)
                        : name == "cj-jb-js02" ? rgb(0x8fc05a)
                                               : grades[std::clamp(name.back() - '1', 0, 4)];
    return square([metal] { return medal(metal); });
}

}  // namespace sample
