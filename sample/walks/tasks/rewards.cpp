#include "doors/tasks.h"
#include "player/player_gifts.h"
#include "player/team_manager.h"
#include "player/up_tasks.h"
#include "sample/walks/support/walk.h"
#include "tasks/newcomer/career_task_window.h"
#include "tasks/newcomer/early_task_window.h"
#include "tasks/newcomer/newbie_task_manager.h"
#include "tasks/rewards/free_gift_window.h"
#include "tasks/rewards/introduction_window.h"
#include "tasks/rewards/progress_reward_window.h"

namespace game {

WALK(TasksNewcomer) {
    const EarlyTasks& days = NewbieTaskManager::Instance->early;
    tap("MainWindow/events/EarlyGoal");
    station<EarlyTaskWindow>("day-one");
    tap("EarlyTaskUI#0/act");
    UNTIL(days.Score(1) == 50);
    tap("EarlyTaskWindow/reward0");
    UNTIL(days.ScoreRewards(1).at(0).claimed);
    tap("EarlyTaskWindow/page5");
    UNTIL(seesNotice(3292));
    MUST_EQ(station<EarlyTaskWindow>("claimed").Page(), 1);
}

WALK(TasksCareer) {
    tap("MainWindow/events/CareerBelief");
    tap("LineupBeliefWindow/ok");
    confirm();
    UNTIL(Door::NewbieCareer() > 0);
    seconds(1);
    station("announced");
    tap(Vec2(40, 40));
    tap("MainWindow/events/CareerTask");
    station<CareerTaskWindow>("first-page");
    tap("EarlyTaskUI#0/act");
    UNTIL(NewbieTaskManager::Instance->career.Score(1) == 30);
    tap("CareerTaskWindow/summon");
    UNTIL(seesNotice(3103));
}

WALK(TasksGrowth) {
    TeamManager& team = *TeamManager::Instance;
    const int contracts = team.GetItemCountByConfigID(2001);
    tap("MainWindow/events/UpTask");
    station<ProgressRewardWindow>("no-hero");
    tap("ProgressRewardWindow/tier0");
    UNTIL(seesNotice(3068));
    tap("ProgressRewardWindow/pick");
    tap("GiftSelectUI#0");
    tap("GiftSelectWindow/ok");
    UNTIL(team.upTasks->GetUpTaskSelectedPartner(1) == 1001);
    tap("ProgressRewardUI#0/claim");
    UNTIL(team.upTasks->GetUpTaskScore(1) == 40);
    tap("ProgressRewardWindow/tier0");
    UNTIL(team.GetItemCountByConfigID(2001) == contracts + 5);
    station("claimed");
}

WALK(TasksFreeGifts) {
    TeamManager& team = *TeamManager::Instance;
    tap("MainWindow/gifts");
    station<FreeGiftWindow>("seven-days");
    tap("SevenGiftPage/day3/claim");
    UNTIL(seesNotice(3098));
    tap("SevenGiftPage/day2/claim");
    UNTIL(team.SevenGiftFlag() == 1);
    tap("FreeGiftBtnUI#1");
    station("levels");
    tap("FreeGiftUI#0/claim");
    station("PrizeWindow", "taken");
    MUST(team.gifts->HasFreeGiftFlag(2));
}

WALK(TasksGuide) {
    Door::OpenIntroduction();
    tap("IntroductionGroup#1");
    const IntroductionWindow& guide = station<IntroductionWindow>("topic");
    tap("IntroductionWindow/claim");
    UNTIL(guide.mTrRecived->active());
}

}  // namespace game
