// What the local server's features share.
#include <gtest/gtest.h>

#include "battle/engine/api.h"
#include "sample/server/battle/battles.h"
#include "sample/server/levels.h"
#include "sample/server/local_server.h"
#include "sample/server/rivals.h"
#include "sample/server/shop.h"
#include "sample/server/stock.h"

namespace sample {
namespace {

struct ServerPieces : testing::Test {
    LocalServer server;
    Session session{-1, server};
    ServerPieces() {
        server.run([this] { server.clock.standStill(); });
        session.player = &server.player01();
    }
};

TEST_F(ServerPieces, AShopChecksTheStockAndTheWholePrice) {
    using enum game::AttributeName;
    const Shop shop{"test", {{.id = 1, .item = 2016, .stock = 3, .price = 40, .currency = jialan_gold, .count = 2}}};
    Stock stock(session);
    stock.set(jialan_gold, 100);
    const int before = stock.count(2016);
    for (const int count : {0, -1, 3, 4}) EXPECT_FALSE(shop.buy(session, 1, count)) << count;
    EXPECT_EQ(shop.buy(session, 1, 2), 1);
    EXPECT_EQ(stock.get(jialan_gold), 20);
    EXPECT_EQ(stock.count(2016), before + 4);
    stock.set(jialan_gold, 100);
    EXPECT_FALSE(shop.buy(session, 1, 2));
    EXPECT_EQ(shop.list(session).at(0).count, 1);
}

TEST_F(ServerPieces, LaterWorkGoesByTheServersClock) {
    EXPECT_EQ(server.clock.now() - server.clock.today(), 16 * Clock::hour);
    std::string done;
    session.later(5, [&](Session&) { done += "second "; });
    session.later(2, [&](Session&) { done += "first "; });
    session.cancel(session.later(1, [&](Session&) { done += "cancelled "; }));
    server.clock.advance(1.9);
    session.doDueWork();
    EXPECT_EQ(done, "");
    server.clock.advance(4);
    EXPECT_FALSE(session.doDueWork());
    EXPECT_EQ(done, "first second ");
}

TEST_F(ServerPieces, ThePlayerStandsAmongTheRivalsByHisScore) {
    const std::vector<Ranked> all = board(session, 1850, 2000);
    EXPECT_EQ(all.at(1).id, rival(2).id);
    EXPECT_EQ(all.at(2).id, session.player->id);
    EXPECT_EQ(all.at(2).team.size(), 3u);
    EXPECT_EQ(all.back().place, rivalCount + 1);
}

TEST_F(ServerPieces, LineupsCountAtTheLevelOfTheirSide) {
    constexpr int humans = 101, attackAtFirst = 97, attackAtThird = 99, monsters = 101;
    const auto sideAfter = [&](int level) {
        session.player->of<LineupLevels>().raised[humans] = level;
        const Fight fight{.combat = monsters, .first = playerSide(*session.player), .second = mobSide(monsters)};
        return playOut(server, *session.player, fight).combat;
    };
    const auto first = sideAfter(1), third = sideAfter(3);
    EXPECT_TRUE(first->teamList[0]->HasBuff(attackAtFirst) && !first->teamList[0]->HasBuff(attackAtThird));
    EXPECT_TRUE(third->teamList[0]->HasBuff(attackAtThird));
    EXPECT_FALSE(third->teamList[1]->HasBuff(attackAtFirst));
}

}  // namespace
}  // namespace sample
