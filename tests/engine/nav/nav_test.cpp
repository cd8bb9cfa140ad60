/*
 * Finds ways over generated ground and moves an agent along them. The mesh comes from a courtyard
 * with a wall or, without ground, from its flat size. frame() advances the shared test clock and
 * then runs the world, so agents move by known steps.
 */
#include <gmock/gmock.h>

#include "engine/base/clock.h"
#include "engine/nav/nav_agent.h"
#include "engine/nav/nav_mesh.h"
#include "engine/scene/world.h"

namespace engine {
namespace {

// Flat ground of 20 x 20 with a wall across it at x = 0 that leaves a gap at its upper end.
std::shared_ptr<Mesh> courtyard() {
    auto mesh = std::make_shared<Mesh>();
    // Adds four corners and the triangles 0 1 2 and 0 2 3 over them. The count is taken before the
    // corners go in, so the indices point at this quad.
    const auto quad = [&](Vec3 a, Vec3 b, Vec3 c, Vec3 d) {
        const auto first = std::uint32_t(mesh->vertices.size());
        mesh->vertices.insert(mesh->vertices.end(), {a, b, c, d});
        for (const std::uint32_t corner : {0u, 1u, 2u, 0u, 2u, 3u}) mesh->triangles.push_back(first + corner);
    };
    quad({-10, 0, -10}, {-10, 0, 10}, {10, 0, 10}, {10, 0, -10});
    quad({0, 0, -10}, {0, 3, -10}, {0, 3, 7}, {0, 0, 7});
    return mesh;
}

class NavTest : public testing::Test {
protected:
    NavTest() {
        clock().useTestClock();
        mesh.ground = courtyard();
    }
    static void frame(double seconds = 0.1) {
        clock().advance(seconds);
        world().frame();
    }
    static float length(const std::vector<Vec3>& way) {
        float all = 0;
        for (std::size_t i = 1; i < way.size(); ++i) all += glm::distance(way[i - 1], way[i]);
        return all;
    }
    World world_;
    NavMesh& mesh = create("ground").add<NavMesh>();
};

TEST_F(NavTest, WaysGoRoundWallsAndEndWhereAsked) {
    const auto straight = mesh.path({-8, 0, 0}, {-2, 0, 0});
    ASSERT_EQ(straight.size(), 2u);
    EXPECT_LT(glm::distance(straight[1], Vec3(-2, 0, 0)), 0.1f);
    const auto round = mesh.path({-5, 0, 0}, {5, 0, 0});
    EXPECT_GE(round.size(), 3u);
    EXPECT_LT(glm::distance(round.back(), Vec3(5, 0, 0)), 0.1f);
    // The shortest way bends at the wall's end, z = 7: twice hypot(5, 7) = 8.6 gives 17.2, with
    // room for the distance kept from the wall.
    EXPECT_NEAR(length(round), 2 * std::hypot(5.f, 7.f), 0.8f);
    EXPECT_TRUE(mesh.path({-5, 0, 0}, {50, 0, 0}).empty());
    EXPECT_FALSE(mesh.nearest({14, 0, 0}, 3));
    // The ground ends at 10 and the mesh at about 9.8, which is 4.2 from here: beyond a reach of
    // 3, within 5.
    EXPECT_NEAR(mesh.nearest({14, 0, 0}, 5)->x, 9.8f, 0.15f);
}

TEST_F(NavTest, AnAgentKnowsItsWayAtOnceAndStopsWithinTheDistance) {
    Object& walker = create("walker");
    auto& agent = walker.add<NavAgent>();
    agent.speed = 2;
    agent.stoppingDistance = 0.3f;
    agent.place({-5, 0.5f, 0});
    EXPECT_TRUE(agent.onMesh());
    EXPECT_NEAR(walker.position().y, 0, 0.1f);
    EXPECT_EQ(agent.remainingDistance(), 0);
    EXPECT_TRUE(agent.goTo({5, 0, 0}));
    const float way = agent.remainingDistance();
    EXPECT_GT(way, 16);
    for (int i = 0; i < 10; ++i) frame();
    // Ten frames of 0.1 s at speed 2 cover 2 units. The hundred after that could cover 20, more
    // than is left, so the agent has arrived by then.
    EXPECT_NEAR(agent.remainingDistance(), way - 2, 0.05f);
    EXPECT_GT(walker.forward().z, 0.5f);
    for (int i = 0; i < 100; ++i) frame();
    EXPECT_LE(agent.remainingDistance(), 0.29f);
    EXPECT_LT(glm::distance(walker.position(), Vec3(5, 0, 0)), 0.31f);

    EXPECT_FALSE(agent.goTo({500, 0, 0}));
    // 0 is also what an agent without a way reports, so it takes the result of goTo() to tell
    // failure from arrival.
    EXPECT_EQ(agent.remainingDistance(), 0);
    agent.place({-1, 0, 0});
    // Twenty moves of 0.2 would end at x = 3; the wall holds x below 0 while z still grows.
    for (int i = 0; i < 20; ++i) agent.move({0.2f, 0, 0.02f});  // slides along the wall
    EXPECT_LT(walker.position().x, 0);
    EXPECT_GT(walker.position().z, 0.2f);
}

TEST_F(NavTest, ObstaclesCutTheMeshWhileTheyWork) {
    mesh.ground = nullptr;
    mesh.size = Vec3(20, 0, 20);
    EXPECT_EQ(mesh.path({-5, 0, 0}, {5, 0, 0}).size(), 2u);
    auto& stone = create("stone").add<NavObstacle>();
    stone.radius = 2;
    // The hole appears without a call to rebuild the mesh, and it closes again when the stone is
    // switched off.
    EXPECT_GT(mesh.path({-5, 0, 0}, {5, 0, 0}).size(), 2u);
    EXPECT_FALSE(mesh.nearest({0, 0, 0}, 1));
    stone.object().setActive(false);
    EXPECT_EQ(mesh.path({-5, 0, 0}, {5, 0, 0}).size(), 2u);
}

}  // namespace
}  // namespace engine
