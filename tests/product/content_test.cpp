// A studio's own files: packed by the tool, downloaded as an update, and used in place of the stand-ins.
#include <gmock/gmock.h>

#include "content/asset_loader.h"
#include "content/audio_clip_pool.h"
#include "content/object_pool.h"
#include "content/particle_pool.h"
#include "content/plain_packages.h"
#include "content/ui_res_pool.h"
#include "doors/hero.h"
#include "doors/tutorial.h"
#include "engine/assets/made_model.h"
#include "engine/base/log.h"
#include "engine/machine/machine.h"
#include "engine/nav/nav_mesh.h"
#include "engine/render/png.h"
#include "engine/ui/view.h"
#include "figures/actor.h"
#include "figures/actor_pool.h"
#include "figures/preview.h"
#include "figures/preview_ctrl.h"
#include "hero/detail/partner_window.h"
#include "hero/story/partner_texture_window.h"
#include "player/team_manager.h"
#include "sample/server/web.h"
#include "sample/walks/support/play.h"
#include "schema/tables/battle_rows.wire.h"
#include "schema/tables/skill_rows.wire.h"
#include "tests/product/program.h"
#include "tests/support/client.h"
#include "ui/motion/curve_asset.h"

namespace game {
namespace {

using nlohmann::json;
using testing::HasSubstr;

// Takes files the way a studio would deliver them through the pack tool and into the running
// client. In the fixture, deliver() writes to the source folder, pack() runs the tool on it, and
// update() lets the client download the result from its local server; after that the pools must
// hand out the new assets. StudioGame skips the download and starts the game from the packed
// folder instead. The remaining tests cover missing assets, version numbers and the tool's
// refusals. This variable ties packing to serving, so it has to be set before a download begins.
std::string packed;  // the folder that the content server serves
const sample::WebAnswer studioContent("studio/xq7/StreamingAssets/android/", [](const sample::WebRequest& request) {
    return engine::readFile(packed + request.path.substr(std::strlen("studio/xq7/StreamingAssets/android")));
});

// A moment of silence.
const std::string click(
    "RIFF\x28\0\0\0WAVEfmt \x10\0\0\0\1\0\1\0\x44\xac\0\0\x88\x58\1\0\2\0\x10\0data\4\0\0\0\0\0\0\0", 48);

// The size is the mark by which the tests know a picture again, such as 30 x 20 or 7 x 5. Each
// pixel has four bytes, all 128, so the picture is half transparent too.
std::string greyPicture(int width, int height) {
    engine::Texture picture{.width = width, .height = height};
    picture.pixels.assign(std::size_t(width * height * 4), 128);
    return engine::encodePng(picture);
}

// Why the tool refuses the folder; nothing when all went well.
std::string packFolder(const std::string& source, const std::string& target, const std::string& oldTable = {}) {
    std::vector<std::string> words{"tools/pack/pack", source, target};
    // Without an old table the tool gets only two words and has no earlier versions to go by.
    if (!oldTable.empty()) words.push_back(oldTable);
    // The log lies beside the target folder and not in it, so it never gets among the packages.
    Program tool(words, target + ".log");
    if (tool.end() == 0) return "";
    EXPECT_TRUE(tool.output().starts_with("error: "));
    return tool.output();
}

struct StudioContent : testing::Test {
    StudioContent() {
        UseContentPackages();
        engine::setStandIns(sample::standIn);
        packed = folder + "/packed";
    }
    void deliver(const std::string& file, const std::string& bytes) { engine::writeFile(source + "/" + file, bytes); }
    std::string pack(const std::string& oldTable = {}) { return packFolder(source, packed, oldTable); }
    // Needs a finished pack(), since the answer contains the checksum of the packed ver.txt. An
    // ASSERT in here leaves only this method, so the calling test goes on after a failure.
    void update() {
        const std::string answer = engine::join("151001,127.0.0.1:", client.server().webPort(), "/studio,0,",
                                                engine::md5OfFile(packed + "/ver.txt"));
        // Answers the question about the version on the spot, with the address of the local web
        // server. The text is copied into the function because that stays in place after update()
        // has returned.
        AssetLoader::askVersion = [answer](auto, AssetLoader::VersionReply reply) { reply(answer); };
        AssetLoader& loader = engine::create("AssetLoader").add<AssetLoader>();
        bool done = false;
        // The first step finds out which packages are to be fetched, and the second fetches them.
        // Both report back later, so done may only be read while until() runs the frames.
        loader.UpdateAssetSize([&](VersionResult, std::int64_t, std::vector<std::string> packages) {
            loader.UpdateVersion(packages, {},
                                 [&](AssetLoader::EResult result) { done = result == AssetLoader::EResult::Success; });
        });
        ASSERT_TRUE(client.until([&] { return done; }));
        // Atlases that were looked up before the update are remembered; without this, findSprite()
        // would go on giving the old pictures.
        UIResPool::GetInst().ForgetAtlases();
    }
    void loadScene(const std::string& name) {
        client.world.setSceneSource(
            [](std::string_view scene) { return BundleLoadHelper::GetInst().SceneBuilder(scene); });
        // The package is held from before the load until two frames after it, so the scene can be
        // built from it, and is let go only then.
        const auto package = BundleLoadHelper::GetInst().PreLoadScene(name);
        ASSERT_TRUE(client.world.load(name));
        client.frames(2);
        BundleLoadHelper::GetInst().UnLoadScene(package);
    }

