// Over the first heaven map.
#include "kit/rewards/prize_window.h"
#include "model/hero/partner_info.h"
#include "modes/silent/heaven/heaven_combat_windows.h"
#include "modes/silent/heaven/heaven_explore_windows.h"
#include "modes/silent/silent_manager.h"
#include "modes/silent/silent_window.h"
#include "player/team_manager.h"
#include "sample/walks/silent/climbing.h"
#include "sample/walks/support/fighting.h"
#include "sample/walks/support/walk.h"

namespace game {

WALK(SilentHeaven) {
    using sample::tapHeavenPoint;
    constexpr int start = 101, supplies = 102, guards = 103;
    tap("scene:teamcopy");
    tap("SilentWindow/SilentHeaven");
    station("maps");
    tap("SilentHeavenMapCell#1");
    tap("SilentHeavenPage/enter");
    UNTIL(seesNotice(3363));
    tap("SilentHeavenMapCell#0");
    tap("SilentHeavenPage/enter");
    station<SilentHeavenMapWindow>("fog");
    tapHeavenPoint(*this, start);

    tapHeavenPoint(*this, supplies);
    station<SilentHeavenExploreConfirmWindow>("question");
    tap("SilentHeavenExploreConfirmWindow/ok");
    tap("SilentHeavenExploreWindow/send");
    UNTIL(seesNotice(3360));
    tap("HeavenExplorePartnerUI#1");
    seconds(1);
    station("explorers");
    tap("SilentHeavenExploreWindow/send");
    const PartnerPtr archer = TeamManager::Instance->GetPartnerByConfigID(1002);
    UNTIL(archer->EndlessJourneyPos() == supplies && sees("Time left"));
    station("under-way");
    tap("SilentHeavenExploreWindow/close");
    tap("SilentHeavenMapWindow/report");
    seconds(0.6);
    station("report");
    tap("SilentHeavenMapWindow/collectAll");
    UNTIL(seesNotice(3362));
    tap("SilentHeavenMapWindow/finish");
    station<PrizeWindow>("gathered");
    MUST(sent<NFMsg::EndlessJourneyMoveReq>().back().flag == 1 && archer->EndlessJourneyPos() == 0);
    sample::dismiss<PrizeWindow>(*this);

    tapHeavenPoint(*this, guards);
    station<HeavenCombatInfoWindow>("enemies");
    tap("HeavenCombatInfoWindow/challenge");
    station("ArrayWindow", "formation");
    MUST(sees("attributes +20%"));
    tap("ArrayWindow/ok");
    sample::awaitOwnTurn(*this);
    MUST(sees("Heaven Exploration - Cloud Gate"));
    MUST_EQ(SilentManager::Instance->LastMovedHeavenPoint, guards);
    sample::fightToEnd(*this);
    MUST(station<HeavenCombatEndWindow>("won").mTrWin->active());
    tap("HeavenCombatEndWindow/statistics");
    station("SoldierSettlementWindow", "statistics");
    tap("SoldierSettlementWindow/close");
    tap("HeavenCombatEndWindow/close");
    MUST(station<SilentHeavenMapWindow>("back").CellOf(guards)->mInfo->Done());
    MUST_EQ(SilentManager::Instance->LastMovedHeavenPoint, 0);
    MUST(sees("1/3"));  // the supplies

    tap("SilentHeavenMapWindow/close");
    UNTIL(sees("Progress 27%"));
    station("progress");
    tap("SilentHeavenRewardCell#0/claim");
    sample::dismiss<PrizeWindow>(*this);
    MUST(sees("Claimed"));
    station("claimed");
    tap("SilentWindow/close");
    UNTIL(canTap("MainWindow/bag"));
}

}  // namespace game
