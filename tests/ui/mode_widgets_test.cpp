/*
 * Checks that slides and row marks stay right when something interrupts them: a slide gives way to
 * a newer one on its axis, and a mark shows only while its entry is in view. Both tests let time
 * pass through the Windows fixture and then read places and callbacks.
 */
#include "ui/mode_widgets.h"

#include "tests/ui/windows.h"
#include "ui/motion/slide.h"
#include "ui/widgets/better_scroll_view.h"

namespace game {
namespace {

struct MarkedCell : ScrollCell<int> {
    VIEW(MarkedCell)
    void OnShow(const int&) override {}
};

TEST_F(Windows, ANewSlideReplacesTheOldOneOfItsAxis) {
    engine::Object& panel = engine::create("panel");
    std::string ended;
    SlideX(&panel, 900, [&] { ended += "out "; });
    SlideY(&panel, 50, [&] { ended += "up "; });
    seconds(0.1);
    // The first slide along x is dropped with its callback, so "out " is never noted. The one
    // along y runs on and, having started 0.1 s earlier, ends first.
    SlideX(&panel, -10, [&] { ended += "in "; });
    seconds(1);
    EXPECT_EQ(panel.localPosition(), engine::Vec3(-10, 50, 0));
    EXPECT_EQ(ended, "up in ");

    SlideX(&panel, 900);
    // Placing also stops the slide under way, which would otherwise carry the panel on to 900.
    PlaceX(&panel, 7);
    seconds(1);
    EXPECT_EQ(panel.localPosition().x, 7);
}

TEST_F(Windows, TheMarkStaysOnItsEntryWhileCellsComeAndGo) {
    const engine::Object* made = ui::buildLayout(R"({"name": "list", "cell": "MarkedCell", "cellSize": [100, 20],
        "panel": {"clip": "mask", "size": [100, 100]}, "BetterScrollView": {"movement": 1}})",
                                                 "test");
    auto& list = *engine::copy(*made, ui::root()).get<BetterScrollView>();
    engine::Object& mark = engine::create("mark");
    for (int entry = 0; entry < 60; ++entry) list.AddItem(entry);
    // The view holds 100 / 20 = 5 rows, so entry 40 has no place to mark until the list moves
    // there, at 40 * -20 = -800.
    MarkRow(&mark, list, [](const ScrollItem& entry) { return entry == ScrollItem(40); });
    client.frames(5);
    EXPECT_FALSE(mark.activeInHierarchy());
    list.MoveTo(40);
    client.frames(2);
    EXPECT_TRUE(mark.activeInHierarchy());
    EXPECT_EQ(mark.localPosition().y, -800);
    // A new condition takes effect at once, without a frame.
    MarkRow(&mark, list, [](const ScrollItem&) { return false; });
    EXPECT_FALSE(mark.activeInHierarchy());
}

}  // namespace
}  // namespace game
