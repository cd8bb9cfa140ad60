/*
 * Sets up small scenes of boxes and capsules and checks what rays, swept spheres and planes report
 * about them. The casts take no world: they search the one that the fixture holds for the length
 * of a test, and the objects made in it are found without a frame in between. Only the contact
 * test steps frames, since its enter, stay and exit calls are gathered from a frame at a time.
 */
#include "engine/physics/cast.h"

#include <gmock/gmock.h>

#include "engine/base/clock.h"
#include "engine/physics/collider.h"
#include "engine/scene/world.h"

namespace engine {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

void expectNear(Vec3 a, Vec3 b) { EXPECT_LT(glm::distance(a, b), 0.002f) << a.x << " " << a.y << " " << a.z; }

// Keeps the order of the hits, so that a comparison with ElementsAre tests the sorting too.
std::vector<std::string> names(const std::vector<Hit>& hits) {
    std::vector<std::string> all;
    for (const Hit& hit : hits) all.push_back(hit.collider->object().name());
    return all;
}

struct CastTest : testing::Test {
    World world_;
    // The size is the whole edge, not half of it: a box of 1 at z 10 begins at 9.5.
    static Object& box(std::string name, Vec3 at, Vec3 size = Vec3(1)) {
        Object& object = create(std::move(name));
        object.setPosition(at);
        object.add<BoxCollider>().size = size;
        return object;
    }
};

TEST_F(CastTest, RaysHitTheSurfaceOfTurnedAndScaledShapes) {
    Object& parent = create("parent");
    parent.setLocalScale(Vec3(2));
    Object& one = create("one", &parent);
    one.setLocalPosition({0, 0, 5});  // 10 in the world
    auto& shape = one.add<BoxCollider>();
    struct Case {
        const char* what;
        Vec3 euler, from, direction;
        float distance;  // negative: no hit
    };
    // The parent doubles the place and the size, so the box reaches from 9 to 11 and 1 to each
    // side; 1.01 is just past it. Turned by 45 degrees it shows an edge, nearer by half the
    // diagonal: 10 - 1.414 = 8.586. At x 1.2 the slanted side lies 1.2 farther back, at 9.786. A
    // ray that begins inside meets nothing.
    for (const Case& c :
         {Case{"straight", {0, 0, 0}, {0, 0, 0}, {0, 0, 1}, 9}, Case{"aside", {0, 0, 0}, {1.01f, 0, 0}, {0, 0, 1}, -1},
          Case{"away", {0, 0, 0}, {0, 0, 0}, {0, 0, -1}, -1},
          Case{"turned", {0, 45, 0}, {0, 0, 0}, {0, 0, 1}, 10 - std::sqrt(2.f)},
          Case{"turned, wider now", {0, 45, 0}, {1.2f, 0, 0}, {0, 0, 1}, 10 - std::sqrt(2.f) + 1.2f},
          Case{"from within", {0, 0, 0}, {0, 0, 10}, {0, 0, 1}, -1}}) {
        SCOPED_TRACE(c.what);
        one.setLocalEuler(c.euler);
        const auto hit = castRay({c.from, c.direction}, 1000);
        EXPECT_EQ(bool(hit), c.distance >= 0);
        if (hit) {
            EXPECT_NEAR(hit->distance, c.distance, 0.002f);
        }
    }
    one.setLocalEuler({0, 0, 0});
    expectNear(castRay({Vec3(0), {0, 0, 1}})->normal, {0, 0, -1});
    one.setLocalPosition({0, 9, 5});  // its collider moved with it, in the same frame
    EXPECT_FALSE(castRay({Vec3(0), {0, 0, 1}}));
    one.setLocalPosition({0, 0, 5});
    shape.setEnabled(false);
    EXPECT_FALSE(castRay({Vec3(0), {0, 0, 1}}));
}

TEST_F(CastTest, AFlatRayMeetsWideGroundFarAway) {
    box("ground", {0, -0.5f, 0}, {2000, 1, 2000});
    // The ground's top is at y 0. Sinking by 5 degrees from 75 up, the ray needs 75 / sin 5° =
    // about 860 to get there, within the 1000 allowed and still above the ground's 1000 to each
    // side.
    const auto hit = castRay({{0, 75, 0}, fromEuler({5, 30, 0}) * Vec3(0, 0, 1)}, 1000);
    ASSERT_TRUE(hit);
    EXPECT_NEAR(hit->distance, 75 / std::sin(glm::radians(5.f)), 0.1f);
    EXPECT_NEAR(hit->point.y, 0, 0.01f);
}

TEST_F(CastTest, CapsulesAreRound) {
    Object& one = create("one");
    auto& shape = one.add<CapsuleCollider>();  // 0.5 thick, 2 high
    expectNear(castRay({{-5, 0, 0}, {1, 0, 0}})->point, {-0.5f, 0, 0});
    expectNear(castRay({{0, 5, 0}, {0, -1, 0}})->point, {0, 1, 0});
    // The upper ball has its middle at y 0.5. At 0.9, which is 0.4 above that, it is only
    // sqrt(0.25 - 0.16) = 0.3 wide to each side, so 0.4 passes. A box of the same size would be
    // hit.
    EXPECT_FALSE(castRay({{-5, 0.9f, 0.4f}, {1, 0, 0}}));  // past the rounded top
    shape.axis = 0;
    expectNear(castRay({{-5, 0, 0}, {1, 0, 0}})->point, {-1, 0, 0});
}

TEST_F(CastTest, AllHitsComeInOrderTriggersIncludedAndLayersChosen) {
    // Made from far to near, so the order of creation can't pass for the order of distance.
    box("far", {0, 0, 30});
    box("near", {0, 0, 10}).get<BoxCollider>()->trigger = true;
    box("preview", {0, 0, 20}).setLayer(layer::Preview);
    box("hidden", {0, 0, 5}).setActive(false);
    destroy(&box("destroyed", {0, 0, 6}));
    // The direction is 3 long on purpose. Distances stay in units of the world: with a limit of 15
    // only the box at 9.5 is met, while counted in steps of 3 all of them would be.
    const Ray ray{Vec3(0), {0, 0, 3}};
    EXPECT_THAT(names(castRayAll(ray)), ElementsAre("near", "preview", "far"));
    EXPECT_THAT(names(castRayAll(ray, 15)), ElementsAre("near"));
    EXPECT_THAT(names(castRayAll(ray, 100, 1 << layer::Preview)), ElementsAre("preview"));
    EXPECT_EQ(castRay(ray)->collider->object().name(), "near");
}

TEST_F(CastTest, ASweepMeetsWhatABallTouchesFromItsStart) {
    box("at the start", {0, 0.55f, 0});
    box("on the way", {0.58f, 0, 1});
    box("beyond", {0, 0, 3});
    box("missed", {0.65f, 0, 1});
    // The ball is 0.1 thick to each side. The first box begins 0.05 away and is touched at once,
    // the second is 0.08 aside and met at about z 0.44, the missed one is 0.15 aside, and the last
    // begins at 2.5, past the end of the sweep.
    const std::vector<Hit> hits = sweepSphere({Vec3(0), {0, 0, 1}}, 0.1f, 1.2f);
    EXPECT_THAT(names(hits), ElementsAre("at the start", "on the way"));
    EXPECT_EQ(hits[0].distance, 0);
    EXPECT_GT(hits[1].distance, 0.4f);
    // Without a way it still tells what it touches.
    EXPECT_THAT(names(sweepSphere({Vec3(0), Vec3(0)}, 0.1f, 0)), ElementsAre("at the start"));
}

TEST_F(CastTest, PlanesCountFromBothSides) {
    // First the normal, then a point of the plane: it lies at y 2, and its front is above.
    const Plane ground({0, 1, 0}, {0, 2, 0});
    EXPECT_NEAR(*ground.cast({{0, 5, 0}, {0, -1, 0}}), 3, 0.001f);
    EXPECT_NEAR(*ground.cast({{0, 0, 0}, {0, 1, 0}}), 2, 0.001f);
    EXPECT_FALSE(ground.cast({{0, 5, 0}, {0, 1, 0}}));
    // Along the plane there is no meeting point.
    EXPECT_FALSE(ground.cast({{0, 5, 0}, {1, 0, 0}}));
    EXPECT_TRUE(ground.inFront({0, 3, 0}));
    EXPECT_FALSE(ground.inFront({0, 1, 0}));
}

// Sits on the walker while the collider is on the child: contacts of the feet reach the parent
// that has the body.
struct Feeler : Component {
    COMPONENT(Feeler)
    std::vector<std::string> felt;
    void onTriggerEnter(Collider& other) override { felt.push_back("enter " + other.object().name()); }
    void onTriggerStay(Collider& other) override { felt.push_back("stay " + other.object().name()); }
    void onTriggerExit(Collider& other) override { felt.push_back("exit " + other.object().name()); }
};

TEST_F(CastTest, ContactsNeedATriggerAndABody) {
    Object& door = box("door", {0, 0, 0}, {2, 2, 0.2f});
    door.setLocalEuler({0, 45, 0});
    box("wall", {0, 0, 0});
    Object& walker = create("walker");
    auto& feeler = walker.add<Feeler>();
    Object& feet = create("feet", &walker);
    feet.add<CapsuleCollider>();
    // Takes the list and leaves it empty, so each expectation sees the calls of one frame only.
    const auto at = [&](float x, float z) {
        walker.setPosition({x, 0, z});
        world().frame();
        return std::exchange(feeler.felt, {});
    };
    EXPECT_THAT(at(0, 0), IsEmpty());
    door.get<BoxCollider>()->trigger = true;
    EXPECT_THAT(at(0, 0), IsEmpty());
    walker.add<Body>();
    EXPECT_THAT(at(0, 0), ElementsAre("enter door"));
    // Still on the door: turned by 45 degrees its width runs along (0.7, -0.7), and this is 0.71
    // from the middle of a half width of 1. The next place is 0.99 across its thin side, where 0.1
    // + 0.5 is the reach.
    EXPECT_THAT(at(0.5f, -0.5f), ElementsAre("stay door"));
    EXPECT_THAT(at(0.7f, 0.7f), ElementsAre("exit door"));  // beside the turned door, though within its round reach
}

}  // namespace
}  // namespace engine
