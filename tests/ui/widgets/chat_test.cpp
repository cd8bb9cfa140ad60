// Lists of entries that differ in size, and the rows of text and pictures in them.
#include <gtest/gtest.h>

#include "engine/render/renderer.h"
#include "engine/ui/finger.h"
#include "engine/ui/input.h"
#include "engine/ui/screen.h"
#include "engine/ui/touch.h"
#include "tests/support/client.h"
#include "ui/widgets/better_scroll_view.h"
#include "ui/widgets/chat_scroll_view.h"
#include "ui/widgets/ui_group.h"

namespace game {
namespace {

using engine::ui::Label;
using engine::ui::Node;
using engine::ui::Widget;

// Counts the cells created, which shows whether the lists use them again. It is global because the
// lists create the cells themselves.
int made = 0;

// As high as the number that it shows.
struct TallCell : ScrollCell<int, ChatScrollObj> {
    VIEW(TallCell)
    void OnInit() override { ++made; }
    void OnShow(const int& height) override { object().getOrAdd<Widget>().setSize(200, height); }
};
// Differs from its base only in its class name, by which a list chooses between the two.
struct OtherTallCell : TallCell {
    VIEW(OtherTallCell)
};

// Sets the screen's size and the root before a test builds its list. The client is a member, so it
// is constructed before this constructor's body runs.
struct ChatTest : testing::Test {
    ChatTest() {
        engine::renderer().resize(1920, 1080);
        engine::ui::makeRoot();
        made = 0;
    }
    Client client;

