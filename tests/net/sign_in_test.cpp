// Signing in on the local server, losing the connection, and coming back.
#include <gtest/gtest.h>

#include <thread>

#include "core/generator_type.h"
#include "net/msg_manager.h"
#include "net/network_manager.h"
#include "sample/server/local_server.h"

using namespace game;

namespace {

TEST(SignIn, CreatesLoadsAndComesBack) {
    sample::LocalServer server;
    NetworkManager& network = NetworkManager::Instance();
    MsgManager manager;
    manager.Init();
    EventListener events;
    std::vector<std::string> story;
    // Builds a callback that adds a fixed word to the story, so the order of events can be
    // compared as a list.
    const auto note = [&story](const char* what) { return [&story, what] { story.push_back(what); }; };
    events.RegisterEvent(GeneratorType::FirstConnectEnd, note("loaded"));
    events.RegisterEvent(GeneratorType::ReConnectEnd, note("loaded again"));
    manager.actionPlayerId.listen([&story](std::int64_t id) { story.push_back("player " + std::to_string(id)); });

    // Nothing arrives unless Update is called, so this drives the network from the test's own
    // thread. After ten seconds it gives up and the expectation fails, rather than hanging.
    const auto until = [&network](const auto& done) {
        const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(10);
        while (!done() && std::chrono::steady_clock::now() < end) {
            network.Update();
            std::this_thread::yield();
        }
        EXPECT_TRUE(done());
    };
    // As the application does whenever the connection stands.
    const auto signIn = [&network] {
        network.InitSerialNum();
        network.SendMsgToServer(NFMsg::AccountReq{.idActor = 77, .version = 1, .accountID = "0_77", .pwd = "secret"});
    };
    // This listener stays for the whole test, so the second connection signs in again without
    // further help.
    const auto connected = network.networkNotif.add([&signIn](NetworkType state) {
        if (state == NetworkType::ConnectSucceed) signIn();
    });

    network.ConncetToServer("localhost", server.gamePort());
    until([&story] { return story.size() == 2; });
    EXPECT_EQ(story, (std::vector<std::string>{"player 77", "loaded"}));

    // The session is marked as ending from within run, and the client then has to notice the loss
    // by itself.
    server.run([&server] { server.sessions().at(0)->ending = true; });
    until([&network] { return !network.Connected(); });
    // Fired before connecting again, so the second load is reported as ReConnectEnd and not as
    // FirstConnectEnd.
    EventGenerator::FireEvent(GeneratorType::ReConnectBegin);
    manager.CountReset();
    network.ConncetToServer("localhost", server.gamePort());
    // The second sign-in adds two entries as the first did, which puts "loaded again" at index 3.
    until([&story] { return story.size() == 4; });
    EXPECT_EQ(story[3], "loaded again");

    // A server that has fallen silent is noticed with the fifth heartbeat.
    manager.Clear();  // nobody hears its answers any more
    // No answers are counted after Clear, so four heartbeats stay open and the connection still
    // stands; the fifth one closes it.
    for (int i = 0; i < 4; ++i) manager.SendHeart();
    EXPECT_TRUE(network.Connected());
    manager.SendHeart();
    EXPECT_FALSE(network.Connected());
}

}  // namespace
