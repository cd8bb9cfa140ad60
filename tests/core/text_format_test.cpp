/*
 * Checks how texts are filled in, coloured and shortened for display, and which log layers are
 * written. The formatters find fields in braces and ask a callback for each one's text; the small
 * callbacks here echo their arguments, so the expected strings show what was passed and where
 * colour tags were added.
 */
#include "core/text_format.h"

#include <gtest/gtest.h>

#include "core/logging.h"
#include "core/quality.h"
#include "engine/base/log.h"

namespace game {

TEST(Texts, FieldsAreFilledAndColoured) {
    const auto plain = [](std::string_view name) { return "<" + std::string(name) + ">"; };
    EXPECT_EQ(Utils::GetFormatStr("a{x}b", plain, "[ffffff]"), "a[ffffff]<x>[-]b");
    // A closing brace without an opening one acts as a field with no name, while a field that is
    // never closed is dropped with the rest of the text.
    EXPECT_EQ(Utils::GetFormatStr("a}b", plain, ""), "a<>b");
    EXPECT_EQ(Utils::GetFormatStr("a{x}b{y", plain, ""), "a<x>b");

    const auto coloured = [](std::string_view name, std::string_view color) {
        return std::string(name) + "(" + std::string(color) + ")";
    };
    const std::string text = "{label_a}{buff}{Count}{other}";
    // The callback prints the colour it was given in parentheses. Labels get the first colour but
    // no tags around them, buffs get it and are wrapped in the second, and the other fields are
    // wrapped in the first and given none.
    EXPECT_EQ(Utils::GetFormatStr(text, coloured, "C", "D"), "label_a(C)Dbuff(C)[-]CCount()[-]Cother()[-]");
    // In a lineup the label is treated like an ordinary field, and Count like a buff.
    EXPECT_EQ(Utils::GetLineupFormatStr(text, coloured, "C", "D"), "Clabel_a()[-]Dbuff(C)[-]DCount(C)[-]Cother()[-]");
}

TEST(Texts, Colours) {
    // The text already ends with a closing tag, so no second one is added.
    EXPECT_EQ(Utils::RichTextByColor("one[-][00ff00]two[-]", "[ffffff]"), "[ffffff]one[-][00ff00]two[-]");
    // Parts are held between 0 and 1 and then cut, not rounded: 2 gives ff, 0.5 * 255 = 127.5
    // gives 7f, and -1 gives 00.
    EXPECT_EQ(Utils::RichTextByColor("x", engine::Color{2, 0.5f, -1, 1}), "[ff7f00]x[-]");
    EXPECT_EQ(GameUtils::GetQualityColorStr(QualityType::Green), "[39e12f]");
    EXPECT_EQ(GameUtils::GetQualityColorStr(QualityType(-1)), "[ffffff]");
    EXPECT_EQ(GameUtils::GetQualityColor(QualityType(7)), engine::Color{});
}

TEST(Texts, TimesSizesAndDigits) {
    EXPECT_EQ(Utils::GetNormalCDString(3599), "59:59");
    EXPECT_EQ(Utils::GetNormalCDString(3661), "1:01:01");
    // Hours and minutes here, not minutes and seconds: 3900 seconds are 65 minutes.
    EXPECT_EQ(Utils::GetMinuteCDString(3900), "01:05");
    // Sizes below one kilobyte are shown as 1KB, not 0KB.
    EXPECT_EQ(Utils::GetFileSizeShow(500), "1KB");
    EXPECT_EQ(Utils::GetFileSizeShow(2048), "2KB");
    EXPECT_EQ(Utils::GetFileSizeShow(1048576), "1.00MB");
    // The prefix goes before each character, and the slash is written as the letter l.
    EXPECT_EQ(Utils::GetNumberFontString("12/30", "p"), "p1p2plp3p0");
}

TEST(Texts, LogLayers) {
    const engine::LogCapture log;
    Debuger::Log("x", engine::Color{0, 1, 0, 1});
    EXPECT_EQ(log.text(), "  <color=#00ff00ff>x</color>  \n");
    // Layer 31 is muted even for errors, while its neighbour 30 is written.
    Debuger::LogError("silent", DebugerLayer(31));
    Debuger::LogError("loud", DebugerLayer(30));
    EXPECT_EQ(log.count("silent"), 0);
    EXPECT_EQ(log.count("loud"), 1);
}

}  // namespace game
