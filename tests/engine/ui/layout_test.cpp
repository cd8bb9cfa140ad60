// Layouts that begin with another one, and the clips in layouts.
#include "engine/scene/clips.h"
#include "engine/ui/finger.h"
#include "tests/engine/ui/interface.h"

namespace engine::ui {
namespace {

// The layouts refer to these fields and handlers by name, in bind and on.
struct TestHeirPage : View {
    VIEW(TestHeirPage)
    UI(Label, labTitle)
    UI(Label, labTime)
    UI(Label, labPrice)
    UI(Label, labFloor)
    UI_VALUE(int, slot, 0)
    UI_ON(OnClickBuy)
    UI_ON(OnClickMore)
    int bought = 0;
};
void TestHeirPage::OnClickBuy() { ++bought; }
void TestHeirPage::OnClickMore() {}

struct TestBanner : View {
    VIEW(TestBanner)
    UI(ClipPlayer, clips)
    UI_EVENT(ShowStars, ShowStars, float)
    UI_EVENT(clipEnd, OnEnd, const std::string&)
    std::string told;
};
void TestBanner::ShowStars(float count) { told += join(int(count), " stars;"); }
void TestBanner::OnEnd(const std::string& clip) { told += clip + " ends;"; }

struct Layouts : Interface {
    // With std::less<>, find() takes a string_view without making a string of it.
    std::map<std::string, std::string, std::less<>> files;
    Layouts() {
        // Looks into files at each call, so a test can add a layout between two checks.
        setLayoutSource([this](std::string_view name) {
            const auto found = files.find(name);
            return found == files.end() ? std::nullopt : std::optional(found->second);
        });
    }
    // The source holds a pointer to this fixture and must not outlast it.
    ~Layouts() override { setLayoutSource(nullptr); }
};

TEST_F(Layouts, AnHeirRenamesDropsChangesAndAdds) {
    files["Base"] = R"({"view": "Base", "Base": {"slot": 4}, "nodes": [
        {"bind": "labName", "text": "", "font": 30}, {"bind": "labTime", "text": ""},
        {"name": "right", "nodes": [{"name": "buy", "touch": [90, 90], "on": {"click": "OnBuy"}}]},
        {"name": "more", "touch": [9, 9], "on": {"click": "OnClickMore"}, "nodes": [{"bind": "labPrice", "text": ""}]}]})";
    // rename works on handlers as well as on bound nodes, and without takes away a node by the
    // name it is bound to.
    files["Between"] =
        R"({"view": "Between", "like": "Base", "rename": {"OnBuy": "OnClickBuy"}, "without": ["labTime"]})";
    // Renaming comes before changing, as change already says labTitle. without also finds a node
    // by its handler: here it takes more away, and labPrice inside it. into puts the new node into
    // right, which comes from Base.
    files["TestHeirPage"] = R"({"view": "TestHeirPage", "like": "Between", "rename": {"labName": "labTitle"},
        "without": ["OnClickMore"], "change": {"labTitle": {"font": 12}},
        "nodes": [{"into": "right", "bind": "labFloor", "text": ""}]})";
    EXPECT_EQ(checkView("TestHeirPage"), std::vector<std::string>{});

    auto& page = *openView("TestHeirPage", &root)->get<TestHeirPage>();
    // Base gives this value under its own name, and it comes down through both heirs.
    EXPECT_EQ(page.slot, 4);
    EXPECT_EQ(page.labTitle->fontSize(), 12);
    // A label whose node was dropped stays empty, and checkView doesn't count that as a problem.
    EXPECT_FALSE(page.labTime || page.labPrice || page.object().find("more"));
    EXPECT_EQ(page.labFloor->object().parent()->name(), "right");
    // No place is given for buy or right, so buy lies in the middle, where this hits it.
    click({0, 0});
    EXPECT_EQ(page.bought, 1);
}

TEST_F(Layouts, ARingOrAMissingBaseIsAProblem) {
    files["TestHeirPage"] = R"({"view": "TestHeirPage", "like": "Ring"})";
    EXPECT_EQ(checkView("TestHeirPage").at(0), "can't be like Ring");
    // Now each is like the other: following them has to end in the same message and not go round
    // for ever.
    files["Ring"] = R"({"like": "TestHeirPage"})";
    EXPECT_EQ(checkView("TestHeirPage").at(0), "can't be like Ring");
}

TEST_F(Layouts, NamedClipsMoveNodesAndCallHandlers) {
    files["TestBanner"] =
        R"({"view": "TestBanner", "bind": "clips", "on": {"ShowStars": "ShowStars", "clipEnd": "OnEnd"},
        "nodes": [{"name": "word"}], "clips": [
        {"name": "in", "length": 1, "events": [{"time": 0.4, "name": "ShowStars", "number": 3}],
         "tracks": [{"path": "word", "times": [0, 1], "at": [[0, 100], [0, 0]], "scale": [3, 1]}]},
        {"name": "out", "length": 0.2}]})";
    EXPECT_EQ(checkView("TestBanner"), std::vector<std::string>{});
    auto& banner = *openView("TestBanner", &root)->get<TestBanner>();
    // Two seconds, longer than both clips together: neither starts by itself.
    frames(20, 0.1f);
    EXPECT_EQ(banner.told, "");

    banner.clips->play("in");
    // At 0.5 seconds the event at 0.4 is past, y is halfway from 100 to 0 and the scale halfway
    // from 3 to 1.
    frames(5, 0.1f);
    EXPECT_EQ(banner.told, "3 stars;");
    EXPECT_NEAR(banner.object().find("word")->localPosition().y, 50, 0.1);
    EXPECT_NEAR(banner.object().find("word")->localScale().x, 2, 0.01);
    // That makes 1.1 seconds, so the end of the first clip is told before the next is played.
    frames(6, 0.1f);
    // This clip has no tracks and moves nothing, yet its end is told after its 0.2 seconds.
    banner.clips->play("out");
    frames(3, 0.1f);
    EXPECT_EQ(banner.told, "3 stars;in ends;out ends;");
}

}  // namespace
}  // namespace engine::ui
