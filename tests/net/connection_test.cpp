// The connection against a peer that misbehaves in every way.
#include <gtest/gtest.h>

#include <random>
#include <thread>

#include "engine/base/log.h"
#include "net/msg_mgr.h"
#include "net/network_manager.h"
#include "net/socket_builder.h"
#include "schema/battle.wire.h"
#include "schema/chat.wire.h"
#include "schema/login.wire.h"
#include "schema/shops.wire.h"
#include "tests/net/peer.h"

using namespace game;
using namespace std::chrono_literals;
using engine::LogCapture;

namespace {

class Connection : public testing::Test {
protected:
    Connection() {
        states_ = manager.networkNotif.add([this](NetworkType state) { states.push_back(state); });
        MsgMgr::Instance().RegisterMsgHandler<NFMsg::PingAck>(
            [this](std::string_view payload) { received.emplace_back(payload); });
    }
    ~Connection() override { MsgMgr::Instance().UnregisterMsgHandler<NFMsg::PingAck>(); }

    void connect() {
        manager.ConncetToServer("127.0.0.1", peer.port);
        peer.accept();
        until([this] { return !states.empty(); });
        ASSERT_EQ(states, std::vector{NetworkType::ConnectSucceed});
        states.clear();
        manager.InitSerialNum();
    }
    std::string readRequest() {  // without its check value
        const std::string text = peer.read();
        return text.substr(0, text.rfind(' '));
    }
    // Frames go by until it is so.
    void until(const std::function<bool()>& done) {
        const auto end = std::chrono::steady_clock::now() + 10s;
        while (!done() && std::chrono::steady_clock::now() < end) {
            manager.Update();
            std::this_thread::yield();
        }
        ASSERT_TRUE(done());
    }

