#include "doors/vortal.h"

#include "core/game_time.h"
#include "engine/text/literal.h"
#include "model/hero/partner_info.h"
#include "modes/vortal/pages/vortal_war_rank_page.h"
#include "modes/vortal/vortal_war_array_window.h"
#include "modes/vortal/vortal_war_end_window.h"
#include "modes/vortal/vortal_war_manager.h"
#include "modes/vortal/vortal_war_seek_page.h"
#include "modes/vortal/vortal_war_window.h"
#include "player/city_event.h"
#include "player/team_manager.h"
#include "sample/server/hero/heroes.h"
#include "sample/walks/support/fighting.h"
#include "schema/tables/contest_rows.wire.h"
#include "social/ranks/rank_manager.h"
#include "support/game.h"

namespace game {
namespace {

using sample::heroId;

struct VortalWarTest : Game {
    VortalWarManager& war = *VortalWarManager::Instance;
    TeamManager& team = *TeamManager::Instance;

    VortalWarSeekPage& open() {
        Door::OpenVortalWar();
        UNTIL(canTap("VortalWarSeekPage/defence"));
        return *static_cast<VortalWarSeekPage*>(window<VortalWarWindow>().GetCurPage());
    }
    // One hero in each.
    void save(bool isDef, std::array<int, Vortal::battleTypes> kinds) {
        VortalWarManager::Formations formations;
        for (std::size_t i = 0; i < kinds.size(); ++i) formations[i] = {{.pos = 2, .partnerid = heroId(kinds[i])}};
        war.SetFormation(formations, isDef);
        frames(2);
    }
    VortalWarArrayWindow& arrange(bool isDef) {
        auto* array = UIManager::Instance()->OpenWindowByParam<VortalWarArrayWindow>({isDef});
        frames(2);
        return *array;
    }
    void offer(NFMsg::VortalSeekAck round) {
        round.teams = {{.id = 7, .name = "[ff0000]Red"}, {.id = 8, .name = "Blue"}};
        receive(round);
    }
    PartnerInfo& hero(int kind) { return *team.GetPartnerByConfigID(kind); }
};

TEST_F(VortalWarTest, PointsFallIntoBands) {
    for (const auto& [points, band] : {std::pair{-5, 1}, {1199, 1}, {1200, 2}, {999999, 4}, {1000000, 0}}) {
        const VortalWarRankData* found = war.GetVortalWarRankData(points);
        EXPECT_EQ(found ? found->id : 0, band) << points;
    }
    EXPECT_EQ(war.GetNextRank(war.GetVortalWarRankData(0))->id, 2);
    EXPECT_FALSE(war.GetNextRank(war.GetVortalWarRankData(2000)));
    EXPECT_FALSE(war.GetNextRank(nullptr));
}

TEST_F(VortalWarTest, TheStreakMultipliesWithOneDecimal) {
    VortalWarSeekPage& page = open();
    for (const auto& [streak, shown] : {std::pair{0, "1.0"}, {5, "1.5"}, {25, "2.0"}}) {
        offer({.liansheng = streak});
        EXPECT_EQ(page.mLabXiShu->text(), shown);
    }
}

TEST_F(VortalWarTest, ButtonsRefuseWhatIsUsedUp) {
    VortalWarSeekPage& page = open();
    page.OnClickAuto();
    UNTIL(seesNotice(83));
    save(true, {1001, 1002, 1003, 1005, 1006});
    EXPECT_TRUE(canTap("VortalWarSeekPage/auto"));

    offer({.count = 5, .recount = 3, .useZSCount = 5, .canbuycount = 3});
    EXPECT_EQ(page.mLabRefresh->text(), "Refresh (0/5)");
    tap("VortalWarSeekPage/opponent1");
    for (const auto& [button, notice] : {std::pair{"refresh", 3019}, {"buy", 85}, {"challenge", 3034}}) {
        tap(engine::join("VortalWarSeekPage/", button));
        until([&] { return seesNotice(notice); }, 5, button);
    }
    EXPECT_TRUE(sent<NFMsg::VortalSeekRefreshReq>().empty() && sent<NFMsg::VortalSeekAutoReq>().empty());
    tap("VortalWarSeekPage/opponent1");
    EXPECT_EQ(page.NowID(), 0);
}

TEST_F(VortalWarTest, AChallengeIsBoughtAfterAQuestion) {
    open();
    save(true, {1001, 1002, 1003, 1005, 1006});
    tap("VortalWarSeekPage/buy");
    confirm();
    UNTIL(sees("Challenges left: 6/5"));
    EXPECT_EQ(team.Money(), 4950);

    team.SetMoney(49);
    tap("VortalWarSeekPage/buy");
    confirm();
    frames(2);
    EXPECT_EQ(sent<NFMsg::VortalBuyCountReq>().size(), 1u);
}

TEST_F(VortalWarTest, NewOpponentsThatCannotBePaidSaySo) {
    open();
    save(true, {1001, 1002, 1003, 1005, 1006});
    offer({.recount = 3});
    team.SetMoney(19);
    tap("VortalWarSeekPage/refresh");
    UNTIL(seesNotice(2));
    EXPECT_TRUE(sent<NFMsg::VortalSeekRefreshReq>().empty());
}

TEST_F(VortalWarTest, OnlyThreeDifferentBattlesEndAChallenge) {
    VortalWarSeekPage& page = open();
    RankManager::Instance->QueryVortalWarRank();
    offer({});
    receive(NFMsg::VortalSeekCombatAck{.id = 7, .types = {4, 0, 2}, .time = GameTime::CurrentTime()});
    tap("VortalWarSeekPage/opponent2");
    UNTIL(sees(engine::literal("[ff0000]Red") + "."));
    EXPECT_EQ(page.NowID(), 7);

    for (const auto& [type, won] : {std::pair{4, 0}, {4, 1}, {0, 1}})
        receive(NFMsg::VortalBattleEndAck{type, won, "replay", 7});
    receive(NFMsg::VortalSeekAck{.teams = {{.id = 7, .isInCombat = 1}}});  // to who has looked away meanwhile
    EXPECT_EQ(page.mGamHistory->mLabBiFen->text(), "1:1");
    EXPECT_TRUE(page.mGamHistory->mListBattleUI[1]->mTraWait->active());
    EXPECT_TRUE(page.mGamHistory->mListBattleUI[2]->mTraFalse->active());
    EXPECT_TRUE(RankManager::Instance->Boards().vortalWar.HasRows());
    EXPECT_EQ(sent<NFMsg::VortalSeekQueryReq>().size(), 1u);

    receive(NFMsg::VortalBattleEndAck{2, 1, "replay", 7});
    UNTIL(sent<NFMsg::VortalSeekQueryReq>().size() == 2 && !war.NowInBattleTeam());
    EXPECT_FALSE(RankManager::Instance->Boards().vortalWar.HasRows());
    EXPECT_TRUE(team.GetDotShow(CityEventType::VortalWar));

    allowError("VortalWarTeamInfo is NULL,ID:99");
    receive(NFMsg::VortalSeekCombatAck{.id = 99, .types = {0, 1, 2}});
    EXPECT_TRUE(war.BattleResults().empty() && !war.NowInBattleTeam());
}

TEST_F(VortalWarTest, TheRoundIsAskedForAgainAfterAReconnection) {
    open();
    sample::cutConnection(*this);
    UNTIL(sent<NFMsg::VortalSeekQueryReq>().size() == 2);
}

TEST_F(VortalWarTest, ReportsWaitAndAreShownInTurn) {
    constexpr int threeInTheAfternoon = 15 * 3600;
    receive(NFMsg::VortalSeekBattleReportAck{
        {{.wincount = 1, .jifen = 1190, .addjifen = -20, .time = threeInTheAfternoon}}});
    Door::OpenVortalWar();
    auto& end = station<VortalWarEndWindow>("lost");
    receive(NFMsg::VortalSeekBattleReportAck{{{.wincount = 2, .jifen = 2100, .addjifen = 50}}});
    EXPECT_EQ(end.mLabScore->text(), "1:2");
    EXPECT_EQ(end.mTrWinWord->parent(), &end.mSprResult_Other->object());
    EXPECT_EQ(end.mLabNowJiFen->text() + end.mLabAddJiFen->text(), "1210-20");
    EXPECT_EQ(end.mLabOldDuanwei->text() + end.mLabNewDuanwei->text(), "SilverBronze");
    EXPECT_EQ(end.mLabTime->text(), "1970/01/01 15:00:00");

    team.OperaNewMsg(CityEventType::VortalWar, true);
    tap("VortalWarEndWindow/close");
    EXPECT_EQ(end.mTrWinWord->parent(), &end.mSprResult_Mine->object());
    EXPECT_TRUE(sees("You hold the highest rank"));
    EXPECT_FALSE(team.GetDotShow(CityEventType::VortalWar));
    tap("VortalWarEndWindow/close");
    EXPECT_FALSE(end.HasOpen());
}

TEST_F(VortalWarTest, AnUnfinishedDefenceWaitsForItsOwnSideOnly) {
    open();
    VortalWarArrayWindow& array = arrange(true);
    array.OnFormationFunc(heroId(1001), 2);
    array.OnFormationFunc(heroId(1002), 3);
    UNTIL(seesNotice(3015));
    array.OnClickOK();
    UNTIL(seesNotice(83));
    array.OnClickClose();
    EXPECT_EQ(arrange(true).Working().size(), 1u);
    array.OnClickClose();
    EXPECT_TRUE(arrange(false).Working().empty());
    EXPECT_TRUE(sent<NFMsg::VortalFormationReq>().empty());
    EXPECT_EQ(hero(1001).VortalWarFormationDef(), -1);
}

TEST_F(VortalWarTest, TakingOverTheDefenceFreesTheOldAttackers) {
    open();
    save(true, {1001, 1002, 1003, 1005, 1006});
    save(false, {1007, 1008, 1009, 1011, 1001});
    EXPECT_EQ(hero(1001).VortalWarFormationAttack(), vortal_10v10);
    const std::int64_t opponent = war.ListSeekTeam().at(0).id;
    tap("VortalWarSeekPage/opponent1");
    tap("VortalWarSeekPage/challenge");
    tap("VortalWarArrayWindow/second");
    EXPECT_EQ(hero(1001).VortalWarFormationAttack(), vortal_1v1);
    EXPECT_EQ(hero(1007).VortalWarFormationAttack(), -1);

    offer({});  // a new round beneath the window doesn't change whom he challenges
    tap("VortalWarArrayWindow/ok");
    UNTIL(sees("Formation 3v3 still has free places"));
    confirm();
    allowError("VortalWarTeamInfo is NULL");
    UNTIL(!sent<NFMsg::VortalSeekCombatReq>().empty());
    EXPECT_EQ(sent<NFMsg::VortalSeekCombatReq>()[0].id, opponent);
}

TEST_F(VortalWarTest, TheChallengeOutlastsALookAtAHero) {
    const VortalWarSeekPage& page = open();
    save(false, {1001, 1002, 1003, 1005, 1006});
    tap("VortalWarSeekPage/opponent2");
    tap("VortalWarSeekPage/challenge");
    const std::int64_t opponent = page.NowID();
    tap("VortalWarArrayWindow/heroes/1001");
    tap("PartnerWindow/mWdRight/close");
    tap("VortalWarArrayWindow/ok");
    confirm();  // the teams have free places
    UNTIL(war.NowInBattleTeam());
    EXPECT_EQ(war.NowInBattleTeam()->id, opponent);
}

TEST_F(VortalWarTest, ThePlayerCannotBefriendHimselfInTheRanking) {
    open();
    tap("VortalWarWindow/VortalWarRank");
    auto& page = *static_cast<VortalWarRankPage*>(window<VortalWarWindow>().GetCurPage());
    UNTIL(page.board.Find(team.id));
    for (const std::int64_t player : {page.board.Rows()[0].id, team.id}) {
        page.board.Tap(RankRow(*page.board.Find(player)));
        seconds(0.5);
        EXPECT_EQ(canTap(page.mTraAddFriend), player != team.id);
    }
}

TEST_F(VortalWarTest, BeforeTheSeasonTheWindowCountsDown) {
    team.SetCityEvent(CityEventType::VortalWar, 0, int(GameTime::CurrentTime()) + 8, false);
    Door::OpenVortalWar();
    VortalWarWindow& shown = station<VortalWarWindow>("waiting");
    EXPECT_EQ(shown.GetCurrPage(), VortalWarPageType::VortalWarWait);
    tap("VortalWarWindow/VortalWarRank");
    tap("VortalWarWindow/VortalWarSeek");
    EXPECT_EQ(shown.GetCurrPage(), VortalWarPageType::VortalWarWait);
    EXPECT_TRUE(sent<NFMsg::VortalSeekQueryReq>().empty());

    UNTIL(canTap("VortalWarSeekPage/defence"));
    tap("VortalWarWindow/close");
    UNTIL(canTap("MainWindow/bag"));
}

}  // namespace
}  // namespace game
