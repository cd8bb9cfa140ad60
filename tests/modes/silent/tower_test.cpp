#include "sample/server/silent/tower.h"

#include "core/battle_type.h"
#include "core/game_setting.h"
#include "core/stage_type.h"
#include "doors/silent.h"
#include "kit/runs/event_windows.h"
#include "kit/runs/silent_add_hp_window.h"
#include "kit/runs/silent_use_item_window.h"
#include "model/item/item_info.h"
#include "modes/silent/silent_manager.h"
#include "modes/silent/silent_window.h"
#include "modes/silent/tower/run_results.h"
#include "modes/silent/tower/silent_combat_window.h"
#include "modes/silent/tower/silent_event_window.h"
#include "modes/silent/tower/silent_start_page.h"
#include "player/team_manager.h"
#include "sample/server/hero/heroes.h"
#include "sample/walks/formation/grid.h"
#include "sample/walks/silent/climbing.h"
#include "schema/battle.wire.h"
#include "schema/tables/silent_rows.wire.h"
#include "support/game.h"
#include "ui/notice/weekly_confirm_window.h"

namespace game {
namespace {

using sample::heroId;
using sample::tapFloorCell;

SilentManager& tower() { return *SilentManager::Instance; }

struct SilentTowerTest : Game {};

TEST_F(SilentTowerTest, ACellOpensThroughItsOwnRoadToADoneNeighbour) {
    constexpr int up = 1, right = 2, left = 8;
    receive(NFMsg::SilentNextFloorAck{1,
                                      {{.x = 1, .y = 1, .type = 3, .done = true, .id = 1},
                                       {.x = 2, .y = 1, .type = 2, .linkState = left, .id = 2},
                                       {.x = 0, .y = 1, .type = 2, .linkState = up | left, .id = 3},
                                       {.x = 1, .y = 0, .type = 2, .linkState = up | right, .id = 4},
                                       {.x = 3, .y = 1, .type = 2, .linkState = left, .id = 5, .subtype = 2},
                                       {.x = 5, .y = 3, .type = 1, .id = 6},
                                       {.x = 6, .y = 3, .type = 2, .canMove = true, .id = 7}}});
    std::vector<std::int64_t> open;
    for (const SilentMapInfo& cell : tower().MapList())
        if (tower().CanMove(cell)) open.push_back(cell.ID);
    EXPECT_THAT(open, testing::ElementsAre(2, 4, 6, 7));
    EXPECT_FALSE(tower().BossOpen());
    receive(NFMsg::SilentMapAck{NFMsg::MsgSilentMapGrid{.x = 2, .y = 1, .type = 2, .done = true, .id = 2}});
    EXPECT_TRUE(tower().BossOpen());
    EXPECT_EQ(tower().GetFinishMap(), 2);
}

TEST_F(SilentTowerTest, AFirstRewardThatWasTakenStaysTakenAfterARun) {
    receive(NFMsg::QuerySilentAck{.maxfloor = 3, .silent_reward = 3});
    tower().ResetData();
    EXPECT_FALSE(tower().RewardWaits());
}

TEST_F(SilentTowerTest, TheBestFloorSetsWhatTheShopAllows) {
    const struct {
        int best, reached, next, promised;
    } cases[] = {{0, 1, 3, 2}, {2, 2, 3, 2}, {3, 3, 6, 0}, {5, 3, 6, 0}, {12, 12, 0, 0}, {2000000000, 12, 0, 0}};
    for (const auto& one : cases) {
        SCOPED_TRACE(one.best);
        receive(NFMsg::QuerySilentAck{.maxfloor = one.best});
        EXPECT_EQ(tower().MaxLevelData()->id, one.reached);
        EXPECT_EQ(tower().GetShopData() ? tower().GetShopData()->id : 0, one.next);
        EXPECT_EQ(Door::SilentShopFirstAllowance(), one.promised);
    }
}

TEST_F(SilentTowerTest, WhoComesStraightToTheShopIsToldWhatHeMayBuy) {
    player().of<sample::SilentTower>().best = 12;
    Door::OpenSilentShop();
    UNTIL(tower().MaxLevelData()->id == 12);
}

TEST_F(SilentTowerTest, ARunStartsWellBelowTheBestFloorAndNeedsWill) {
    player().of<sample::SilentTower>().best = 6;
    player().of<sample::PlayerState>().attribute(AttributeName::will) = 9;
    Door::OpenSilent();
    UNTIL(sees("Best floor: 6"));
    const auto& page = dynamic_cast<SilentStartPage&>(*window<SilentWindow>().GetCurPage());
    EXPECT_EQ(page.Floor(), 3);
    tap("text:Floor 4");
    UNTIL(seesNotice(3273));
    tap("text:Floor 2");
    EXPECT_EQ(page.Floor(), 2);

    tap("SilentStartPage/start");
    confirm();
    UNTIL(TeamManager::Instance->SilentWill() == 29);
    EXPECT_TRUE(sent<NFMsg::SilentReq>().empty());
}

TEST_F(SilentTowerTest, QueriesKeepThreeSecondsApart) {
    for (const double pause : {1.0, 2.1, 0.2}) {
        tower().QuerySilent();
        seconds(pause);
    }
    EXPECT_EQ(sent<NFMsg::QuerySilentReq>().size(), 2u);
}

TEST_F(SilentTowerTest, TheRewardsOfARunAreMergedAndSorted) {
    constexpr int gold = 70, silentGold = 87, contract = 2001, rune = 5001, tonic = 15;
    std::vector<std::pair<int, int>> shown;
    for (const ItemInfoPtr& item : SilentRunRewards(
             {{tonic, 2}, {rune, 1, 6}, {silentGold, 50}, {contract, 3}, {tonic, 4}, {rune, 1, 6}, {gold, 100}}))
        shown.emplace_back(item->ConfigId(), item->count);
    ASSERT_EQ(shown.size(), 5u);
    EXPECT_EQ(shown[0], std::pair(gold, 100));
    EXPECT_EQ(shown[1], std::pair(contract, 3));
    EXPECT_THAT(shown, testing::Contains(std::pair(tonic, 6)));
}

// The player signs in during a run: one hero stands, one is benched, one has fallen. Every cell is open.
struct SilentRunTest : GameAtStart {
    static constexpr int monster = 101, pedlar = 103, boss = 111;

