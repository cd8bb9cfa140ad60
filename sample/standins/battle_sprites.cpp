/*
 * Finds and paints the pictures of the battle screen. sprite looks a name up in a fixed table
 * first, then goes by its prefix, and signOf picks a glyph and a colour from the words in such a
 * name. What sprite returns is a size with a painting function, so a picture is painted only when
 * that function runs. The painters share a few parts: medal makes the round ground, and stamp puts
 * a glyph with its shadow on a canvas. The turn dial and the arrow ribbon are painted at once
 * instead.
 */
#include "sample/standins/battle_sprites.h"

#include "engine/ui/canvas.h"
#include "sample/standins/glyphs.h"

namespace sample {
namespace battle_art {

using engine::Color;
using engine::rgb;
using engine::Texture;
using engine::Vec2;
using engine::Vec4;
using ui::Canvas;
using ui::SpritePicture;

constexpr Color white = rgb(0xffffff), night = rgb(0x1d1a2c), red = rgb(0xe2574c), orange = rgb(0xf08a3c),
                gold = rgb(0xf2b63c), green = rgb(0x58b45c), teal = rgb(0x38a3a5), ice = rgb(0x58b6ea),
                blue = rgb(0x4a7fd9), violet = rgb(0x8a62cf), rose = rgb(0xe0628f), slate = rgb(0x6a6299),
                brown = rgb(0xa9713f);

Color lighter(Color color, float share) { return Canvas::mix(color, white, share); }
Color darker(Color color, float share) { return Canvas::mix(color, night, share); }
auto discAt(Vec2 middle, float radius) {
    return [=](Vec2 p) { return glm::length(p - middle) - radius; };
}

struct Sign {
    Glyph glyph;
    Color dye;
};

// In light on its own shadow.
void stamp(Canvas& canvas, Sign sign, Vec2 middle, float radius) {
    const auto at = [=](Vec2 shift) {
        return [=](Vec2 p) {
            const Vec2 q = (p - middle - shift) / radius;
            // Beyond the square root of 2, the corner of the unit square, the glyph isn't measured
            // and a positive distance leaves the pixel alone.
            return glm::dot(q, q) > 2 ? radius : distanceTo(sign.glyph, q) * radius;
        };
    };
    // The shadow goes first so that the light glyph covers it. At radius 37 it lies about 3 pixels
    // lower.
    canvas.shape(at({0, radius / 12}), darker(sign.dye, 0.65f), darker(sign.dye, 0.65f))
        .shape(at({0, 0}), white, lighter(sign.dye, 0.7f));
}

// ---- icons. The first word that a name holds chooses its sign.

Sign signOf(std::string_view name) {
    using G = Glyph;
    // A row holds words with one space between them. Rows are tried from the top, so their order
    // settles names that fit several: "knight" holds "night" and "warlock" holds "lock", and both
    // get their own sign only because their rows come first. Two spaces together would make an
    // empty word, which is found in every name.
    static constexpr std::pair<std::string_view, Sign> words[] = {
        {"bath spores jelly", {G::Drop, teal}},
        {"twice_born second_dawn", {G::Sun, gold}},
        {"parts warranty nothing_wasted places", {G::Cycle, slate}},
        {"breathe_out forest_air _wing missed_me slippery", {G::Wind, ice}},
        {"warrior swing slam rage _axe muscles arms", {G::Axe, red}},
        {"duel war_ l_war finish fight attack twin_strike riposte momentum", {G::Swords, orange}},
        {"sword crescent blade keen crit spear through", {G::Sword, teal}},
        {"archer arrow skewer moonshot long_draw", {G::Bow, green}},
        {"assassin leap hook hidden backstab _sting", {G::Dagger, violet}},
        {"knight oath face_me guard ward defence hide tough steadfast sheltered shield armour cover helmet skin iron",
         {G::Shield, blue}},
        {"ember meteors ash burn tinder fervour dragon stoke fire brand", {G::Flame, orange}},
        {"frost ice_ frozen cold chilled", {G::Frost, ice}},
        {"overload storm numb quick machine thunder spark static", {G::Bolt, gold}},
        {"venom poison mud flask", {G::Drop, green}},
        {"bleed blood feeding", {G::Drop, red}},
        {"mana element", {G::Drop, blue}},
        {"priest mending regrowth healing care gentle", {G::Cross, green}},
        {"kiss _hp life undying together heart pulse reserve", {G::Heart, rose}},
        {"warlock", {G::Swirl, violet}},
        {"hex gloom elf night moon", {G::Moon, violet}},
        {"daybreak sunpath idea angel envoy skies bless", {G::Sun, gold}},
        {"mage magic blink stun dazed chosen starfall lucky fated", {G::Star, blue}},
        {"powder kaboom pop trap goblin wire boulder", {G::Bomb, red}},
        {"haunt grave ghost soul breath demon death trouble fear bones heads wasting devour", {G::Skull, slate}},
        {"swarm", {G::Paw, gold}},
        {"burrow", {G::Paw, slate}},
        {"wolf beast brood pack howl bites pounce kin", {G::Paw, brown}},
        {"eye mirror image watch truth stare", {G::Eye, teal}},
        {"drum dancer silence danc rhythm curtain", {G::Note, rose}},
        {"whirl wheel fog worlds spinning", {G::Swirl, teal}},
        {"wind swift", {G::Wind, ice}},
        {"encore draw cards", {G::Card, violet}},
        {"lock cage roots", {G::Lock, brown}},
        {"hour limit not_yet", {G::Hourglass, gold}},
        {"lord royal", {G::Crown, gold}},
        {"assist lift lead_on", {G::Up, green}},
        {"hand halt shove", {G::Hand, brown}},
        {"villager", {G::Person, teal}},
        {"human puppet ancestor joints gang", {G::Person, brown}}};
    // The row is copied, so `list` can be used up word by word while the table stays as it is.
    for (auto [list, sign] : words)
        while (!list.empty()) {
            const std::string_view word = list.substr(0, list.find(' '));
            if (name.find(word) != name.npos) return sign;
            // Drops the word and the space after it. The last word has no space, and the smaller
            // value keeps the cut within the text.
            list.remove_prefix(std::min(list.size(), word.size() + 1));
        }
    return {G::Star, slate};
}

Texture tile(Sign sign, int size) {
    const float s = float(size);
    const Vec2 middle(s / 2);
    // The sine is below 0 in twelve sectors, which become the rays. Times the distance from the
    // middle and divided by 12, it is near the distance in pixels to a ray's edge, so the edges
    // stay equally sharp from the middle outwards. The greater of it and the box cuts the rays off
    // at the inner border.
    const auto rays = [=](Vec2 p) {
        const Vec2 q = p - middle;
        return std::max(std::sin(std::atan2(q.x, q.y) * 12) * glm::length(q) / 12,
                        Canvas::toBox(p, {2, 2, s - 4, s - 4}, 9));
    };
    Canvas canvas(size, size);
    canvas.box({0, 0, s, s}, 11, lighter(sign.dye, 0.5f), darker(sign.dye, 0.6f))
        .box({2, 2, s - 4, s - 4}, 9, lighter(sign.dye, 0.08f), darker(sign.dye, 0.42f))
        .shape(rays, rgb(0xffffff, 0.13f), rgb(0xffffff, 0.04f))
        .shape(discAt(middle, s * 0.24f), rgb(0xffffff, 0.3f), rgb(0xffffff, 0.3f), s * 0.45f);
    stamp(canvas, sign, middle, s * 0.33f);
    return canvas.done();
}

// Gives the canvas before done(), so that callers can paint on it. At size 56 the rings have radii
// 28, 26.5 and 24.
Canvas medal(Color dye, int size) {
    const Vec2 middle(float(size) / 2);
    Canvas canvas(size, size);
    canvas.shape(discAt(middle, middle.x), darker(dye, 0.7f), darker(dye, 0.8f))
        .shape(discAt(middle, middle.x - 1.5f), lighter(dye, 0.7f), darker(dye, 0.3f))
        .shape(discAt(middle, middle.x - 4), lighter(dye, 0.15f), darker(dye, 0.25f));
    return canvas;
}

SpritePicture badge(Sign sign, int size = 56) {
    return {size, size, Vec4(0), [=] {
                Canvas canvas = medal(sign.dye, size);
                stamp(canvas, sign, Vec2(float(size) / 2), float(size) * 0.28f);
                return canvas.done();
            }};
}

SpritePicture bare(Sign sign) {
    return {40, 40, Vec4(0), [=] {
                // 17 pixels of glyph and 2.5 of dark edge make 19.5, just inside the half size of
                // 20.
                const auto outline = [=](Vec2 p) { return distanceTo(sign.glyph, (p - 20.0f) / 17.0f) * 17; };
                return Canvas(40, 40)
                    .shape([=](Vec2 p) { return outline(p) - 2.5f; }, darker(sign.dye, 0.8f), darker(sign.dye, 0.8f))
                    .shape(outline, lighter(sign.dye, 0.55f), sign.dye)
                    .done();
            }};
}

// ---- cards, buttons, bars

// Its picture lies over the upper part, its texts on the paper below.
SpritePicture cardFrame(Color dye) {
    // The margins of 20 hold the round corners, since the paper's begin at 7 and end at 15. So the
    // frame can stretch without bending them.
    return {64, 64, Vec4(20), [=] {
                return Canvas(64, 64)
                    .box({0, 0, 64, 64}, 14, darker(dye, 0.75f), darker(dye, 0.8f))
                    .box({1.5f, 1.5f, 61, 61}, 12.5f, lighter(dye, 0.55f), dye)
                    .box({3.5f, 3.5f, 57, 57}, 10.5f, lighter(dye, 0.1f), darker(dye, 0.2f))
                    .box({7, 7, 50, 50}, 8, rgb(0xfdf4e0), rgb(0xefdfbd))
                    .done();
            }};
}

Texture costGem() {  // dark enough for a red number
    return medal(blue, 64).shape(discAt(Vec2(32), 26), rgb(0x0c1026), rgb(0x18224a)).done();
}

SpritePicture speedButton(int arrows) {
    return {56, 56, Vec4(0), [=] {
                const Color dye = arrows == 1 ? slate : teal;
                Canvas canvas = medal(dye, 56);
                // More arrows are smaller so that they fit: a radius of 14 for one, 12 for two, 10
                // for three. They are set around 28; three stand at 16.5, 28 and 39.5.
                const float radius = 16 - 2 * float(arrows);
                for (int i = 0; i < arrows; ++i)
                    stamp(canvas, {Glyph::Play, dye}, {28 + (float(i) - float(arrows - 1) / 2) * radius * 1.15f, 28},
                          radius);
                return canvas.done();
            }};
}

// The margin equals the corner radius, so only the straight part stretches. `size` has to be more
// than twice `radius` to leave such a part: 32 with 14 leaves 4 pixels.
SpritePicture pill(Color top, Color bottom, int size, float radius) {
    return {size, size, Vec4(radius), [=] {
                return Canvas(size, size).box({0, 0, float(size), float(size)}, radius, top, bottom).done();
            }};
}

SpritePicture glow() {
    return {72, 72, Vec4(32), [] {
                return Canvas(72, 72).box({9, 9, 54, 54}, 18, rgb(0xfff2a8), rgb(0xffc84a), 16).done();
            }};
}

SpritePicture band() {  // fades out at both ends
    // The edges are at x 18 and 110, and 18 is half the softness of 36, so the fade has room at
    // both ends.
    return {128, 8, Vec4(0), [] {
                return Canvas(128, 8).shape([](Vec2 p) { return std::abs(p.x - 64) - 46; }, white, white, 36).done();
            }};
}

std::optional<SpritePicture> sprite(std::string_view name) {
    using G = Glyph;
    // Built at the first call and kept. A name found here wins over the prefixes below.
    static const std::map<std::string_view, SpritePicture> named{
        {"card_oak", cardFrame(brown)},
        {"card_silver", cardFrame(rgb(0x9aa7c0))},
        {"card_ember", cardFrame(red)},
        {"card_ui_oak", cardFrame(brown)},
        {"card_ui_silver", cardFrame(rgb(0x9aa7c0))},
        {"card_ui_ember", cardFrame(red)},
        {"zd-zd", badge({G::Cycle, green})},
        {"zd-sd", badge({G::Cycle, slate})},
        {"zd-sd1", speedButton(1)},
        {"zd-sd2", speedButton(2)},
        {"zd-sd3", speedButton(3)},
        {"js-x1", pill(rgb(0xb4f07a), rgb(0x4fae45), 8, 2.5f)},
        {"js-x2", pill(rgb(0xff9a80), rgb(0xdc3c34), 8, 2.5f)},
        {"zdjm-jt1", bare({G::Up, rgb(0x36d8e5)})},
        {"zdjm-jt3", bare({G::Up, red})},
        {"tj-yq01", pill(rgb(0x5cc4c0), teal, 32, 10)},
        {"tj-yq02", pill(rgb(0x57517a), rgb(0x4a4568), 32, 10)},
        {"battle/fill", pill(white, rgb(0xc8c8c8), 8, 2.5f)},
        {"battle/pill", pill(white, white, 32, 14)},
        {"battle/glow", glow()},
        {"battle/band", band()},
        {"battle/gem", {64, 64, Vec4(0), [] { return medal(rgb(0x274a9c), 64).done(); }}},
        {"battle/cost", {64, 64, Vec4(0), [] { return costGem(); }}},
        {"battle/surrender", badge({G::Flag, red})},
        {"battle/chat", badge({G::Chat, slate})},
        {"battle/help", badge({G::Question, slate})},
        {"battle/terms", badge({G::Info, slate})},
        {"battle/deck", badge({G::Card, violet})},
        {"battle/fleeting", badge({G::Hourglass, teal})},
        {"battle/single-use", badge({G::Flame, orange})},
        {"battle/lock", bare({G::Lock, gold})},
        {"battle/next", bare({G::Swords, gold})},
        {"battle/best", bare({G::Crown, gold})},
        {"battle/hp", bare({G::Heart, red})},
        {"battle/attack", bare({G::Sword, orange})},
        {"battle/defence", bare({G::Shield, blue})},
        {"battle/magic", bare({G::Star, violet})},
        {"battle/bomb", bare({G::Bomb, red})}};
    static constexpr std::string_view careers[] = {"",         "warrior", "sword",  "archer",  "knight",
                                                   "assassin", "mage",    "priest", "warlock", "dancer"};
    if (const auto found = named.find(name); found != named.end()) return found->second;
    // The sign is chosen now and held by value, so the painter doesn't need the text of `name`
    // later.
    if (name.starts_with("skill_"))
        return SpritePicture{112, 112, Vec4(0), [sign = signOf(name)] { return tile(sign, 112); }};
    if (name.starts_with("buff_"))
        return SpritePicture{48, 48, Vec4(0), [sign = signOf(name)] { return tile(sign, 48); }};
    if (name.starts_with("ability_")) return badge(signOf(name), 64);
    if (name.starts_with("lineup_")) return badge(signOf(name));
    if (!name.starts_with("zdkp-jn0")) return std::nullopt;
    // The prefix has 8 characters, so a digit as the ninth and last picks the career: "zdkp-jn03"
    // gives archer and its bow. The length is tested first, which keeps name[8] in range; other
    // endings get the villager.
    return badge(name.size() == 9 && std::isdigit(name[8]) ? signOf(careers[name[8] - '0']) : signOf("villager"));
}

Texture dial() {
    constexpr int size = 168;
    constexpr Vec2 middle(size / 2);
    Canvas canvas = medal(gold, size);
    // Each stands upright when the dial has turned it to the bottom.
    for (const auto& [degrees, third] :
         {std::pair(-90.0f, Sign{Glyph::Card, teal}), std::pair(30.0f, Sign{Glyph::Card, red}),
          std::pair(150.0f, Sign{Glyph::Swords, orange})}) {
        // A plain copy for the lambdas below, since not every compiler lets them capture a
        // structured binding.
        const Sign sign = third;
        const float c = std::cos(glm::radians(degrees)), s = std::sin(glm::radians(degrees));
        // Turns a point into the sector's own axes, in which the sector points down. For -90
        // degrees its down is the right of the picture.
        const auto shown = [=](Vec2 p) {
            return Vec2(glm::dot(p - middle, Vec2(c, s)), glm::dot(p - middle, Vec2(-s, c)));
        };
        const auto sector = [=](Vec2 p) {
            const Vec2 q = shown(p);
            return std::max(glm::length(q) - (middle.x - 6), std::abs(q.x) * 0.5f - q.y * 0.866f + 1.5f);
        };
        canvas.shape(sector, darker(sign.dye, 0.1f), darker(sign.dye, 0.1f))
            .shape([=](Vec2 p) { return distanceTo(sign.glyph, (shown(p) - Vec2(0, 48)) / 21.0f) * 21; }, white, white);
    }
    return canvas.done();
}

Texture chevrons() {
    const auto chevron = [](float grown) {
        return [=](Vec2 p) {
            const float across = std::abs(p.y - 16);
            // Shifts the band one pixel to the left for each row away from the middle, so it
            // points to the right with its tip at x 28. The 0.707 makes the sideways distance one
            // at right angles to the slope, and the second part cuts the arms off after 13 rows.
            return std::max((std::abs(p.x + across - 22) - 6) * 0.707f, across - 13) - grown;
        };
    };
    Texture ribbon = Canvas(32, 32)
                         .shape(chevron(2), rgb(0x404040, 0.7f), rgb(0x404040, 0.7f))
                         .shape(chevron(0), white, white)
                         .done();
    ribbon.repeats = true;
    return ribbon;
}

}  // namespace battle_art

std::optional<ui::SpritePicture> battleSprite(std::string_view name) { return battle_art::sprite(name); }
// Paints anew at each call, as arrowRibbon does; no copy is kept here.
engine::Texture turnDial() { return battle_art::dial(); }
engine::Texture arrowRibbon() { return battle_art::chevrons(); }

}  // namespace sample
