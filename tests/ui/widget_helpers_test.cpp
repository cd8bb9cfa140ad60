/*
 * Checks how a path of names is followed from an object down to a descendant, including through a
 * scrolling list, where left/list/cell12 gives the same object as asking the list for index 12.
 */
#include "ui/widget_helpers.h"

#include "tests/ui/windows.h"
#include "ui/widgets/better_scroll_view.h"

namespace game {
namespace {

struct PlainCell : ScrollCell<int> {
    VIEW(PlainCell)
    void OnShow(const int&) override {}
};

TEST_F(Windows, PathsLeadThroughListsByTheNumberOfACell) {
    engine::Object* made = ui::buildLayout(R"({"name": "window", "nodes": [{"name": "left", "nodes": [
        {"name": "list", "cell": "PlainCell", "cellSize": [100, 20], "panel": {"clip": "mask", "size": [100, 400]},
         "BetterScrollView": {"movement": 1}}]}, {"name": "list2"}]})",
                                           "test");
    engine::Object& window = engine::copy(*made, ui::root());
    auto& list = *window.getInChildren<BetterScrollView>();
    list.AddItemList(std::vector<int>(30));
    // The list needs a few frames to give its entries cells. The view holds 400 / 20 = 20 rows, so
    // indices 7 and 12 are in view without scrolling.
    client.frames(5);
    ASSERT_TRUE(list.GetTransByIndex(12));
    // Doubled and leading slashes are skipped, and a step that isn't found makes the whole result
    // null instead of the last object reached.
    const struct {
        const char* path;
        const engine::Object *from, *to;
    } cases[] = {{"left//list", &window, &list.object()},
                 {"/list2", &window, window.find("list2")},
                 {"left/list/cell12", &window, list.GetTransByIndex(12)},
                 {"left/list/cell7", &window, list.GetTransByIndex(7)},
                 {"cell12", &list.object(), list.GetTransByIndex(2)},
                 {"left/nothing/list", &window, nullptr}};
    for (const auto& one : cases)
        EXPECT_EQ(GameUtils::FindChildTrans(const_cast<engine::Object*>(one.from), one.path), one.to) << one.path;
    // A null start is allowed and gives null.
    EXPECT_EQ(GameUtils::FindChildTrans(nullptr, "left"), nullptr);
}

}  // namespace
}  // namespace game
