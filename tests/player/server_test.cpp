// The player's store and the game server: what arrives at the sign-in, what goes out, and how the server ends it.
#include "core/generator_type.h"
#include "model/formation/formation_info.h"
#include "model/hero/partner_info.h"
#include "model/hero_store.h"
#include "net/network_manager.h"
#include "player/endless_state.h"
#include "player/player_requests.h"
#include "player/player_services.h"
#include "player/rune_sets.h"
#include "player/rune_store.h"
#include "player/store.h"
#include "player/week_quiz.h"
#include "schema/gear.wire.h"
#include "schema/hero.wire.h"
#include "schema/player.wire.h"
#include "schema/quiz.wire.h"
#include "schema/tables/contract_rows.wire.h"
#include "schema/tutorial.wire.h"
#include "ui/notice/confirm_window.h"

namespace game {
namespace {

struct Online : Store {
    Online() {
        sample::Session::heard = [this](std::string_view request) { sent_.emplace_back(request); };
        // Without this step in the frame nothing that arrives would be handled, and until() would
        // wait in vain.
        client.world.onStep(engine::World::Step::Input, [] { NetworkManager::Instance().Update(); });
        // This runs at every successful connection, so a reconnection signs in as well.
        connected_ = NetworkManager::Instance().networkNotif.add([](NetworkType state) {
            if (state != NetworkType::ConnectSucceed) return;
            NetworkManager::Instance().InitSerialNum();
            NetworkManager::Instance().SendMsgToServer(
                NFMsg::AccountReq{.idActor = 10002, .version = 1, .accountID = "0_", .pwd = "x"});
        });
        loaded_ = server.actionLoadUserEnd.add([this](const NFMsg::LoadUserEndAck&, bool) { ++loads; });
        client.server().run([this] { client.server().player(10002); });  // no newcomer
        connect();
    }
    // The server stops before the recorder is cleared, so its thread can no longer call into a
    // fixture that is going away.
    ~Online() override {
        NetworkManager::Instance().DisconnectToServer();
        client.stopServer();
        sample::Session::heard = nullptr;
    }