    // Declared before the folders, so the client exists when persistentFolder() is asked.
    Client client;
    const std::string folder = engine::persistentFolder(), source = folder + "/source";
};

// These functions edit the glTF description of the small model, whose node 0 is body and node 1 is
// arm, a child of body. Components stand in the extras, and their references name nodes by path,
// so body/arm is the arm.
void asFigure(json& model) {
    model["scenes"][0]["extras"] = {{"Actor", {{"top", "body/arm"}, {"mBaseRenderer", {"body/arm"}}}}};
    model["animations"][0]["name"] = "attack";
    model["animations"][0]["extras"]["player"] = "body";
}

void asPreview(json& model) {
    model["scenes"][0]["extras"] = {{"Preview", {{"root", "body"}, {"previewCamera", "eye"}}}};
    // The camera is appended after body and arm and so becomes node 2. A node that is missing from
    // the scene's list would not be part of the scene.
    model["scenes"][0]["nodes"].push_back(2);
    model["cameras"] = {{{"type", "perspective"}, {"perspective", {{"yfov", 0.5}, {"znear", 0.2}}}}};
    model["nodes"].push_back({{"name", "eye"},
                              {"camera", 0},
                              {"extras", {{"Camera", {{"layers", {"Preview"}}}}, {"PreviewCamera", json::object()}}}});
}

void asEffect(json& model) {
    // The duration belongs to the whole effect, while the emitter sits on node 1, the arm.
    model["scenes"][0]["extras"] = {{"ParticleCtrl", {{"duration", 3}}}};
    model["nodes"][1]["extras"] = {{"ParticleSystem", {{"rate", 40}, {"startColor", "ff0000"}}}};
}

void asScene(json& model) {
    // The roots are body and the three nodes appended below: eye is 2, sun is 3 and floor is 4.
    // Node 1 is left out because it hangs under body. A change in the order of the push_back calls
    // must be repeated here.
    model["scenes"][0] = {{"nodes", {0, 2, 3, 4}}, {"extras", {{"environment", {{"fogEnd", 77}}}}}};
    model["cameras"] = {{{"type", "perspective"}, {"perspective", {{"yfov", 0.5}, {"znear", 0.2}}}}};
    model["extensions"]["KHR_lights_punctual"]["lights"] = {{{"type", "directional"}, {"intensity", 2}}};
    model["nodes"][0]["extras"] = {{"BoxCollider", {{"size", {1, 2, 3}}}},
                                   {"LookAtBone", {{"target", "eye"}, {"limit", 5}}}};
    // A glTF camera looks along its negative z axis, so from z = 9 it sees the origin 9 units
    // ahead.
    model["nodes"].push_back({{"name", "eye"}, {"camera", 0}, {"translation", {0, 0, 9}}});
    model["nodes"].push_back({{"name", "sun"}, {"extensions", {{"KHR_lights_punctual", {{"light", 0}}}}}});
    // The floor borrows mesh 0 as ground to walk on, not as something to be drawn.
    model["nodes"].push_back({{"name", "floor"}, {"mesh", 0}, {"extras", {{"NavMesh", {{"agentRadius", 0.1}}}}}});
}

TEST_F(StudioContent, OneAssetOfEachKindReplacesItsStandIn) {
    deliver("assets/uiatlas/Icons/coin.png", greyPicture(30, 20));
    deliver("assets/uiatlas/Icons/borders.json", R"({"coin": [1, 2, 3, 4]})");
    deliver("assets/uitexure/Harbour.png", greyPicture(7, 5));
    deliver("assets/music/click.wav", click);
    deliver("assets/Actor/Knight.glb", engine::smallModel(asFigure));
    deliver("assets/Prefabs/Effect/eff_spark.glb", engine::smallModel(asEffect));
    deliver("assets/scene/Pub.glb", engine::smallModel(asScene));
    deliver("assets/material/mat/buff_Die.material", R"({"shader": "Unlit/Color"})");
    deliver("assets/uiprefab/UIName.json", R"({"view": "UIName", "without": ["nameLab", "mLabLLL", "nameBk"],
                                               "nodes": [{"name": "of the studio", "bind": "mBox"}]})");
    deliver("assets/curves/Curver3.json", R"({"length": 9, "keys": [[0, 0, 1, 1], [1, 1, 1, 1]]})");
    deliver("assets/tutorialfsm/Hint.machine", R"({"start": "wait", "states": {"wait": {}}})");
    deliver("dependencies.txt", "actor/knight\tmaterial/mat\n");
    // Packed against the table of the installed client, so the versions are counted on from what
    // that client has.
    ASSERT_EQ(pack(engine::applicationFolder() + "ver.txt"), "");
    EXPECT_NE(engine::ui::findSprite("Icons", "coin")->width, 30);
    update();

