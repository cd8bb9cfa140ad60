// Curves, chains of tweens and decorative motion.
#include "core/curve_player.h"
#include "engine/ui/widgets.h"
#include "tests/ui/windows.h"
#include "ui/motion/components.h"
#include "ui/motion/tween_control.h"

namespace game {
namespace {

// Counts how often an opening animation was reported as complete.
struct MovedWindow : MyWindow {
    VIEW(MovedWindow)
    int opened = 0;
    void OnOpenAnimComplete() override { ++opened; }
};

// The callbacks write into the fixture: note collects each value that a curve hands out, end
// counts the endings. Both hold a pointer to the fixture, so copies given to several curves add to
// the same record.
struct Motion : Windows {
    std::vector<float> values;
    int ended = 0;
    std::function<void(float)> note = [this](float value) { values.push_back(value); };
    std::function<void()> end = [this] { ++ended; };
    engine::Object& object = engine::create("moved");
};

TEST_F(Motion, CurvesRunFromTheirStartToTheirEnd) {
    // The last number is the whole time until the end, delay included. A duration of 0 leaves the
    // length to the shape: 1 s for an ease, 2 s for the curve named here.
    const struct {
        CurveShape shape;
        float duration, delay, seconds;
    } cases[] = {{Ease::Type::Linear, 0.5f, 0, 0.5f},
                 {Ease::Type::BackOut, 1, 0, 1},  // swings over; a value between two doesn't
                 {Ease::Type::QuadIn, 0, 0, 1},   // no duration: the length of an ease
                 {Ease::Type::QuadIn, 0.5f, 0.5f, 1},
                 {"Curver3", 0, 0, 2}};
    for (const auto& one : cases) {
        values.clear();
        ended = 0;
        Curve::StartCurve({}, one.shape, 0, 100, one.duration, note, end, one.delay);
        if (one.delay > 0) {
            seconds(one.delay - 0.02);
            EXPECT_TRUE(values.empty());
            seconds(0.02);
        }
        // The end must fall within 0.03 s of the expected time. With a delay of 0.5 and 1 s in
        // all, 0.5 s have passed here; the checks then stand at 0.97 s and 1.03 s.
        seconds(one.seconds - one.delay - 0.03);
        EXPECT_EQ(ended, 0) << one.shape.name << int(one.shape.type);
        seconds(0.06);
        EXPECT_EQ(ended, 1);
        ASSERT_FALSE(values.empty());
        EXPECT_NEAR(values.front(), 0, 0.5);
        EXPECT_NEAR(values.back(), 100, 1e-3);
        EXPECT_LE(*std::ranges::max_element(values), 100);
        EXPECT_EQ(Curve::nowCurveCount(), 0);
    }
    values.clear();
    // Without a start and an end value the callback gets the curve's raw value, which isn't held
    // between 0 and 1.
    Curve::StartCurve({}, Ease::Type::BackOut, 1, note);
    seconds(1.1);
    EXPECT_GT(*std::ranges::max_element(values), 1) << "the curve's own value swings over";

    // Curves follow the scaled clock: at scale 0 one of 0.1 s is still there after a whole second.
    // The scale is set back so that later curves run again.
    engine::clock().timeScale = 0;
    Curve::StartCurve({}, Ease::Type::Linear, 0, 1, 0.1f, note, end);
    seconds(1);
    EXPECT_EQ(Curve::nowCurveCount(), 1) << "a paused game";
    engine::clock().timeScale = 1;
}

TEST_F(Motion, CallbacksMayRemoveAndRestartTheirOwnCurve) {
    const std::int64_t id = Curve::GenerInstanceID();
    Curve::StartCurve(id, Ease::Type::Linear, 0, 1, 1, note, end);
    seconds(0.5);
    // Starting under an id that is in use replaces that curve without calling its end. Values are
    // cleared afterwards, so the first one noted must come from the new start, 5.
    Curve::StartCurve(id, Ease::Type::Linear, 5, 6, 1, note, end);
    EXPECT_EQ(Curve::nowCurveCount(), 1);
    values.clear();
    seconds(1.1);
    EXPECT_EQ(ended, 1) << "the replaced one never ended";
    EXPECT_NEAR(values.front(), 5, 0.02);

    // A removal from inside the curve's own step has to hold for that same step: the end isn't
    // called even though the curve is due to finish.
    Curve::StartCurve(
        id, Ease::Type::Linear, 0, 1, 0.05f, [&](float) { Curve::RemoverCurve(id); }, end);
    seconds(0.2);
    EXPECT_EQ(ended, 1) << "removed by its own step";
    EXPECT_EQ(Curve::nowCurveCount(), 0);

    // Removed and started anew within one step: the new one runs.
    values.clear();
    // Three curves share the id here: the first replaces itself in its step, the second starts the
    // third from its end. Only the last two call end, which takes the count from 1 to 3, and the
    // final value is 10.
    Curve::StartCurve(id, Ease::Type::Linear, 0, 1, 1, [&](float) {
        Curve::RemoverCurve(id);
        Curve::StartCurve(id, Ease::Type::Linear, 7, 8, 0.1f, note, [&] {
            end();
            Curve::StartCurve(id, Ease::Type::Linear, 9, 10, 0.1f, note, end);
        });
    });
    seconds(0.5);
    EXPECT_EQ(ended, 3);
    EXPECT_NEAR(values.back(), 10, 1e-4);

    // A step that throws is logged and not called again, yet the curve still ends, so the count
    // goes from 3 to 4. Whoever waits for the end isn't left hanging.
    Curve::StartCurve(
        id, Ease::Type::Linear, 0, 1, 0.1f, [](float) { throw std::runtime_error("gone"); }, end);
    engine::LogCapture log;
    seconds(0.2);
    EXPECT_EQ(log.count("gone"), 1) << "not in every frame";
    EXPECT_EQ(ended, 4);
}

TEST_F(Motion, CurvesEndWithWhatTheyHangOn) {
    Curve::StartCurve(&object, Ease::Type::Linear, 0, 1, 1, note, end);
    seconds(0.1);
    // Switching the object off ends its curve for good; switching it on again doesn't resume it.
    object.setActive(false);
    seconds(0.1);
    object.setActive(true);
    Curve::StartCurve(&object, Ease::Type::Linear, 0, 1, 1, note, end);
    engine::destroy(&object);
    {
        CurveCtrl owner;
        owner.StartCurve(Ease::Type::Linear, 0.f, 1.f, 1, note, end);
        // The two are the second curve on the object, whose destruction is noticed only in the
        // next frame, and the owner's. A first curve that had survived would make three. Leaving
        // the block ends the owner's curve, and none of them calls end.
        EXPECT_EQ(Curve::nowCurveCount(), 2);
    }
    client.frames();
    EXPECT_EQ(Curve::nowCurveCount(), 0);
    EXPECT_EQ(ended, 0);
}

TEST_F(Motion, ChainsPlayTheirFollowersTogetherAndTellOnce) {
    engine::Object& other = engine::create("other");
    const auto step = [](engine::Object& moved, float duration) {
        auto node = std::make_unique<CurveNode>();
        node->gameobject = &moved;
        node->duration = duration;
        node->vecForm = {10, 0, 0};
        node->vecTo = {20, 0, 0};
        return node;
    };
    // The object needs 0.2 + 0.3 = 0.5 s. The other branch skips its inactive step and needs 0.2 +
    // 0.6 = 0.8 s, so the chain is unfinished at 0.6 s and has told its end once by 0.9 s.
    auto head = step(object, 0.2f);
    head->nextTweenNode.push_back(step(object, 0.3f));
    head->nextTweenNode.push_back(step(other, 0.1f));
    head->nextTweenNode.back()->active = false;  // ends at once; what follows it still plays
    head->nextTweenNode.back()->nextTweenNode.push_back(step(other, 0.6f));
    head->Play(end);
    seconds(0.6);
    EXPECT_EQ(object.localPosition().x, 20);
    EXPECT_EQ(ended, 0);
    seconds(0.3);
    EXPECT_EQ(ended, 1);
    // Puts the object back to the start of its tween without playing anything, so no second end is
    // told.
    head->ResetToStar();
    EXPECT_EQ(object.localPosition().x, 10);
    seconds(0.1);
    EXPECT_EQ(ended, 1);

    // Two tweens and something done by code; backwards from where they stand.
    UITweenControl pair;
    pair.tweenList = {*step(object, 0.1f), *step(other, 0.2f)};
    TweenParam::Done finish;
    // The code's part keeps the callback it is given, and the closing isn't complete until that
    // has been called, even though both tweens are long done.
    pair.closeAnimation = [&](TweenParam::Done done) { finish = std::move(done); };
    // Closing runs from the present place to the tween's start, 40 to 10. Half way it is still
    // beyond 20, which a tween begun at its own end of 20 could not be.
    object.setLocalPosition({40, 0, 0});
    pair.Close(end);
    client.frames(1, 50);
    EXPECT_GT(object.localPosition().x, 20);
    seconds(0.3);
    EXPECT_EQ(object.localPosition().x, 10);
    EXPECT_EQ(ended, 1);
    finish();
    EXPECT_EQ(ended, 2);
}

TEST_F(Motion, WindowsOpenWithTheAnimationOfTheirLayout) {
    // The same layout is returned for whatever name is asked. Its opening scales the body for 0.2
    // s and then fades for 0.1 s, so it is half grown at no later than 0.05 s and complete by 0.45
    // s.
    ui::setLayoutSource([](std::string_view) {
        return R"({"view": "MovedWindow", "panel": {}, "nodes": [{"name": "body"}], "MovedWindow": {"openTween": [
            ["scale", "body", 0.2, [0.5, 0.5, 1], [1, 1, 1], "Out", ["alpha", "", 0.1, 0, 1]]]}})";
    });
    auto* window = ui().OpenWindow<MovedWindow>();
    ASSERT_TRUE(window);
    client.frames(1, 50);
    const engine::Object* body = window->object().find("body");
    EXPECT_GT(body->localScale().x, 0.5f);
    EXPECT_LT(body->localScale().x, 1);
    EXPECT_EQ(window->openState, GuiOpenState::Opening);
    seconds(0.4);
    EXPECT_EQ(body->localScale().x, 1);
    EXPECT_EQ(window->opened, 1);

    window->Close();
    // No frame runs between opening and closing again. The cut-off animation must not report its
    // completion later, when the window is already closed.
    ui().OpenWindow<MovedWindow>();
    window->Close();
    seconds(0.4);
    EXPECT_EQ(window->opened, 1) << "the end of an opening that was cut short";
    EXPECT_EQ(window->openState, GuiOpenState::Closed);
}

