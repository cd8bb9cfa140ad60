// Animated sprite, chart, stick, repeater, carousel and the small ones.
#include <gtest/gtest.h>

#include "core/game_time.h"
#include "engine/render/renderer.h"
#include "engine/ui/finger.h"
#include "engine/ui/input.h"
#include "engine/ui/screen.h"
#include "engine/ui/touch.h"
#include "tests/support/client.h"
#include "ui/widgets/career_race_ui.h"
#include "ui/widgets/long_press_helper.h"
#include "ui/widgets/scroll_animation_list.h"
#include "ui/widgets/small_widgets.h"
#include "ui/widgets/ui_gif.h"
#include "ui/widgets/ui_joystick.h"
#include "ui/widgets/ui_polygon.h"

namespace game {
namespace {

using engine::Vec2;
using engine::Vec3;
using engine::ui::Node;

struct SmallWidgetsTest : testing::Test {
    SmallWidgetsTest() {
        engine::renderer().resize(1920, 1080);
        engine::ui::makeRoot();
    }
    Client client;
    Node& node(const char* name = "node", Vec3 at = Vec3(0)) {
        Node& made = engine::create(name, engine::ui::root());
        made.resetLocal();
        made.setLocalPosition(at);
        return made;
    }
    static Vec2 pixels(Vec2 local) { return local * 1.5f + Vec2(960, 540); }
    static void down(Vec2 at, int id = 0) { engine::ui::touchDown(id, pixels(at).x, pixels(at).y); }
    static void move(Vec2 at, int id = 0) { engine::ui::touchMove(id, pixels(at).x, pixels(at).y); }
    static void up(Vec2 at, int id = 0) { engine::ui::touchUp(id, pixels(at).x, pixels(at).y); }
};

TEST_F(SmallWidgetsTest, SheetsPlayInTheirWay) {
    struct Case {
        UIGif::WrapMode mode;
        int across;
        std::vector<int> frames;
    };
    for (const Case& one : std::vector<Case>{{UIGif::WrapMode::Loop, 4, {0, 1, 2, 3, 0, 1}},
                                             {UIGif::WrapMode::Once, 4, {0, 1, 2, 3, 3, 3}},
                                             {UIGif::WrapMode::Once, 1, {0, 0}},
                                             {UIGif::WrapMode::PingPong, 3, {0, 1, 2, 1, 0, 1}},
                                             {UIGif::WrapMode::ClampForever, 3, {0, 0, 0}}}) {
        auto& gif = node().add<UIGif>();
        gif.SetFrames(one.across, 1, 0.2f, one.mode);
        int ended = 0;
        gif.Play([&] { ++ended; });
        std::vector<int> frames;
        for (std::size_t i = 0; i < one.frames.size(); ++i) {
            frames.push_back(gif.frame());
            client.frames(2, 101);
        }
        EXPECT_EQ(frames, one.frames);
        EXPECT_EQ(ended, one.mode == UIGif::WrapMode::Once);
    }
}

TEST_F(SmallWidgetsTest, ASheetShowsOneFrame) {
    auto& gif = node().add<UIGif>();
    gif.setSprite("face");
    gif.Sprite::setNaturalSize();
    const int whole = gif.width();
    gif.setNaturalSize();
    EXPECT_EQ(gif.width(), whole / 2);
    std::vector<engine::UiVertex> first, last;
    engine::ui::Geometry a(first), b(last);
    gif.fill(a);
    gif.StopFinally();
    gif.fill(b);
    ASSERT_EQ(first.size(), 4u);
    EXPECT_LT(first[0].uv.x, last[0].uv.x);
    EXPECT_NE(first[0].uv.y, last[0].uv.y);
}

TEST_F(SmallWidgetsTest, ChartsHaveTheirCornersOnSpokes) {
    auto& chart = node().add<UIPolygon>();
    chart.setSides(2);
    EXPECT_EQ(chart.sides(), 3);
    chart.setSides(4);
    chart.setSprite("chart");
    chart.setSize(200, 100);
    chart.SetSidesRatio(1, 0.5f);
    chart.SetSidesRatio(9, 0.5f);
    const auto corner = [&](int i) {
        std::vector<engine::UiVertex> all;
        engine::ui::Geometry into(all);
        chart.fill(into);
        return Vec2(all[std::size_t(i) * 4].position);
    };
    EXPECT_NEAR(glm::distance(corner(0), Vec2(0, 100)), 0, 0.01f);
    EXPECT_NEAR(glm::distance(corner(1), Vec2(50, 0)), 0, 0.01f);
    chart.setCenterOffset({20, 0});
    EXPECT_NEAR(glm::distance(corner(1), Vec2(60, 0)), 0, 0.01f) << "halfway from the centre to the same rim";
    chart.SetTweenPolygon(0.4f, {{0, 0.2f}});
    client.frames(2, 100);
    EXPECT_NEAR(chart.GetSideRatio(0), 0.6f, 0.21f);
    client.frames(4, 100);
    EXPECT_NEAR(chart.GetSideRatio(0), 0.2f, 0.001f);
    EXPECT_EQ(chart.GetSideRatio(1), 0.5f);
}

TEST_F(SmallWidgetsTest, AStickFollowsTheFingerUnlessItIsLocked) {
    auto& stick = node("stick", {-300, -100, 0}).add<UIJoystick>();
    std::string told;
    const auto start = UIJoystick::On_JoystickMoveStart.add([&](UIJoystick&) { told += "start "; });
    const auto hold = UIJoystick::On_JoystickHolding.add([&](UIJoystick&) { told += "hold "; });
    const auto end = UIJoystick::On_JoystickMoveEnd.add([&](UIJoystick&) { told += "end "; });
    const auto alpha = [&] { return stick.object().get<engine::ui::Widget>()->alpha(); };
    client.frames();
    EXPECT_NEAR(alpha(), 0.3f, 0.001f);
    down({-300, -100});
    move({-50, -100});
    EXPECT_EQ(stick.thumb->object().localPosition(), Vec3(100, 0, 0));
    EXPECT_EQ(stick.joystickAxis, Vec2(1, 0));
    EXPECT_FLOAT_EQ(stick.Axis2Angle(), 90);
    client.frames();
    up({-50, -100});
    EXPECT_EQ(told, "start hold end ");
    client.frames(2);
    down({-300, -100});  // while it fades
    client.frames(20);
    EXPECT_EQ(alpha(), 1);

    told.clear();
    const int one = stick.ForbidJosystick(), other = stick.ForbidJosystick();
    up({-300, -100});
    stick.ActivizeJosystick(one);
    EXPECT_TRUE(stick.isForBid());
    client.frames();
    EXPECT_EQ(told, "");
    stick.ActivizeJosystick(other);
    EXPECT_FALSE(stick.isForBid());
}

TEST_F(SmallWidgetsTest, HeldButtonsRepeatAndEachPressIsItsOwn) {
    std::vector<int> plus, minus;
    for (const auto& [place, counts] : {std::pair(-200.0f, &plus), {200.0f, &minus}}) {
        Node& button = node("button", {place, 0, 0});
        button.add<engine::ui::TouchArea>();
        LongPressHelper::Get(&button, [counts = counts](Node&, int count) { counts->push_back(count); });
    }
    client.frames();
    for (const int frames : {1, 55}) {  // a slow tap counts too
        down({-200, 0});
        client.frames(frames, 10);
        up({-200, 0});
        EXPECT_EQ(std::exchange(plus, {}), std::vector{1});
    }

    down({-200, 0});
    client.frames(58, 10);
    EXPECT_TRUE(plus.empty());
    client.frames(30, 10);
    EXPECT_GE(plus.size(), 2u);
    EXPECT_EQ(plus.back(), int(plus.size())) << "1, 2, 3...";
    up({-200, 0});
    const std::vector<int> before = plus;
    down({200, 0});  // another button doesn't wake it again
    client.frames(100, 10);
    EXPECT_EQ(plus, before);
    EXPECT_GE(minus.size(), 3u);
    up({200, 0});
}

struct ModeButton : ScrollCell<int, UIScrollAnimationUI> {
    VIEW(ModeButton)
    bool center = false;
    void OnShow(const int&) override {}
    void SetCenter(bool now) override { center = now; }
};

TEST_F(SmallWidgetsTest, ACarouselBringsItsItemsToTheMiddle) {
    Node* original = engine::ui::buildLayout(
        R"({"name": "area", "nodes": [{"name": "list", "cell": "ModeButton", "cellSize": [200, 200],
            "panel": {"clip": "mask", "size": [700, 400]}, "UIScrollAnimationList": {"isLoop": true}}]})",
        "carousel");
    Node& area = engine::copy(*original, engine::ui::root());
    area.resetLocal();
    auto& list = *area.getInChildren<UIScrollAnimationList>();
    std::string told;
    list.OnCenterCallBack = [&](UIScrollAnimationUI& item) { told += "in" + item.object().name() + " "; };
    list.OnLastCenterCallBack = [&](UIScrollAnimationUI& item) { told += "out" + item.object().name() + " "; };
    list.OnClickCenterObj = [&](UIScrollAnimationUI& item) { told += "click" + item.object().name() + " "; };
    const auto middle = [&](int i) {
        return engine::ui::toLayer(list.item(i)->object().position()).x - engine::ui::toLayer(area.position()).x;
    };

    list.OnRefresh(std::vector{1, 2, 3, 4, 5});
    client.frames(90);
    EXPECT_EQ(told, "in2 ");
    EXPECT_NEAR(middle(2), 0, 0.3f);
    EXPECT_NEAR(list.item(2)->mSprIcon->object().localScale().x, 1, 0.01f);
    EXPECT_LT(list.item(1)->mSprIcon->object().localScale().x, 0.9f);
    list.OnClickObj(*list.item(2));
    list.OnClickObj(*list.item(3));
    client.frames(90);
    EXPECT_NEAR(middle(3), 0, 0.3f);
    EXPECT_EQ(told, "in2 click2 out2 in3 ");
    EXPECT_TRUE(dynamic_cast<ModeButton*>(list.item(3))->center);
    // The last one's other neighbour is the first.
    list.JumpToCenter(4);
    client.frames(90);
    EXPECT_GT(middle(0), 0);

    ASSERT_TRUE(engine::ui::drag(&list.item(4)->object(), {110, 0}));
    client.frames(90);
    EXPECT_EQ(list.centered(), list.item(3)) << "it comes to rest at the nearest one";
    EXPECT_NEAR(middle(3), 0, 0.3f);
}

