// The endless run, from its start to its rewards.
#include "kit/items/task_select_window.h"
#include "modes/mercenary/endless/endless_set_window.h"
#include "modes/mercenary/endless/merc_endless_reward_window.h"
#include "modes/mercenary/endless/mercenary_endless_page.h"
#include "modes/mercenary/endless/mercenary_endless_window.h"
#include "modes/mercenary/endless/mercenary_item_window.h"
#include "player/endless_state.h"
#include "player/team_manager.h"
#include "sample/server/hero/heroes.h"
#include "sample/walks/mercenary/running.h"
#include "sample/walks/support/fighting.h"
#include "sample/walks/support/walk.h"

namespace game {

WALK_FROM_START(MercenaryEndless) {
    player().of<sample::Bonds>().all = {
        {.configID = 1, .level = 1}, {.configID = 2, .level = 1}, {.configID = 3, .level = 1}};
    signIn();
    const MercenaryManager& run = *MercenaryManager::Instance;
    const TeamManager& team = *TeamManager::Instance;
    tap("scene:mercenary");
    tap("MercenaryPrePage/endless");
    station<MercenaryEndlessWindow>("page");
    tap("MercenaryEndlessPage/pool");
    tap("ExploreInclinationUI#0");
    station<EndlessSetWindow>("pool");
    tap("EndlessSetWindow/close");

    tap("MercenaryEndlessPage/start");
    tap("MercenaryItemWindow/items");
    tap("TaskSelectUI#0");
    tap("TaskSelectWindow/ok");
    tap("MercenaryItemWindow/hp/3");
    station<MercenaryItemWindow>("strengths");
    tap("MercenaryItemWindow/ok");
    UNTIL(run.IsEndless && run.EndlessHard == 7);
    MUST_EQ(team.GetItemCountByConfigID(EndlessItem::coin), 2);

    UNTIL(canTap("MercenaryConfirmWIndow/ok"));  // over the first shop
    const int coin = run.MercenaryCoin();
    station("item");
    tap("MercenaryConfirmWIndow/ok");
    UNTIL(run.MercenaryCoin() == coin + 20);
    UNTIL(sees("+20"));
    const int first = sample::hireOffer(*this, 0), second = sample::hireOffer(*this, 1);
    sample::leaveRunShop(*this);
    MUST(!canTap("MercenaryConfirmWIndow/ok"));
    sample::placeRunHero(*this, first, 2);
    sample::placeRunHero(*this, second, 7);
    tap("MercenaryWindow/continue");
    tap("MercenarySkipWindow/skip");
    for (int round = 2; round <= 3; ++round) {
        tap("MercenaryResultWindow/close");
        sample::leaveRunShop(*this);
        tap("MercenaryWindow/continue");
        sample::fightToEnd(*this);
    }
    tap("MercenaryEndWindow/close");
    station<MercEndlessRewardWindow>("reward");
    tap("MercEndlessRewardWindow/close");

    const auto& page = dynamic_cast<MercenaryEndlessPage&>(*window<MercenaryEndlessWindow>().GetCurPage());
    UNTIL(page.IsAnimating());
    seconds(0.5);
    snapshot("points");
    UNTIL(!page.IsAnimating());
    MUST_EQ(team.endless->EndlessSumScore(), 420);
    station("score");
    tap("MercenaryEndlessPage/free/1");
    window("PrizeWindow");
    seconds(1);
    tap(Vec2(40, 40));
    MUST(team.EndlessRewardFlag(1));

    tap("tabs/MercenarySkill");
    tap("MercenarySkillUC#0");
    station("skills");
    tap("MercenarySkillPage/reward");
    UNTIL(team.endless->EndlessLevelRewardFlag(4, 1));
    tap("tabs/MercenaryRank");
    UNTIL(canTap("MercenaryRankUI#0"));
    station("ranking");
    tap("MercenaryEndlessWindow/close");
    tap("tabs/MercenaryHistory");
    UNTIL(canTap("MercenaryHistoryUI#2"));
    station("history");
}

}  // namespace game
