#include "core/game_time.h"
#include "doors/kingdom.h"
#include "formation/window/array_window.h"
#include "model/hero/partner_info.h"
#include "modes/kingdom/stronghold/map/stronghold_dialogs.h"
#include "modes/kingdom/stronghold/map/stronghold_window.h"
#include "modes/kingdom/stronghold/stronghold_manager.h"
#include "modes/kingdom/stronghold/towers/stronghold_tower_window.h"
#include "player/team_manager.h"
#include "sample/server/hero/heroes.h"
#include "sample/server/kingdom/kingdom.h"
#include "schema/kingdom.wire.h"
#include "schema/tables/kingdom_rows.wire.h"
#include "support/game.h"

namespace game {
namespace {

// Tower 3 is the home of side 1, and 1 to 6 are a chain that goes on to 13 and 14 of side 2.
struct StrongholdRules : Game {
    StrongholdField field;
    StrongholdRules() { load(11); }
    void load(std::int64_t own, std::size_t kingdoms = 3) {
        std::vector<NFMsg::StrongholdKingdom> sides{
            {.config = 1, .id = 11}, {.config = 2, .id = 22}, {.config = 3, .id = 33}};
        sides.resize(kingdoms);
        std::vector<NFMsg::MsgTower> towers;
        for (int config = 36; config >= 1; --config) towers.push_back({.config = config});
        field.Load(own, sides, towers);
    }
    void give(int tower, std::int64_t holder, int protectedFor = -1) {
        NFMsg::MsgTower& state = field.GetTower(tower)->msg;
        state.belong = holder;
        state.protect_time = GameTime::CurrentTime() + protectedFor - StrongholdParamData::Instance.CityTimeProtect;
    }
};

TEST_F(StrongholdRules, ColoursAndTheOrderOfTowersTurnWithThePlayersSide) {
    const struct {
        std::int64_t own;
        std::size_t kingdoms;
        std::array<int, 3> colours, firstTowers;
    } cases[] = {{11, 3, {1, 2, 3}, {1, 13, 25}},
                 {22, 3, {3, 1, 2}, {13, 25, 1}},
                 {33, 3, {2, 3, 1}, {25, 1, 13}},
                 {22, 2, {3, 1, 3}, {13, 1, 25}},
                 {44, 3, {1, 2, 3}, {1, 13, 25}}};
    for (const auto& one : cases) {
        load(one.own, one.kingdoms);
        for (std::size_t i = 0; i < 3; ++i) {
            EXPECT_EQ(field.GetKindomColor(int(i) + 1), one.colours[i]) << one.own;
            EXPECT_EQ(field.TowerList()[12 * i].ConfigID(), one.firstTowers[i]) << one.own;
        }
        EXPECT_EQ(field.GetKindomColorByID(99), 1);
    }
}

TEST_F(StrongholdRules, OnlyTowersLinkedToHomeEarn) {
    give(13, 11);
    give(14, 11);
    EXPECT_EQ(field.GetKingdomTowerCount(1).pointRate, 140);
    give(6, 22);
    EXPECT_FALSE(field.CanAddPoint(*field.GetTower(14)));
    EXPECT_EQ(field.GetKingdomTowerCount(1).towers, 13);
    EXPECT_LT(field.GetKingdomTowerCount(1).pointRate, 120);
}

TEST_F(StrongholdRules, WhatMayBeAttacked) {
    EXPECT_TRUE(field.CanAttackTower(13, false));
    for (const int tower : {5, 14, 99}) EXPECT_FALSE(field.CanAttackTower(tower, true)) << tower;
    give(13, 22, 1);
    EXPECT_FALSE(field.CanAttackTower(13, true));
    give(13, 22, 0);  // its protection ends just now
    EXPECT_TRUE(field.CanAttackTower(13, false));
    give(13, 11, 0);  // but it opens no attack yet
    EXPECT_TRUE(field.CanAttackTower(14, true));
    EXPECT_FALSE(field.CanAttackTower(14, false));
    for (int tower = 1; tower <= 13; ++tower) give(tower, 22, 100);
    EXPECT_TRUE(field.CanAttackTower(3, false));
    EXPECT_FALSE(field.CanAttackTower(2, true));
}

struct StrongholdMap : GameAtStart {
    StrongholdMap() {
        sample::makeKing(player(), server().clock);
        signIn();
        tap("MainWindow/events/Stronghold");
        UNTIL(canTap("StrongholdWindow/towers/1") && sees("x12"));
    }
    void beginFights() {
        StrongholdWar().Sign();
        UNTIL(StrongholdWar().CanCombat());
    }
    ArrayWindow& chooseAttackers() {
        tap("StrongholdWindow/towers/30");
        tap("StrongholdTowerWindow/ok");
        ArrayWindow& attackers = window<ArrayWindow>();
        frames(2);
        return attackers;
    }
};

TEST_F(StrongholdMap, CountdownsByPhase) {
    const std::tuple<int, bool, std::string> cases[] = {{1, false, "Sign up: 1h"},
                                                        {0, true, "War starts in: 1h"},
                                                        {3, true, "Second battle starts in: 1h"},
                                                        {2, false, "3d 5h"},
                                                        {3, false, "3d 3h"},
                                                        {5, true, "3d 1h"}};
    for (const auto& [phase, signedUp, text] : cases) {
        receive(NFMsg::StrongholdAck{.type = phase, .time = GameTime::CurrentTime() + 5400, .sign = signedUp});
        frames(5);
        EXPECT_TRUE(sees(text)) << text;
    }
}

TEST_F(StrongholdMap, AServerThatIsSlowToBeginAPhaseIsAskedNowAndThen) {
    const auto passed = [this] {
        receive(NFMsg::StrongholdAck{.type = 1, .time = GameTime::CurrentTime() - 2});
        return sent<NFMsg::StrongholdReq>().size();
    };
    const std::size_t asked = passed();
    for (int second = 0; second < 21; ++second) {
        seconds(1);
        passed();
    }
    EXPECT_EQ(sent<NFMsg::StrongholdReq>().size(), asked + 2);
}

TEST_F(StrongholdMap, CapturesAreReportedInTurnAndTheMapWaits) {
    beginFights();
    const StrongholdReport& report = *window<StrongholdWindow>().mReport;
    receive(NFMsg::StrongholdTowerUpdateAck{.config = 13, .belong = Door::KingdomID()});
    receive(NFMsg::StrongholdTowerUpdateAck{.config = 12, .belong = 4711});  // who isn't in the war
    tap("StrongholdWindow/towers/1");
    UNTIL(sees("Tower captured!"));
    EXPECT_FALSE(opened<StrongholdTowerWindow>());
    EXPECT_EQ(report.mLabReportIndex->text(), "1");
    UNTIL(report.mLabReportIndex->text() == "12");
    EXPECT_EQ(report.mSprReportIcon1->spriteName(), "");
    UNTIL(!report.isReport());
    tap("StrongholdWindow/towers/1");
    window<StrongholdTowerWindow>();
}

TEST_F(StrongholdMap, AttackersAreFreshHeroesWithinTheBudget) {
    beginFights();
    StrongholdWar().CombatCount = 18;
    receive(NFMsg::PartnerAttrAck{.id = sample::heroId(1001), .attr = int(AttributeName::stronghold_flag), .value = 1});
    ArrayWindow& attackers = chooseAttackers();
    EXPECT_FALSE(attackers.Rules().ShowsFightMark(attackers.Rules().Edited()));  // that is the campaign's choice
    attackers.OnFormationFunc(sample::heroId(1001), 0);
    UNTIL(seesNotice(3235));
    int cell = 0;
    for (const int hero : {1002, 1003, 1005}) attackers.OnFormationFunc(sample::heroId(hero), cell++);
    UNTIL(seesNotice(3249) && sees("2/2"));

    StrongholdWar().CombatCount = 19;
    tap("ArrayWindow/ok");
    frames(3);
    EXPECT_TRUE(opened<ArrayWindow>() && sent<NFMsg::StrongholdCombatReq>().empty());
    EXPECT_EQ(StrongholdWar().GetAllAtkFormationInfo().front().mListPos.size(), 2u);  // saved all the same
}

TEST_F(StrongholdMap, ADefenderWhoIsBeatenOrGoneCannotBeAttacked) {
    beginFights();
    tap("StrongholdWindow/towers/30");
    seconds(0.5);
    receive(NFMsg::StrongholdTowerAck{30, {{.attack_flag = 1 << 1, .id = 1}}});
    tap("TowerFormationUI#0");
    tap("StrongholdTowerWindow/ok");
    UNTIL(seesNotice(3248));
    receive(NFMsg::StrongholdTowerAck{30, {{.attack_flag = 1 << 2, .id = 1, .combat = true}}});
    tap("StrongholdTowerWindow/ok");
    confirm();
    tap("ArrayWindow/close");
    receive(NFMsg::StrongholdTowerAck{30, {}});
    UNTIL(!opened<StrongholdTowerWindow>());
}

TEST_F(StrongholdMap, ATowerThatChangesHandsIsNotAttackedAnyMore) {
    beginFights();
    chooseAttackers().OnFormationFunc(sample::heroId(1001), 0);
    receive(NFMsg::StrongholdTowerUpdateAck{.config = 30, .belong = Door::KingdomID()});
    tap("ArrayWindow/ok");
    UNTIL(seesNotice(3248) && !opened<ArrayWindow>() && !sees("Challenge"));
    EXPECT_TRUE(sent<NFMsg::StrongholdCombatReq>().empty());
}

TEST_F(StrongholdMap, OnceTheFightsBeginOnlyProtectedTowersAreManned) {
    beginFights();
    tap("StrongholdWindow/towers/1");
    tap("StrongholdTowerWindow/ok");
    UNTIL(seesNotice(3252));
    receive(NFMsg::StrongholdTowerUpdateAck{.config = 1, .protect_time = GameTime::CurrentTime()});
    constexpr std::int64_t another = 4711;
    for (int attempt = 0; attempt < 2; ++attempt) {
        tap("TowerFormationUI#1");
        tap("TowerSelectFormationUI#0");
        if (attempt == 0) receive(NFMsg::StrongholdTowerAck{1, {{.id = another}}});  // a member was quicker
        tap("StrongholdFormationWindow/ok");
        frames(3);
    }
    UNTIL(seesNotice(3255));
    ASSERT_EQ(sent<NFMsg::SetStrongholdTowerReq>().size(), 1u);
    EXPECT_THAT(sent<NFMsg::SetStrongholdTowerReq>()[0].idlist, testing::Contains(another));
}

TEST_F(StrongholdMap, TheLostHomeTowerIsOpenToAttackThoughItIsProtected) {
    constexpr int home = 3;
    beginFights();
    receive(NFMsg::StrongholdTowerUpdateAck{.config = home,
                                            .formation_count = 1,
                                            .protect_time = GameTime::CurrentTime(),
                                            .belong = StrongholdWar().field.KingdomList().at(1).id});
    seconds(8);  // the report
    tap("StrongholdWindow/towers/3");
    UNTIL(!sent<NFMsg::StrongholdTowerReq>().empty());  // its defenders are asked for
    EXPECT_FALSE(opened<StrongholdTipWindow>());
}

TEST_F(StrongholdMap, WhoIsDrivenOutLeavesTheWarAlsoFromItsShop) {
    tap("StrongholdWindow/shop");
    UNTIL(canTap("KingdomMarketWindow/close"));
    receive(NFMsg::KingdomIdAck{.id = 0, .name = "Oak"});
    UNTIL(canTap("MainWindow/kingdom"));
}

TEST_F(StrongholdMap, AfterARefusedAttackTheNextVisitOpensTheMap) {
    StrongholdWar().recordUIName = UIManager::Instance()->RecordCurrentNode("StrongholdUI");
    tap("StrongholdWindow/close");
    tap("MainWindow/events/Stronghold");
    tap("StrongholdWindow/close");
    UNTIL(canTap("MainWindow/kingdom"));
}

}  // namespace
}  // namespace game
