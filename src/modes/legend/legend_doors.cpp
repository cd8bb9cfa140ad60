#include "battle/play/control/battle_kinds.h"
#include "core/battle_type.h"
#include "doors/legend.h"
#include "modes/legend/formation/legend_war_array_window.h"
#include "modes/legend/legend_contest_manager.h"
#include "modes/legend/legend_contest_window.h"
#include "ui/await_answer.h"
#include "ui/notice/game_notice.h"
#include "ui/ui_manager.h"

namespace game {

static const BattleKindEntry legendKind{BattleType::legend_contest, [](BattleKind&) {}};  // seen only in replays

void Door::OpenLegendContest() {
    LegendContestManager& contest = *LegendContestManager::Instance;
    AwaitAnswer(contest.OnRefreshCombat, [] {
        UIManager::Instance()->OpenWindowByParam<LegendContestWindow>(LegendContestPageType::LegendContestCombat, true);
    });
    AwaitAnswer(contest.OnDefNotSet, [] {
        constexpr int setOneNow = 3104;
        GameNotice::ShowConfrimWindow(setOneNow, [] { LegendWarArrayWindow::Open(0); });
    });
    contest.QueryLegendContest();
}

}  // namespace game
