#include <gtest/gtest.h>

#include "doors/social.h"
#include "player/city_event.h"
#include "player/team_manager.h"
#include "sample/server/rivals.h"
#include "sample/server/social/chat.h"
#include "sample/walks/support/fighting.h"
#include "social/chat/chat_format.h"
#include "social/chat/chat_service.h"
#include "social/chat/views/world_chat_window.h"
#include "support/game.h"

namespace game {
namespace {

TEST(ChatFormat, TypedTextBecomesElements) {
    const std::pair<const char*, const char*> cases[] = {{"a@3b", R"([{"Text":"a"}, {"Face":"@3"}, {"Text":"b"}])"},
                                                         {"@20@21", R"([{"Face":"@20"}, {"Face":"@2"}, {"Text":"1"}])"},
                                                         {"@007", R"([{"Face":"@0"}, {"Text":"07"}])"},
                                                         {"@x@@", R"([{"Text":"@x@@"}])"},
                                                         {"[@3]", R"([{"Text":"["}, {"Face":"@3"}, {"Text":"]"}])"},
                                                         {"\"é\\\n", R"([{"Text":"\"\u00e9\\\n"}])"},
                                                         {"/help me", "/help me"}};
    for (const auto& [typed, sent] : cases) EXPECT_EQ(ChatFormat::GetJson(typed), sent) << typed;
    EXPECT_FALSE(ChatFormat::GetJson(""));
    EXPECT_EQ(ChatFormat::GetJson("[Bow][Axe][Axe]", {{"[Axe]", "1,4001"}, {"[Gone]", "1,2"}}),
              R"([{"Text":"[Bow]"}, {"Item":"1,4001"}, {"Text":"[Axe]"}])");
    EXPECT_EQ(ChatFormat::GetJsonBySiliao("hi", "Ann"), R"([{"Text":"hi"}, {"Name":"Ann"}])");
    EXPECT_EQ(ChatFormat::ToWire("/a b\tc\nd "), "/a\u3000b\u3000c\u3000d");
}

TEST(ChatFormat, NamesCannotBreakALink) {
    const auto parts = GameUtils::ResolveJson(ChatFormat::LinkLine("Formation", "A|7|8", "say \"hi\"|", 10001, 3));
    ASSERT_EQ(parts.size(), 1);
    EXPECT_EQ(parts[0].first, "Formation");
    const auto link = ChatFormat::ReadLink(parts[0].second);
    ASSERT_TRUE(link);
    EXPECT_EQ(std::pair(link->owner, link->number), std::pair(std::int64_t(10001), 3));
    for (const char* malformed : {"a|b|1", "a|b|x|2", "a|b|1|99999999999", ""})
        EXPECT_FALSE(ChatFormat::ReadLink(malformed)) << malformed;
}

struct Chat : Game {
    const std::int64_t stranger = sample::rival(15).id;
    void hear(std::int64_t from, std::string text, ChatType channel = ChatType::local, int content = 0) {
        receive(NFMsg::WorldChatLoadMsgAck{.id = from,
                                           .name = "[ff0000]Eve",
                                           .icon = 100001,
                                           .level = 9,
                                           .msg = std::move(text),
                                           .type = int(channel),
                                           .area = 1,
                                           .msgType = content});
    }
    static std::vector<std::string> texts(ChatType channel) {
        std::vector<std::string> all;
        for (const ChatPtr& line : Chats().GetWorldChatMsg(channel)) all.push_back(line->msg());
        return all;
    }
    WorldChatWindow& openOn(ChatType channel) {
        UIManager::Instance()->OpenWindowByParam<WorldChatWindow>({channel});
        seconds(0.5);
        return window<WorldChatWindow>();
    }
};

TEST_F(Chat, AFloodInOneMessageEnds) {
    std::string flood;
    for (int i = 0; i < 1000; ++i) flood += "3,Ann;";
    openOn(ChatType::country);
    const std::size_t before = texts(ChatType::country).size();
    hear(0, flood, ChatType::country);
    EXPECT_EQ(texts(ChatType::country).size(), before + 100);
}

