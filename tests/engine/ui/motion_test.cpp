/*
 * Checks motion in the interface: tweens of nodes, the functions that slow things down, and a
 * scroll view under finger, bar and wheel. Input goes in at places on the screen, frames() lets
 * time pass, and the tests then read where the nodes stand. For scrolling, top() tells how far the
 * content has moved up, from 0 at its beginning to its height less the view's at its end.
 */
#include "tests/engine/ui/interface.h"

namespace engine::ui {

using Motion = Interface;

TEST_F(Motion, TweensRunOnRealTimeAndTellTheEnd) {
    Node& node = create("window", &root);
    node.add<Panel>();
    clock().timeScale = 0;
    int ended = 0;
    Tween& slide = Tween::position(node, 0.4f, {100, 0, 0});
    slide.setFrom({-100, 0, 0});
    slide.finished = [&] { ++ended; };
    // Half of the 0.4 seconds. The wide band, -110 to 10, asks no more than that the slide isn't
    // past the middle.
    frames(2, 0.1f);
    EXPECT_NEAR(node.localPosition().x, -50, 60);
    node.setLocalPosition({0, 0, 200000});  // closed windows go on
    frames(4, 0.1f);
    EXPECT_EQ(node.localPosition().x, 100);
    EXPECT_EQ(ended, 1);

    // Without a length: the value at once, the end on the next frame.
    Tween& fade = Tween::alpha(node, 0, 0.5f);
    EXPECT_EQ(node.get<Panel>()->alpha(), 0.5f);
    // The handler is set after the value has arrived; an end told within Tween::alpha would have
    // found none.
    fade.finished = [&] { ++ended; };
    EXPECT_EQ(ended, 1);
    frames(1);
    EXPECT_EQ(ended, 2);

    // The same node and kind give the same Tween again, so an earlier reference now speaks of the
    // new motion.
    EXPECT_EQ(&Tween::position(node, 1, Vec3(0)), &slide);  // one of a kind
    destroy(&node);
    frames(20, 0.1f);
    EXPECT_EQ(ended, 2);
    // The clock is shared by all tests, so the next one would otherwise find it standing still.
    clock().timeScale = 1;
}

TEST_F(Motion, StylesAndEases) {
    Node& node = create("glow", &root);
    Tween& tween = Tween::scale(node, 1, Vec3(3));
    tween.style = Tween::Style::PingPong;
    // 1.5 seconds: once there and half of the way back, so about 2 between 1 and 3. A tween that
    // stopped at its end would show 3.
    frames(6, 0.25f);
    EXPECT_NEAR(node.localScale().x, 2, 0.6f);
    EXPECT_TRUE(tween.running());
    for (Ease ease : {Ease::Linear, Ease::In, Ease::Out, Ease::InOut, Ease::BounceIn, Ease::BounceOut}) {
        EXPECT_NEAR(eased(ease, 0), 0, 1e-5f);
        EXPECT_NEAR(eased(ease, 1), 1, 1e-5f);
    }
}

TEST_F(Motion, SpringsDoNotDependOnTheFrameRate) {
    Vec3 slow(10, 0, 0), fast(10, 0, 0), way(0);
    const Vec3 once = dampen(slow, 9, 0.1f);
    // dampen lowers the speed it is given and returns the way covered. Ten steps of 0.01 must add
    // up to one of 0.1, in the way as in the speed left.
    for (int i = 0; i < 10; ++i) way += dampen(fast, 9, 0.01f);
    EXPECT_NEAR(once.x, way.x, 0.001f);
    EXPECT_NEAR(slow.x, fast.x, 0.001f);
    // What is left shrinks by a factor: if 0.05 seconds left a half, two such steps would leave a
    // quarter, as one of 0.1 must.
    EXPECT_NEAR(approach(approach(0, 1, 13, 0.05f), 1, 13, 0.05f), approach(0, 1, 13, 0.1f), 1e-5f);
}

// A view 100 units high over content of 400, so it can scroll by 300. The frame stays in place and
// takes the touches, which its DragForwarder passes on, while node moves with the content.
struct Scrolling : Interface {
    Node& frame = area("frame", root, {0, 0, 0}, {200, 100});
    Node& node = create("help", &frame);
    ScrollView& view = node.add<ScrollView>();
    Node& content = create("text", &node);
    Scrolling() {
        auto& panel = node.add<Panel>();
        panel.setClip(Panel::Clip::Soft);
        panel.setBaseClipRegion({0, 0, 200, 100});
        panel.setSoftness({0, 0});
        frame.add<DragForwarder>();
        auto& text = content.add<Sprite>();
        text.setPivot(Pivot::Top);
        text.setSize(200, 400);
    }
    // Of the content against the view's upper edge.
    float top() const { return node.localPosition().y + content.localPosition().y - 50; }
};

TEST_F(Scrolling, ReleasedItGlidesAndStaysInside) {
    view.reset();
    EXPECT_EQ(top(), 0);
    down({0, -40});
    for (int i = 1; i <= 6; ++i) {
        move({0, -40.0f + float(i) * 12});
        frames(1);
    }
    const float dragged = top();
    EXPECT_GT(dragged, 40);
    up({0, 32});
    frames(30);
    EXPECT_GT(top(), dragged + 20);
    // Far over the lower edge, it comes back to it.
    view.moveBy({0, 500});
    // A touch that doesn't move, then its release, after which the view has two seconds to come
    // back.
    down({0, 0});
    up({0, 0});
    frames(60);
    EXPECT_NEAR(top(), 300, 1);
    EXPECT_NEAR(node.get<Panel>()->clipRegion().y + node.localPosition().y, 0, 0.01f);  // the view itself stands still

    content.get<Sprite>()->setHeight(600);
    view.reset();
    EXPECT_NEAR(top(), 0, 0.01f);
    // 60 units fit into the view's 100, so there is nothing to scroll.
    content.get<Sprite>()->setHeight(60);
    EXPECT_FALSE(view.shouldMove());
}

TEST_F(Scrolling, AFingerThatStopsItTapsNothing) {
    int taps = 0;
    TouchListener::of(frame).click = [&taps](Node&) { ++taps; };
    const auto fling = [this] {
        down({0, -40});
        for (int i = 1; i <= 6; ++i) {
            move({0, -40.0f + float(i) * 12});
            frames(1);
        }
        up({0, 32});
    };
    // frames is the time between the motion and the click: 5 frames catch the view still moving,
    // 90 are three seconds and let it come to rest. taps is what that click should count.
    const struct {
        const char* what;
        std::function<void()> moves;
        int frames, taps;
    } cases[] = {
        {"it glides", fling, 5, 0},
        {"it rests", fling, 90, 1},
        {"it comes back from beyond its end",
         [this] {
             view.moveBy({0, 500}), view.restrict(false);
         },
         5, 0},
        {"it has come back",
         [this] {
             view.moveBy({0, 500}), view.restrict(false);
         },
         90, 1},
    };
    for (const auto& one : cases) {
        // One frame of five seconds, so that nothing of the case before is still going on.
        frames(1, 5);
        view.reset();
        one.moves();
        frames(one.frames);
        // Set back after the motion, so that the last click alone is counted.
        taps = 0;
        click({0, 0});
        EXPECT_EQ(taps, one.taps) << one.what;
    }
}

TEST_F(Scrolling, ItsBarShowsThePlaceAndMovesIt) {
    Node& track = area("bar", root, {300, 0, 0}, {20, 100});
    track.add<Widget>().setSize(20, 100);
    create("thumb", &track).add<Sprite>();
    track.add<DragForwarder>();
    auto& bar = track.add<ScrollBar>();
    view.bar = &bar;
    frames(1);
    view.reset();
    EXPECT_EQ(bar.value(), 0);
    // The share of the content that is seen: 100 of 400.
    EXPECT_NEAR(bar.barSize(), 0.25f, 0.01f);
    view.moveBy({0, 150});
    // 150 of the 300 units it can scroll.
    EXPECT_NEAR(bar.value(), 0.5f, 0.01f);
    // The lower end of the track: the press alone, before its release, takes the view to its end.
    down({300, -50});
    EXPECT_NEAR(top(), 300, 1);
    up({300, -50});
}

TEST_F(Scrolling, TheWheelMovesItVisibly) {
    view.reset();
    // These are pixels, not units: the middle of the screen, over the frame. A negative turn goes
    // down the text.
    wheel(960, 540, -3);
    frames(20);
    EXPECT_GT(top(), 10);
}

}  // namespace engine::ui
