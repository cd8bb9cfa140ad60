// A studio's own files: packed by the tool, downloaded as an update, and used in place of the stand-ins.
#include <gmock/gmock.h>

#include "content/asset_loader.h"
#include "content/audio_clip_pool.h"
#include "content/particle_pool.h"
#include "content/plain_packages.h"
#include "content/ui_res_pool.h"
#include "engine/assets/made_model.h"
#include "engine/base/log.h"
#include "engine/machine/machine.h"
#include "engine/nav/nav_mesh.h"
#include "engine/render/png.h"
#include "engine/ui/view.h"
#include "figures/actor.h"
#include "figures/actor_pool.h"
#include "sample/server/web.h"
#include "schema/tables/battle_rows.wire.h"
#include "schema/tables/skill_rows.wire.h"
#include "tests/product/program.h"
#include "tests/support/client.h"
#include "ui/motion/curve_asset.h"

namespace game {
namespace {

using nlohmann::json;
using testing::HasSubstr;

std::string packed;  // the folder that the content server serves
const sample::WebAnswer studioContent("studio/xq7/StreamingAssets/android/", [](const sample::WebRequest& request) {
    return engine::readFile(packed + request.path.substr(std::strlen("studio/xq7/StreamingAssets/android")));
});

std::string greyPicture(int width, int height) {
    engine::Texture picture{.width = width, .height = height};
    picture.pixels.assign(std::size_t(width * height * 4), 128);
    return engine::encodePng(picture);
}

struct StudioContent : testing::Test {
    StudioContent() {
        UseContentPackages();
        engine::setStandIns(sample::standIn);
        packed = folder + "/packed";
    }
    void deliver(const std::string& file, const std::string& bytes) { engine::writeFile(source + "/" + file, bytes); }
    // What the tool has to say; nothing when all went well.
    std::string pack(const std::string& oldTable = {}) {
        std::vector<std::string> words{"tools/pack/pack", source, packed};
        if (!oldTable.empty()) words.push_back(oldTable);
        Program tool(words, folder + "/pack.log");
        const bool well = tool.end() == 0;
        EXPECT_EQ(well, tool.output().empty());
        return tool.output();
    }
    void update() {
        const std::string answer = engine::join("151001,127.0.0.1:", client.server().webPort(), "/studio,0,",
                                                engine::md5OfFile(packed + "/ver.txt"));
        AssetLoader::askVersion = [answer](auto, AssetLoader::VersionReply reply) { reply(answer); };
        AssetLoader& loader = engine::create("AssetLoader").add<AssetLoader>();
        bool done = false;
        loader.UpdateAssetSize([&](VersionResult, std::int64_t, std::vector<std::string> packages) {
            loader.UpdateVersion(packages, {},
                                 [&](AssetLoader::EResult result) { done = result == AssetLoader::EResult::Success; });
        });
        ASSERT_TRUE(client.until([&] { return done; }));
        UIResPool::GetInst().ForgetAtlases();
    }
    void loadScene(const std::string& name) {
        client.world.setSceneSource(
            [](std::string_view scene) { return BundleLoadHelper::GetInst().SceneBuilder(scene); });
        const auto package = BundleLoadHelper::GetInst().PreLoadScene(name);
        ASSERT_TRUE(client.world.load(name));
        client.frames(2);
        BundleLoadHelper::GetInst().UnLoadScene(package);
    }