    const engine::ui::SpriteImage* coin = engine::ui::findSprite("Icons", "coin");
    EXPECT_EQ(coin->width, 30);
    EXPECT_EQ(coin->border, engine::Vec4(1, 2, 3, 4));
    EXPECT_EQ(UIResPool::GetInst().GetUITexture("Harbour")->width, 7);
    // The sound must arrive byte for byte as it was delivered.
    EXPECT_EQ(AudioClipPool::GetInst().LoadSoundEfffect(AudioLayer::Sound, "click")->file, click);
    EXPECT_EQ(ParticlePool::Instance().GetMaterial("buff_Die")->shader, "Unlit/Color");
    EXPECT_TRUE(UIResPool::GetInst().LoadUITemplate("UIName")->LoadObj->find("of the studio"));
    EXPECT_EQ(loadCurve("Curver3")->length, 9);
    // Package names are in lower case, while the asset inside keeps its own spelling:
    // tutorialfsm/hint holds Hint.
    const auto machine = BundleLoadHelper::GetInst().ReadAsset("tutorialfsm/hint", "Hint");
    EXPECT_EQ(engine::readMachine(machine.value(), "Hint")->start, "wait");
    EXPECT_EQ(BundleLoadHelper::GetInst().GetDependencies("actor/knight"), std::vector<std::string>{"material/mat"});

    // The row is made by hand, so the figure depends on no table.
    ModelData row;
    row.actorPath = "Knight";
    Actor& knight = *ActorPool::Instance().GetModelActor(row);
    // The path from the model's extras has become a pointer to the node itself.
    EXPECT_EQ(knight.ActorPoints.top.get(), knight.object().find("body/arm"));
    int hits = 0;
    knight.PlayAnimOnce("attack", 1, [&](auto&&...) { ++hits; });
    // Twelve frames are enough for the clip, and the callback must have come exactly once by then.
    client.frames(12);
    EXPECT_EQ(hits, 1);

    const ParticleCtrl& spark = *ParticlePool::Instance().Show("Prefabs/Effect/eff_spark", engine::Vec3(0));
    EXPECT_EQ(spark.duration(), 3);
    EXPECT_EQ(spark.mListChildParticle.at(0)->rate, 40);
    EXPECT_TRUE(spark.mListChildParticle[0]->playing());

