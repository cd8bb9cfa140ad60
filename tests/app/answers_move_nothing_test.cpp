// The player is choosing when an answer comes: what he asked for a moment ago, a list told anew, another's doing. It
// redraws what he sees, and what he has chosen stays so.
#include "doors/hero.h"
#include "items/bag/bag_window.h"
#include "items/bag/decomposition.h"
#include "items/cards/partner_card_page.h"
#include "kit/items/task_select_window.h"
#include "model/item/item_info.h"
#include "model/item/rune_item_info.h"
#include "modes/kingdom/kingdom_manager.h"
#include "modes/kingdom/society/activities/kingdom_market_window.h"
#include "modes/kingdom/society/kingdom_markets.h"
#include "modes/kingdom/society/kingdom_tasks.h"
#include "modes/kingdom/stronghold/stronghold_manager.h"
#include "modes/kingdom/stronghold/towers/stronghold_tower_window.h"
#include "modes/tavern/expeditions/explore_window.h"
#include "player/explore_state.h"
#include "player/team_manager.h"
#include "sample/server/kingdom/kingdom.h"
#include "sample/server/player_state.h"
#include "schema/gear.wire.h"
#include "schema/quiz.wire.h"
#include "social/community/question_window.h"
#include "support/game.h"

namespace game {
namespace {

struct AnswersMoveNothing : GameAtStart {
    template <class Seen> void unmoved(const char* what, const std::function<void()>& answer, Seen seen) {
        seconds(0.5);
        const auto before = seen();
        answer();
        seconds(1.5);
        EXPECT_EQ(seen(), before) << what;
    }
};

TEST_F(AnswersMoveNothing, InTheKingdom) {
    sample::makeKing(player(), server().clock);
    signIn();
    KingdomManager& kingdom = *KingdomManager::Instance;
    tap("MainWindow/kingdom");
    tap("KingdomWindow/KingdomEvent");

    tap("KingdomEventPage/tasks");
    tap("KingdomTaskWindow/task4/submit");
    tap("TaskSelectUI#0");
    unmoved(
        "what he hands in", [&] { kingdom.tasks->QueryKingdomTask(); },
        [this] { return opened<TaskSelectWindow>() ? opened<TaskSelectWindow>()->mLabDes->text() : "closed"; });
    tap("TaskSelectWindow/close");
    tap("KingdomTaskWindow/close");

    tap("KingdomEventPage/market");
    tap("KingdomMarketUI#1");
    unmoved(
        "the goods", [&] { kingdom.markets->StrongholdMarketQuery(); },
        [this] { return window<KingdomMarketWindow>().labName->text(); });
    tap("KingdomMarketWindow/close");

    tap("KingdomEventPage/stronghold");
    tap("StrongholdWindow/towers/3");
    for (const char* team : {"#0", "#1"}) {
        tap(std::string("TowerFormationUI") + team);
        tap(std::string("TowerSelectFormationUI") + team);
        tap("StrongholdFormationWindow/ok");
        seconds(1);
    }
    const auto defenders = [] {
        std::vector<std::int64_t> ids;
        for (const auto& one : StrongholdWar().field.GetTower(3)->formationList) ids.push_back(one.id);
        return ids;
    };
    const std::vector<std::int64_t> both = defenders();
    ASSERT_EQ(both.size(), 2);
    tap("TowerFormationUI#1");
    StrongholdWar().QueryTower(3);
    seconds(1);
    tap("StrongholdTowerWindow/ok");
    seconds(1);
    EXPECT_EQ(defenders(), std::vector{both[0]}) << "the second one was to go";
}

TEST_F(AnswersMoveNothing, Elsewhere) {
    signIn();
    const TeamManager& team = *TeamManager::Instance;
    tap("scene:explore");
    tap("ExploreWindow/slots/2/button");
    tap("ExplorePartnerUI#0");
    unmoved(
        "an expedition's heroes", [&] { team.explore->ExploreQuery(); },
        [this] { return window<ExploreWindow>().Team().size(); });
    EXPECT_EQ(window<ExploreWindow>().Team().size(), 1);
    UIManager::Instance()->CloseWindow<ExploreWindow>(true);

    QuestionWindow::OpenForOther(77, 1);
    unmoved(
        "another's question", [this] { receive(NFMsg::WeekQuestionAnswerAck{.next_index = 2, .next_config = 2}); },
        [this] { return window<QuestionWindow>().mLabTitle->text(); });
}

TEST_F(AnswersMoveNothing, InTheHeroWindow) {
    constexpr int plain = 6057, raised = 6058;
    for (const int card : {plain, raised}) player().of<sample::PlayerState>().own(card, 2);
    signIn();
    Door::OpenPartner(TeamManager::Instance->GetPartnerByConfigID(1002));
    tap("tabs/partnercard");
    tap("group0/0");
    tap("PartnerCardItemUI#1");
    unmoved(
        "the card", [this] { receive(NFMsg::PCReplaceAck{.grid = 1, .config = plain, .partnerid = 77}); },
        [] {
            std::vector<PartnerCardPage*> pages;
            ui::root()->collect(pages);
            return pages.at(0)->nowItem.mItem->ConfigId();
        });
    tap("mWdRight/close");

    Door::OpenPartner(TeamManager::Instance->GetPartnerByConfigID(1001));
    tap("PartnerWindow/skins");
    tap("PartnerClothesUI#1");
    server().lateness = 1;
    tap("PartnerClothesTip/wear");
    tap("PartnerClothesUI#0");
    unmoved(
        "the skin", [] {}, [this] { return canTap("PartnerClothesUI#0"); });
}

TEST_F(AnswersMoveNothing, WhatAFilterHidesIsNotDecomposed) {
    signIn();
    tap("MainWindow/bag");
    tap("BagWindow/rune");
    tap("runes/decompose");
    tap("runes/qualities");
    tap("runes/toggles/4");
    BagWindow& bag = window<BagWindow>();
    const std::size_t all = bag.Ticks()->Ticked().size();
    tap("runes/filter");
    tap("RuneToggleUI#0/pick");
    tap("SelectRuneWindow/back");
    seconds(1);
    for (const std::int64_t id : bag.Ticks()->Ticked())
        EXPECT_TRUE(std::ranges::any_of(bag.mScrollItem->items(), [id](const ScrollItem& one) {
            return one.as<BagEntry>()->rune && one.as<BagEntry>()->rune->ID == id;
        }));
    EXPECT_LT(bag.Ticks()->Ticked().size(), all);
}

}  // namespace
}  // namespace game
