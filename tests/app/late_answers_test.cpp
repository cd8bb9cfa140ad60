// A phone's line is slow, and the player goes on meanwhile: an answer leads somewhere only while he waits for it.
#include "campaign/levels/adventure_manager.h"
#include "city/hud/main_window.h"
#include "core/game_time.h"
#include "doors/hero.h"
#include "doors/shops.h"
#include "hero/returns/partner_fire_window.h"
#include "kit/rewards/prize_window.h"
#include "model/hero/partner_info.h"
#include "player/player_gifts.h"
#include "player/team_manager.h"
#include "sample/server/hero/heroes.h"
#include "sample/server/player_state.h"
#include "schema/bag.wire.h"
#include "schema/chat.wire.h"
#include "schema/eternal.wire.h"
#include "schema/fate_battle.wire.h"
#include "schema/fungame.wire.h"
#include "schema/gear.wire.h"
#include "schema/gifts.wire.h"
#include "schema/goddess.wire.h"
#include "schema/kingdom_war.wire.h"
#include "schema/peak.wire.h"
#include "schema/player.wire.h"
#include "schema/quiz.wire.h"
#include "schema/seasonal.wire.h"
#include "schema/silent_tower.wire.h"
#include "schema/solo_dungeons.wire.h"
#include "schema/tasks.wire.h"
#include "schema/tavern.wire.h"
#include "shops/pages/amount_chooser.h"
#include "shops/store/purchase_window.h"
#include "support/game.h"
#include "tasks/achievements/achievement_pop_ups.h"
#include "tasks/achievements/achievement_window.h"
#include "ui/notice/game_notice.h"

