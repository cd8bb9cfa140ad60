#include "doors/tower.h"
#include "battle/play/control/combat_manager.h"
#include "core/game_setting.h"
#include "formation/window/array_window.h"
#include "kit/rewards/prize_window.h"
#include "kit/rewards/treasure_window.h"
#include "model/hero/partner_info.h"
#include "modes/tower/combat/floor_dialogs.h"
#include "modes/tower/combat/jialan_combat_window.h"
#include "modes/tower/combat/jialan_end_window.h"
#include "modes/tower/combat/tower_fight.h"
#include "modes/tower/jialan_window.h"
#include "modes/tower/pages/jialan_shop_page.h"
#include "net/network_manager.h"
#include "player/team_manager.h"
#include "sample/server/hero/heroes.h"
#include "sample/server/solo_dungeons/solo_dungeons.h"
#include "sample/walks/support/fighting.h"
#include "support/game.h"
#include "ui/notice/toasts.h"

namespace game {
namespace {

using sample::heroId;
using testing::ElementsAre;

std::vector<int> fightable(int flag) {
    std::vector<int> indices;
    for (int index = 0; index <= 11; ++index)
        if (HelpUtils::JiaLanCanCombat(flag, index) && !HelpUtils::JiaLanIsIgnore(flag, index))
            indices.push_back(index);
    return indices;
}

TEST(TowerPyramid, AWinOpensWhatTouchesItAndClosesItsRow) {
    EXPECT_THAT(fightable(0), ElementsAre(1, 2, 3, 4));
    EXPECT_THAT(fightable(0b10), ElementsAre(5, 6));
    EXPECT_THAT(fightable(0b100010), ElementsAre(8, 9));
    EXPECT_THAT(fightable(0b10010001), ElementsAre(10));

    const std::vector<std::vector<int>> after{{}, {5}, {5, 6}, {6, 7}, {7}, {8}, {8, 9}, {9}, {10}, {10}, {1, 2, 3, 4}};
    const std::vector<int> rows{1, 1, 1, 1, 1, 2, 2, 2, 3, 3, 4};
    for (std::size_t index = 0; index < after.size(); ++index) {
        EXPECT_EQ(HelpUtils::SubStagesAfter(int(index)), after[index]) << index;
        EXPECT_EQ(HelpUtils::PyramidRow(int(index)), rows[index]) << index;
    }
}

struct Tower : Game {
    JiaLanManager& tower = *JiaLanManager::Instance;
    sample::TowerClimb& record = player().of<sample::TowerClimb>();

