// Scenes seen from high above: the campaign, the roaming map, the kingdoms; and the tavern.
#include "engine/base/random.h"
#include "engine/nav/nav_mesh.h"
#include "engine/scene/visuals.h"
#include "sample/standins/fields.h"
#include "sample/standins/materials.h"
#include "sample/standins/palette.h"
#include "sample/standins/scenery.h"
#include "sample/standins/scenes.h"

namespace sample {

using namespace palette;
using namespace scenery;

namespace {

// The camera stands at (x, 75, -43) and looks down by 60 degrees; this is the ground it can see.
constexpr Vec3 mapSize(512, 0, 238);

// Islands that overlap to one coast. The points stand on land, with nothing close to them.
void land(std::uint32_t seed, const std::vector<Vec3>& points = {}) {
    engine::Random chance;
    chance.seed(seed);
    const auto somewhere = [&chance] {
        return Vec3(chance.range(-0.47f, 0.47f) * mapSize.x, 0, chance.range(-0.26f, 0.26f) * mapSize.z);
    };
    struct Island {
        Vec3 at;
        float size;
    };
    std::vector<Island> islands;
    for (const Vec3 point : points) islands.push_back({point, 9});
    for (int i = 0; i < 80; ++i) islands.push_back({somewhere(), chance.range(14.f, 26.f)});
    const Vec3 shape(1.25f, 1, 0.8f);

    Sculptor s;
    s.paint(rgb(0x7fcbe0), 0).box({mapSize.x, 1, mapSize.z}, place({0, -1.2f, 0}), 0.1f);
    for (std::size_t i = 0; i < islands.size(); ++i) {
        const auto& [at, size] = islands[i];
        const Mat4 lower = place(at - Vec3(0, 0.004f * float(i), 0), {0, chance.range(0.f, 360.f), 0}, shape);
        s.paint(sand, 0.1f).turned({{size * 1.07f, -0.8f}, {size, -0.3f}, {0, -0.29f}}, lower, 14);
        constexpr Color meadows[] = {grass, rgb(0x9ad07a), rgb(0x78bb68)};
        s.paint(meadows[i % 3], 0).turned({{size * 0.95f, -0.35f}, {size * 0.92f, 0}, {0, 0.01f}}, lower, 14);
    }
    still("land", s, false);

    for (int i = 0; i < 420; ++i) {
        const Vec3 where = somewhere();
        const bool dry = std::any_of(islands.begin(), islands.end(),
                                     [&](const Island& one) { return glm::distance(where, one.at) < one.size * 0.7f; });
        const bool inTheWay = std::any_of(points.begin(), points.end(), [&](Vec3 point) {
            return std::abs(point.x - where.x) < 12 && std::abs(point.z - where.z) < 5.5f;
        });
        if (!dry || inTheWay) continue;
        const Mat4 at =
            place(where - Vec3(0, 0.1f, 0), {0, chance.range(0.f, 360.f), 0}, Vec3(chance.range(2.2f, 4.f)));
        const int kind = chance.range(0, 12);
        if (kind < 5)
            fir(s, at, i % 3 ? pine : leaf);
        else if (kind < 9)
            tree(s, at, i % 2 ? leaf : rgb(0x6fbf63));
        else if (kind < 11)
            s.paint(stone, 0.45f).turned({{1.4f, 0}, {0.8f, 0.9f}, {0.32f, 1.5f}, {0, 1.62f}}, at, 7);
        else
            house(s, at * place({0, 0, 0}, {0, 90, 0}, Vec3(0.7f)), {1.6f, 1.2f, 1.6f}, cream, i % 2 ? coral : blue);
    }
    still("growth", s);
}

void mapCamera(const char* control, float x = 0) {
    engine::Object& eye = engine::create("camera");
    mainCamera(eye, {x, 75, -43}, {x, 0, 0}, 40).near = 20;  // else islands that lie close together flicker
    eye.setLocalEuler({60, 0, 0});
    Fields(eye, control).value("DragSpeed", 0.09f);  // as fast as the finger
}

void mapAir(Color sun = clearDay.sun, Color ambient = clearDay.ambientSky) {
    setAir({clearDay.sky, rgb(0xcfe9f2), sun, ambient, clearDay.ambientGround, 0.62f, {50, 30, 0}}, 0, 0);
    engine::environment().shadowDistance = 200;
    groundBox({mapSize.x, 1, mapSize.z});
}

// A marker that figures and labels stand on.
void marker(Sculptor& s, Vec3 at) {
    s.paint(cream, 0.1f).turned({{2.1f, 0}, {2, 0.4f}, {2, 0.4f}, {0, 0.4f}}, place(at), 16);
    s.paint(gold, 0).turned({{1.5f, 0.4f}, {1.4f, 0.5f}, {1.2f, 0.5f}, {1.1f, 0.4f}}, place(at), 16);
}

void stonePath(Sculptor& s, Vec3 from, Vec3 to) {
    const int steps = int(glm::distance(from, to) / 2.2f);
    for (int step = 1; step < steps; ++step)
        s.paint(cream, 0.1f)
            .box({0.9f, 0.3f, 0.7f}, place(glm::mix(from, to, float(step) / float(steps)), {0, 30 * float(step), 0}),
                 0.1f);
}

// Hidden: the map copies it, or takes its material.
engine::Object& wayPointMarker(const std::string& name, Color color) {
    Sculptor s;
    s.paint(white, 0.3f).turned({{2.7f, 0}, {2.5f, 0.5f}, {2.5f, 0.5f}, {0, 0.5f}}, Mat4(1), 18);
    s.paint(white, 0.2f).turned({{1.8f, 0.5f}, {1.6f, 0.8f}, {1.6f, 0.8f}, {0, 0.8f}}, Mat4(1), 18);
    engine::Object& made = still(name, s, false);
    made.get<engine::MeshRenderer>()->setSharedMaterials({material("Diffuse", color)});
    made.setActive(false);
    return made;
}

}  // namespace

void buildCampaignMap() {
    mapAir();
    mapCamera("AdventureCamera", -112);
    // Three chapters, each a row of the road that winds away from the player.
    constexpr float rows[] = {-13, 3, 22};
    std::vector<Vec3> all;
    for (int chapter = 0; chapter < 3; ++chapter)
        for (int i = 0; i < 4; ++i) {
            const float along = (float(i) - 1.5f) * (20 + 4 * float(chapter));
            all.push_back({-112 + (chapter % 2 ? -along : along), 0, rows[chapter] + (i % 2 ? -2.f : 2.f)});
        }
    land(3, all);

    Fields points(engine::create("AdventureMapSystem"), "AdventureMapSystem");
    Sculptor s;
    for (std::size_t i = 0; i < all.size(); ++i) {
        points.refer("mListPointTrans", point(std::to_string(i + 1), all[i]));
        marker(s, all[i]);
        if (i > 0) stonePath(s, all[i - 1], all[i]);
    }
    still("markers", s);
}

void buildRoamingMap() {
    struct Place {
        int group, config;
        Vec3 at;  // in the picture at the first two stops of the camera
    };
    const Place places[] = {{3, 101, {-98, 0, -12}}, {4, 102, {-99, 0, 2}},  {5, 103, {-90, 0, 16}},
                            {6, 104, {-83, 0, 1}},   {6, 105, {-76, 0, 24}}, {7, 106, {-77, 0, -12}},
                            {7, 107, {-69, 0, 4}},   {8, 109, {-58, 0, -8}}, {9, 110, {-54, 0, 16}}};
    constexpr std::pair<int, int> roads[] = {{0, 1}, {1, 2}, {2, 3}, {2, 4}, {3, 5}, {3, 6}, {6, 7}, {7, 8}};
    mapAir();
    mapCamera("AdventureCamera");  // before the points: they look for it
    Fields system(engine::create("NewRoamMapPointSystem"), "NewRoamMapPointSystem");
    const auto addGroup = [&system](const Place& place) {
        engine::Object& group = point(std::to_string(place.config), place.at);
        Fields(group, "RoamMapPointGroup").value("index", place.group).value("config", place.config);
        system.refer("mListPointGroup", group);
    };
    addGroup({});
    Sculptor s;
    std::vector<Vec3> cleared;
    for (const Place& place : places) {
        addGroup(place);
        marker(s, cleared.emplace_back(place.at));
    }
    for (const auto& [from, to] : roads) {
        stonePath(s, places[from].at, places[to].at);
        cleared.push_back((places[from].at + places[to].at) / 2.f);
    }
    still("markers", s);
    land(11, cleared);
}

void buildRoamingMeadow() {
    constexpr Vec3 start(-23.768f, 0, -3.343f);
    constexpr int points[] = {101, 102, 103, 104, 105, 106, 108, 110, 111, 112};  // one of each type
    setAir(clearDay, 0, 0);
    Sculptor s;
    s.paint(grass, 0).box({60, 0.2f, 60}, place(start - Vec3(0, 0.1f, 0)));
    for (int i = 0; i < 24; ++i) tree(s, place(start, {0, 15 * float(i), 0}) * place({0, 0, 8}), i % 2 ? leaf : pine);
    still("meadow", s);
    point("walkable", start).add<engine::NavMesh>().size = Vec3(14, 0, 14);
    Fields system(engine::create("RoamMapSystem"), "RoamMapSystem");
    float turn = 0;
    for (const int config : points) {
        engine::Object& wayPoint =
            point(std::to_string(config), start + Vec3(std::sin(turn), 0, std::cos(turn)) * 3.f, nullptr, {0, 180, 0});
        Fields(wayPoint, "RoamWayPoint").value("configID", config);
        system.refer("mWayPoints", wayPoint);
        turn += 0.6f;
    }
    engine::Object& eye = engine::create("camera");
    mainCamera(eye, start + Vec3(0, 8, -8), start, 40);
    Fields(eye, "RoamMapCamera");
}

void buildKingdomMap(bool rift) {
    // Numbered from 1. The roads are those of KingdomMapPosTable.
    const std::vector<Vec3> places = {{-30, 0, -4}, {-16, 0, -13}, {-2, 0, -3}, {12, 0, -12}, {28, 0, 2},
                                      {-48, 0, 10}, {-18, 0, 16},  {8, 0, 21},  {40, 0, -18}, {56, 0, 10}};
    constexpr std::pair<int, int> roads[] = {{1, 2}, {2, 3}, {3, 4}, {4, 5}, {1, 6},  {6, 7},
                                             {3, 7}, {7, 8}, {5, 8}, {4, 9}, {9, 10}, {5, 10}};
    rift ? mapAir(rgb(0xe3a4ff), rgb(0x8f62c9)) : mapAir();
    mapCamera("KingdomCamera");
    Sculptor s;
    std::vector<Vec3> cleared = places;
    for (const auto& [from, to] : roads) {
        const Vec3 a = places[std::size_t(from - 1)], b = places[std::size_t(to - 1)];
        const float turn = glm::degrees(std::atan2(b.x - a.x, b.z - a.z));
        s.paint(clay, 0).box({1.9f, 0.2f, glm::distance(a, b)}, place((a + b) / 2.f, {0, turn, 0}), 0.05f);
        stonePath(s, a, b);
        cleared.push_back((a + b) / 2.f);
    }
    still("roads", s);
    land(rift ? 29 : 23, cleared);

    Fields system(engine::create("KingdomWaySystem"), "KingdomWaySystem");
    for (std::size_t i = 0; i < places.size(); ++i) system.refer("mWayPoints", point(std::to_string(i + 1), places[i]));
    engine::Object& plain = wayPointMarker("plain point", stone);
    system.refer("WayPointTemplate", plain).refer("normalPointTex", plain);
    system.refer("activePointTex", wayPointMarker("lit point", gold));
    auto& walkable = engine::create("walkable").add<engine::NavMesh>();
    walkable.size = Vec3(130, 0, 60);
    walkable.agentRadius = 1;
}

void buildPub() {
    setAir({rgb(0x4a3550), rgb(0x4a3550), rgb(0xffd59a), rgb(0x9c86aa), rgb(0x7d5f6c), 0.58f, {52, -24, 0}}, 0, 0);
    groundBox({20, 1, 20});
    Sculptor s;
    for (int i = 0; i < 18; ++i)
        s.paint(i % 2 ? wood : rgb(0xa8765a), 0)
            .box({12, 0.1f, 0.56f}, place({0, -0.05f, -4 + 0.57f * float(i)}), 0.02f);
    s.paint(rgb(0xe9cfa6), 0.25f).box({12, 5, 0.2f}, place({0, 2.5f, 4.4f}), 0.02f);
    for (const float side : {-1.f, 1.f}) s.box({0.2f, 5, 9}, place({side * 6, 2.5f, 0}), 0.02f);
    s.paint(bark);
    for (int i = 0; i < 5; ++i) s.box({0.24f, 5, 0.2f}, place({-5.8f + 2.9f * float(i), 2.5f, 4.25f}), 0.04f);
    s.box({12, 0.26f, 0.24f}, place({0, 3.5f, 4.2f}), 0.04f);
    for (const float x : {-2.9f, 2.9f}) {  // windows
        s.paint(bark).box({1.7f, 1.5f, 0.12f}, place({x, 2.3f, 4.28f}), 0.04f);
        s.paint(gold, 0).box({1.45f, 1.25f, 0.14f}, place({x, 2.3f, 4.27f}), 0.02f);
        s.paint(bark).box({0.08f, 1.3f, 0.16f}, place({x, 2.3f, 4.26f}), 0.02f);
    }
    s.paint(wood).box({4.6f, 0.95f, 0.7f}, place({0, 0.48f, 3.3f}), 0.05f);  // the bar
    s.paint(bark).box({4.9f, 0.1f, 0.95f}, place({0, 1, 3.3f}), 0.03f);
    const Color drinks[] = {coral, leaf, violet, gold, teal};
    for (int i = 0; i < 12; ++i)
        s.paint(drinks[i % 5], 0.1f)
            .turned({{0.08f, 0}, {0.08f, 0.2f}, {0.03f, 0.28f}, {0.03f, 0.36f}, {0, 0.36f}},
                    place({-1.9f + 0.34f * float(i), 1.05f, 3.45f}), 7);
    for (const float x : {-4.7f, 4.7f}) {
        barrel(s, place({x, 0, 3.6f}, {0, 0, 0}, Vec3(1.8f)));
        s.paint(wood).turned(
            {{0, 0}, {0.4f, 0}, {0.1f, 0.1f}, {0.1f, 0.7f}, {0.75f, 0.74f}, {0.75f, 0.82f}, {0.75f, 0.82f}, {0, 0.82f}},
            place({x * 0.86f, 0, 0.9f}), 14);
        s.paint(gold, 0).ball({0.07f, 0.1f, 0.07f}, place({x * 0.86f, 0.94f, 0.9f}), 7);
    }
    s.paint(rgb(0xc9594f), 0).turned({{2.1f, 0.005f}, {0, 0.02f}}, place({0, 0, 0.4f}, {0, 0, 0}, {1.6f, 1, 0.8f}), 24);
    s.paint(cream, 0).turned({{1.8f, 0.012f}, {1.7f, 0.024f}, {1.6f, 0.024f}, {1.5f, 0.015f}},
                             place({0, 0, 0.4f}, {0, 0, 0}, {1.6f, 1, 0.8f}), 24);
    still("room", s);
    for (const float x : {-4.04f, 4.04f}) {  // the candles
        auto& candle = point("candle", {x, 1.5f, 0.7f}).add<engine::Light>();
        candle.directional = false;
        candle.color = rgb(0xffc070);
        candle.intensity = 0.7f;
        candle.range = 4;
    }

    Fields guests(engine::create("PubActorCtrl"), "PubActorCtrl");
    for (int i = 0; i < 5; ++i) {
        const float x = -2.6f + 1.3f * float(i);
        guests.refer("mTrRoot", point("stand" + std::to_string(i), {x, 0, 1.1f - 0.22f * float(std::abs(i - 2))},
                                      nullptr, {0, 180, 0}));
        guests.refer("mTrLookatTarget", point("look" + std::to_string(i), {x * 0.4f, 0.8f, -5}));
    }
    mainCamera(engine::create("camera"), {0, 2, -6.3f}, {0, 0.6f, 1}, 36);
}

void buildStart() {
    engine::Object& game = engine::create("MainGame");
    game.add("MainGame");
    engine::create("AssetLoader", &game).add("AssetLoader");
    engine::create("AudioSourceManager", &game).add("AudioSourceManager");
    engine::create("camera").add("CameraViewManager");
}

}  // namespace sample