TEST_F(Chat, ChannelsAreTrimmedOnlyWhileTheWindowIsClosed) {
    for (int i = 0; i < 31; ++i) hear(stranger, std::to_string(i));
    EXPECT_EQ(texts(ChatType::local).front(), "1");
    WorldChatWindow& chat = openOn(ChatType::local);
    hear(stranger, "31");
    EXPECT_EQ(texts(ChatType::local).size(), 31);
    EXPECT_TRUE(chat.mScrollChat->IsEnd());

    chat.mScrollChat->ResetPosition();
    hear(stranger, "32");
    EXPECT_FALSE(chat.mScrollChat->IsEnd());
    tap("WorldChatWindow/toEnd");
    EXPECT_TRUE(chat.mScrollChat->IsEnd());

    type("WorldChatWindow/input", "unsent");
    tap("mTrLeft/close");
    UNTIL(!opened<WorldChatWindow>());
    EXPECT_EQ(Chats().worldChatMsg, "unsent");
    hear(stranger, "33");
    EXPECT_EQ(texts(ChatType::local).size(), 30);
}

TEST_F(Chat, AReportedPlayerLeavesTheChannelsAndKeepsHisPrivateLines) {
    hear(stranger, "spam");
    hear(sample::rival(1).id, "hello");
    receive(NFMsg::LoadChatAck{.id = stranger, .chatMsg = "psst"});
    Chats().ReportPlayer(stranger);
    hear(stranger, "more");
    EXPECT_EQ(texts(ChatType::local), std::vector<std::string>{"hello"});
    EXPECT_EQ(Chats().GetChatMsgByID(stranger).size(), 1);
}

TEST_F(Chat, APrivateLineIsSignedByItsRealSenderAndOpensTheWindowOnHim) {
    receive(NFMsg::LoadChatAck{.id = stranger, .chatMsg = R"([{"Text":"hi"}, {"Name":"The King"}])"});
    frames(3);
    EXPECT_EQ(Chats().GetChatMsgByID(stranger).at(0)->name, sample::rival(15).name);
    EXPECT_TRUE(TeamManager::Instance->GetDotShow(CityEventType::FriendSiliao));

    const WorldChatWindow& chat = openOn(ChatType::world);
    EXPECT_EQ(chat.Channel(), ChatType::siliao);
    EXPECT_EQ(chat.FriendID(), stranger);
    EXPECT_FALSE(TeamManager::Instance->GetDotShow(CityEventType::FriendSiliao));

    tap("WorldChatWindow/close");
    seconds(1);
    receive(NFMsg::LoadChatAck{.id = sample::rival(14).id, .chatMsg = "me too"});
    openOn(ChatType::world);
    EXPECT_EQ(chat.FriendID(), sample::rival(14).id);
}

TEST_F(Chat, AFirstPrivateLineIsPreviewedUnderItsSendersName) {
    std::vector<std::string> previews;
    const auto hearing =
        Door::OnWorldChat([&](const ChatPreview& line) { previews.push_back(line.name + ": " + line.msg); });
    receive(NFMsg::LoadChatAck{.id = stranger, .chatMsg = "psst"});
    frames(3);
    EXPECT_EQ(previews, std::vector{sample::rival(15).name + ": psst"});
}

TEST_F(Chat, APartnerWhoWroteDuringALostConnectionIsHeard) {
    sample::PrivateChats& kept = player().of<sample::PrivateChats>();
    const auto write = [&](const char* line) {
        kept.lines[stranger].push_back({.id = stranger, .chatMsg = line});
        return kept.lines[stranger].back();
    };
    const auto writeMeanwhile = [&](const char* line) {
        write(line);
        kept.unread.insert(stranger);
        sample::cutConnection(*this);
        seconds(3);
    };
    const auto lines = [this] { return Chats().GetChatMsgByID(stranger).size(); };
    receive(write("before"));
    writeMeanwhile("while it is closed");
    openOn(ChatType::world);
    UNTIL(sees("while it is closed"));
    EXPECT_EQ(lines(), 2);
    writeMeanwhile("while it is open");
    UNTIL(sees("while it is open"));
    EXPECT_EQ(lines(), 3);
}

