#include <gtest/gtest.h>

#include "kit/entrances.h"
#include "kit/items/task_select_window.h"
#include "kit/rewards/prize_window.h"
#include "model/item/item_info.h"
#include "model/rows.h"
#include "player/battle_pass.h"
#include "player/city_event.h"
#include "player/fun_manager.h"
#include "player/team_manager.h"
#include "sample/server/campaign/levels.h"
#include "sample/server/eternal/expedition.h"
#include "sample/server/hero/heroes.h"
#include "sample/server/items/runes.h"
#include "sample/server/levels.h"
#include "sample/server/tasks/tasks.h"
#include "schema/gifts.wire.h"
#include "schema/tables/hero_rows.wire.h"
#include "schema/tables/item_rows.wire.h"
#include "schema/tables/shop_rows.wire.h"
#include "schema/tables/task_rows.wire.h"
#include "schema/tables/team_dungeon_rows.wire.h"
#include "schema/tasks.wire.h"
#include "support/game.h"
#include "tasks/achievements/achievement_manager.h"
#include "tasks/newcomer/early_task_window.h"
#include "tasks/newcomer/newbie_task_manager.h"
#include "tasks/rewards/free_gift_window.h"
#include "tasks/rewards/seven_gift.h"
#include "tasks/rewards/sign_window.h"
#include "tasks/season/season_track.h"
#include "tasks/task_manager.h"
#include "tasks/task_window.h"
#include "ui/notice/pop_queue.h"

