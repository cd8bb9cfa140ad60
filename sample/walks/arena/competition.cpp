#include "core/game_setting.h"
#include "modes/arena/arena_manager.h"
#include "modes/arena/competition/challenge_arena_window.h"
#include "modes/arena/competition/challenge_match_tip.h"
#include "modes/arena/competition/challenge_match_window.h"
#include "modes/arena/competition/competition_end_window.h"
#include "sample/server/player_state.h"
#include "sample/walks/support/fighting.h"
#include "sample/walks/support/sports.h"
#include "sample/walks/support/walk.h"

namespace game {

WALK(CompetitionMatch) {
    sample::enterSport(*this, SportsType::Competition);
    station<ChallengeArenaWindow>("lobby");
    tap("ChallengeCombatPage/match");
    station("ArrayWindow", "no-formation-yet");
    tap("ArrayWindow/ok");
    auto& match = station<ChallengeMatchWindow>("searching");
    UNTIL(sees("Opponent found"));
    station("found");
    tap("ChallengeMatchWindow/view");
    station<ChallengeMatchTip>("his-heroes");
    tap("ChallengeMatchTip/close");

    sample::cutConnection(*this);
    UNTIL(!sent<NFMsg::CompetitionReconectReq>().empty());
    seconds(2);
    tap("ChallengeMatchWindow/ready");
    UNTIL(match.player1->Ready->active() && match.player2->Ready->active());
    station("ready");
    sample::fightToEnd(*this);
    MUST_EQ(station<CompetitionEndWindow>("result").mLabNowLiansheng->text(), "1230");
    tap("CompetitionEndWindow/close");

    station<ChallengeArenaWindow>("cooling-down");
    UNTIL(sees("Next search in"));
    tap("ChallengeCombatPage/match");
    UNTIL(seesNotice(3242));
    tap("ChallengeArenaWindow/ChallengeRank");
    tap("ChallengeRankUI#2");
    station("ranking");
    tap("ChallengeArenaWindow/ChallengeHistory");
    UNTIL(canTap("ChallengeHistoryPage/statistics"));
    station("history");
    tap("ChallengeHistoryPage/replay");
    window("BattleWindow");
    sample::fightToEnd(*this);
    UNTIL(canTap("ChallengeHistoryUI#2"));
    tap("ChallengeArenaWindow/close");
    MUST_EQ(station<SportsWindow>("back-in-the-hub").mLabName->text(), "Competition");
}

WALK_FROM_START(CompetitionByItself) {
    player().of<sample::PlayerState>().attribute(AttributeName::competition_formation) = 1;
    signIn();
    tap("MainWindow/events/Competition");
    tap("ChallengeCombatPage/auto");
    tap("ChallengeMatchWindow/ready");  // cancels the search
    UNTIL(!opened<ChallengeMatchWindow>());
    MUST(!GameSetting::ChallengeCombatAuto);

    tap("ChallengeCombatPage/auto");
    until([this] { return opened<CompetitionEndWindow>(); }, 400);
    station("counting-down");
    window<ChallengeArenaWindow>();
    UNTIL(seesNotice(3242));
    until([this] { return sent<NFMsg::CompetitionMatchReq>().size() == 4; }, 70);
    UNTIL(sent<NFMsg::CompetitionReadyReq>().size() == 2);
    window<ChallengeMatchWindow>();
    snapshot("next-match");
}

}  // namespace game
