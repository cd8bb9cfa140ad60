#include "engine/assets/package.h"

#include <gtest/gtest.h>

#include <nlohmann/json.hpp>
#include <random>

#include "engine/assets/archive.h"
#include "engine/assets/model.h"
#include "engine/assets/temporary_folder.h"
#include "engine/base/log.h"
#include "engine/scene/visuals.h"
#include "engine/scene/world.h"

namespace engine {
namespace {

// One triangle on the node "body/arm", and a clip that moves it.
std::string smallModel() {
    const float numbers[] = {0, 0, 0, 1, 0, 0, 0, 1, 2, /* times */ 0, 0.5f, /* places */ 0, 0, 0, 3, 0, 0};
    std::string buffer(reinterpret_cast<const char*>(numbers), sizeof numbers);
    const auto view = [](int offset, int size) {
        return nlohmann::json{{"buffer", 0}, {"byteOffset", offset}, {"byteLength", size}};
    };
    const auto accessor = [](int view, int count, const char* type) {
        return nlohmann::json{{"bufferView", view}, {"componentType", 5126}, {"count", count}, {"type", type}};
    };
    const nlohmann::json model = {
        {"asset", {{"version", "2.0"}}},
        {"scene", 0},
        {"scenes", {{{"nodes", {0}}}}},
        {"nodes", {{{"name", "body"}, {"children", {1}}}, {{"name", "arm"}, {"mesh", 0}, {"translation", {1, 2, 3}}}}},
        {"meshes", {{{"primitives", {{{"attributes", {{"POSITION", 0}}}}}}}}},
        {"animations",
         {{{"name", "wave"},
           {"channels", {{{"sampler", 0}, {"target", {{"node", 1}, {"path", "translation"}}}}}},
           {"samplers", {{{"input", 1}, {"output", 2}}}},
           {"extras",
            {{"loop", true}, {"events", {{{"time", 0.25}, {"operation", "EventTrigger"}, {"text", "hit"}}}}}}}}},
        {"buffers", {{{"byteLength", buffer.size()}}}},
        {"bufferViews", {view(0, 36), view(36, 8), view(44, 24)}},
        {"accessors", {accessor(0, 3, "VEC3"), accessor(1, 2, "SCALAR"), accessor(2, 2, "VEC3")}}};
    std::string json = model.dump();
    json.resize((json.size() + 3) / 4 * 4, ' ');
    const auto number = [](std::size_t value) {
        const auto small = std::uint32_t(value);
        return std::string(reinterpret_cast<const char*>(&small), 4);
    };
    return "glTF" + number(2) + number(28 + json.size() + buffer.size()) + number(json.size()) + "JSON" + json +
           number(buffer.size()) + std::string("BIN\0", 4) + buffer;
}

TEST(Model, BecomesATemplateWithItsClips) {
    World world;
    const Model model = readModel(smallModel(), "hero", "hero.glb");
    ASSERT_EQ(model.clips.size(), 1u);
    const Object* arm = model.root->find("body/arm");
    ASSERT_TRUE(arm);
    EXPECT_EQ(arm->localPosition(), Vec3(-1, 2, 3));  // left and right are mirrored
    const Mesh& mesh = *arm->get<MeshRenderer>()->mesh;
    EXPECT_EQ(mesh.vertices[1], Vec3(-1, 0, 0));
    EXPECT_EQ(mesh.triangles, (std::vector<std::uint32_t>{1, 0, 2}));
    const Clip& wave = *model.clips[0];
    EXPECT_EQ(wave.length, 0.5f);
    EXPECT_EQ(wave.wrap, WrapMode::Loop);
    EXPECT_EQ(wave.tracks.at(0).path, "body/arm");
    EXPECT_EQ(wave.tracks[0].positions.at(1), Vec3(-3, 0, 0));
    EXPECT_EQ(wave.events.at(0).text, "hit");
}

TEST(Model, DamagedBytesGiveABox) {
    World world;
    const LogCapture log;
    const std::string good = smallModel();
    std::mt19937 random(7);
    for (int round = 0; round < 3000; ++round) {
        std::string bytes = good;
        if (round % 2) bytes.resize(random() % bytes.size());
        for (int i = 0; i < 3 && !bytes.empty(); ++i) bytes[random() % bytes.size()] = char(random());
        const Model model = readModel(bytes, "hero", "hero.glb");
        ASSERT_TRUE(model.root);
        destroy(model.root);
        if (round % 100 == 0) world.frame();
    }
    EXPECT_GT(log.count("the model hero.glb is damaged"), 1500);
}

TEST(Package, GivesAssetsByNameAndSomethingPlainForDamagedOnes) {
    World world;
    const TemporaryFolder folder;
    // A picture of one red point.
    const std::string red =
        std::string("\x00\x00\x02\x00\x00\x00\x00\x00\x00\x00\x00\x00\x01\x00\x01\x00\x18\x00", 18) +
        std::string("\x00\x00\xff", 3);
    const std::vector<std::pair<std::string, std::string>> entries = {
        {"Icon.tga", red},
        {"Broken.png", "no picture"},
        {"buff_Die.material", R"({"shader": "Unlit/Color", "_Color": [1, 0, 0, 1], "_MainTex": "Icon", "_Speed": 2})"},
        {"Torn.material", "{"},
        {"Hero.glb", smallModel()},
        {"sounds/click.ogg", "OggS"},
        {"PartnerTable", "rows"}};
    EXPECT_EQ(makeArchive(entries), makeArchive(entries));  // versions go by the bytes
    writeFile(folder.path + "/pack", makeArchive(entries));
    const LogCapture log;
    const auto package = openPackage(folder.path + "/pack", "pack");
    ASSERT_TRUE(package);
    EXPECT_EQ(package->names().at(5), "sounds/click");
    EXPECT_EQ(package->bytes("PartnerTable"), "rows");
    const auto icon = package->texture("Icon");
    ASSERT_TRUE(icon);
    EXPECT_EQ(icon->pixels, (std::vector<std::uint8_t>{255, 0, 0, 255}));
    EXPECT_EQ(package->material("buff_Die")->textures.at("_MainTex"), icon);
    EXPECT_EQ(package->material("buff_Die")->numbers.at("_Speed"), 2);
    const Handle<Object> hero = package->object("Hero");
    EXPECT_TRUE(hero->isTemplate());
    EXPECT_TRUE(package->clip("wave"));
    const Handle<Sound> click = package->sound("sounds/click");
    EXPECT_EQ(click->file, "OggS");
    EXPECT_FALSE(package->texture("None") || package->sound("Icon") || package->object("Icon") || package->clip("no"));
    EXPECT_EQ(log.text(), "");

    EXPECT_GT(package->texture("Broken")->width, 1);
    EXPECT_TRUE(package->material("Torn"));
    EXPECT_EQ(log.count("pack/Broken.png is damaged"), 1);
    EXPECT_EQ(log.count("pack/Torn.material is damaged"), 1);

    package->destroyLoaded();
    EXPECT_EQ(icon->pixels[3], 0);
    EXPECT_FALSE(click);
}

TEST(Package, DamagedArchivesAreLoggedAndNeverCrash) {
    World world;
    const TemporaryFolder folder;
    const std::string file = folder.path + "/pack";
    const std::string good = makeArchive({{"a", std::string(3000, 'a')}, {"b.tga", "x"}});
    const LogCapture log;
    EXPECT_FALSE(openPackage(file, "pack"));
    EXPECT_EQ(log.text(), "");
    writeFile(file, "not a package");
    EXPECT_FALSE(openPackage(file, "pack"));
    EXPECT_EQ(log.count("/pack is damaged"), 1);
    std::mt19937 random(7);
    for (int round = 0; round < 2000; ++round) {
        std::string bytes = good;
        for (int i = 0; i < 2; ++i) bytes[random() % bytes.size()] = char(random());
        const Archive archive(bytes);
        for (const std::string& name : archive.names()) {
            const auto read = archive.read(name);
            EXPECT_TRUE(name != "a" || !read || *read == std::string(3000, 'a')) << round;
        }
    }
}

}  // namespace
}  // namespace engine
