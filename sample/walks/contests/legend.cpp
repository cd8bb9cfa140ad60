#include "modes/legend/challenge/legend_challenge_window.h"
#include "modes/legend/challenge/legend_contest_record_window.h"
#include "modes/legend/challenge/legend_war_combat_end_window.h"
#include "modes/legend/finals/legend_contest_bet_window.h"
#include "modes/legend/finals/legend_contest_final_window.h"
#include "modes/legend/formation/legend_order_window.h"
#include "modes/legend/formation/legend_war_array_window.h"
#include "modes/legend/legend_contest_manager.h"
#include "modes/legend/legend_contest_window.h"
#include "sample/walks/contests/teams.h"
#include "sample/walks/support/fighting.h"
#include "sample/walks/support/sports.h"
#include "sample/walks/support/walk.h"

namespace game {

WALK(LegendChallenge) {
    const LegendContestManager& contest = *LegendContestManager::Instance;
    sample::enterSport(*this, SportsType::Legend);
    UNTIL(seesNotice(3104));
    confirm();
    sample::fillTeams(*this, window<LegendWarArrayWindow>(), sample::legendTeams);
    station("defence");
    tap("LegendWarArrayWindow/order");
    tap("LegendOrderWindow/down1");
    station<LegendOrderWindow>("order");
    tap("LegendOrderWindow/ok");
    UNTIL(seesNotice(3062));
    MUST_EQ(player().of<sample::LegendContest>().defence[0].at(0).partnerid, sample::heroId(1005));
    tap("LegendWarArrayWindow/close");

    sample::enterSport(*this, SportsType::Legend);
    tap("LegendContestCombatPage/opponent3");
    tap("LegendContestCombatPage/choice2");
    station<LegendContestWindow>("opponents");
    const LegendPlayer opponent = contest.GetPlayers().at(2);
    const int rank = contest.Rank, points = contest.Point;
    tap("LegendContestCombatPage/challenge");
    tap("LegendWarArrayWindow/second");
    tap("LegendWarArrayWindow/ok");
    window<LegendChallengeWindow>();
    seconds(6.5);
    snapshot("series");
    MUST_EQ(sent<NFMsg::LegendWarChallengeReq>().at(0).id, opponent.id);
    until([this] { return sees("Tap to continue"); }, 30);
    station("decided");
    tap("LegendChallengeWindow/behind");
    UNTIL(sees("+30"));
    seconds(4);  // the toasts of the reward
    auto& end = station<LegendWarCombatEndWindow>("won");
    MUST(contest.Rank < rank && contest.Point > points);
    MUST_EQ(end.labRawRank->text(), std::to_string(rank));

    tap("LegendWarCombatEndWindow/record");
    station<LegendContestRecordWindow>("record");
    tap("firstLine#1/statistics");
    station("SoldierSettlementWindow", "statistics");
    tap("SoldierSettlementWindow/close");
    tap("LegendContestRecordWindow/close");
    tap("LegendWarCombatEndWindow/close");
    UNTIL(sees("Challenges left: 4/5"));

    tap("LegendContestWindow/LegendContestHistory");
    tap("LegendHistoryUI#0");
    station("history");
    MUST(sees(opponent.name));
    tap("LegendContestHistoryPage/record");
    tap("firstLine#0/replay");
    sample::fightToEnd(*this);
    tap("LegendContestRecordWindow/close");

    tap("LegendContestWindow/LegendContestRank");
    station("podium");
    tap("RankCell#2");
    tap("LegendContestRankPage/choice3");
    station("ranking");
}

WALK_FROM_START(LegendFinals) {
    player().of<sample::LegendContest>().finals = true;
    sample::giveLegendDefence(player());
    signIn();
    sample::enterSport(*this, SportsType::Legend);
    station<LegendContestWindow>("finals");
    MUST(sees("My group: Group 2"));

    tap("LegendContestCombatPage/ownGroup");
    auto& bracket = *station<LegendContestFinalWindow>("group").mBracket;
    tap(bracket.mMatchScoreUIList[0]->mTrBtn);
    // He was its second player, and sees it from his side.
    MUST_EQ(station<LegendContestRecordWindow>("match").labName->text(), "Rowan");
    tap("LegendContestRecordWindow/close");
    tap(bracket.mTrFinalBtn);
    MUST(window<LegendContestRecordWindow>().labScores->text().find('3') != std::string::npos);
    tap("LegendContestRecordWindow/close");
    tap("LegendContestFinalWindow/close");

    tap("LegendContestCombatPage/champions");
    station<LegendContestFinalWindow>("champions");
    MUST(!sees("Rowan") && !canTap(bracket.mTrFinalBtn));
    tap("LegendContestFinalWindow/close");

    tap("LegendContestCombatPage/bets");
    tap("firstMatch#2/bet2");
    UNTIL(LegendContestManager::Instance->BetGroups().at(2).state == betOnSecond);
    station<LegendContestBetWindow>("bet");
    MUST(sees("Reward for a correct bet: 20"));
    tap("firstMatch#2/bet1");
    UNTIL(seesNotice(3355));
    MUST_EQ(sent<NFMsg::LegendFinalBetReq>().size(), 1);
}

}  // namespace game
