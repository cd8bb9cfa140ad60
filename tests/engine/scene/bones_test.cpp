/*
 * Hangs one component on a bone below a body, steps a test clock by thirtieths of a second and
 * checks where the bone points.
 */
#include "engine/scene/bones.h"

#include <gtest/gtest.h>

#include "engine/base/clock.h"
#include "engine/scene/near.h"
#include "engine/scene/world.h"

namespace engine {
namespace {

void expectAbout(Vec3 a, Vec3 b) { expectNear(a, b, 0.02f); }

struct BonesTest : testing::Test {
    BonesTest() { clock().useTestClock(); }
    static void frame() {
        clock().advance(1 / 30.0);
        world().frame();
    }
    World world_;
    Object& body = create("body");
    Object& bone = create("bone", &body);
};

TEST_F(BonesTest, AHeadFollowsItsTargetWithinLimitsAndReturns) {
    // The body now looks along +x, a yaw of 90.
    body.setLocalEuler({0, 90, 0});
    auto& look = bone.add<LookAtBone>();
    Object& target = create("target");
    target.setLocalPosition({5, 0, 2});
    look.target = &target;
    frame();
    expectAbout(bone.forward(), normalized({5, 0, 2}));
    target.setLocalPosition({-5, 0, 0.1f});  // behind
    frame();
    // The target is behind on the +z side. The turn stops 60 degrees from the body's yaw: 90 - 60
    // = 30.
    expectAbout(bone.forward(), fromEuler({0, 30, 0}) * Vec3(0, 0, 1));
    look.setEnabled(false);
    // No frame in between: switching off puts the bone back at once.
    expectAbout(bone.forward(), {1, 0, 0});
}

TEST_F(BonesTest, APlaitLagsBehindAndComesToRest) {
    bone.add<SpringBone>();
    frame();
    body.setLocalPosition({0.2f, 0, 0});
    frame();
    // The body jumped to +x, so the tip leans to -x.
    EXPECT_LT(bone.up().x, -0.1f);
    for (int i = 0; i < 200; ++i) frame();
    expectAbout(bone.up(), {0, 1, 0});
}

}  // namespace
}  // namespace engine
