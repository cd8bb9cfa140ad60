/*
 * Sculpts a person out of simple solids, from the colours, clothes and gear in a Look.
 * sculptPerson runs the parts in turn and hands back the offsets of the bones. The parts share the
 * Sculptor, which keeps its bone and paint until a later call changes them, so a part sets both
 * before its first solid. Places are measured from the current bone, with y up and z toward the
 * face. Profiles for turned are pairs of radius and height, and multiplied matrices act from right
 * to left.
 */
#include "sample/standins/figures.h"
#include "sample/standins/palette.h"

namespace sample {

using namespace palette;

namespace {

// Centre of the fist, measured from the arm bone. The hand's ball and the held weapons share it,
// so they move together.
constexpr Vec3 hand(0, -0.2f, 0.01f);

void legs(const Look& look, Sculptor& s) {
    for (const int leg : {LegRight, LegLeft}) {
        s.bone(leg);
        s.paint(look.accent).capsule(0.048f, 0.08f, place({0, -0.08f, 0}), 7);
        // The underside of the shoe lies at -0.155 - 0.045 = -0.2, which the leg bone's height of
        // 0.2 brings to the ground at 0.
        s.paint(bark).ball({0.058f, 0.045f, 0.078f}, place({0, -0.155f, 0.018f}), 8);
    }
}

// Both body profiles begin and end at radius 0, which closes them below and above. Belt and collar
// are open bands instead: their first and last points lie inside the body, with or without a robe,
// so the open edges stay hidden.
void torso(const Look& look, Sculptor& s) {
    s.bone(Torso).paint(look.main);
    const Mat4 flat = place({0, 0, 0}, {0, 0, 0}, {1, 1, 0.84f});
    if (look.robe)
        s.turned({{0, -0.15f},
                  {0.165f, -0.16f},
                  {0.17f, -0.14f},
                  {0.125f, 0.06f},
                  {0.1f, 0.17f},
                  {0.05f, 0.25f},
                  {0, 0.26f}},
                 flat, 14);
    else
        s.turned({{0, -0.05f},
                  {0.1f, -0.045f},
                  {0.135f, -0.01f},
                  {0.128f, 0.06f},
                  {0.11f, 0.17f},
                  {0.05f, 0.25f},
                  {0, 0.26f}},
                 flat, 14);
    // Belt, buckle and collar.
    s.paint(look.accent, 0).turned({{0.1f, 0.035f}, {0.139f, 0.04f}, {0.139f, 0.072f}, {0.1f, 0.078f}}, flat, 14);
    // The belt's radius of 0.139 shrinks to 0.139 * 0.84 = 0.117 in front, so the buckle at 0.118
    // sits on its surface.
    s.paint(gold, 0).box({0.05f, 0.042f, 0.02f}, place({0, 0.056f, 0.118f}), 0.01f);
    s.paint(look.accent).turned({{0.06f, 0.19f}, {0.1f, 0.185f}, {0.085f, 0.225f}, {0.05f, 0.235f}}, flat, 12);
}

void arms(const Look& look, Sculptor& s) {
    for (const int arm : {ArmRight, ArmLeft}) {
        s.bone(arm);
        s.paint(look.main).ball({0.06f, 0.058f, 0.058f}, place({0, -0.01f, 0}), 8);
        s.rod(0.055f, 0.042f, 0.13f, place({0, -0.15f, 0}), 8);
        s.paint(look.skin).ball({0.046f, 0.046f, 0.046f}, place(hand), 8);
    }
}

void face(const Look& look, Sculptor& s) {
    s.bone(Head).paint(look.skin, 0.1f).ball({0.2f, 0.182f, 0.186f}, place({0, 0.165f, 0}), 16);
    const bool masked = look.hat == Look::Hat::Helmet;
    // Ink eyes would vanish on an ink head, so they turn gold there and lose their white glints.
    const bool hollow = look.skin == ink;  // an armour without anybody in it
    for (const float side : {-1.f, 1.f}) {
        // Goes turn degrees from straight ahead toward the given side, on an ellipse a little
        // smaller than the head. Height doesn't narrow the ellipse, so out has to make up for the
        // curve. With turn 24 and out 0.985 on side 1, x is 0.407 * 0.192 * 0.985 = 0.077 and z is
        // 0.914 * 0.181 * 0.985 = 0.163.
        const auto on = [&](float turn, float height, float out) {  // a place on the face
            const float a = glm::radians(turn) * side;
            return Vec3(std::sin(a) * 0.192f * out, height, std::cos(a) * 0.181f * out);
        };
        const Vec3 turn(0, 24 * side, 0);
        s.paint(hollow ? gold : ink, 0).ball({0.026f, 0.042f, 0.013f}, place(on(24, 0.152f, 0.985f), turn), 8);
        if (!hollow) s.paint(white, 0).ball({0.0095f, 0.0125f, 0.008f}, place(on(20, 0.17f, 1.05f), turn), 6);
        s.paint(pink, 0).ball({0.026f, 0.015f, 0.008f}, place(on(44, 0.1f, 0.95f), {0, 44 * side, 0}), 6);
        // A helmet covers the ears, and long ears are added by hat, so neither gets these round
        // ones.
        if (look.hat != Look::Hat::LongEars && !masked)
            s.paint(look.skin).ball({0.025f, 0.036f, 0.03f}, place({0.195f * side, 0.155f, -0.005f}), 6);
    }
}

// Lays a cap of hair on the head, then adds the style to it. Bone and paint are set once for the
// whole, so a style that changes the paint has to put it back.
void hair(const Look& look, Sculptor& s) {
    using Hair = Look::Hair;
    if (look.hair == Hair::None) return;
    using Hat = Look::Hat;
    // These hats close over the crown. Fringe, spikes and bun would poke through and are left out,
    // while long hair, braids and beard hang lower and stay.
    const bool covered =
        look.hat == Hat::Wizard || look.hat == Hat::Hood || look.hat == Hat::Helmet || look.hat == Hat::Cap;
    s.bone(Head).paint(look.hairColor, 0.2f);
    // A cap that leaves the face free, and a fringe where no hat hides it.
    s.turned({{0.212f, -0.045f}, {0.216f, 0.02f}, {0.195f, 0.1f}, {0.14f, 0.165f}, {0.07f, 0.195f}, {0, 0.203f}},
             place({0, 0.165f, -0.012f}, {-31, 0, 0}), 14);
    if (!covered) {
        s.ball({0.1f, 0.045f, 0.05f}, place({0.062f, 0.3f, 0.128f}, {24, 0, -24}), 8);
        s.ball({0.078f, 0.042f, 0.045f}, place({-0.085f, 0.293f, 0.121f}, {24, 0, 28}), 8);
    }
    switch (look.hair) {
        case Hair::Long:
            s.turned({{0.1f, -0.2f}, {0.16f, -0.17f}, {0.19f, -0.03f}, {0.2f, 0.1f}},
                     place({0, 0.12f, -0.055f}, {4, 0, 0}, {1, 1, 0.78f}), 12);
            break;
        case Hair::Spiky:
            if (covered) break;
            // Six spikes, 60 degrees apart. The right-hand place steps out from the crown and
            // leans outward, then the left-hand one turns the result round the head. Swapped, the
            // turn would come before the step and the spikes would fall together.
            for (int i = 0; i < 6; ++i)
                s.rod(0.065f, 0.004f, 0.15f,
                      place({0, 0.2f, -0.02f}, {0, float(i) * 60, 0}) * place({0, 0.07f, 0.08f}, {50, 0, 0}), 6);
            s.rod(0.075f, 0.004f, 0.14f, place({0, 0.32f, -0.02f}, {-12, 0, 0}), 6);
            break;
        case Hair::Bun:
            if (covered) break;
            s.ball({0.085f, 0.08f, 0.085f}, place({0, 0.375f, -0.07f}), 10);
            break;
        case Hair::Braids:
            for (const float side : {-1.f, 1.f}) {
                for (int i = 0; i < 3; ++i)
                    s.ball({0.047f - 0.006f * float(i), 0.05f, 0.045f},
                           place({side * (0.2f + 0.01f * float(i)), 0.07f - 0.07f * float(i), 0}), 7);
                s.paint(look.accent, 0).ball({0.03f, 0.02f, 0.03f}, place({side * 0.222f, -0.115f, 0}), 6);
                // The tie left the accent colour behind, and the second braid would take it over.
                s.paint(look.hairColor, 0.2f);
            }
            break;
        case Hair::Beard:
            s.turned({{0, -0.13f}, {0.06f, -0.09f}, {0.12f, 0}, {0.1f, 0.05f}, {0, 0.07f}},
                     place({0, 0.075f, 0.115f}, {-8, 0, 0}, {1, 1, 0.62f}), 10);
            for (const float side : {-1.f, 1.f})
                s.ball({0.05f, 0.02f, 0.022f}, place({side * 0.04f, 0.108f, 0.188f}, {0, 0, side * -14}), 7);
            break;
        default: break;
    }
}

void hat(const Look& look, Sculptor& s) {
    using Hat = Look::Hat;
    s.bone(Head).paint(look.main);
    // Calls make for both sides, as -1 and 1. Multiplying x and the sideways lean by side mirrors
    // a piece.
    const auto pair = [](auto make) {
        make(-1.f);
        make(1.f);
    };
    switch (look.hat) {
        case Hat::None: break;
        case Hat::Helmet:
            s.paint(look.accent == steel ? steel : stone, 0.2f);
            s.turned({{0.216f, -0.03f}, {0.216f, 0.03f}, {0.19f, 0.11f}, {0.12f, 0.175f}, {0, 0.205f}},
                     place({0, 0.222f, 0}), 14);
            s.box({0.04f, 0.15f, 0.03f}, place({0, 0.165f, 0.2f}), 0.012f);
            s.paint(look.main).turned({{0.222f, -0.035f}, {0.23f, -0.02f}, {0.23f, 0.005f}, {0.215f, 0.015f}},
                                      place({0, 0.247f, 0}), 14);
            s.plate({{-0.15f, 0}, {-0.1f, 0.1f}, {0.06f, 0.13f}, {0.13f, 0}}, 0.035f,
                    place({0, 0.382f, -0.02f}, {0, 90, 0}));
            break;
        case Hat::Wizard:
            s.turned({{0.2f, -0.01f}, {0.31f, -0.02f}, {0.32f, 0}, {0.2f, 0.02f}},
                     place({0, 0.285f, -0.02f}, {-9, 0, 0}), 16);
            s.turned({{0.2f, 0}, {0.165f, 0.08f}, {0.095f, 0.2f}, {0.04f, 0.27f}},
                     place({0, 0.285f, -0.02f}, {-9, 0, 0}), 12);
            // Carries on where the cone ends, 0.27 up an axis that leans by 9 degrees: y is 0.285
            // + 0.27 * cos 9 = 0.55 and z is -0.02 - 0.27 * sin 9 = -0.062. Moving the cone means
            // moving this too.
            s.rod(0.042f, 0.004f, 0.13f, place({0, 0.55f, -0.062f}, {-52, 0, 20}), 8);
            s.paint(look.accent, 0)
                .turned({{0.197f, 0.015f}, {0.204f, 0.02f}, {0.185f, 0.058f}, {0.17f, 0.06f}},
                        place({0, 0.285f, -0.02f}, {-9, 0, 0}), 12);
            break;
        case Hat::Hood:
            // Open toward the face: a cap that leans far back, and cloth behind the neck.
            s.turned({{0.222f, -0.05f}, {0.235f, 0.02f}, {0.21f, 0.115f}, {0.13f, 0.19f}, {0, 0.225f}},
                     place({0, 0.165f, -0.02f}, {-34, 0, 0}), 14);
            s.rod(0.09f, 0.006f, 0.14f, place({0, 0.31f, -0.15f}, {-112, 0, 0}), 8);
            s.turned({{0.13f, -0.12f}, {0.17f, -0.06f}, {0.19f, 0.06f}},
                     place({0, 0.09f, -0.055f}, {6, 0, 0}, {1, 1, 0.85f}), 12);
            break;
        case Hat::Crown:
            s.paint(gold, 0.1f)
                .turned({{0.135f, 0}, {0.15f, 0}, {0.158f, 0.06f}, {0.146f, 0.06f}, {0.135f, 0}},
                        place({0, 0.315f, -0.015f}, {-6, 0, 0}), 14);
            for (int i = 0; i < 5; ++i)
                s.rod(0.035f, 0.004f, 0.065f, place({0, 0.37f, -0.02f}, {0, float(i) * 72, 0}) * place({0, 0, 0.148f}),
                      5);
            s.paint(coral, 0).ball({0.02f, 0.022f, 0.012f}, place({0, 0.345f, 0.14f}), 6);
            break;
        case Hat::Horns:
            s.paint(sand, 0.3f);
            pair([&](float side) {
                // The horn bends where two rods meet. The first ends at x 0.13 + 0.08 * sin 48 =
                // 0.189 and y 0.3 + 0.08 * cos 48 = 0.354, close to the start of the second.
                s.rod(0.045f, 0.03f, 0.08f, place({side * 0.13f, 0.3f, 0.02f}, {0, 0, side * -48}), 7);
                s.rod(0.031f, 0.004f, 0.11f, place({side * 0.187f, 0.35f, 0.02f}, {0, 0, side * -2}), 7);
            });
            break;
        case Hat::CatEars:
            pair([&](float side) {
                s.paint(look.hairColor)
                    .rod(0.07f, 0.008f, 0.13f, place({side * 0.115f, 0.3f, 0}, {0, 0, side * -20}), 6);
                s.paint(pink, 0).rod(0.04f, 0.005f, 0.085f, place({side * 0.118f, 0.315f, 0.032f}, {0, 0, side * -20}),
                                     5);
            });
            break;
        case Hat::LongEars:
            s.paint(look.skin);
            pair([&](float side) {
                s.rod(0.055f, 0.006f, 0.2f, place({side * 0.17f, 0.17f, -0.01f}, {-16, 0, side * -76}, {1, 1, 0.5f}),
                      7);
            });
            // For this head hair returned early, so a cap in the main colour covers it.
            if (look.hair == Look::Hair::None)
                s.paint(look.main).turned({{0.2f, -0.01f}, {0.19f, 0.08f}, {0.12f, 0.16f}, {0, 0.19f}},
                                          place({0, 0.2f, -0.02f}, {-16, 0, 0}), 12);
            break;
        case Hat::Halo:
            s.paint(gold, 0).turned({{0.1f, 0}, {0.13f, -0.012f}, {0.145f, 0}, {0.13f, 0.012f}, {0.1f, 0}},
                                    place({0, 0.44f, -0.03f}, {-10, 0, 0}), 16);
            break;
        case Hat::Feelers:
            pair([&](float side) {
                s.paint(look.accent)
                    .rod(0.011f, 0.009f, 0.16f, place({side * 0.06f, 0.32f, 0.03f}, {14, 0, side * -22}), 5);
                s.paint(look.main, 0).ball({0.03f, 0.03f, 0.03f}, place({side * 0.122f, 0.48f, 0.07f}), 7);
            });
            break;
        case Hat::Leaves:
            s.paint(leaf);
            for (int i = 0; i < 7; ++i)
                s.ball({0.032f, 0.012f, 0.07f},
                       place({0, 0.3f, -0.015f}, {0, float(i) * 51.4f, 0}) * place({0, 0, 0.15f}, {-28, 40, 0}), 6);
            break;
        case Hat::Cap:
            s.paint(look.accent);
            s.turned({{0.218f, 0}, {0.215f, 0.05f}, {0.16f, 0.13f}, {0, 0.165f}},
                     place({0, 0.25f, -0.02f}, {-10, 0, 0}), 12);
            s.ball({0.13f, 0.014f, 0.09f}, place({0, 0.265f, 0.185f}, {10, 0, 0}), 10);
            s.paint(look.main).rod(0.018f, 0.004f, 0.16f, place({0.17f, 0.31f, -0.02f}, {-30, 0, -28}, {1, 1, 2}), 5);
            break;
        case Hat::Flower:
            s.paint(look.main == pink ? coral : pink, 0);
            // Read from the right: step 0.04 out from the middle, turn to the petal's angle, then
            // tip the flower and carry it to the side of the head.
            for (int i = 0; i < 5; ++i)
                s.ball({0.03f, 0.018f, 0.036f},
                       place({0.15f, 0.3f, 0.07f}, {40, 0, -40}) * place({0, 0, 0}, {0, float(i) * 72, 0}) *
                           place({0, 0, 0.04f}),
                       6);
            s.paint(gold, 0).ball({0.022f, 0.022f, 0.022f}, place({0.158f, 0.31f, 0.078f}), 6);
            break;
    }
}

// Starts on the right arm. Cases that use the other arm or the body switch the bone themselves,
// and held fits either arm because it is measured from the bone.
void weapon(const Look& look, Sculptor& s) {
    using Weapon = Look::Weapon;
    s.bone(ArmRight);
    const bool pole = look.weapon == Weapon::Spear || look.weapon == Weapon::Staff || look.weapon == Weapon::Crook;
    // Leaning forward out of the fist, and long things away from the face.
    const Mat4 held = place(hand, {62, 0, 0}) * place({0, 0, 0}, {0, 0, pole ? -22.f : 0.f});
    // The shaft runs from below under the fist to length - below above it, and the heads are
    // placed to match. For the hammer that is 0.42 - 0.1 = 0.32, just short of its head's middle
    // at 0.34.
    const auto stick = [&](float length, float below) {
        s.paint(wood).rod(0.016f, 0.016f, length, held * place({0, -below, 0}), 6);
    };
    // Draws the outline in x and y, upward from the guard. Callers turn it by 90 degrees, which
    // brings an edge to the front. It leaves the paint gold, so the next solid needs its own.
    const auto blade = [&](const Mat4& at, float length, float width) {
        s.paint(steel, 0.1f)
            .plate(
                {{-width, 0}, {width, 0}, {width * 0.85f, length * 0.8f}, {0, length}, {-width * 0.85f, length * 0.8f}},
                0.018f, at);
        s.paint(gold).box({width * 4.2f, 0.028f, 0.036f}, at, 0.01f);
    };
    switch (look.weapon) {
        case Weapon::None: break;
        case Weapon::Sword:
            blade(held * place({0, 0.06f, 0}, {0, 90, 0}), 0.42f, 0.032f);
            s.paint(look.main).rod(0.018f, 0.018f, 0.11f, held * place({0, -0.05f, 0}), 6);
            break;
        case Weapon::Shield:
            blade(held * place({0, 0.06f, 0}, {0, 90, 0}), 0.34f, 0.028f);
            s.bone(ArmLeft).paint(look.main == steel ? blue : steel, 0.1f);
            s.turned({{0, -0.012f}, {0.15f, 0}, {0.15f, 0.02f}, {0.1f, 0.042f}, {0, 0.052f}},
                     place({-0.055f, -0.15f, 0.06f}, {90, 0, 0}) * place({0, 0, 0}, {0, -20, 0}), 14);
            // The quarter turn about x points the profile's height forward, so the shield peaks at
            // 0.06 + 0.052 = 0.112, right behind this boss.
            s.paint(gold, 0).ball({0.042f, 0.042f, 0.024f}, place({-0.055f, -0.15f, 0.115f}), 8);
            break;
        case Weapon::Daggers:
            blade(held * place({0, 0.045f, 0}, {0, 90, 0}), 0.19f, 0.022f);
            s.bone(ArmLeft);
            blade(held * place({0, 0.045f, 0}, {0, 90, 0}), 0.19f, 0.022f);
            break;
        case Weapon::Hammer:
            stick(0.42f, 0.1f);
            s.paint(slate).box({0.13f, 0.12f, 0.2f}, held * place({0, 0.34f, 0}), 0.025f);
            s.paint(gold, 0).box({0.137f, 0.03f, 0.05f}, held * place({0, 0.34f, 0}), 0.008f);
            break;
        case Weapon::Axe:
            stick(0.46f, 0.1f);
            s.paint(steel, 0.1f)
                .plate({{-0.01f, -0.06f}, {0.12f, -0.12f}, {0.165f, 0}, {0.12f, 0.12f}, {-0.01f, 0.06f}}, 0.03f,
                       held * place({0, 0.29f, 0}, {0, -90, 0}));
            s.paint(look.accent).box({0.05f, 0.1f, 0.06f}, held * place({0, 0.29f, 0}), 0.012f);
            break;
        case Weapon::Spear:
            stick(0.72f, 0.26f);
            s.paint(steel, 0.1f)
                .turned({{0, 0}, {0.035f, 0.04f}, {0, 0.16f}}, held * place({0, 0.45f, 0}, {0, 0, 0}, {1, 1, 0.5f}), 6);
            s.paint(look.accent).ball({0.03f, 0.02f, 0.03f}, held * place({0, 0.45f, 0}), 6);
            break;
        case Weapon::Bow: {
            s.bone(ArmLeft).paint(wood);
            const Mat4 at = place(hand + Vec3(0, 0, 0.03f));
            for (int i = -3; i < 3; ++i) {  // a curved limb out of short rods
                // Points on a parabola, seven for the six rods. The outermost, at -3 and 3, have y
                // -0.234 and 0.234 and z -0.117.
                const auto bend = [](int at) { return Vec3(0, 0.078f * float(at), -0.013f * float(at * at)); };
                const Vec3 from = bend(i), to = bend(i + 1), way = to - from;
                s.rod(0.014f, 0.014f, glm::length(way),
                      at * place(from, {glm::degrees(std::atan2(way.z, way.y)), 0, 0}), 6);
            }
            // The string joins the two ends of the limb, hence its start at -0.234 and its length
            // of 2 * 0.234 = 0.468.
            s.paint(cream, 0).rod(0.004f, 0.004f, 0.468f, at * place({0, -0.234f, -0.117f}), 4);
            s.bone(Torso).paint(wood).rod(0.045f, 0.055f, 0.22f, place({-0.04f, 0.03f, -0.14f}, {0, 0, 24}), 8);
            for (const float x : {-0.02f, 0.015f})
                s.paint(coral, 0).rod(0.014f, 0.01f, 0.06f, place({-0.13f + x, 0.24f, -0.14f + x}, {0, 0, 24}), 5);
            break;
        }
        case Weapon::Staff:
            stick(0.66f, 0.24f);
            s.paint(gold).turned({{0.02f, 0}, {0.05f, 0.03f}, {0.055f, 0.05f}, {0.03f, 0.05f}},
                                 held * place({0, 0.4f, 0}), 8);
            s.paint(look.accent == gold ? sky : look.accent, 0)
                .ball({0.055f, 0.055f, 0.055f}, held * place({0, 0.485f, 0}), 10);
            break;
        case Weapon::Crook:
            stick(0.6f, 0.24f);
            s.paint(wood);
            // Rods along a circle of radius 0.07. Stepping back from its middle, turning and
            // returning makes the first rod begin at the shaft's end, 0.6 - 0.24 = 0.36.
            // Neighbouring starts are 2 * 0.07 * sin 21 = 0.05 apart, so rods of 0.055 overlap and
            // leave no gaps.
            for (int i = 0; i < 6; ++i) {
                const float turn = float(i) * 42;
                s.rod(0.016f, 0.016f, 0.055f,
                      held * place({0, 0.36f, 0}) * place({0, 0, 0.07f}) * place({0, 0, 0}, {turn, 0, 0}) *
                          place({0, 0, -0.07f}),
                      6);
            }
            s.paint(lime, 0).ball({0.026f, 0.026f, 0.026f}, held * place({0, 0.37f, 0.07f}), 7);
            break;
        case Weapon::Book:
            s.paint(look.main == cream ? blue : look.main)
                .box({0.2f, 0.03f, 0.15f}, place(hand + Vec3(-0.03f, 0.02f, 0.1f), {-30, 0, 0}), 0.01f);
            s.paint(cream, 0).box({0.18f, 0.03f, 0.13f}, place(hand + Vec3(-0.03f, 0.032f, 0.106f), {-30, 0, 0}),
                                  0.006f);
            break;
        case Weapon::Fan:
            for (const int arm : {ArmRight, ArmLeft}) {
                s.bone(arm);
                // Five blades, from -40 to 40 degrees. The accent goes to -1 and 1, as -1 % 2 is
                // -1 and counts as true.
                for (int i = -2; i <= 2; ++i)
                    s.paint(i % 2 ? look.accent : coral, 0.1f)
                        .plate({{-0.012f, 0}, {0.012f, 0}, {0.038f, 0.2f}, {0, 0.22f}, {-0.038f, 0.2f}}, 0.008f,
                               held * place({0, 0.02f, 0}, {0, 90, 0}) * place({0, 0, 0}, {0, 0, float(i) * 20}));
            }
            break;
        case Weapon::Drum:
            // Hangs on the torso, so it stays put when the arms move. Its top comes to y -0.02 +
            // 0.13 * cos 18 = 0.104 and z 0.2 + 0.13 * sin 18 = 0.24, where the skin lies.
            s.bone(Torso).paint(look.accent).rod(0.13f, 0.13f, 0.13f, place({0, -0.02f, 0.2f}, {18, 0, 0}), 12);
            s.paint(cream, 0).rod(0.122f, 0.115f, 0.012f, place({0, 0.103f, 0.24f}, {18, 0, 0}), 12);
            for (const int arm : {ArmRight, ArmLeft}) {
                s.bone(arm);
                stick(0.17f, 0.03f);
                s.paint(cream, 0).ball({0.026f, 0.026f, 0.026f}, held * place({0, 0.15f, 0}), 6);
            }
            break;
    }
}

void back(const Look& look, Sculptor& s) {
    s.bone(Tail);
    if (look.cape) {
        s.paint(look.accent == cream || look.accent == white ? coral : look.accent, 0.28f);
        s.plate({{-0.095f, 0}, {0.095f, 0}, {0.17f, -0.32f}, {0.06f, -0.35f}, {-0.06f, -0.35f}, {-0.17f, -0.32f}},
                0.02f, place({0, 0, 0}, {-7, 0, 0}));
    }
    if (look.wings) {
        s.paint(look.main == cream ? white : look.accent, 0.2f);
        // A wing is shifted sideways by 0.16, half its length, before it is turned, so it swings
        // about its inner end and not its middle.
        for (const float side : {-1.f, 1.f})
            for (const float up : {34.f, -18.f})
                s.ball({0.16f, 0.068f, 0.012f},
                       place({side * 0.03f, -0.03f, -0.02f}, {0, side * 24, side * up}) * place({side * 0.16f, 0, 0}),
                       10);
    }
}

}  // namespace

// A robe takes the place of the legs and leaves just the shoes. Their undersides are at -0.16 -
// 0.04 = -0.2, level with the ordinary ones.
Skeleton sculptPerson(const Look& look, Sculptor& s) {
    if (!look.robe) legs(look, s);
    if (look.robe)
        for (const int leg : {LegRight, LegLeft})
            s.bone(leg).paint(bark).ball({0.055f, 0.04f, 0.078f}, place({0, -0.16f, 0.03f}), 8);
    torso(look, s);
    arms(look, s);
    face(look, s);
    hair(look, s);
    hat(look, s);
    weapon(look, s);
    back(look, s);
    // The order of the entries tells which bone they belong to. Paired ones differ in the sign of
    // x, and that alone sets arms and legs apart, as their solids are the same on both sides.
    return {Vec3(0),           {0, 0.2f, 0},       {0, 0.235f, 0},    {0.135f, 0.19f, 0}, {-0.135f, 0.19f, 0},
            {0.066f, 0.2f, 0}, {-0.066f, 0.2f, 0}, {0, 0.2f, -0.105f}};
}

}  // namespace sample
