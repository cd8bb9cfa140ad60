#include "engine/ui/unseen.h"

#include "engine/ui/controls.h"
#include "tests/engine/ui/interface.h"

namespace engine::ui {

// A tap on "button", a change, and another tap.
struct TapsOnWhatIsUnseen : Interface {
    Node& window = create("window", &root);
    Node& button = area("button", window);
    Node& neighbour = area("neighbour", window, {200, 0, 0});
    Node& cover = create("cover", &root);
    Node& answer = area("answer", cover, {0, 0, 0}, {600, 400});
    std::vector<std::string> clicks;

    TapsOnWhatIsUnseen() {
        window.add<Panel>().setDepth(1);
        cover.add<Panel>().setDepth(9);
        cover.setActive(false);
        for (Node* one : {&neighbour, &answer})
            TouchListener::of(*one).click = [this](Node& node) { clicks.push_back(node.name()); };
        touchEvents().press.listen([this](Node* node, bool down) {
            if (!node && down) clicks.emplace_back("scene");
        });
    }
    void opens() {
        cover.setActive(true);
        standsForAnother(cover);
    }
    void closes() {
        uncovers(cover);
        cover.setActive(false);
    }
    std::string take() {
        std::string all;
        for (const std::string& one : std::exchange(clicks, {})) all += (all.empty() ? "" : ", ") + one;
        return all;
    }
};

TEST_F(TapsOnWhatIsUnseen, DontCount) {
    static constexpr float atOnce = 0;
    const Vec2 here{0}, aside{200, 0}, nearby{20, -15};
    const auto nothing = [] {};
    const auto opens = [this] { this->opens(); };
    const auto renewed = [this] { standsForAnother(window); };
    const auto asks = [this] { standsForAnother(window, toRead); };
    const auto vanishes = [this] { button.setActive(false); };
    const auto sends = [this] { acts(button); };
    const struct {
        const char* what;
        float changesAfter;
        std::function<void()> change;
        float thenAfter;
        Vec2 place;
        std::string expected;
    } cases[] = {
        {"+ is tapped quickly", atOnce, nothing, 0.1f, here, "button"},
        {"a window opens over it", atOnce, opens, 0.1f, here, ""},
        {"the finger comes down a little beside", atOnce, opens, 0.1f, nearby, ""},
        {"the window was seen", atOnce, opens, 0.4f, here, "answer"},
        {"who knows it taps its button elsewhere", atOnce, opens, 0.1f, aside, "answer"},
        {"an entry takes the place of another", atOnce, renewed, 0.1f, here, ""},
        {"only the tapped one may be a mistake", atOnce, renewed, 0.1f, aside, "neighbour"},
        {"something has been paid", atOnce, sends, 0.2f, here, ""},
        {"it is paid again", atOnce, sends, 0.4f, here, "button"},
        {"nothing is left but the scene", atOnce, vanishes, 0.1f, here, ""},
        {"the answer is quick", 0.15f, opens, 0.1f, here, ""},
        {"the answer is late, the player impatient", 0.8f, renewed, 0.1f, here, ""},
        {"the answer is late, the player elsewhere", 0.8f, renewed, 0.1f, aside, "neighbour"},
        {"a window comes by itself", 5, opens, 0.1f, aside, ""},
        {"it was noticed", 5, opens, 0.3f, aside, "answer"},
        {"a question comes by itself", 5, asks, 0.4f, here, ""},
        {"it was read", 5, asks, 0.6f, here, "button"},
        {"it comes while he answers another", 0.8f, asks, 0.1f, aside, ""},
        {"it comes a frame after his tap", 0.05f, asks, 0.1f, aside, "neighbour"},
    };
    for (const auto& one : cases) {
        frames(1, 10);
        cover.setActive(false);
        button.setActive(true);
        TouchListener::of(button).click = [&](Node&) {
            clicks.emplace_back("button");
            if (one.changesAfter == atOnce) one.change();
        };
        click(here);
        EXPECT_EQ(take(), "button") << one.what;
        if (one.changesAfter != atOnce) {
            frames(1, one.changesAfter);
            one.change();
        }
        frames(1, one.thenAfter);
        click(one.place);
        EXPECT_EQ(take(), one.expected) << one.what;
    }
}

TEST_F(TapsOnWhatIsUnseen, DontCountWhileTheyGoOn) {
    TouchListener::of(button).click = [this](Node&) {
        clicks.emplace_back("button");
        standsForAnother(button);
    };
    TouchListener::of(neighbour).click = [this](Node&) {
        clicks.emplace_back("neighbour");
        opens();
    };
    for (const Vec2 place : {Vec2(0), Vec2(200, 0)}) {
        frames(1, 10);
        for (int taps = 0; taps < 6; ++taps) {
            click(place);
            frames(1, 0.15f);
        }
        frames(1, 0.2f);
        click(place);
    }
    EXPECT_EQ(take(), "button, button, neighbour, answer");
}

TEST_F(TapsOnWhatIsUnseen, CountOnAKeyThatLiesCloseBy) {
    Node& key = area("key", window, {65, 0, 0}, {30, 30});
    for (Node* one : {&button, &key})
        TouchListener::of(*one).click = [this](Node& node) { clicks.push_back(node.name()); };
    frames(1, 10);
    for (const float x : {45.f, 60.f, 45.f}) click({x, 0});
    EXPECT_EQ(take(), "button, key, button");
}

// Eight taps.
TEST_F(TapsOnWhatIsUnseen, CountWhereTheyMeanTheSame) {
    Label& words = create("words", &button).add<Label>();
    Label& others = create("words", &answer).add<Label>();
    Button& shown = button.add<Button>();
    int price = 0;
    const auto opens = [this] { this->opens(); };
    const auto turnsThePage = [this] { standsForAnother(window); };
    constexpr float asQuickAsCanBe = 0.15f, briskly = 0.28f;
    const struct {
        const char* what;
        std::string now, then;
        std::function<void()> change;
        float pause;
        std::size_t counted;
    } cases[] = {
        {"each pays once more, but not the second of a double one", "Raise: 1", "", [&] { acts(button); },
         asQuickAsCanBe, 7},
        {"each pays once more", "Raise: 1", "", [&] { acts(button); }, briskly, 8},
        {"its price rises", "Raise: 1", "", [&] { words.setText("Raise: " + std::to_string(++price)); }, asQuickAsCanBe,
         8},
        {"its picture tells whether it is on", "", "", [&] { shown.setNormalSprite(++price % 2 ? "on" : "off"); },
         asQuickAsCanBe, 8},
        {"it begins to do another thing", "Forge", "", [&] { words.setText("Upgrade"); }, asQuickAsCanBe, 1},
        {"each turns a page, once he has seen it", "Next", "", turnsThePage, asQuickAsCanBe, 2},
        {"each turns a page", "Next", "", turnsThePage, briskly, 8},
        {"\"back\" through several windows", "Back", "Back", opens, asQuickAsCanBe, 5},
        {"\"back\", and a shop lies there", "Back", "Store", opens, asQuickAsCanBe, 1},
    };
    for (const auto& one : cases) {
        cover.setActive(false);
        shown.setNormalSprite("");
        words.setText(one.now);
        others.setText(one.then);
        TouchListener::of(button).click = [&](Node&) {
            clicks.emplace_back("button");
            one.change();
        };
        frames(2, 10);
        for (int taps = 0; taps < 8; ++taps) {
            click({0, 0});
            frames(1, one.pause);
        }
        EXPECT_EQ(std::exchange(clicks, {}).size(), one.counted) << one.what;
        frames(1, 0.2f);
        click({0, 0});
        EXPECT_EQ(std::exchange(clicks, {}).size(), 1u) << one.what;
    }
}

// An impatient player taps on until he sees something.
TEST_F(TapsOnWhatIsUnseen, DontCountTwiceForALateAnswer) {
    bool sent = false;
    TouchListener::of(button).click = [&](Node&) {
        if (std::exchange(sent, true)) return;
        clicks.emplace_back("button");
        acts(button);
    };
    frames(1, 10);
    for (int taps = 0; taps < 24; ++taps) {
        click({0, 0});
        frames(1, 0.15f);
        if (taps != 9) continue;
        showsLate(button);
        sent = false;
        frames(1, 0.05f);
        click({0, 0});
        EXPECT_EQ(clicks.size(), 1u);
    }
    EXPECT_EQ(take(), "button, button");
}

TEST_F(TapsOnWhatIsUnseen, AreStillDragsOfIt) {
    float way = 0;
    TouchListener::of(answer).drag = [&](Node&, Vec2 by) { way += by.x; };
    TouchListener::of(button).click = [this](Node&) { opens(); };
    frames(1, 10);
    click({0, 0});
    down({0, 0});
    frames(1, 0.1f);
    move({8, 0});
    EXPECT_EQ(touchCount(), 0);
    for (const float x : {50.f, 90.f}) move({x, 0});
    up({90, 0});
    EXPECT_EQ(way, 90);
    EXPECT_EQ(take(), "");
}

TEST_F(TapsOnWhatIsUnseen, DontCountOnceTheFingerIsDown) {
    TouchListener::of(button).click = [this](Node&) { clicks.emplace_back("button"); };
    frames(1, 10);
    down({0, 0});
    frames(1, 0.05f);
    standsForAnother(button);
    frames(1, 0.4f);
    up({0, 0});
    EXPECT_EQ(take(), "");
}

TEST_F(TapsOnWhatIsUnseen, DontFallThroughAWindowThatGoes) {
    opens();
    frames(1, 10);
    closes();
    frames(1, 0.1f);
    click({200, 0});
    click({0, 170});
    EXPECT_EQ(take(), "");
    frames(1, 0.3f);
    click({200, 0});
    click({0, 170});
    EXPECT_EQ(take(), "neighbour, scene");

    // The player himself closes it: only the same spot may be a mistake.
    opens();
    frames(1, 10);
    TouchListener::of(answer).click = [this](Node&) { closes(); };
    click({0, 0});
    click({0, 0});
    click({200, 0});
    EXPECT_EQ(take(), "neighbour");
}

TEST_F(TapsOnWhatIsUnseen, CloseOneWindowMoreButOpenNone) {  // at the pace of a player who goes home
    Label& words = create("words", &button).add<Label>();
    create("words", &answer).add<Label>().setText("Close");
    answer.add<Button>();
    TouchListener::of(answer).click = [this](Node&) { closes(); };
    TouchListener::of(button).click = [this](Node&) { clicks.emplace_back("button"); };
    const struct {
        const char* below;
        float pause;
        std::string expected;
    } cases[] = {{"Close", 0.4f, "button"}, {"Store", 0.4f, ""}, {"Store", 0.6f, "button"}};
    for (const auto& one : cases) {
        words.setText(one.below);
        opens();
        frames(2, 10);
        click({0, 0});
        frames(1, one.pause);
        click({0, 0});
        EXPECT_EQ(take(), one.expected) << one.below << " after " << one.pause;
    }
}

}  // namespace engine::ui
