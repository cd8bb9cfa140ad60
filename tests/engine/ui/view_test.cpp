#include "engine/ui/finger.h"
#include "tests/engine/ui/interface.h"

namespace engine::ui {

namespace {

struct TestTab : View {
    VIEW(TestTab)
    UI(Label, mLabName)
    UI_ON(OnClickBtn)
};
void TestTab::OnClickBtn() {}

struct TestList : Component {  // what a list view of the game declares
    COMPONENT(TestList)
    REF(View, TargetCell)
    VALUE(float, CellHeight, 10)
};

struct TestCell : View {
    VIEW(TestCell)
    UI(Label, mLabName)
    UI(Sprite, mSprIcon)
    UI_VALUE(int, slot, 3)
    UI_ON(ClickUI)
    int clicks = 0;
};
void TestCell::ClickUI() { ++clicks; }

struct TestMailWindow : View {
    VIEW(TestMailWindow)
    UI(TestList, mScrollMail, cell<TestCell>())
    UI(Node, mTrRight)
    UI(Input, mInputName)
    UI(Toggle, mToggleSound)
    UI(Bar, mBarSpace)
    UI(Picture, mTexHero)
    UI(Grid, mGridItems)
    UI(ScrollView, mScrollHelp)
    UI_LIST(TestTab, mBtns, {2, "inbox sent"})
    UI_LIST(Label, mNone, {0})
    UI_ON(OnClickCloseWindow)
    UI_ON(OnClickPage, Node&)
    UI_EVENT(press, OnPressTip, Node&, bool)
    UI_EVENT(clipEnd, OnAnimeFinish)
    void onCreated() override { parentAtStart = object().parent(); }

    std::string told;
    const Node* parentAtStart = nullptr;
};
void TestMailWindow::OnClickCloseWindow() { told += "close "; }
void TestMailWindow::OnClickPage(Node& node) { told += node.name() + " "; }
void TestMailWindow::OnPressTip(Node&, bool on) { told += on ? "tip " : "untip "; }
void TestMailWindow::OnAnimeFinish() { told += "end "; }

const char* const authored =
    R"({"view": "TestMailWindow", "without": ["mTexHero", "mGridItems", "mScrollHelp", "OnAnimeFinish"],
 "panel": {"depth": 2}, "nodes": [
  {"name": "list", "bind": "mScrollMail", "panel": {"size": [560, 600], "clip": "soft"}, "cell": "TestCell", "cellSize": [540, 96]},
  {"name": "inbox", "bind": "mBtns", "at": [0, 200], "sprite": "tab1", "touch": [140, 56], "param": 7, "on": {"click": "OnClickPage"},
   "nodes": [{"bind": "mLabName", "text": "Inbox"}]},
  {"name": "right", "bind": "mTrRight", "anchor": "right", "on": {"press": "OnPressTip"}, "touch": [40, 40]},
  {"bind": "mInputName", "size": [100, 30]}, {"bind": "mToggleSound"}, {"bind": "mBarSpace"},
  {"bind": "mOld"},
  {"name": "close", "at": [200, 200], "sprite": "x", "touch": [64, 64], "on": {"click": "OnClickCloseWindow", "release": "OnGone"}}]})";

}  // namespace

struct Views : Interface {
    ~Views() override { setLayoutSource(nullptr); }
};

TEST_F(Views, EveryMemberHasItsPlaceInAPlainLayout) {
    EXPECT_EQ(checkView("TestMailWindow"), std::vector<std::string>{});
    EXPECT_EQ(checkView("TestCell"), std::vector<std::string>{});
    Node* const node = openView("TestMailWindow", &root);
    auto& window = *node->get<TestMailWindow>();
    EXPECT_EQ(node->path(), "UIRoot(Clone)/TestMailWindow(Clone)");
    EXPECT_EQ(window.parentAtStart, nullptr);  // the copy call runs it, before there is a parent
    EXPECT_EQ(window.mBtns.size(), 2u);
    EXPECT_EQ(window.mBtns[1]->object().name(), "sent");
    EXPECT_EQ(window.mScrollMail->CellHeight, 98);
    EXPECT_TRUE(dynamic_cast<TestCell*>(window.mScrollMail->TargetCell.get()));
    frames(5);
    EXPECT_EQ(window.told, "end ");
    // All of it can be reached by a finger.
    for (const char* name : {"close", "buttons/OnClickPage", "buttons/OnPressTip", "tabs/inbox"})
        EXPECT_TRUE(tap(node->path() + "/" + name)) << name;
    EXPECT_EQ(window.told, "end close OnClickPage tip untip ");
}

TEST_F(Views, TheCheckerNamesWhatDoesNotFit) {
    setLayoutSource([](std::string_view view) {
        return view == "TestMailWindow" ? std::optional<std::string>(authored) : std::nullopt;
    });
    std::string all;
    for (const std::string& problem : checkView("TestMailWindow")) all += problem + "\n";
    EXPECT_EQ(all,
              "TestMailWindow/mOld: no view has a member mOld\n"
              "TestMailWindow/close: no view has a handler OnGone\n"
              "TestMailWindow: TestMailWindow::mBtns needs 2 nodes, not 1\n"
              "TestMailWindow/inbox: TestTab has a handler that nothing calls: OnClickBtn\n");

    const LogCapture log;
    auto& window = *openView("TestMailWindow", &root)->get<TestMailWindow>();
    EXPECT_EQ(window.mBtns[0]->mLabName->text(), "Inbox");
    EXPECT_EQ(TouchListener::of(window.mBtns[0]->object()).param<int>(), 7);
    EXPECT_EQ(window.mTrRight->localPosition(), Vec3(640, 0, 0));
    EXPECT_TRUE(tap("UIRoot(Clone)/TestMailWindow(Clone)/inbox"));
    EXPECT_EQ(window.told, "inbox ");
}

TEST_F(Views, ADamagedLayoutGivesWayToThePlainOne) {
    setLayoutSource(
        [](std::string_view) { return std::optional<std::string>("{\"view\": \"TestCell\", \"nodes\": [{]}"); });
    const LogCapture log;
    EXPECT_TRUE(openView("TestCell", &root)->get<TestCell>()->mLabName);
    EXPECT_EQ(log.count("layout of TestCell is damaged"), 1);
    EXPECT_EQ(openView("NoSuchView", &root), nullptr);
}

TEST_F(Views, ACopyOfALivingCellIsItsOwn) {
    Node& first = *openView("TestCell", &root);
    auto& cell = *first.get<TestCell>();
    cell.slot = 8;
    int others = 0;
    TouchListener::of(first).doubleClick = [&](Node&) { ++others; };
    TouchListener::of(first).setParam(5);

    Node& second = copy(first, &root);
    first.setLocalPosition({0, 300, 0});
    auto& copied = *second.get<TestCell>();
    EXPECT_EQ(copied.slot, 8);
    EXPECT_EQ(&copied.mLabName->object(),
              second.find(copied.mLabName->object().path().substr(second.path().size() + 1)));
    EXPECT_NE(copied.mLabName, cell.mLabName);
    EXPECT_EQ(TouchListener::of(second).param<int>(), 5);
    click({0, 0});
    click({0, 0});
    EXPECT_EQ(copied.clicks, 2);
    EXPECT_EQ(cell.clicks + others, 0);
}

}  // namespace engine::ui