    void connect() {
        const int before = loads;
        NetworkManager::Instance().ConncetToServer("127.0.0.1", client.server().gamePort());
        ok = client.until([&] { return loads > before; });
    }
    // Everything that was asked for since the last time. The server answers in order: with this, all has arrived.
    std::vector<std::string> requests() {
        bool answered = false;
        const auto guide = team.actionGuide.add([&](const std::string&, bool) { answered = true; });
        // The number gives each marker its own text: 31|1, then 31|2.
        const std::string last = engine::join("31|", ++asked_);
        NetworkManager::Instance().SendMsgToServer(NFMsg::GuideReq{.info = last});
        EXPECT_TRUE(client.until([&] { return answered; }));
        std::vector<std::string> all;
        // Taken in the server's thread, because that thread writes the list. The exchange leaves
        // it empty for the next call.
        client.server().run([&] { all = std::exchange(sent_, {}); });
        // Pings are not what a test asks for, and they could stand anywhere in the list.
        std::erase(all, "cPing 0");
        EXPECT_EQ(all.back(), "cGuide " + last);
        all.pop_back();
        return all;
    }
    bool ok = false;
    int loads = 0;

private:
    int asked_ = 0;
    std::vector<std::string> sent_;  // to the server; its thread writes it
    engine::Subscription connected_, loaded_;
};

TEST_F(Online, TheSignInFillsTheStore) {
    ASSERT_TRUE(ok);
    EXPECT_EQ(team.name, "Test");
    EXPECT_EQ(team.id, 10002);
    EXPECT_EQ(team.Level(), 30);
    EXPECT_EQ(team.Gold(), 100000);
    EXPECT_EQ(team.Money(), 500);
    EXPECT_EQ(team.GetItemCountByConfigID(15), 50);
    std::vector<int> kinds;
    for (const PartnerPtr& hero : team.GetCombatPartners(*team.GetFormation(FormationType::adventure)))
        kinds.push_back(hero->ConfigID());
    EXPECT_EQ(kinds, (std::vector{1001, 1002, 1003}));
    EXPECT_EQ(heroStore().GetPartner(1), team.GetPartner(1));

    // After a lost connection the same objects are there.
    const PartnerPtr hero = team.GetPartner(1);
    client.server().run([this] { client.server().sessions().at(0)->ending = true; });
    ASSERT_TRUE(client.until([] { return !NetworkManager::Instance().Connected(); }));
    // From here the store keeps its actions mute, until connect() has brought a complete load.
    EventGenerator::FireEvent(GeneratorType::ReConnectBegin);
    EXPECT_TRUE(team.ActionMute());
    connect();
    ASSERT_TRUE(ok);
    EXPECT_FALSE(team.ActionMute());
    EXPECT_EQ(team.GetPartner(1), hero);
    EXPECT_EQ(team.GetPartnerCount(), 3);
}

TEST_F(Online, OnlyWhatMakesSenseGoesOut) {
    ASSERT_TRUE(ok);
    // Throws away what the sign-in itself has sent.
    requests();
    const auto wait = [this](double time) { seconds(time); };
    // The second call comes 0.3 seconds after the first and is dropped; the third comes 0.6
    // seconds after the first and goes out. So a dropped call does not start the wait anew.
    team.requests->PartnerFateLevelUp(1);
    wait(0.3);
    team.requests->PartnerFateLevelUp(2);
    wait(0.3);
    team.requests->PartnerFateLevelUp(3);
    EXPECT_EQ(requests(), (std::vector<std::string>{"cPartnerFateLevelUp 1", "cPartnerFateLevelUp 3"}));

    team.services->NpcReward(1);
    team.services->NpcReward(2);
    EXPECT_EQ(requests(), std::vector<std::string>{"cNpcReward 1"});

    // Rune 7 now belongs to set 2. RuneSell() strikes such a rune from the caller's list, so {7}
    // sells nothing and {7, 8} sells only 8. Both calls together ask once to take 7 out of the
    // set.
    says(NFMsg::QueryRuneSetsAck{.sets = {{.index = 2, .runes = {7}}}});
    std::vector<std::int64_t> runes{7};
    team.runes->RuneSell(runes);
    runes = {7, 8};
    team.runes->RuneSell(runes);
    EXPECT_EQ(runes, std::vector<std::int64_t>{8});
    // A set must not name a rune that is gone.
    EXPECT_EQ(requests(), (std::vector{wire::Serialize(NFMsg::RuneSetOperateReq{.isAdd = 2, .index = 2, .id = 7}),
                                       wire::Serialize(NFMsg::RuneSellReq{.runes = {8}})}));

    // Player 2 is already among the upvoted, so only 3 goes out. Once the answer for 3 is in, 4 is
    // not sent either.
    says(NFMsg::UpvotePlayerAck{.playerid = {1, 2}});
    team.services->UpvotePlayer(2);
    team.services->UpvotePlayer(3);
    says(NFMsg::UpvoteAck{.playerid = 3, .upvote_count = 1});
    team.services->UpvotePlayer(4);
    EXPECT_EQ(requests(), std::vector<std::string>{"cUpvote 3"});

    const RecommendData game{.id = 5, .bindFlag = 3};
    // The account is 42 x 10000 + 7 = 420007. With 214749 it would be 2147490007, beyond the
    // largest 32-bit int, 2147483647, so nothing is sent.
    team.services->BindGames(game, 42, 7);
    team.services->BindGames(game, 214749, 7);  // would name another account
    EXPECT_EQ(requests(), std::vector<std::string>{"cBindGames 5 420007 1"});

    // The answer to question 4 of player 9 is already here, so only question 5 is asked for.
    says(NFMsg::QueryOtherQuestionAck{.playerid = 9, .config = 4, .type = 3});
    team.quiz->QueryOtherQuestion(9, 4);
    team.quiz->QueryOtherQuestion(9, 5);
    EXPECT_EQ(requests(), std::vector<std::string>{"cQueryOtherQuestion 9 5"});

    team.endless->MercenarySetLimit(2, {3, 17, 5});
    EXPECT_EQ(requests(), std::vector<std::string>{"cMercenarySetLimit 2 3,17,5"});
}

TEST_F(Store, AKickAlwaysLeadsBackToTheSignIn) {
    int left = 0;
    team.actionGotoLogin.listen([&] { ++left; });
    // Gives the window only if it is open after two frames, and null otherwise.
    const auto question = [this] {
        client.frames(2);
        auto* window = ui().FindWindow<ConfirmWindow>();
        return window && window->HasOpen() ? window : nullptr;
    };
    for (const int type : {2, 7}) {  // 7: nobody knows it
        says(NFMsg::YoungTipAck{.type = type});
        ASSERT_TRUE(question()) << type;
        question()->OnOk();
        seconds(1);
    }
    EXPECT_EQ(left, 2);
    EXPECT_TRUE(team.IsKicked);

    LoaderManager::Instance->ClearLanguage();  // and with it the notices
    const engine::LogCapture missing;
    // No question is confirmed this time: without its text the kick leads to the sign-in at once.
    says(NFMsg::KickLogoutAck{});
    EXPECT_EQ(left, 3);
}

}  // namespace
}  // namespace game
