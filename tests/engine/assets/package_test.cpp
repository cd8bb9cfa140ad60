/*
 * Checks the way from bytes to usable assets: models, scenes, materials, pictures and sounds,
 * alone or inside a package archive. The tests start from smallModel or a freshly made archive,
 * alter it, and look at the result and the log together. Damaged input must not throw or crash; it
 * gives a plain replacement or nothing, and an entry in the log. A World stands ready in each test
 * before objects are made. Random damage comes from a fixed seed, so a failing round can be
 * repeated.
 */
#include "engine/assets/package.h"

#include <gtest/gtest.h>

#include <glm/gtc/matrix_transform.hpp>
#include <random>

#include "engine/assets/archive.h"
#include "engine/assets/made_model.h"
#include "engine/assets/model.h"
#include "engine/assets/temporary_folder.h"
#include "engine/base/log.h"
#include "engine/render/png.h"
#include "engine/scene/visuals.h"
#include "engine/scene/world.h"
#include "wire/base64.h"

namespace engine {
namespace {

TEST(Model, BecomesATemplateWithItsClips) {
    World world;
    const Model model = readModel(smallModel(), "hero", "hero.glb");
    ASSERT_EQ(model.clips.size(), 1u);
    const Object* arm = model.root->find("body/arm");
    ASSERT_TRUE(arm);
    EXPECT_EQ(arm->localPosition(), Vec3(-1, 2, 3));  // left and right are mirrored
    const Mesh& mesh = *arm->get<MeshRenderer>()->mesh;
    EXPECT_EQ(mesh.vertices[1], Vec3(-1, 0, 0));
    // Mirroring x turns a triangle inside out, so the corner order 0, 1, 2 is changed to 1, 0, 2
    // to keep its front side.
    EXPECT_EQ(mesh.triangles, (std::vector<std::uint32_t>{1, 0, 2}));
    const Clip& wave = *model.clips[0];
    // The length is the last key time. Looping and the event come from the clip's extras.
    EXPECT_EQ(wave.length, 0.5f);
    EXPECT_EQ(wave.wrap, WrapMode::Loop);
    EXPECT_EQ(wave.tracks.at(0).path, "body/arm");
    EXPECT_EQ(wave.tracks[0].positions.at(1), Vec3(-3, 0, 0));
    EXPECT_EQ(wave.events.at(0).text, "hit");
}

TEST(Model, NodesShareTheirMeshesAndPictures) {
    World world;
    const std::string bytes = smallModel([](nlohmann::json& model) {
        // The picture points at the bytes of the triangle, which are no PNG, so decoding it fails
        // and is logged. That log entry is what shows how often it was decoded.
        model["images"] = {{{"name", "skin"}, {"mimeType", "image/png"}, {"bufferView", 0}}};
        model["textures"] = {{{"source", 0}}};
        for (int i = 0; i < 2; ++i) {
            model["materials"].push_back({{"pbrMetallicRoughness", {{"baseColorTexture", {{"index", 0}}}}}});
            // Both meshes use the same corners and differ only in their material, and both
            // materials name the same texture.
            model["meshes"][i] = model["meshes"][0];
            model["meshes"][i]["primitives"][0]["material"] = i;
        }
        for (const int mesh : {0, 1}) {
            model["nodes"].push_back({{"name", "other"}, {"mesh", mesh}});
            // Nodes 0 and 1 exist already, so the new ones are 2 and 3.
            model["nodes"][0]["children"].push_back(mesh + 2);
        }
    });
    const LogCapture log;
    std::vector<MeshRenderer*> seen;
    readModel(bytes, "hero", "hero.glb").root->collect(seen, true);
    ASSERT_EQ(seen.size(), 3u);
    // The arm and the first added node both use mesh 0, so they must hold the same mesh object,
    // not two equal ones.
    EXPECT_EQ(seen[0]->mesh, seen[1]->mesh);
    const auto picture = [&seen](std::size_t of) { return seen[of]->sharedMaterials()[0]->textures.at("_MainTex"); };
    EXPECT_EQ(picture(0), picture(2));
    // One entry for two materials: the picture was tried once and its replacement is shared.
    EXPECT_EQ(log.count("hero.glb/skin is damaged"), 1);
}

TEST(Model, NumbersThatPointOutsideAreRefused) {
    World world;
    // Each value refers to something the model lacks or that lies outside its 68 bytes. The huge
    // offset is 4 below 2^64, so adding the 36 bytes of the corners wraps around to a small number
    // that would pass a careless comparison. Children of [0] make the body its own grandchild,
    // which would never end if followed.
    const std::pair<const char*, const char*> cases[] = {
        {"/bufferViews/0/byteOffset", "4000"},
        {"/bufferViews/0/buffer", "3"},
        {"/accessors/0/count", "1000"},
        {"/accessors/0/byteOffset", "18446744073709551612"},
        {"/nodes/1/mesh", "1"},
        {"/nodes/1/camera", "0"},
        {"/nodes/1/children", "[0]"},
        {"/nodes/1/extensions", R"({"KHR_lights_punctual": {"light": 2}})"},
        {"/animations/0/channels/0/target/node", "9"},
        {"/animations/0/extras/player", R"("nobody")"},
        {"/meshes/0/primitives/0/material", "0"},
        {"/scene", "1"}};
    for (const auto& [where, value] : cases) {
        const LogCapture log;
        const std::string bytes = smallModel([at = where, to = value](nlohmann::json& model) {
            model[nlohmann::json::json_pointer(at)] = nlohmann::json::parse(to);
        });
        // A refused model still gives a root, but with nothing below it.
        EXPECT_EQ(readModel(bytes, "hero", "hero.glb").root->childCount(), 0) << where;
        // The same bytes are also read as a scene. The builder refers to this round's bytes, so
        // the scene has to be built before the round ends.
        world.setSceneSource([&](std::string_view) { return [&] { buildScene(bytes, "field.glb"); }; });
        world.load("field");
        world.frame();
        world.frame();
        // A scene that cannot be built must still leave a camera, and no half-built objects.
        EXPECT_TRUE(Camera::mainCamera() && !world.find("body")) << where;
        // One entry from each of the two readers.
        EXPECT_EQ(log.count("the model hero.glb is damaged") + log.count("the scene field.glb is damaged"), 2) << where;
    }
}

TEST(Model, ABoneBeyondThoseThatCanBeDrawnIsRefused) {
    World world;
    // Every byte of the second buffer is the bone's number; the weights and matrices are whatever that makes of them.
    const auto onBone = [](const char* threeBytes) {
        return smallModel([=](nlohmann::json& model) {
            // One matrix of 64 bytes per bone makes 4224 bytes. That divides by 3, so whole groups
            // of four characters fill the buffer without padding.
            constexpr int bones = 66, size = bones * 64;
            std::string uri = "data:application/octet-stream;base64,";
            for (int i = 0; i < size / 3; ++i) uri += threeBytes;
            model["buffers"].push_back({{"byteLength", size}, {"uri", uri}});
            model["bufferViews"].push_back({{"buffer", 1}, {"byteLength", size}});
            const auto accessor = [&](int kind, int count, const char* type) {
                model["accessors"].push_back(
                    {{"bufferView", 3}, {"componentType", kind}, {"count", count}, {"type", type}});
                return model["accessors"].size() - 1;
            };
            auto& attributes = model["meshes"][0]["primitives"][0]["attributes"];
            // Joints, weights and matrices are all read from the start of the same view, number 3,
            // which follows the three of smallModel.
            attributes["JOINTS_0"] = accessor(5121, 3, "VEC4");
            attributes["WEIGHTS_0"] = accessor(5126, 3, "VEC4");
            model["skins"][0] = {{"joints", std::vector(bones, 0)},
                                 {"inverseBindMatrices", accessor(5126, bones, "MAT4")}};
            model["nodes"][1]["skin"] = 0;
        });
    };
    const LogCapture log;
    // The skin lists 66 joints in both models, so a long list alone is no reason to refuse. What
    // counts is the number a corner uses: 63 is the last that can be drawn.
    const Object* arm = readModel(onBone("Pz8/"), "hero", "hero.glb").root->find("body/arm");
    ASSERT_TRUE(arm) << log.text();
    EXPECT_EQ(arm->get<MeshRenderer>()->mesh->bones, std::vector<std::uint8_t>(12, 63));  // four a corner
    EXPECT_EQ(readModel(onBone("QEBA"), "hero", "hero.glb").root->childCount(), 0);
    EXPECT_EQ(log.count("hero.glb is damaged: a skin has more than 64 bones"), 1);
}

TEST(Model, ASkinAtRestLooksAsItWasBound) {
    World world;
    const std::string bytes = smallModel([](nlohmann::json& model) {
        // Each corner hangs half on the arm, which stands at 1, 2, 3, and half on the body.
        float numbers[12 + 2 * 16 + 3] = {};
        for (int corner = 0; corner < 3; ++corner) numbers[corner * 4] = numbers[corner * 4 + 1] = 0.5f;
        // Each matrix undoes its bone's place at rest. The body stands at the origin, so its
        // matrix changes nothing.
        const Mat4 fromArm = glm::translate(Mat4(1), {-1, -2, -3}), fromBody(1);
        // glm and glTF both store matrices column by column, so the bytes can be copied as they
        // are.
        std::memcpy(numbers + 12, &fromArm, 64);
        std::memcpy(numbers + 28, &fromBody, 64);
        // These are places in the skin's joint list, not node numbers. The list below is {1, 0},
        // so 0 means the arm and 1 the body.
        std::uint8_t joints[12] = {0, 1, 0, 0, 0, 1, 0, 0, 0, 1, 0, 0};
        std::memcpy(numbers + 44, joints, 12);
        const std::string_view all(reinterpret_cast<const char*>(numbers), sizeof numbers);
        model["buffers"].push_back(
            {{"byteLength", all.size()}, {"uri", "data:application/octet-stream;base64," + wire::toBase64(all)}});
        model["bufferViews"].push_back({{"buffer", 1}, {"byteLength", all.size()}});
        const auto accessor = [&](int offset, int kind, int count, const char* type) {
            model["accessors"].push_back(
                {{"bufferView", 3}, {"byteOffset", offset}, {"componentType", kind}, {"count", count}, {"type", type}});
            return model["accessors"].size() - 1;
        };
        auto& attributes = model["meshes"][0]["primitives"][0]["attributes"];
        attributes["WEIGHTS_0"] = accessor(0, 5126, 3, "VEC4");
        attributes["JOINTS_0"] = accessor(176, 5121, 3, "VEC4");
        model["skins"][0] = {{"joints", {1, 0}}, {"inverseBindMatrices", accessor(48, 5126, 2, "MAT4")}};
        model["nodes"][1]["skin"] = 0;
    });
    const Object* arm = readModel(bytes, "hero", "hero.glb").root->find("body/arm");
    ASSERT_TRUE(arm);
    const MeshRenderer& skin = *arm->get<MeshRenderer>();
    for (std::size_t bone = 0; bone < 2; ++bone) {
        // Weights are kept as bytes, so a half becomes 127 or 128.
        EXPECT_NEAR(skin.mesh->weights[bone], 128, 1);
        // Each bone alone must bring the corner back to where it was bound; then any mix of the
        // two does so as well. The arm's own offset must not be added on top, or the corner would
        // end up at (-2, 2, 3).
        const Vec4 corner = skin.bones[bone]->matrix() * skin.mesh->binds[bone] * Vec4(skin.mesh->vertices[1], 1);
        EXPECT_EQ(Vec3(corner), Vec3(-1, 0, 0)) << bone;  // left and right are mirrored
    }
}

TEST(Model, DamagedBytesGiveABox) {
    World world;
    const LogCapture log;
    const std::string good = smallModel();
    std::mt19937 random(7);
    for (int round = 0; round < 3000; ++round) {
        std::string bytes = good;
        // Every second round also cuts the bytes short, possibly to nothing, which is why the loop
        // below checks for empty before dividing by the size.
        if (round % 2) bytes.resize(random() % bytes.size());
        for (int i = 0; i < 3 && !bytes.empty(); ++i) bytes[random() % bytes.size()] = char(random());
        const Model model = readModel(bytes, "hero", "hero.glb");
        // However bad the bytes, there is a root to destroy.
        ASSERT_TRUE(model.root);
        destroy(model.root);
        if (round % 100 == 0) world.frame();
    }
    // Not all rounds can be counted on: a changed byte may hit a name or a coordinate and leave
    // the model readable.
    EXPECT_GT(log.count("the model hero.glb is damaged"), 1500);
}

TEST(Package, GivesAssetsByNameAndSomethingPlainForDamagedOnes) {
    World world;
    const TemporaryFolder folder;
    const std::string red = encodePng({.width = 1, .height = 1, .pixels = {255, 0, 0, 255}});
    const std::vector<std::pair<std::string, std::string>> entries = {
        {"Icon.png", red},
        {"Broken.png", "no picture"},
        {"buff_Die.material", R"({"shader": "Unlit/Color", "_Color": [1, 0, 0, 1], "_MainTex": "Icon", "_Speed": 2})"},
        {"Torn.material", "{"},
        {"Hero.glb", smallModel()},
        {"sounds/click.ogg", "OggS"},
        {"PartnerTable", "rows"}};
    // Building the same entries twice must give the same bytes, so no time or other changing value
    // may go into the archive.
    EXPECT_EQ(makeArchive(entries), makeArchive(entries));  // versions go by the bytes
    writeFile(folder.path + "/pack", makeArchive(entries));
    const LogCapture log;
    const auto package = openPackage(folder.path + "/pack", "pack");
    ASSERT_TRUE(package);
    // Names come in the order of the entries and without their extension, but keep their folder.
    EXPECT_EQ(package->names().at(5), "sounds/click");
    EXPECT_EQ(package->bytes("PartnerTable"), "rows");
    const auto icon = package->texture("Icon");
    ASSERT_TRUE(icon);
    EXPECT_EQ(icon->pixels, (std::vector<std::uint8_t>{255, 0, 0, 255}));
    // The material's picture is the very object handed out before, not a second copy.
    EXPECT_EQ(package->material("buff_Die")->textures.at("_MainTex"), icon);
    EXPECT_EQ(package->material("buff_Die")->numbers.at("_Speed"), 2);
    const Handle<Object> hero = package->object("Hero");
    EXPECT_TRUE(hero->isTemplate());
    // The clip has no entry of its own; it is found by its name inside Hero.glb.
    EXPECT_TRUE(package->clip("wave"));
    const Handle<Sound> click = package->sound("sounds/click");
    EXPECT_EQ(click->file, "OggS");
    // An unknown name gives nothing, and so does a name that belongs to another kind of asset.
    // Neither is worth a log entry, as the next check shows.
    EXPECT_FALSE(package->texture("None") || package->sound("Icon") || package->object("Icon") || package->clip("no"));
    EXPECT_EQ(log.text(), "");

    // The entry exists but cannot be read, so a replacement wider than the one-pixel Icon comes
    // back.
    EXPECT_GT(package->texture("Broken")->width, 1);
    EXPECT_TRUE(package->material("Torn"));
    EXPECT_EQ(log.count("pack/Broken.png is damaged"), 1);
    EXPECT_EQ(log.count("pack/Torn.material is damaged"), 1);

    package->destroyLoaded();
    // The test still holds the picture, so it can be read, but its pixel has become transparent.
    // The handle to the sound turns empty instead.
    EXPECT_EQ(icon->pixels[3], 0);
    EXPECT_FALSE(click);
}

TEST(Package, DamagedArchivesAreLoggedAndNeverCrash) {
    World world;
    const TemporaryFolder folder;
    const std::string file = folder.path + "/pack";
    const std::string good = makeArchive({{"a", std::string(3000, 'a')}, {"b.png", "x"}});
    const LogCapture log;
    // A package that is not there is an ordinary case and stays out of the log; a file that is
    // there but unreadable does not.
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
            // Damage may hide an entry or make it unreadable, but if "a" is returned at all, its
            // 3000 letters must be intact.
            EXPECT_TRUE(name != "a" || !read || *read == std::string(3000, 'a')) << round;
        }
    }
}

}  // namespace
}  // namespace engine
