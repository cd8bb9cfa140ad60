// The player's numbers: how they read, and what follows from a change.
#include "core/generator_type.h"
#include "player/battle_pass.h"
#include "player/city_event.h"
#include "player/endless_state.h"
#include "player/player_gifts.h"
#include "player/player_looks.h"
#include "player/store.h"
#include "player/up_tasks.h"
#include "schema/gifts.wire.h"
#include "schema/player.wire.h"
#include "schema/tables/client_rows.wire.h"
#include "schema/tables/task_rows.wire.h"
#include "tests/support/closed_doors.h"

namespace game {
namespace {

using enum AttributeName;

TEST_F(Store, AttributesReadByTheirRules) {
    const int most = GameParamData::Instance.maxLevel;
    // Each row stores a raw value and names the getter that interprets it. The level is capped,
    // the endless level reads one lower but not below 0, and recharge money is multiplied by ten.
    // Progress packs two digits each for chapter and stage: 20315 is difficulty 2, chapter 3,
    // stage 15. Flags are bits: 4 has bit 2 set, and flag 33 of the skill cards is bit 1, since
    // numbering starts over after 32. The lowest int has only bit 31 set, which counts for chat
    // titles but not for the main city.
    const struct {
        AttributeName attribute;
        int stored;
        int (*read)(const TeamManager&);
        int reads;
    } cases[] = {
        {level, most + 20, [](const TeamManager& t) { return t.Level(); }, most},
        {mercenary_level, 11, [](const TeamManager& t) { return t.MercenaryLevel(); }, 8},
        {mercenary_endless_level, 0, [](const TeamManager& t) { return t.EndlessLevel(); }, 0},
        {mercenary_endless_level, 5, [](const TeamManager& t) { return t.EndlessLevel(); }, 4},
        {maincity_type, 0, [](const TeamManager& t) { return t.MainCity(); }, 1},
        {adventure_diff_level, 20315, [](const TeamManager& t) { return t.GetChapterProcess(2); }, 3},
        {adventure_diff_level, 20315, [](const TeamManager& t) { return t.GetAdventureProcess(2); }, 15},
        {adventure_hell_level, 30102, [](const TeamManager& t) { return t.GetChapterProcess(5); }, 1},
        {maincity_flag, 4, [](const TeamManager& t) { return int(t.HasMainCityFlag(2)); }, 1},
        {maincity_flag, std::numeric_limits<int>::min(),
         [](const TeamManager& t) { return int(t.HasMainCityFlag(31)); }, 0},
        {skill_card_flag, 2, [](const TeamManager& t) { return int(t.HasCombatSkillFlag(33)); }, 1},
        {total_title, std::numeric_limits<int>::min(), [](const TeamManager& t) { return int(t.HasChatTitle(40)); }, 1},
        {level_reward_flag, 7, [](const TeamManager& t) { return int(t.gifts->BuyAllLevelGift()); }, 0},
        {free_gift_flag, 6, [](const TeamManager& t) { return int(t.gifts->HasFreeGiftFlag(2)); }, 1},
        {recharge_money, 6, [](const TeamManager& t) { return t.gifts->RechargeMoney(); }, 60},
    };
    // The row's attribute and stored value go into the message, as a failure would otherwise not
    // tell which row it was.
    for (const auto& one : cases) {
        attribute(one.attribute, one.stored);
        EXPECT_EQ(one.read(team), one.reads) << ToString(one.attribute) << " " << one.stored;
    }
    // The index is that of a bit the second value has and the first lacks: 6 beyond 2 leaves 4,
    // which is bit 2. Bit 0 is reported as 32, because 0 means there is no such bit.
    EXPECT_EQ(TeamManager::getRewardIndex(2, 6), 2);
    EXPECT_EQ(TeamManager::getRewardIndex(0, 1), 32);
    EXPECT_EQ(TeamManager::getRewardIndex(5, 5), 0);

    // The stored flag is overwritten before each answer arrives, so the four cases don't depend on
    // each other.
    const auto freeVp = [this](int time, int taken) {
        attribute(free_vp_flag, taken);
        says(NFMsg::FreeVpAck{.free_vp = true, .time = time});
        return team.FreeVpFlag();
    };
    EXPECT_TRUE(freeVp(0, 0));
    EXPECT_TRUE(freeVp(3, 6));
    EXPECT_FALSE(freeVp(2, 2));
    EXPECT_TRUE(freeVp(2, 4));

    // Icon n is bit n - 1: 5 has bits 0 and 2, so icon 3 is unlocked and icon 2 is not.
    says(NFMsg::QueryFrameIconAck{.unlockficon = 5});
    EXPECT_TRUE(team.looks->HasFrameIconFlag(3));
    EXPECT_FALSE(team.looks->HasFrameIconFlag(2));
}

TEST_F(Store, EveryWriteIsAnnouncedAndAfterALostConnectionWhatChangedMeanwhile) {
    using Heard = std::vector<std::array<int, 3>>;
    Heard heard;
    int managers = 0;
    team.actionTeamPropertyChange.listen([&](AttributeName name, int old, int now) {
        heard.push_back({int(name), old, now});
    });
    team.actionAttributeWritten.listen([&](AttributeName, int, int) { ++managers; });
    attribute(gold, 7);
    // Writing the same value again is announced too, with old and new both 7.
    attribute(gold, 7);
    says(NFMsg::UserAttrAck{.id = 2, .attr = int(gold), .value = 8});  // somebody else
    EXPECT_EQ(std::exchange(heard, {}), (Heard{{int(gold), 0, 7}, {int(gold), 7, 7}}));

    std::vector<bool> resets;
    team.actionResetClearData.listen([&](bool begins) { resets.push_back(begins); });
    // From here on changes are held back from the property listeners until the user data has been
    // loaded again. The red dots don't wait for that, as the arena shows.
    EventGenerator::FireEvent(GeneratorType::ReConnectBegin);
    attribute(arena_daycount, 1);
    attribute(gold, 7);
    EXPECT_TRUE(team.GetDotShow(CityEventType::ArenaCombat));
    EXPECT_EQ(heard, Heard());
    says(NFMsg::LoadUserEndAck{.npc_flag = 2, .open_server_time = 5});
    // Old and new are equal in these late announcements, so listeners can refresh without seeing
    // an increase. Gold is missing because it was written with the 7 it already had.
    EXPECT_EQ(std::exchange(heard, {}), (Heard{{int(arena_daycount), 1, 1}, {int(npc_flag), 2, 2}}));  // no gain
    // Two writes came before the connection was lost, so a count above three needs those made
    // meanwhile as well.
    EXPECT_GT(managers, 3);
    EXPECT_EQ(resets, (std::vector<bool>{true, false}));
    attribute(gold, 9);
    EXPECT_EQ(heard, (Heard{{int(gold), 7, 9}}));

    team.Clear();
    // After Clear the team no longer listens, so a late answer can't fill in the old player's
    // name.
    says(NFMsg::UserAck{.idAcconut = 99, .name = "late"});
    EXPECT_NE(team.name, "late");
}

TEST_F(Store, GrowingUpRaisesTheCityEventsOnce) {
    ClosedDoors doors;
    doors.showsNewbieTasks = true;
    const auto shown = [this](CityEventType type) { return team.IsActivityOpen(type); };
    says(NFMsg::UserAck{.idAcconut = 1, .name = "Test", .level = 59});
    EXPECT_TRUE(shown(CityEventType::CareerBelief));  // at the sign-in without a pop-up
    EXPECT_FALSE(shown(CityEventType::UpTask));

    doors.isTutorialEnd = false;  // then nothing pops up
    doors.newbieCareer = 2;
    // Going from 59 to 60 closes the belief event and opens the career and growth tasks. As no
    // pop-up has to be closed first, they can be asked for at once.
    attribute(level, 60);
    EXPECT_FALSE(shown(CityEventType::CareerBelief));
    EXPECT_TRUE(shown(CityEventType::CareerTask));
    EXPECT_TRUE(shown(CityEventType::UpTask));
}

TEST_F(Store, RedDotsShowWhatCanBeTaken) {
    attribute(battle_pass_reward, 30);
    attribute(battle_pass_level, BattlePassParamData::Instance.maxLevel + 5);
    // The stored level lies above the table's maximum and counts only up to it, so with 30 rewards
    // taken the dot depends on that maximum.
    EXPECT_EQ(team.GetDotShow(CityEventType::Task), BattlePassParamData::Instance.maxLevel > 30);
    attribute(battle_pass_reward, BattlePassParamData::Instance.maxLevel);
    EXPECT_FALSE(team.GetDotShow(CityEventType::Task));
    // The flag opens a second row of rewards, of which only the first is taken, so the dot returns
    // although the first row is used up.
    attribute(flag, int(TeamFlag::battlePass));
    attribute(battle_pass_brave_reward, 1);
    EXPECT_TRUE(team.GetDotShow(CityEventType::Task));

    // The score of the endless road comes after the rewards that were taken.
    says(NFMsg::QueryMercemaryAck{.endless_score = 1000000});
    EXPECT_TRUE(team.GetDotShow(CityEventType::Endless));

    team.OperaNewMsg(CityEventType::TeacherVp, true);
    EXPECT_TRUE(team.GetDotShow(CityEventType::Friend));
    EXPECT_FALSE(team.GetDotShow(CityEventType::FunGame));

    // A growth task: the score opens rewards from 0, the finish count tasks from 1.
    const auto* line = LoaderManager::Instance->GetConfigData<UpTaskData>(1);
    ASSERT_TRUE(line && line->ScoreAndReward.size() > 1);
    // The score is exactly the first threshold, which is enough for reward 0 but not for reward 1.
    NFMsg::MsgUpTask task{.type = 1, .score = line->ScoreAndReward[0].first};
    says(NFMsg::QueryUpTaskInfosAck{.upTasks = {task}});
    EXPECT_TRUE(team.upTasks->CanReceiveUpTaskReward(1, 0));
    EXPECT_FALSE(team.upTasks->CanReceiveUpTaskReward(1, 1));
    EXPECT_TRUE(team.GetDotShow(CityEventType::UpTask));
    says(NFMsg::ReceiveUpTaskScoreRewardAck{.type = 1, .receivedScoreRewardIdx = 1});
    EXPECT_FALSE(team.GetDotShow(CityEventType::UpTask));
    says(NFMsg::UpTaskFinishAck{.type = 1, .finishCount = 1000000});
    EXPECT_TRUE(team.upTasks->CanReceiveSubUpTaskReward(102));
    // 102 is task 2 of type 1. The received tasks are bits, so 4 marks task 2 alone and leaves 101
    // open.
    says(NFMsg::ReceiveUpTaskRewardAck{.type = 1, .receivedSubTask = 4});
    EXPECT_FALSE(team.upTasks->CanReceiveSubUpTaskReward(102));
    EXPECT_TRUE(team.upTasks->CanReceiveSubUpTaskReward(101));
}

}  // namespace
}  // namespace game
