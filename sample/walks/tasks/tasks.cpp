#include "sample/server/tasks/tasks.h"

#include "campaign/levels/adventure_end_window.h"
#include "campaign/rewards/adventure_gold_windows.h"
#include "kit/rewards/prize_window.h"
#include "player/battle_pass.h"
#include "player/city_event.h"
#include "player/team_manager.h"
#include "sample/server/player_state.h"
#include "sample/walks/support/fighting.h"
#include "sample/walks/support/walk.h"
#include "schema/tasks.wire.h"
#include "shops/store/purchase_window.h"
#include "tasks/achievements/achievement_pop_ups.h"
#include "tasks/achievements/achievement_window.h"
#include "tasks/daily/everyday_task_page.h"
#include "tasks/daily/week_task_page.h"
#include "tasks/rewards/sign_window.h"
#include "tasks/season/battle_pass_windows.h"
#include "tasks/task_window.h"
#include "ui/items/resources_achieve_window.h"
#include "ui/notice/toasts.h"

namespace game {

static void closePrize(sample::Play& play, std::string_view name) {
    play.station("PrizeWindow", name);
    play.seconds(0.6);
    play.tap(Vec2(40, 40));
}

WALK_FROM_START(TasksSignIn) {
    player().of<sample::PlayerState>().user.signFlag = 0;
    signIn();
    TeamManager::Instance->services->CheckBoardAndSign();  // the short way in has no login stage
    station<SignWindow>("pop-up");
    tap("SignWindow/sign");
    UNTIL(!opened<SignWindow>());
    MUST_EQ(TeamManager::Instance->SignCount(), 2);
    station<PurchaseWindow>("month-card");
    tap("PurchaseWindow/close");
    tap("MainWindow/sign");
    MUST(station<SignWindow>("signed").mFlagList2[1]->active());
}

WALK(TasksOnTheRoad) {
    tap("MainWindow/task");
    station<TaskWindow>("daily");
    tap("TaskUI#3/act");
    tap("AdventureMapWindow/1-1/point");
    tap("AdventureUI10105");
    tap("AdventurePageUI/fight");
    tap("ArrayWindow/ok");
    sample::fightToEnd(*this);
    window<AdventureEndWindow>();
    tap("AdventureEndWindow/close");
    window<AdventureGoldUpWindow>();
    seconds(1);
    tap(Vec2(40, 40));
    tap("AdventureNewWindow/close");
    station<TaskWindow>("finished");
    tap("TaskUI#0/act");
    closePrize(*this, "claimed");
    MUST_EQ(sent<NFMsg::RewardTaskReq>().at(0).id, 3);
}

WALK(TasksClaims) {
    tap("MainWindow/task");
    tap("TaskUI#0/act");
    closePrize(*this, "task");
    player().of<sample::PlayerState>().user.ad_level = 10120;
    sample::countDeed(*server().sessions().front(), sample::Deed::HandInToKingdom);
    window<AchieveFinishTipWindow>();
    seconds(1.2);
    snapshot("banner");
    UNTIL(!opened<AchieveFinishTipWindow>());
    MUST(!TeamManager::Instance->GetDotShow(CityEventType::EverydayTask));

    tap("TaskWindow/Journey");
    station("journeys");
    tap("JourneItemUI#0/act");
    closePrize(*this, "step");
    MUST(!TeamManager::Instance->GetDotShow(CityEventType::Journey));

    tap("TaskWindow/WeekTask");
    station("week");
    tap("WeekTaskPage/chests/1");
    closePrize(*this, "chest");
    MUST_EQ(sent<NFMsg::WeekTaskRewardReq>().at(0).config, 1);
    tap("TaskWindow/close");

    tap("MainWindow/achievement");
    station<AchievementWindow>("achievements");
    tap("AchievementUI#0");
    station<AchievementRewardWindow>("achieved");
    seconds(0.6);
    tap(Vec2(40, 40));
    MUST(sees("Feat points: 25"));
    tap("AchievementUI#1");
    station("details");
    tap("AchievementWindow/AchieveRank");
    station("ranking");
    tap("ServiceRankUI#1");
    station("card");
}

// Who claims and leaves before the answer is there is told of the prize all the same, and then of what it brought.
WALK(TasksClaimedInPassing) {
    const auto claimAndLeave = [this](const auto& claim) {
        claim();
        window<TaskWindow>().OnClickClose();
        window<PrizeWindow>();
        MUST(!GameNotice::achieveInfoQueue.empty());
        seconds(0.6);
        tap(Vec2(40, 40));
        UNTIL(GameNotice::achieveInfoQueue.empty() && opened<ResourcesAchieveWindow>());
    };
    tap("MainWindow/task");
    station<TaskWindow>("claimable");
    claimAndLeave([this] { window<TaskWindow>().object().getInChildren<TaskUI>()->OnClickOk(); });
    station("told");
    tap("MainWindow/task");
    tap("TaskWindow/WeekTask");
    seconds(1);
    claimAndLeave([this] { window<TaskWindow>().object().getInChildren<WeekTaskReward>()->OnClickInfo(); });
}

WALK(TasksSeason) {
    TeamManager& team = *TeamManager::Instance;
    const int money = team.Money();
    tap("MainWindow/task");
    tap("TaskWindow/BattlePass");
    station("track");
    tap("BattlePassPage/buyLevels");
    tap("BattlePassBuyLvWindow/plus");
    seconds(1.2);
    station<BattlePassBuyLvWindow>("levels");
    tap("BattlePassBuyLvWindow/buy");
    UNTIL(team.battlePass->BattlePassLevel() == 6);
    MUST_EQ(team.Money(), money - 140);
    tap("BattlePassPage/receiveAll");
    closePrize(*this, "free");
    MUST(!canTap("BattlePassPage/receiveAll"));

    tap("BattlePassPage/buyPass");
    station<BattlePassLegendWindow>("pass");
    tap("BattlePassLegendWindow/buy");
    UNTIL(team.battlePass->IsLegendBattlePass());
    tap("BattlePassLvCell#0/mPaid");
    UNTIL(team.GetTeamAttribute(AttributeName::battle_pass_brave_reward) == 1);  // each tap gives the next one
    tap("BattlePassPage/receiveAll");
    closePrize(*this, "advanced");
    MUST_EQ(team.GetTeamAttribute(AttributeName::battle_pass_brave_reward), 6);
    station("received");
    tap("BattlePassPage/tasks");
    MUST_EQ(window<TaskWindow>().GetCurrPage(), TaskPageType::WeekTask);
}

}  // namespace game
