#include <gtest/gtest.h>

#include "doors/social.h"
#include "sample/server/rivals.h"
#include "schema/shares_util.h"
#include "social/ranks/rank_manager.h"
#include "support/game.h"

namespace game {
namespace {

struct Ranks : Game {
    RankManager& ranks() { return *RankManager::Instance; }
    template <class Request> std::size_t asked() {
        frames(3);
        return sent<Request>().size();
    }
    // A list of one record, as the web service writes it.
    template <class Record> static std::string listOf(const Record& record) {
        const std::string bytes = wire::encode(record);
        return wire::toBase64(std::string{'\x0a', char(bytes.size())} + bytes);
    }
};

TEST_F(Ranks, ABoardIsReusedForAMinuteUnlessItIsEmptyOrCleared) {
    receive(NFMsg::JiaLanRankAck{});
    EXPECT_FALSE(ranks().IsFresh(ServerRankType::JiaLanRank));
    const NFMsg::JiaLanRankAck board{.ranks = {{.id = 1}}, .mylevel = 7};
    receive(board);
    EXPECT_TRUE(ranks().IsFresh(ServerRankType::JiaLanRank));
    ranks().ClearRankQueryTime();
    EXPECT_FALSE(ranks().IsFresh(ServerRankType::JiaLanRank));
    EXPECT_EQ(ranks().Boards().jiaLan.myRank, 7);

    receive(board);
    seconds(59);
    EXPECT_TRUE(ranks().IsFresh(ServerRankType::JiaLanRank));
    seconds(2);
    EXPECT_FALSE(ranks().IsFresh(ServerRankType::JiaLanRank));
}

TEST_F(Ranks, TheGeneralBoardIsReusedOnlyForItsScopeAndFilters) {
    const struct {
        int cross, career;
        std::size_t requests;
    } steps[] = {{0, 0, 1}, {0, 0, 1}, {1, 0, 2}, {0, 0, 2}, {0, 3, 3}, {1, 0, 3}};
    for (const auto& step : steps) {
        ranks().LoadServiceRank(step.cross, step.career, 0);
        EXPECT_EQ(asked<NFMsg::LoadAllServiceRankReq>(), step.requests);
    }
}

TEST_F(Ranks, AHerosAnswerServesOnlyThatHero) {
    const sample::Rival& other = sample::rival(1);
    for (const auto& [hero, requests] : {std::pair(0u, 1u), {0u, 1u}, {1u, 2u}}) {
        ranks().QueryServiceRankPartner(other.id, 0, other.heroes[hero].configID);
        EXPECT_EQ(asked<NFMsg::QueryServiceRankPartnerReq>(), requests);
    }
}

TEST_F(Ranks, TheArenasLeaderIsTheFirstRowAsItCame) {
    receive(NFMsg::ArenaRankQueryAck{.rankInfo = {{.id = 1, .name = "A", .nowRank = 1, .frontMyRank = 5},
                                                  {.id = 2, .nowRank = 9},
                                                  {.id = 3, .nowRank = 4}}});
    EXPECT_EQ(ranks().Boards().arena.rankInfo[0].id, 3);
    receive(NFMsg::ArenaRankQueryAck{});
    EXPECT_EQ(Door::ArenaTopPlayer()->topName, "A");
}

TEST_F(Ranks, ThePlayersOwnIdEmptiesTheFunGameBoard) {
    receive(NFMsg::FunGameRankAck{{{.id = 1}}});
    ASSERT_TRUE(ranks().Boards().funGame.HasRows());
    receiveText("sFunGameRank 10001");
    EXPECT_FALSE(ranks().Boards().funGame.HasRows());
}

TEST_F(Ranks, VortalStatisticsListOnlyThoseWhoFought) {
    receive(NFMsg::VortalDataQueryAck{{{1001, {0, 40}, {0, 9}}, {1002, {50}, {3}}, {1003, {0, 70}, {0, 2}}}});
    const auto list = ranks().GetVortalDataList(1, RankManager::VortalSort::WinsFalling);
    ASSERT_EQ(list.size(), 2);
    EXPECT_EQ(std::pair(list[1].id, list[1].Rank), std::pair(std::int64_t(1001), 2));
}

TEST_F(Ranks, WebRepliesKeepWhatCanBeRead) {
    allowError("damaged record");
    const auto fight = [](int time, const char* video) {
        return SharesUtil::Serialize(NFMsg::VortalHistroyRecord{.time = time}) + "|" +
               listOf(NFMsg::VortalHistroyPartner{.video = video});
    };
    ranks().UpdateVortalWarHistory(fight(5, "old") + "&alone&%%|%%&" + fight(9, "newest") + "&" + fight(5, "again"));
    ranks().UpdateVortalWarHistory("0");
    const auto& fights = ranks().Boards().vortalHistory.rankInfo;
    ASSERT_EQ(fights.size(), 2);
    EXPECT_EQ(fights[0].partners.at(0).video + fights[1].partners.at(0).video, "newestagain");

    receive(NFMsg::EternalRankQueryAck{.players = {{.id = 7, .name = "Ann"}}});
    std::vector<std::string> told;
    const auto heard = ranks().actionQueryEternalRankPartner.add(
        [&](std::int64_t, const std::string& name, const FormationPartners& team) {
            told.push_back(name + std::to_string(team.at(0).patnerid));
        });
    ranks().UpdateEternalRankPartner("7");
    ranks().UpdateEternalRankPartner("7|<" + listOf(NFMsg::MsgFormationPartner{.patnerid = 1003}) + ">");
    ranks().QueryEternalRankPartner(7, 1);
    EXPECT_EQ(told, (std::vector<std::string>{"Ann1003", "Ann1003"}));
}

}  // namespace
}  // namespace game
