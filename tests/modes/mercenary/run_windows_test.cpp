// The run's windows, where its walks don't pass.
#include "battle/play/screen/battle_window.h"
#include "doors/mercenary.h"
#include "engine/text/literal.h"
#include "hero/growth/partner_level_up_window.h"
#include "hero/growth/partner_progress_up_window.h"
#include "kit/runs/mercenary_skill_window.h"
#include "modes/mercenary/run/events/mercenary_event_window.h"
#include "modes/mercenary/run/gear/mercenary_bag_window.h"
#include "modes/mercenary/run/hero/mercenary_partner_window.h"
#include "modes/mercenary/run/results/hp_bar_windows.h"
#include "modes/mercenary/run/results/mercenary_end_window.h"
#include "modes/mercenary/run/results/mercenary_result_window.h"
#include "modes/mercenary/run/results/unlock_windows.h"
#include "modes/mercenary/run/team/mercenary_team_window.h"
#include "modes/mercenary/run_fixture.h"
#include "player/team_manager.h"
#include "sample/server/design_rows.h"
#include "sample/server/rivals.h"
#include "sample/walks/support/fighting.h"
#include "schema/friends.wire.h"

namespace game {
namespace {

using sample::runHeroCell;

struct MercenaryWindows : InARun {
    void goTo(int event) {
        const auto& events = sample::rows<MercenaryEventData>();
        mercenaries.eventsMet = int(std::ranges::find(events, event, &MercenaryEventData::id) - events.begin());
        told.round = 2;
        enter();
        tap("MercenaryWindow/continue");
    }
    MercenaryEventWindow& meet(int event) {
        goTo(event);
        seconds(0.2);
        return window<MercenaryEventWindow>();
    }
    void untilNextRound() {
        UNTIL(canTap("MercenaryShopWindow/close"));
        EXPECT_EQ(run.Round(), 3);
        check();
    }
};

TEST_F(MercenaryWindows, TheFirstRunOffersLessAndObeysTheTutorial) {
    told.config = 1;
    enter();
    for (const char* hidden : {"MercenaryWindow/end", "MercenaryWindow/chat", "MercenaryWindow/back"})
        EXPECT_FALSE(canTap(hidden)) << hidden;
    EXPECT_TRUE(Door::MercenaryStanding()->canBuyLevel);
    tap("MercenaryWindow/buyExp");
    UNTIL(Door::MercenaryStanding()->level == 2);
    EXPECT_FALSE(Door::MercenaryStanding()->canBuyLevel);

    tap("MercenaryWindow/shop");
    Door::LimitMercenaryShop({3});
    tap("offers/1/hire");
    EXPECT_TRUE(sent<NFMsg::MercenaryShopBuyReq>().empty());
    EXPECT_EQ(sample::hireOffer(*this, 3), mage);
    EXPECT_FALSE(canTap("MercenaryShopWindow/lock"));
}

TEST_F(MercenaryWindows, TheFirstRunCanBeFoughtHoweverItsCoinsAreSpent) {
    told = {};
    Door::StartFirstMercenaryRun();
    for (int coins = 12; coins >= 0; coins -= 2) {
        tap("MercenaryShopWindow/refresh");
        UNTIL(run.MercenaryCoin() == coins);
        seconds(1);
    }
    sample::leaveRunShop(*this);
    sample::placeRunHero(*this, bram, 7);
    tap("MercenaryWindow/continue");
    window<BattleWindow>();
}

TEST_F(MercenaryWindows, TheGridTakesNoMoreHeroesThanTheLevelAllows) {
    hire(archer);
    hire(mage);
    enter();
    tap("MercenaryWindow/continue");
    UNTIL(seesNotice(3010));
    tap("ConfirmWindow/mTrCancel");

    sample::placeRunHero(*this, archer, 7);
    FormationUICtrl& grid = *window<MercenaryWindow>().mFormationUI;
    drag(runHeroCell(mage), sample::gridCell(grid, 12));
    UNTIL(seesNotice(3015));
    EXPECT_EQ(grid.GetCurrFormation().size(), 2u);

    drag(sample::gridCell(grid, 2), sample::gridCell(grid, 7));
    UNTIL(run.GetPartner(bram)->Formation() == 7 && run.GetPartner(archer)->Formation() == 2);
    ASSERT_EQ(grid.GetCurrFormation().size(), 2u);
    EXPECT_EQ(grid.GetCurrFormation()[0].partnerid, archer);
    EXPECT_TRUE(sent<NFMsg::MercenaryStartRoundReq>().empty());
}

TEST_F(MercenaryWindows, KillsCountOnceHoweverOftenTheRoundIsReported) {
    told.equips = {{1, 1, 38012, bram}};
    told.property = {{bram, 2}};
    told.skills = {186, 104, 106, 112};
    enter();
    tap("MercenaryWindow/continue");
    window<BattleWindow>();
    ++told.id;  // the server doesn't answer
    sample::fightToEnd(*this);
    UNTIL(sent<NFMsg::MercenaryRoundResultReq>().size() == 2);
    --told.id;
    UNTIL(opened<MercenaryResultWindow>());
    const auto reports = sent<NFMsg::MercenaryRoundResultReq>();
    EXPECT_TRUE(reports.back().win);
    EXPECT_EQ(wire::Serialize(reports.back()), wire::Serialize(reports.front()));
    EXPECT_EQ(run.GetPartnerKillCount(bram), 2 + std::ssize(reports.back().property));
    check();

    tap("MercenaryResultWindow/close");
    UNTIL(canTap("MercenaryShopWindow/close"));
    tap(runHeroCell(bram));
    const int attack =
        run.GetPartner(bram)->GetProperty(PropertyType::PhysicalAttack) + 5 * run.GetPartnerKillCount(bram);
    EXPECT_EQ(station<MercenaryPartnerWindow>("hero").header->mLabProperties[0]->text(), std::to_string(attack));
}

TEST_F(MercenaryWindows, AfterAReconnectionTheListAndTheHeroWindowFollowTheRunAgain) {
    constexpr int blade = 38001;
    told.equips = {{1, 1, blade, bram}};
    enter();
    tap(runHeroCell(bram));
    tap("MercenaryPartnerWindow/slots/1");
    tap("MercenaryEquipUI#0/choose");
    MercenaryPartnerWindow& hero = station<MercenaryPartnerWindow>("recipe");
    const PartnerPtr before = hero.Hero();
    told.partners[0].level = 2;
    sample::cutConnection(*this);
    UNTIL(run.GetPartner(bram) != before);
    UNTIL(canTap("MercenaryPartnerWindow/tip/ok"));  // the recipe is open again
    seconds(1);
    EXPECT_FALSE(sees("[00ff00]+"));  // his stats are no news
    EXPECT_TRUE(hero.HasOpen());
    EXPECT_EQ(hero.Hero(), run.GetPartner(bram));
    EXPECT_EQ(*window<MercenaryTeamWindow>().mScrollPartner->items()[0].as<PartnerPtr>(), run.GetPartner(bram));
    EXPECT_TRUE(sees("Lv. 2"));
}

TEST_F(MercenaryWindows, TheHeroWindowComesBackAfterALookAtAnotherHero) {
    enter();
    tap(runHeroCell(bram));
    window<MercenaryPartnerWindow>();
    receive(NFMsg::FriendInviteFightingAck{sample::rival(2).id, sample::rival(2).name});
    tap("ConfirmFriendWindow/ok");
    tap("ArrayWindow/heroes/1002");
    tap("ConfirmFriendWindow/cancel");
    tap("PartnerWindow/close");
    tap("ArrayWindow/close");
    tap("MercenaryPartnerWindow/close");
    UNTIL(canTap("MercenaryWindow/continue"));
}

TEST_F(MercenaryWindows, ADismissalAsksAboutTheContractsAndMovesOnToTheNeighbour) {
    hire(archer).level = 3;
    told.items = {{.id = 9, .configID = 2002, .num = 1}};
    enter();
    tap(runHeroCell(archer));
    tap("MercenaryPartnerWindow/dismiss");
    UNTIL(sees("Run Coins that you get back: 3"));
    confirm();
    UNTIL(seesNotice(3002));
    tap("ConfirmWindow/mTrCancel");
    UNTIL(!run.GetPartner(archer));
    EXPECT_EQ(run.GetItemCountByConfigID(2002), 1);
    EXPECT_EQ(window<MercenaryPartnerWindow>().Hero()->id, bram);

    tap("MercenaryPartnerWindow/dismiss");
    confirm();
    UNTIL(canTap("MercenaryWindow/continue") && run.GetPartnerCount() == 0);
}

TEST_F(MercenaryWindows, TheBagForgetsARecipeWhenAnotherItemIsChosen) {
    told.equips = {{1, 0, 38001}, {2, 0, 38001}, {3, 0, 38004}};
    enter();
    tap("MercenaryWindow/bag");
    tap("MercenaryBagWindow/equip");
    for (const char* step : {"MercenaryItemUI#0", "tip/ok", "ItemCombinUI#0", "MercenaryItemUI#2", "tip/ok", "tip/ok"})
        tap(step);
    UNTIL(seesNotice(3007));
    tap("ItemCombinUI#0");
    tap("ItemMatUI#1");
    UNTIL(seesNotice(3008));
    tap("tip/ok");
    EXPECT_TRUE(sent<NFMsg::MercenaryEquipLevelUpReq>().empty());
}

TEST_F(MercenaryWindows, AnEndlessRunUsesWhatWasTakenAlongAndMaySkipABattle) {
    told.config = 10;
    told.isEndless = 1;
    told.star_property = 111;
    told.rewards = {{EndlessItem::coin, 2}, {EndlessItem::equipment, 1}};
    TeamManager::Instance->SetTeamAttribute(AttributeName::mercenary_endless_level, 3);
    receive(told);
    tap("MercenaryConfirmWIndow/ok");
    UNTIL(run.GetAllEquips().size() == 1);
    EXPECT_EQ(sent<NFMsg::EndlessUseItemReq>().size(), 3u);

    tap("MercenaryWindow/continue");
    tap("MercenarySkipWindow/skip");
    tap("MercenaryResultWindow/close");
    EXPECT_EQ(GetCurStageType(), StageType::MercenaryStage);
    sample::leaveRunShop(*this);
    EXPECT_EQ(run.Round(), 2);

    tap("MercenaryWindow/continue");  // this round he hasn't passed before
    sample::awaitOwnTurn(*this).OnClickSkill();
    EXPECT_FALSE(station<MercenarySkillWindow>("cards").mTrSkill->activeInHierarchy());
}

// ---- events

TEST_F(MercenaryWindows, AnEventShowsThePlayersNameLetterForLetter) {
    TeamManager::Instance->name = "[ff0000]Rowan";
    EXPECT_THAT(meet(601).mLabInfo->text(), testing::HasSubstr(engine::literal("[ff0000]Rowan")));
}

TEST_F(MercenaryWindows, ADeclinedTeamSkillIsNotRevealed) {
    meet(1201);
    tap("MercenaryEventWindow/second");
    untilNextRound();
    EXPECT_FALSE(UIManager::Instance()->FindWindow<MercenaryEventSWindow>());
}

TEST_F(MercenaryWindows, TheHeroShopOfAnEventOpensWithItsOwnOffers) {
    server().lateness = 1;
    goTo(1301);
    seconds(1.5);
    EXPECT_TRUE(opened<MercenaryShopWindow>());  // before its offers: he can't begin the next round past it
    tap("MercenaryShopWindow/refresh");
    EXPECT_TRUE(run.ShopOffers().empty() && sent<NFMsg::MercenaryShopRefreshReq>().empty());
    UNTIL(run.ShopOffers() == record.shop && canTap("offers/1/hire"));
}

TEST_F(MercenaryWindows, AnEventThatComesWhenThePlayerHasLeftWaitsForHim) {
    enter();
    TeamManager::Instance->ChangeStage(StageType::TownStage);
    UNTIL(canTap("MainWindow/fold"));
    receive(NFMsg::MercenaryEventAck{.mercenaryId = told.id, .configId = 101});
    seconds(1);
    EXPECT_FALSE(opened<MercenaryEventWindow>());
    receive(told);
    window<MercenaryEventWindow>();
}

TEST_F(MercenaryWindows, AnEventChecksItsPriceFirst) {
    told.mercenary_coin = 2;
    meet(201);
    tap("MercenaryEventWindow/first");
    UNTIL(seesNotice(3035));
    EXPECT_TRUE(sent<NFMsg::MercenaryEventReq>().empty());
    tap("MercenaryEventWindow/close");

    record.event.reset();
    told.hp = 2;
    meet(101);
    tap("MercenaryEventWindow/first");
    confirm();
    UNTIL(sees("worth it"));
    tap("MercenaryEventWindow/first");
    untilNextRound();
    EXPECT_EQ(sent<NFMsg::MercenaryEventReq>().size(), 1u);
}

TEST_F(MercenaryWindows, EventsThatChangeAHeroShowItAndLeadOn) {
    meet(801);
    tap("MercenaryEventWindow/first");
    window<PartnerLevelUpWindow>();
    seconds(2);
    tap("PartnerLevelUpWindow/close");
    untilNextRound();

    record.shop[0] = 0;
    meet(1101);
    tap("MercenaryEventWindow/first");
    tap("MercenaryEventPWindow/ok");
    UNTIL(seesNotice(3068));
    tap("MercenaryEventPWindow/RunHeroCell#0/root");
    tap("MercenaryEventPWindow/ok");
    window<PartnerProgressUpWindow>();
    seconds(2);
    tap("PartnerProgressUpWindow/close");
    untilNextRound();

    record.shop[0] = 0;
    meet(301);
    tap("MercenaryEventWindow/first");
    tap("MercenaryEventPWindow/RunHeroCell#0/root");
    const std::string name = run.GetPartner(bram)->Name();
    tap("MercenaryEventPWindow/ok");
    UNTIL(sees(name + " stays behind"));
}

// ---- results

TEST_F(MercenaryWindows, TheResultListsWhatTheRoundHasPaid) {
    told.mercenary_coin = 57;
    told.level = 2;
    enter();
    const auto rowsShown = [&](bool won, int streak) {
        receive(NFMsg::MercenaryAttrAck{77, int(AttributeName::win_count), streak});
        UIManager::Instance()->OpenWindowByParam<MercenaryResultWindow>(
            {{.mercenaryId = 77, .win = won, .subhp = 3, .adexp = 2}});
        frames(2);
        MercenaryResultWindow& result = window<MercenaryResultWindow>();
        std::string values;
        for (const auto& line : won ? result.trWinRewards : result.trFailRewards)
            if (line->object().activeInHierarchy()) values += line->mLabValue->text();
        return values;
    };
    EXPECT_EQ(rowsShown(true, 1), "+6+5+2");
    EXPECT_EQ(rowsShown(true, 5), "+6+3+5+2");
    EXPECT_EQ(rowsShown(false, -2), "-3+1+5+2");
    const MercenaryData* const rules = run.mercenaryData;
    MercenaryData fromZero = *rules;
    fromZero.extraCoinList = {0, 0, 1, 2, 3};  // begins with the bonus of a streak of 0
    run.mercenaryData = &fromZero;
    EXPECT_EQ(rowsShown(true, 5), "+6+3+5+2");
    EXPECT_EQ(rowsShown(false, -2), "-3+1+5+2");
    run.mercenaryData = rules;

    MercenaryResultWindow& result = window<MercenaryResultWindow>();
    EXPECT_EQ(result.labLevel->text(), "1");  // these two points have brought the second level
    EXPECT_FLOAT_EQ(result.sliExp->value(), 0.5f);
    seconds(3);
    EXPECT_EQ(result.labLevel->text(), "2");
    EXPECT_FLOAT_EQ(result.sliExp->value(), 0);
}

TEST_F(MercenaryWindows, AShakeLeavesThePictureWhereItWas) {
    enter();
    const Vec3 place = engine::ui::root()->position();
    auto* bar = UIManager::Instance()->OpenWindowByParam<MercenaryEventBarWindow>({{.win = true, .subhp = 3}, true});
    UNTIL(engine::ui::root()->position() != place);
    bar->Shake();
    frames(2);
    bar->Close();
    EXPECT_EQ(engine::ui::root()->position(), place);

    UIManager::Instance()->OpenWindowByParam<MercenaryFaildBarWindow>({{.subhp = 3}});  // no enemy has a bolt to send
    window<MercenaryResultWindow>();
}

TEST_F(MercenaryWindows, TheClosingWindowsPassOverWhatIsEmpty) {
    enter();
    receive(NFMsg::MercenaryCombatEndAck{.mercenaryId = 77, .failRound = -3, .unlock_equip = {38014}});
    station<MercenaryEndWindow>("summary");
    EXPECT_TRUE(sees("0 won, 3 lost"));
    tap("MercenaryEndWindow/close");
    window<MercenaryEndEquipWindow>().OnClickClose();  // too early
    seconds(1.2);
    EXPECT_EQ(GetCurStageType(), StageType::MercenaryStage);
    tap("MercenaryEndEquipWindow/close");
    UNTIL(GetCurStageType() == StageType::TownStage);
    EXPECT_FALSE(Door::HasMercenaryRun());
}

}  // namespace
}  // namespace game