namespace game {
namespace {

struct LateAnswer : Game {
    static std::vector<std::string> whereabouts() {
        std::vector<std::string> names{ToString(GetCurStageType())};
        for (const MyWindow* window : UIManager::Instance()->OpenWindows()) names.push_back(window->wndName());
        return names;
    }
};

TEST_F(LateAnswer, LeadsThereOnlyWhileThePlayerWaits) {
    const struct {
        const char* meanwhile;
        std::function<void()> act;
        bool leads;
    } cases[] = {
        {"a building", [this] { tap("scene:market"); }, false},
        {"nothing", [] {}, true},
        {"the same button", [this] { tap("MainWindow/achievement"); }, true},
        {"a question comes up", [] { GameNotice::ShowStringConfirmWindow(GameNoticeType::comfirm, "?"); }, true},
        {"another window", [this] { tap("MainWindow/bag"); }, false},
        {"another stage", [] { ChangeStage(StageType::PubStage); }, false}};
    server().lateness = 2;
    for (const auto& one : cases) {
        SCOPED_TRACE(one.meanwhile);
        tap("MainWindow/achievement");
        one.act();
        EXPECT_FALSE(opened<AchievementWindow>());
        seconds(4);
        EXPECT_EQ(opened<AchievementWindow>() != nullptr, one.leads);
        UIManager::Instance()->CloseAllWnd();
        UIManager::Instance()->OpenWindow<MainWindow>();
        seconds(1);
    }
}

TEST_F(LateAnswer, LeadsNobodyAwayWhoDidNotAsk) {
    const auto hear = [this](const auto&... answers) {
        const std::vector<std::string> before = whereabouts();
        const auto one = [&](const auto& answer) {
            receive(answer);
            seconds(0.3);
            EXPECT_EQ(whereabouts(), before) << answer.wireType.id;
        };
        (one(answers), ...);
    };
    const int soon = int(GameTime::CurrentTime()) + 900;
    for (const char* place : {"", "MainWindow/bag"}) {
        if (*place) tap(place);
        seconds(1);
        hear(NFMsg::LoadPeakAck{.sign_end_time = soon, .index = 1}, NFMsg::ChristmasStateAck{1}, NFMsg::ChristmasAck{},
             NFMsg::LoadExploreAck{}, NFMsg::FunGameSignStageAck{}, NFMsg::QueryTreeEndAck{}, NFMsg::JiaLanDataAck{},
             NFMsg::QueryUpTaskInfosAck{}, NFMsg::AllAchieveUnlockStateAck{}, NFMsg::GoddessQueryAck{},
             NFMsg::FateBattleOpenAck{.copyId = 1}, NFMsg::KingdomWarSignAck{}, NFMsg::QueryRuneSetsAck{},
             NFMsg::QueryPlayerFormatnionAck{.id = 7}, NFMsg::QueryPlayerPartnerAck{.id = 7, .config = 1001},
             NFMsg::WorldChatPartnerAck{.id = 7}, NFMsg::LoadPeakMatchAck{}, NFMsg::QueryWeekQuestionAck{},
             NFMsg::EternalAddHpAck{.result = NFMsg::EternalResult{}});
    }
}

TEST_F(LateAnswer, IsAwaitedByATapThatDependsOnIt) {
    constexpr int bossIsBeaten = 3163, noFormationYet = 3104;
    server().lateness = 2;
    tap("MainWindow/events/YuanDan");
    tap("YuanDanMatchPage/fight");
    EXPECT_FALSE(seesNotice(bossIsBeaten));
    UNTIL(seesNotice(noFormationYet));
}

TEST_F(LateAnswer, TellsOfAPrizeWhoseWindowIsClosed) {
    PlayerGifts& gifts = *TeamManager::Instance->gifts;
    const struct {
        const char* of;
        std::function<void()> ask;
    } cases[] = {{"a free gift", [&] { gifts.FreeGiftBuy(2); }},
                 {"a level's pack",
                  [&] {
                      receive(NFMsg::LevelGiftBuyAck{1, 1});
                  }},
                 {"a recharge",
                  [&] {
                      receive(NFMsg::RechargeGiftAck{1, 1, 1});
                  }},
                 {"a pack that was used", [&] { receive(NFMsg::RewardGiftAck{{{.config = 70, .num = 5}}}); }},
                 {"the wheel", [&] { receive(NFMsg::LotteryAck{.config = 1}); }},
                 {"a tower's first clearing", [&] { receive(NFMsg::SilentRewardAck{1}); }},
                 {"stars", [] { AdventureManager::Instance->AdventureReward(AdventureMode::normal); }}};
    for (const auto& one : cases) {
        SCOPED_TRACE(one.of);
        one.ask();
        window<PrizeWindow>().Close();
        seconds(1);
    }
    gifts.FreeGiftBuy(1);
    gifts.FreeGiftBuy(3);
    for (int gift = 0; gift < 2; ++gift) {
        window<PrizeWindow>().Close();
        seconds(1);
    }

    receive(
        NFMsg::AchieveUnlockStateAck{.data = NFMsg::AchieveData{.configID = 1, .progress = 999, .isreceive = true}});
    window<AchievementRewardWindow>();
}

// The answer names nobody, and the player looks at another one by then.
TEST_F(GameAtStart, ALateDismissalIsThatOfTheHeroWhoWasAskedAbout) {
    auto& state = player().of<sample::PlayerState>();
    state.own(PartnerFireWindow::dismissal, 9);
    state.equips.clear();
    for (const int config : {1001, 1002}) {
        const std::int64_t hero = sample::heroId(config);
        std::ranges::find(state.partners, hero, &NFMsg::MsgPartner::id)->level = 50;
        state.equips.push_back({.id = config, .pos = 1, .configID = 4011, .partnerid = hero});
    }
    signIn();
    const PartnerPtr first = TeamManager::Instance->GetPartnerByConfigID(1001),
                     second = TeamManager::Instance->GetPartnerByConfigID(1002);
    server().lateness = 2;
    Door::OpenPartner(first);
    tap("PartnerWindow/dismiss");
    tap("PartnerFireWindow/ok");
    confirm();
    tap("PartnerFireWindow/close");
    tap("mWdRight/close");
    Door::OpenPartner(second);
    tap("PartnerWindow/dismiss");
    window<PrizeWindow>().Close();
    seconds(1);
    EXPECT_TRUE(opened<PartnerFireWindow>());
    EXPECT_TRUE(first->GetEquips().empty());
    EXPECT_FALSE(second->GetEquips().empty());
}

TEST_F(LateAnswer, LeavesTheNextAmountAsItWasChosen) {
    Door::OpenTicketShop();
    const auto count = [this] { return window<PurchaseWindow>().object().getInChildren<AmountChooser>()->Count(); };
    tap("TicketShopUI#2");
    tap("mGoAdd");
    server().lateness = 2;
    tap("mTrRight/mTrBuyBtn");
    tap("TicketShopUI#1");
    tap("mGoAdd");
    tap("mGoAdd");
    seconds(4);
    EXPECT_EQ(count(), 3);
    tap("mTrRight/mTrBuyBtn");
    seconds(4);
    EXPECT_EQ(count(), 1) << "it has been bought";
}

}  // namespace
}  // namespace game
