/*
 * Tries the codec on small inputs with known results: the text form, Base64, limits for lists and
 * memory, rows of tables, and battle actions nested in texts. It asks for refusals as well as
 * right answers, since damaged or oversized input must not be taken for a message.
 */
#include <gtest/gtest.h>

#include "schema/battle_actions.h"
#include "schema/chat.wire.h"
#include "schema/login.wire.h"
#include "schema/mail.wire.h"
#include "schema/tables/item_rows.wire.h"
#include "wire/base64.h"

namespace {

TEST(TextForm, WritesValuesAndDropsWhatFramesReadAsNumbers) {
    const NFMsg::WorldChatSendMsgReq line{.id = -12, .type = 1, .msg = "a\x04 b\x17\tc\n"};
    const std::string written = wire::encodeText(line.wireType, &line);
    // The 0 is a member that line leaves unset. The bytes 04 and 17 (hex) go, since packed numbers
    // use them as a tag and as a blank; tab and line end stay.
    EXPECT_EQ(written, " -12 1 0 a b\tc\n");

    NFMsg::WorldChatSendMsgReq read;
    EXPECT_TRUE(wire::decodeText(read.wireType, &read, written.substr(1)));
    EXPECT_EQ(read.msg, "a b\tc\n");
    EXPECT_FALSE(wire::decodeText(read.wireType, &read, "12 x 0 hello"));
}

TEST(Base64, ReadsWhatItWritesAndRefusesDamage) {
    std::string bytes;
    for (const auto& [plain, text] : std::map<std::string, std::string>{
             {"", ""}, {"\x08\x05", "CAU="}, {"\xff\xef\xbe", "/+++"}, {"a", "YQ=="}, {"Many", "TWFueQ=="}}) {
        EXPECT_EQ(wire::toBase64(plain), text);
        EXPECT_TRUE(wire::fromBase64(text, bytes));
        EXPECT_EQ(bytes, plain);
    }
    for (const char* bad : {"CAU", "$AAA", "A$AA", "AA$A", "AAA$", "=CAU", "A===", "CAU=CAU=", "CA\nU"})
        EXPECT_FALSE(wire::fromBase64(bad, bytes)) << bad;
}

// Two bytes make a whole struct: a message of 1 MB could fill hundreds.
TEST(Decode, LimitsTheMemoryOfEmptyElements) {
    std::string bytes;
    // 1A is member 3 with a length, 00 that length. The count 2 keeps the zero byte, at which a
    // plain literal would end.
    for (int i = 0; i < 1'000'000; ++i) bytes += std::string("\x1a\0", 2);
    NFMsg::MsgKorRoundInfo info;
    EXPECT_FALSE(wire::decode(info, bytes));
    // The refusal has to come early: what was stored until then must take less than ten times the
    // 2 MB of input.
    EXPECT_LT(info.damages.size() * sizeof info.damages[0], 10 * bytes.size());
}

TEST(Decode, RefusesListsThatNoMessageHas) {
    for (const std::size_t size : {10'000, 10'001}) {
        const NFMsg::MailOperateAck numbers{.mailid = std::vector<std::int64_t>(size)};
        const NFMsg::LoadMailAck records{.mails = std::vector<NFMsg::MsgMail>(size)};
        NFMsg::MailOperateAck numbersRead;
        NFMsg::LoadMailAck recordsRead;
        EXPECT_EQ(wire::decode(numbersRead, wire::encode(numbers)), size == 10'000);
        EXPECT_EQ(wire::decode(recordsRead, wire::encode(records)), size == 10'000);
    }
}

TEST(Rows, NameTheirBadLine) {
    std::vector<game::BagItemData> rows;
    // The result is 0 for success, else the number of the bad line, counted from 1 with the
    // heading. The empty line gives no row.
    EXPECT_EQ(wire::readRows(rows, "id\ticon\n7\tSword\n\n8\tShield\n"), 0u);
    ASSERT_EQ(rows.size(), 2u);
    EXPECT_EQ(rows[1].icon, "Shield");
    EXPECT_EQ(wire::readRows(rows, "id\ticon\n7\tSword\nx\tShield\n"), 3u);
    EXPECT_EQ(wire::readRows(rows, "id\tnoSuchColumn\n"), 1u);
}

TEST(BattleActions, TravelAsATree) {
    NFMsg::MsgActionAbility ability{.soldier = 3, .abilityId = 30};
    NFMsg::MsgActionMove move{.soldier = 2, .targerPos = 20, .actions = {{.ability = ability}}};
    // The inner list comes first, as the outer one takes a copy of move with the texts it has by
    // then.
    NFMsg::SerializeMsgActiong(move.actions, move.actionStrs);
    NFMsg::KorSkillRoundAck sent;
    sent.infos.resize(1);
    NFMsg::SerializeMsgActiong({{.attack = NFMsg::MsgActionAttack{.soldier = 1}}, {.move = move}},
                               sent.infos[0].actionStrs);
    // A pair of this kind must be passed over, although its text can't be decoded.
    sent.infos[0].actionStrs.insert(sent.infos[0].actionStrs.begin(), {"5", "not Base64"});

    NFMsg::KorSkillRoundAck read;
    ASSERT_TRUE(wire::decode(read, wire::encode(sent)));
    const auto& actions = read.infos[0].actions;
    ASSERT_EQ(actions.size(), 2u);
    EXPECT_EQ(actions[0].attack->soldier, 1);
    ASSERT_EQ(actions[1].move->actions.size(), 1u);
    EXPECT_EQ(actions[1].move->actions[0].ability->abilityId, 30);

    // A pair without its second half, a kind that is no number, a text that is no Base64, and the
    // byte 08 alone, a member without its value.
    const std::vector<std::string> malformed[] = {{"1"}, {"one", ""}, {"1", "?"}, {"1", "CA=="}};
    for (const auto& texts : malformed) {
        sent.infos[0].actionStrs = texts;
        EXPECT_FALSE(wire::decode(read, wire::encode(sent))) << texts[0];
    }
    // Card draws keep theirs unread.
    NFMsg::KorGetSkillRoundAck draws{.infos = sent.infos};
    EXPECT_TRUE(wire::decode(draws, wire::encode(draws)));
}

}  // namespace
