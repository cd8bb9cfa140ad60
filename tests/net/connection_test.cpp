// The connection against a peer that misbehaves in every way.
#include <gtest/gtest.h>

#include <random>
#include <set>
#include <span>
#include <thread>

#include "engine/base/log.h"
#include "net/msg_mgr.h"
#include "net/network_manager.h"
#include "net/open_queries.h"
#include "net/socket_builder.h"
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
    const auto id = [](const std::string& text) { return text.substr(0, text.rfind(' ')); };
    connect();
    manager.ImportantSend(NFMsg::PubShopQueryReq{});
    manager.ImportantSend(NFMsg::PubShopBuyReq{.pos = 1});
    EXPECT_EQ(id(peer.read()), "cPubShopQuery");
    EXPECT_EQ(id(peer.read()), "cPing 1");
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
    EXPECT_EQ(id(peer.read()), "cPubShopBuy 1");
    EXPECT_EQ(id(peer.read()), "cPing 2");
    EXPECT_EQ(id(peer.read()), "cPubShopBuy 2");
    EXPECT_EQ(id(peer.read()), "cPing 3");
    manager.OnPingBack(2);
    manager.OnPingBack(3);
    manager.ResendImportentQueue();
    manager.SendMsgToServer(NFMsg::HeartReq{.idx = 1});
    EXPECT_EQ(id(peer.read()), "cHeart 1");

    manager.ImportantSend(NFMsg::PubShopQueryReq{});
    peer.read(), peer.read();
    manager.ForgetImportent();
    manager.ResendImportentQueue();
    manager.SendMsgToServer(NFMsg::HeartReq{.idx = 2});
    EXPECT_EQ(id(peer.read()), "cHeart 2");
}

TEST_F(Connection, AsksAgainWhatABrokenOneLeftWithoutAnAnswer) {
    const auto id = [](const std::string& text) { return text.substr(0, text.rfind(' ')); };
    connect();
    manager.SendMsgToServer(NFMsg::QueryRuneShopReq{});  // the server has nothing to say to it
    manager.SendMsgToServer(NFMsg::HeartReq{.idx = 1});
    manager.SendMsgToServer(NFMsg::QueryGshopReq{});
    manager.SendMsgToServer(NFMsg::QueryArenaShopReq{});
    manager.SendMsgToServer(NFMsg::QueryArenaShopReq{});
    manager.SendMsgToServer(NFMsg::ArenaShopBuyReq{.shopPos = 1, .buyCount = 1});
    peer.writeMessages("sHeart 1#sGshop#sPing 1");
    until([this] { return !received.empty(); });
    peer.cut();
    until([this] { return !manager.Connected(); });
    manager.SendMsgToServer(NFMsg::QueryPeakShopReq{});

    states.clear();
    connect();
    manager.ResendImportentQueue();
    manager.SendMsgToServer(NFMsg::HeartReq{.idx = 1});
    EXPECT_EQ(id(peer.read()), "cQueryArenaShop");
    EXPECT_EQ(id(peer.read()), "cQueryPeakShop");
    EXPECT_EQ(id(peer.read()), "cHeart 1");
}

TEST(Queries, AreMessagesThatExist) {
    std::set<std::string_view> ids;
    for (const wire::File* file = wire::files(); file; file = file->next)
        for (const wire::Type* type : std::span(file->types, file->count)) ids.insert(wire::MessageText(type->id).id);
    for (const auto& [query, answer] : OpenQueries::Known()) {
        EXPECT_TRUE(ids.contains(engine::join('c', query))) << query;
        EXPECT_TRUE(ids.contains(engine::join('s', answer))) << answer;
    }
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