    // 400 wide and 300 high, with 10 between its entries.
    UIChatScrollView& make(const std::string& values) {
        // The values are pasted into the JSON after a comma, so they must hold at least one entry
        // and no comma at the end.
        Node* original = engine::ui::buildLayout(
            R"({"name": "area", "nodes": [{"name": "list", "touch": [4000, 4000], "forward": true, "cell": "TallCell",
                "panel": {"clip": "mask", "size": [400, 300]}, "UIChatScrollView": {"space": 10, )" +
                values + "}}]}",
            "chat");
        auto& list = *engine::copy(*original, engine::ui::root()).getInChildren<UIChatScrollView>();
        list.object().parent()->resetLocal();
        // Cells made while the list was being built don't count.
        made = 0;
        return list;
    }
    // Where the view shows an entry: its upper and lower edge, from the view's upper edge down.
    static std::pair<int, int> at(UIChatScrollView& list, int index) {
        const ChatScrollObj* cell = list.cell(index);
        if (!cell) return {-1, -1};
        const auto corners = cell->object().get<Widget>()->worldCorners();
        // Measured against the parent, because the list's own object moves when it scrolls. 150 is
        // half the view's height of 300, so after a change of height the numbers still refer to
        // the old upper edge.
        const float top = 150, y = engine::ui::toLayer(list.object().parent()->position()).y;
        return {int(std::round(top - (engine::ui::toLayer(corners[1]).y - y))),
                int(std::round(top - (engine::ui::toLayer(corners[0]).y - y)))};
    }
    using Edges = std::pair<int, int>;
};

TEST_F(ChatTest, EntriesFollowEachOtherAndTheViewFollowsTheEnd) {
    UIChatScrollView& list = make(R"("movement": 1)");
    std::vector<bool> told;
    list.toEndNotif = [&](bool end) { told.push_back(end); };
    list.AddObj(100);
    EXPECT_EQ(at(list, 0), Edges(0, 100));
    EXPECT_EQ(list.cell(0)->object().localPosition().x, -100) << "at the left edge";
    list.AddObj(150);
    EXPECT_EQ(at(list, 1), Edges(110, 260));
    // The third entry would end at 270 + 80 = 350. The view follows it by 50, which puts it at 220
    // to 300.
    list.AddToEnd(80);
    EXPECT_EQ(at(list, 2), Edges(220, 300));

    // Out of view, new ones are only remembered.
    list.ToTop();
    list.AddObj(50);
    list.AddObj(50);
    EXPECT_FALSE(list.isToEnd());
    EXPECT_FALSE(list.cell(4));
    // Entries 500 to 504 are the ones in view: the last starts at 240 and each earlier one 70
    // higher, which leaves 499 at -110 to -50, without a cell.
    list.AddToEnds(std::vector(500, 60));
    EXPECT_EQ(list.count(), 505);
    EXPECT_EQ(at(list, 504), Edges(240, 300));
    EXPECT_FALSE(list.cell(499));
    EXPECT_LE(made, 6) << "cells are used again";
    // The callback comes only when the state changes, once on leaving the end and once on reaching
    // it again, not for each entry added.
    EXPECT_EQ(told, (std::vector{false, true}));

    list.Clear();
    EXPECT_EQ(list.count(), 0);
    list.AddToEnds(std::vector(2, 60));
    // Two entries need only 60 + 10 + 60 = 130 of 300, so going to the end must not push them
    // down.
    EXPECT_EQ(at(list, 1), Edges(70, 130)) << "short lists stand at the upper edge";
}

TEST_F(ChatTest, ScrollingBindsWhatComesIntoView) {
    for (const char* values : {R"("movement": 1)", R"("movement": 0)"}) {
        SCOPED_TRACE(values);
        UIChatScrollView& list = make(values);
        std::vector<int> sizes;
        // Sizes run from 40 to 89 and neighbours always differ, so a cell that kept the size of
        // its former entry would show as a wrong distance.
        for (int i = 0; i < 200; ++i) sizes.push_back(40 + i * 7 % 50);
        list.AddObjList(sizes);
        const bool vertical = list.movement == 1;
        int first = 0;
        for (const float way : {90.0f, 250.0f, 250.0f, -60.0f, -280.0f, 5000.0f}) {  // the last is refused
            list.MoveRelative(vertical ? engine::Vec3(0, way, 0) : engine::Vec3(-way, 0, 0));
            for (first = 0; !list.cell(first);) ++first;
            for (int i = first + 1; list.cell(i); ++i) {
                const engine::Vec3 a = list.cell(i - 1)->object().localPosition(),
                                   b = list.cell(i)->object().localPosition();
                const float apart = vertical ? a.y - b.y : 210;
                // Places are those of the centres: neighbours of 40 and 47 stand 43.5 + 10 = 53.5
                // apart. The tolerance leaves room for places on whole units.
                EXPECT_NEAR(apart, vertical ? float(sizes[std::size_t(i)] + sizes[std::size_t(i) - 1]) / 2 + 10 : 210,
                            0.51f);
            }
        }
        EXPECT_GT(first, 0);
        EXPECT_LT(made, 16);
        // The next round builds another list under the same root, so this one goes with its whole
        // area.
        engine::destroy(list.object().parent());
        made = 0;
    }
}

TEST_F(ChatTest, ComesBackFromBeyondItsEndAndFollowsTheViewsSize) {
    UIChatScrollView& list = make(R"("movement": 1)");
    list.AddObjList(std::vector(20, 60));
    const engine::Vec2 middle = engine::ui::worldToScreen(list.object().parent()->position());
    client.frames();
    engine::ui::touchDown(0, middle.x, middle.y);
    // The finger drags the list 150 down although it already stands at its start, so a gap opens
    // above the first entry. Once let go, the list must close it by itself.
    for (int i = 1; i <= 10; ++i) engine::ui::touchMove(0, middle.x, middle.y - float(i) * 15);
    EXPECT_GT(at(list, 0).first, 20);
    engine::ui::touchUp(0, middle.x, middle.y - 150);
    client.frames(90);
    EXPECT_EQ(at(list, 0), Edges(0, 60));

    list.ToLow();
    // The view shrinks around its centre, so its upper edge comes down by 50. An entry that keeps
    // its distance to that edge therefore reads 50 more here: 30 becomes 80.
    const int first = at(list, 16).first;
    list.SetViewHeight(200);
    EXPECT_EQ(at(list, 16).first, first + 50) << "what stands at the upper edge stays there";
    list.SetViewHeight(300);
    EXPECT_EQ(at(list, 19).second, 300);
    list.cell(19)->object().get<Widget>()->setSize(200, 90);  // a picture has arrived
    // The list doesn't notice the new size by itself. Entry 19 has to be laid out again before the
    // move, so that the end is taken from its height of 90 and the entry stands at 210 to 300.
    list.ForwardComposing(19);
    list.MoveToEnd(false);
    EXPECT_EQ(at(list, 19), Edges(210, 300));
}

TEST_F(ChatTest, EntriesChooseTheirCells) {
    UIChatScrollView& list = make(R"("movement": 1)");
    // Asked for each entry, so one list can mix cells. Spacing stays the same across classes: 40 +
    // 10 + 60 + 10 puts the third at 120.
    list.templateOf = [](const ScrollItem& item) { return *item.as<int>() > 50 ? "OtherTallCell" : "TallCell"; };
    list.AddObjList(std::vector{40, 60, 40});
    EXPECT_EQ(list.cell(0)->className(), "TallCell");
    EXPECT_EQ(list.cell(1)->className(), "OtherTallCell");
    EXPECT_EQ(at(list, 2), Edges(120, 160));
}

// ---- rows of text and pictures

TEST(GroupTextTest, BreaksByTheSizeOfTheLetters) {
    // The room left in the first row, the size of the letters and the width of the later rows. At
    // size 20 a row of 200 takes ten small letters but only nine capitals, as those count as
    // wider.
    struct Case {
        const char* text;
        int first, size, full;
        std::vector<std::string> parts;
    };
    for (const Case& one : std::vector<Case>{
             {"abcdefghijkl", 200, 20, 200, {"abcdefghij", "kl"}},
             {"ABCDEFGHIJKL", 200, 20, 200, {"ABCDEFGHI", "JKL"}},
             {"one\ntwo", 200, 20, 200, {"one", "two"}},
             {"one\n\ntwo", 200, 20, 200, {"one", "", "two"}},
             {"\u6d77\u6d77\u6d77", 10, 20, 60, {"\u6d77", "\u6d77\u6d77"}},  // no room left: a letter all the same
             {"", 200, 20, 200, {}},
         })
        EXPECT_EQ(UIGroup::GetNewUIGroupText(one.text, one.first, one.size, one.full), one.parts) << one.text;
}

TEST_F(ChatTest, RowsShareTheirLowerEdgeAndTheirPieces) {
    Node& node = engine::create("line", engine::ui::root());
    node.resetLocal();
    auto& group = node.add<UIGroup>();
    int clicks = 0;
    group.InsertEnd({SpriteElement{"b", 80, 30, [&] { ++clicks; }}, GifElement{"c", 60, 60}});
    // Put in front of pieces that are already laid out, so they must all be placed anew. In the
    // first row, 30 high, a is 20 high and stands 10 lower to share the lower edge with b. Then c
    // opens a second row at -30, which makes 30 + 60 = 90 in all.
    group.InsertFirst(SpriteElement{"a", 80, 20});
    // Expects a sprite on each child, so it is used only before text comes into the group.
    const auto shown = [&](const char* name) -> Node* {
        for (Node* one : node.children())
            if (one->get<engine::ui::Sprite>()->spriteName() == name) return one;
        return nullptr;
    };
    EXPECT_EQ(shown("a")->localPosition(), engine::Vec3(0, -10, 0));
    EXPECT_EQ(shown("b")->localPosition(), engine::Vec3(80, 0, 0));
    EXPECT_EQ(shown("c")->localPosition(), engine::Vec3(0, -30, 0)) << "no room: a new row";
    EXPECT_EQ(std::pair(group.width(), group.height()), std::pair(160, 90));
    client.frames();
    EXPECT_TRUE(engine::ui::tap(shown("b")));
    EXPECT_EQ(clicks, 1);

    // The text needs more than two rows: the second is cut and ends in dots, and the sprite behind
    // it is left out.
    group.mMaxRow = 2;
    group.SetText({LabelElement{"ABCDEFGHIJKLMNOPQRSTUVWXYZABCDEFGHIJKLMNOPQRSTUVWXYZ"}, SpriteElement{"a", 10, 10}});
    ASSERT_EQ(node.childCount(), 2) << "two rows of text, and nothing behind them";
    EXPECT_TRUE(node.child(1)->get<Label>()->text().ends_with("...")) << node.child(1)->get<Label>()->text();
    // Pieces are kept for reuse: the three pictures have gone back, while the labels are in use.
    // Next both labels go back and one picture is taken, 3 + 2 - 1 = 4.
    EXPECT_EQ(GroupContainer::count(), 3);
    group.SetText({SpriteElement{"a", 10, 10}});
    EXPECT_EQ(GroupContainer::count(), 4) << "it took one back";
    client.frames();
    // A piece that is used again must not bring along the click handler of its former element.
    EXPECT_FALSE(engine::ui::tap(node.child(0))) << "the old handler is gone";
    group.ClearData();
    EXPECT_EQ(node.childCount(), 0);
}

}  // namespace
}  // namespace game
