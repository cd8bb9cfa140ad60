/*
 * Checks helpers that hang objects below others, measure and name their places, and do small
 * arithmetic. The first test builds root, list and cell with different offsets, so that each
 * expected position shows which parents were added in.
 */
#include "core/scene_helpers.h"

#include <gtest/gtest.h>

#include "engine/scene/world.h"

namespace game {

using engine::Vec3;

TEST(Helpers, ObjectsBelowOthers) {
    engine::World world;
    engine::Object& root = engine::create("root");
    engine::Object& list = engine::create("list", &root);
    engine::Object& cell = engine::create("cell");
    root.setLocalPosition({1, 0, 0});
    list.setLocalPosition({0, 2, 0});
    cell.setPosition({7, 7, 7});
    cell.setLocalScale(Vec3(3));
    // The cast picks the overload that takes an object, since a bare nullptr does not say which is
    // meant.
    Utils::SetTransParent(&cell, static_cast<engine::Object*>(nullptr));
    EXPECT_EQ(cell.parent(), nullptr);
    Utils::SetTransParent(&cell, &list);
    // Hanging the cell on the list discards its old place and scale: it sits on its parent, at (1,
    // 0, 0) + (0, 2, 0), with scale 1.
    EXPECT_EQ(cell.position(), Vec3(1, 2, 0));
    EXPECT_EQ(cell.localScale(), Vec3(1));
    Utils::SetLocalPositionZ(cell, 5);
    EXPECT_EQ(Utils::GetOffPosition(&cell, &root), Vec3(0, 2, 5));
    // Without a reference object the result is the world position.
    EXPECT_EQ(Utils::GetOffPosition(&cell, nullptr), Vec3(1, 2, 5));
    EXPECT_EQ(Utils::GetSceneObjectPath(&cell), "root/list/cell");
    Utils::SwitchActive(&list);
    // Only the list was switched off, so IsActive must take the parents into account.
    EXPECT_FALSE(Utils::IsActive(&cell));
}

TEST(Helpers, Numbers) {
    // Halves go to the even neighbour: 0.5 becomes 0 while 1.5 becomes 2.
    EXPECT_EQ(Utils::RoundVector({0.5f, 1.5f, -1.5f}), Vec3(0, 2, -2));
    EXPECT_EQ(Utils::BitCount(7), 3);
    EXPECT_EQ(Utils::BitCount(-1), 0);
    // Seven items at 3 a row need 3 rows, so 9 places. Two items need one row, which the minimum
    // of 2 rows raises to 6 places.
    EXPECT_EQ(Utils::GetRowLimitCount(7, 3, 2), 9);
    EXPECT_EQ(Utils::GetRowLimitCount(2, 3, 2), 6);
}

}  // namespace game