    LogCapture log;
    Peer peer;
    NetworkManager manager;
    std::vector<NetworkType> states;
    std::vector<std::string> received;
    engine::Subscription states_;
};

TEST_F(Connection, ReadsFramesInPiecesAndSkipsMalformedOnes) {
    connect();
    for (const char byte : std::string("\x0e\x00sPing 1", 9)) peer.write({&byte, 1});
    peer.write(std::string("\0\0\1\0", 4));         // empty; compressed and empty
    peer.write(std::string("\x0c\0sPing\x04", 8));  // half a number
    peer.writeMessages("#sPing 2##sUnheardOf 1#sPing 3#");
    peer.write(std::string("\x15\x00\x04\x0a\x07sPing\x02\x04", 12));
    until([this] { return received.size() == 4; });
    EXPECT_EQ(received, (std::vector<std::string>{"1", "2", "3", "4"}));
    EXPECT_EQ(log.count("malformed frame"), 2);
    EXPECT_TRUE(manager.Connected());
}

TEST_F(Connection, HandsOutWhatCameBeforeTheServerClosed) {
    connect();
    peer.writeMessages("sPing 1#sPing 2");
    peer.cut();
    while (log.count("The server disconnect") == 0) std::this_thread::yield();
    while (log.count("not connected") == 0) manager.SendMsgToServer(NFMsg::HeartReq{});
    manager.ImportantSend(NFMsg::PubShopQueryReq{});  // waits for the next connection
    until([this] { return !states.empty(); });
    EXPECT_EQ(received.size(), 2u);
    until([this] { return !manager.Connected(); });
    EXPECT_EQ(states, std::vector{NetworkType::DisConnect});
}

TEST_F(Connection, AFrameEndsHoweverMuchTheServerSays) {
    connect();
    std::string many;
    for (int i = 0; i < 1500; ++i) many += "sPing 1#";
    peer.writeMessages(many);
    peer.cut();
    while (log.count("The server disconnect") == 0) std::this_thread::yield();
    manager.Update();
    EXPECT_EQ(received.size(), 1024u);
    EXPECT_TRUE(states.empty());
    manager.Update();
    EXPECT_EQ(received.size(), 1500u);
    until([this] { return !states.empty(); });
}

TEST_F(Connection, OwnEndDiscardsWhatIsLeft) {
    connect();
    peer.writeMessages("sPing 1#sPing 2");
    MsgMgr::Instance().RegisterMsgHandler<NFMsg::PingAck>([this](std::string_view) { manager.DisconnectToServer(); });
    until([this] { return !states.empty(); });
    EXPECT_EQ(received, std::vector<std::string>{"1"});
    EXPECT_EQ(states, std::vector{NetworkType::DisConnect});
}

TEST_F(Connection, ReplacedConnectSaysNothingMore) {
    Peer busy(0);
    manager.ConncetToServer("127.0.0.1", busy.port);  // succeeds, but nobody has heard of it yet
    busy.accept();
    connect();
    peer.writeMessages("sPing 1");
    until([this] { return !received.empty(); });
    EXPECT_TRUE(states.empty());
}

TEST_F(Connection, CountsOnlyWhatGoesOut) {
    connect();
    NFMsg::WorldChatSendMsgReq tooLong{.msg = std::string(70'000, 'x')};
    manager.SendMsgToServer(tooLong);
    EXPECT_EQ(log.count("too long to be sent: cWorldChatSend"), 1);
    manager.SendMsgToServer(NFMsg::HeartReq{.idx = 1});
    EXPECT_EQ(peer.read(), "cHeart 1 903375819");
}

TEST_F(Connection, NeverWaitsForAStalledServer) {
    connect();
    const NFMsg::WorldChatSendMsgReq line{.msg = std::string(60'000, 'x')};
    for (int i = 0; i < 300; ++i) manager.SendMsgToServer(line);  // far more than the system buffers
    manager.DisconnectToServer();
    until([this] { return !states.empty(); });
    EXPECT_EQ(states, std::vector{NetworkType::DisConnect});
}

TEST_F(Connection, SurvivesRandomBytes) {
    connect();
    std::mt19937 rng(3);
    std::string noise(1 << 20, '\0');
    for (char& byte : noise) byte = char(rng());
    std::thread([&] { peer.write(noise); }).join();
    peer.cut();
    until([this] { return !manager.Connected() && !states.empty(); });
    EXPECT_EQ(states, std::vector{NetworkType::DisConnect});
}

TEST_F(Connection, RequestsThatMustArrive) {
    connect();
    manager.ImportantSend(NFMsg::PubShopQueryReq{});
    manager.ImportantSend(NFMsg::PubShopBuyReq{.pos = 1});
    EXPECT_EQ(readRequest(), "cPubShopQuery");
    EXPECT_EQ(readRequest(), "cPing 1");
    manager.OnPingBack(1);
    peer.cut();
    until([this] { return !manager.Connected(); });
    manager.ImportantSend(NFMsg::PubShopBuyReq{.pos = 2});
    manager.ImportantSend(NFMsg::PubShopBuyReq{.pos = 3});  // one of its kind waits already
    manager.ResendImportentQueue();
    EXPECT_EQ(log.count("queue resend fail!"), 2);

    states.clear();
    connect();
    manager.ResendImportentQueue();
    EXPECT_EQ(readRequest(), "cPubShopBuy 1");
    EXPECT_EQ(readRequest(), "cPing 2");
    EXPECT_EQ(readRequest(), "cPubShopBuy 2");
    EXPECT_EQ(readRequest(), "cPing 3");
    manager.OnPingBack(2);
    manager.OnPingBack(3);
    manager.ResendImportentQueue();
    manager.SendMsgToServer(NFMsg::HeartReq{.idx = 1});
    EXPECT_EQ(readRequest(), "cHeart 1");

    manager.ImportantSend(NFMsg::PubShopQueryReq{});
    peer.read(), peer.read();
    manager.ForgetImportent();
    manager.ResendImportentQueue();
    manager.SendMsgToServer(NFMsg::HeartReq{.idx = 2});
    EXPECT_EQ(readRequest(), "cHeart 2");
}

TEST_F(Connection, WhatIsKeptForAnAnswerEndsWithItOrWithTheConnection) {
    engine::Action<> tell;
    int heard = 0;
    const auto count = [&heard] { ++heard; };
    connect();
    manager.KeepUntilAnswered(tell.add(count));
    manager.KeepUntilAnswered(tell.add(count));
    EXPECT_TRUE(peer.read().starts_with("cPing 1 "));
    manager.OnPingBack(1);
    tell();
    EXPECT_EQ(heard, 1);
    peer.cut();
    until([this] { return !states.empty(); });
    tell();
    manager.KeepUntilAnswered(tell.add(count));
    tell();
    EXPECT_EQ(heard, 1);
}

TEST_F(Connection, AsksAgainWhatABrokenOneLeftWithoutAnAnswer) {
    connect();
    manager.SendMsgToServer(NFMsg::QueryRuneShopReq{});  // the server has nothing to say to it
    manager.SendMsgToServer(NFMsg::HeartReq{.idx = 1});
    manager.SendMsgToServer(NFMsg::QueryGshopReq{});
    manager.SendMsgToServer(NFMsg::QueryArenaShopReq{});
    manager.SendMsgToServer(NFMsg::QueryArenaShopReq{});
    manager.SendMsgToServer(NFMsg::ArenaShopBuyReq{.shopPos = 1, .buyCount = 1});
    peer.writeMessages("sHeart 1#sGshop");
    peer.cut();
    until([this] { return !manager.Connected(); });
    manager.SendMsgToServer(NFMsg::QueryPeakShopReq{});

    // Nothing goes out before the sign-in, and what is answered within it says nothing about the old questions.
    states.clear();
    manager.ConncetToServer("127.0.0.1", peer.port);
    peer.accept();
    until([this] { return !states.empty(); });
    manager.SendMsgToServer(NFMsg::QueryTicketShopReq{});
    manager.SendMsgToServer(NFMsg::ArenaShopBuyReq{.shopPos = 2, .buyCount = 1});
    manager.InitSerialNum();
    manager.SendMsgToServer(NFMsg::HeartReq{.idx = 1});
    EXPECT_EQ(readRequest(), "cHeart 1");
    peer.writeMessages("sHeart 1#sPing 7");
    until([this] { return !received.empty(); });
    EXPECT_FALSE(manager.KnowsPlayer());

    manager.ResendImportentQueue();
    EXPECT_TRUE(manager.KnowsPlayer());
    manager.SendMsgToServer(NFMsg::HeartReq{.idx = 2});
    for (const char* request : {"cQueryArenaShop", "cQueryPeakShop", "cQueryTicketShop", "cHeart 2"})
        EXPECT_EQ(readRequest(), request);
}

TEST_F(Connection, NothingIsPaidTwice) {
    const auto buy = [this](int pos, int times = 1) {
        manager.SendMsgToServer(NFMsg::ArenaShopBuyReq{.shopPos = pos, .buyCount = 1}, times);
    };
    const auto expect = [this](std::initializer_list<const char*> requests) {
        for (const char* request : requests) EXPECT_EQ(readRequest(), request);
    };
    connect();
    buy(1), buy(1), buy(2), buy(2), buy(1);  // the last is a tap of its own
    buy(3, 2), buy(3);                       // and one tap may mean two
    manager.SendMsgToServer(NFMsg::QueryArenaShopReq{});
    manager.SendMsgToServer(NFMsg::QueryArenaShopReq{});  // what was bought meanwhile may have changed the answer
    manager.SendMsgToServer(NFMsg::KorSkillFinishReq{});
    manager.SendMsgToServer(NFMsg::KorSkillFinishReq{});
    manager.Update();
    expect({"cArenaShopBuy 1 1", "cArenaShopBuy 2 1", "cArenaShopBuy 1 1", "cArenaShopBuy 3 1", "cArenaShopBuy 3 1",
            "cQueryArenaShop", "cQueryArenaShop", "cKorSkillFinish 0 0", "cKorSkillFinish 0 0", "cPing 0"});

    // Only the ping tells: this could be news that nobody asked for.
    peer.writeMessages("sArenaShopBuy#sPing x");
    until([this] { return !received.empty(); });
    buy(1);
    expect({"cArenaShopBuy 1 1"});

    // What answers a message of the server isn't a tap.
    manager.Update();
    bool told = false;
    MsgMgr::Instance().RegisterMsgHandler<NFMsg::ScrollTextAck>([&](std::string_view) { buy(1), told = true; });
    peer.writeMessages("sScrollText");
    until([&told] { return told; });
    expect({"cPing 0", "cArenaShopBuy 1 1"});
    MsgMgr::Instance().UnregisterMsgHandler<NFMsg::ScrollTextAck>();

    peer.cut();
    until([this] { return !manager.Connected(); });
    states.clear();
    connect();
    buy(1);
    expect({"cArenaShopBuy 1 1"});
}

TEST(Connecting, EndsAtItsLimitOrWhenItIsStopped) {
    // With its one place taken, a listener answers nobody any more.
    Peer deaf(0);
    SocketBuilder first("127.0.0.1", deaf.port), second(" 127.0.0.1 ", deaf.port), third("127.0.0.1", deaf.port);
    const int taken = first.Connect(5s);
    EXPECT_GE(taken, 0);
    EXPECT_EQ(second.Connect(50ms), -1);
    std::thread stopper([&third] { third.stop(); });
    EXPECT_EQ(third.Connect(1h), -1);
    stopper.join();
    close(taken);

    int refusing;
    { refusing = Peer().port; }
    EXPECT_EQ(SocketBuilder("127.0.0.1", refusing).Connect(5s), -1);
}

}  // namespace
