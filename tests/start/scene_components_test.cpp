/*
 * Steps a client's clock by hand and reads an object's position and direction between the steps,
 * to check a component that walks a path and one that turns towards a camera. Time adds up over a
 * test, so changing one frame count shifts the checks after it.
 */
#include <gtest/gtest.h>

#include "start/stage/look_at_camera.h"
#include "start/stage/path_move.h"
#include "support/client.h"

namespace game {

TEST(SceneComponents, AWalkerGoesItsRounds) {
    Client client;
    auto& walker = engine::create("walker").add<PathMove>();
    walker.object().setPosition({9, 9, 9});
    for (const engine::Vec3 at : {engine::Vec3(0, 0, 0), engine::Vec3(4, 0, 0), engine::Vec3(4, 0, 4)}) {
        engine::Object& point = engine::create("point");
        point.setPosition(at);
        walker.mListTrans.push_back(&point);
    }
    const auto where = [&] { return walker.object().position(); };
    client.frames(2, 100);
    // It started at (9, 9, 9), so being this near the first point after 0.2 s means it was put
    // there, not walked.
    EXPECT_LT(glm::length(where()), 1);
    EXPECT_GT(walker.object().forward().x, 0.99f);
    client.frames(45, 100);
    EXPECT_GT(where().z, 1);
    EXPECT_GT(walker.object().forward().z, 0.9f);  // turned at the corner
    client.frames(10, 100);
    EXPECT_LT(glm::distance(where(), engine::Vec3(4, 0, 4)), 0.01f);
    // By now 5.7 s have passed.
    client.frames(15, 100);
    EXPECT_LT(glm::length(where()), 1);
}

TEST(SceneComponents, ABillboardFacesTheCamera) {
    Client client;
    auto& plate = engine::create("plate").add<LookAtCamera>();
    auto& camera = engine::create("camera").add<engine::Camera>();
    plate.lookAtCamera = &camera;
    camera.object().setPosition({5, 0, 0});
    client.frames(2);
    EXPECT_GT(plate.object().forward().x, 0.99f);
    camera.object().setPosition({0, 0, -5});
    client.frames(2);
    EXPECT_LT(plate.object().forward().z, -0.99f);
}

}  // namespace game
