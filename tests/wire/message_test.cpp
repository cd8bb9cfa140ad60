/*
 * Compares the bytes of messages, packed numbers and compressed blocks with results written out by
 * hand. Encode and Decode must undo each other, first on chosen cases and then on random texts.
 * The decompressor gets readable, malformed and randomly damaged blocks, the last only to see that
 * it returns with bounded output.
 */
#include "wire/message.h"

#include <gtest/gtest.h>

#include <random>

#include "schema/battle.wire.h"
#include "schema/campaign.wire.h"
#include "schema/eternal.wire.h"
#include "schema/login.wire.h"
#include "schema/tasks.wire.h"
#include "wire/decompress.h"
#include "wire/str_revise.h"

namespace {

using namespace std::string_literals;
using wire::StrRevise::Decode;
using wire::StrRevise::Encode;

TEST(Message, HasItsIdAndPayload) {
    // These requests carry plain text and the answer carries Base64: CAU= is the bytes 08 05,
    // member 1 with the value 5.
    EXPECT_EQ(wire::Serialize(NFMsg::WeekTaskRewardReq{.config = 1203}), "cWeekTaskReward 1203");
    EXPECT_EQ(wire::Serialize(NFMsg::WeekTaskRewardAck{.rewardFlag = 5}), "sWeekTaskReward CAU=");
    EXPECT_EQ(wire::Serialize(NFMsg::HeartReq{.idx = 7}), "cHeart 7");
    EXPECT_EQ(wire::Serialize(NFMsg::KorCombatGiveUpReq{}), "cKorCombatGiveUp");
    EXPECT_EQ(wire::Serialize(NFMsg::EternalQueryRecordReq{}), "cEternalQueryRecord ");

    const wire::MessageText text("sText   two words ");
    EXPECT_EQ(text.id, "sText");
    EXPECT_EQ(text.payload, "two words ");
}

TEST(Message, CheckValueCountsLettersDigitsAndTheMessageNumber) {
    EXPECT_EQ(wire::checkValue("cHeart 1", 0, 0x2D7A91C3), 903375819);
    EXPECT_EQ(wire::checkValue("cKorCombatGiveUp", 2, 0x2D7A91C3), -530031316);
}

TEST(NumberPacking, TakesTheNarrowestItem) {
    // An item takes in the blank before its number: a tag byte, then the value, low byte first, so
    // 256 is 04 00 01. Text that would come back spelt differently, such as 00 or -0, stays plain,
    // and so does a number with no blank before it. Nineteen digits are the limit, though 64 bits
    // would hold 10000000000000000000.
    const std::pair<std::string, std::string> cases[] = {
        {"a 255", "a\x02\xff"},
        {"a 256", "a\x04\x00\x01"s},
        {"a -1", "a\x01\x01"},
        {"a 16777215", "a\x06\xff\xff\xff"},
        {"a 4294967296", "a\x10\x00\x00\x00\x00\x01\x00\x00\x00"s},
        {"a 0 0", "a\x0e 0"},
        {"a 00 -0 -", "a 00 -0 -"},
        {"a 12ab",
         "a\x02\x0c"
         "ab"},
        {"12 b", "12 b"},
        {"a  5 ", "a \x02\x05 "},
        {"a 9999999999999999999", "a\x10\xff\xff\xe7\x89\x04\x23\xc7\x8a"s},
        {"a 10000000000000000000", "a 10000000000000000000"},
        {"a 7 \xe4\xbd\xa0\xe5\xa5\xbd 8", "a\x02\x07 \xe4\xbd\xa0\xe5\xa5\xbd\x02\x08"},
        {"", ""},
    };
    // One buffer serves all cases, so Decode must replace what the last one left.
    std::string text;
    for (const auto& [plain, packed] : cases) {
        EXPECT_EQ(Encode(plain), packed) << plain;
        EXPECT_TRUE(Decode(packed, text));
        EXPECT_EQ(text, plain);
    }
    // Only the server writes a blank of its own.
    EXPECT_TRUE(Decode("\x17\x02\x05\x17\x0e\x02\x05", text));
    // Behind a packed zero the 5 gets no blank of its own, which fits the second zero of "a 0 0"
    // staying plain.
    EXPECT_EQ(text, " 5  05");
    // The tag 04 promises two bytes and only one follows.
    EXPECT_FALSE(Decode("a\x04\x01", text));
}

TEST(NumberPacking, LosesNothing) {
    std::mt19937 rng(7);
    std::string text, back;
    for (int round = 0; round < 20'000; ++round) {
        text.clear();
        for (unsigned n = rng() % 40; n-- > 0;) text += "  -0123456789 ab"[rng() % 16];
        ASSERT_TRUE(Decode(Encode(text), back));
        ASSERT_EQ(back, text);
    }
}

TEST(Decompress, ReadsBothLevelsAndStoredBlocks) {
    const std::string abc = "abcabcabcabcabcabcabcabc";
    // In the first two blocks the second and third bytes give the sizes of block and output, 16
    // and 24. The output is abc, a match of 17 bytes and cabc; the match starts 3 bytes back and
    // so reads what it has just written itself. The fourth block has sizes of four bytes, and its
    // 11 bytes end before the c.
    const std::pair<std::string, std::string> cases[] = {
        {"\x4d\x10\x18\x08\x00\x00\x80"
         "abc\xfa\x00"
         "cabc"s,
         abc},
        {"\x45\x10\x18\x08\x00\x00\x80"
         "abc\x7f\x45"
         "cabc"s,
         abc},
        {"\x04\x0b\x08sHeart\x02\x07", "sHeart\x02\x07"},
        {"\x06\x0b\x00\x00\x00\x02\x00\x00\x00"
         "abc"s,
         "ab"},
        {"\x01"
         "as it is",
         "\x01"
         "as it is"},
    };
    std::string out;
    for (const auto& [block, expected] : cases) {
        EXPECT_TRUE(wire::decompress(block, out)) << expected;
        EXPECT_EQ(out, expected);
    }
    const std::string malformed[] = {
        "",
        "\x04\x0b\x09sHeart\x02\x07",                            // stored, longer than its body
        "\x47\x10\x00\x00\x00\x01\x00\x40\x00\x08\x00\x00\x80",  // above 4 MiB
        "\x4d\x10\x18\x08\x00\x00\x80"
        "abc\xfa\x01"
        "cabc"s,  // distance 7 after 3 bytes
        "\x4d\x10\x10\x08\x00\x00\x80"
        "abc\xfa\x00"
        "cabc"s,  // match longer than the output
        "\x45\x10\x18\x08\x00\x00\x80"
        "abc\x7f\x46"
        "cabc"s,  // empty slot
    };
    for (const std::string& block : malformed)
        EXPECT_FALSE(wire::decompress(block, out)) << testing::PrintToString(block);
}

TEST(Decompress, SurvivesDamage) {
    std::mt19937 rng(11);
    std::string out;
    for (int round = 0; round < 100'000; ++round) {
        std::string block = round % 2 ? "\x4d\x10\x18\x08\x00\x00\x80"
                                        "abc\xfa\x00"
                                        "cabc"s
                                      : "\x45\x10\x18\x08\x00\x00\x80"
                                        "abc\x7f\x45"
                                        "cabc"s;
        // The first byte is spared, so that the block keeps its kind of header.
        for (unsigned n = 1 + rng() % 6; n-- > 0;) block[1 + rng() % (block.size() - 1)] = static_cast<char>(rng());
        block.resize(rng() % 4 ? block.size() : rng() % block.size());
        // Damage may leave a readable block, so the result isn't checked.
        wire::decompress(block, out);
        ASSERT_LE(out.size(), std::size_t{1 << 20});
    }
}

}  // namespace
