#include "sample/standins/item_sprites.h"

#include "sample/standins/glyphs.h"
#include "sample/standins/outlines.h"
#include "sample/standins/palette.h"
#include "wire/number.h"

namespace sample {
namespace item_art {

using namespace outline;
using namespace palette;
using engine::Color;
using engine::ui::Canvas;

struct Part {
    std::function<float(Vec2)> form;
    Color dye;
};
using Thing = std::vector<Part>;  // the nearest part last

engine::ui::SpritePicture picture(Thing thing) {
    return {64, 64, engine::Vec4(0), [thing = std::move(thing)] {
                constexpr Color night = rgb(0x1d1a2c);
                Canvas canvas(64, 64);
                const auto grown = [](const Part& part, float by) {
                    return [&part, by](Vec2 p) { return part.form((p - 32.0f) / 29.0f) * 29 - by; };
                };
                for (const Part& part : thing) canvas.shape(grown(part, 2.4f), night, night);
                for (const Part& part : thing) {
                    const Color edge = Canvas::mix(part.dye, night, 0.55f);
                    canvas.shape(grown(part, 1), edge, edge)
                        .shape(grown(part, 0), Canvas::mix(part.dye, white, 0.4f), part.dye);
                }
                return canvas.done();
            }};
}

Part sign(Glyph glyph, Color dye, Vec2 at = {}, float size = 0.4f) {
    return {[=](Vec2 p) { return distanceTo(glyph, (p - at) / size) * size; }, dye};
}
Part dot(Vec2 at, float radius, Color dye) {
    return {[=](Vec2 p) { return disc(p, at, radius); }, dye};
}
Part bar(engine::Rect at, float radius, Color dye) {
    return {[=](Vec2 p) { return box(p, at, radius); }, dye};
}
Part rod(Vec2 a, Vec2 b, float width, Color dye) {
    return {[=](Vec2 p) { return stroke(p, a, b, width); }, dye};
}

// ---- paper and cloth

Thing page(Color ink) {
    return {{[](Vec2 p) {
                 return box(turned(p, -8), {-0.6f, -0.8f, 1.2f, 1.6f}, 0.08f);
             },
             cream},
            rod({-0.25f, -0.42f}, {0.4f, -0.5f}, 0.12f, ink),
            rod({-0.3f, -0.12f}, {0.42f, -0.22f}, 0.12f, ink),
            rod({-0.26f, 0.16f}, {0.2f, 0.1f}, 0.12f, ink),
            dot({0.26f, 0.46f}, 0.2f, ink)};
}
Thing scroll(Color paper, Part mark) {
    return {bar({-0.6f, -0.6f, 1.2f, 1.2f}, 0.02f, paper), rod({-0.72f, -0.64f}, {0.72f, -0.64f}, 0.28f, clay),
            rod({-0.72f, 0.64f}, {0.72f, 0.64f}, 0.28f, clay), std::move(mark)};
}
Thing letter() {
    return {bar({-0.85f, -0.55f, 1.7f, 1.15f}, 0.1f, cream),
            {[](Vec2 p) {
                 return polygon(p, {{-0.78f, -0.5f}, {0.78f, -0.5f}, {0, 0.2f}});
             },
             sand},
            sign(Glyph::Heart, coral, {0, 0.14f}, 0.26f)};
}
Thing ticket(Color dye, Glyph mark) {
    return {{[](Vec2 p) {
                 return without(box(p, {-0.92f, -0.52f, 1.84f, 1.04f}, 0.12f), disc(mirrored(p), {0.95f, 0}, 0.2f));
             },
             dye},
            sign(mark, cream, {}, 0.36f)};
}
Thing pennant(Color dye) {
    return {
        rod({-0.62f, -0.85f}, {-0.62f, 0.9f}, 0.16f, wood),
        {[](Vec2 p) {
             return polygon(p, {{-0.52f, -0.75f}, {0.85f, -0.75f}, {0.5f, -0.25f}, {0.85f, 0.25f}, {-0.52f, 0.25f}});
         },
         dye},
        dot({-0.02f, -0.25f}, 0.2f, cream)};
}
Thing book(Color dye, Glyph mark) {
    return {bar({-0.62f, -0.72f, 1.34f, 1.5f}, 0.1f, cream), bar({-0.7f, -0.8f, 1.3f, 1.5f}, 0.12f, dye),
            rod({-0.46f, -0.72f}, {-0.46f, 0.6f}, 0.08f, gold), sign(mark, cream, {0.1f, -0.05f}, 0.36f)};
}

// ---- bottles, bags and boxes

Thing flask(Color dye) {
    return {{[](Vec2 p) {
                 return all(disc(p, {0, 0.28f}, 0.6f), box(p, {-0.2f, -0.7f, 0.4f, 0.7f}, 0.05f));
             },
             steel},
            {[](Vec2 p) {
                 return std::max(disc(p, {0, 0.28f}, 0.48f), 0.05f - p.y);
             },
             dye},
            bar({-0.27f, -0.92f, 0.54f, 0.3f}, 0.08f, clay),
            dot({-0.2f, 0.3f}, 0.09f, white)};
}
Thing vial(Color dye) { return {sign(Glyph::Drop, dye, {0, 0.05f}, 0.88f)}; }
Thing jar(Color dye, Glyph mark) {
    return {bar({-0.62f, -0.4f, 1.24f, 1.2f}, 0.3f, dye), bar({-0.68f, -0.72f, 1.36f, 0.4f}, 0.1f, sand),
            sign(mark, cream, {0, 0.22f}, 0.34f)};
}
Thing pouch(Color dye, Part mark) {
    return {{[](Vec2 p) {
                 return all(
                     disc(p, {0, 0.25f}, 0.62f),
                     polygon(mirrored(p), {{-0.1f, -0.8f}, {0.42f, -0.8f}, {0.16f, -0.3f}, {0.4f, 0}, {-0.1f, 0}}));
             },
             dye},
            rod({-0.26f, -0.34f}, {0.26f, -0.34f}, 0.16f, gold),
            std::move(mark)};
}
Thing chest(Color body, Color metal) {
    return {bar({-0.85f, -0.62f, 1.7f, 0.8f}, 0.34f, body), bar({-0.85f, -0.1f, 1.7f, 0.85f}, 0.1f, body),
            rod({-0.85f, -0.08f}, {0.85f, -0.08f}, 0.14f, metal), bar({-0.18f, -0.24f, 0.36f, 0.42f}, 0.08f, metal),
            dot({0, -0.02f}, 0.07f, ink)};
}
Thing crate(Color dye) {
    return {bar({-0.78f, -0.7f, 1.56f, 1.5f}, 0.08f, clay), rod({-0.6f, 0.62f}, {0.6f, -0.52f}, 0.2f, dye),
            rod({-0.72f, -0.6f}, {0.72f, -0.6f}, 0.2f, dye), rod({-0.72f, 0.7f}, {0.72f, 0.7f}, 0.2f, dye)};
}
Thing parcel(Color dye, Color ribbon) {
    return {{[](Vec2 p) {
                 return ring(mirrored(p), {0.24f, -0.66f}, 0.19f, 0.13f);
             },
             ribbon},
            bar({-0.7f, -0.2f, 1.4f, 1.02f}, 0.08f, dye),
            bar({-0.8f, -0.5f, 1.6f, 0.4f}, 0.08f, dye),
            bar({-0.13f, -0.48f, 0.26f, 1.28f}, 0.02f, ribbon)};
}

// ---- metal and stone

Thing coin(Glyph mark) { return {dot({}, 0.82f, gold), dot({}, 0.6f, orange), sign(mark, cream, {}, 0.42f)}; }
Thing bell(Color dye) {
    return {{[](Vec2 p) {
                 return ring(p, {0, -0.74f}, 0.14f, 0.1f);
             },
             dye},
            dot({0, 0.66f}, 0.17f, clay),
            {[](Vec2 p) {
                 return all(disc(p, {0, -0.12f}, 0.48f),
                            polygon(p, {{-0.45f, -0.15f}, {0.45f, -0.15f}, {0.62f, 0.4f}, {-0.62f, 0.4f}}));
             },
             dye},
            rod({-0.66f, 0.46f}, {0.66f, 0.46f}, 0.2f, dye)};
}
Thing mirror() {
    return {rod({0, 0.3f}, {0, 0.85f}, 0.24f, gold), dot({0, -0.2f}, 0.66f, gold), dot({0, -0.2f}, 0.48f, sky),
            rod({-0.2f, -0.08f}, {0.1f, -0.42f}, 0.1f, white)};
}
Thing crest(Color dye) {
    return {{[](Vec2 p) {
                 return polygon(mirrored(p), {{0, 0}, {0.5f, 0}, {0.62f, 0.88f}, {0.32f, 0.7f}, {0.1f, 0.86f}});
             },
             coral},
            {[](Vec2 p) {
                 return disc(folded(p + Vec2(0, 0.2f), 8), {0, -0.4f}, 0.24f);
             },
             dye},
            dot({0, -0.2f}, 0.5f, dye),
            {[](Vec2 p) { return engine::ui::toStar(p + Vec2(0, 0.2f), 5, 0.34f, 0.5f); }, cream}};
}
Thing ingot(Color dye) {
    return {{[](Vec2 p) {
                 return polygon(p, {{-0.85f, 0.5f}, {0.85f, 0.5f}, {0.6f, -0.12f}, {-0.6f, -0.12f}});
             },
             dye},
            {[](Vec2 p) {
                 return polygon(p, {{-0.58f, -0.14f}, {0.58f, -0.14f}, {0.4f, -0.46f}, {-0.4f, -0.46f}});
             },
             Canvas::mix(dye, white, 0.5f)}};
}
Thing ore() {
    return {{[](Vec2 p) {
                 return polygon(
                     p,
                     {{-0.82f, 0.6f}, {-0.7f, -0.1f}, {-0.2f, -0.62f}, {0.36f, -0.5f}, {0.82f, 0.05f}, {0.74f, 0.6f}});
             },
             slate},
            dot({-0.28f, 0.1f}, 0.16f, orange),
            dot({0.3f, -0.12f}, 0.12f, orange),
            dot({0.34f, 0.32f}, 0.14f, orange)};
}
Thing gem(Color dye) {
    return {{[](Vec2 p) {
                 return polygon(p, {{-0.82f, -0.2f}, {-0.44f, -0.68f}, {0.44f, -0.68f}, {0.82f, -0.2f}, {0, 0.8f}});
             },
             dye},
            {[](Vec2 p) {
                 return polygon(p, {{-0.34f, -0.16f}, {0.34f, -0.16f}, {0, 0.56f}});
             },
             Canvas::mix(dye, white, 0.35f)},
            {[](Vec2 p) {
                 return polygon(p, {{-0.34f, -0.3f}, {-0.2f, -0.54f}, {0.2f, -0.54f}, {0.34f, -0.3f}});
             },
             white}};
}
Thing charm(Color dye) {
    return {{[](Vec2 p) {
                 return ring(p, {0, -0.55f}, 0.3f, 0.1f);
             },
             wood},
            dot({0, -0.2f}, 0.15f, gold),
            sign(Glyph::Heart, dye, {0, 0.34f}, 0.6f)};
}
Thing rune(int kind, bool whole) {
    constexpr std::pair<Glyph, Color> kinds[] = {{Glyph::Frost, sky},    {Glyph::Star, gold}, {Glyph::Flame, orange},
                                                 {Glyph::Shield, steel}, {Glyph::Bolt, lime}, {Glyph::Heart, pink},
                                                 {Glyph::Drop, sky},     {Glyph::Eye, cream}};
    const auto& [glyph, dye] = kinds[std::size_t(kind) % std::size(kinds)];
    const auto slab = [](Vec2 p) {
        return polygon(p, {{-0.6f, -0.6f}, {0, -0.88f}, {0.6f, -0.6f}, {0.66f, 0.5f}, {0, 0.88f}, {-0.66f, 0.5f}});
    };
    const auto shard = [](Vec2 p) {
        return polygon(p,
                       {{-0.7f, 0.1f}, {-0.3f, -0.6f}, {0.5f, -0.72f}, {0.75f, 0.2f}, {0.2f, 0.72f}, {-0.45f, 0.62f}});
    };
    return {{whole ? std::function<float(Vec2)>(slab) : shard, whole ? violet : slate}, sign(glyph, dye, {}, 0.42f)};
}

// ---- equipment

Thing blade(Color dye) {
    const auto at = [](Vec2 p) { return turned(p, 45); };
    return {{[at](Vec2 p) {
                 return stroke(at(p), {0, 0.5f}, {0, 0.95f}, 0.17f);
             },
             wood},
            {[at](Vec2 p) {
                 return polygon(at(p), {{0, -1.1f}, {0.19f, -0.8f}, {0.19f, 0.42f}, {-0.19f, 0.42f}, {-0.19f, -0.8f}});
             },
             steel},
            {[at](Vec2 p) {
                 return stroke(at(p), {-0.42f, 0.46f}, {0.42f, 0.46f}, 0.2f);
             },
             dye},
            {[at](Vec2 p) {
                 return disc(at(p), {0, 1.02f}, 0.13f);
             },
             dye}};
}
Thing mail(Color dye) {
    return {{[](Vec2 p) {
                 return without(polygon(mirrored(p), {{-0.1f, -0.66f},
                                                      {0.4f, -0.7f},
                                                      {0.86f, -0.36f},
                                                      {0.7f, 0.1f},
                                                      {0.52f, 0},
                                                      {0.5f, 0.74f},
                                                      {-0.1f, 0.74f}}),
                                disc(p, {0, -0.78f}, 0.28f));
             },
             dye},
            rod({0, -0.36f}, {0, 0.24f}, 0.06f, cream),
            bar({-0.52f, 0.28f, 1.04f, 0.18f}, 0.04f, wood),
            dot({0, 0.37f}, 0.13f, gold)};
}
Thing helm(Color dye) {
    return {{[](Vec2 p) {
                 return std::max(ring(p, {0, -0.1f}, 0.74f, 0.22f), p.y + 0.1f);
             },
             coral},
            {[](Vec2 p) {
                 return all(std::max(disc(p, {0, 0}, 0.66f), p.y - 0.2f), box(p, {-0.66f, 0, 1.32f, 0.72f}, 0.16f));
             },
             dye},
            {[](Vec2 p) {
                 return all(stroke(p, {-0.36f, 0.1f}, {0.36f, 0.1f}, 0.17f), stroke(p, {0, 0.1f}, {0, 0.72f}, 0.13f));
             },
             ink}};
}
Thing boot(Color dye) {
    return {{[](Vec2 p) {
                 return polygon(
                     p,
                     {{-0.42f, -0.6f}, {0.18f, -0.6f}, {0.18f, 0.08f}, {0.7f, 0.28f}, {0.78f, 0.62f}, {-0.46f, 0.62f}});
             },
             dye},
            bar({-0.52f, -0.82f, 0.8f, 0.32f}, 0.1f, cream),
            rod({-0.44f, 0.68f}, {0.74f, 0.68f}, 0.16f, bark)};
}
Thing band(Color dye) {
    return {{[](Vec2 p) {
                 return ring(p, {0, 0.28f}, 0.48f, 0.2f);
             },
             gold},
            {[](Vec2 p) { return engine::ui::toStar(p + Vec2(0, 0.42f), 6, 0.44f, 0.87f); }, dye},
            dot({-0.1f, -0.5f}, 0.09f, white)};
}
Thing pendant(Color dye) {
    return {{[](Vec2 p) {
                 return std::max(ring(p, {0, -0.72f}, 0.62f, 0.1f), -0.8f - p.y);
             },
             gold},
            {[](Vec2 p) { return engine::ui::toStar(p - Vec2(0, 0.32f), 4, 0.62f, 0.72f); }, gold},
            {[](Vec2 p) { return engine::ui::toStar(p - Vec2(0, 0.32f), 4, 0.4f, 0.72f); }, dye}};
}

// ---- what there is one of

Thing key() {
    return {{[](Vec2 p) {
                 return ring(p, {-0.45f, -0.4f}, 0.3f, 0.18f);
             },
             clay},
            {[](Vec2 p) {
                 return all(stroke(p, {-0.22f, -0.18f}, {0.7f, 0.7f}, 0.18f),
                            stroke(p, {0.66f, 0.66f}, {0.86f, 0.4f}, 0.16f),
                            stroke(p, {0.36f, 0.36f}, {0.56f, 0.12f}, 0.16f));
             },
             clay}};
}
Thing cloud() {
    return {{[](Vec2 p) {
                 return all(disc(p, {-0.42f, 0.1f}, 0.38f), disc(p, {0.08f, -0.18f}, 0.48f),
                            disc(p, {0.5f, 0.14f}, 0.34f), box(p, {-0.5f, 0, 1.1f, 0.48f}, 0.22f));
             },
             sky}};
}
Thing bread() {
    return {{[](Vec2 p) {
                 return stroke(p, {-0.42f, 0.22f}, {0.42f, -0.22f}, 0.86f);
             },
             clay},
            rod({-0.5f, -0.02f}, {-0.32f, 0.34f}, 0.1f, cream),
            rod({-0.1f, -0.22f}, {0.08f, 0.14f}, 0.1f, cream),
            rod({0.28f, -0.42f}, {0.46f, -0.06f}, 0.1f, cream)};
}
Thing whistle() {
    return {dot({-0.25f, 0.2f}, 0.52f, steel), bar({-0.25f, -0.32f, 1.1f, 0.4f}, 0.06f, steel),
            dot({-0.25f, 0.2f}, 0.2f, ink)};
}
Thing lantern() {
    return {{[](Vec2 p) {
                 return ring(p, {0, -0.68f}, 0.2f, 0.1f);
             },
             wood},
            bar({-0.42f, -0.38f, 0.84f, 0.96f}, 0.1f, gold),
            sign(Glyph::Flame, coral, {0, 0.1f}, 0.34f),
            rod({-0.44f, -0.42f}, {0.44f, -0.42f}, 0.24f, wood),
            rod({-0.5f, 0.66f}, {0.5f, 0.66f}, 0.22f, wood)};
}
Thing bandage() {
    return {dot({-0.15f, 0}, 0.68f, cream), bar({-0.15f, 0.38f, 1, 0.3f}, 0.06f, cream), dot({-0.15f, 0}, 0.36f, sand),
            sign(Glyph::Cross, coral, {-0.15f, 0}, 0.26f)};
}
Thing comb() {
    return {{[](Vec2 p) {
                 const float tooth = std::abs(p.x - std::round(p.x / 0.28f) * 0.28f) - 0.07f;
                 return all(box(p, {-0.78f, -0.6f, 1.56f, 0.55f}, 0.25f),
                            std::max({tooth, -0.3f - p.y, p.y - 0.68f, std::abs(p.x) - 0.72f}));
             },
             pink},
            dot({-0.36f, -0.34f}, 0.11f, white),
            dot({0, -0.34f}, 0.11f, white),
            dot({0.36f, -0.34f}, 0.11f, white)};
}
Thing flute() {
    return {rod({-0.72f, 0.62f}, {0.72f, -0.62f}, 0.34f, clay), dot({-0.3f, 0.26f}, 0.08f, ink),
            dot({0, 0}, 0.08f, ink), dot({0.3f, -0.26f}, 0.08f, ink)};
}
Thing scale() {
    return {
        {[](Vec2 p) {
             return polygon(
                 mirrored(p),
                 {{-0.1f, -0.8f}, {0.4f, -0.72f}, {0.72f, -0.2f}, {0.56f, 0.36f}, {0, 0.88f}, {-0.1f, 0.88f}});
         },
         coral},
        {[](Vec2 p) {
             return polygon(mirrored(p), {{-0.1f, -0.5f}, {0.26f, -0.46f}, {0.42f, -0.1f}, {0, 0.5f}, {-0.1f, 0.5f}});
         },
         orange}};
}

std::optional<Thing> thing(int id) {
    constexpr Color dyes[] = {stone, leaf, blue, violet, orange};  // of five grades
    if (id >= 4011 && id <= 4065) {
        constexpr Thing (*made[])(Color) = {blade, mail, helm, boot, band, pendant};
        return made[(id - 4011) / 10](dyes[(id - 1) % 10 % 5]);
    }
    if (id > 5000 && id < 5019) return rune(id % 10, id < 5010);
    if (id > 3000 && id < 3026) {
        constexpr Thing (*made[])(Color) = {page, crest, vial, charm, pennant};
        return made[(id - 3001) / 5](dyes[(id - 3001) % 5]);
    }
    switch (id) {
        case 2: return ticket(coral, Glyph::Swords);
        case 5: return coin(Glyph::Person);
        case 6: return letter();
        case 7: return bell(gold);
        case 8: return mirror();
        case 9: return flask(violet);
        case 13: return ticket(blue, Glyph::Star);
        case 15: return flask(lime);
        case 16: return flask(orange);
        case 17: return flask(coral);
        case 1520: return bandage();
        case 1521: return {{sign(Glyph::Flame, orange, {}, 0.9f)}};
        case 1522: return cloud();
        case 1523: return pennant(white);
        case 1524: return key();
        case 1525: return parcel(teal, cream);
        case 1527: return bread();
        case 1528: return jar(leaf, Glyph::Cross);
        case 1529: return whistle();
        case 1530: return scroll(cream, sign(Glyph::Flag, coral));
        case 1531: return jar(teal, Glyph::Heart);
        case 1532: return bell(steel);
        case 1533: return scroll(sand, sign(Glyph::Skull, bark));
        case 1534: return pouch(violet, sign(Glyph::Moon, cream, {0, 0.25f}, 0.36f));
        case 1535: return lantern();
        case 1536: return boot(plum);
        case 1541: return {{sign(Glyph::Swirl, sky, {}, 0.95f)}};
        case 1542: return pouch(clay, dot({0, 0.25f}, 0.26f, gold));
        case 1543: return crate(wood);
        case 1544: return chest(wood, steel);
        case 3026: return ore();
        case 3027: return ingot(steel);
        case 3028: return ingot(white);
        case 3029: return ingot(violet);
        case 3030: return ingot(gold);
        case 3031: return gem(plum);
        case 3032: return gem(coral);
        case 3033: return gem(orange);
        case 3034: return gem(blue);
        case 3035: return gem(pink);
        case 3036: return {{dot({}, 0.66f, orange), dot({-0.2f, -0.22f}, 0.14f, white)}};
        case 3037: return coin(Glyph::Crown);
        case 3038: return comb();
        case 3039: return flute();
        case 3040: return scale();
        case 3041: return scroll(gold, sign(Glyph::Flame, coral));
        case 5021: return scroll(blue, sign(Glyph::Frost, cream));
        case 6049: return crate(gold);
        case 7001: return chest(clay, steel);
        case 7002: return chest(coral, gold);
        case 7003: return crate(slate);
        case 7004: return parcel(leaf, gold);
        case 7005: return book(violet, Glyph::Card);
        case 7006: return parcel(pink, white);
        case 7007: return pouch(coral, sign(Glyph::Star, gold, {0, 0.25f}, 0.36f));
        case 7012: return scroll(cream, sign(Glyph::Person, blue));
        case 7013: return {{sign(Glyph::Card, coral, {}, 0.95f)}};
        default: return std::nullopt;
    }
}

}  // namespace item_art

std::optional<engine::ui::SpritePicture> itemSprite(std::string_view name) {
    constexpr std::string_view item = "item-";
    if (!name.starts_with(item)) return std::nullopt;
    std::optional<item_art::Thing> thing = item_art::thing(wire::readNumber<int>(name.substr(item.size())).value_or(0));
    if (!thing) return std::nullopt;
    return item_art::picture(std::move(*thing));
}

}  // namespace sample
