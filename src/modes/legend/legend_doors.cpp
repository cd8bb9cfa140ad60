#include "battle/play/control/battle_kinds.h"
#include "core/battle_type.h"
#include "doors/legend.h"
#include "modes/legend/formation/legend_war_array_window.h"
#include "modes/legend/legend_contest_manager.h"
#include "modes/legend/legend_contest_window.h"
#include "ui/ui_manager.h"

namespace game {

static const BattleKindEntry legendKind{BattleType::legend_contest, [](BattleKind&) {}};  // seen only in replays

void Door::QueryLegendContest() {
    if (LegendContestManager::Instance) LegendContestManager::Instance->QueryLegendContest();
}

engine::Subscription Door::OnLegendContestLoaded(std::function<void()> then) {
    LegendContestManager* contest = LegendContestManager::Instance;
    return contest ? contest->OnRefreshCombat.add(std::move(then)) : engine::Subscription();
}

engine::Subscription Door::OnLegendDefenceNotSet(std::function<void()> then) {
    LegendContestManager* contest = LegendContestManager::Instance;
    return contest ? contest->OnDefNotSet.add(std::move(then)) : engine::Subscription();
}

void Door::OpenLegendContest() {
    UIManager::Instance()->OpenWindowByParam<LegendContestWindow>(LegendContestPageType::LegendContestCombat, true);
}

void Door::OpenLegendDefence() { LegendWarArrayWindow::Open(0); }

}  // namespace game
