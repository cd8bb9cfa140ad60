// Opening, stacking, restoring and recycling of windows.
#include <gtest/gtest.h>

#include "core/generator_type.h"
#include "core/session.h"
#include "engine/base/clock.h"
#include "engine/scene/visuals.h"
#include "engine/scene/world.h"
#include "tests/support/client.h"
#include "tests/support/closed_doors.h"
#include "ui/my_page.h"
#include "ui/ui_manager.h"

namespace game {

enum class TestPageType { First, Second };
template <> inline constexpr std::array<const char*, 2> pageNames<TestPageType>{"WndTestA", "WndTestB"};

namespace {

std::string story;  // what the windows were told

struct StoryWindow : MyWindow {
    VIEW(StoryWindow)
    struct Param {
        int number = 0;
    };
    Param param;
    void OnSetWndParamList(const WndParam& given) override { param = given.as<Param>(); }
    WndParam OnGetWndParamList() const override { return param; }
    void OnOperateRelatedWindow() override { story += "related "; }
    void OnOpenWindow() override { story += "open "; }
    void OnCloseWindow() override { story += "close "; }
    void OnRegisterEvent() override { story += "register "; }
    void OnUnRegisterEvent() override { story += "unregister "; }
    void TellSoon() {
        timers_.StartFramer(0, TimeMode::Once, [] { story += "timer "; });
    }
};
struct LowWindow : MyWindow {
    VIEW(LowWindow)
};
struct FullWindow : MyWindow {
    VIEW(FullWindow)
    void OnInitWindow() override { SetUIFlag(UIFlagType::FullScreen); }
};
struct TipWindow : MyWindow {
    VIEW(TipWindow)
    void OnInitWindow() override { SetUIFlags(UIFlagType::Independent, UIFlagType::LockDepth); }
};
struct OwnerWindow : MyWindow {
    VIEW(OwnerWindow)
    void OnOperateRelatedWindow() override { UIManager::Instance()->OpenRelatedWindow<StoryWindow>(this); }
};
struct PanelOfChoice : engine::ui::View, Keeper {
    VIEW(PanelOfChoice)
    Kept<int> count{this, 1};
};
struct WndTestAPage : MyPage {
    VIEW(WndTestAPage)
    UI(PanelOfChoice, mPanel)
    KeptEntry<> chosen{this};
    void OnOpenPage() override { story += IsRecovery() ? "page again " : "page anew "; }
};
struct WndTestBPage : MyPage {
    VIEW(WndTestBPage)
};
struct TabWindow : MyPageWindow<TestPageType> {
    VIEW(TabWindow)
    Kept<std::string> typed{this, "name"};
    void Turn(TestPageType page) {
        mNowPage = int(page);
        RefreshPage();
    }
};

class WindowTest : public testing::Test {
protected:
    void SetUp() override {
        story.clear();
        UIManager::Instance()->ClearOpStack();
    }
    UIManager& ui() { return *UIManager::Instance(); }
    Client client;
};

TEST_F(WindowTest, HooksComeOnTheNextFrameAtFirstAndWithinTheCallLater) {
    StoryWindow* window = ui().OpenWindowByParam<StoryWindow>({7});
    ASSERT_TRUE(window);
    EXPECT_EQ(story, "register ");
    EXPECT_EQ(window->depth(), 3);
    client.frames();
    EXPECT_EQ(story, "register related open ");
    EXPECT_EQ(window->param.number, 7);

    story.clear();
    ui().CloseWindow(window);
    EXPECT_EQ(ui().OpenWindow<StoryWindow>(), window);
    EXPECT_EQ(story, "unregister close register related open ");
    EXPECT_EQ(window->param.number, 7) << "no new parameters: the old ones stay";

    // Closed before it was ever seen: its open hooks never run, and the next open is a first one again.
    ui().DistoryWindow<StoryWindow>();
    client.frames();
    story.clear();
    ui().OpenWindow<StoryWindow>();
    ui().CloseWindow<StoryWindow>();
    client.frames();
    window = ui().OpenWindow<StoryWindow>();
    client.frames();
    EXPECT_EQ(story, "register unregister close register related open ");
    EXPECT_TRUE(window->IsFirstOpen());
}

TEST_F(WindowTest, TimersEndWithTheirWindow) {
    for (const bool destroyed : {false, true}) {
        ui().OpenWindow<StoryWindow>()->TellSoon();
        story.clear();
        if (destroyed) ui().DistoryWindow<StoryWindow>();
        TimerManager::Tick();  // still in the same frame
        EXPECT_EQ(story, destroyed ? "" : "timer ");
    }
}

TEST_F(WindowTest, SideWindowsStayUnderWhatWasOpenedAfterTheirOwner) {
    const auto order = [this] {
        std::vector<MyWindow*> windows = ui().OpenWindows();
        std::ranges::sort(windows, {}, &MyWindow::depth);
        std::string names;
        for (const MyWindow* window : windows) names += window->wndName() + " ";
        return names;
    };
    for (const char* opening : {"first", "second"}) {
        ui().OpenWindow<OwnerWindow>();
        ui().OpenWindow<TabWindow>();
        ui().OpenWindow<LowWindow>();
        client.frames();
        EXPECT_EQ(order(), "OwnerWindow StoryWindow TabWindow LowWindow ") << "at its " << opening << " opening";
        ui().CloseAllWnd();
    }
}

TEST_F(WindowTest, FullScreenWindowsCloseWhatLiesUnderThem) {
    engine::Camera& city = engine::create("city").add<engine::Camera>();
    ClosedDoors doors;
    doors.cityCamera = &city;
    ui().OpenWindow<LowWindow>();
    ui().OpenWindow<TipWindow>();
    FullWindow* full = ui().OpenWindow<FullWindow>();
    StoryWindow* owned = ui().OpenRelatedWindow<StoryWindow>(full);
    EXPECT_TRUE(ui().IsOpen<LowWindow>()) << "until the new window was drawn";
    client.frames();
    client.frames();
    EXPECT_FALSE(ui().IsOpen<LowWindow>());
    EXPECT_TRUE(ui().IsOpen<TipWindow>());
    EXPECT_TRUE(owned->HasOpen());
    EXPECT_FALSE(city.enabled());

    ui().CloseWindow(full);
    EXPECT_FALSE(owned->HasOpen()) << "closes with its last owner";
    EXPECT_TRUE(city.enabled());
    ui().OpenWindow<FullWindow>();
    ui().CloseWindow<FullWindow>();
    client.frames(3);
    EXPECT_TRUE(city.enabled()) << "closed before anybody saw it";
}

TEST_F(WindowTest, DestroyingAllWindowsEmptiesTheStack) {
    ui().OpenWindow<LowWindow>();
    client.frames();
    ASSERT_NE(ui().RecordCurrentNode("before"), "");
    ui().DestoryWnds();
    client.frames();
    ui().RecoveryNode("before");
    client.frames(2);
    EXPECT_FALSE(ui().IsOpen<LowWindow>());
}

TEST_F(WindowTest, WhatStoodBesideAWindowThatIsGoneIsNoWayBack) {
    ui().OpenWindow<LowWindow>();
    client.frames();
    ui().RecordCurrentNode("pool");
    ui().CloseWindow<LowWindow>();
    ui().OpenRelatedWindow<StoryWindow>(ui().OpenWindow<TipWindow>());
    client.frames();
    ui().RecordCurrentNode("hero");
    ui().DestoryWndByFlagType(UIFlagType::LoadingWnd, false);  // a new scene

    ui().RecoveryCurrentNode();
    client.frames();
    EXPECT_TRUE(ui().IsOpen<LowWindow>());
    EXPECT_FALSE(ui().IsOpen<StoryWindow>());
}

TEST_F(WindowTest, TheStackRestoresWhatWasOpen) {
    int nothing = 0;
    ui().actionRecoveryEvent.listen([&] { ++nothing; });
    ui().RecoveryCurrentNode();
    EXPECT_EQ(nothing, 1);

    ui().OpenWindowByParam<StoryWindow>({5});
    client.frames();
    EXPECT_EQ(ui().RecordCurrentNode("townUI"), "townUI");
    EXPECT_EQ(ui().RecordCurrentNode("townUI"), "") << "recorded already";
    ui().DestoryWndByFlagType(UIFlagType::LoadingWnd, false);
    EXPECT_FALSE(ui().FindWindow<StoryWindow>());
    ui().OpenWindow<LowWindow>();
    ui().OpenWindow<TipWindow>();

    story.clear();
    ui().RecoveryNode("townUI");
    client.frames();
    ASSERT_TRUE(ui().IsOpen<StoryWindow>());
    EXPECT_EQ(ui().FindWindow<StoryWindow>()->param.number, 5);
    EXPECT_EQ(story, "register open ") << "a restore leaves related windows alone";
    EXPECT_FALSE(ui().IsOpen<LowWindow>());
    EXPECT_TRUE(ui().IsOpen<TipWindow>());
}

TEST_F(WindowTest, TabsOpenOnTheirParameterAndKeepTheirPages) {
    TabWindow* window = ui().OpenWindowByParam<TabWindow>(TestPageType::Second);
    client.frames();
    MyPage* second = window->GetCurPage();
    ASSERT_TRUE(dynamic_cast<WndTestBPage*>(second));
    EXPECT_TRUE(second->IsOpen);
    ui().OpenWindowByParam<TabWindow>(TestPageType::First);
    EXPECT_TRUE(dynamic_cast<WndTestAPage*>(window->GetCurPage()));
    EXPECT_GT(second->object().localPosition().y, 1000) << "out of view, but kept";
}

TEST_F(WindowTest, AChoiceLastsUntilThePlayerOpensTheWindowOrThePageAnew) {
    const auto tabs = [this] { return ui().FindWindow<TabWindow>(); };
    const auto page = [&] { return dynamic_cast<WndTestAPage*>(tabs()->GetCurPage()); };
    const auto choose = [&] {
        story.clear();
        tabs()->typed = "Orla";
        page()->chosen = 5;
        page()->mPanel->count = 3;
    };
    const auto seen = [&] {
        client.frames(3);
        return engine::join(*tabs()->typed, ' ', page()->chosen.id(), " x", *page()->mPanel->count, ": ", story);
    };
    const auto lookAside = [&](auto meanwhile) {
        ui().OpenWindow<FullWindow>(true);
        client.frames(3);
        EXPECT_FALSE(ui().IsOpen<TabWindow>());
        meanwhile();
        ui().CloseWindow<FullWindow>(true);
    };
    const struct {
        const char* what;
        std::function<void()> happens;
        std::string left;
    } cases[] = {
        {"a window covers it", [&] { lookAside([] {}); }, "Orla 5 x3: page again "},
        {"it is destroyed meanwhile", [&] { lookAside([&] { ui().DistoryWindow<TabWindow>(); }); },
         "Orla 5 x3: page again "},
        {"it is opened elsewhere meanwhile",
         [&] {
             lookAside([&] {
                 ui().OpenWindow<TabWindow>(true);
                 client.frames(3);
                 tabs()->typed = "other";
                 ui().CloseWindow<TabWindow>(true);
                 client.frames(3);
                 story.clear();
             });
         },
         "Orla 5 x3: page again "},
        {"the connection was lost", [] { EventGenerator::FireEvent(GeneratorType::ReConnectEnd); },
         "Orla 5 x3: page again "},
        {"the page is drawn anew", [&] { tabs()->RefreshPage(); }, "Orla 5 x3: page again "},
        {"he looks at another tab",
         [&] {
             tabs()->Turn(TestPageType::Second);
             tabs()->Turn(TestPageType::First);
         },
         "Orla 0 x1: page anew "},
        {"he opens it again",
         [&] {
             ui().CloseWindow<TabWindow>();
             ui().OpenWindow<TabWindow>();
         },
         "name 0 x1: page anew "},
        {"he opens it from itself", [&] { ui().OpenWindow<TabWindow>(); }, "name 0 x1: page anew "},
    };
    ui().OpenWindow<TabWindow>();
    client.frames();
    for (const auto& one : cases) {
        choose();
        one.happens();
        EXPECT_EQ(seen(), one.left) << one.what;
    }
}

TEST_F(WindowTest, ANewListKeepsTheChosenEntryOrHasNone) {
    struct Team {
        int id;
    };
    Keeper page;
    KeptEntry<> chosen{&page};
    const auto in = [&](std::vector<Team> teams) {
        const Team* team = chosen.In(teams, &Team::id);
        return team ? team->id : 0;
    };
    EXPECT_EQ(in({}), 0);
    EXPECT_EQ(in({{7}, {8}}), 7) << "the first, since he has chosen none";
    EXPECT_EQ(in({{8}, {7}}), 7);
    EXPECT_EQ(in({{8}, {9}}), 0) << "his is gone";
    EXPECT_EQ(in({{8}, {7}}), 7);
    chosen.Drop();
    EXPECT_EQ(in({{8}, {7}}), 0);
}

}  // namespace
}  // namespace game
