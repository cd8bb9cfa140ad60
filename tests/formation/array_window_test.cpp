#include "formation/window/array_window.h"

#include <gtest/gtest.h>

#include "core/battle_type.h"
#include "engine/ui/input.h"
#include "formation/grid/array_ui_canvas.h"
#include "model/hero/partner_info.h"
#include "player/team_manager.h"
#include "sample/walks/formation/grid.h"
#include "schema/formation.wire.h"
#include "support/game.h"
#include "ui/notice/confirm_window.h"

namespace game {
namespace {

std::int64_t heroId(int config) { return TeamManager::Instance->GetPartnerByConfigID(config)->id; }

// Two teams of at most two. Hero 1002 may not leave its team, 1005 may not come, and placing 1015 takes a yes.
struct TwoTeams : ArrayRules {
    bool HasSeveralTeams() const override { return true; }
    bool ShowsHpOnGrid() const override { return true; }
    bool ChoosesHeroes() const override { return true; }
    int Maximum() const override { return 2; }
    std::optional<int> HpRate(const PartnerInfo&) const override { return hp; }
    std::array<IntPair, 2> Items() const override { return {{{3001, 2}, {3002, 0}}}; }
    void UseItem(const PartnerInfo&, int item) override { used.push_back(item); }
    ArrayButtons Buttons() const override { return {.rename = false, .adopt = true, .confirmText = 10}; }
    bool MayAdopt(const PartnerInfo& hero) const override { return hero.ConfigID() == adoptable; }
    std::optional<FormationInfo> First() const override { return {}; }
    std::vector<FormationInfo> Formations() const override {
        std::vector<FormationInfo> teams{FormationInfo({{.pos = 0, .partnerid = heroId(1002)}}),
                                         FormationInfo({{.pos = 5, .partnerid = heroId(1001)}})};
        teams[0].index = 1;
        teams[1].index = 2;
        return teams;
    }
    ArrayVerdict MayPlace(const PartnerInfo& hero, int cell) const override {
        if (hero.ConfigID() == 1005) return ArrayVerdict::Refuse(3235);
        return hero.ConfigID() == 1015 ? ArrayVerdict::Ask(3078, {hero.Name()}) : ArrayRules::MayPlace(hero, cell);
    }
    ArrayVerdict MayRemove(const PartnerInfo& hero) const override {
        return hero.ConfigID() == 1002 ? ArrayVerdict::Refuse(3150) : ArrayVerdict();
    }
    int hp = 5000, adoptable = 0;
    std::vector<int> used;
};

struct FormationWindowTest : Game {
    ArrayWindow& open(ArrayParam param) {
        param.challengeLanId = 52;
        ArrayWindow::Open(std::move(param));
        seconds(0.5);
        return window<ArrayWindow>();
    }
    Vec2 cell(int index) { return sample::gridCell(*window<ArrayWindow>().mFormationUI, index); }
    static std::string listed(int config) { return engine::join("ArrayWindow/heroes/", config); }
    // "cell:hero" of the working list; the grid has to show the same.
    std::string team() {
        const ArrayWindow& array = window<ArrayWindow>();
        const Positions shown = array.mFormationUI->GetCurrFormation();
        EXPECT_TRUE(FormationSet::Same(shown, array.GetPartnerInFormation()));
        std::string all;
        for (const auto& one : shown)
            all += engine::join(one.pos, ":", TeamManager::Instance->GetPartner(one.partnerid)->ConfigID(), " ");
        return all;
    }
    void refuse() { window<ConfirmWindow>().OnClose(); }
};

TEST_F(FormationWindowTest, DropsMoveSwapReplaceAndRemove) {
    ArrayWindow& array = open({});
    std::string changes;
    const auto listening = array.actionChangeFormation.add(
        [&](std::int64_t, int from, int to) { changes += engine::join(from, ">", to, " "); });
    ASSERT_EQ(team(), "1:1001 2:1002 3:1003 ");
    drag(cell(1), cell(19));
    drag(cell(19), cell(2));
    EXPECT_EQ(team(), "2:1001 3:1003 19:1002 ");
    drag(listed(1015), cell(3));
    drag(cell(2), "ArrayWindow/close");
    EXPECT_EQ(team(), "3:1015 19:1002 ");
    EXPECT_EQ(changes, "1>19 2>19 2>2 3>-1 -1>3 2>-1 ");
    EXPECT_TRUE(canTap("ArrayWindow/close"));
}

TEST_F(FormationWindowTest, RulesRefuseAndAskAndAHeroStandsInOneTeam) {
    const auto rules = std::make_shared<TwoTeams>();
    open({.battleType = BattleType::eternal, .rules = rules});
    drag(cell(0), "ArrayWindow/close");
    EXPECT_TRUE(seesNotice(3150));
    EXPECT_EQ(team(), "0:1002 ");

    drag(listed(1015), cell(7));
    refuse();
    EXPECT_EQ(team(), "0:1002 ");
    drag(listed(1001), cell(7));
    EXPECT_EQ(rules->Teams().TeamOf(heroId(1001)), 1);
    drag(listed(1003), cell(9));
    EXPECT_TRUE(seesNotice(3015));
    EXPECT_EQ(team(), "0:1002 7:1001 ");

    tap("ArrayFormationUI#1");
    EXPECT_EQ(team(), "");
    drag(listed(1015), cell(4));
    confirm();
    EXPECT_EQ(team(), "4:1015 ");

    tap("ArrayWindow/adopt");
    tap("ArrayFormationSelectUI#0");
    EXPECT_TRUE(seesNotice(3222));
    EXPECT_EQ(team(), "4:1015 ");
    rules->adoptable = 1001;
    tap("ArrayFormationSelectUI#0");
    EXPECT_EQ(team(), "1:1001 ");
    EXPECT_EQ(rules->Teams().Team(1).size(), 1u);
}

TEST_F(FormationWindowTest, ARefusedDropMovesNobody) {
    open({.battleType = BattleType::eternal, .rules = std::make_shared<TwoTeams>()});
    drag(listed(1001), cell(7));
    const struct {
        int hero, cell, notice;
        const char* answer;  // to the question
        const char* team;
    } cases[] = {{1005, 7, 3235, "", "0:1002 7:1001 "},    {1003, 0, 3150, "", "0:1002 7:1001 "},
                 {1003, 9, 3015, "", "0:1002 7:1001 "},    {1015, 7, 3078, "no", "0:1002 7:1001 "},
                 {1015, 7, 3078, "yes", "0:1002 7:1015 "}, {1003, 7, 0, "", "0:1002 7:1003 "}};
    for (const auto& one : cases) {
        SCOPED_TRACE(engine::join(one.hero, " on ", one.cell));
        drag(listed(one.hero), cell(one.cell));
        EXPECT_TRUE(one.notice == 0 || seesNotice(one.notice));
        if (one.notice == 3078) EXPECT_EQ(team(), "0:1002 7:1001 ");
        if (one.answer == std::string("no")) refuse();
        if (one.answer == std::string("yes")) confirm();
        EXPECT_EQ(team(), one.team);
    }
}

TEST_F(FormationWindowTest, AChosenHeroGetsTheItemThatFitsItsWounds) {
    const auto rules = std::make_shared<TwoTeams>();
    ArrayWindow& array = open({.battleType = BattleType::eternal, .rules = rules});
    const UIActorHp& bar = *array.object().getInChildren<UIActorHp>();
    tap(cell(0));
    tap(array.mEternalFinalItemUI1->mBoxCollider);
    rules->hp = 0;
    rules->actionRedraw(ArrayRules::heroCells);
    tap(array.mEternalFinalItemUI2->mBoxCollider);
    EXPECT_TRUE(seesNotice(3035));
    EXPECT_EQ(rules->used, std::vector{3001});
    seconds(1);
    EXPECT_EQ(bar.hpBar->value(), 0);
    tap(listed(1002));
    EXPECT_FALSE(array.mTrEternalBtns->active());
}

TEST_F(FormationWindowTest, UnsavedMovesAreAskedForKeptOverARenamingAndNeverReachTheNextOpening) {
    open({.battleType = BattleType::arena, .requirement = "only today"});
    drag(cell(1), cell(10));
    window<ArrayWindow>().Rules().Rename("[ff0000]Reds");
    frames(3);
    EXPECT_EQ(team(), "2:1002 3:1003 10:1001 ");
    tap("ArrayWindow/close");
    refuse();
    EXPECT_FALSE(opened<ArrayWindow>());

    open({.battleType = BattleType::arena});
    EXPECT_FALSE(sees("only today"));
    EXPECT_EQ(team(), "1:1001 2:1002 3:1003 ");
    drag(cell(1), cell(11));
    tap("ArrayWindow/close");
    confirm();
    frames(3);
    EXPECT_EQ(sent<NFMsg::FormationSetReq>().size(), 2u);
    EXPECT_EQ(TeamManager::Instance->GetFormationByIndex(1)->mListPos.back().pos, 11);
}

TEST_F(FormationWindowTest, ALateAnswerKeepsTheMoves) {
    open({});
    drag(cell(1), cell(10));
    for (const int index : {1, 2}) {
        receive(NFMsg::FormationAck{.formation = NFMsg::MsgFormation{.idx = index, .name = "Left"}});
        EXPECT_EQ(team(), "2:1002 3:1003 10:1001 ");
    }
}

TEST_F(FormationWindowTest, ADragGoesOnWhenTheGridIsShownAnew) {
    ArrayWindow& array = open({});
    const struct {
        sample::Target hero;
        int cell;
        const char* team;
    } drags[] = {{cell(1), 12, "2:1002 3:1003 12:1001 "}, {listed(1015), 3, "2:1002 3:1015 12:1001 "}};
    for (const auto& one : drags) {
        press(one.hero);
        moveTo(cell(10));
        array.Rules().actionRedraw(ArrayRules::everything);
        moveTo(cell(one.cell));
        release();
        EXPECT_EQ(team(), one.team);
        EXPECT_TRUE(canTap("ArrayWindow/ok"));
    }
}

TEST_F(FormationWindowTest, WhatIsSavedIsShownBeforeTheServerHasAnswered) {
    server().lateness = 1.5;
    open({.battleType = BattleType::arena});
    drag(cell(1), cell(10));
    window<ArrayWindow>().Rules().Store(window<ArrayWindow>().Rules().WorkingFormation());
    tap("ArrayWindow/close");
    EXPECT_FALSE(opened<ConfirmWindow>());
    open({.battleType = BattleType::arena});
    EXPECT_EQ(team(), "2:1002 3:1003 10:1001 ");
}

TEST_F(FormationWindowTest, OnlyTheCampaignSavesOnSwitchingAndNobodyFightsEmpty) {
    for (const BattleType kind : {BattleType::arena, BattleType::adventure}) {
        bool confirmed = false;
        open({.battleType = kind, .callbackOK = [&](const FormationInfo&, int) { confirmed = true; }});
        drag(cell(1), cell(10));
        tap("ArrayFormationUI#1");
        tap("ArrayWindow/ok");
        EXPECT_TRUE(seesNotice(3028) && !confirmed);
        EXPECT_EQ(sent<NFMsg::FormationSetReq>().size(), kind == BattleType::adventure);
        tap("ArrayWindow/close");
    }
}

TEST_F(FormationWindowTest, RequiredCareersLeaveOthersOutAndTheStackKeepsTheMoves) {
    const int archers = TeamManager::Instance->GetPartnerByConfigID(1002)->Career();
    open({.needCareers = {archers}});
    EXPECT_EQ(team(), "2:1002 ");
    EXPECT_FALSE(canTap(listed(1001)));
    drag(cell(2), cell(8));
    UIManager::Instance()->RecordCurrentNode("hero");
    UIManager::Instance()->CloseWindow<ArrayWindow>();
    UIManager::Instance()->RecoveryCurrentNode();
    frames(3);
    EXPECT_EQ(team(), "8:1002 ");
}

TEST_F(FormationWindowTest, AFingerThatIsTakenAwayDropsNobody) {
    open({});
    for (const sample::Target& hero : {sample::Target(cell(1)), sample::Target(listed(1015))}) {
        press(hero);
        moveTo(cell(12));
        engine::ui::cancelTouches();
        frames(2);
        release();
        EXPECT_EQ(team(), "1:1001 2:1002 3:1003 ");
        EXPECT_TRUE(canTap("ArrayWindow/ok"));
    }
}

TEST_F(FormationWindowTest, ClosingInTheMiddleOfADragLeavesNothingBehind) {
    open({});
    press(listed(1015));
    moveTo(cell(12));
    UIManager::Instance()->CloseWindow<ArrayWindow>();
    release();
    open({});
    EXPECT_EQ(team(), "1:1001 2:1002 3:1003 ");
    EXPECT_EQ(window<ArrayWindow>().mFormationUI->GeFormationCtr()->Actors().size(), 3u);
    EXPECT_TRUE(canTap("ArrayWindow/ok"));
}

TEST_F(FormationWindowTest, WhoClosesItIsBackWhereHeWas) {
    const struct {
        std::vector<const char*> taps;
        const char* from;
    } cases[] = {{{"MainWindow/friend", "FriendItemUI#0/head", "mMsgPage/more", "text:Duel"}, "FriendWindow/close"},
                 {{"scene:king", "BraveWindow/challenge"}, "BraveWindow/close"}};
    for (const auto& one : cases) {
        for (const char* target : one.taps) tap(target);
        tap("ArrayWindow/close");
        tap(one.from);
        seconds(0.5);
        EXPECT_TRUE(canTap("MainWindow/friend")) << one.from << " leads nowhere";
    }
}

}  // namespace
}  // namespace game
