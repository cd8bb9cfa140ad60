#include "sample/standins/standins.h"

#include <gtest/gtest.h>

#include <fstream>
#include <sstream>

#include "engine/assets/package.h"
#include "engine/scene/clips.h"
#include "engine/scene/world.h"
#include "sample/folders.h"

namespace sample {
namespace {

using engine::ClipPlayer;
using engine::Object;

// A column of a table of the sample world.
std::set<std::string> column(const std::string& table, const std::string& name) {
    std::ifstream file(std::string(sample::sourceFolder) + "sample/tables/" + table + ".tsv");
    std::set<std::string> values;
    std::ptrdiff_t at = -1;
    for (std::string line; std::getline(file, line);) {
        std::vector<std::string> cells;
        std::istringstream row(line);
        for (std::string cell; std::getline(row, cell, '\t');) cells.push_back(cell);
        if (at < 0)
            at = std::find(cells.begin(), cells.end(), name) - cells.begin();
        else if (std::size_t(at) < cells.size() && !cells[std::size_t(at)].empty())
            values.insert(cells[std::size_t(at)]);
    }
    return values;
}

std::string lower(std::string text) {
    for (char& one : text) one = char(std::tolower(one));
    return text;
}

class StandInTest : public testing::Test {
protected:
    engine::World world;
};

TEST_F(StandInTest, EveryModelHasABodyThatMovesAndThePointsThatFightsUse) {
    const auto models = column("ModelTable", "actorPath");
    ASSERT_GT(models.size(), 50u);
    for (const std::string& model : models) {
        SCOPED_TRACE(model);
        const auto package = standIn("actor/" + lower(model));
        ASSERT_TRUE(package);
        Object& figure = engine::copy(*package->object(model));
        for (const char* point : {"center", "top", "ui", "shoot", "weapon"}) EXPECT_TRUE(figure.find(point)) << point;
        auto* player = figure.find("body")->get<ClipPlayer>();
        ASSERT_TRUE(player);
        EXPECT_TRUE(player->isPlaying("stand"));
        engine::destroy(&figure);
    }
}

// Fights wait for this event, and walkers would glide after a step that ends.
TEST_F(StandInTest, ClipsThatArePlayedOnceHaveOneEventInTheirMiddle) {
    const auto package = standIn("actor/bram");
    std::set<std::string> names = column("SkillActionTable", "aniName");
    names.insert({"attack01", "attack02", "attack03", "buff", "win", "hit", "block", "die", "jump"});
    names.erase("none");
    for (const std::string& name : names) {
        const auto clip = package->clip(name);
        ASSERT_TRUE(clip) << name;
        EXPECT_EQ(clip->wrap, engine::WrapMode::Once) << name;
        ASSERT_EQ(clip->events.size(), 1u) << name;
        EXPECT_EQ(clip->events[0].operation, "EventTrigger");
        EXPECT_FLOAT_EQ(clip->events[0].time, clip->length / 2);
    }
    for (const char* name : {"stand", "move"}) EXPECT_EQ(package->clip(name)->wrap, engine::WrapMode::Loop) << name;
}

TEST_F(StandInTest, EveryEffectHasAnEmptyFirstChild) {
    for (const std::string& path : column("EffectTable", "path")) {
        SCOPED_TRACE(path);
        const auto package = standIn("prefabs/effect/" + lower(path));
        const auto effect = package->object(path);
        ASSERT_GE(effect->childCount(), 2);
        EXPECT_TRUE(effect->child(0)->components().empty());
        EXPECT_EQ(effect->child(0)->localPosition(), engine::Vec3(0));
    }
}

TEST_F(StandInTest, EverySceneHasItsCamera) {
    std::set<std::string> scenes = column("SceneMapTable", "scene");
    scenes.merge(column("MainCityTable", "scene"));
    scenes.insert(
        {"scene01", "maincity", "pub", "sceneWorldMap", "sceneNewmap", "sceneKingdom", "sceneKingdomShikong"});
    std::unique_ptr<engine::Package> package;
    world.setSceneSource([&](std::string_view name) {
        package = standIn("scene/" + lower(std::string(name)));
        return package ? package->scene(name) : nullptr;
    });
    for (const std::string& scene : scenes) {
        SCOPED_TRACE(scene);
        ASSERT_TRUE(world.load(scene));
        world.frame();
        world.frame();
        EXPECT_EQ(world.sceneName(), scene);
        EXPECT_TRUE(engine::Camera::mainCamera());
    }
    EXPECT_FALSE(world.canLoad("nowhere"));
}

TEST_F(StandInTest, OtherNamesAreAnsweredByKind) {
    EXPECT_EQ(standIn("music/bgm_town")->sound("bgm_town")->file.substr(0, 4), "RIFF");
    EXPECT_TRUE(standIn("material/mat")->material("buff_Hit_Ice"));
    EXPECT_TRUE(standIn("preview/actor_preview")->object("UIPreview1")->find("target"));
    EXPECT_TRUE(standIn("prefabs/uipreviewformation")->object("UIPreviewFormation"));
    EXPECT_FALSE(standIn("config/configpackage"));  // tables have to exist for real
}

}  // namespace
}  // namespace sample
