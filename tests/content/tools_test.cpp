#include <gtest/gtest.h>

#include "content/brick_world.h"
#include "content/language_editor.h"
#include "engine/base/log.h"
#include "engine/scene/world.h"

namespace game {
namespace {

TEST(BrickWorldTool, BuildsTurnsAndFindsItsCells) {
    engine::World world;
    const engine::LogCapture log;
    auto bricks = std::make_shared<BrickWorldResCollection>();
    bricks->name = "castle";
    bricks->BrickRes["wall"] = &engine::createTemplate("Wall");
    engine::Object& object = engine::createTemplate("level");
    auto& stored = object.add<BrickWorld>();
    stored.grids = std::vector<std::string>{"1,2,wall,5", "1,2,other,0", "3,4,wall,0,flower,1"};
    auto& level = *engine::copy(object).get<BrickWorld>();
    EXPECT_EQ(log.count("index error:1   pos:1,2"), 1);

    level.ResCollection = bricks;
    level.Rebuild();
    engine::Object* wall = level.object().find("worldRoot/grid$$1$$2/wall");
    ASSERT_TRUE(wall);
    EXPECT_EQ(wall->localPosition().y, -0.5f);
    level.RotateBrick(1, 2, 5);
    EXPECT_NEAR(wall->localEuler().y, 90, 0.01);

    // A copy of the built level knows the bricks it has.
    auto& again = *engine::copy(level.object()).get<BrickWorld>();
    again.ResCollection = bricks;
    again.DelBrick(1, 2);
    again.DelBrick(3, 4);
    EXPECT_EQ(again.cells().size(), 1u);  // the flower keeps its cell
    again.ModifyBrick(51, 0, "wall", 0);
    EXPECT_EQ(again.cells().size(), 1u);
    EXPECT_EQ(BrickWorld::DirToRotation(-1), BrickWorld::DirToRotation(0));
    BrickWorld::GridPos at;
    EXPECT_TRUE(level.TryGetMapPos({-49.6f, 0, 3.4f}, at));
    EXPECT_EQ(at, (BrickWorld::GridPos{-50, 3}));
    EXPECT_FALSE(level.TryGetMapPos({51, 0, 0}, at));
}

TEST(LanguageSheet, AddsATextOnce) {
    LanguageEditor sheet;
    sheet.LoadExcelRowText({{3, {3, 10, {{LanguageType::Chinese, "三"}}}}, {7, {7, 12, {}}}}, 7);
    const auto [row, isNew] = sheet.AddLanguageText("新");
    EXPECT_TRUE(isNew);
    EXPECT_EQ(row->id, 8);
    EXPECT_EQ(row->row, 13);
    EXPECT_EQ(sheet.AddLanguageText("三"), std::pair(sheet.TryGetLanguageText("三"), false));
    EXPECT_EQ(sheet.GetLanguage(8) + sheet.GetLanguage(99), "新");
    EXPECT_TRUE(sheet.ClearExcelRowText());
    EXPECT_EQ(sheet.GetExcelTexts().size(), 1u);
}

}  // namespace
}  // namespace game
