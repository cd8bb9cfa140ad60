#include "doors/team_dungeon.h"
#include "core/game_setting.h"
#include "model/item/item_info.h"
#include "model/rows.h"
#include "modes/team_dungeon/difficulty_filter.h"
#include "modes/team_dungeon/lobby/team_copy_window.h"
#include "modes/team_dungeon/room/team_copy_combat_window.h"
#include "modes/team_dungeon/team_copy_manager.h"
#include "player/team_manager.h"
#include "schema/tables/battle_rows.wire.h"
#include "support/game.h"

namespace game {
namespace {

using testing::ElementsAre;

struct TeamDungeon : Game {
    static constexpr int festive = 1, permanent = 2;
    TeamCopyManager& teams = *TeamCopyManager::Instance;

    void open(std::vector<NFMsg::MsgCopyDurTime> dungeons) {
        receive(NFMsg::TeamCopyLogin{.copys = std::move(dungeons)});
    }
    void enterTeam(int passed, std::vector<NFMsg::MsgTeamCopyHit> members) {
        receive(NFMsg::TeamCopyAttrAck{.teamid = 7});
        receive(NFMsg::TeamCopyCombatAck{.percent = 2550,
                                         .nowlevel = passed,
                                         .masterid = player01,
                                         .hitteams = std::move(members),
                                         .teamcopy_level = 1});
    }
    static NFMsg::MsgTeamCopyFind listed(std::int64_t id, int difficulty, std::vector<int> levels,
                                         bool online = false) {
        NFMsg::MsgTeamCopyFind team{.id = id, .online = online, .type = difficulty};
        for (const int level : levels) team.partners.push_back({.level = level});
        return team;
    }
};

TEST_F(TeamDungeon, TheFilterMarksWhatIsChosenOrElseUnfinished) {
    const struct {
        std::vector<NFMsg::MsgCopyDurTime> dungeons;
        const char* stored;
        int mark;
    } cases[] = {{{{permanent}}, "0", 0b110},
                 {{{permanent}}, "abc", 0b110},
                 {{{permanent}}, "2", 0b111},
                 {{{permanent}}, "8", 0b100},
                 {{{.configid = permanent, .progress = 2}}, "0", 0},
                 {{{permanent}, {festive}}, "0", 0b1000}};
    for (const auto& [dungeons, stored, mark] : cases) {
        open(dungeons);
        GameSetting::TeamCopySelect = stored;
        EXPECT_EQ(DifficultyFilter::Load().Mark(teams.TeamCopyInfoList()), mark) << stored;
    }
    EXPECT_EQ(teams.GetTeamCopyInfo(1)->ConfigID(), festive);
}

TEST_F(TeamDungeon, TeamsAreListedHardestAndStrongestFirst) {
    receive(NFMsg::TeamCopyFindAck{{listed(1, 0, {30, 31}), listed(2, 1, {30}, true), listed(3, 1, {30}),
                                    listed(4, 1, {30}), listed(5, 2, {}), listed(6, 9, {80})}});
    std::vector<std::int64_t> ids;
    for (const TeamCopyFindInfo& team : teams.GetListTeamCopyFindInfo()) ids.push_back(team.ID);
    EXPECT_THAT(ids, ElementsAre(5, 1, 2, 4, 3, 6));
}

TEST_F(TeamDungeon, ACommaInTheNameShiftsNoFieldOfTheRecruitingLine) {
    constexpr int textWithComma = 410442;
    open({{festive}});
    enterTeam(0, {});
    const TeamCopyInfo& dungeon = *teams.GetTeamCopyInfo();
    auto& boss = const_cast<ModelData&>(*row<ModelData>(dungeon.ModelID()));
    const int name = std::exchange(boss.nameLid, textWithComma);
    EXPECT_THAT(dungeon.JourneName(), testing::HasSubstr(","));
    EXPECT_EQ(std::ranges::count(teams.RecruitingLine(dungeon, {}), ','), 8);
    boss.nameLid = name;
}

TEST_F(TeamDungeon, TheEleventhApplicationIsRefused) {
    NFMsg::TeamCopyFindAck list;
    for (int id = 1; id <= 11; ++id) list.teams.push_back({.id = id, .isApply = id <= 10, .type = 1});
    receive(list);
    teams.OpenWindow();
    tap("TeamCopyFindUI#0/apply");
    UNTIL(seesNotice(108));
    tap("TeamCopyFindUI#1/apply");  // withdraws
    receive(NFMsg::TeamCopyFindOperaAck{10, false});
    tap("TeamCopyFindUI#0/apply");
    UNTIL(sent<NFMsg::TeamCopyJoinReq>().size() == 2);
    EXPECT_EQ(sent<NFMsg::TeamCopyJoinReq>()[1].id, 11);
}

TEST_F(TeamDungeon, TheStartButtonFollowsTheTeam) {
    const NFMsg::MsgTeamCopyHit waiting{.id = player01}, fighting{.id = 5, .result = 2, .name = "[ff0000]Eve"};
    enterTeam(0, {waiting});
    teams.OpenWindow();
    UNTIL(sees("25.50%"));
    const struct {
        int passed;
        std::vector<NFMsg::MsgTeamCopyHit> members;
        int notice;
    } cases[] = {{5, {waiting}, 110}, {4, {fighting}, 106}, {4, {waiting, fighting}, 125}};
    for (const auto& [passed, members, notice] : cases) {
        enterTeam(passed, members);
        tap("TeamCopyCombatPage/start");
        UNTIL(seesNotice(notice));
    }
    receive(NFMsg::TeamCopyCombatTeamEndAck{fighting, 100, permanent});
    EXPECT_EQ(teams.NowLevelPercent, 2550);
}

TEST_F(TeamDungeon, WhoIsRemovedLeadsNoTeamAndIsInTheLobby) {
    enterTeam(0, {{.id = player01}});
    teams.OpenWindow();
    window<TeamCopyCombatWindow>();
    ASSERT_TRUE(Door::IsTeamCopyMaster());
    receive(NFMsg::TeamCopyAttrAck{});
    receive(NFMsg::TeamCopyKickResultAck{player01});
    UNTIL(sees("was removed from the team."));
    window<TeamCopyWindow>();
    EXPECT_FALSE(Door::IsTeamCopyMaster() || opened<TeamCopyCombatWindow>());
}

TEST_F(TeamDungeon, RewardsAreSummedWithOneCardOfAHero) {
    std::vector<std::pair<int, int>> shown;
    for (const ItemPtr& item : TeamCopyInfo::NewTeamCopyInfo(permanent, 1)->GetRewardItems(1))
        shown.emplace_back(item->ConfigId(), item->Count());
    EXPECT_THAT(shown, ElementsAre(std::pair(89, 150), std::pair(3002, 2), std::pair(6010, 1)));
}

}  // namespace
}  // namespace game
