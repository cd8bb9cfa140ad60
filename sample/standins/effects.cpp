/*
 * Makes a template object for an effect from its name alone. makeEffect derives a colour and a
 * duration from the name, lets the first fitting branch build the visible parts under a new root,
 * and then enters the duration, the particle systems and the mesh renderers into the fields of
 * ParticleCtrl. Words are looked for anywhere in the name, so the order of the tests matters, in
 * the colour table as well as in the branches. A duration of 0 means that the caller ends the
 * effect, and burst also reads it to choose a lasting look.
 */
#include "sample/standins/effects.h"

#include "engine/render/lines.h"
#include "engine/scene/visuals.h"
#include "sample/standins/cast.h"
#include "sample/standins/fields.h"
#include "sample/standins/materials.h"
#include "sample/standins/palette.h"
#include "sample/standins/scenery.h"

namespace sample {

using engine::Object;
using engine::ParticleSystem;
using namespace palette;

namespace {

// Finds a part at any position and minds upper and lower case, which is why callers list both
// "bullet" and "Bullet". Short parts also match inside longer words: "up" is found in "group".
bool has(std::string_view name, std::initializer_list<std::string_view> parts) {
    return std::any_of(parts.begin(), parts.end(),
                       [name](std::string_view part) { return name.find(part) != name.npos; });
}

Color colorOf(std::string_view name) {
    struct Word {
        std::string_view part;
        Color color;
    };
    // The first entry found in the name wins, not the longest or the leftmost. "eff_shield_fire"
    // becomes orange because "fire" stands before "shield" in this table, so a new word has to be
    // placed with the earlier ones in mind.
    static constexpr Word words[] = {
        {"fire", orange},       {"flame", orange},
        {"burn", orange},       {"explosion", orange},
        {"meteor", coral},      {"bomb", orange},
        {"ice", sky},           {"frost", sky},
        {"cold", sky},          {"frozen", sky},
        {"crystal", sky},       {"poison", lime},
        {"violet", violet},     {"golden", gold},
        {"oil", violet},        {"heal", lime},
        {"grow", lime},         {"roots", leaf},
        {"Green", lime},        {"thunder", rgb(0xa8c8ff)},
        {"lei", rgb(0xa8c8ff)}, {"spark", gold},
        {"shadow", plum},       {"dark", plum},
        {"portal", violet},     {"blood", coral},
        {"bleed", coral},       {"rage", coral},
        {"red", coral},         {"down", plum},
        {"up", gold},           {"star", gold},
        {"sun", gold},          {"shield", sky},
        {"sword", white},       {"claw", white},
        {"hit", cream},         {"batring", rgb(0x7fe0ff)},
        {"wind", white},        {"magic", violet},
        {"stun", gold},         {"heart", pink},
        {"fog", slate},         {"scn_eye", pink},
    };
    for (const Word& one : words)
        if (name.find(one.part) != name.npos) return one.color;
    // A name without a known word still gets a colour that depends only on the name. The 5 has to
    // equal the number of colours here, since the remainder is used as an index.
    constexpr Color others[] = {gold, sky, pink, lime, violet};
    return others[hashOf(name) % 5];
}

// Seconds until it ends by itself; 0: whoever called it takes it back.
float durationOf(std::string_view name) {
    // Tested before the prefixes below, so that a portal lasts 3 seconds even if its name starts
    // with "scn_".
    if (has(name, {"portal"})) return 3;
    // What lies on cells, flies, marks a place, or lasts as long as a state of its fighter.
    if (name.starts_with("scn_") || name.starts_with("fx_mercenary_") || name.ends_with("_trail") ||
        has(name, {"bullet", "Bullet", "batring", "thunder_bolt"}))
        return 0;
    static constexpr std::string_view held[] = {"eff_aura",     "eff_bleeding",    "eff_burning",
                                                "eff_confused", "eff_frozen",      "eff_haste",
                                                "eff_hook",     "eff_mark",        "eff_poison",
                                                "eff_rage",     "eff_roots",       "eff_shadow",
                                                "eff_shield",   "eff_silence",     "eff_stone",
                                                "eff_stun",     "eff_wave",        "eff_wind",
                                                "buff_shenshe", "buff_dianqiu2",   "eff_leinisha02_wuqi03",
                                                "eff_UI013",    "eff_ui_baoxiang", "eff_Guide"};
    // These names are compared as a whole: "eff_shield" is held and gives 0, while
    // "eff_shield_hit" is not in the list and ends after 1 second.
    return std::find(std::begin(held), std::end(held), name) == std::end(held) ? 1 : 0;
}

// Sets up only place and colour, fading to a darker shade with alpha 0. The caller has to set
// through the returned reference how particles are emitted: a burst, or a rate with or without a
// loop.
ParticleSystem& puff(Object& parent, Color color) {
    Object& object = engine::create("puff", &parent);
    object.setLocalPosition({0, 0.08f, 0});
    auto& made = object.add<ParticleSystem>();
    made.additive = false;  // light that is added can't be seen before a bright ground
    made.startColor = {color.r, color.g, color.b, 1};
    made.endColor = {color.r * 0.8f, color.g * 0.8f, color.b * 0.8f, 0};
    return made;
}

void ring(Object& parent, Color color, float radius, float filled = 0.12f) {
    Sculptor s;
    const Color faint{color.r, color.g, color.b, filled}, full{color.r, color.g, color.b, 0.95f},
        none{color.r, color.g, color.b, 0};
    // Three bands meet with equal colours at their borders, so no seam shows. For a radius of 0.48
    // the faint disc ends at 0.384, the line is strongest at 0.446 and has faded out at 0.48.
    s.band({0, 0.03f}, {radius * 0.8f, 0.03f}, faint, faint);
    s.band({radius * 0.8f, 0.03f}, {radius * 0.93f, 0.03f}, faint, full);
    s.band({radius * 0.93f, 0.03f}, {radius, 0.03f}, full, none);
    show(engine::create("ring", &parent), s.mesh("ring"), "Unlit/Transparent").castsShadow = false;
}

// The outline of so many cells.
void frame(Object& parent, Color color, Vec2 size) {
    Sculptor s;
    s.ground(-size / 2.f, size / 2.f, 0.1f, [&](Vec2 at) {
        // The distance to the nearest edge decides the alpha. For three by three cells a point at
        // 1.5 has distance 0 and gets 0.95, while one at 1.4 has 0.1 and gets 0.18.
        const Vec2 inside = size / 2.f - glm::abs(at);
        return Color{color.r, color.g, color.b, std::min(inside.x, inside.y) < 0.05f ? 0.95f : 0.18f};
    });
    Object& made = engine::create("frame", &parent);
    made.setLocalPosition({0, 0.02f, 0});
    show(made, s.mesh("frame"), "Unlit/Transparent").castsShadow = false;
}

// What marks cells while the player aims.
void marker(Object& root, std::string_view name, Color color) {
    // Built directly under the root, without the turned "flat" object that the other marks hang
    // on. The name gives the rows first, so "7x10" becomes 10 wide and 7 deep.
    if (has(name, {"fullscr"})) return frame(root, color, has(name, {"7x10"}) ? Vec2(10, 7) : Vec2(8, 5));
    Object& flat = engine::create("flat", &root);
    flat.setLocalEuler({90, 0, 0});  // its users turn it back
    if (has(name, {"3x3"})) return frame(flat, color, {3, 3});
    // The ring takes one of two fixed colours and ignores `color`; only the frames use that.
    if (!has(name, {"arrow"})) return ring(flat, has(name, {"red"}) ? rgb(0xf0281e) : rgb(0x1ea8f0), 0.48f, 0.35f);
    Sculptor s;
    s.paint(gold).turned({{0, 0}, {0.17f, 0.26f}, {0.06f, 0.26f}, {0.06f, 0.46f}, {0, 0.46f}}, place({0, 1.3f, 0}), 10);
    show(flat, s.mesh("arrow"), "Unlit/Color").castsShadow = false;
}

// One of the swords or balls that follow the stacks of a buff.
void companion(Object& root, bool ball) {
    Sculptor s;
    // The ball is 0.42 away from the root's centre, so turning the root carries it around in a
    // circle. The sword stays in the centre.
    if (ball)
        s.paint(rgb(0xa8c8ff), 0).ball(Vec3(0.07f), place({0, 0, 0.42f}), 8);
    else
        s.paint(gold, 0).plate({{0, -0.2f}, {0.045f, 0}, {0, 0.34f}, {-0.045f, 0}}, 0.02f, Mat4(1));
    show(engine::create("shape", &root), s.mesh("companion"), "Unlit/Color").castsShadow = false;
}

void bullet(Object& root, std::string_view name, Color color) {
    Sculptor s;
    if (has(name, {"arrow", "huojian"})) {
        // Projectiles point along z, and the turn of 90 degrees lays the upright rods that way.
        // The shaft runs from -0.25 to -0.25 + 0.45 = 0.2, where the head begins.
        s.paint(wood).rod(0.015f, 0.015f, 0.45f, place({0, 0, -0.25f}, {90, 0, 0}), 5);
        s.paint(steel).rod(0.04f, 0.002f, 0.1f, place({0, 0, 0.2f}, {90, 0, 0}), 5);
    } else {
        s.paint(color, 0).ball(Vec3(0.1f), Mat4(1), 10);
        s.paint(white, 0).ball(Vec3(0.06f), place({0, 0.03f, 0.05f}), 8);
    }
    show(engine::create("shape", &root), s.mesh("bullet"), "Unlit/Color").castsShadow = false;
    auto& trail = engine::create("trail", &root).add<engine::Trail>();
    trail.color = color;
    auto& sparks = puff(root, color);
    sparks.loop = true;
    sparks.rate = 24;
    sparks.life = 0.4f;
    sparks.speed = 0.3f;
    sparks.spread = 180;
    sparks.size = 0.12f;
}

// A crescent that sweeps along a line.
void wave(Object& root, Color color) {
    Sculptor s;
    // The turn by 90 degrees lays the outline flat, with its y along z. The two halves share the
    // edge at x = 0 from 0.05 to 0.3, and their points are listed so that both outlines run the
    // same way round.
    s.paint(color, 0).plate({{-0.45f, -0.2f}, {0, 0.05f}, {0, 0.3f}, {-0.28f, 0.14f}}, 0.05f,
                            place({0, 0.3f, 0}, {90, 0, 0}));
    s.paint(color, 0).plate({{0, 0.05f}, {0.45f, -0.2f}, {0.28f, 0.14f}, {0, 0.3f}}, 0.05f,
                            place({0, 0.3f, 0}, {90, 0, 0}));
    Object& shape = engine::create("shape", &root);
    show(shape, s.mesh("wave"), "Unlit/Color").castsShadow = false;
    Object& wake = engine::create("trail", &root);
    wake.setLocalPosition({0, 0.3f, 0});
    auto& trail = wake.add<engine::Trail>();
    trail.color = color;
    trail.width = 0.4f;
}

// Draws all bolts of a battle, and is nothing to look at itself.
void lightning(Object& root) {
    engine::create("bolts", &root).add<engine::Lightning>();
    // The settings go to the component by the names of its members; a name that it doesn't have is
    // passed over without a word.
    Fields(root, "ThunderBulletCtrl")
        .value("Generations", 4)
        .value("TrunkWidth", 0.05)
        .value("Intensity", 1)
        .value("GlowIntensity", 0.5)
        .value("GlowWidthMultiplier", 4)
        .value("FadePercent", 0.4);
}

// Runs ahead to where a clone will stand.
void runningShadow(Object& root) {
    ParticleSystem& shadow = puff(root, plum);
    shadow.object().setName("Shadow");
    shadow.object().setLocalPosition({0, 0.4f, 0});
    // Turns the jet of particles from upwards to forwards. At speed 5 and with a life of 0.7 they
    // get about 3.5 units ahead.
    shadow.object().setLocalEuler({90, 0, 0});
    shadow.burst = 14;
    shadow.speed = 5;
    shadow.spread = 8;
    shadow.size = 0.5f;
    shadow.life = 0.7f;
}

// What lies on a cell for some rounds.
void terrain(Object& root, std::string_view name, Color color) {
    Sculptor s;
    if (has(name, {"ice", "frost", "crystal"})) {
        // Six spikes, 60 degrees apart and leaning outwards by 22. With i % 3 the lengths go 0.16,
        // 0.21, 0.26 and then repeat, so spikes that face each other are equally long.
        for (int i = 0; i < 6; ++i)
            s.paint(i % 2 ? sky : white, 0.2f)
                .rod(0.07f, 0.005f, 0.16f + 0.05f * float(i % 3),
                     place({0, 0, 0}, {0, float(i) * 60, 0}) * place({0, 0, 0.28f}, {22, 0, 0}), 5);
    } else if (has(name, {"bomb"})) {
        s.paint(ink, 0.1f).ball(Vec3(0.17f), place({0, 0.17f, 0}), 12);
        s.paint(clay).rod(0.025f, 0.02f, 0.1f, place({0, 0.32f, 0}, {0, 0, 20}), 5);
        s.paint(gold, 0).ball(Vec3(0.035f), place({-0.04f, 0.43f, 0}), 6);
    } else if (has(name, {"sword"})) {
        for (int i = 0; i < 4; ++i)
            s.paint(steel, 0.1f)
                .plate({{-0.03f, 0}, {0.03f, 0}, {0.03f, 0.36f}, {-0.03f, 0.36f}}, 0.015f,
                       place({0, 0, 0}, {0, float(i) * 90 + 20, 0}) * place({0, -0.02f, 0.26f}, {14, 0, 0}));
    } else if (has(name, {"burrow"})) {
        s.paint(bark, 0.3f).turned({{0.4f, 0}, {0.25f, 0.12f}, {0.16f, 0.04f}, {0, 0}}, Mat4(1), 12);
    } else {
        // Without a special word the cell gets a flat pool, which fades out at 0.46 and so stays
        // inside a cell one unit wide. It is transparent and therefore gets an object and a
        // material of its own.
        const Color soft{color.r, color.g, color.b, 0.7f};
        s.band({0, 0.02f}, {0.36f, 0.02f}, soft, soft);
        s.band({0.36f, 0.02f}, {0.46f, 0.02f}, soft, {color.r, color.g, color.b, 0});
        show(engine::create("pool", &root), s.mesh("pool"), "Unlit/Transparent").castsShadow = false;
    }
    // The pool has already been shown above, so the shape is left out when there are no vertices
    // for it.
    if (auto mesh = s.mesh("terrain"); !mesh->vertices.empty()) show(engine::create("shape", &root), mesh);
    // These stay without smoke. A bomb does smoke unless it is called "bomb_buried", and so do
    // frost and crystal when "ice" isn't in the name.
    if (has(name, {"ice", "sword", "bomb_buried", "burrow"})) return;
    auto& smoke = puff(root, color);
    smoke.loop = true;
    smoke.rate = has(name, {"fire"}) ? 22 : 7;
    smoke.radius = 0.25f;
    smoke.speed = has(name, {"fire"}) ? 0.9f : 0.4f;
    smoke.spread = 12;
    smoke.life = 0.8f;
    smoke.size = 0.26f;
}

// Of an icon behind which something waits.
void twinkle(Object& root) {
    auto& sparks = puff(root, rgb(0xffe07a));
    // Takes back the lift of 0.08 from puff, so that the sparks start at the icon's centre.
    sparks.object().setLocalPosition(Vec3(0));
    sparks.loop = true;
    sparks.rate = 26;
    sparks.size = 0.14f;
    sparks.speed = 0.6f;
    sparks.spread = 180;
    sparks.life = 1.1f;
}

void burst(Object& root, std::string_view name, Color color, float duration) {
    auto& sparks = puff(root, color);
    sparks.size = 0.16f;
    // Comes before the words are looked at: "fx_mercenary_heal" has duration 0 and therefore
    // loops, although "heal" would otherwise make it rise once.
    if (duration == 0) {  // around a fighter, as long as a state lasts
        ring(root, color, 0.42f);
        sparks.loop = true;
        sparks.rate = 9;
        sparks.radius = 0.32f;
        sparks.speed = 0.7f;
        sparks.spread = 5;
        sparks.life = 1;
        return;
    }
    if (has(name,
            {"heal", "grow", "buff", "up", "cast", "summon", "birth", "call", "portal"})) {  // rises from the ground
        ring(root, color, 0.46f);
        sparks.rate = 40;
        sparks.duration = 0.6f;
        sparks.radius = 0.35f;
        sparks.speed = 1.5f;
        sparks.spread = 4;
        sparks.life = 0.7f;
        return;
    }
    // Whatever is left flies apart in one burst, denser for explosions, and gravity pulls it down
    // again.
    sparks.burst = has(name, {"explosion", "burst", "bomb", "meteor"}) ? 46 : 22;
    sparks.speed = 2.4f;
    sparks.spread = 110;
    sparks.life = 0.5f;
    sparks.gravity = 3;
    // A second puff with one white particle that doesn't move, 1.1 in size and gone after 0.22
    // seconds, gives the flash in the middle.
    auto& flash = puff(root, white);
    flash.burst = 1;
    flash.speed = 0;
    flash.life = 0.22f;
    flash.size = 1.1f;
}

// Among widgets only particles show.
void windowBolt(Object& root) {
    auto& glow = puff(root, lime);
    glow.loop = true;
    // With 90 a second and a life of 0.3 about 27 particles show at once. Each drifts only 0.3 *
    // 0.3 = 0.09, so they stay together as one glow.
    glow.rate = 90;
    glow.speed = 0.3f;
    glow.life = 0.3f;
    glow.size = 0.5f;
}

}  // namespace

Object& makeEffect(const std::string& name) {
    const Color color = colorOf(name);
    const float duration = durationOf(name);
    Object& root = engine::createTemplate(name);
    engine::create("anchor", &root);  // the first child: some teleports hang a figure into it

    const bool inWindow = name.starts_with("eff_ui") || name.starts_with("eff_UI") || name == "eff_Guide" ||
                          name == "eff_kapai" || name == "GreenBullet";
    // The first match decides, so whole names stand before general words. "GreenBullet" also
    // contains "Bullet" and would become an ordinary projectile, with meshes, if its test came
    // after that one.
    if (name.find("batring") != name.npos)
        marker(root, name, color);
    else if (has(name, {"buff_shenshe", "buff_dianqiu", "_wuqi"}))
        companion(root, has(name, {"dianqiu"}));
    else if (name == "eff_thunder_bolt")
        lightning(root);
    else if (name == "eff_illusion")
        runningShadow(root);
    else if (name == "eff_UI013")
        twinkle(root);
    else if (name == "GreenBullet")
        windowBolt(root);
    else if (name == "eff_wave")
        wave(root, sky);
    else if (has(name, {"bullet", "Bullet", "eff_stone"}))
        bullet(root, name, color);
    else if (name.starts_with("scn_"))
        terrain(root, name, color);
    else
        burst(root, name, color, duration);
    if (inWindow)  // lives among widgets, where a unit is a sixth of the screen's height
        for (Object* part : root.children()) part->setLocalScale(Vec3(120));

    Fields control(root, "ParticleCtrl");
    control.value("duration", duration).refer("mListChildParticleControl", root);
    // Relies on bullet(), which this name reaches through the word "bullet", having created a
    // child called "shape". The result of find is used unchecked, so that child's name must not
    // change.
    if (name == "eff_fire_bullet") control.refer("destroyGO", *root.find("shape")).value("destroyTime", 0.4);
    std::vector<ParticleSystem*> particles;
    std::vector<engine::MeshRenderer*> renderers;
    // Collected only now, because the lists hold just what exists at this moment. A part added
    // later would be missing from ParticleCtrl's fields.
    root.collect(particles, true);
    root.collect(renderers, true);
    for (auto* one : particles) control.refer("mListChildParticle", one->object());
    for (auto* one : renderers) control.refer("mListChildMeshRenderer", one->object());
    return root;
}

}  // namespace sample