    Client client;
    const std::string folder = engine::persistentFolder(), source = folder + "/source";
};

void asFigure(json& model) {
    model["scenes"][0]["extras"] = {{"Actor", {{"top", "body/arm"}}}};
    model["animations"][0]["name"] = "attack";
    model["animations"][0]["extras"]["player"] = "body";
}

void asEffect(json& model) {
    model["scenes"][0]["extras"] = {{"ParticleCtrl", {{"duration", 3}}}};
    model["nodes"][1]["extras"] = {{"ParticleSystem", {{"rate", 40}, {"startColor", "ff0000"}}}};
}

void asScene(json& model) {
    model["scenes"][0] = {{"nodes", {0, 2, 3, 4}}, {"extras", {{"environment", {{"fogEnd", 77}}}}}};
    model["cameras"] = {{{"type", "perspective"}, {"perspective", {{"yfov", 0.5}, {"znear", 0.2}}}}};
    model["extensions"]["KHR_lights_punctual"]["lights"] = {{{"type", "directional"}, {"intensity", 2}}};
    model["nodes"][0]["extras"] = {{"BoxCollider", {{"size", {1, 2, 3}}}},
                                   {"LookAtBone", {{"target", "eye"}, {"limit", 5}}}};
    model["nodes"].push_back({{"name", "eye"}, {"camera", 0}, {"translation", {0, 0, 9}}});
    model["nodes"].push_back({{"name", "sun"}, {"extensions", {{"KHR_lights_punctual", {{"light", 0}}}}}});
    model["nodes"].push_back({{"name", "floor"}, {"mesh", 0}, {"extras", {{"NavMesh", {{"agentRadius", 0.1}}}}}});
}

TEST_F(StudioContent, OneAssetOfEachKindReplacesItsStandIn) {
    deliver("assets/uiatlas/Icons/coin.png", greyPicture(30, 20));
    deliver("assets/uiatlas/Icons/borders.json", R"({"coin": [1, 2, 3, 4]})");
    deliver("assets/uitexure/Harbour.png", greyPicture(7, 5));
    deliver("assets/music/click.wav", "RIFF of the studio");
    deliver("assets/Actor/Knight.glb", engine::smallModel(asFigure));
    deliver("assets/Prefabs/Effect/eff_spark.glb", engine::smallModel(asEffect));
    deliver("assets/scene/Pub.glb", engine::smallModel(asScene));
    deliver("assets/material/mat/buff_Die.material", R"({"shader": "Unlit/Color"})");
    deliver("assets/uiprefab/UIName.json", R"({"view": "UIName", "nodes": [{"name": "of the studio"}]})");
    deliver("assets/curves/Curver3.json", R"({"length": 9, "keys": [[0, 0, 1, 1], [1, 1, 1, 1]]})");
    deliver("assets/tutorialfsm/Hint.machine", R"({"start": "wait", "states": {"wait": {}}})");
    deliver("dependencies.txt", "actor/knight\tmaterial/mat\n");
    ASSERT_EQ(pack(engine::applicationFolder() + "ver.txt"), "");
    EXPECT_NE(engine::ui::findSprite("Icons", "coin")->width, 30);
    update();

    const engine::ui::SpriteImage* coin = engine::ui::findSprite("Icons", "coin");
    EXPECT_EQ(coin->width, 30);
    EXPECT_EQ(coin->border, engine::Vec4(1, 2, 3, 4));
    EXPECT_EQ(UIResPool::GetInst().GetUITexture("Harbour")->width, 7);
    EXPECT_EQ(AudioClipPool::GetInst().LoadSoundEfffect(AudioLayer::Sound, "click")->file, "RIFF of the studio");
    EXPECT_EQ(ParticlePool::Instance().GetMaterial("buff_Die")->shader, "Unlit/Color");
    EXPECT_TRUE(UIResPool::GetInst().LoadUITemplate("UIName")->LoadObj->find("of the studio"));
    EXPECT_EQ(loadCurve("Curver3")->length, 9);
    const auto machine = BundleLoadHelper::GetInst().ReadAsset("tutorialfsm/hint", "Hint");
    EXPECT_EQ(engine::readMachine(machine.value(), "Hint")->start, "wait");
    EXPECT_EQ(BundleLoadHelper::GetInst().GetDependencies("actor/knight"), std::vector<std::string>{"material/mat"});

    ModelData row;
    row.actorPath = "Knight";
    Actor& knight = *ActorPool::Instance().GetModelActor(row);
    EXPECT_EQ(knight.ActorPoints.top.get(), knight.object().find("body/arm"));
    int hits = 0;
    knight.PlayAnimOnce("attack", 1, [&](auto&&...) { ++hits; });
    client.frames(12);
    EXPECT_EQ(hits, 1);

    const ParticleCtrl& spark = *ParticlePool::Instance().Show("Prefabs/Effect/eff_spark", engine::Vec3(0));
    EXPECT_EQ(spark.duration(), 3);
    EXPECT_EQ(spark.mListChildParticle.at(0)->rate, 40);
    EXPECT_TRUE(spark.mListChildParticle[0]->playing());

    loadScene("Pub");
    const engine::Camera& eye = *engine::Camera::mainCamera();
    EXPECT_NEAR(eye.fieldOfView, 28.65, 0.01);
    EXPECT_NEAR(eye.worldToScreen(engine::Vec3(0)).z, 9, 0.01) << "it looks at the origin, as in the file";
    EXPECT_EQ(client.world.get<engine::Light>()->intensity, 2);
    EXPECT_EQ(engine::environment().fogEnd, 77);
    const engine::Object& body = *client.world.find("body");
    EXPECT_EQ(body.get<engine::BoxCollider>()->size(), engine::Vec3(1, 2, 3));
    EXPECT_EQ(body.get<engine::LookAtBone>()->target.get(), &eye.object());
    EXPECT_TRUE(body.get<engine::ClipPlayer>()->isPlaying("wave"));
    EXPECT_EQ(engine::NavMesh::current()->ground->vertices.size(), 3u);
    EXPECT_FALSE(client.world.find("floor")->get<engine::MeshRenderer>());
}

TEST_F(StudioContent, WhatIsMissingIsPlainAndLoggedOnce) {
    UseContentPackages();
    const engine::LogCapture log;
    ModelData row;
    row.actorPath = "Nobody";
    for (int twice = 0; twice < 2; ++twice) {
        EXPECT_TRUE(ActorPool::Instance().GetModelActor(row));
        EXPECT_TRUE(ParticlePool::Instance().Show("Prefabs/Effect/eff_none", engine::Vec3(0)));
        EXPECT_TRUE(UIResPool::GetInst().GetUITexture("Blank"));
        EXPECT_TRUE(engine::ui::findSprite("Icons", "lost"));
        loadScene("Nowhere");
        EXPECT_TRUE(engine::Camera::mainCamera());
    }
    for (const char* line :
         {"actor/nobody has no Nobody", "prefabs/effect/eff_none has no eff_none", "uitexure/blank has no Blank",
          "uiatlas/icons has no lost", "scene/nowhere has no Nowhere"})
        EXPECT_EQ(log.count(line), 1) << line;
}

TEST_F(StudioContent, OnlyWhatHasChangedGetsANewVersion) {
    deliver("assets/uitexure/A.png", greyPicture(1, 1));
    deliver("assets/uitexure/B.png", greyPicture(1, 1));
    ASSERT_EQ(pack(), "");
    deliver("assets/uitexure/B.png", greyPicture(2, 2));
    ASSERT_EQ(pack(packed + "/ver.txt"), "");
    const VersionTable table = *readVersions(*engine::readFile(packed + "/ver.txt"));
    EXPECT_EQ(table.at("uitexure/a").version, 1);
    EXPECT_EQ(table.at("uitexure/b").version, 2);
}

TEST_F(StudioContent, TheToolNamesTheFileAndTheReason) {
    const struct {
        const char *file, *bytes, *reason;
    } cases[] = {{"assets/uitexure/a.psd", "8BPS", "no asset has the ending"},
                 {"assets/Actor/a.glb", "{}", "it is no .glb file"},
                 {"assets/a.png", "", "no folder that says what it is"},
                 {"layouts/A.json", "{\"view\": }", "line 1, column 10"},
                 {"tables/MobTable.tsv", "id\nseven\n", "row seven, id"},
                 {"dependencies.txt", "actor/a\tactor/b\n", "there is no package actor/a"}};
    for (const auto& [file, bytes, reason] : cases) {
        std::filesystem::remove_all(source);
        deliver(file, bytes);
        EXPECT_THAT(pack(), testing::AllOf(HasSubstr(file), HasSubstr(reason)));
    }
}

}  // namespace
}  // namespace game