TEST_F(Motion, Decorations) {
    engine::Object& around = engine::create("around", ui::root());
    engine::Object& target = engine::create("target", ui::root());
    target.add<ui::Widget>().setSize(100, 40);
    auto& runner = around.add<StraightAround>();
    runner.SetTarget(&target);
    const auto place = [&] { return target.toLocal(around.position()); };
    // The way around a target of 100 by 40 is 280 units, at 200 a second. After 0.4 s the runner
    // has gone 40 up from the lower left corner and 40 to the right, so x is -50 + 40 = -10. After
    // 1.43 s it has done 286 units and is 6 up the left edge again.
    client.frames(40, 10);  // 80 units: up the left edge and on along the top
    EXPECT_NEAR(place().x, -10, 4);
    EXPECT_NEAR(place().y, 20, 0.1);
    client.frames(103, 10);
    EXPECT_NEAR(place().x, -50, 0.1) << "once around in 1.4 s";

    engine::Object& late = engine::create("late");
    // Adding the component switches the object off at once; it comes back after about a second.
    late.add<Delay>();
    EXPECT_FALSE(late.active());
    seconds(0.9);
    EXPECT_FALSE(late.active());
    seconds(0.2);
    EXPECT_TRUE(late.active());
    seconds(1.5);
    EXPECT_TRUE(late.active()) << "its own return doesn't start the wait again";
}

}  // namespace
}  // namespace game