    void enter() {
        tap("scene:jialan");
        station<JiaLanWindow>("tower");
    }
    void end(const NFMsg::JiaLanCombatAck& ack) {  // as in its battle
        receive(ack);
        UIManager::Instance()->OpenWindowByParam<JiaLanEndWindow>(ack, true);
    }
    void loseConnection() {  // for longer than the automatic mode waits
        const auto isConnected = [] { return NetworkManager::Instance().KnowsPlayer(); };
        for (int loss = 0; loss < 2; ++loss) {
            UNTIL(isConnected());
            sample::cutConnection(*this);
            UNTIL(!isConnected());
        }
        UNTIL(isConnected());
    }
    static FormationInfo formation(int index, std::vector<int> heroes) {
        FormationInfo made;
        made.index = index;
        for (const int hero : heroes) made.mListPos.push_back({int(made.mListPos.size()), heroId(hero)});
        return made;
    }
};

TEST_F(Tower, PagesSweepsAndTheShopFollowTheFloors) {
    for (const auto& [floor, first] : {std::pair(1, 1), {10, 1}, {11, 11}, {20, 11}})
        EXPECT_EQ(JiaLanManager::FloorsAround(floor).front().Level(), first);
    for (const auto& [best, sweep, allowed, next] :
         {std::array{4, 0, 0, 5}, {10, 5, 4, 15}, {11, 10, 4, 15}, {20, 15, 8, 0}}) {
        tower.maxlevel = best;
        EXPECT_EQ(tower.SweepLevel(), sweep);
        EXPECT_EQ(tower.MaxLevelData()->buyCount, allowed);
        EXPECT_EQ(tower.GetShopData() ? tower.GetShopData()->id : 0, next);
    }
}

TEST_F(Tower, ASweepLeadsOnAlsoWhenTheServerOnlyConfirmsIt) {
    enter();
    record.floor = 11;
    receive(NFMsg::JiaLanSweepAck{{tower.NowLevel, 10}});
    UNTIL(tower.NowLevel == 11);
}

TEST_F(Tower, ALinkedGoodIsPickedAndSaysWhichFloorAllowsIt) {
    record.floor = record.best = 3;
    Door::OpenJiaLanShop(2001);
    UNTIL(sees("Reach 1-5 to buy this"));
    const auto& shop = *window<JiaLanWindow>().object().getInChildren<JiaLanShopPage>();
    EXPECT_EQ(shop.Chosen()->LeftCount(), 2);
    seconds(0.5);  // the panels slide in
    EXPECT_FALSE(canTap("JiaLanShopPage/buy"));
    EXPECT_EQ(JiaLanStage::itemId, 0);
}

// Also when one changes nothing, and so isn't sent.
TEST_F(Tower, SavesCountAtOnceAndEachIsTheServersInTheEnd) {
    const std::pair<int, int> saves[] = {{1, 1001}, {5, 1002}, {5, 1002}, {1, 1001}, {2, 1003}, {5, 1005}};
    const auto heroOf = [](const std::vector<NFMsg::MsgFormationPos>& team) {
        return team.empty() ? 0 : team[0].partnerid;
    };
    std::map<int, std::int64_t> wanted;
    server().lateness = 0.2;
    for (const auto& [index, hero] : saves) {
        tower.SendFormation(formation(index, {hero}));
        wanted[index] = heroId(hero);
        EXPECT_EQ(heroOf(tower.GetFormationByIndex(index)->mListPos), wanted[index]);
        frames(2);
    }
    seconds(1);
    for (const auto& [index, hero] : wanted) {
        EXPECT_EQ(heroOf(tower.GetFormationByIndex(index)->mListPos), hero) << index;
        EXPECT_EQ(heroOf(record.formations.at(std::size_t(index - 1)).pos), hero) << index;
    }
}

TEST_F(Tower, ARefusedSaveIsTakenBackAndSpoilsNoOther) {
    Saved<int> value;
    value.Sent(1);  // the server answers what comes behind it, but not this
    EXPECT_EQ(*value, 1);
    frames(3);
    EXPECT_EQ(*value, 0);
    EXPECT_FALSE(value.Accept());
    value.Sent(2);
    EXPECT_TRUE(value.Accept());
    value.Sent(3);
    frames(3);
    EXPECT_EQ(*value, 2);
}

TEST_F(Tower, TheChoiceOfASubStageDoesNotOutliveItsFloor) {
    enter();
    tap("floors/6");
    tap("pyramid/3");
    tap("JiaLanCombatWindow/close");
    record.floor = 7;
    tower.JiaLanQuery();
    frames(3);
    tap("floors/7");
    const auto& pyramid = window<JiaLanCombatWindow>();
    EXPECT_EQ(pyramid.NowJiaLanSubInfo()->ID(), 701);
    record.floor = 1;  // a new week, while it is open
    tower.JiaLanQuery();
    UNTIL(pyramid.NowJiaLanSubInfo()->ID() == 101);
}

TEST_F(Tower, TheToastsOfASweepWaitUntilItsPrizesAreSeen) {
    enter();
    tap("JiaLanTowerPage/sweep");
    window<PrizeWindow>();
    seconds(1);
    EXPECT_EQ(GameNotice::achieveInfoQueue.size(), 2);
    tap(Vec2(40, 40));
    UNTIL(GameNotice::achieveInfoQueue.empty());
}

TEST_F(Tower, ASweepWithoutFloorsLetsTheToastsGo) {
    allowError("names no floors");
    enter();
    record.best = 6;  // the server will refuse
    tap("JiaLanTowerPage/sweep");
    receive(NFMsg::JiaLanSweepAck{});
    UNTIL(!GameNotice::StopItemNotice());
}

TEST_F(Tower, AFormationWithTooManyOrBannedHeroesStartsNoFight) {
    record.floor = 11;
    record.tired = {heroId(1003)};
    record.formations = {formation(1, {1001, 1003, 1005, 1006, 1007, 1008}).GetMsg(), formation(2, {1002}).GetMsg()};
    enter();
    tap("floors/1");
    tap("JiaLanCombatWindow/fight");
    ArrayRules& rules = window<ArrayWindow>().Rules();
    EXPECT_EQ(rules.Working().size(), 5);  // without the tired one
    tap("ArrayWindow/ok");
    UNTIL(seesNotice(3198));
    rules.Switch(rules.Formations().at(1));
    EXPECT_EQ(rules.MayPlace(*TeamManager::Instance->GetPartner(heroId(1009)), 7).notice, 3235);
    EXPECT_EQ(rules.MayPlace(*TeamManager::Instance->GetPartner(heroId(1003)), 7).kind, ArrayVerdict::Kind::Refuse);
    tap("ArrayWindow/ok");
    window<JiaLanBanWindow>();
    EXPECT_TRUE(sent<NFMsg::JiaLanCombatReq>().empty());
}

TEST_F(Tower, ADefeatEndsTheAutomaticModeAndIsTriedAgainWithItsFormation) {
    enter();
    GameSetting::CombatJiaLanAuto = true;
    end({.iswin = false, .combatPartners = {heroId(1011)}, .config = 2});
    tap("JiaLanEndWindow/again");
    EXPECT_FALSE(GameSetting::CombatJiaLanAuto);
    UNTIL(!sent<NFMsg::JiaLanCombatReq>().empty());
    EXPECT_EQ(sent<NFMsg::JiaLanCombatReq>()[0].configid, 2);
    EXPECT_EQ(sent<NFMsg::JiaLanCombatReq>()[0].pos.at(0).partnerid, heroId(1011));
}

TEST_F(Tower, TheAutomaticModeStopsWhenTheNextRowHasNobodyRested) {
    enter();
    GameSetting::CombatJiaLanAuto = true;
    end({.iswin = true, .combatflag = 1, .combatPartners = {heroId(1007)}, .config = 1});
    UNTIL(seesNotice(3358));
    EXPECT_FALSE(GameSetting::CombatJiaLanAuto);
    EXPECT_TRUE(sent<NFMsg::JiaLanCombatReq>().empty());
}

TEST_F(Tower, TheAutomaticModeGoesOnAfterALostConnection) {
    enter();
    GameSetting::CombatJiaLanAuto = true;
    end({.iswin = true, .combatflag = 0b10, .config = 1});
    seconds(3.5);
    server().lateness = 0.5;  // the countdown would end before the player is signed in again
    loseConnection();
    EXPECT_TRUE(sent<NFMsg::JiaLanCombatReq>().empty());
    UNTIL(!sent<NFMsg::JiaLanCombatReq>().empty());
}

TEST_F(Tower, TheAutomaticModeGoesOnFromTheRewardsAfterALostConnection) {
    enter();
    GameSetting::CombatJiaLanAuto = true;
    receive(NFMsg::JiaLanCombatAck{.iswin = true, .combatflag = 0, .config = 10});
    window<TreasureWindow>();
    loseConnection();
    UNTIL(!sent<NFMsg::JiaLanCombatReq>().empty());
}

TEST_F(Tower, TheAutomaticModeGoesOnThroughTheRewardsOfAPassedFloor) {
    enter();
    GameSetting::CombatJiaLanAuto = true;
    receive(NFMsg::JiaLanCombatAck{.iswin = true, .combatflag = 0, .config = 10});
    window<TreasureWindow>();
    UNTIL(!sent<NFMsg::JiaLanCombatReq>().empty());
    EXPECT_LE(sent<NFMsg::JiaLanCombatReq>()[0].configid, 4);
    EXPECT_EQ(sent<NFMsg::JiaLanCombatReq>()[0].pos.at(0).partnerid, heroId(1005));
}

}  // namespace
}  // namespace game
