/*
 * Builds the city scene from code. buildCity picks a season by name, and its colours run through
 * the air, the ground, the trees and the far hills. It then walks the table of buildings: each is
 * sculpted around its own origin with its front toward -x, moved and turned into place, given a
 * box for taps and a point for its label, and entered in the list of the city's controller. Last
 * come the camera on its rig and the points between which people walk. The building, the trees and
 * the door have fixed places, so moving one means checking its neighbours.
 */
#include "engine/nav/nav_mesh.h"
#include "engine/physics/collider.h"
#include "engine/scene/visuals.h"
#include "sample/standins/fields.h"
#include "sample/standins/palette.h"
#include "sample/standins/scenery.h"
#include "sample/standins/scenes.h"

namespace sample {

using namespace palette;
using namespace scenery;

namespace {

// Seasons of the city: "maincity", "maincity_winter", "maincity_harvest".
struct Season {
    Air air;
    Color grass, far;
    // Must not be empty: greenery takes the first for its bushes and picks tree colours by a
    // remainder of the size.
    std::vector<Color> leaves;
};

// Looks for the word anywhere in the name. Winter is tested before harvest, and a name with
// neither, such as "maincity", gets spring.
Season seasonOf(std::string_view name) {
    if (name.find("winter") != name.npos)
        return {{rgb(0x9db9e0), rgb(0xeaf1f8), rgb(0xfff2e0), rgb(0xb4bfe6), rgb(0xa6a3bd), 0.52f, {40, 70, 0}},
                rgb(0xe9eef7),
                rgb(0xc9d6ea),
                {pine, rgb(0xdfe8f4), rgb(0x5f9a8c)}};
    if (name.find("harvest") != name.npos)
        return {{rgb(0xf0a873), rgb(0xffe3bd), rgb(0xffd9a0), rgb(0xb7a9c6), rgb(0x9c7f7f), 0.7f, {32, 70, 0}},
                rgb(0xc9bf6a),
                rgb(0xb08f4f),
                {orange, coral, gold, rgb(0x9a8f4a)}};
    Season spring{clearDay, grass, leaf, {leaf, rgb(0x6fbf63), pine, pink}};
    // Spring works on its own copy of clearDay, so turning the sun here leaves the shared one as
    // it was.
    spring.air.sunTurn = {44, 68, 0};
    return spring;
}

// A building that opens a feature when it is tapped. The numbers are those of the game's buildings.
struct Building {
    int feature;
    const char* name;
    Vec3 at;
    float turn;   // 0: its door looks toward the camera
    Vec3 tap;     // size of the box that takes taps
    float label;  // its height
    // A plain function pointer, so a sculpting function cannot capture anything. It works around
    // the origin and knows neither place nor turn; buildCity applies those to the finished object.
    void (*sculpt)(Sculptor& s);
};

const Mat4 here(1);

void worldGate(Sculptor& s) {  // out into the chapters
    for (const float z : {-1.5f, 1.5f}) tower(s, place({0, 0, z}), 0.62f, 3, cream, coral);
    s.paint(cream, 0.2f).box({0.8f, 0.9f, 2.4f}, place({0, 2.5f, 0}), 0.08f);
    s.paint(wood).box({0.3f, 1.8f, 2}, place({0.1f, 1, 0}), 0.05f);
    s.paint(gold, 0).ball({0.1f, 0.42f, 0.42f}, place({-0.42f, 2.55f, 0}), 12);
}
void mercenaries(Sculptor& s) {
    house(s, here, {2, 1.5f, 2.2f}, sand, slate);
    s.paint(steel, 0).ball({0.06f, 0.36f, 0.36f}, place({-1.12f, 1.5f, 0}), 12);
    // The layers must stand in front of each other to be seen. The steel disc reaches x = -1.18
    // and this smaller one -1.21, both before the house front at -1.
    s.paint(coral, 0).ball({0.07f, 0.18f, 0.18f}, place({-1.14f, 1.5f, 0}), 10);
    barrel(s, place({-1.4f, 0, 1}));
    flag(s, place({-1.2f, 0, -1.3f}), coral);
}
void arena(Sculptor& s) {
    // The profile goes up the outer wall to 1.7, inward over a rim from 2.5 to 2.1, down the slope
    // of the seats to 0.5, and across the floor to the axis.
    s.paint(sand, 0.3f)
        .turned(
            {{2.5f, 0}, {2.5f, 1.7f}, {2.5f, 1.7f}, {2.1f, 1.7f}, {2.1f, 1.7f}, {1.5f, 0.5f}, {1.5f, 0.5f}, {0, 0.5f}},
            here, 20);
    for (int i = 0; i < 12; ++i) {
        // Turning first and moving out along z afterwards sets each piece on the wall, facing
        // outward. Twelve steps of 30 degrees close the circle, and as 12 is even, the two banner
        // colours alternate all the way round.
        const Mat4 at = place({0, 0, 0}, {0, 30.f * float(i), 0});
        s.paint(bark, 0).box({0.5f, 0.75f, 0.1f}, at * place({0, 0.72f, 2.46f}), 0.04f);
        s.paint(i % 2 ? coral : blue, 0.1f).box({0.6f, 0.5f, 0.06f}, at * place({0, 1.5f, 2.54f}), 0.02f);
    }
    // Turns of -60 and -120 degrees put both flags at x = -2, z = 1.15 and -1.15, on the camera's
    // side. Their distance of 2.3 lies on the rim, between 2.1 and 2.5.
    for (const float turn : {-60.f, -120.f}) flag(s, place({0, 0, 0}, {0, turn, 0}) * place({0, 1.6f, 2.3f}), gold);
}
void market(Sculptor& s) {
    stall(s, place({0, 0, -1.05f}), coral);
    stall(s, place({0.2f, 0, 1.05f}), teal);
    barrel(s, place({-0.6f, 0, 0}));
    s.paint(wood).box({0.5f, 0.4f, 0.5f}, place({-0.7f, 0.2f, -2.1f}, {0, 20, 0}), 0.04f);
}
void pub(Sculptor& s) {
    house(s, here, {3, 2.5f, 3.2f}, cream, coral);
    house(s, place({0.5f, 0, -2.2f}), {2, 1.5f, 1.7f}, cream, orange);
    // The bracket runs from the house front at x = -1.5 out to -2.2, so the mug at -2.05 hangs
    // below its outer end.
    s.paint(wood).box({0.7f, 0.06f, 0.06f}, place({-1.85f, 2.05f, 1.1f}), 0.02f);
    s.paint(gold, 0).rod(0.15f, 0.17f, 0.3f, place({-2.05f, 1.62f, 1.1f}), 8);
    s.paint(white, 0).ball({0.19f, 0.09f, 0.19f}, place({-2.05f, 1.95f, 1.1f}), 8);
    for (const float z : {-1.2f, 1.3f}) barrel(s, place({-1.9f, 0, z}));
    lamp(s, place({-2.2f, 0, 0.65f}));
}
void mailbox(Sculptor& s) {
    s.paint(wood).rod(0.07f, 0.07f, 0.8f, here, 6);
    s.paint(blue).box({0.75f, 0.5f, 0.5f}, place({0, 1, 0}), 0.12f);
    s.paint(cream, 0).box({0.05f, 0.22f, 0.32f}, place({-0.38f, 1, 0}), 0.01f);
    s.paint(coral, 0).box({0.3f, 0.16f, 0.04f}, place({0.1f, 1.3f, 0.27f}), 0.015f);
}
void board(Sculptor& s) {
    s.paint(wood);
    for (const float z : {-0.7f, 0.7f}) s.rod(0.07f, 0.07f, 1.5f, place({0, 0, z}), 6);
    s.box({0.1f, 0.9f, 1.5f}, place({0, 1, 0}), 0.03f);
    s.paint(coral).box({0.5f, 0.08f, 1.8f}, place({0, 1.55f, 0}, {0, 0, 12}), 0.03f);
    const Color notes[] = {cream, gold, sky};
    for (int i = 0; i < 3; ++i)
        s.paint(notes[i], 0)
            .box({0.03f, 0.4f, 0.3f},
                 place({-0.07f, 1 + 0.08f * float(i % 2), -0.45f + 0.45f * float(i)}, {float(i) * 5 - 4, 0, 0}),
                 0.008f);
}
void castle(Sculptor& s) {
    s.paint(cream, 0.2f).box({3, 3.4f, 4.4f}, place({0.6f, 1.7f, 0}), 0.08f);
    // The battlements keep the cream paint set above. They reach from 3.3 to 3.8 and so sink 0.1
    // into the wall, whose top is at 3.4.
    for (int i = 0; i < 5; ++i) s.box({0.5f, 0.5f, 0.55f}, place({-0.7f, 3.55f, -1.9f + 0.95f * float(i)}), 0.05f);
    for (const float z : {-2.4f, 2.4f}) tower(s, place({-0.6f, 0, z}), 0.85f, 4.4f, cream, blue);
    tower(s, place({1.2f, 0, 0}), 1.25f, 6.2f, cream, blue);
    s.paint(wood).box({0.2f, 1.6f, 1.3f}, place({-0.95f, 0.8f, 0}), 0.05f);
    s.paint(coral, 0.15f).box({0.05f, 1.5f, 0.7f}, place({-0.96f, 2.5f, 0}), 0.02f);
    s.paint(gold, 0).ball({0.04f, 0.2f, 0.2f}, place({-1, 2.6f, 0}), 10);
}
void eternalTower(Sculptor& s) {
    for (int i = 0; i < 4; ++i) {
        // Storeys narrow from 1.15 to 0.55 and start 1.75 apart, while each is 1.8 high. The
        // overlap of 0.05 closes the joints; the last ends at 7.05, just inside the roof that
        // begins at 7.
        const float r = 1.15f - 0.2f * float(i), y = 1.75f * float(i);
        s.paint(i % 2 ? cream : sand, 0.25f)
            .turned({{r, 0}, {r * 0.9f, 1.6f}, {r * 1.15f, 1.7f}, {r * 1.15f, 1.8f}, {0, 1.8f}}, place({0, y, 0}), 10);
        // The wall narrows from r to 0.9 r over a height of 1.6, so at 0.8 it stands at 0.95 r,
        // which is where the window goes.
        s.paint(ink, 0).box({0.08f, 0.5f, 0.3f}, place({-r * 0.95f, y + 0.8f, 0}), 0.02f);
    }
    s.paint(violet).turned({{0.85f, 7}, {0.4f, 7.8f}, {0, 8.7f}}, here, 10);
}
void harbour(Sculptor& s) {  // of an airship
    s.paint(wood).rod(0.09f, 0.09f, 2.4f, place({0.2f, 0, 1.3f}), 6);
    s.paint(coral, 0.25f).ball({0.85f, 0.85f, 1.7f}, place({0, 3.4f, 0}), 14);
    // A ring is turned about the upright axis; tipping it by 90 degrees about x lays it round the
    // long balloon. At 0.865 it stands slightly proud of the balloon's 0.85.
    s.paint(cream, 0).turned({{0.83f, -0.14f}, {0.865f, -0.1f}, {0.865f, 0.1f}, {0.83f, 0.14f}},
                             place({0, 3.4f, 0}, {90, 0, 0}), 14);
    s.paint(wood).box({0.6f, 0.42f, 1.5f}, place({0, 2.05f, 0}), 0.12f);
    s.paint(cream, 0.1f)
        .plate({{0, 0}, {0.7f, 0.3f}, {0.7f, 0.9f}, {0, 0.6f}}, 0.05f, place({0, 3.2f, -1.5f}, {0, 90, 0}));
    s.paint(sand).box({1.6f, 0.3f, 2.6f}, place({0, 0.15f, 0}), 0.05f);
}
void silentTower(Sculptor& s) { tower(s, here, 0.95f, 4.6f, stone, teal); }
void portal(Sculptor& s) {
    // Put in front of each placement, this scales the offsets too: the ring's centre ends up at
    // 1.3 * 0.8 = 1.04.
    const Mat4 small = place({0, 0, 0}, {0, 0, 0}, Vec3(0.8f));
    s.paint(stone).turned({{0, 0}, {1.2f, 0}, {1.1f, 0.2f}, {1.1f, 0.2f}, {0, 0.2f}}, small, 14);
    // The profile ends at its first point and so makes a closed ring. The turn about z points its
    // axis along x, so the opening faces the camera. The shining disc below has radius 0.94
    // against an opening of 0.92, which hides its edge in the ring.
    s.paint(slate, 0.1f)
        .turned({{0.92f, -0.12f}, {1.15f, -0.12f}, {1.15f, 0.12f}, {0.92f, 0.12f}, {0.92f, -0.12f}},
                small * place({0, 1.3f, 0}, {0, 0, 90}), 18);
    s.paint(rgb(0x8fe3e8), 0).ball({0.04f, 0.94f, 0.94f}, small * place({0, 1.3f, 0}), 16);
}
void wishingWell(Sculptor& s) {
    s.paint(stone).turned({{0.62f, 0}, {0.6f, 0.5f}, {0.6f, 0.5f}, {0.44f, 0.5f}, {0.44f, 0.5f}, {0.44f, 0.3f}}, here,
                          14);
    // The water is almost flat, rising by 0.001 to the middle. Its radius of 0.45 reaches just
    // into the wall at 0.44, and the inner wall goes down to 0.3, so no gap shows.
    s.paint(rgb(0x8fe3e8), 0).turned({{0.45f, 0.34f}, {0, 0.341f}}, here, 14);
    s.paint(wood);
    for (const float z : {-0.55f, 0.55f}) s.rod(0.05f, 0.05f, 1.3f, place({0, 0, z}), 5);
    s.paint(violet, 0.2f).turned({{0.85f, 1.25f}, {0.8f, 1.32f}, {0, 1.85f}}, here, 8);
}
void goddess(Sculptor& s) {
    s.paint(stone).turned(
        {{0, 0}, {1.3f, 0}, {1.25f, 0.32f}, {1.25f, 0.32f}, {1.05f, 0.32f}, {1.05f, 0.32f}, {1.05f, 0.2f}}, here, 16);
    s.paint(rgb(0x8fd8ea), 0).turned({{1.08f, 0.24f}, {0, 0.241f}}, here, 16);
    s.paint(white, 0.25f)
        .turned({{0.3f, 0.2f},
                 {0.32f, 0.8f},
                 {0.32f, 0.8f},
                 {0.3f, 0.82f},
                 {0.2f, 1.5f},
                 {0.16f, 1.85f},
                 {0.05f, 2},
                 {0, 2}},
                here, 12);
    s.ball({0.17f, 0.19f, 0.17f}, place({0, 2.15f, 0}), 10);
    // Arms and wings are mirrored by changing the sign of both the offset in z and the turn about
    // x. Changing one without the other would make the two sides differ.
    for (const float side : {-1.f, 1.f}) {
        s.capsule(0.055f, 0.5f, place({-0.12f, 1.92f, side * 0.3f}, {side * 50, 0, 0}), 6);
        s.ball({0.07f, 0.5f, 0.2f}, place({0.16f, 1.75f, side * 0.4f}, {side * 32, 0, 0}), 8);
    }
    s.paint(gold, 0).turned({{0.16f, 0}, {0.19f, -0.012f}, {0.2f, 0}, {0.19f, 0.012f}, {0.16f, 0}},
                            place({0, 2.42f, 0}), 14);
}

// Figures stand within 4 units of the origin and look toward the camera on the -x side; dragons sit at three places.
const Building buildings[] = {
    {0, "adventure", {13, 0, 11.6f}, 24, {1.6f, 4, 4.4f}, 4.3f, worldGate},
    {1, "mercenary", {3.6f, 0, -11.4f}, -22, {2.4f, 2.6f, 2.6f}, 2.9f, mercenaries},
    {2, "arena", {14.5f, 0, -13.4f}, 0, {5, 2.2f, 5}, 2.9f, arena},
    {3, "market", {-3.6f, 0, -8.2f}, -30, {1.6f, 1.8f, 4}, 2.1f, market},
    {4, "pub", {4.6f, 0, 7.9f}, 16, {3.4f, 3.6f, 4}, 3.4f, pub},
    {5, "mail", {-8, 0, 1.6f}, 10, {0.9f, 1.5f, 0.8f}, 1.8f, mailbox},
    {6, "board", {-7.4f, 0, 4.6f}, 22, {0.6f, 1.8f, 1.8f}, 2, board},
    {7, "king", {17, 0.4f, -1.6f}, 0, {4, 6, 6}, 4, castle},
    {8, "yongheng", {19.5f, 0, 7}, 0, {2.4f, 8, 2.4f}, 4.8f, eternalTower},
    {9, "explore", {-3.4f, 0, 8.25f}, 50, {2, 4.4f, 3.4f}, 2.4f, harbour},
    {10, "jialan", {20, 0, -8}, 0, {2.2f, 6, 2.2f}, 4.2f, silentTower},
    {11, "teamcopy", {-7.8f, 0, -3.6f}, -18, {1, 2.1f, 2}, 2.4f, portal},
    {12, "qiyuan", {6, 0, -2.9f}, 0, {1.4f, 1.9f, 1.6f}, 2.2f, wishingWell},
    {13, "goddess", {6.4f, 0, 2.6f}, 0, {2.4f, 2.5f, 2.4f}, 2.8f, goddess},
};

// Each band starts at the radius and height where the one before it ended; a changed number has to
// be changed in both, or a gap opens. Between 11 and 12.5 the paving fades into the season's
// grass.
void plaza(const Season& season) {
    Sculptor s;
    s.band({0, 0}, {4.6f, 0}, rgb(0xf3e2c2), rgb(0xe7d1a8));
    s.band({4.6f, 0}, {5, 0}, stone, stone);
    s.band({5, 0}, {11, 0}, rgb(0xe2c79b), rgb(0xd9c08f));
    s.band({11, 0}, {12.5f, 0}, rgb(0xd9c08f), season.grass);
    s.band({12.5f, 0}, {24, 0}, season.grass, season.grass);
    s.band({24, 0}, {80, 1.5f}, season.grass, season.far);
    for (int ring = 0; ring < 3; ++ring)  // paving
        for (int i = 0; i < 14 + 8 * ring; ++i) {
            // The rings have 14, 22 and 30 stones. Ring 1 is shifted by half a stone, 360 * 0.5 /
            // 22 or about 8 degrees, and ring 2 by a whole one, so the joints do not line up.
            const float turn = 360.f * (float(i) + 0.5f * float(ring)) / float(14 + 8 * ring);
            s.paint(i % 3 ? rgb(0xf0dcb8) : rgb(0xddc49a), 0)
                .box({0.5f, 0.05f, 0.34f}, place({0, 0, 0}, {0, turn, 0}) * place({0, 0, 1.5f + 1.15f * float(ring)}),
                     0.02f);
        }
    still("plaza", s, false);
}

void greenery(Sculptor& s, const Season& season) {
    grove(s, 23, 36, 60, 5, season.leaves);
    const Vec3 trees[] = {{3.4f, 0, 12.4f}, {9, 0, 6},         {10.4f, 0, -6.4f},  {-0.6f, 0, -13}, {14.4f, 0, 4.4f},
                          {15, 0, -6.4f},   {-10.4f, 0, 7.8f}, {-6.4f, 0, -12.6f}, {9, 0, 15.4f},   {8.8f, 0, -16}};
    // The count must match the list above. Sizes cycle through 1.15, 1.25 and 1.35, and the turn
    // and leaf colour change along, so neighbours look less alike.
    for (int i = 0; i < 10; ++i)
        tree(s, place(trees[i], {0, float(i) * 50, 0}, Vec3(1.15f + 0.1f * float(i % 3))),
             season.leaves[std::size_t(i) % season.leaves.size()]);
    for (int i = 0; i < 8; ++i) {
        // Starting at 22.5 degrees keeps the eight spots off the axes, which leaves the view from
        // -x open. At 5.3 they stand just outside the stone ring that ends at 5.
        const float turn = 22.5f + 45.f * float(i);
        const Mat4 rim = place({0, 0, 0}, {0, turn, 0}) * place({0, 0, 5.3f});
        if (i % 2) lamp(s, rim);
        bush(s, rim * place({0.8f, 0, 0.2f}), season.leaves[0]);
        flowers(s, rim * place({0.3f, 0, -0.1f}), i % 2 ? pink : gold);
        flowers(s, rim * place({-0.7f, 0, 0.1f}), i % 2 ? white : coral);
    }
    // Where the dragons sit.
    s.paint(stone, 0.25f)
        .turned({{1.5f, 0}, {1.25f, 0.4f}, {1.15f, 2.7f}, {1.45f, 2.85f}, {1.45f, 3.04f}, {0, 3.04f}},
                place({9.72f, 0, 1.71f}), 12);
    // Still painted in the stone set for the first pedestal; a call to paint in between would
    // recolour this one and the next.
    s.turned({{1.45f, 0}, {1.2f, 0.4f}, {1.1f, 2.6f}, {1.4f, 2.75f}, {1.4f, 2.92f}, {0, 2.92f}},
             place({2.36f, 0, -5.87f}), 12);
    s.turned({{1.9f, 0}, {1.5f, 1.2f}, {1.3f, 1.44f}, {0, 1.44f}}, place({-11.67f, 0, -8.17f}), 10);
}

// It hangs at its edge, and stands upright once it is tipped by -90 degrees about x.
engine::Object& pubDoor() {
    engine::Object& door = still("door", [](Sculptor& s) {
        // The hinge is at the origin. Once tipped, the 1.15 along z is the door's height and the
        // 0.7 along y its width, with the knob near the free edge.
        s.paint(wood).box({0.06f, 0.7f, 1.15f}, place({0, -0.35f, 0.575f}), 0.02f);
        s.paint(gold, 0).ball(Vec3(0.05f), place({-0.05f, -0.58f, 0.55f}), 6);
    });
    // A place in the city, not relative to the pub. If the pub moves in the table, this and the
    // pubDoor point in walkers must move with it.
    door.setPosition({2.9f, 0, 7.95f});
    door.setLocalEuler({-90, 25, 0});
    return door;
}

void walkers() {
    engine::Object& actors = engine::create("CityActorCtrl");
    Fields control(actors, "CityActorCtrl");
    const auto add = [&](const char* list, const char* name, Vec3 at) {
        control.refer(list, point(name, at, &actors));
    };
    add("startTrans", "pubDoor", {2.4f, 0, 6.6f});
    control.refer("mTrDoor", pubDoor());
    for (const Vec3 at :
         {Vec3(2, 0, 3), Vec3(-2.5f, 0, 2), Vec3(-3, 0, -2), Vec3(1, 0, -3.4f), Vec3(3.6f, 0, 0), Vec3(-0.5f, 0, 3.8f)})
        add("navmeshPosList", "walk", at);
    for (int i = 0; i < 20; ++i) {
        // In radians, as std::sin and std::cos need, unlike the degrees given to place. The 20
        // points lie 18 degrees apart at 4.3, within the inner paving that ends at 4.6.
        const float turn = glm::two_pi<float>() * float(i) / 20;
        add("mListNpcMovePosition", "round", {std::sin(turn) * 4.3f, 0, std::cos(turn) * 4.3f});
    }
    const std::vector<Vec3> spots{{0.6f, 0, 6.2f},   {-4.8f, 0, 3.2f}, {4.6f, 0, -4.2f},
                                  {-1.6f, 0, -5.6f}, {1.2f, 0, -2.4f}, {-5.4f, 0, -1}};
    // Places and rotations are two lists of the same length, which sizing the second from the
    // first ensures when a spot is added. A turn of -90 about y faces the camera's side.
    control.points("mListNpcPosition", spots).points("mListNpcRotation", std::vector(spots.size(), Vec3(0, -90, 0)));
    auto& mesh = engine::create("walkable").add<engine::NavMesh>();
    mesh.size = Vec3(12, 0, 14);
}

}  // namespace

void buildCity(const std::string& name) {
    const Season season = seasonOf(name);
    setAir(season.air, 52, 125);
    engine::environment().shadowDistance = 40;
    plaza(season);
    still("greenery", [&season](Sculptor& s) { greenery(s, season); });
    Sculptor far;
    // The hills take the colour in which the ground ends, and they share the horizon colour with
    // the sky dome, so that ground, hills and sky run into each other.
    hills(far, 52, season.far, season.air.horizon);
    skyDome(far, 170, season.air.horizon, season.air.sky);
    backdrop(far);
    groundBox({90, 1, 90});

    Fields labels(engine::create("CityUICtr"), "CityUICtr");
    for (const Building& one : buildings) {
        engine::Object& made = still(one.name, one.sculpt);
        made.setPosition(one.at);
        made.setLocalEuler({0, one.turn, 0});
        auto& box = made.add<engine::BoxCollider>();
        box.size = one.tap + Vec3(0, 0.6f, 0);  // with its label
        // Needs the size set just before. Half the height as centre puts the bottom of the box on
        // the building's base: for the pub 3.6 + 0.6 = 4.2 high, centred at 2.1.
        box.center = Vec3(0, box.size().y / 2, 0);
        Fields(made, "CityUINode")
            .value("uiType", one.feature)
            .refer("uiHead", point("head", {0, one.label, 0}, &made));
        labels.refer("mListUI", made);
    }

    engine::Object& rig = engine::create("rig");  // turns before the name plates follow
    Fields(rig, "CameraRotate");
    // The camera hangs on the rig at the origin, so turning the rig swings it round the city.
    mainCamera(point("camera", {0, 0, 0}, &rig), {-34, 13.5f, 0}, {0, 1.8f, 0}, 27);
    walkers();
}

}  // namespace sample