TEST_F(Chat, ALineThatIsSentAsTheConnectionBreaksGoesOutAfterwards) {
    ChatInputUI& input = *openOn(ChatType::world).mTraInput;
    type("WorldChatWindow/input", "just now");
    sample::cutConnection(*this);
    input.OnSendMsg();
    seconds(3);
    EXPECT_EQ(std::ranges::count(texts(ChatType::world), R"([{"Text":"just now"}])"), 1);
}

TEST_F(Chat, ThePreviewHasTheTwoNewestLines) {
    seconds(6);  // past the times that the lines of the sign-in were given
    hear(stranger, "first", ChatType::local);
    seconds(1.1);
    receive(NFMsg::LoadChatAck{.id = stranger, .chatMsg = "second"});
    const auto previews = Door::MainWorldChat();
    ASSERT_EQ(previews.size(), 2);
    EXPECT_EQ(previews[0].msg + " " + previews[1].msg, "second first");
}

TEST_F(Chat, ClosingAPartnerChoosesHisNeighbour) {
    receive(NFMsg::WorldChatListAck{{{.id = 1}, {.id = 2}, {.id = 3}}});
    EXPECT_EQ(Chats().NeighbourOf(2), 3);
    EXPECT_EQ(Chats().NeighbourOf(3), 2);
    receive(NFMsg::WorldChatListAck{{{.id = 1}}});
    EXPECT_EQ(Chats().NeighbourOf(1), 0);
}

TEST_F(Chat, AnnouncementsSkipWhatMakesNoSense) {
    hear(0, "x,1;7,Ann,Bob;99;3,Cyd;11", ChatType::country);
    ASSERT_EQ(texts(ChatType::country).size(), 1);
    EXPECT_NE(texts(ChatType::country)[0].find("Cyd"), std::string::npos);

    hear(0, "1,Ann,5,24;1,Ann,5,13", ChatType::stronghold);
    const auto lines = texts(ChatType::stronghold);
    ASSERT_EQ(lines.size(), 2);
    EXPECT_NE(lines[0].find("12"), std::string::npos) << lines[0];
    EXPECT_EQ(lines[1].find("13"), std::string::npos) << lines[1];
}

TEST_F(Chat, ATeamsCallIsCheckedBeforeThePlayerJoins) {
    hear(stranger, "too,short", ChatType::systemchat, ChatContent::recruiting);
    EXPECT_TRUE(texts(ChatType::systemchat).empty());
    hear(stranger, "a,b,1,x,99,1,3,77,1", ChatType::systemchat, ChatContent::recruiting);
    hear(stranger, "a,b,1,50,60,1,3,77,1", ChatType::systemchat, ChatContent::recruiting);
    openOn(ChatType::systemchat);
    EXPECT_FALSE(canTap("WorldChatWindow/send"));
    tap("mScrollChat/WorldChatUI#0/bubble");
    frames(5);
    EXPECT_FALSE(seesNotice(121) || seesNotice(122));
    tap("mScrollChat/WorldChatUI#1/bubble");
    UNTIL(seesNotice(121));
}

TEST_F(Chat, NamesAndTextsShowLetterForLetter) {
    hear(stranger, "[00ff00]hi");
    openOn(ChatType::local);
    int shown = 0;
    for (const sample::ShownText& text : sample::shownTexts()) {
        const auto* label = text.node->get<ui::Label>();
        if (!text.node->getInParents<WorldChatUI>() || !label) continue;
        if (text.text.find("Eve") != std::string::npos) shown += label->letterCount() == int(strlen("[ff0000]Eve"));
        if (text.text.find("]hi") != std::string::npos) shown += label->letterCount() == int(strlen("[00ff00]hi"));
    }
    EXPECT_EQ(shown, 2);
}

}  // namespace
}  // namespace game
