#include "engine/ui/finger.h"
#include "tests/engine/ui/interface.h"

namespace engine::ui {

struct Touches : Interface {
    std::vector<std::string> told;
    std::vector<std::string> take() { return std::exchange(told, {}); }
    using List = std::vector<std::string>;

    void listen(Node& node) {
        auto& on = TouchListener::of(node);
        const auto note = [this](std::string what) {
            return [this, what](Node& n) { told.push_back(n.name() + " " + what); };
        };
        on.click = note("click");
        on.doubleClick = note("doubleClick");
        on.release = note("release");
        on.dragStart = note("dragStart");
        on.dragEnd = note("dragEnd");
        on.press = [this](Node& n, bool down) { told.push_back(n.name() + (down ? " press" : " unpress")); };
        on.drag = [this](Node& n, Vec2 by) { told.push_back(n.name() + " drag " + std::to_string(int(by.x))); };
        on.dragOver = [this](Node& n, Node* with) { told.push_back(n.name() + " over " + with->name()); };
        on.dragOut = [this](Node& n, Node* with) { told.push_back(n.name() + " out " + with->name()); };
    }
    void listenToAll() {
        touchEvents().press.listen([this](Node* node, bool down) {
            told.push_back(std::string(node ? node->name() : "-") + (down ? " down" : " up"));
        });
        touchEvents().click.listen([this](Node* node) { told.push_back("click on " + node->name()); });
    }
};

TEST_F(Touches, OrderOfATap) {
    Node& icon = area("icon", root);
    listen(icon);
    listenToAll();
    down({10, 10});
    EXPECT_EQ(take(), (List{"icon down", "icon press"}));
    up({10, 10});
    EXPECT_EQ(take(), (List{"icon up", "icon unpress", "icon release", "click on icon", "icon click"}));
    click({0, 0});
    EXPECT_EQ(take().back(), "icon doubleClick");
    click({400, 0});
    EXPECT_EQ(take(), (List{"- down", "- up"}));

    for (const bool showsATip : {false, true}) {
        if (showsATip) TouchListener::of(icon).press = [](Node&, bool) { holdIsNoClick(); };
        down({0, 0});
        frames(1, 0.6f);
        up({0, 0});
        EXPECT_EQ(take().back(), showsATip ? "icon release" : "icon click");
    }
}

TEST_F(Touches, OrderOfADrag) {
    Node& card = area("card", root);
    Node& field = area("field", root, {200, 0, 0});
    listen(card);
    listen(field);
    down({0, 0});
    take();
    move({6, 0});
    EXPECT_EQ(take(), List{});  // below the threshold
    move({20, 0});
    EXPECT_EQ(take(), (List{"card dragStart", "card drag 14"}));
    // Windows switch all areas off while a card is dragged, the card's own too.
    card.get<TouchArea>()->setEnabled(false);
    move({180, 0});
    EXPECT_EQ(take(), (List{"card drag 160", "card out card", "field over card"}));
    EXPECT_EQ(touch(0)->dragged, &card);
    up({180, 0});
    EXPECT_EQ(take(), (List{"field out card", "card dragEnd", "card unpress", "card release"}));
    EXPECT_EQ(touch(0), nullptr);
}

// A call comes in, or the scene changes.
TEST_F(Touches, AFingerThatIsTakenAwayLetsNothingGo) {
    Node& card = area("card", root);
    Node& field = area("field", root, {200, 0, 0});
    Node& close = area("close", root, {400, 0, 0});
    listen(card);
    listen(field);
    down({0, 0});
    move({180, 0});
    listenToAll();
    take();
    TouchListener::of(close).click = [&](Node& node) {
        cancelTouches();
        told.push_back(node.name() + " click");
    };
    down({400, 0}, 1);
    up({400, 0}, 1);
    EXPECT_EQ(take(), (List{"close down", "close up", "click on close", "card unpress", "close click"}));
    EXPECT_EQ(touchCount(), 0);
    up({180, 0});
    EXPECT_EQ(take(), List{});
}

// Another finger has closed its window, or the server has.
TEST_F(Touches, WhatHasGoneFromUnderARestingFingerIsNotTapped) {
    Node& window = create("window", &root);
    Node& button = area("button", window);
    Node& close = area("close", window, {200, 0, 0});
    listen(button);
    TouchListener::of(close).click = [&window](Node&) { window.setLocalPosition({0, 5000, 0}); };
    down({200, 0}, 1);
    down({0, 0}, 2);
    up({200, 0}, 1);
    up({0, 0}, 2);
    EXPECT_EQ(take(), (List{"button press", "button unpress", "button release"}));
}

TEST_F(Touches, OnlyTheTopmostReacts) {
    Node& window = create("window", &root);
    window.add<Panel>().setDepth(10);
    Node& back = area("back", window, {0, 0, 0}, {600, 400});
    Node& button = area("button", window);
    Node& list = create("list", &root);
    auto& panel = list.add<Panel>();
    panel.setDepth(20);
    panel.setClip(Panel::Clip::Soft);
    panel.setBaseClipRegion({0, -100, 300, 100});
    Node& cell = area("cell", list, {0, -50, 0}, {300, 200});

    const auto at = [](Vec2 local) { return nodeUnder(pixels(local)); };
    EXPECT_EQ(at({0, 0}), &button);  // the cell reaches here, but its list is clipped
    EXPECT_EQ(at({0, -100}), &cell);
    EXPECT_EQ(at({250, 100}), &back);
    back.add<Widget>().setDepth(5);  // now drawn over the button
    EXPECT_EQ(at({0, 0}), &back);
    back.get<Widget>()->setDepth(-5);
    EXPECT_EQ(at({0, 0}), &button);

    // Closed windows stay active, far away; hidden pages stand beside the screen.
    window.setLocalPosition({0, 0, 200000});
    EXPECT_EQ(at({0, 0}), nullptr);
    window.setLocalPosition({0, 0, 0});
    back.setActive(false);
    button.setLocalPosition({0, 100000, 0});
    EXPECT_EQ(at({0, 0}), nullptr);
}

TEST_F(Touches, TheFilterAndTheWrappedHandlers) {
    Node& button = area("button", root);
    Node& other = area("other", root, {200, 0, 0});
    listen(button);
    listen(other);
    touchEvents().filter = [&](Node& node) { return &node == &button; };
    click({200, 0});
    EXPECT_EQ(take(), List{});

    auto& listener = TouchListener::of(button);
    listener.press = nullptr;
    listener.release = nullptr;
    const TouchListener::Clicks real = listener.takeClicks();
    listener.click = [&](Node& node) {
        told.push_back("guide");
        real(node);
    };
    click({0, 0});
    EXPECT_EQ(take(), (List{"guide", "button click"}));
    listener.putClicks(real);
    clock().advance(1);
    click({0, 0});
    EXPECT_EQ(take(), List{"button click"});
}

TEST_F(Touches, AHandlerMayDestroyItsWindow) {
    Node& window = create("window", &root);
    Node& close = area("close", window);
    TouchListener::of(close).click = [&](Node&) {
        destroy(&window);
        EXPECT_EQ(currentTouch()->pressed, nullptr);
    };
    const Handle<Node> gone = &close;
    click({0, 0});
    EXPECT_FALSE(gone);
    frames(2);
    click({0, 0});
}

TEST_F(Touches, TapsByPathNeedAReachableNode) {
    const Node& original = area("button", create("Shop"));
    Node& shop = copy(*original.parent(), &root);
    int clicks = 0;
    TouchListener::of(*shop.child(0)).click = [&](Node&) { ++clicks; };
    const LogCapture log;
    EXPECT_TRUE(tap("UIRoot(Clone)/Shop(Clone)/button"));
    area("cover", root, {0, 0, 0}, {500, 500});
    EXPECT_FALSE(tap("UIRoot(Clone)/Shop(Clone)/button"));
    EXPECT_FALSE(tap("UIRoot(Clone)/Shop/button"));
    EXPECT_EQ(clicks, 1);
    EXPECT_EQ(log.count("can't be tapped"), 1);
}

}  // namespace engine::ui
