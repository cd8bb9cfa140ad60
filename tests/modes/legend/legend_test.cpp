#include "doors/legend.h"

#include "battle/play/screen/details/soldier_settlement_window.h"
#include "modes/legend/challenge/legend_challenge_window.h"
#include "modes/legend/challenge/legend_contest_record_window.h"
#include "modes/legend/challenge/legend_war_combat_end_window.h"
#include "modes/legend/finals/legend_contest_bet_window.h"
#include "modes/legend/formation/legend_order_window.h"
#include "modes/legend/formation/legend_war_array_window.h"
#include "modes/legend/legend_contest_history_page.h"
#include "modes/legend/legend_contest_manager.h"
#include "modes/legend/legend_contest_rank_page.h"
#include "modes/legend/legend_contest_window.h"
#include "player/city_event.h"
#include "player/team_manager.h"
#include "sample/walks/contests/teams.h"
#include "sample/walks/support/fighting.h"
#include "social/ranks/rank_manager.h"
#include "support/game.h"
#include "ui/notice/pop_queue.h"

namespace game {
namespace {

using sample::heroId;

TEST(LegendRules, ScoresAndBetStatesAreDecoded) {
    EXPECT_EQ(Legend::WinsOfScore(31), std::pair(3, 1));
    EXPECT_EQ(Legend::WinsOfScore(3), std::pair(0, 3));
    EXPECT_EQ(Legend::WinsOfScore(310), std::pair(0, 0));
    for (const auto& [state, drawn] :
         {std::pair{100, betOpen}, {101, betOnFirst}, {205, betNone}, {4, betNone}, {-1, betNone}})
        EXPECT_EQ(Legend::GetBetState(state), drawn) << state;
}

TEST(LegendRules, RepliesKeepOnlyTheirGoodParts) {
    const std::string lines = sample::listText<NFMsg::MsgLegendHistoryLogData>({{.isP1Win = 1}, {.teamIndex = 2}});
    const std::string match = SharesUtil::Serialize(NFMsg::MsgLegendHistoryRecord{.myname = "A"}) + "||" + lines;
    const auto matches = Legend::MatchesOfReply(match + "&&" + lines + "&" + match + "|" + lines + "&" + match);
    ASSERT_EQ(matches.size(), 2u);
    EXPECT_EQ(matches[1].battles.at(1).fightNum, 2);
    EXPECT_TRUE(matches[1].battles[0].isWin && !matches[1].battles[1].isWin);
    EXPECT_EQ(Legend::BattlesOfResult(match + "&" + lines + "|").size(), 2u);
    EXPECT_TRUE(Legend::BattlesOfResult("0").empty() && Legend::BattlesOfResult("").empty());
}

struct LegendContestTest : Game {
    LegendContestManager& contest = *LegendContestManager::Instance;
    TeamManager& team = *TeamManager::Instance;
    UIManager& windows = *UIManager::Instance();

