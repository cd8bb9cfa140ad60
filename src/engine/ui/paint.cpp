/*
 * Paints UI frames, marks and icons in code, by sprite name. Both public functions turn a name
 * into a SpritePicture: a size, a border for stretching, and a function that paints the texture
 * once it is called, so a lookup by itself paints nothing. themePicture() answers names that begin
 * with "theme/" and gives nullopt for others. standIn() has an answer for whatever name it gets:
 * it tries exact names, then looser patterns, and last an icon picked by the name's hash. Those
 * patterns overlap, so the order of the tries decides the picture.
 */
#include "engine/ui/paint.h"

#include <algorithm>
#include <cmath>
#include <span>

#include "engine/ui/canvas.h"
#include "engine/ui/theme.h"

namespace engine::ui {

namespace {

constexpr Color white = rgb(0xffffff);

// One row of data for drawFrame(). The radius and the edge are in the same units as the size.
struct Frame {
    const char* name;
    int size;  // units, square
    float radius;
    Color top, bottom, edgeTop, edgeBottom;
    // Thickness of the rim. Rows that end after the four colours, such as "zkd01", take this
    // default.
    float edge = 1.5f;
};
// A frame is stretched in its middle, so one small square serves all sizes.
constexpr Frame frames[] = {
    {theme::window, 48, 16, rgb(0x4d4868), rgb(0x3b3754), rgb(0x8d86ad), rgb(0x57517a), 2},
    {theme::panel, 32, 10, rgb(0x2c2940, 0.85f), rgb(0x28253b, 0.85f), rgb(0x1e1b2d), rgb(0x57517a), 1.5f},
    {theme::cell, 32, 10, rgb(0x67608a), rgb(0x575177), rgb(0x8d86ad), rgb(0x47426a), 1.5f},
    {theme::slot, 32, 10, rgb(0x252236), rgb(0x322e48), rgb(0xa79fc6), rgb(0x7a739c), 2},
    {theme::mainButton, 40, 14, rgb(0xffd97e), rgb(0xf0a94a), rgb(0xfff0c9), rgb(0xb87427), 2},
    {theme::otherButton, 40, 14, rgb(0x8f88c4), rgb(0x6a6299), rgb(0xbdb6e4), rgb(0x4b4574), 2},
    {theme::tab, 40, 12, rgb(0x57517a), rgb(0x4a4568), rgb(0x766f9c), rgb(0x3a3654), 1.5f},
    {theme::tabOn, 40, 12, rgb(0x5cc4c0), rgb(0x38a3a5), rgb(0xb8ece6), rgb(0x23706f), 2},
    {theme::input, 32, 10, rgb(0x211e31), rgb(0x2a273d), rgb(0x171522), rgb(0x766f9c), 1.5f},
    {theme::paper, 32, 10, rgb(0xfdf4e0), rgb(0xf1e2c3), rgb(0xffffff), rgb(0xc4a981), 1.5f},
    {theme::bar, 20, 9, rgb(0x1a1827), rgb(0x262338), rgb(0x12101b), rgb(0x57517a), 1},
    {theme::barFill, 20, 9, rgb(0xbfe38a), rgb(0x6fb35c), rgb(0xe2f6c4), rgb(0x4a8a46), 1},
};

// Frames that shops and bag ask for by name: rows and tabs, plain and chosen; the mark around a chosen icon; discount
// badges.
constexpr Color gold = rgb(0xf6c453);
// standIn() compares these before it tries patterns. "rw-xzd3", for one, holds "-x" and ends in 3,
// so itemFrame() would turn it into a strip of three stars.
constexpr Frame namedFrames[] = {
    {"ybzl-phd1", 32, 10, rgb(0x4d4868), rgb(0x433e5d), rgb(0x766f9c), rgb(0x57517a)},
    {"ybzl-phd2", 32, 10, rgb(0x3b3754), rgb(0x322e48), gold, gold, 3},
    {"cz-lqzxd1", 32, 10, rgb(0x4d4868), rgb(0x433e5d), rgb(0x766f9c), rgb(0x57517a)},
    {"cz-lqzxd2", 32, 10, rgb(0x3b3754), rgb(0x322e48), gold, gold, 3},
    {"rw-xzd3", 32, 10, rgb(0x4d4868), rgb(0x433e5d), rgb(0x766f9c), rgb(0x57517a)},
    {"rw-xzd4", 32, 10, rgb(0x3b3754), rgb(0x322e48), gold, gold, 3},
    {"jb-xzd1", 32, 10, rgb(0x3b3754), rgb(0x322e48), gold, gold, 3},
    {"hdlb-z5", 40, 12, rgb(0xb8503f), rgb(0x8f3433), gold, rgb(0xb87427), 2},
    {"zkd01", 24, 9, rgb(0x6fb35c), rgb(0x4a8a46), rgb(0xe2f6c4), rgb(0x2f6b3a)},
    {"zkd02", 24, 9, rgb(0xf29a4b), rgb(0xd9772b), rgb(0xfff0c9), rgb(0x8a5a1e)},
    {"zkd03", 24, 9, rgb(0xf0806c), rgb(0xd4574a), rgb(0xffb9a8), rgb(0x99382b)},
};
constexpr std::string_view choiceMarks[] = {"zb-xz", "qiyue-xz", "js-xk", "yp-kxz"};

// Gives four equal borders, whose corners keep their shape while the middle stretches. The window
// frame, 48 wide with a border of 16 + 2 = 18, keeps 12 units to stretch.
SpritePicture sliced(int size, float border, std::function<Texture()> draw) {
    return {size, size, Vec4(border), std::move(draw)};
}

Texture drawFrame(const Frame& f) {
    const Rect all{0, 0, float(f.size), float(f.size)};
    // The rim is what the second box leaves uncovered of the first. Its radius shrinks by the edge
    // to keep both corners concentric: for the window frame, 48 and radius 16 outside, 44 and
    // radius 14 inside.
    return Canvas(f.size, f.size)
        .box(all, f.radius, f.edgeTop, f.edgeBottom)
        .box({f.edge, f.edge, all.width - 2 * f.edge, all.height - 2 * f.edge}, f.radius - f.edge, f.top, f.bottom)
        .done();
}

constexpr Color dyes[] = {rgb(0xe86a56), rgb(0xf29a4b), rgb(0xf2b63c), rgb(0x8fc05a), rgb(0x4fa46a),
                          rgb(0x38a3a5), rgb(0x4f86d9), rgb(0x7f6bd0), rgb(0x9a5aa8), rgb(0xe57f9c)};

// 32-bit FNV-1a, which gives the same number in every run, unlike std::hash, which promises no
// such thing. Icons keep their looks between runs because of it.
std::uint32_t hashOf(std::string_view name) {
    std::uint32_t hash = 2166136261u;
    // Without the cast, a byte above 127 would be negative where char is signed, and the hash
    // would differ between platforms.
    for (char c : name) hash = (hash ^ std::uint8_t(c)) * 16777619u;
    // The shift binds tighter than the xor: high bits are folded into the low ones, which are the
    // ones drawIcon() picks by.
    return hash ^ hash >> 15;
}

Texture drawIcon(std::uint32_t hash) {
    constexpr float size = theme::icon;
    constexpr Color dark = rgb(0x33304a);
    // The remainder picks one of ten dyes and bits 9 to 11 pick one of eight signs below. Adding a
    // dye therefore changes the colour of existing icons.
    const Color dye = dyes[hash % std::size(dyes)];
    const auto mix = Canvas::mix;
    Canvas canvas(theme::icon, theme::icon);
    canvas.box({0, 0, size, size}, 14, mix(dye, white, 0.65f), mix(dye, dark, 0.55f))
        .box({2, 2, size - 4, size - 4}, 12, mix(dye, white, 0.28f), mix(dye, dark, 0.12f));
    const auto sign = [&](Vec2 shift, Color color, Color end) {
        const Vec2 middle = Vec2(size / 2) + shift;
        const auto inside = [=](Vec2 p) {
            const Vec2 q = p - middle;
            // Spares the sums for far pixels. A new sign must stay within 24 of the middle or it
            // gets cut; the lowered one in case 6 already reaches for 3 + 20 = 23.
            if (glm::length(q) > 24) return 1.0f;  // beyond every sign
            // Shift first, then mask: the value is 0 to 7, and 7 falls to the default, a cross
            // made as the union (the smaller distance) of two bars.
            switch (hash >> 9 & 7) {
                case 0: return glm::length(q) - 15;
                case 1: return toStar(q, 5, 19, 0.5f);
                case 2: return toStar(q, 4, 20, 0.45f);
                case 3: return toStar(q, 6, 17, 0.8660254f);
                case 4: return toStar(q, 4, 18, 0.70710678f);
                case 5: return std::abs(glm::length(q) - 12) - 4;
                case 6: return toStar(q + Vec2(0, -3), 3, 20, 0.5f);
                default:
                    return std::min(Canvas::toBox(q, {-16, -5, 32, 10}, 5), Canvas::toBox(q, {-5, -16, 10, 32}, 5));
            }
        };
        canvas.shape(inside, color, end);
    };
    // The dark copy, two units lower, goes first so that the light sign covers most of it and the
    // rest shows as a shadow.
    sign({0, 2}, mix(dye, dark, 0.6f), mix(dye, dark, 0.6f));
    sign({0, 0}, white, mix(dye, white, 0.8f));
    return canvas.done();
}

// Names of frames and buttons in common use: fl- (filter), -an (button), kuang (frame), di (ground), tiao (bar).
bool isFrame(std::string_view name) {
    // These prefixes settle the matter before the exclusion and the search for parts below.
    for (std::string_view start : {"fl-", "ybjx-d", "hdlb-z"})
        if (name.starts_with(start)) return true;
    // Has to come before the search for parts, since "lineup_" itself contains "line" and would
    // pass as a frame.
    if (name.starts_with("lineup_")) return false;  // icons of careers and races
    for (std::string_view part : {"-an", "btn", "button", "tab", "bg", "kuang", "_di", "-di", "tiao", "frame", "line"})
        if (name.find(part) != name.npos) return true;
    return false;
}

// Around icons of items: names that end in "k", "-" and a quality from 1 to 6. "bw" lies over the icon, as does "txk"
// (touxiangkuang) over a portrait.
constexpr Color qualities[] = {rgb(0xc9c3dc), rgb(0x7cc45a), rgb(0x4f9be0),
                               rgb(0xb06ad0), rgb(0xf2a13c), rgb(0xe85a4a)};
std::optional<SpritePicture> itemFrame(std::string_view name) {
    // The last character is the quality: "zbk-3" gives 3. The test for empty keeps back() off an
    // empty name, and a last letter falls outside 1 to 6 and ends the search.
    const int quality = name.empty() ? 0 : name.back() - '0';
    if (quality < 1 || quality > 6) return std::nullopt;
    const bool around = name.find("zbk-") != name.npos || name.find("-k") != name.npos;
    const bool over = name.find("bw-") != name.npos || name.find("txk-") != name.npos,
               stars = name.find("-x") != name.npos;
    if (!around && !over && !stars) return std::nullopt;
    const Color color = qualities[quality - 1];
    if (stars)
        return SpritePicture{14 * quality, 14, Vec4(0), [quality] {
                                 Canvas canvas(14 * quality, 14);
                                 for (int i = 0; i < quality; ++i)
                                     canvas.shape([i](Vec2 p) { return toStar(p - Vec2(7 + 14 * i, 8), 5, 7, 0.5f); },
                                                  rgb(0xffe9a0), rgb(0xf2b63c));
                                 return canvas.done();
                             }};
    return SpritePicture{
        80, 80, Vec4(0), [=] {
            Canvas canvas(80, 80);
            const Color dark = Canvas::mix(color, rgb(0x1d1a2c), 0.6f);
            // Names that only lie over an icon get no ground, so the icon stays visible inside the
            // outline.
            if (around) canvas.box({1, 1, 78, 78}, 12, dark, Canvas::mix(dark, color, 0.3f));
            return canvas.outline({1, 1, 78, 78}, 12, 4, Canvas::mix(color, white, 0.4f), color).done();
        }};
}

// What stands on nearly every screen: a coin (jinbi), a diamond (zuanshi), and stamina (tili).
Texture drawCoin() {
    // Returns a shape for the radius: the distance to the circle's line, negative inside. The
    // discs are painted from large to small, and each leaves a ring of the one before.
    const auto disc = [](float radius) { return [=](Vec2 p) { return glm::length(p - Vec2(32)) - radius; }; };
    const auto star = [](Vec2 p) { return toStar(p - Vec2(32), 5, 13, 0.5f); };
    return Canvas(64, 64)
        .shape(disc(28), rgb(0x8a5a1e), rgb(0x8a5a1e))
        .shape(disc(26), rgb(0xffe08a), rgb(0xf0a93a))
        .shape(disc(20), rgb(0xf0a93a), rgb(0xffd56b))
        .shape(star, rgb(0xfff3c4), rgb(0xffe9a0))
        .done();
}
Texture drawDiamond() {
    const auto cut = [](float reach) {  // a square on its tip, without the upper one
        return [=](Vec2 p) {
            const Vec2 q = p - Vec2(32, 25);
            // The sum of both distances times 0.7071 measures to the sides of a tilted square; the
            // larger of it and the second term keeps what lies inside both. With reach 22 the
            // lower tip is at y = 25 + 31.1 = 56.1, and the upper one is cut flat at 25 - 13.2 =
            // 11.8.
            return std::max((std::abs(q.x) + std::abs(q.y)) * 0.7071f - reach, -q.y - reach * 0.6f);
        };
    };
    // The waist of the stone, then two facets that run from the waist and meet at (32, 51).
    constexpr Vec2 edge[] = {{9, 25}, {55, 25}}, left[] = {{23, 25}, {32, 51}}, right[] = {{41, 25}, {32, 51}};
    constexpr Color shine = rgb(0xffffff, 0.7f);
    return Canvas(64, 64)
        .shape(cut(22), rgb(0x2f4a8a), rgb(0x2f4a8a))
        .shape(cut(19.5f), rgb(0xb9f0ff), rgb(0x4f86f0))
        .line(edge, 1.5f, shine)
        .line(left, 1.5f, shine)
        .line(right, 1.5f, shine)
        .done();
}
Texture drawBolt() {
    constexpr Vec2 bolt[] = {{38, 10}, {22, 34}, {42, 31}, {26, 55}};
    // The wide dark stroke goes first, so that it shows as a rim around the narrower bright one.
    return Canvas(64, 64).line(bolt, 15, rgb(0x2f6b3a)).line(bolt, 10, rgb(0xa8e36b)).done();
}
constexpr std::pair<std::string_view, Texture (*)()> currencies[] = {
    {"daoju-jinbi", drawCoin}, {"daoju-zuanshi", drawDiamond}, {"daoju-tili", drawBolt}};

// Over a rune's icon: its slot, as pips.
Texture drawSlot(int slot) {
    Canvas canvas(80, 80);
    for (int i = 0; i < slot; ++i) {
        // Centres the row of pips on x = 40. Three of them start at 25, 35 and 45 and end at 55; a
        // slot of 0 leaves the canvas empty.
        const float x = 40 - 5 * float(slot) + 10 * float(i);
        canvas.box({x, 64, 10, 10}, 5, rgb(0x1d1a2c), rgb(0x1d1a2c)).box({x + 2, 66, 6, 6}, 3, white, rgb(0xffe1ab));
    }
    return canvas.done();
}
Texture drawLock() {  // suo
    // The body is painted after the bow and hides its lower part, from y = 13 on.
    return Canvas(32, 32)
        .outline({8, 2, 16, 22}, 8, 4, white, rgb(0xc9c3dc))
        .box({4, 13, 24, 18}, 4, rgb(0xffe08a), rgb(0xf0a93a))
        .box({14, 18, 4, 8}, 2, rgb(0x4a2f1d), rgb(0x4a2f1d))
        .done();
}

// What lies on the cells of a bag, and the tabs of the glossary.
std::optional<SpritePicture> cellMark(std::string_view name) {
    if (name == "hy-ybxz") return themePicture(theme::check);
    if (name.starts_with("grxx-js")) return themePicture(name.ends_with('2') ? theme::tabOn : theme::tab);
    if (name == "jb-xzd2") return themePicture(theme::cell);
    if (name.starts_with("jbjm-yulan")) return themePicture(name.ends_with('1') ? theme::arrow : theme::check);
    if (name == "suo") return SpritePicture{32, 32, Vec4(0), drawLock};
    if (!name.starts_with("zbbw-0")) return std::nullopt;
    // The prefix guarantees a last character. "zbbw-03" gives three pips, "zbbw-0" none, and
    // digits above 6 are held at 6.
    return SpritePicture{80, 80, Vec4(0), [slot = std::clamp(name.back() - '0', 0, 6)] { return drawSlot(slot); }};
}

}  // namespace

std::optional<SpritePicture> themePicture(std::string_view name) {
    if (!name.starts_with("theme/")) return std::nullopt;
    // The painter keeps a reference to the row, which is sound because the table lives as long as
    // the program.
    for (const Frame& frame : frames)
        if (name == frame.name) return sliced(frame.size, frame.radius + 2, [&frame] { return drawFrame(frame); });
    // The box reaches far past the canvas on each side, so no softened edge gets into the white.
    if (name == theme::plain)
        return sliced(4, 0, [] { return Canvas(4, 4).box({-9, -9, 30, 30}, 0, white, white).done(); });
    if (name == theme::shadow)
        return sliced(96, 46, [] {  // so soft that a quarter of its size will do
            // The picture counts as 96 units with borders of 46, though its texture has 24 pixels
            // a side.
            return Canvas(24, 24).box({6, 7, 12, 12}, 4, rgb(0, 0.55f), rgb(0, 0.55f), 10).done();
        });
    if (name == theme::header)
        return sliced(48, 18, [] {
            constexpr Color top = rgb(0x776fa5), bottom = rgb(0x565080);
            // Boxes of height 70 run off the canvas of 48, so their lower round corners are lost
            // and the header meets the window with a straight edge.
            return Canvas(48, 48)
                .box({0, 0, 48, 70}, 16, rgb(0xb3abdb), rgb(0x776fa5))
                .box({2, 2, 44, 70}, 14, top, bottom)
                .box({0, 45.5f, 48, 3}, 0, rgb(0xf6c453), rgb(0xf6c453))
                .done();
        });
    if (name == theme::close)
        return SpritePicture{40, 40, Vec4(0), [] {
                                 constexpr Vec2 a[] = {{14, 14}, {26, 26}}, b[] = {{26, 14}, {14, 26}};
                                 return Canvas(40, 40)
                                     .box({0, 0, 40, 40}, 20, rgb(0xffb9a8), rgb(0x99382b))
                                     .box({2, 2, 36, 36}, 18, rgb(0xf0806c), rgb(0xd4574a))
                                     .line(a, 4.5f, white)
                                     .line(b, 4.5f, white)
                                     .done();
                             }};
    if (name == theme::check)
        return SpritePicture{32, 32, Vec4(0), [] {
                                 constexpr Vec2 tick[] = {{8, 17}, {14, 23}, {25, 10}};
                                 return Canvas(32, 32).line(tick, 5, theme::good).done();
                             }};
    if (name == theme::arrow)
        return SpritePicture{32, 32, Vec4(0), [] {
                                 constexpr Vec2 head[] = {{12, 7}, {21, 16}, {12, 25}};
                                 return Canvas(32, 32).line(head, 4.5f, white).done();
                             }};
    return std::nullopt;
}

SpritePicture standIn(std::string_view name) {
    const std::uint32_t hash = hashOf(name);
    for (const Frame& frame : namedFrames)
        if (name == frame.name) return sliced(frame.size, frame.radius + 2, [&frame] { return drawFrame(frame); });
    if (std::ranges::count(choiceMarks, name))
        return sliced(48, 18, [] { return Canvas(48, 48).outline({0, 0, 48, 48}, 16, 4, white, gold).done(); });
    // Comes before itemFrame(), which would take "zbbw-03" for a frame of quality 3 and "jb-xzd2"
    // for two stars.
    if (auto mark = cellMark(name)) return *mark;
    if (auto frame = itemFrame(name)) return *frame;
    for (const auto& [currency, draw] : currencies)
        if (name == currency) return {64, 64, Vec4(0), draw};
    // Taking the value unchecked relies on tab and tabOn both having a row in the frames table. A
    // last "2" means the chosen state.
    if (isFrame(name)) return *themePicture(name.ends_with('2') ? theme::tabOn : theme::tab);
    return {theme::icon, theme::icon, Vec4(0), [hash] { return drawIcon(hash); }};
}

}  // namespace engine::ui