    loadScene("Pub");
    const engine::Camera& eye = *engine::Camera::mainCamera();
    // glTF gives the angle in radians and the camera holds degrees: 0.5 x 180 / pi = 28.65.
    EXPECT_NEAR(eye.fieldOfView, 28.65, 0.01);
    EXPECT_NEAR(eye.worldToScreen(engine::Vec3(0)).z, 9, 0.01) << "it looks at the origin, as in the file";
    EXPECT_EQ(client.world.get<engine::Light>()->intensity, 2);
    EXPECT_EQ(engine::environment().fogEnd, 77);
    const engine::Object& body = *client.world.find("body");
    EXPECT_EQ(body.get<engine::BoxCollider>()->size(), engine::Vec3(1, 2, 3));
    EXPECT_EQ(body.get<engine::LookAtBone>()->target.get(), &eye.object());
    // The clip keeps the name it has in the small model, since only asFigure() renames it, and it
    // plays without being started here.
    EXPECT_TRUE(body.get<engine::ClipPlayer>()->isPlaying("wave"));
    // The ground is the single triangle of the borrowed mesh.
    EXPECT_EQ(engine::NavMesh::current()->ground->vertices.size(), 3u);
    EXPECT_FALSE(client.world.find("floor")->get<engine::MeshRenderer>());
}

// Changes one cell of a table, by its row's id.
void change(const std::string& table, const std::string& id, const std::string& column, const std::string& to) {
    std::istringstream text(engine::readFile(table).value());
    std::string changed, line;
    for (std::size_t place = 0, number = 0; std::getline(text, line); ++number) {
        std::vector<std::string> cells;
        std::istringstream rest(line);
        for (std::string cell; std::getline(rest, cell, '\t');) cells.push_back(cell);
        if (number == 0) place = std::size_t(std::ranges::find(cells, column) - cells.begin());
        // The id is the first cell, and at() throws on a row that has no cell at all.
        if (number > 0 && cells.at(0) == id) {
            // A row can have fewer cells than the header, because getline() gives no empty cell
            // after a last tab. The row 9001, 90 has two, so it is filled up with empty cells as
            // far as the wanted column.
            cells.resize(std::max(cells.size(), place + 1));
            cells[place] = to;
        }
        for (const std::string& cell : cells) changed += cell + "\t";
        // Every cell was followed by a tab; the last of these becomes the end of the line.
        changed.back() = '\n';
    }
    engine::writeFile(table, changed);
}

// Nothing here stands in for what the tool or the client forgets.
TEST(StudioGame, RunsOnItsOwnFilesAlone) {
    const engine::TemporaryFolder folder;
    const std::string source = folder.path + "/source", release = folder.path + "/release";
    const auto deliver = [&](const std::string& file, const std::string& bytes) {
        engine::writeFile(source + "/" + file, bytes);
    };
    std::filesystem::create_directories(source);
    // Tables, texts and layouts start as copies of the sample's, so the game has all its rows and
    // windows. The assets are not copied, and only those delivered below exist.
    for (const char* part : {"tables", "texts", "layouts"})
        std::filesystem::copy(std::string(sample::sourceFolder) + "sample/" + part, source + "/" + part,
                              std::filesystem::copy_options::recursive);
    // The ending in capitals is intended: the tool has to take .PNG like .png.
    deliver("assets/uiatlas/Common/ybpz-2.PNG", greyPicture(30, 20));
    deliver("assets/uitexure/art_bram.png", greyPicture(7, 5));
    deliver("assets/music/click.wav", click);
    deliver("assets/Actor/bram.glb", engine::smallModel(asFigure));
    deliver("assets/Prefabs/Effect/eff_block.glb", engine::smallModel(asEffect));
    deliver("assets/Preview/UIPreview1.glb", engine::smallModel(asPreview));
    deliver("assets/scene/maincity.glb", engine::smallModel(asScene));
    deliver("assets/material/mat/buff_Hit_Fire.material", R"({"shader": "Unlit/Color"})");
    deliver("assets/curves/Curver3.json", R"({"length": 9, "keys": [[0, 0, 1, 1], [1, 1, 1, 1]]})");
    deliver("assets/tutorialfsm/Hint.machine", R"({"start": "wait", "states": {"wait": {}}})");
    const std::string layout = source + "/layouts/hero/PartnerTextureWindow.json";
    json window = json::parse(engine::readFile(layout).value());
    // An extra label in the layout, looked for on the screen at the end.
    window["nodes"].push_back({{"text", "Made by us"}, {"size", {200, 40}}});
    engine::writeFile(layout, window.dump());
    // Gives the figure of row 1001 an effect, which is recognised below by its duration of 3.
    change(source + "/tables/ModelTable.tsv", "1001", "effects", "22");
    const std::string texts = source + "/texts/texts.tsv", tutorials = source + "/tables/TutorialTable.tsv";
    std::string german = engine::readFile(texts).value();
    // Adds a column at the end of the header line only. The rows stay short, and change() fills up
    // the one that gets a text.
    german.insert(german.find('\n'), "\tgerman");
    engine::writeFile(texts, german);
    // The outer quotes enclose the cell and a doubled quote stands for one, so the screen must
    // show Bram "der Kühne".
    change(texts, "5001001", "german", R"("Bram ""der Kühne""")");               // as spreadsheets write it
    engine::writeFile(texts, engine::readFile(texts).value() + "\t\t\n\t\t\n");  // as spreadsheets end
    // The new row has only its first two cells; the name of its machine is put in by the next
    // line.
    engine::writeFile(tutorials, engine::readFile(tutorials).value() + "9001\t90\n");
    change(tutorials, "9001", "fsmName", "Hint");
    ASSERT_EQ(packFolder(source, release), "");

    sample::Play play;
    // The folder, the packages and the language are set after Play is built and before the
    // sign-in, so that the game reads its content from the release.
    engine::setApplicationFolder(release);
    UseContentPackages();
    GameSetting::LanguagePackage = LanguageType::German;
    play.signIn();
    EXPECT_TRUE(engine::world().find("body")) << "the scene";

    const PartnerPtr hero = TeamManager::Instance->GetPartnerByConfigID(1001);
    Door::OpenPartner(hero);
    const PreviewCtrl& shown = *play.window<PartnerWindow>().overview->mPreviewCtrl;
    // The preview and the figure in it come some frames after the window, so both are checked
    // before they are used.
    play.until([&] { return shown.thePreview() && shown.thePreview()->actor(); });
    const Preview* preview = shown.thePreview();
    EXPECT_TRUE(preview->previewCamera);
    Actor& bram = *preview->actor();
    ASSERT_TRUE(bram.object().find("body/arm"));
    std::vector<ParticleCtrl*> effects;
    bram.object().collect(effects);
    ASSERT_EQ(effects.size(), 1u);
    EXPECT_EQ(effects[0]->duration(), 3);
    // The state of burning swaps the figure's material for the delivered buff_Hit_Fire, which is
    // known by its shader.
    bram.GetRenderHelper().ChangeBaseState(RendererState::Fire);
    EXPECT_EQ(bram.object().find("body/arm")->get<engine::MeshRenderer>()->materials()[0]->shader, "Unlit/Color");

    UIManager::Instance()->OpenWindowByParam<PartnerTextureWindow>(PartnerTextureWindow::Param{hero});
    const auto& artwork = play.window<PartnerTextureWindow>();
    // The picture is not there at once when the window opens, so its width can be read only after
    // this wait.
    play.until([&] { return bool(artwork.mTexture->texture()); });
    EXPECT_EQ(artwork.mTexture->texture()->width, 7);
    EXPECT_EQ(engine::ui::findSprite(artwork.mSprRare->atlasName(), "ybpz-2")->width, 30);
    EXPECT_TRUE(play.sees(R"(Bram "der Kühne")"));
    EXPECT_TRUE(play.sees("Made by us"));
    EXPECT_EQ(AudioClipPool::GetInst().LoadSoundEfffect(AudioLayer::Sound, "click")->file, click);
    EXPECT_EQ(loadCurve("Curver3")->length, 9);
    Door::TryAddTutorial(9001);
    // The object bears the name of the machine, which shows that the tutorial found the delivered
    // file through its table row.
    play.until([] { return engine::world().find("Hint GuideFSM"); });
}

TEST_F(StudioContent, WhatIsMissingIsPlainAndLoggedOnce) {
    UseContentPackages();
    const engine::LogCapture log;
    ModelData row;
    row.actorPath = "Nobody";
    // The second round asks for the same things again: each must still give something usable, but
    // add no line to the log.
    for (int twice = 0; twice < 2; ++twice) {
        EXPECT_TRUE(ActorPool::Instance().GetModelActor(row));
        EXPECT_TRUE(ParticlePool::Instance().Show("Prefabs/Effect/eff_none", engine::Vec3(0)));
        EXPECT_FALSE(SceneObjectPool::Instance().GetObject("Prefabs/UIShadow")->get<engine::MeshRenderer>())
            << "it would hide the figure";
        EXPECT_TRUE(UIResPool::GetInst().GetUITexture("Blank"));
        EXPECT_TRUE(engine::ui::findSprite("Icons", "lost"));
        loadScene("Nowhere");
        // Even a scene that does not exist leaves a camera to draw with.
        EXPECT_TRUE(engine::Camera::mainCamera());
    }
    // The package stands in lower case and the asset as it was asked for.
    for (const char* line :
         {"actor/nobody has no Nobody", "prefabs/effect/eff_none has no eff_none", "uitexure/blank has no Blank",
          "uiatlas/icons has no lost", "scene/nowhere has no Nowhere"})
        EXPECT_EQ(log.count(line), 1) << line;
}

TEST_F(StudioContent, OnlyWhatHasChangedGetsANewVersion) {
    deliver("assets/uitexure/A.png", greyPicture(1, 1));
    deliver("assets/uitexure/B.png", greyPicture(1, 1));
    // Without an old table both packages begin with version 1.
    ASSERT_EQ(pack(), "");
    deliver("assets/uitexure/B.png", greyPicture(2, 2));
    // The old table lies in the folder that this run writes to, so the tool must cope with reading
    // and replacing the same file. A is unchanged and keeps version 1; B has a new size and goes
    // to 2.
    ASSERT_EQ(pack(packed + "/ver.txt"), "");
    const VersionTable table = *readVersions(*engine::readFile(packed + "/ver.txt"));
    EXPECT_EQ(table.at("uitexure/a").version, 1);
    EXPECT_EQ(table.at("uitexure/b").version, 2);
    // A package whose source is gone must also vanish from the target, while A stays.
    std::filesystem::remove(source + "/assets/uitexure/B.png");
    ASSERT_EQ(pack(packed + "/ver.txt"), "");
    EXPECT_TRUE(std::filesystem::exists(packed + "/uitexure/a"));
    EXPECT_FALSE(std::filesystem::exists(packed + "/uitexure/b")) << "the product would bring it along";
}

TEST_F(StudioContent, TheToolNamesTheFileAndTheReason) {
    // Each case is a folder with a single bad file. Places are counted from 1: in {"view": } the
    // closing brace that comes too early is character 10. For tables the message names the row by
    // its id and the column.
    const struct {
        const char *file, *bytes, *reason;
    } cases[] = {{"assets/uitexure/a.psd", "8BPS", "this folder holds only .png .jpg"},
                 {"assets/uitexure/a.png", "\x89PNG and no more", "is damaged"},
                 {"assets/music/a.ogg", "OggS and no more", "is damaged"},
                 {"assets/Actor/a.glb", "{}", "it is no .glb file"},
                 {"assets/Actor/a.glb", "glTF and no more", "it is cut short"},
                 {"assets/uitexture/a.png", "", "no folder that says what it is"},
                 {"table/MobTable.tsv", "", "no folder that is packed"},
                 {"layouts/MailWindw.json", "{}", "there is no window or cell MailWindw"},
                 {"assets/tutorialfsm/a.machine", R"({"start": "on", "states": {}})", "there is no state on"},
                 {"assets/material/mat/a.material", R"({"_MainTex": "ice"})", "no picture beside it for _MainTex"},
                 {"texts/texts.tsv", "id\tgerman\n1\tK\xfchn\n", "save it as UTF-8"},
                 {"tables/MobsTable.tsv", "id\n", "there is no such table"},
                 {"tables/MobTable.tsv", "id\n7\n7\n", "two rows have the id 7"},
                 {"layouts/A.json", "{\"view\": }", "line 1, column 10"},
                 {"tables/MobTable.tsv", "id\nseven\n", "row seven, id"},
                 {"dependencies.txt", "actor/a\tactor/b\n", "there is no package actor/a"}};
    for (const auto& [file, bytes, reason] : cases) {
        // Clears away the file of the case before, which would otherwise be refused as well and
        // could hide this one's reason.
        std::filesystem::remove_all(source);
        deliver(file, bytes);
        // A folder that is accepted gives an empty text, which fails here too, since it names
        // neither the file nor the reason.
        EXPECT_THAT(pack(), testing::AllOf(HasSubstr(file), HasSubstr(reason)));
    }
}

}  // namespace
}  // namespace game
