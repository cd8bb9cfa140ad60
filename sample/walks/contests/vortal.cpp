#include "modes/vortal/pages/vortal_war_data_page.h"
#include "modes/vortal/vortal_war_array_window.h"
#include "modes/vortal/vortal_war_end_window.h"
#include "modes/vortal/vortal_war_manager.h"
#include "modes/vortal/vortal_war_window.h"
#include "sample/walks/contests/teams.h"
#include "sample/walks/support/fighting.h"
#include "sample/walks/support/sports.h"
#include "sample/walks/support/walk.h"

namespace game {

WALK(VortalWar) {
    const VortalWarManager& war = *VortalWarManager::Instance;
    sample::enterSport(*this, SportsType::VortalWar);
    station<VortalWarWindow>("undefended");
    MUST(!canTap("VortalWarSeekPage/auto"));
    const std::int64_t firstOffered = war.ListSeekTeam().at(0).id;

    tap("VortalWarSeekPage/refresh");
    sample::fillTeams(*this, window<VortalWarArrayWindow>(),
                      {{1001}, {1002, 1003}, {1005, 1006}, {1007, 1008}, {1009, 1011, 1015}});
    station("defence");
    tap("VortalWarArrayWindow/ok");
    UNTIL(sees("Searching for opponents"));
    snapshot("shuffle");
    UNTIL(sees("Free: 2/3"));
    MUST(war.ListSeekTeam().at(0).id != firstOffered);

    const VortalWarTeamInfo opponent = war.ListSeekTeam().at(1);
    tap("VortalWarSeekPage/auto");
    tap("VortalWarSeekPage/opponent2");
    tap("VortalWarSeekPage/choice5");
    station("opponent");
    MUST(war.SeekIsAuto);
    tap("VortalWarSeekPage/challenge");
    tap("VortalWarArrayWindow/second");
    station("attack");
    tap("VortalWarArrayWindow/ok");
    UNTIL(war.BattleResults().size() == 2);
    station("fighting");
    MUST_EQ(sent<NFMsg::VortalSeekCombatReq>().at(0).id, opponent.id);

    window<VortalWarEndWindow>();
    seconds(4);  // the toasts of the reward
    auto& report = station<VortalWarEndWindow>("report");
    MUST_EQ(report.mLabTitle->text(), "Victory");
    MUST_EQ(report.mLabAddJiFen->text(), "+90");
    MUST(sees("190 points to Gold"));
    tap("VortalWarEndWindow/close");
    UNTIL(sees("Challenges left: 4/5") && sees("Win streak: 1"));

    tap("VortalWarWindow/VortalWarRecord");
    tap("VortalRecordItemUI#0");
    station("records");
    MUST(sees(opponent.name));
    tap("VortalWarRecordPage/choice2");
    tap("VortalWarRecordPage/replay");
    sample::fightToEnd(*this);

    tap("VortalWarWindow/VortalWarIntegral");
    UNTIL(sees("Battles: 3"));
    station("points");
    MUST(sees("1200-1599") && !sees("2000-"));
    tap("VortalWarWindow/VortalWarRank");
    tap("VortalRankItemUI#1");
    tap("VortalWarRankPage/choice4");
    station("ranking");
    MUST_EQ(sent<NFMsg::VortalRankPartnerReq>().size(), 1);

    tap("VortalWarWindow/VortalWarData");
    tap("VortalWarDataPage/choice3");
    tap("VortalWarDataPage/byWins");
    station("statistics");
    const auto& rows = static_cast<VortalWarDataPage*>(window<VortalWarWindow>().GetCurPage())->mScroll->items();
    MUST(rows.front().as<VortalDataRow>()->winRate > rows.back().as<VortalDataRow>()->winRate);
}

}  // namespace game