    SilentRunTest() {
        run() = {.heroes = {{2, heroId(1001), 10000}, {-1, heroId(1002), 10000}, {4, heroId(1003), 0}},
                 .items = {{SilentItem::heal, 1}, {SilentItem::revive, 1}, {SilentItem::openBoss, 1}},
                 .bonuses = {{43001, 2}},
                 .cells = sample::silentFloor(1)};
        for (auto& cell : run().cells) cell.canMove = true;
    }
    sample::SilentTower::Run& run() {
        auto& kept = player().of<sample::SilentTower>().run;
        return kept ? *kept : kept.emplace(sample::SilentTower::Run());
    }
    NFMsg::MsgSilentMapGrid& cell(int id) { return run().cells.at(std::size_t(id - 101)); }
    SilentCombatWindow& resume() {
        player().of<sample::PlayerState>().end.map_type = 3;
        signIn();
        return window<SilentCombatWindow>();
    }
    void use(int item) {
        tap("SilentCombatWindow/items/" + std::to_string(item));
        tap("SilentUseItemWindow/use");
    }
};

TEST_F(SilentRunTest, ARunThatWasLeftIsResumedWithoutWill) {
    player().of<sample::PlayerState>().attribute(AttributeName::will) = 0;
    resume();
    tap("SilentCombatWindow/close");
    tap("scene:teamcopy");
    tap("SilentStartPage/formation");
    UNTIL(seesNotice(3276) && sees("Fallen"));
    tap("SilentStartPage/start");
    UNTIL(canTap("SilentCombatWindow/map"));
    EXPECT_EQ(GetCurStageType(), StageType::SilentStage);
    EXPECT_TRUE(sent<NFMsg::SilentReq>().at(0).partner.empty());
    check();
}

TEST_F(SilentRunTest, ItemsAreKeptWhenTheyWouldDoNothing) {
    resume();
    for (const auto& [item, notice] : {std::pair(SilentItem::heal, 132), {SilentItem::openBoss, 134}}) {
        use(item);
        UNTIL(seesNotice(notice));
        tap("SilentUseItemWindow/close");
    }
    tap("SilentCombatWindow/items/1534");
    frames(3);
    EXPECT_FALSE(window<SilentUseItemWindow>().mTrOK->active());
    EXPECT_TRUE(sent<NFMsg::SilentUseItemReq>().empty());
}

TEST_F(SilentRunTest, AFallenHeroStaysOffTheGridUntilItIsRevived) {
    FormationUICtrl& grid = *resume().mFormationUI;
    EXPECT_EQ(Door::SilentStatRate(int(PropertyType::PhysicalAttackRate)), 1000);
    drag("SilentCombatWindow/heroes/3", sample::gridCell(grid, 2));  // where another stands
    UNTIL(seesNotice(3235));
    EXPECT_TRUE(sent<NFMsg::SilentSetPartnerReq>().empty());
    EXPECT_EQ(grid.GetCurrFormation().size(), 1u);

    use(SilentItem::revive);
    tap("MercenaryEventPWindow/RunHeroCell");
    tap("MercenaryEventPWindow/ok");
    sample::dismiss<SilentAddHpWindow>(*this);
    EXPECT_FALSE(opened<SilentUseItemWindow>());
    EXPECT_EQ(tower().GetPartner(heroId(1003))->HP, 10000);
    EXPECT_EQ(grid.GetCurrFormation().size(), 2u);
    check();
}

TEST_F(SilentRunTest, AHeroWhomTheServerRefusesGoesBack) {
    FormationUICtrl& grid = *resume().mFormationUI;
    std::erase_if(run().heroes, [](const auto& one) { return one.partnerid == heroId(1002); });
    drag("SilentCombatWindow/heroes/2", sample::gridCell(grid, 12));
    UNTIL(sent<NFMsg::SilentSetPartnerReq>().size() == 1);
    seconds(0.5);
    EXPECT_EQ(grid.GetCurrFormation().size(), 1u);
}

TEST_F(SilentRunTest, HeroesChangePlaces) {
    run().heroes[1].pos = 12;
    FormationUICtrl& grid = *resume().mFormationUI;
    drag(sample::gridCell(grid, 2), sample::gridCell(grid, 12));
    UNTIL(tower().GetPartner(heroId(1001))->pos == 12 && tower().GetPartner(heroId(1002))->pos == 2);
    for (const NFMsg::MsgFormationPos& place : grid.GetCurrFormation())
        EXPECT_EQ(place.pos, tower().GetPartner(place.partnerid)->pos);
    EXPECT_EQ(grid.GetCurrFormation().size(), 2u);
}

TEST_F(SilentRunTest, ALostFightLeavesNobodyToFight) {
    player().of<sample::SilentTower>().best = 1;
    for (auto& hero : run().heroes) hero.hprate = 1;
    resume();
    GameSetting::SkipSilentCombat = true;
    tap("SilentCombatWindow/map");
    tapFloorCell(*this, boss);
    UNTIL(seesNotice(3010));
    confirm();
    SilentCombatEndWindow& result = window<SilentCombatEndWindow>();
    tap("SilentCombatEndWindow/statistics");
    tap("SoldierSettlementWindow/close");
    EXPECT_EQ(sent<NFMsg::KorSettlementReq>().at(0).type, int(BattleType::silent));
    tap("SilentCombatEndWindow/close");
    EXPECT_TRUE(result.HasOpen() && result.mTrFail->active());
    EXPECT_FALSE(tower().OpenMap);
    seconds(1);
    tap("SilentCombatEndWindow/close");
    tapFloorCell(*this, monster);
    UNTIL(seesNotice(3274));
    EXPECT_EQ(sent<NFMsg::SilentEventReq>().size(), 1u);
}

TEST_F(SilentRunTest, AnEventThatCannotBePaidOrHasNoRowSendsNothing) {
    run().items.clear();
    cell(104).config = 999;
    resume();
    tap("SilentCombatWindow/map");
    tapFloorCell(*this, pedlar);
    tap("SilentEventWindow/first");
    UNTIL(sees("You need more: Quiet Balm"));
    tap("SilentEventWindow/close");
    tapFloorCell(*this, 104);
    tap("SilentEventWindow/first");
    frames(2);
    EXPECT_EQ(window<SilentEventWindow>().mLabInfo->text(), "");
    EXPECT_TRUE(sent<NFMsg::SilentEventReq>().empty());
    tap("SilentEventWindow/second");
    UNTIL(!opened<SilentEventWindow>());
    EXPECT_EQ(tower().GetFinishMap(), 1);
}

TEST_F(SilentRunTest, ClimbingOnNeedsWillButTheLastFloorOnlyEndsTheRun) {
    cell(boss).done = true;
    player().of<sample::PlayerState>().attribute(AttributeName::will) = 0;
    resume();
    tap("SilentCombatWindow/map");
    tap("SilentMapWindow/next");
    frames(2);
    EXPECT_TRUE(opened<WeeklyConfirmWindow>());
    window<WeeklyConfirmWindow>().Close();

    receive(NFMsg::SilentNextFloorAck{SilentParamData::Instance.maxFloor, run().cells});
    tap("SilentMapWindow/next");
    UNTIL(seesNotice(3271));
    confirm();
    UNTIL(sent<NFMsg::SilentEndReq>().size() == 1 && player().of<sample::PlayerState>().end.map_type == 0);
    EXPECT_TRUE(sent<NFMsg::SilentNextFloorReq>().empty());
}

}  // namespace
}  // namespace game
