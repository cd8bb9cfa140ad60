/*
 * Finds a picture for a sprite name and paints it from shapes on a canvas. socialSprite tries its
 * groups in order, borrowed pictures first and numbered faces last, and returns at the first match
 * or gives nullopt. A result carries a callable that paints later, so whatever it uses must still
 * exist then: table entries are held by reference because the tables last as long as the program,
 * and loop variables and parsed values are copied.
 */
#include "sample/standins/social_sprites.h"

#include "engine/ui/canvas.h"
#include "engine/ui/paint.h"
#include "engine/ui/theme.h"
#include "sample/standins/glyphs.h"
#include "wire/number.h"

namespace sample {
namespace social_art {

using engine::Color;
using engine::rgb;
using engine::Texture;
using engine::Vec2;
using engine::ui::Canvas;
using engine::ui::SpritePicture;
namespace theme = engine::ui::theme;

constexpr Color white = rgb(0xffffff), night = rgb(0x1d1a2c), gold = rgb(0xf6c453), red = rgb(0xe86a56);

Color light(Color color) { return Canvas::mix(color, white, 0.4f); }
Color dark(Color color) { return Canvas::mix(color, night, 0.5f); }
// Negative inside the disc. The values are captured by copy because the shape outlives this call.
auto disc(Vec2 middle, float radius) {
    return [=](Vec2 p) { return glm::length(p - middle) - radius; };
}

// ---- frames

constexpr std::pair<std::string_view, std::string_view> sameAs[] = {
    {"phb-d1", "ybzl-phd1"},        {"phb-d2", "ybzl-phd2"},        {"hy-wjd1", "ybzl-phd1"},  {"hy-wjd2", "ybzl-phd2"},
    {"phb-jsd2", theme::panel},     {"ybzl-phxqd1", theme::window}, {"yeqian1", theme::tabOn}, {"yeqian2", theme::tab},
    {"anniu2", theme::otherButton}, {"hyqc-d2", theme::cell},       {"hyqc-d3", theme::panel}, {"txk-di", theme::slot}};

struct Plate {
    std::string_view name;
    Color fill, edge;
};
constexpr Plate plates[] = {{"phb-d3", rgb(0x35606c), rgb(0x5cc4c0)},
                            {"hy-ltd2", rgb(0xfdf4e0), rgb(0xc4a981)},
                            {"hy-ltd2-01", rgb(0xd9eefc), rgb(0x00b8f4)},
                            {"hy-ltd2-02", rgb(0xfcdcd9), rgb(0xf63e3e)},
                            {"hy-ltd2-03", rgb(0xfcf2cf), rgb(0xe5b50e)},
                            {"lt-xkd2", rgb(0x38a3a5), rgb(0xb8ece6)},
                            {"lt-xkd3", rgb(0x4f86d9), rgb(0xb9d4ff)},
                            {"lt-xkd4", rgb(0x5f9a4c), rgb(0xe2f6c4)},
                            {"lt-xkd5", rgb(0xd4574a), rgb(0xffb9a8)},
                            {"lt-xkd6", rgb(0x8a66b8), rgb(0xd9c4f6)},
                            {"hyqc-win", rgb(0xb8503f), gold},
                            {"hyqc-failed", rgb(0x3f4a6e), rgb(0x9aa7cf)},
                            {"hyqc-win-1", gold, gold},
                            {"hyqc-failed-2", rgb(0x9aa7cf), rgb(0x9aa7cf)},
                            {"hyqc-icon1", rgb(0xb8503f), gold},
                            {"hyqc-icon2", rgb(0x3f4a6e), rgb(0x9aa7cf)}};

// The inner radius is the outer one less the inset, 9 - 1.5 = 7.5, which keeps the edge equally
// wide around the corners.
Texture plate(const Plate& look) {
    return Canvas(28, 28)
        .box({0, 0, 28, 28}, 9, look.edge, look.edge)
        .box({1.5f, 1.5f, 25, 25}, 7.5f, look.fill, look.fill)
        .done();
}

// ---- signs

struct Sign {
    std::string_view name;
    Glyph glyph;
    Color color;
};
// For the quieter one of two signs with the same glyph: lt-anbq01 has this colour and lt-anbq02 is
// gold.
constexpr Color idle = rgb(0x8d86ad);
constexpr Sign signs[] = {{"like", Glyph::Heart, red},          {"chat-bubble", Glyph::Chat, white},
                          {"hyqc-title1", Glyph::Swords, gold}, {"hyqc-title2", Glyph::Swords, idle},
                          {"lt-anbq01", Glyph::Face, idle},     {"lt-anbq02", Glyph::Face, gold},
                          {"lt-anzr01", Glyph::Flag, idle},     {"lt-anzr02", Glyph::Flag, gold},
                          {"lt-anyb01", Glyph::Person, idle},   {"lt-anyb02", Glyph::Person, gold}};

Texture sign(const Sign& look) {
    const auto shape = [glyph = look.glyph](float grown) {
        // One glyph unit is 20 pixels here. Multiplying by 20 again turns the distance back into
        // pixels, so grown = 2 gives a dark rim of two pixels.
        return [=](Vec2 p) { return distanceTo(glyph, (p - Vec2(24)) / 20.0f) * 20 - grown; };
    };
    return Canvas(48, 48).shape(shape(2), night, night).shape(shape(0), light(look.color), look.color).done();
}

Texture dot() {
    return Canvas(20, 20).shape(disc(Vec2(10), 10), white, white).shape(disc(Vec2(10), 8), light(red), red).done();
}

Texture medal(int place) {
    constexpr Color metals[] = {gold, rgb(0xc3cbe0), rgb(0xd98b54)};
    // place must be 1, 2 or 3, as socialSprite passes it.
    const Color metal = metals[place - 1];
    Canvas canvas(56, 56);
    canvas.shape(disc(Vec2(28), 26), dark(metal), dark(metal))
        .shape(disc(Vec2(28), 24), light(metal), metal)
        .shape(disc(Vec2(28), 19), metal, light(metal));
    // Strokes are 5 wide and 8 apart, centred on 28: one runs from 25.5 to 30.5, three from 17.5
    // to 38.5.
    for (int stroke = 0; stroke < place; ++stroke)  // a Roman numeral
        canvas.box({29.5f - 4 * float(place) + 8 * float(stroke), 17, 5, 22}, 2, dark(metal), dark(metal));
    return canvas.done();
}

Texture letter(bool sealed) {
    // Both flaps start and end at the same points and only the tip differs. The closed one is
    // drawn either way; on an open letter it is the fold, and the seal sits on its tip otherwise.
    constexpr Vec2 closedFlap[] = {{6, 14}, {32, 34}, {58, 14}}, openFlap[] = {{6, 14}, {32, 3}, {58, 14}};
    const Color paper = sealed ? rgb(0xfdf4e0) : rgb(0xa79fc6);
    Canvas canvas(64, 56);
    canvas.box({3, 12, 58, 40}, 5, paper, Canvas::mix(paper, night, 0.15f)).line(closedFlap, 2, dark(paper));
    return sealed ? canvas.shape(disc({32, 33}, 7), light(red), red).done() : canvas.line(openFlap, 3, paper).done();
}

// Two frames side by side; in the second it blinks.
Texture face(int number) {
    constexpr Color skins[] = {rgb(0xffd45e), rgb(0xffa66b), rgb(0x9fd87a), rgb(0x8cc4ff), rgb(0xf7a6c8)};
    // Five skins and four moods share no factor, so 20 numbers in a row all look different and 20
    // looks like 0 again. The number mustn't be negative.
    const Color skin = skins[number % 5];
    const int mood = number % 4;
    Canvas canvas(92, 38);
    for (int frame = 0; frame < 2; ++frame) {
        // Each frame is 46 wide, so the middles are at 23 and 69.
        const Vec2 at(23 + 46 * frame, 19);
        canvas.shape(disc(at, 18), dark(skin), dark(skin)).shape(disc(at, 16.5f), light(skin), skin);
        for (const float side : {-6.0f, 6.0f})
            canvas.box({at.x + side - 2, at.y - (frame ? 5 : 8), 4, frame ? 2.0f : 7.0f}, 1, night, night);
        // Canvas y grows downward: a bend of 4 puts the ends of the mouth at 5 and its middle at
        // 9, a smile. -4 turns it over and 0 is a straight line.
        const float bend = mood == 0 ? 4 : mood == 1 ? -4 : 0;
        const Vec2 mouth[] = {at + Vec2(-8, 7 - bend / 2), at + Vec2(-3, 7 + bend / 2), at + Vec2(3, 7 + bend / 2),
                              at + Vec2(8, 7 - bend / 2)};
        if (mood == 3)
            canvas.shape(disc(at + Vec2(0, 7), 4.5f), night, red);
        else
            canvas.line(mouth, 2.5f, night);
    }
    return canvas.done();
}

}  // namespace social_art

std::optional<engine::ui::SpritePicture> socialSprite(std::string_view name) {
    using namespace social_art;
    const engine::Vec4 unsliced(0);
    // A match returns whatever the other lookup gives, even if that is nothing; the groups below
    // aren't tried then.
    for (const auto& [alias, other] : sameAs)
        if (name == alias)
            return other.starts_with("theme/") ? engine::ui::themePicture(other) : engine::ui::standIn(other);
    // The border of 11 takes in the whole corner rounding of 9 and leaves 6 of the 28 pixels in
    // the middle.
    for (const Plate& look : plates)
        if (name == look.name) return SpritePicture{28, 28, engine::Vec4(11), [&look] { return plate(look); }};
    for (const Sign& look : signs)
        if (name == look.name) return SpritePicture{48, 48, unsliced, [&look] { return sign(look); }};
    for (const int place : {1, 2, 3})
        if (name == "ybzl-ph" + std::to_string(place))
            return SpritePicture{56, 56, unsliced, [place] { return medal(place); }};
    // Any name with this prefix gives a letter: sealed if it ends in 1, otherwise open.
    if (name.starts_with("yj-icon"))
        return SpritePicture{64, 56, unsliced, [sealed = name.ends_with('1')] { return letter(sealed); }};
    if (name == "unread-dot") return SpritePicture{20, 20, unsliced, dot};
    // The remainder is taken before the cast, so a huge number can't turn negative and index
    // outside the skins; @105 looks like @5. If no number can be read, the name falls through to
    // nullopt.
    if (const auto number = name.starts_with('@') ? wire::readNumber<unsigned>(name.substr(1)) : std::nullopt)
        return SpritePicture{92, 38, unsliced, [number] { return face(int(*number % 100)); }};
    return std::nullopt;
}

}  // namespace sample
