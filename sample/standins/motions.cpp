/*
 * Builds animation clips for a figure's bones from formulas. makeMotion asks motionOf for a pose
 * function, length and wrap mode, samples the function at even steps from 0 to 1 and writes the
 * poses as keys. Names outside the table still get a motion, chosen by their wording or hash, so a
 * request is never left without a clip. The order of bones in bonePaths, in the turns array and in
 * the Hips index must agree, or turns land on the wrong limb.
 */
#include "engine/scene/clips.h"
#include "sample/standins/figures.h"

namespace sample {

namespace {

using engine::Clip;
using engine::WrapMode;

// Turns in degrees. Arms and legs hang down: a negative x swings them forward.
struct Pose {
    // Both go to the hips track; the other bones hang below the hips, so the whole figure moves
    // and scales.
    Vec3 lift{0}, size{1};
    // Arms rest 14 degrees out from the body, mirrored in z. A pose that assigns a whole arm must
    // give that z again, while setting x alone keeps it.
    Vec3 hips{0}, torso{0}, head{0}, armRight{0, 0, 14}, armLeft{0, 0, -14}, legRight{0}, legLeft{0}, tail{0};
};

// One full turn for part 0 to 1, so a loop ends where it began.
float wave(float part) { return std::sin(part * glm::two_pi<float>()); }
// Up and back down, once.
float hill(float part) { return std::sin(std::clamp(part, 0.f, 1.f) * glm::pi<float>()); }
// Starts and stops with no speed: 0.25 gives about 0.16, 0.5 gives 0.5. Input outside 0 to 1 holds
// the end value.
float ease(float part) {
    part = std::clamp(part, 0.f, 1.f);
    return part * part * (3 - 2 * part);
}
// Not clamped, so it relies on hill and ease to limit the result; from and to must differ.
float between(float part, float from, float to) { return (part - from) / (to - from); }

Pose stand(float t) {
    const float breath = wave(t);
    Pose p;
    // Width shrinks a little as height grows, so the body seems to keep its volume.
    p.size = {1 - breath * 0.008f, 1 + breath * 0.018f, 1 - breath * 0.008f};
    p.head = {breath * 1.5f, wave(t + 0.25f) * 2.5f, 0};
    p.armRight = {-14 + breath * 3, 0, 14};
    p.armLeft = {-6 - breath * 3, 0, -14};
    p.tail = {4 + breath * 4, 0, 0};
    return p;
}

Pose move(float t) {
    const float step = wave(t);
    Pose p;
    // The absolute value gives two bounces per cycle, one for each stride.
    p.lift.y = std::abs(step) * 0.05f;
    p.torso = {9, step * 6, 0};
    p.legRight.x = step * 42;
    p.legLeft.x = -step * 42;
    // Each arm swings against the leg of its own side.
    p.armRight.x = -18 - step * 34;
    p.armLeft.x = -10 + step * 34;
    p.tail.x = 26 + std::abs(step) * 10;
    return p;
}

// Draws back, strikes, returns.
Pose attack(float t) {
    // The wind-up peaks at 0.25 and the strike at 0.65, overlapping from 0.3 to 0.5 so one flows
    // into the other. At 0.5, when the clip's event fires, the strike has reached about 78
    // percent.
    const float back = hill(between(t, 0, 0.5f)) * (t < 0.5f ? 1 : 0), strike = hill(between(t, 0.3f, 1));
    Pose p;
    p.lift = {0, hill(between(t, 0.25f, 0.6f)) * 0.05f, strike * 0.24f - back * 0.08f};
    p.torso = {strike * 16 - back * 10, back * 34 - strike * 30, 0};
    p.head = {-strike * 8, strike * 18 - back * 20, 0};
    p.armRight = {-back * 165 - strike * 78, 0, 14 + back * 14};
    p.armLeft = {strike * 40, 0, -22};
    p.legRight.x = strike * 22;
    p.legLeft.x = -strike * 28;
    p.tail.x = strike * 34;
    return p;
}

Pose cast(float t) {
    // Peaks at 0.5, the moment of the clip's event.
    const float up = hill(t);
    Pose p;
    p.lift.y = up * 0.06f;
    p.size = {1 - up * 0.04f, 1 + up * 0.08f, 1 - up * 0.04f};
    p.head.x = -up * 14;
    p.armRight = {-14 - up * 140, 0, 14 + up * 16};
    p.armLeft = {-6 - up * 140, 0, -14 - up * 16};
    p.tail.x = up * 26;
    return p;
}

Pose win(float t) {
    // cheer is full from 0.25 to 0.75 and fades to 0 at both ends.
    const float leap = hill(between(t, 0.15f, 0.7f)) * (t > 0.15f && t < 0.7f ? 1 : 0),
                cheer = ease(t * 4) * ease((1 - t) * 4);
    Pose p;
    p.lift.y = leap * 0.3f;
    // A whole turn, so the figure ends facing as it began. The keys must stay close enough that no
    // step reaches half a turn, or blending could go the wrong way round.
    p.hips.y = ease(between(t, 0.15f, 0.7f)) * 360;
    p.head.x = -cheer * 10;
    p.armRight = {-14 - cheer * 150, 0, 14};
    p.armLeft = {-6 - cheer * 120, 0, -14 - cheer * 16};
    p.legRight.x = -leap * 24;
    p.legLeft.x = leap * 30;
    return p;
}

Pose hit(float t) {
    const float back = hill(t);
    Pose p;
    p.lift.z = -back * 0.08f;
    p.torso.x = -back * 20;
    p.head.x = -back * 16;
    p.armRight = {-back * 40, 0, 14 + back * 40};
    p.armLeft = {-back * 40, 0, -14 - back * 40};
    return p;
}

Pose block(float t) {
    const float guard = hill(t);
    Pose p;
    p.size = {1 + guard * 0.03f, 1 - guard * 0.06f, 1};
    p.torso.y = -guard * 20;
    p.armRight = {-14 - guard * 60, 0, 14 - guard * 20};
    p.armLeft = {-6 - guard * 85, 0, -14 + guard * 24};
    return p;
}

Pose die(float t) {
    // Stays at 1 from 0.75 onwards, so the clip ends with the figure lying down.
    const float fall = ease(between(t, 0.15f, 0.75f));
    Pose p;
    p.lift = {0, hill(t * 1.2f) * 0.08f + fall * 0.1f, -fall * 0.25f};
    p.hips.x = -fall * 86;
    p.head.x = -fall * 10;
    p.armRight = {-fall * 60, 0, 14 + fall * 55};
    p.armLeft = {-fall * 40, 0, -14 - fall * 55};
    p.legRight.x = -fall * 14;
    return p;
}

Pose sink(float t) {
    // Starts from the resting pose, where the breath is 0.
    Pose p = stand(0);
    p.lift.y = -ease(t) * 1.15f;
    // Doubling t raises the arms fully by halfway, ahead of the sinking body.
    p.armRight.x = p.armLeft.x = -ease(t * 2) * 150;
    return p;
}

// An idle look of a state, such as asleep or stunned: head down, swaying.
Pose sway(float t) {
    // Keeps the breathing, arms and tail of stand and replaces torso and head.
    Pose p = stand(t);
    p.torso = {8, 0, wave(t) * 5};
    p.head = {14, 0, wave(t) * 8};
    return p;
}

struct Motion {
    // A view: for names outside the table it refers to the caller's string, which must outlive the
    // Motion.
    std::string_view name;
    Pose (*pose)(float part);
    float length;
    WrapMode wrap;
};
constexpr Motion known[] = {
    {"stand", stand, 1.6f, WrapMode::Loop}, {"move", move, 0.6f, WrapMode::Loop},
    {"buff", cast, 0.7f, WrapMode::Once},   {"win", win, 1.2f, WrapMode::Once},
    {"hit", hit, 0.3f, WrapMode::Once},     {"block", block, 0.3f, WrapMode::Once},
    {"die", die, 0.8f, WrapMode::Once},     {"jump", sink, 0.4f, WrapMode::Once},
    {"open", cast, 0.7f, WrapMode::Once},
};

// The table is searched first, so the exact name "stand" gets its own pose and not sway.
Motion motionOf(std::string_view name) {
    for (const Motion& one : known)
        if (one.name == name) return one;
    // Idle clips of states are called after "stand"; all others belong to skills.
    if (name.starts_with("stand") || name.ends_with("stand") || name.starts_with("idle"))
        return {name, sway, 1.6f, WrapMode::Loop};
    // The condition groups as (remainder or prefix) ? attack : cast. Remainders 1 and 2 strike, 0
    // casts, and a name starting with "attack" strikes regardless.
    return {name, hashOf(name) % 3 || name.starts_with("attack") ? attack : cast, 0.8f, WrapMode::Once};
}

}  // namespace

const std::array<const char*, boneCount> bonePaths = {
    "hips",          "hips/torso",   "hips/torso/head", "hips/torso/armRight", "hips/torso/armLeft",
    "hips/legRight", "hips/legLeft", "hips/torso/tail"};

std::shared_ptr<const Clip> makeMotion(const std::string& name) {
    const Motion motion = motionOf(name);
    auto clip = std::make_shared<Clip>();
    clip->name = name;
    clip->length = motion.length;
    clip->wrap = motion.wrap;
    // Fights wait for this moment: the blow falls, the bullet leaves.
    if (motion.wrap == WrapMode::Once) clip->events = {{motion.length / 2, "EventTrigger", name, 0}};

    // Tracks must exist before the loops below index them.
    clip->tracks.resize(boneCount);
    for (std::size_t bone = 0; bone < boneCount; ++bone) clip->tracks[bone].path = bonePaths[bone];
    constexpr int keys = 16;
    // Inclusive, giving 17 keys: the last falls exactly on the clip's end, which a loop needs to
    // close.
    for (int i = 0; i <= keys; ++i) {
        const float part = float(i) / keys;
        const Pose pose = motion.pose(part);
        // Position and scale are keyed for the hips alone, in step with the times added to that
        // track below.
        clip->tracks[Hips].positions.push_back(pose.lift);
        clip->tracks[Hips].scales.push_back(pose.size);
        const Vec3 turns[boneCount] = {pose.hips,    pose.torso,    pose.head,    pose.armRight,
                                       pose.armLeft, pose.legRight, pose.legLeft, pose.tail};
        for (std::size_t bone = 0; bone < boneCount; ++bone) {
            // Turns the 0 to 1 part into clip time: in "move", 0.6 long, key 8 lies at 0.3.
            clip->tracks[bone].times.push_back(part * motion.length);
            clip->tracks[bone].rotations.push_back(engine::fromEuler(turns[bone]));
        }
    }
    return clip;
}

}  // namespace sample