TEST_F(SmallWidgetsTest, CountsDownTrailsBehindAndShowsPasswords) {
    auto& label = node().add<engine::ui::Label>();
    auto& count = label.object().add<UICountTime>();
    count.SetTargetTime(GameTime::ServerDataTime() + std::chrono::seconds(90));
    client.frames();
    EXPECT_TRUE(label.text() == "90" || label.text() == "89") << label.text();
    count.SetTargetTime({});
    client.frames();
    EXPECT_EQ(label.text(), "0");

    auto& bar = node().add<UIProgressBarFade>();
    auto& trail = node().add<engine::ui::Sprite>();
    bar.mFade = &trail;
    bar.setValue(0);
    client.frames();
    EXPECT_FALSE(trail.enabled()) << "nothing trails behind an empty bar";
    bar.setValue(0.8f);
    client.frames();
    bar.setValue(0.3f);
    client.frames(2, 100);
    EXPECT_NEAR(bar.fadeValue(), 0.6f, 0.01f);
    client.frames(4, 100);
    EXPECT_EQ(bar.fadeValue(), 0.3f);
    bar.setValue(0.9f);
    client.frames();
    EXPECT_EQ(bar.fadeValue(), 0.9f);

    auto& input = node().add<engine::ui::Input>();
    input.setPassword(true);
    auto& toggle = node().add<UIPswInputToggle>();
    toggle.ControlInput = &input;
    toggle.setValue(true);
    EXPECT_FALSE(input.password());
}

TEST_F(SmallWidgetsTest, FiltersShowWhichOneIsChosen) {
    client.loadContent();
    auto& filter = *engine::ui::openView("CareerRaceUI", engine::ui::root())->get<CareerRaceUI>();
    int chosen = -1;
    filter.actionClickChoose = [&](int type) { chosen = type; };
    for (const auto& [type, sprite] : {std::pair(0, "fl-an"), {20, "fl-zy-qt"}, {1, "fl-lineup_warrior"}}) {
        filter.SetInfo("", 0, type);
        EXPECT_EQ(filter.mSprIcon->spriteName(), std::string(sprite) + "2");
        filter.RefreshSelect(99);
        EXPECT_EQ(filter.mSprIcon->spriteName(), std::string(sprite) + "1");
        filter.OnClickChoose();
        EXPECT_EQ(chosen, type);
    }
}

}  // namespace
}  // namespace game
