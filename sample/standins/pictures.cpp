/*
 * Makes pictures for the names that the program asks for. makeSprite gives back a size and a
 * function that draws later, while makePainting draws at once. Faces and full figures are
 * photographs: a model is set up in a studio of its own, rendered three times too large, read back
 * and shrunk. Landscapes are computed pixel by pixel from a hash of the name. Pixels are four
 * bytes, red, green, blue and alpha, row by row from the top.
 */
#include "sample/standins/pictures.h"

#include "engine/render/renderer.h"
#include "engine/scene/visuals.h"
#include "engine/ui/canvas.h"
#include "engine/ui/paint.h"
#include "sample/standins/artwork.h"
#include "sample/standins/battle_sprites.h"
#include "sample/standins/cast.h"
#include "sample/standins/city_sprites.h"
#include "sample/standins/figures.h"
#include "sample/standins/gear_sprites.h"
#include "sample/standins/item_sprites.h"
#include "sample/standins/map_sprites.h"
#include "sample/standins/palette.h"
#include "sample/standins/profile_sprites.h"
#include "sample/standins/result_sprites.h"
#include "sample/standins/shop_sprites.h"
#include "sample/standins/social_sprites.h"
#include "sample/standins/task_sprites.h"

namespace sample {

using engine::Object;
using engine::Texture;

namespace {

// A part of 0 gives a and 1 gives b. It isn't clamped here, so callers keep it in that range.
Color mix(Color a, Color b, float part) {
    const auto one = [part](float x, float y) { return x + (y - x) * part; };
    return {one(a.r, b.r), one(a.g, b.g), one(a.b, b.b), one(a.a, b.a)};
}

// Clamps before the conversion, as a value outside the byte's range could not be converted, and
// adds 0.5 to round: 0.5 becomes 128. x and y must lie inside the picture.
void set(Texture& picture, int x, int y, Color color) {
    std::uint8_t* to = &picture.pixels[std::size_t(y * picture.width + x) * 4];
    for (const float part : {color.r, color.g, color.b, color.a})
        *to++ = std::uint8_t(std::clamp(part, 0.f, 1.f) * 255 + 0.5f);
}

// Averages squares of pixels, which smooths all edges.
Texture shrink(const Texture& from, int factor) {
    Texture to;
    to.width = from.width / factor;
    to.height = from.height / factor;
    to.pixels.resize(std::size_t(to.width) * std::size_t(to.height) * 4);
    for (int y = 0; y < to.height; ++y)
        for (int x = 0; x < to.width; ++x)
            for (int part = 0; part < 4; ++part) {
                int sum = 0;
                // One counter walks the whole square: with factor 3, i = 5 is row 1, column 2.
                for (int i = 0; i < factor * factor; ++i)
                    sum +=
                        from.pixels[std::size_t((y * factor + i / factor) * from.width + x * factor + i % factor) * 4 +
                                    std::size_t(part)];
                to.pixels[std::size_t(y * to.width + x) * 4 + std::size_t(part)] =
                    std::uint8_t(sum / (factor * factor));
            }
    return to;
}

// Draws a figure at once, far from everything else.
Texture photograph(const std::string& model, int width, int height, Vec3 look, float fieldOfView) {
    // Nine rendered pixels are averaged into one, so 96 across is rendered as 288.
    constexpr int smooth = 3;
    auto target = engine::takeRenderTarget(width * smooth, height * smooth);
    Object& studio = engine::create("studio");
    studio.setPosition({0, -500, 0});
    Object& body = makeBody(model, studio);
    // The figure's front is z and the camera stands at z -5, so 180 would face it squarely. 164
    // shows it slightly from the side.
    body.setLocalEuler({0, 164, 0});
    body.find(bonePaths[ArmRight])->setLocalEuler({38, 0, 26});  // the weapon out of the face
    body.find(bonePaths[ArmLeft])->setLocalEuler({-8, 0, -14});
    Object& lamp = engine::create("light", &studio);
    lamp.setLocalEuler({36, 32, 0});
    auto& light = lamp.add<engine::Light>();
    light.color = palette::rgb(0xfff0d8);
    light.intensity = 0.6f;
    Object& eye = engine::create("camera", &studio);
    eye.setLocalPosition(look + Vec3(0, 0.25f, -5));
    // look is measured from the studio, which lies 500 below the origin, so it has to be turned
    // into a place in the world first.
    eye.lookAt(studio.toWorld(look));
    auto& camera = eye.add<engine::Camera>();
    camera.fieldOfView = fieldOfView;
    camera.far = 10;
    camera.layers = 1u << engine::layer::Preview;
    camera.clearColor = mix(lookOf(model).main, palette::cream, 0.62f);
    camera.target = target;
    studio.setLayer(engine::layer::Preview);

    // The settings are shared with the running scene. Plain ones take their place for this one
    // render, so that the scene's don't affect the picture, and are put back right after it.
    engine::Environment& around = engine::environment();
    const engine::Environment before = std::exchange(around, {});
    camera.render();
    around = before;
    // The pixels have to be read before the target is given back, as others may draw into it from
    // then on.
    const Texture large = engine::renderer().read(*target);
    camera.target.reset();
    studio.setActive(false);
    engine::destroy(&studio);
    engine::giveBack(target);
    return shrink(large, smooth);
}

void roundCorners(Texture& picture, float radius) {
    const Vec2 half = Vec2(picture.width, picture.height) / 2.f;
    for (int y = 0; y < picture.height; ++y)
        for (int x = 0; x < picture.width; ++x) {
            // How far the pixel's centre lies past the inner rectangle, in x and y. For 96 by 96
            // and radius 14, the corner pixel gets 47.5 - 48 + 14 = 13.5 both ways, a length of
            // 19.1, and turns clear. The middle of an edge gets 13.5 one way and stays opaque.
            const Vec2 beyond = glm::max(glm::abs(Vec2(x, y) + 0.5f - half) - half + radius, Vec2(0));
            const float inside = std::clamp(radius - glm::length(beyond) + 0.5f, 0.f, 1.f);
            picture.pixels[std::size_t(y * picture.width + x) * 4 + 3] = std::uint8_t(inside * 255);
        }
}

Texture portrait(const std::string& model) {
    const Look look = lookOf(model);
    const bool person = look.build == Look::Build::Person;
    Texture picture =
        photograph(model, 96, 96, {0, (person ? 0.66f : 0.32f) * look.size, 0}, (person ? 7.6f : 9.5f) * look.size);
    roundCorners(picture, 14);
    return picture;
}

constexpr std::string_view artPrefix = "art_";

Texture fullFigure(const std::string& model) {
    return photograph(model, 384, 512, {0, 0.5f * lookOf(model).size, 0}, 13.5f * lookOf(model).size);
}

// Lies over a hero's face: a stud for each step of his advancement.
engine::ui::SpritePicture advancementFrame(int steps) {
    return {92, 92, engine::Vec4(0), [steps] {
                engine::ui::Canvas canvas(92, 92);
                for (int step = 0; step < std::clamp(steps, 1, 3); ++step) {
                    const Vec2 at(46 + 18 * float(step) - 9 * float(steps - 1), 8);
                    // Adding the distances in x and y gives a diamond. The ink one of size 8 under
                    // the one of size 6 leaves a dark rim.
                    const auto stud = [at](float size) {
                        return [at, size](Vec2 p) { return std::abs(p.x - at.x) + std::abs(p.y - at.y) - size; };
                    };
                    canvas.shape(stud(8), palette::ink, palette::ink).shape(stud(6), palette::cream, palette::gold);
                }
                return canvas.done();
            }};
}

// Sky, sun and three ranges of hills.
Texture landscape(const std::string& name) {
    Texture picture;
    picture.width = 640;
    picture.height = 360;
    picture.pixels.resize(std::size_t(picture.width) * std::size_t(picture.height) * 4);
    constexpr std::array tops = {palette::sky, palette::pink, palette::violet, palette::teal};
    // The same name leads to the same hash, and so to the same picture.
    const std::uint32_t hash = hashOf(name);
    const Color top = tops[hash % tops.size()], low = palette::cream;
    const Vec2 sun(120 + float(hash / 8 % 400), 90 + float(hash / 64 % 60));
    for (int x = 0; x < picture.width; ++x) {
        float hills[3];
        for (int i = 0; i < 3; ++i) {
            // Four bits of the hash, others for each range, shift its waves by 0 to 15. Nearer
            // ranges also have shorter waves.
            const float at = float(x) * (0.006f + 0.003f * float(i)) + float(hash >> (4 * i) & 15);
            hills[i] = 190 + 52 * float(i) + 24 * std::sin(at) + 9 * std::sin(at * 2.7f + 1);
        }
        for (int y = 0; y < picture.height; ++y) {
            Color color = mix(top, low, std::min(1.f, float(y) / 230));
            color = mix(color, palette::white, std::clamp(31 - glm::distance(sun, Vec2(x, y)), 0.f, 1.f));
            // Goes from the farthest range to the nearest, so that nearer hills cover those behind
            // them.
            for (int i = 0; i < 3; ++i)
                color = mix(color, mix(mix(palette::pine, top, 0.5f), palette::pine, float(i) / 2.5f),
                            std::clamp(float(y) - hills[i], 0.f, 1.f));
            set(picture, x, y, color);
        }
    }
    return picture;
}

}  // namespace

std::optional<engine::ui::SpritePicture> makeSprite(std::string_view, std::string_view name) {
    constexpr std::string_view head = "head_", ofPlayer = "w-";
    if (name.starts_with(ofPlayer)) name.remove_prefix(ofPlayer.size());
    if (name == "bed") name = "head_bram";                    // the player on the road, before he has chosen an avatar
    if (name.starts_with("yp-head_")) name.remove_prefix(3);  // on a hero card
    // A dash right after the prefix means one step, otherwise the digit there counts: "jjpzk2"
    // gives 2.
    if (name.starts_with("jjpzk")) return advancementFrame(name.find('-') == 5 ? 1 : name[5] - '0');
    if (auto sprite = itemSprite(name)) return sprite;
    if (auto sprite = citySprite(name)) return sprite;
    if (auto sprite = profileSprite(name)) return sprite;
    if (auto sprite = taskSprite(name)) return sprite;
    if (auto sprite = shopSprite(name)) return sprite;
    if (auto sprite = Artwork::find(name)) return sprite;
    if (auto sprite = battleSprite(name)) return sprite;
    if (auto sprite = mapSprite(name)) return sprite;
    if (auto sprite = resultSprite(name)) return sprite;
    if (auto sprite = socialSprite(name)) return sprite;
    if (auto sprite = gearSprite(name)) return sprite;
    if (name.starts_with(artPrefix))
        return engine::ui::SpritePicture{
            384, 512, engine::Vec4(0),
            [model = std::string(name.substr(artPrefix.size()))] { return fullFigure(model); }};
    if (!name.starts_with(head)) return engine::ui::standIn(name);
    // The drawing function runs later and keeps its own string, as the view may no longer be valid
    // by then.
    const std::string model(name.substr(head.size()));
    return engine::ui::SpritePicture{64, 64, engine::Vec4(0), [model] { return portrait(model); }};
}

std::shared_ptr<Texture> makePainting(const std::string& name) {
    constexpr std::string_view ofFestival = "jrhd-head_";
    auto made = std::make_shared<Texture>();
    if (name.starts_with(artPrefix)) {
        *made = fullFigure(name.substr(artPrefix.size()));
    } else if (name.starts_with(ofFestival)) {
        *made = fullFigure(name.substr(ofFestival.size()));
    } else if (name.starts_with("UI_roundchange")) {
        *made = turnDial();
    } else {
        *made = landscape(name);
    }
    // Comes last, since the assignments above replace the whole texture, its name included.
    made->name = name;
    return made;
}

}  // namespace sample