namespace game {

namespace {

struct Tasks : Game {
    static TeamManager& team() { return *TeamManager::Instance; }
    static TaskManager& tasks() { return *TaskManager::Instance; }
};
using Ints = std::vector<int>;

template <class List, class Id> Ints idsOf(const List& list, Id id) {
    Ints ids;
    for (const auto& one : list) ids.push_back(std::invoke(id, one));
    return ids;
}

TEST_F(Tasks, DailyOnesSortByStateAndShowAClaimOnce) {
    allowError("Can not find the TaskData = 999");
    team().OperaNewMsg(CityEventType::EverydayTask, false);
    receive(NFMsg::TaskListAck{{{11, 1, 6, 1, 1}, {14, 4}, {13, 3}, {15, 5, 1, 1}, {16, 999}}});
    EXPECT_EQ(idsOf(tasks().daily.GetTaskList(), [](const TaskInfo& task) { return task.data->id; }),
              (Ints{5, 3, 4, 1}));
    EXPECT_TRUE(team().GetDotShow(CityEventType::EverydayTask));

    for (int i = 0; i < 2; ++i) receive(NFMsg::TaskAttrAck{15, int(TaskAttr::reward), 1});
    EXPECT_TRUE(opened<PrizeWindow>());
    EXPECT_FALSE(GameNotice::HasPopShow(PopShowType::Prize));

    tasks().daily.QueryTask(false);
    frames();
    EXPECT_TRUE(sent<NFMsg::QueryTaskReq>().empty());
    for (int i = 0; i < 2; ++i) tasks().daily.QueryTask(true);
    frames();
    EXPECT_EQ(sent<NFMsg::QueryTaskReq>().size(), 1u);
}

TEST_F(Tasks, WeeklyTiersOpenAtTheirThresholdAndAClaimNamesTheLowestBit) {
    WeekTasks& week = tasks().week;
    receive(NFMsg::WeekTaskQueryAck{{{2, 2, 19}}});
    EXPECT_FALSE(week.CanRewardWeekTask(1));
    receive(NFMsg::WeekTaskAttrAck{2, 20});
    EXPECT_TRUE(week.CanRewardWeekTask(1));
    EXPECT_FALSE(week.CanRewardWeekTask(9));
    EXPECT_TRUE(team().GetDotShow(CityEventType::WeekTask));

    Ints told;
    const auto listening = week.actionWeekTaskReward.add([&](int tier) { told.push_back(tier); });
    for (const int flag : {12, 13, 13, 15}) receive(NFMsg::WeekTaskRewardAck{flag});
    EXPECT_EQ(told, (Ints{2, 32, 0, 1}));
    EXPECT_FALSE(week.IsShowDot());
}

TEST_F(Tasks, AJourneyShowsWhereThePlayerStands) {
    const JourneyMainInfo skills{nullptr, {tasks().journeys.GetJourneyChild(501)}};
    const int first = row<JourneyData>(50101)->paramA;
    EXPECT_EQ(skills.FinishCount(), 0);  // before the server has told
    const struct {
        int flag, value;
        Ints shown;
    } cases[] = {{0, first - 1, {50101}}, {2, first, {50102, 50101}}, {2, 9999, {50102}}, {30, 9999, {50104}}};
    for (const auto& one : cases) {
        receive(NFMsg::JourneySingleAck{.mJourney = NFMsg::MsgJourney{501, one.flag, one.value}});
        EXPECT_EQ(idsOf(Journeys::ListShowJourneyInfo(skills), &JourneyInfo::ConfigID), one.shown) << one.flag;
    }
    EXPECT_FALSE(opened<PrizeWindow>());  // the whole list never came
}

// A server may tell only who asks.
TEST_F(Tasks, JourneysAreAskedForAtEachLook) {
    for (const std::size_t look : {1, 2}) {
        tap("MainWindow/task");
        tap("TaskWindow/Journey");
        UNTIL(sent<NFMsg::QueryJourneyReq>().size() == look);
        tap("TaskWindow/close");
    }
}

// What nothing counts can't be claimed, and only who has done it all notices.
TEST_F(Tasks, WhoHasDoneEverythingCanClaimEveryMilestoneAndFeat) {
    constexpr int often = 10'000'000;
    sample::Session& session = *server().sessions().front();
    auto& state = session.player->of<sample::PlayerState>();
    state.partners.clear();
    for (const PartnerData& hero : sample::rows<PartnerData>())
        if (hero.ignore == 0) state.partners.push_back(sample::makeHero(sample::heroId(hero.id), hero.id, 60, 5));
    state.formations.at(0).pos.clear();
    for (NFMsg::MsgPartner& hero : state.partners) {
        hero.ability.front().level = 2;
        state.formations.at(0).pos.push_back({.pos = 1, .partnerid = hero.id});
    }
    for (int slot = 1; slot <= 6; ++slot)
        session.player->of<sample::Runes>().make(5003, slot, 4).partner = state.partners.front().id;
    for (int skill = 1; skill <= 12; ++skill) session.player->of<sample::SkillLevels>().raised[skill] = 2;
    session.player->of<sample::EternalRecords>().best[1] = 8 * 10000;
    state.attribute(AttributeName::arena_wincount) = 5;
    state.end.npc_reward = state.end.npc_flag;
    state.user.ad_level = 10320;
    session.player->of<sample::Campaign>().levels.clear();  // passed levels have all their stars
    for (const int level : {10320, 20320}) sample::countWonLevel(session, level);
    for (int deed = 1; deed <= int(sample::Deed::RaiseLineup); ++deed)
        sample::countDeed(session, sample::Deed(deed), often);
    AchievementManager::Instance->QueryAllAchieve();
    UNTIL(AchievementManager::Instance->GetAchieveInfo(4)->state == AchieveState::open);  // claimed long ago

    for (const JourneySubData& data : sample::rows<JourneySubData>()) {
        const JourneySubInfo& chain = *tasks().journeys.GetJourneyChild(data.id);
        EXPECT_EQ(chain.FinishCount() + chain.RewardCount(), data.count) << data.id;
    }
    for (const AchievementData& feat : sample::rows<AchievementData>())
        EXPECT_NE(AchievementManager::Instance->GetAchieveInfo(feat.id)->state, AchieveState::locked) << feat.id;
}

TEST_F(Tasks, AWonLessonOpensTheNextAndStaysWon) {
    for (const int id : {101, 102, 201}) {
        const std::string bytes = wire::encode(TeachData{.id = id,
                                                         .level = 9,
                                                         .combat = id + 5000,
                                                         .nextCombat = id == 101   ? 102
                                                                       : id == 102 ? 201
                                                                                   : 0});
        LoaderManager::tableOf<TeachData>().add(std::string{0x0a, char(bytes.size())} + bytes);
    }
    Lessons& lessons = tasks().lessons;
    const auto open = [&] { return idsOf(lessons.GetTeachInfo(9), &TeachTaskInfo::canGo); };
    lessons.QueryTeach();
    EXPECT_EQ(open(), (Ints{1, 1, 1}));
    frames(2);  // the local server knows none of these
    receive(NFMsg::LoadTeachAck{{{101, 1}}});
    EXPECT_EQ(open(), (Ints{1, 1, 0}));
    receive(NFMsg::TeachResultAck{5102, false});
    EXPECT_EQ(open(), (Ints{1, 1, 0}));
    EXPECT_TRUE(lessons.GetTeachInfoByID(102)->IsCanShowVideo);
    for (const bool win : {true, false}) receive(NFMsg::TeachResultAck{5102, win});
    EXPECT_EQ(open(), (Ints{1, 1, 1}));
    EXPECT_TRUE(lessons.GetTeachInfoByID(102)->IsFinish);
}

TEST_F(Tasks, ALockedLinkOpensNothing) {
    team().SetLevel(2);
    TaskManager::ToLink(int(LinkType::Skill), 0);
    frames(3);
    EXPECT_TRUE(seesNotice(1030));
    TaskManager::ToLink(int(LinkType::EndlessRoad), 0);
    until([this] { return seesNotice(42); });
    check();
}

TEST_F(Tasks, NewcomerTasksShareCountersAndWaitForTheirDay) {
    const EarlyTasks& days = NewbieTaskManager::Instance->early;
    receive(NFMsg::NoviceQueryAck{1, "2,1", {{2, 0, 10102}, {5, 0, 3}}});
    EXPECT_EQ(days.Tasks(1).at(0).process, 0);
    EXPECT_FALSE(days.RewardNotice(0));  // 206 is reached, but of the second day
    receive(NFMsg::NoviceAck{.task = NFMsg::MsgNovice{2, 0, 10103}});
    EXPECT_TRUE(days.Tasks(1).at(0).CanClaim());

    receive(NFMsg::NoviceAck{.task = NFMsg::MsgNovice{2, 1 << 1, 10103}});
    EXPECT_EQ(idsOf(days.SortedTasks(1), &ProgrammeTask::ConfigID), (Ints{102, 103, 104, 101}));
    EXPECT_FALSE(days.Tasks(2).at(0).finish);
    EXPECT_TRUE(days.RewardNotice(1));
    receive(NFMsg::NoviceProcessAck{8, 1});
    EXPECT_TRUE(days.RewardNotice(1));
    receive(NFMsg::NoviceProcessAck{1, 1});
    EXPECT_FALSE(days.RewardNotice(1));
    EXPECT_TRUE(days.ScoreRewards(2).at(0).claimed);
}

TEST_F(Tasks, AchievementsFillTheirTexts) {
    AchievementData data{.id = 95, .difficulty = 3, .useCount = 10};
    AchieveInfo info{&data};
    EXPECT_FALSE(info.UpdateMsg({95, 9}));
    EXPECT_EQ(info.GetDataString("count"), "9/10");
    EXPECT_TRUE(info.UpdateMsg({95, 14, false, 1718208000}));
    EXPECT_EQ(info.GetDataString("count"), "10/10");
    EXPECT_EQ(info.FinishTimeStr(), "2024/06/12 16:00");
    EXPECT_EQ(info.GetDataString("difficulty"), "2");
    data.id = 99;
    EXPECT_EQ(info.GetDataString("difficulty"), "3");
    data.gameType = "0,99";
    EXPECT_TRUE(info.LimitDes().size() > 1 && info.LimitDes().ends_with(", "));
}

TEST_F(Tasks, SeasonLevelsCostWhatIsMissing) {
    EXPECT_EQ(SeasonTrack::GetCostByCount({4, 60}, 3), 240);
    const struct {
        int level, money, most;
    } cases[] = {{4, 39, 0}, {4, 40, 1}, {4, 139, 1}, {4, 140, 2}, {49, 999999, 1}, {40, 999999, 10}};
    for (const auto& one : cases)
        EXPECT_EQ(SeasonTrack::GetMaxBuyLvCount({one.level, 60}, one.money), one.most) << one.money;
}

TEST_F(Tasks, TheSeasonsPrizeChangesNoDesignRow) {
    const auto qualities = [] {
        return idsOf(SeasonTrack::Rewards({0, 50}, {0, 50}),
                     [](const IconPtr& icon) { return int(icon->Quality()) * 1000000 + icon->Count(); });
    };
    const Ints before = qualities();
    const auto prize = SeasonTrack::Prize({0, 60}, {0, 60});
    EXPECT_EQ(prize.size(), before.size());
    EXPECT_EQ(qualities(), before);
}

TEST_F(Tasks, AnEndedSeasonGivesWayToTheDailyTasks) {
    receive(NFMsg::QueryBattlePassAck{1});
    TaskWindow::Show(TaskPageType::BattlePass);
    frames(5);
    EXPECT_EQ(window<TaskWindow>().GetCurrPage(), TaskPageType::EverydayTask);
}

TEST_F(Tasks, TheSignInCycleBeginsAnewAfterSevenDays) {
    Door::OpenSign();
    const SignWindow& calendar = station<SignWindow>("calendar");
    const auto shown = [](const auto& mark) { return mark->active(); };
    const struct {
        int count, flag, done, today;
    } cases[] = {{0, 0, 0, 0}, {7, 1, 7, 7}, {7, 0, 0, 0}, {9, 0, 2, 2}};  // today 7: no slot
    for (const auto& one : cases) {
        team().SetSignCount(one.count);
        team().SetTeamAttribute(AttributeName::sign_flag, one.flag);
        EXPECT_EQ(std::ranges::count_if(calendar.mFlagList2, shown), one.done);
        EXPECT_EQ(std::ranges::find_if(calendar.mFlagList, shown) - calendar.mFlagList.begin(), one.today);
    }
}

TEST_F(Tasks, TheLastLevelGiftTakesItsPageAway) {
    const int all = (2 << LoaderManager::Instance->GetAllConfigData<LevelFreeGiftData>().size()) - 2;
    player().of<sample::PlayerState>().attribute(AttributeName::free_gift_flag) = all - 2;
    team().SetTeamAttribute(AttributeName::free_gift_flag, all - 2);
    Door::OpenFreeGift(FreeGiftPageType::FreeGift);
    tap("FreeGiftUI#0/claim");
    window<PrizeWindow>();
    EXPECT_EQ(window<FreeGiftWindow>().GetCurrPage(), FreeGiftPageType::SevenGift);
}

TEST_F(Tasks, OnlyOkHandsOverTheChosenItems) {
    std::vector<TaskSelectWindow::Counts> handed;
    TaskSelectWindow::Param param{.candidates = {ItemInfo::NewItemInfo(1541, 5), ItemInfo::NewItemInfo(1542, 2)},
                                  .limit = 3,
                                  .chosen = [&](const auto& counts) { handed.push_back(counts); }};
    UIManager::Instance()->OpenWindowByParam<TaskSelectWindow>(param);
    tap("TaskSelectUI#0");
    tap("TaskSelectWindow/close");
    EXPECT_TRUE(handed.empty());

    UIManager::Instance()->OpenWindowByParam<TaskSelectWindow>(param);
    for (int i = 0; i < 3; ++i) tap("TaskSelectUI#0");  // the plainer one; there are two
    for (int i = 0; i < 2; ++i) tap("TaskSelectUI#1");
    until([this] { return seesNotice(3146); });
    tap("TaskSelectWindow/ok");
    EXPECT_EQ(handed, (std::vector<TaskSelectWindow::Counts>{{{1541, 1}, {1542, 2}}}));
}

}  // namespace

}  // namespace game