    void open(bool finals = false) {
        player().of<sample::LegendContest>().finals = finals;
        sample::giveLegendDefence(player());
        Door::OpenLegendContest();
        station<LegendContestWindow>("contest");
    }
    template <class Page> Page& page() { return *static_cast<Page*>(window<LegendContestWindow>().GetCurPage()); }
    LegendChallengeWindow& present(std::initializer_list<bool> outcomes) {
        auto& shown = *windows.OpenWindowByParam<LegendChallengeWindow>({.name = "Alder"});
        for (const bool won : outcomes) contest.OnCombatRoundEnd(won);
        frames(2);
        return shown;
    }
    static int marks(const auto& row) {
        return int(std::ranges::count_if(row, [](const auto& mark) { return mark->active(); }));
    }
};

TEST_F(LegendContestTest, RefreshesAreFreeThenPaidThenGone) {
    open();
    tap("LegendContestCombatPage/refresh");
    tap("LegendContestCombatPage/refresh");
    UNTIL(sees("Free: 1/2"));
    EXPECT_EQ(sent<NFMsg::LegendWarRefreshReq>().size(), 1u);

    std::vector<int> paid;
    for (int i = 0; i < 4; ++i) {
        const int before = team.Money();
        contest.ReqRefresh();
        frames(3);
        paid.push_back(before - team.Money());
    }
    EXPECT_THAT(paid, testing::ElementsAre(0, 10, 20, 20));
    contest.ReqRefresh();
    UNTIL(seesNotice(3019));
    receive(NFMsg::LegendWarRefreshAck{.refresh_count = 2, .paid_refresh_count = 1});
    team.SetMoney(15);
    contest.ReqRefresh();
    UNTIL(seesNotice(3199));
    EXPECT_EQ(sent<NFMsg::LegendWarRefreshReq>().size(), 5u);
}

TEST_F(LegendContestTest, TheDotShowsAShortDefenceOrChallengesLeft) {
    const Positions one{{.pos = 0, .partnerid = heroId(1001)}};
    for (const auto& [limit, used, dot] : {std::tuple{1, 5, false}, {2, 5, true}, {1, 4, true}}) {
        receive(NFMsg::QueryLegendWarAck{
            .combat_count = used, .def_list = {{1, one}, {2, one}, {3, one}}, .curLimit = limit});
        EXPECT_EQ(team.GetDotShow(CityEventType::LegendContest), dot) << limit << ' ' << used;
    }
    receive(NFMsg::LegendWarCombatResultAck{.rank = 3, .point = 9});  // he has neither rank nor points
    EXPECT_EQ(contest.Rank, 0);
}

TEST_F(LegendContestTest, TeamsAreCheckedBeforeTheChallenge) {
    open();
    const LegendPlayer opponent = contest.GetPlayers().at(0);
    tap("LegendContestCombatPage/challenge");
    auto& array = station<LegendWarArrayWindow>("empty");
    array.OnClickFormation(2);
    array.OnFormationFunc(heroId(1001), 2);
    array.OnClickOK();
    UNTIL(sees("Empty teams: 1, 3"));

    array.OnClickSetIndex();
    array.OnClickUseFormation(
        FormationInfo(Positions{{0, heroId(1005)}, {1, heroId(1006)}, {2, heroId(1007)}, {3, heroId(1001)}}));
    array.OnClickOK();
    UNTIL(sees("Formation 1 still has free places"));
    confirm();
    UNTIL(seesNotice(3198));
    EXPECT_TRUE(sent<NFMsg::LegendWarFormationSaveReq>().empty());

    array.OnClickSetIndex();
    array.OnClickOK();
    receive(NFMsg::LegendWarRefreshAck{});  // he is no longer on offer
    EXPECT_EQ(station<LegendChallengeWindow>("challenge").labName2->text(), opponent.name);
    EXPECT_FALSE(array.HasOpen());
}

TEST_F(LegendContestTest, UnsavedTeamsOutlastALookAtAHeroButNotTheirWindow) {
    open();
    tap("LegendContestCombatPage/challenge");
    window<LegendWarArrayWindow>().OnFormationFunc(heroId(1015), 2);
    const std::string title = window<LegendWarArrayWindow>().mLabWindowName->text();
    tap("LegendWarArrayWindow/heroes/1001");
    UNTIL(!opened<LegendWarArrayWindow>());
    windows.DistoryWindow<LegendWarArrayWindow>();
    tap("PartnerWindow/mWdRight/close");
    auto& array = station<LegendWarArrayWindow>("back");
    EXPECT_EQ(array.teams.TeamOf(heroId(1015)), 1);
    EXPECT_EQ(array.mLabWindowName->text(), title);

    array.Close();
    LegendWarArrayWindow::Open(0);
    EXPECT_EQ(array.teams.TeamOf(heroId(1015)), 0);
    EXPECT_EQ(array.teams.TeamOf(heroId(1008)), 3);
}

TEST_F(LegendContestTest, AChangedOrderIsSavedAndNoOther) {
    open();
    const auto reorder = [this] {
        return windows.OpenWindowByParam<LegendOrderWindow>({true, contest.GetMyFormations(true)});
    };
    LegendOrderWindow& order = *reorder();
    frames(2);
    const float top = order.pans[0]->localPosition().y;
    order.OnClickDown();
    frames(2);
    order.OnClickClose();
    reorder();
    seconds(1);
    EXPECT_EQ(order.pans[0]->localPosition().y, top);
    order.OnClickConfirm();
    frames(2);
    EXPECT_TRUE(sent<NFMsg::LegendWarFormationSaveReq>().empty());

    reorder();
    order.OnClickDown();
    order.OnClickUp();  // too soon
    seconds(1);
    order.OnClickUp2();
    order.OnClickConfirm();
    frames(3);
    std::vector<std::int64_t> leaders;
    for (const Positions& one : contest.GetMyFormations(true)) leaders.push_back(one.at(0).partnerid);
    EXPECT_THAT(leaders, testing::ElementsAre(heroId(1005), heroId(1008), heroId(1001)));
}

TEST_F(LegendContestTest, WhatIsMovedBehindASaveStaysWhenItsAnswerComes) {
    open();
    server().lateness = 1.5;
    LegendWarArrayWindow::Open(0);
    auto& array = station<LegendWarArrayWindow>("defence");
    array.OnFormationFunc(heroId(1001), 7);
    tap("LegendWarArrayWindow/ok");
    array.OnFormationFunc(heroId(1002), 8);
    UNTIL(seesNotice(3062));
    EXPECT_EQ(array.teams.CellOf(1, heroId(1001)), 7);
    EXPECT_EQ(array.teams.CellOf(1, heroId(1002)), 8);
    EXPECT_EQ(contest.GetMyFormations(true)[0].at(0).pos, 2);

    tap("LegendWarArrayWindow/order");
    tap("LegendOrderWindow/down1");
    seconds(1);
    tap("LegendOrderWindow/ok");
    EXPECT_EQ(array.teams.CellOf(2, heroId(1002)), 8) << "the new order is shown at once";
}

TEST_F(LegendContestTest, ALostSeriesIsPresentedAtItsOwnPace) {
    open();
    const int rank = contest.Rank;
    LegendChallengeWindow& shown = present({false, true, false, false});
    receive(NFMsg::LegendWarCombatResultAck{.win = 1, .lose = 3, .rank = rank + 1, .point = contest.Point});
    seconds(9);
    EXPECT_EQ(std::pair(marks(shown.sprX), marks(shown.sprX2)), std::pair(1, 1));
    shown.OnClickedClose();
    EXPECT_TRUE(shown.HasOpen() && GameNotice::StopNotice());
    UNTIL(shown.labContinue->active());
    EXPECT_EQ(shown.labBattleRes->text(), "1 : 3");
    EXPECT_EQ(shown.trSprWin->parent(), shown.trLosePoint.get());

    shown.OnClickedClose();
    auto& end = station<LegendWarCombatEndWindow>("lost");
    EXPECT_EQ(end.labGetGold->text(), "1500");
    EXPECT_EQ(end.labCurRank->text(), std::to_string(rank + 1));
    EXPECT_FALSE(end.labCurPoint->object().active());
    end.OnClickRecord();  // the result has no battles
    EXPECT_FALSE(opened<LegendContestRecordWindow>());
}

TEST_F(LegendContestTest, ASeriesCutOffByTheConnectionCanBeLeftAndLeavesNothingBehind) {
    open();
    LegendChallengeWindow& shown = present({true, true});
    sample::cutConnection(*this);
    UNTIL(shown.labContinue->active());
    ASSERT_LT(marks(shown.sprX2), 2);
    shown.OnClickedClose();
    EXPECT_FALSE(shown.HasOpen() || GameNotice::StopNotice() || opened<LegendWarCombatEndWindow>());

    present({});
    seconds(6);
    EXPECT_EQ(marks(shown.sprX2), 0);
    EXPECT_EQ(shown.labProgress->text(), "99%");
}

TEST_F(LegendContestTest, ALostDefenceShowsTheAttackerFirst) {
    open();
    tap("LegendContestWindow/LegendContestHistory");
    UNTIL(canTap("LegendHistoryUI#0"));
    const NFMsg::MsgLegendHistoryRecord record{.myname = "Me", .othername = "He", .pid = 7, .isAtker = 0};
    const NFMsg::MsgLegendHistoryLogData battle{.teamIndex = 1,
                                                .logID = SharesUtil::Serialize(NFMsg::KorSettlementAck{1, {{}, {}}}),
                                                .teamIndex2 = 2,
                                                .isP1Win = 1};
    RankManager::Instance->UpdateLegendWarHistory(SharesUtil::Serialize(record) + "|" +
                                                  sample::listText(std::vector{battle}) + "|" +
                                                  sample::listText<NFMsg::MsgLegendWarFormation>({{1, {}}}));
    tap("LegendHistoryUI#0");
    const auto& cells = page<LegendContestHistoryPage>().scrollHistory->cells();
    auto& row = static_cast<LegendHistoryUI&>(**std::ranges::find(cells, 0, [](auto& one) { return one->CurIndex(); }));
    EXPECT_EQ(row.mLabNameP1->text(), "He");
    EXPECT_EQ(row.mTrWinWord->parent(), &row.mSprP1->object());
    EXPECT_TRUE(row.mTrFail->active());

    tap("LegendContestHistoryPage/choice3");  // the record is short of teams
    tap("LegendContestHistoryPage/record");
    auto& series = station<LegendContestRecordWindow>("record");
    EXPECT_EQ(series.labName->text() + series.labScores->text() + series.labName2->text(), "He1 : 0Me");
    tap("firstLine/statistics");
    auto& statistics = station<SoldierSettlementWindow>("statistics");
    EXPECT_EQ(statistics.myTeam->mLabName->text() + statistics.enemyTeam->mLabName->text(), "HeTeam 2MeTeam 1");
}

TEST_F(LegendContestTest, TheRankingShowsTeamsOnlyOfAChosenPlayerAndNotInTheFinals) {
    open(true);
    tap("LegendContestWindow/LegendContestRank");
    receive(NFMsg::LegendWarFormationQueryAck{.pid = 7});
    tap("RankCell#1");
    seconds(1);
    auto& ranks = page<LegendContestRankPage>();
    EXPECT_EQ(ranks.board.Chosen(), ranks.board.Rows().at(1).id);
    EXPECT_FALSE(canTap("LegendContestRankPage/choice1"));
    EXPECT_TRUE(ranks.mPartnerTip->object().active());
    EXPECT_TRUE(sent<NFMsg::LegendWarFormationQueryReq>().empty());
}

TEST_F(LegendContestTest, OnlyABetThatIsTakenCountsAndTheDotEndsWithTheLastOne) {
    open(true);
    const auto id = [](int rival) { return sample::rival(rival).id; };
    contest.ReqLegendFinalBet(id(3));
    frames(2);
    // The server knows of the bet on the third match, and this list doesn't.
    receive(NFMsg::QueryLegendBetGroupsAck{
        {{.idP1 = id(1), .idP2 = id(16), .supportP2 = 2}, {.idP1 = id(3), .idP2 = id(14)}, {.state = betClosed}}});
    station<LegendContestBetWindow>("bets");
    EXPECT_TRUE(sees("Reward for a correct bet: 80"));
    tap("firstMatch#1/bet1");
    UNTIL(seesNotice(3355));
    EXPECT_EQ(contest.BetGroups()[1].state + contest.BetGroups()[1].supportP1, 0);

    tap("firstMatch#0/bet1");
    UNTIL(sees("Support: 33%") && sees("Support: 67%"));
    EXPECT_TRUE(team.GetDotShow(CityEventType::LegendContest));
    receive(NFMsg::QueryLegendBetGroupsAck{
        {{.idP1 = id(2), .idP2 = id(15)}, {.idP1 = id(4), .idP2 = id(13)}, {.state = betClosed}}});
    contest.ReqLegendFinalBet(id(15));
    contest.ReqLegendFinalBet(id(4));  // before the answer to the first
    UNTIL(!team.GetDotShow(CityEventType::LegendContest));
    EXPECT_EQ(contest.BetGroups()[0].supportP2, 1);
    EXPECT_EQ(contest.BetGroups()[1].supportP1, 1);
}

}  // namespace
}  // namespace game
