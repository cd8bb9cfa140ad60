#include "engine/scene/visuals.h"
#include "engine/ui/atlas.h"
#include "engine/ui/theme.h"
#include "tests/engine/ui/interface.h"

namespace engine::ui {

struct Drawn : Interface {
    Sprite& square(Node& parent, Vec2 at, int size, Color color = {}) {
        Node& node = create("square", &parent);
        node.setLocalPosition({at, 0});
        auto& sprite = node.add<Sprite>();
        sprite.setSprite(theme::plain);
        sprite.setSize(size, size);
        sprite.setColor(color);
        return sprite;
    }
    std::size_t quads() {
        frames(1);
        return uiFrame().vertices.size() / 4;
    }
    // What is seen at a point: the last colour drawn there.
    std::uint32_t at(Vec2 point) {
        std::uint32_t color = 0;
        const auto& all = uiFrame().vertices;
        for (std::size_t i = 0; i + 3 < all.size(); i += 4) {
            const Vec2 low = glm::min(all[i].position, all[i + 2].position),
                       high = glm::max(all[i].position, all[i + 2].position);
            if (point.x >= low.x && point.x <= high.x && point.y >= low.y && point.y <= high.y) color = all[i].color;
        }
        return color;
    }
};

TEST_F(Drawn, InOrderOfDepths) {
    Node& above = create("above", &root);
    above.add<Panel>().setDepth(5);
    square(above, {0, 0}, 50, rgb(0x0000ff));
    Sprite& red = square(root, {0, 0}, 100, rgb(0xff0000));
    Sprite& green = square(root, {0, 0}, 100, rgb(0x00ff00));
    frames(1);
    EXPECT_EQ(at({0, 0}), 0xffff0000);  // blue, as red green blue from the lowest byte
    EXPECT_EQ(at({40, 40}), 0xff00ff00);
    red.setDepth(3);
    frames(1);
    EXPECT_EQ(at({40, 40}), 0xff0000ff);
    red.setDepth(0);
    red.object().setSiblingIndex(10);
    frames(1);
    EXPECT_EQ(at({40, 40}), 0xff0000ff);
    above.get<Panel>()->setDepth(-5);
    green.object().setActive(false);
    frames(1);
    EXPECT_EQ(at({0, 0}), 0xff0000ff);
}

TEST_F(Drawn, OnlyWhatCanBeSeen) {
    Node& window = create("window", &root);
    window.add<Panel>();
    square(window, {0, 0}, 100);
    EXPECT_EQ(quads(), 1u);
    window.setLocalPosition({0, 0, 200000});  // closed
    EXPECT_EQ(quads(), 0u);
    window.setLocalPosition({0, 100000, 0});  // a hidden page
    EXPECT_EQ(quads(), 0u);
    window.setLocalPosition({0, 0, 0});
    window.get<Panel>()->setAlpha(0);
    EXPECT_EQ(quads(), 0u);
    window.get<Panel>()->setAlpha(0.5f);
    frames(1);
    EXPECT_EQ(at({0, 0}) >> 24, 128u);
    window.getInChildren<Sprite>()->setSprite("");
    EXPECT_EQ(quads(), 0u);
}

TEST_F(Drawn, ListsAreCutWithSoftEdges) {
    Node& list = create("list", &root);
    auto& panel = list.add<Panel>();
    panel.setClip(Panel::Clip::Soft);
    panel.setBaseClipRegion({0, 0, 100, 100});
    panel.setSoftness({0, 10});
    square(list, {0, 0}, 200);
    square(list, {500, 0}, 50);  // outside
    frames(1);
    const auto& all = uiFrame().vertices;
    ASSERT_EQ(all.size(), 12u);  // the middle and two edges
    for (const UiVertex& vertex : all) {
        EXPECT_LE(std::abs(vertex.position.x), 50.01f);
        const float y = std::abs(vertex.position.y);
        EXPECT_EQ(vertex.color >> 24, y > 49 ? 0u : 255u) << y;
    }
    // The content moves up, the region against it.
    list.setLocalPosition({0, 30, 0});
    panel.setClipOffset({0, -30});
    frames(1);
    for (const UiVertex& vertex : uiFrame().vertices) EXPECT_LE(std::abs(vertex.position.y), 50.01f);
}

TEST_F(Drawn, ParticlesTakeTheirPlaceAmongTheWidgets) {
    Node& list = create("list", &root);
    auto& panel = list.add<Panel>();
    panel.setClip(Panel::Clip::Mask);
    panel.setBaseClipRegion({0, 0, 200, 100});
    square(list, {0, 0}, 50);
    Node& effect = create("effect", &list);
    effect.add<ParticleHolder>().setDepth(1);
    auto& dust = create("dust", &effect).add<ParticleSystem>();
    square(list, {0, 0}, 20).setDepth(2);
    frames(1);
    const std::vector<UiBatch>& batches = uiFrame().batches;
    ASSERT_EQ(batches.size(), 2u);
    ASSERT_EQ(batches[0].particles.size(), 1u);
    EXPECT_EQ(batches[0].particles[0], &dust);
    EXPECT_EQ(batches[0].indexCount, 6);  // drawn after this square, before the next one
    EXPECT_NEAR(batches[0].scissor.width, 200, 0.01f);
}

TEST_F(Drawn, NothingIsDoneWhenNothingChanged) {
    for (int i = 0; i < 3; ++i) {
        Node& window = create("window", &root);
        window.add<Panel>().setDepth(i);
        auto& label = create("text", &window).add<Label>();
        label.setText("Words");
        square(window, {0, 100}, 50);
    }
    frames(2);
    const std::uint32_t version = uiFrame().version;
    const int fills = stage().fills();
    frames(10);
    EXPECT_EQ(uiFrame().version, version);
    EXPECT_EQ(stage().fills(), fills);
    EXPECT_EQ(uiFrame().batches.size(), 1u);  // all from one atlas
    root.child(1)->getInChildren<Label>()->setText("Other words");
    frames(2);
    EXPECT_EQ(stage().fills(), fills + 1);  // only that panel
}

TEST_F(Drawn, AFullAtlasBeginsAnewWithWhatIsSeen) {
    const auto seenLetter = [] {
        const Glyph& one = glyph('&', 60, false);
        const Texture& atlas = *uiAtlas();
        std::string pixels;
        for (int y = 0; y < int(one.height); ++y)
            for (int x = 0; x < int(one.width); ++x) {
                const long row = std::lround(one.uv.w * float(atlas.height)) + y;
                const long column = std::lround(one.uv.x * float(atlas.width)) + x;
                pixels += atlas.pixels.at(std::size_t(row * atlas.width + column) * 4 + 3) > 127 ? '#' : ' ';
            }
        return pixels;
    };
    auto& seen = create("seen", &root).add<Label>();
    seen.setFontSize(60);
    seen.setText("&");
    frames(1);
    const std::string shape = seenLetter();
    EXPECT_GT(std::ranges::count(shape, '#'), 100);

    Node& node = create("text", &root);
    auto& label = node.add<Label>();
    label.setSize(1200, 0);
    label.setFontSize(60);
    const int pixels = int(std::lround(60 * screen().pixelsPerUnit()));
    const std::uint32_t before = atlasState();
    for (char32_t from = 0x4e00; atlasState() < before + 3; from += 40) {
        std::string text;
        for (char32_t c = from; c < from + 40; ++c)
            text += {char(0xe0 | c >> 12), char(0x80 | (c >> 6 & 63)), char(0x80 | (c & 63))};
        label.setText(text);
        frames(1);
        for (char32_t c = from; c < from + 40; ++c) {
            const Vec4 place = glyph(c, pixels, false).uv;
            const auto isThere = [place](const UiVertex& one) { return one.uv == Vec2(place.x, place.y); };
            ASSERT_TRUE(std::ranges::any_of(uiFrame().vertices, isThere)) << unsigned(c);
        }
        ASSERT_LT(from, 0x9000u);
    }
    EXPECT_EQ(uiFrame().vertices.size() / 4, 41u);
    EXPECT_EQ(seenLetter(), shape);
    for (const UiVertex& vertex : uiFrame().vertices) EXPECT_LE(std::max(vertex.uv.x, vertex.uv.y), 1);
}

}  // namespace engine::ui
