#include "engine/device/window.h"
#include "engine/ui/paint.h"
#include "engine/ui/theme.h"
#include "tests/engine/ui/interface.h"

namespace engine::ui {

using Widgets = Interface;

TEST_F(Widgets, ChangesAreToldOnceAndOnlyWhenReal) {
    auto& input = create("amount", &root).add<Input>();
    input.setDigitsOnly(true);
    std::vector<std::string> told;
    input.changed.listen([&](const std::string& text) {
        told.push_back(text);
        input.setText(text.size() > 2 ? "99" : text);  // clamps, as amount fields do
    });
    input.setText("5");
    input.setText("5");
    input.setText("a1234");
    EXPECT_EQ(input.text(), "99");
    EXPECT_EQ(told, (std::vector<std::string>{"5", "1234", "99"}));

    auto& toggle = create("music", &root).add<Toggle>();
    int changes = 0;
    toggle.changed.listen([&](bool) { ++changes; });
    toggle.setValue(false);
    toggle.setQuietly(true);  // a window that shows a setting must not write it
    EXPECT_EQ(changes, 0);
    toggle.setValue(false);
    EXPECT_EQ(changes, 1);
}

TEST_F(Widgets, InputTakesKeys) {
    Node& node = area("name", root);
    auto& input = node.add<Input>();
    create("text", &node).add<Label>();
    input.setLimit(4);
    click({0, 0});
    ASSERT_TRUE(input.focused());
    text("a\u6d77b");
    text("cd");  // there is room for one
    key(Input::Key::Left);
    key(Input::Key::Backspace);
    text("x");
    EXPECT_EQ(input.text(), "a\u6d77xc");
    input.setPassword(true);
    click({500, 300});
    EXPECT_FALSE(input.focused());
    EXPECT_EQ(node.getInChildren<Label>()->text(), "****");
    text("y");
    EXPECT_EQ(input.text(), "a\u6d77xc");
}

TEST_F(Widgets, TabLeadsToTheNextField) {
    Node& form = create("form", &root);
    create("elsewhere", &root).add<Input>();
    auto& account = create("account", &form).add<Input>();
    create("hidden", &form).add<Input>().object().setActive(false);
    auto& password = create("password", &create("row", &form)).add<Input>();
    WindowInput window;
    listenTo(window);
    account.focus();
    window.key("Tab");
    EXPECT_TRUE(password.focused());
    window.key("Tab");
    EXPECT_TRUE(account.focused());
}

TEST_F(Widgets, ButtonKeepsTheLookThatWasSetUnderIt) {
    Node& node = area("tab", root);
    auto& sprite = node.add<Sprite>();
    sprite.setSprite("off");
    auto& button = node.add<Button>();
    button.setPressedSprite("down");
    frames(1);
    sprite.setSprite("on");
    sprite.setColor(rgb(0xff0000));
    down({0, 0});
    EXPECT_EQ(sprite.spriteName(), "down");
    EXPECT_LT(sprite.color().r, 1);
    up({0, 0});
    EXPECT_EQ(sprite.spriteName(), "on");
    EXPECT_EQ(sprite.color(), rgb(0xff0000));
    button.setNormalSprite("off");
    click({0, 0});
    EXPECT_EQ(sprite.spriteName(), "off");

    int clicks = 0;
    TouchListener::of(node).click = [&](Node&) { ++clicks; };
    button.setEnabled(false);
    click({0, 0});
    EXPECT_EQ(clicks, 0);
}

TEST_F(Widgets, GreyComesAndGoes) {
    Node& node = create("hero", &root);
    auto& sprite = node.add<Sprite>();
    sprite.setColor(rgb(0xff8800));
    auto& label = create("name", &node).add<Label>();
    label.setGradient(rgb(1), rgb(2));
    label.setEffect(Label::Effect::Outline);
    Node& hidden = create("hidden", &node);
    auto& late = hidden.add<Sprite>();

    setGrey(&node, true);
    setGrey(&node, true);
    EXPECT_EQ(sprite.color(), (Color{0, 0, 0, 1}));
    EXPECT_FALSE(label.gradient());
    EXPECT_EQ(label.effect(), Label::Effect::None);
    sprite.setColor(rgb(0x123456));  // lost
    hidden.setActive(false);
    setGrey(&node, false);
    EXPECT_EQ(sprite.color(), rgb(0xff8800));
    EXPECT_TRUE(label.gradient());
    EXPECT_EQ(label.effect(), Label::Effect::Outline);
    EXPECT_EQ(late.color(), Color{});
    setGrey(nullptr, true);
}

TEST_F(Widgets, SpritesByName) {
    setSpriteSource([](std::string_view atlas, std::string_view name) -> std::optional<SpritePicture> {
        if (name != "axe") return std::nullopt;
        return SpritePicture{atlas == "Large" ? 80 : 40, 30, Vec4(0), {}};
    });
    const LogCapture log;
    auto& sprite = create("icon", &root).add<Sprite>();
    sprite.setSprite("axe");
    sprite.setNaturalSize();
    EXPECT_EQ(sprite.size(), Vec2(40, 30));
    sprite.setAtlas("Large");
    sprite.setAspectLock(Sprite::AspectLock::ByWidth);
    sprite.setWidth(160);
    EXPECT_EQ(sprite.size(), Vec2(160, 60));
    sprite.setSprite("sword");
    frames(2);
    sprite.setSprite("");
    frames(2);
    sprite.setSprite("sword");
    frames(2);
    EXPECT_EQ(log.count("no sprite sword"), 1);
    setSpriteSource([](auto, auto name) { return standIn(name); });
}

TEST_F(Widgets, BarShowsItsShare) {
    Node& node = create("hp", &root);
    auto& bar = node.add<Bar>();
    auto& fill = create("fill", &node).add<Sprite>();
    bar.setValue(1.5f);
    EXPECT_EQ(bar.value(), 1);
    bar.setDirection(Bar::Direction::TopToBottom);
    bar.setValue(0.25f);
    EXPECT_EQ(fill.drawRegion(), Vec4(0, 0.75f, 1, 1));
    fill.setType(Sprite::Type::Filled);
    bar.setValue(0.5f);
    EXPECT_EQ(fill.fillAmount(), 0.5f);
    EXPECT_TRUE(fill.fillInverted());
}

TEST_F(Widgets, GridPlacesWhatIsShown) {
    Node& node = create("grid", &root);
    auto& grid = node.add<Grid>();
    grid.perLine = 2;
    for (int i = 0; i < 4; ++i) create(std::to_string(i), &node);
    node.child(1)->setActive(false);
    grid.layout();
    EXPECT_EQ(node.child(2)->localPosition(), Vec3(100, 0, 0));
    EXPECT_EQ(node.child(3)->localPosition(), Vec3(0, -100, 0));
    grid.keepHidden = true;
    grid.layout();
    EXPECT_EQ(node.child(3)->localPosition(), Vec3(100, -100, 0));
}

TEST_F(Widgets, GridWrapsAndShrinksToFitItsRoom) {
    const struct {
        int count;
        bool centered;
        Vec2 room;
        float scale;
        Vec2 first, last;  // centres of cells of 100
    } cases[] = {
        {4, false, {400, 0}, 1, {0, 0}, {300, 0}},        {5, false, {400, 0}, 0.8f, {-10, 0}, {310, 0}},
        {8, false, {400, 100}, 0.5f, {-25, 0}, {325, 0}}, {16, false, {400, 100}, 0.5f, {-25, 25}, {325, -25}},
        {7, false, {400, 200}, 1, {0, 0}, {200, -100}},   {5, true, {400, 0}, 0.8f, {-160, 0}, {160, 0}},
    };
    for (const auto& one : cases) {
        Node& node = create("grid", &root);
        auto& grid = node.add<Grid>();
        grid.centered = one.centered;
        Component& room = *node.add("GridRoom");
        for (const auto& [name, value] : {std::pair("width", one.room.x), std::pair("height", one.room.y)})
            room.schema().find(name)->read(room.schema().find(name)->in(room), Field{{}, {value}, {}});
        for (int i = 0; i < one.count; ++i) create(std::to_string(i), &node);
        grid.layout();
        grid.layout();  // once more changes nothing
        const auto place = [&](const Node* cell) { return Vec2(root.toLocal(cell->position())); };
        EXPECT_NEAR(node.localScale().x, one.scale, 0.001f) << one.count;
        EXPECT_LT(glm::distance(place(node.child(0)), one.first), 0.01f) << one.count;
        EXPECT_LT(glm::distance(place(node.child(one.count - 1)), one.last), 0.01f) << one.count;
        for (int i = 1; i < one.count; ++i) node.child(i)->setActive(false);
        grid.layout();
        EXPECT_NEAR(node.localScale().x, 1, 0.001f);  // those that are left grow back
    }
}

TEST_F(Widgets, PanelBringsABoxInside) {
    auto& panel = create("list", &root).add<Panel>();
    panel.setClip(Panel::Clip::Mask);
    panel.setBaseClipRegion({0, 0, 100, 200});
    const struct {
        Vec2 min, max, offset;
    } cases[] = {
        {{-20, -50}, {20, 50}, {0, 0}}, {{40, -50}, {80, 50}, {-30, 0}}, {{0, -150}, {10, -50}, {0, 50}},
        {{0, -500}, {10, 50}, {0, 50}},  // longer than the view: its top must not hang below the edge
        {{0, -500}, {10, 100}, {0, 0}}, {{0, -90}, {10, 410}, {0, -10}},
    };
    for (const auto& one : cases) EXPECT_EQ(panel.constrainOffset(one.min, one.max), one.offset) << one.min.y;
}

TEST_F(Widgets, PlacesOnTheScreen) {
    EXPECT_EQ(screenToLocal({960, 540}, root), Vec3(0));
    EXPECT_NEAR(screenToLocal({1920, 1080}, root).x, 640, 0.01f);
    EXPECT_NEAR(screenToLocal({1920, 1080}, root).y, 360, 0.01f);            // up is up
    EXPECT_NEAR(root.toWorld({0, 360, 0}).y - root.position().y, 1, 1e-4f);  // world units are not local units

    auto& anchor = create("right", &root).add<Anchor>();
    anchor.side = int(Pivot::TopRight);
    anchor.place();
    EXPECT_EQ(anchor.object().localPosition(), Vec3(640, 360, 0));
    int told = 0;
    screen().resized.listen([&] { ++told; });
    renderer().resize(2340, 1080);
    frames(2);
    EXPECT_EQ(told, 1);
    EXPECT_NEAR(anchor.object().localPosition().x, 702.5f, 0.01f);  // clear of the round corner
    anchor.side = int(Pivot::Right);
    anchor.place();
    EXPECT_NEAR(anchor.object().localPosition().x, 780, 0.01f);
    anchor.side = int(Pivot::TopRight);
    renderer().resize(1024, 768);  // 1280 units still fit
    frames(1);
    EXPECT_EQ(anchor.object().localPosition(), Vec3(640, 360, 0));
}

}  // namespace engine::ui
