/*
 * Builds the bodies of creatures from balls, rods, boxes, plates and turned outlines, coloured
 * from a Look. sculptCreature picks one builder by the look's build; the builder shapes the parts
 * through the Sculptor and returns the joint positions as a Skeleton. The Sculptor keeps the
 * chosen bone and paint until a later call changes them, so the order of calls decides which bone
 * a shape moves with. Shapes are placed relative to their bone. The helpers for eyes and headgear
 * draw on the bone that is current when they are called, while the one for wings selects its own.
 */
#include "sample/standins/figures.h"
#include "sample/standins/palette.h"

namespace sample {

using namespace palette;

namespace {

// Two eyes on a round head: `out` is the head's radius along its front.
void eyes(Sculptor& s, Vec3 head, float radius, float size = 1, float spread = 26) {
    // Each eye sits `spread` degrees off the front on a circle around `head`. With radius 0.14 and
    // spread 36 it lands sin 36° * 0.14 * 0.985 = 0.081 to the side and 0.112 forward. The thin z
    // axis of the ball is turned by the same angle, so the eye lies flat against the curve.
    for (const float side : {-1.f, 1.f}) {
        const auto on = [&](float turn, float height, float out) {
            const float a = glm::radians(turn) * side;
            return head + Vec3(std::sin(a) * radius * out, height, std::cos(a) * radius * out);
        };
        s.paint(ink, 0).ball(Vec3(0.026f, 0.04f, 0.013f) * size, place(on(spread, 0, 0.985f), {0, spread * side, 0}),
                             8);
        // The highlight sits 4 degrees nearer the middle, a little higher, and at 1.05 instead of
        // 0.985 of the radius, so that it stays in front of the dark ball.
        s.paint(white, 0).ball(Vec3(0.0095f, 0.0125f, 0.008f) * size,
                               place(on(spread - 4, 0.018f * size, 1.05f), {0, 0, 0}), 6);
    }
}

void crest(const Look& look, Sculptor& s, Vec3 at, float wide) {
    // Headgear that comes in pairs is built here, once for each side, with `side` mirroring both
    // offset and tilt. A break leaves only the switch, so the loop still reaches the second side.
    // Single pieces stand after the loop, or they would be built twice.
    for (const float side : {-1.f, 1.f}) switch (look.hat) {
            case Look::Hat::CatEars:
                s.paint(look.main).rod(0.055f, 0.006f, 0.12f, place(at + Vec3(side * wide, 0, 0), {0, 0, side * -18}),
                                       6);
                break;
            case Look::Hat::Horns:
                s.paint(sand, 0.3f)
                    .rod(0.04f, 0.028f, 0.08f, place(at + Vec3(side * wide, -0.02f, 0), {-20, 0, side * -46}), 6);
                // The upper half starts where the lower one ends: 0.08 long and tilted 46 degrees,
                // that one reaches 0.08 * sin 46° = 0.058 outwards, hence the offset of 0.06. Both
                // have radius 0.028 at the joint. Changing the first rod's length or tilt means
                // moving this one too.
                s.rod(0.028f, 0.004f, 0.11f,
                      place(at + Vec3(side * (wide + 0.06f), 0.032f, -0.02f), {-36, 0, side * -4}), 6);
                break;
            case Look::Hat::Feelers:
                s.paint(ink).rod(0.01f, 0.008f, 0.14f,
                                 place(at + Vec3(side * wide * 0.5f, -0.02f, 0.02f), {20, 0, side * -26}), 5);
                // The ball sits on the tip of the feeler: a rod of 0.14 tilted 26 degrees reaches
                // 0.14 * sin 26° = 0.061 to the side, close to the 0.058 used here.
                s.paint(look.accent, 0)
                    .ball({0.026f, 0.026f, 0.026f}, place(at + Vec3(side * (wide * 0.5f + 0.058f), 0.1f, 0.066f)), 6);
                break;
            case Look::Hat::Leaves:
                s.paint(leaf).ball({0.045f, 0.014f, 0.1f},
                                   place(at + Vec3(side * 0.06f, 0.05f, 0), {-40, side * 80, 0}), 7);
                break;
            default: break;
        }
    if (look.hat == Look::Hat::Flower) {
        s.paint(leaf).rod(0.012f, 0.012f, 0.12f, place(at - Vec3(0, 0.03f, 0)), 5);
        s.paint(look.accent, 0);
        // Six petals, 60 degrees apart. The right-hand matrix pushes a petal 0.055 out and tilts
        // it, then the left-hand one turns it around the stem; swapped, the petals would not fan
        // out from the centre.
        for (int i = 0; i < 6; ++i)
            s.ball({0.03f, 0.014f, 0.045f},
                   place(at + Vec3(0, 0.1f, 0), {0, float(i) * 60, 0}) * place({0, 0, 0.055f}, {-16, 0, 0}), 6);
        s.paint(gold, 0).ball({0.035f, 0.024f, 0.035f}, place(at + Vec3(0, 0.105f, 0)), 7);
    }
    if (look.hat == Look::Hat::Halo)
        s.paint(gold, 0).turned({{0.08f, 0}, {0.105f, -0.01f}, {0.118f, 0}, {0.105f, 0.01f}, {0.08f, 0}},
                                place(at + Vec3(0, 0.12f, 0)), 14);
}

// Wings hang on the Tail bone, so a build that calls this has to give that joint a place at its
// back. The Tail bone stays selected afterwards. The outline is drawn for one side only and grows
// with `span`; a scale of -1 along x mirrors it for the other.
void wings(const Look& look, Sculptor& s, float span) {
    if (!look.wings) return;
    s.bone(Tail).paint(look.accent, 0.25f);
    for (const float side : {-1.f, 1.f}) {
        const Mat4 at = place({side * 0.04f, 0, 0}, {0, side * 28, side * 24}, {side, 1, 1});
        s.plate({{0, 0},
                 {span * 0.45f, span * 0.34f},
                 {span, span * 0.22f},
                 {span * 0.82f, -span * 0.12f},
                 {span * 0.42f, -span * 0.2f}},
                0.018f, at);
    }
}

Skeleton beast(const Look& look, Sculptor& s) {
    s.bone(Torso).paint(look.main);
    s.ball({0.145f, 0.14f, 0.24f}, place({0, 0.06f, -0.04f}), 14);
    s.paint(look.skin, 0).ball({0.11f, 0.1f, 0.1f}, place({0, 0.03f, 0.13f}), 10);
    s.bone(Head).paint(look.main, 0.1f).ball({0.15f, 0.135f, 0.14f}, place({0, 0.06f, 0.05f}), 14);
    s.paint(look.skin, 0.1f).ball({0.07f, 0.055f, 0.085f}, place({0, 0.025f, 0.175f}), 10);
    s.paint(ink, 0).ball({0.026f, 0.019f, 0.018f}, place({0, 0.05f, 0.256f}), 7);
    eyes(s, {0, 0.085f, 0.05f}, 0.14f, 0.85f, 36);
    crest(look, s, {0, 0.165f, 0.03f}, 0.085f);
    // All four legs are the same shape in the same place of their own bone; only the joints
    // returned below set them apart.
    for (const int leg : {ArmRight, ArmLeft, LegRight, LegLeft}) {
        s.bone(leg).paint(look.main).capsule(0.046f, 0.12f, place({0, -0.08f, 0}), 7);
        s.paint(look.skin).ball({0.05f, 0.034f, 0.062f}, place({0, -0.17f, 0.015f}), 7);
    }
    s.bone(Tail).paint(look.main).ball({0.06f, 0.065f, 0.16f}, place({0, 0.06f, -0.1f}, {38, 0, 0}), 9);
    s.paint(look.skin).ball({0.042f, 0.045f, 0.065f}, place({0, 0.155f, -0.215f}, {38, 0, 0}), 8);
    // The joints are root, torso, head, right arm, left arm, right leg, left leg, tail. Arms count
    // from the torso but legs from the root: the front pair is at 0.25 - 0.04 = 0.21, the hind
    // pair at 0.205. A paw reaches 0.17 + 0.034 = 0.204 below its joint, so all four touch the
    // ground. Moving the torso joint lifts only the front pair.
    return {Vec3(0),
            {0, 0.25f, 0},
            {0, 0.15f, 0.17f},
            {0.085f, -0.04f, 0.12f},
            {-0.085f, -0.04f, 0.12f},
            {0.085f, 0.205f, -0.16f},
            {-0.085f, 0.205f, -0.16f},
            {0, 0.07f, -0.25f}};
}

Skeleton bug(const Look& look, Sculptor& s) {
    s.bone(Torso).paint(look.main).ball({0.2f, 0.155f, 0.235f}, place({0, 0.07f, -0.09f}), 14);
    s.paint(look.accent, 0);
    for (const float z : {-0.2f, -0.1f, 0.f})
        s.ball({0.035f, 0.014f, 0.03f}, place({0, 0.205f - std::abs(z + 0.1f) * 0.25f, z}), 7);
    // A skin of ink is replaced by bark, here and again for the legs, so the two conditions have
    // to stay alike.
    s.bone(Head)
        .paint(look.skin == ink ? bark : look.skin, 0.1f)
        .ball({0.13f, 0.115f, 0.11f}, place({0, 0.03f, 0.06f}), 12);
    for (const float side : {-1.f, 1.f}) {
        s.paint(white, 0).ball({0.045f, 0.05f, 0.03f}, place({side * 0.055f, 0.065f, 0.14f}, {0, side * 22, 0}), 9);
        s.paint(ink, 0).ball({0.022f, 0.03f, 0.014f}, place({side * 0.052f, 0.065f, 0.167f}), 7);
    }
    crest(look, s, {0, 0.14f, 0.06f}, 0.06f);
    const int legs[] = {ArmRight, ArmLeft, LegRight, LegLeft};
    for (int i = 0; i < 4; ++i) {
        // The right-hand bones stand at even places of `legs`, which gives them side +1 and
        // matches their joints at positive x. Reordering the array would bend legs inwards.
        const float side = i % 2 ? -1.f : 1.f;
        s.bone(legs[i]).paint(look.skin == ink ? bark : look.skin);
        // Each of the four bones carries two legs, which makes eight that move in pairs.
        for (const float turn : {-16.f, 22.f}) {
            s.rod(0.022f, 0.018f, 0.14f, place({0, 0, 0}, {0, side * turn, side * -62}), 5);
            // The lower half starts 0.135 along the upper one, just short of its end at 0.14, so
            // the knee has no gap. The tilts add up to 62 + 106 = 168 degrees from upright, which
            // points it almost straight down.
            s.rod(0.018f, 0.008f, 0.2f,
                  place({0, 0, 0}, {0, side * turn, side * -62}) * place({0, 0.135f, 0}, {0, 0, side * -106}), 5);
        }
    }
    wings(look, s, 0.42f);
    return {Vec3(0),
            {0, 0.14f, 0},
            {0, 0.07f, 0.13f},
            {0.13f, 0.02f, 0.07f},
            {-0.13f, 0.02f, 0.07f},
            {0.15f, 0.16f, -0.1f},
            {-0.15f, 0.16f, -0.1f},
            {0, 0.2f, -0.08f}};
}

Skeleton blob(const Look& look, Sculptor& s) {
    s.bone(Torso).paint(look.main, 0.25f);
    s.turned({{0, -0.005f}, {0.2f, 0}, {0.24f, 0.05f}, {0.235f, 0.15f}, {0.18f, 0.29f}, {0.09f, 0.365f}, {0, 0.385f}},
             place({0, 0, 0}), 16);
    // The radius has to follow the outline above: at height 0.19 that is about 0.219 wide, and
    // eyes() puts the eye at 0.222 * 0.985 = 0.219. Eyes and headgear belong to the torso here, as
    // this build has no shapes on the Head bone.
    eyes(s, {0, 0.19f, 0}, 0.222f, 1.25f, 20);
    s.paint(pink, 0);
    for (const float side : {-1.f, 1.f})
        s.ball({0.03f, 0.017f, 0.01f}, place({side * 0.15f, 0.135f, 0.178f}, {0, side * 40, 0}), 6);
    crest(look, s, {0, 0.37f, 0}, 0.08f);
    for (const int arm : {ArmRight, ArmLeft})
        s.bone(arm).paint(look.main).ball({0.05f, 0.065f, 0.05f}, place({0, -0.03f, 0}), 8);
    return {Vec3(0), Vec3(0), Vec3(0), {0.225f, 0.16f, 0.03f}, {-0.225f, 0.16f, 0.03f}, Vec3(0), Vec3(0), Vec3(0)};
}

Skeleton ghost(const Look& look, Sculptor& s) {
    s.bone(Torso).paint(look.main, 0.35f);
    s.turned({{0, 0},
              {0.035f, 0.03f},
              {0.1f, 0.13f},
              {0.17f, 0.25f},
              {0.2f, 0.38f},
              {0.17f, 0.5f},
              {0.09f, 0.585f},
              {0.03f, 0.66f},
              {0, 0.7f}},
             place({0, 0, 0}, {-5, 0, 0}), 14);
    s.paint(look.accent, 0).ball({0.1f, 0.13f, 0.06f}, place({0, 0.3f, 0.105f}), 12);
    // The body leans back by 5 degrees, which shifts its middle by 0.41 * tan 5° = 0.036 at this
    // height. The centre of the eyes is moved back by 0.035 to go with it.
    eyes(s, {0, 0.41f, -0.035f}, 0.198f, 1.3f, 20);
    crest(look, s, {0, 0.62f, 0}, 0.08f);
    for (const int arm : {ArmRight, ArmLeft})
        s.bone(arm).paint(look.main).ball({0.05f, 0.075f, 0.05f}, place({0, -0.05f, 0.02f}), 8);
    return {Vec3(0), {0, 0.08f, 0}, Vec3(0), {0.21f, 0.32f, 0.05f}, {-0.21f, 0.32f, 0.05f}, Vec3(0), Vec3(0), Vec3(0)};
}

Skeleton rock(const Look& look, Sculptor& s) {
    s.bone(Torso).paint(look.skin, 0.3f);
    s.box({0.42f, 0.36f, 0.36f}, place({0, 0.22f, 0}, {0, 6, 2}), 0.09f);
    s.paint(look.main, 0.2f).box({0.2f, 0.16f, 0.2f}, place({0.16f, 0.42f, -0.04f}, {10, 30, 14}), 0.05f);
    s.paint(look.accent).ball({0.17f, 0.05f, 0.14f}, place({-0.06f, 0.405f, 0}), 10);
    s.paint(gold, 0);
    // The front of the box is flat, about 0.18 from the middle, so the eyes are set at one fixed
    // depth instead of on the circle that eyes() uses.
    for (const float side : {-1.f, 1.f}) s.ball({0.035f, 0.028f, 0.014f}, place({side * 0.09f, 0.27f, 0.184f}), 8);
    for (const int arm : {ArmRight, ArmLeft})
        s.bone(arm).paint(look.main, 0.25f).box({0.13f, 0.2f, 0.15f}, place({0, -0.1f, 0}), 0.04f);
    return {Vec3(0), Vec3(0), Vec3(0), {0.265f, 0.28f, 0.03f}, {-0.265f, 0.28f, 0.03f}, Vec3(0), Vec3(0), Vec3(0)};
}

Skeleton dragon(const Look& look, Sculptor& s) {
    s.bone(Torso).paint(look.main).ball({0.17f, 0.19f, 0.21f}, place({0, 0.08f, -0.01f}), 14);
    s.paint(look.accent, 0.1f).ball({0.12f, 0.15f, 0.1f}, place({0, 0.05f, 0.125f}), 12);
    // The neck belongs to the head and starts 0.08 below its joint, inside the ball of the torso,
    // so no gap opens when the head turns.
    s.bone(Head).paint(look.main, 0.1f).rod(0.1f, 0.075f, 0.14f, place({0, -0.08f, -0.03f}, {12, 0, 0}), 9);
    s.ball({0.145f, 0.13f, 0.15f}, place({0, 0.12f, 0.04f}), 14);
    s.ball({0.085f, 0.06f, 0.09f}, place({0, 0.08f, 0.185f}), 10);
    s.paint(ink, 0);
    for (const float side : {-1.f, 1.f}) s.ball({0.01f, 0.008f, 0.008f}, place({side * 0.032f, 0.115f, 0.262f}), 5);
    eyes(s, {0, 0.15f, 0.04f}, 0.146f, 0.95f, 40);
    crest(look, s, {0, 0.225f, 0}, 0.075f);
    for (const int leg : {ArmRight, ArmLeft, LegRight, LegLeft}) {
        s.bone(leg).paint(look.main).capsule(0.055f, 0.07f, place({0, -0.06f, 0}), 7);
        s.paint(look.accent).ball({0.056f, 0.03f, 0.072f}, place({0, -0.128f, 0.025f}), 7);
    }
    // The loop above leaves a leg selected, so the torso has to be chosen again. The tail is part
    // of it, since the Tail bone carries the wings. At -108 degrees it points backwards and 18
    // degrees down.
    s.bone(Torso).paint(look.main, 0.1f).rod(0.09f, 0.02f, 0.34f, place({0, 0.02f, -0.14f}, {-108, 0, 0}), 8);
    s.paint(look.accent, 0);
    // Five spikes run down the back, each lower, further behind and more tilted: the first at
    // height 0.25 and -24 degrees, the last at 0.25 - 0.168 = 0.082 and -72 degrees.
    for (int i = 0; i < 5; ++i)
        s.rod(0.03f, 0.003f, 0.07f,
              place({0, 0.25f - 0.042f * float(i), -0.07f - 0.075f * float(i)}, {-24 - 12 * float(i), 0, 0}), 5);
    wings(look, s, 0.48f);
    return {Vec3(0),
            {0, 0.2f, 0},
            {0, 0.24f, 0.09f},
            {0.12f, 0.05f, 0.15f},
            {-0.12f, 0.05f, 0.15f},
            {0.115f, 0.155f, -0.08f},
            {-0.115f, 0.155f, -0.08f},
            {0, 0.18f, -0.1f}};
}

// Its lid is the head, so that every motion opens it a little.
Skeleton chest(const Look& look, Sculptor& s) {
    // The head's joint lies on the upper back edge of this box, at height 0.26 and depth -0.18,
    // and works as the hinge. A change of the box's height or depth has to be repeated there.
    s.bone(Torso).paint(look.main).box({0.52f, 0.26f, 0.36f}, place({0, 0.13f, 0}), 0.03f);
    s.paint(look.accent, 0.1f);
    for (const float x : {-0.18f, 0.18f}) s.box({0.05f, 0.27f, 0.375f}, place({x, 0.133f, 0}), 0.012f);
    // A drum laid on its side by the turn of 90 degrees. The scale of 0.75 applies before that
    // turn and so flattens its height, to 0.18 * 0.75 = 0.135. The shift of 0.18 brings it from
    // the hinge to the middle of the box.
    s.bone(Head).paint(look.main).turned(
        {{0.001f, -0.26f}, {0.18f, -0.26f}, {0.18f, -0.26f}, {0.18f, 0.26f}, {0.18f, 0.26f}, {0.001f, 0.26f}},
        place({0, 0, 0.18f}, {0, 0, 90}, {0.75f, 1, 1}), 16);
    s.paint(look.accent, 0.1f);
    for (const float x : {-0.18f, 0.18f})
        s.turned({{0.1f, -0.025f}, {0.187f, -0.025f}, {0.187f, 0.025f}, {0.1f, 0.025f}},
                 place({x, 0, 0.18f}, {0, 0, 90}, {0.77f, 1, 1}), 16);
    // Still on the Head bone, so the lock rises with the lid. The lid's front is at 0.18 + 0.18 =
    // 0.36, and the lock's middle at 0.37 makes it stand out.
    s.paint(gold, 0).box({0.09f, 0.1f, 0.03f}, place({0, -0.01f, 0.37f}), 0.012f);
    return {Vec3(0), Vec3(0), {0, 0.26f, -0.18f}, Vec3(0), Vec3(0), Vec3(0), Vec3(0), Vec3(0)};
}

}  // namespace

// A build without a case of its own gets the blob, so a new one shows something before it has a
// builder.
Skeleton sculptCreature(const Look& look, Sculptor& s) {
    using Build = Look::Build;
    switch (look.build) {
        case Build::Beast: return beast(look, s);
        case Build::Bug: return bug(look, s);
        case Build::Ghost: return ghost(look, s);
        case Build::Rock: return rock(look, s);
        case Build::Dragon: return dragon(look, s);
        case Build::Chest: return chest(look, s);
        default: return blob(look, s);
    }
}

}  // namespace sample
