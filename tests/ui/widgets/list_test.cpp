// The list view: which cells show what, where, and how it follows a finger.
#include <gtest/gtest.h>

#include <set>

#include "engine/render/renderer.h"
#include "engine/ui/finger.h"
#include "engine/ui/input.h"
#include "tests/support/client.h"
#include "ui/ui_manager.h"
#include "ui/widgets/center_on_child.h"
#include "ui/widgets/scroll_arrow.h"

namespace game {
namespace {

using engine::ui::Panel;

int drawn = 0, clicked = -1;

struct NumberCell : ScrollCell<int> {
    VIEW(NumberCell)
    UI(Label, mLabNumber)
    UI_ON(ClickUI)
    void OnShow(const int& number) override {
        mLabNumber->setText(number);
        ++drawn;
    }
};
void NumberCell::ClickUI() { clicked = Data(); }

struct NumberWindow : MyWindow {
    VIEW(NumberWindow)
    UI(BetterScrollView, mScroll, ui::cell<NumberCell>())
    void OnOpenWindow() override { mScroll->ShowList(numbers); }
    static inline std::vector<int> numbers;
};

std::vector<int> numbers(int to) {
    std::vector<int> all;
    for (int i = 0; i < to; ++i) all.push_back(i * 10);
    return all;
}

struct ListTest : testing::Test {
    ListTest() {
        engine::renderer().resize(1920, 1080);
        UIManager::Instance();
        drawn = 0;
        clicked = -1;
    }
    Client client;

