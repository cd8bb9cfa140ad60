// Inputs from outside that once stopped the client for seconds, or ended it.
#include <gtest/gtest.h>

#include <ctime>

#include "engine/assets/archive.h"
#include "engine/assets/made_model.h"
#include "engine/assets/model.h"
#include "engine/base/log.h"
#include "engine/machine/machine.h"
#include "engine/nav/nav_mesh.h"
#include "engine/render/billboards.h"
#include "engine/scene/world.h"
#include "engine/text/layout.h"
#include "engine/ui/layout.h"

namespace engine {
namespace {

std::string repeated(std::string_view part, int times) {
    std::string all;
    for (; times > 0; --times) all += part;
    return all;
}
std::string nested(int depth) { return repeated("[", depth) + repeated("]", depth); }

TEST(HeavyInput, IsReadInNoTime) {
    World world;
    const LogCapture log;
    // Captures nothing, so that it converts to the plain function pointer in read.
    const auto layOut = [](std::string_view text) { text::layOut(text, {.size = 22, .width = 300}); };
    const struct {
        const char* what;
        std::string text;
        void (*read)(std::string_view);
    } cases[] = {
        {"openings of tags", repeated("[", 4'000'000), [](auto text) { text::withoutTags(text); }},
        {"openings of links", repeated("[url=", 800'000), [](auto text) { text::withoutTags(text); }},
        {"a long text", repeated("a ", 20'000'000), layOut},
        {"neighbours in JSON", "[" + repeated("{},", 300'000) + "{}]", [](auto text) { readMachine(text, "a"); }}};
    for (const auto& [what, text, read] : cases) {
        // CPU time of the process, not time on the wall, so waiting for a busy machine does not
        // count. The inputs are so long that work growing with the square of their length would go
        // far beyond two seconds.
        const std::clock_t from = std::clock();
        read(text);
        EXPECT_LT(double(std::clock() - from) / CLOCKS_PER_SEC, 2) << what;
    }
}

TEST(HeavyInput, NestedJsonIsRefused) {
    World world;
    const LogCapture log;
    constexpr int deep = 200'000;
    EXPECT_FALSE(ui::readLayout(R"({"name": "a", "size": )" + nested(deep) + "}").node);
    EXPECT_FALSE(readMachine(R"({"start": "a", "states": {"a": {}}, "variables": {"b": )" + nested(deep) + "}}", "a"));
    // Wraps the node's extras in themselves 200 times. What readModel returns is not looked at
    // here; it has to come back at all.
    readModel(smallModel([](nlohmann::json& model) {
                  for (int i = 0; i < 200; ++i) model["nodes"][0]["extras"] = {{"Actor", model["nodes"][0]["extras"]}};
              }),
              "a", "a.glb");
    EXPECT_EQ(log.count("nested too deeply"), 2) << log.text();
    // Ninety levels must still be read, so a much stricter limit would fail here.
    EXPECT_TRUE(readMachine(R"({"start": "a", "states": {"a": {}}, "variables": {"b": )" + nested(90) + "}}", "a"));
}

TEST(HeavyInput, WhatWouldFillTheMemoryIsRefused) {
    World world;
    const LogCapture log;
    // View n holds ten copies of o, o ten of p, and so on to the empty z: twelve steps, or 10^12
    // nodes if built in full. The last copy loses its comma to keep the JSON valid.
    ui::setLayoutSource([](std::string_view view) {  // each holds ten copies of the next
        const std::string copy = join(R"({"copy": ")", char(view[0] + 1), "\"},");
        return std::optional(
            view == "z" ? "{}" : R"({"nodes": [)" + repeated(copy, 9) + copy.substr(0, copy.size() - 1) + "]}");
    });
    ui::viewTemplate("n");
    ui::setLayoutSource(nullptr);
    EXPECT_GT(log.count("too many nodes"), 0);

    const ui::Built wide = ui::readLayout(R"({"name": "a", "size": [1e30, 9]})");
    // A width of 1e30 is cut to 100,000 instead of being refused.
    EXPECT_EQ(wide.node->get<ui::Widget>()->width(), 100'000);

    readModel(smallModel([](nlohmann::json& model) {
                  model["materials"] = std::vector<nlohmann::json>(110'000, nlohmann::json::object());
              }),
              "a", "a.glb");
    EXPECT_EQ(log.count("too many parts"), 1);

    auto& sparks = create("sparks").add<ParticleSystem>();
    // The huge burst and the endless rate together still end at the cap of 10,000 particles.
    sparks.burst = 2'000'000'000;
    sparks.rate = std::numeric_limits<float>::infinity();
    sparks.play();
    for (int frame = 0; frame < 3; ++frame) advanceParticles(0.03f);
    EXPECT_EQ(sparks.particles.size(), 10'000u);

    auto& ground = create("ground").add<NavMesh>();
    // The ground is 300,000 on a side, and a way of 100,000 across it must still be found.
    ground.size = Vec3{3e5f, 0, 3e5f};
    EXPECT_FALSE(ground.path({0, 0, 0}, {1e5f, 0, 0}).empty());

    // The limit holds for one entry: 20 MiB is refused, while 1 MiB in the same archive is still
    // read.
    const Archive archive(makeArchive({{"zeros", std::string(20 << 20, '\0')}, {"few", std::string(1 << 20, '\0')}}));
    EXPECT_FALSE(archive.read("zeros"));
    EXPECT_TRUE(archive.read("few"));
}

}  // namespace
}  // namespace engine
