#include "engine/text/font.h"
#include "engine/text/layout.h"
#include "engine/text/literal.h"
#include "tests/engine/ui/interface.h"

namespace engine::ui {

using text::layOut;

// Letters as they stand in lines, with their colours: "ab" in red and "c" as it is: "<ff0000>ab<>c".
static std::string shown(std::string_view source, float width = 0, int maxLines = 0) {
    std::string all;
    std::int32_t color = -1;
    float line = 0;
    for (const text::Letter& letter : layOut(source, {.size = 20, .width = width, .maxLines = maxLines}).letters) {
        if (line != 0 && letter.y != line) all += '/';
        line = letter.y;
        if (letter.color != color) {
            char tag[16] = "<>";
            if (letter.color >= 0) std::snprintf(tag, sizeof tag, "<%06x>", unsigned(letter.color));
            all += tag;
            color = letter.color;
        }
        all += letter.code < 128 ? char(letter.code) : '#';
    }
    return all;
}

TEST(Text, Tags) {
    const std::pair<const char*, const char*> cases[] = {
        {"[FF0000]ab[-]c", "<ff0000>ab<>c"},
        {"[ff0000]a[00ff00]b[-]c[-]d", "<ff0000>a<00ff00>b<ff0000>c<>d"},
        {"a[-]b", "ab"},
        {"[Sword] [12] [1234567] [ff00zz] [", "[Sword][12][1234567][ff00zz]["},
        {"[b]x[/b][url=there]y[/url]", "xy"},
        {"\xff\xe6\xb5", "###"},  // damaged bytes take a place each
    };
    for (const auto& [source, expected] : cases) EXPECT_EQ(shown(source), expected) << source;
    EXPECT_EQ(text::withoutTags("[b][ffe1ab]Gold[-][/b] [x]"), "Gold [x]");
}

TEST(Text, OutsideTextShowsLetterForLetter) {
    for (const std::string name :
         {"[ff0000]Ann", "A[-]nn", "[b]", "[url=x]y[/url]", "ff0000", "-", "/b", "url=x", "[[-]"}) {
        EXPECT_EQ(shown("[00ff00][" + literal(name) + "][-]!"), "<00ff00>[" + name + "]<>!");
        EXPECT_EQ(text::withoutTags(literal(name)), name);
        EXPECT_EQ(layOut(literal(name), {}).size, layOut(name, {.tags = false}).size);
    }
    EXPECT_EQ(literal("Ann"), "Ann");
}

TEST(Text, Lines) {
    const float word = text::advance('a', 20) * 3, wide = text::advance(U'\u6d77', 20);
    struct {
        const char* source;
        float width;
        const char* expected;
    } const cases[] = {
        {"aaa aaa aaa", word * 2 + 8, "aaaaaa/aaa"},
        {"aaa\n\naaa", 0, "aaa/aaa"},
        {"aaaaaaa", word + 1, "aaa/aaa/a"},                    // longer than a line
        {"\u6d77\u6d77\u6d77\u6d77", wide * 2 + 1, "##/##"},   // breaks anywhere
        {"\u6d77\u6d77\uff0c\u6d77", wide * 2 + 1, "#/##/#"},  // but no comma begins a line
    };
    for (const auto& one : cases) EXPECT_EQ(shown(one.source, one.width), one.expected) << one.source;

    const text::Layout cut = layOut("aaa aaa", {.size = 20, .width = word + 1, .maxLines = 1});
    EXPECT_FALSE(cut.complete);
    EXPECT_EQ(cut.fitted, 4u);
}

struct Labels : Interface {
    Label& label(std::string text, Label::Overflow overflow) {
        Label& made = create("label", &root).add<Label>();
        made.setOverflow(overflow);
        made.setFontSize(20);
        made.setSize(100, 30);
        made.setText(std::move(text));
        return made;
    }
};

TEST_F(Labels, SizesAreKnownInTheNextStatement) {
    Label& label = this->label("one", Label::Overflow::GrowHeight);
    EXPECT_EQ(label.height(), 24);
    label.setText("a text of several words that takes some lines");
    EXPECT_GT(label.height(), 70);
    EXPECT_EQ(label.width(), 100);
    label.setWidth(1000);
    EXPECT_EQ(label.height(), 24);
    label.setFontSize(40);
    EXPECT_EQ(label.height(), 48);

    // The hidden cell that row heights are measured with.
    Node& cell = create("cell", &root);
    Label& hidden = cell.add<Label>();
    cell.setActive(false);
    hidden.setWidth(50);
    hidden.setText("one two three four");
    EXPECT_GT(hidden.height(), 50);
}

TEST_F(Labels, OverflowModes) {
    const std::string words = "several words in one row";
    EXPECT_GT(label(words, Label::Overflow::GrowFreely).width(), 150);
    EXPECT_EQ(label(words, Label::Overflow::GrowFreely).height(), 24);
    const Label& shrunk = label(words, Label::Overflow::Shrink);
    EXPECT_EQ(shrunk.size(), Vec2(100, 30));
    EXPECT_LE(shrunk.printedSize().y, 30);
    const Label& clamped = label(words, Label::Overflow::Clamp);
    EXPECT_EQ(clamped.height(), 30);
    EXPECT_EQ(clamped.printedSize().y, 24);  // one line of three
    EXPECT_EQ(words.substr(0, clamped.fitting(words)), "several ");
}

TEST_F(Labels, ShrinkingKeepsWordsWholeAndLettersReadable) {
    const struct {
        const char* text;
        int letters;  // that are printed; fewer than the text has, when it ends with "..."
        float lines, size;
    } cases[] = {
        {"Systemmeldung", 13, 1, 13},  // smaller rather than "Systemmeldun/g"
        {"one or two small lines", 22, 2, 12},
        {"Unbegreiflichkeitsbeauftragter", 21, 1, 11},
        {"far more words than two lines of small letters can hold", 35, 2, 11},
        {"[ff0000]123456789012345678901[-]", 21, 1, 8},  // a number is never cut
    };
    for (const auto& one : cases) {
        const Label& label = this->label(one.text, Label::Overflow::Shrink);
        const float lineHeight = std::round(one.size * 1.2f);
        EXPECT_EQ(label.printedSize().y, lineHeight * one.lines) << one.text;
        EXPECT_EQ(label.letterCount(), one.letters) << one.text;
        EXPECT_LE(label.printedSize().x, 100) << one.text;
    }
}

TEST_F(Labels, OfALongTextOnlyWhatIsSeenIsDrawn) {
    std::string lines;
    for (int i = 0; i < 10'000; ++i) lines += "a\n";
    Label& text = label(lines, Label::Overflow::GrowHeight);
    text.setPivot(Pivot::Top);
    const auto letters = [&](float height) {
        text.object().setLocalPosition({0, height, 0});
        frames(1);
        return uiFrame().vertices.size() / 4;
    };
    const float step = float(text.height()) / 10'000, screen = float(renderer().height()) / 1.5f;
    EXPECT_NEAR(double(letters(screen / 2)), screen / step, 2);
    EXPECT_NEAR(double(letters(100'000)), screen / step, 2);  // scrolled far down
    text.setText("a");
    EXPECT_EQ(letters(0), 1u);

    std::string wide;  // more different letters than there is room for pictures of them
    for (int i = 0; i < 40'000; ++i) wide += {char(0xe4 + i / 4096), char(0x80 | (i / 64 % 64)), char(0x80 | i % 64)};
    text.setOverflow(Label::Overflow::GrowFreely);
    text.setText(wide);
    EXPECT_LT(letters(0), 200u);
}

TEST_F(Labels, PicturedDigits) {
    Label& label = this->label("bai1bai2bailbai3", Label::Overflow::GrowFreely);
    label.setFont("bai");
    EXPECT_EQ(label.letterCount(), 4);
}

TEST_F(Labels, LinksAndTyping) {
    Label& label = this->label("I accept [url=terms]the terms[/url]", Label::Overflow::GrowFreely);
    label.setPivot(Pivot::Left);
    EXPECT_EQ(label.linkAt(root.toWorld({5, 0, 0})), "");
    EXPECT_EQ(label.linkAt(root.toWorld({float(label.width()) - 5, 0, 0})), "terms");

    auto& typing = label.object().add<Typewriter>();
    int ended = 0;
    typing.finished.listen([&] { ++ended; });
    typing.lettersPerSecond = 10;
    frames(6, 0.1f);
    EXPECT_NEAR(label.visibleLetters(), 5, 1);
    frames(20, 0.1f);
    EXPECT_EQ(label.visibleLetters(), -1);
    EXPECT_EQ(ended, 1);
}

}  // namespace engine::ui