    // A list of 500 x 500 without soft edges, with cells of 100 x 60. Starts to make its cells on the next frame.
    BetterScrollView& make(const std::string& values) {
        engine::Object* made = engine::ui::buildLayout(
            R"({"name": "area", "touch": [500, 500], "forward": true, "nodes": [{"name": "list", "cell": "NumberCell",
                "cellSize": [100, 60], "panel": {"clip": "mask", "size": [500, 500], "depth": 50},
                "BetterScrollView": {)" +
                values + "}}]}",
            "list");
        engine::Object& area = engine::copy(*made, engine::ui::root());
        area.resetLocal();
        return *area.getInChildren<BetterScrollView>();
    }
    // Every entry in view has its cell, at its place, and no cell shows anything else.
    static void check(BetterScrollView& list, int columns, bool columnsFirst = false, int rows = 1) {
        const engine::Vec4 view = list.panel()->clipRegion();
        std::set<int> shown;
        for (const auto& cell : list.cells()) {
            if (cell->CurIndex() < 0) {
                EXPECT_EQ(cell->object().localPosition(), engine::Vec3(10000));
                EXPECT_FALSE(cell->Data());
                continue;
            }
            const int i = cell->CurIndex(), column = columnsFirst ? i / rows : i % columns,
                      row = columnsFirst ? i % rows : i / columns;
            EXPECT_TRUE(shown.insert(i).second) << i << " twice";
            EXPECT_EQ(cell->object().localPosition(), engine::Vec3(column * 100, row * -60, 0)) << i;
            EXPECT_EQ(*cell->Data().as<int>(), i * 10);
        }
        for (int i = 0; i < int(list.items().size()); ++i) {
            const int column = columnsFirst ? i / rows : i % columns, row = columnsFirst ? i % rows : i / columns;
            const bool inView =
                std::abs(float(column) * 100 - view.x) < 299 && std::abs(float(row) * -60 - view.y) < 279;
            EXPECT_TRUE(!inView || shown.contains(i)) << i << " is in view, but has no cell";
        }
    }
    static std::string texts(BetterScrollView& list) {
        std::string all;
        for (const auto& cell : list.cells())
            if (cell->CurIndex() >= 0) all += dynamic_cast<NumberCell&>(*cell).mLabNumber->text() + " ";
        return all;
    }
};

TEST_F(ListTest, AWindowShowsTapsAndScrollsItsListWithoutALayout) {
    NumberWindow::numbers = numbers(10000);
    auto* window = UIManager::Instance()->OpenWindow<NumberWindow>();
    client.frames(4);
    BetterScrollView& list = *window->mScroll;
    ASSERT_TRUE(list.ready());
    EXPECT_LT(list.cells().size(), 12u);
    ASSERT_TRUE(engine::ui::tap(list.GetTransByIndex(2)));
    EXPECT_EQ(clicked, 20);

    clicked = -1;
    ASSERT_TRUE(engine::ui::drag(list.GetTransByIndex(3), {0, 250}));
    EXPECT_EQ(clicked, -1) << "a drag is no click";
    const float dragged = list.object().localPosition().y - list.BeginPosition.y;
    EXPECT_GT(dragged, 200);
    client.frames(60);
    EXPECT_GT(list.object().localPosition().y - list.BeginPosition.y, dragged + 50) << "it goes on when let go";
    EXPECT_EQ(list.currentMomentum(), engine::Vec3(0));
    // Between the cells, too: the area behind the list passes the wheel on.
    const float before = list.object().localPosition().y;
    const engine::Vec2 at = engine::ui::worldToScreen(list.object().parent()->position());
    engine::ui::wheel(at.x, at.y, -1);
    client.frames(30);
    EXPECT_GT(list.object().localPosition().y, before + 20);
}

TEST_F(ListTest, EveryEntryInViewHasItsCell) {
    struct Case {
        const char* values;
        int entries, cells, columns;
        engine::Vec3 scroll;
        int rows = 0;  // of a list that fills columns first
    };
    for (const Case& one : std::vector<Case>{
             {R"("movement": 1)", 100, 10, 1, {0, 333, 0}},
             {R"("movement": 1, "MaxPerNum": 3)", 100, 30, 3, {0, 333, 0}},
             {R"("movement": 1, "MaxPerNum": 3)", 2, 30, 2, {0, 0, 0}},
             {R"("movement": 1, "MaxPerNum": 3)", 0, 30, 1, {0, 0, 0}},
             {R"("movement": 1, "MaxPerNum": 12)", 300, 100, 12, {0, 0, 0}},
             {R"("movement": 0, "MaxPerNum": 4)", 90, 24, 0, {-777, 0, 0}, 4},
             {R"("movement": 2, "MaxPerNum": 20)", 400, 60, 20, {-777, 333, 0}},  // wider and higher than the view
             {R"("movement": 2)", 60, 60, 5, {0, 130, 0}},
         }) {
        SCOPED_TRACE(std::string(one.values) + " " + std::to_string(one.entries));
        BetterScrollView& list = make(one.values);
        list.ShowList(numbers(one.entries));  // the cells don't exist yet
        client.frames(8);
        EXPECT_EQ(int(list.cells().size()), one.cells);
        if (one.cells < 100) check(list, one.columns, one.rows > 0, one.rows);
        const int before = drawn;
        list.MoveRelative(one.scroll);
        client.frames();
        if (one.cells < 100) check(list, one.columns, one.rows > 0, one.rows);
        EXPECT_LE(drawn - before, one.cells);
        engine::destroy(list.object().parent());
    }
}

TEST_F(ListTest, CellsAreDrawnWhenTheirIndexChangesOrWhenForced) {
    BetterScrollView& list = make(R"("movement": 1)");
    int wired = 0;
    list.WireCells<NumberCell>([&](NumberCell&) { ++wired; });
    list.ShowList(numbers(50));
    list.MoveTo(200);  // kept until there are cells
    client.frames(3);
    EXPECT_EQ(wired, 10);
    EXPECT_EQ(list.object().localPosition().y - list.BeginPosition.y, 20 * 60);

    list.ResetPosition();
    client.frames();
    drawn = 0;
    list.MoveRelative({0, 60, 0});
    client.frames();
    EXPECT_EQ(drawn, 1) << "one line came into view";
    list.RefreshCurrent();
    EXPECT_EQ(drawn, 1);
    list.RefreshCurrent(true);
    EXPECT_EQ(drawn, 11);

    list.ShowList(std::vector{7, 8}, false);
    client.frames();
    EXPECT_EQ(texts(list), "7 8 ") << "it can't stay beyond its new end";
    list.AddItem(9);
    EXPECT_EQ(texts(list), "7 8 9 ");
    list.ClearData();
    client.frames();
    check(list, 1);

    list.ReSetCells();
    list.AddItem(5);
    client.frames(3);
    EXPECT_EQ(texts(list), "5 ");
}

TEST_F(ListTest, GoesToEntriesAndEnds) {
    BetterScrollView& list = make(R"("movement": 1)");
    list.ShowList(numbers(20));
    client.frames(3);
    const auto at = [&] { return list.object().localPosition().y - list.BeginPosition.y; };
    list.MoveTo(190);
    EXPECT_EQ(at(), 20 * 60 - 500) << "to the end, never past it";
    EXPECT_TRUE(list.IsEnd());
    list.MoveTo(30);
    EXPECT_EQ(at(), 180);
    EXPECT_FALSE(list.IsEnd());
    client.frames();
    EXPECT_EQ(list.GetTransByIndex(1)->get<NumberCell>()->CurIndex(), 4) << "the second one in view";
    EXPECT_EQ(list.MoveToPosition(50).y, 120);
    list.MoveTo(31);
    EXPECT_EQ(at(), 0) << "not among the data";
    list.ShowList(numbers(3));
    list.ToEnd();
    EXPECT_EQ(at(), 180 - 500) << "its last row lies at the lower edge";
}

TEST_F(ListTest, EntriesMayHaveTheirOwnLengths) {
    BetterScrollView& list = make(R"("movement": 1)");
    list.SetLength<int>([](const int& number) { return number % 20 ? 100.0f : 60.0f; });
    list.ShowList(numbers(40));
    client.frames(3);
    EXPECT_EQ(list.cells().size(), 11u);
    EXPECT_EQ(list.bounds().size().y, 20 * 160);
    list.MoveTo(110);
    EXPECT_EQ(list.object().localPosition().y - list.BeginPosition.y, 5 * 160 + 60);
    client.frames();
    int inView = 0;
    for (const auto& cell : list.cells())
        if (const int i = cell->CurIndex(); i >= 0) {
            EXPECT_EQ(cell->object().localPosition().y, float(i / 2 * -160 - i % 2 * 60)) << i;
            inView += i >= 11 && i < 18;
        }
    EXPECT_EQ(inView, 7);
    list.ToEnd();
    EXPECT_TRUE(list.IsEnd());
}

TEST_F(ListTest, ReturnsFromBeyondItsEdges) {
    for (const auto& [effect, beyond] : {std::pair("2", true), {"1", false}}) {
        BetterScrollView& list = make(std::string(R"("movement": 1, "dragEffect": )") + effect);
        list.ShowList(numbers(20));
        client.frames(3);
        const engine::Vec2 middle = engine::ui::worldToScreen(list.object().parent()->position());
        const auto at = [&] { return list.object().localPosition().y - list.BeginPosition.y; };
        engine::ui::touchDown(0, middle.x, middle.y);
        for (int i = 1; i <= 20; ++i) engine::ui::touchMove(0, middle.x, middle.y - float(i) * 15);
        EXPECT_EQ(at() < -20, beyond) << at();
        EXPECT_GT(at(), -150) << "heavier than the finger";
        engine::ui::touchUp(0, middle.x, middle.y - 300);
        client.frames(90);
        EXPECT_NEAR(at(), 0, 1.01f);
        engine::destroy(list.object().parent());
    }
}

TEST_F(ListTest, MarksShowWhereMoreLiesAndBarsFollow) {
    BetterScrollView& list = make(R"("movement": 1)");
    auto& marks = list.object().add<UIScrollArrow>();
    marks.up = &engine::create("up", list.object().parent());
    marks.down = &engine::create("down", list.object().parent());
    auto& bar = engine::create("bar", list.object().parent()).add<engine::ui::ScrollBar>();
    list.verticalScrollBar = &bar;
    const auto shown = [&] { return std::pair(marks.up->active(), marks.down->active()); };
    list.ShowList(numbers(20));
    client.frames(3);
    EXPECT_EQ(shown(), std::pair(false, true));
    EXPECT_EQ(bar.value(), 0);
    EXPECT_NEAR(bar.barSize(), 500.0f / 1200, 0.01f);
    bar.setValue(1);
    EXPECT_TRUE(list.IsEnd());
    client.frames();
    EXPECT_EQ(shown(), std::pair(true, false));
    list.ShowList(numbers(2));
    client.frames();
    EXPECT_EQ(shown(), std::pair(false, false));
}

TEST_F(ListTest, ComesToRestWithAChildInTheMiddle) {
    BetterScrollView& list = make(R"("movement": 0)");
    list.ShowList(numbers(30));
    client.frames(3);
    auto& center = list.object().add<UICenterBetterOnChild>();
    list.MoveRelative({-640, 0, 0});
    client.frames();
    center.Recenter();
    client.frames(90);
    ASSERT_TRUE(center.centeredObject());
    EXPECT_NEAR(center.centeredObject()->position().x, list.object().parent()->position().x, 0.001f);
    EXPECT_EQ(center.centeredObject()->get<NumberCell>()->Data(), 80);  // 640 on from the third cell, in the middle
}

}  // namespace
}  // namespace game
