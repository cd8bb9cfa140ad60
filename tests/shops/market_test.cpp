// The city's market: refreshes, purchases without a question, goods that heroes need.
#include "core/game_setting.h"
#include "model/hero/partner_info.h"
#include "player/team_manager.h"
#include "schema/shops.wire.h"
#include "shops/market/market_window.h"
#include "shops/shop_infos.h"
#include "support/game.h"
#include "ui/notice/confirm_window.h"

namespace game {
namespace {

struct CityMarketStalls : Game {
    TeamManager& team = *TeamManager::Instance;
    CityMarketStalls() {
        tap("scene:market");
        UNTIL(canTap("MarketWindow/good1"));
    }
    std::size_t refreshes() { return sent<NFMsg::MarketRefreshReq>().size(); }
};

TEST_F(CityMarketStalls, ARefreshIsFreeThenPaidThenRefused) {
    team.SetMoney(0);
    tap("MarketWindow/refresh");
    tap("MarketWindow/refresh");  // within two seconds
    EXPECT_EQ(refreshes(), 1u);
    EXPECT_TRUE(sees("Free: 3/4"));
    seconds(2);

    receive(NFMsg::LoadMarketAck{.refreshCount = 10, .freeCount = 4});
    tap("MarketWindow/refresh");
    EXPECT_TRUE(seesNotice(3019) && sees("No refreshes left today"));

    receive(NFMsg::LoadMarketAck{.refreshCount = 2, .freeCount = 4});
    EXPECT_EQ(window<MarketWindow>().mLabCost->text(), "20");
    tap("MarketWindow/refresh");
    EXPECT_TRUE(opened<ConfirmWindow>());  // offers diamonds
    EXPECT_EQ(refreshes(), 1u);
}

TEST_F(CityMarketStalls, TheEndOfTheCountdownAsksOnce) {
    receive(NFMsg::LoadMarketAck{.refreshTime = int(server().clock.now()) + 2, .freeCount = 1});
    UNTIL(sees("00:01"));
    seconds(8);
    EXPECT_EQ(sent<NFMsg::MarketQueryReq>().size(), 2u);
}

TEST_F(CityMarketStalls, AGoodWithoutARowLeavesAGapInThePositions) {
    GameSetting::SetForbidWeeklyConfirm(WeeklyConfirmType::MarketBuy, true);
    receive(NFMsg::LoadMarketAck{{{1, 0}, {9999, 1}, {2, 1}}});
    tap("MarketWindow/good1");
    EXPECT_TRUE(seesNotice(3014));
    const MarketItemUI& second = *window<MarketWindow>().mMarketItemUIList[1];
    EXPECT_EQ(second.mLabCost->text() + second.mLabDidd->text(), "4800-20%");
    tap("MarketWindow/good2");
    ASSERT_EQ(sent<NFMsg::MarketBuyReq>().size(), 1u);
    EXPECT_EQ(sent<NFMsg::MarketBuyReq>()[0].pos, 3);
}

TEST_F(CityMarketStalls, FirstEquipmentForAnEmptySlotIsUseful) {
    const PartnerPtr hero = team.GetPartnerList().back();
    ASSERT_FALSE(hero->GetEquip(1));
    EXPECT_TRUE(IsUsefulGood(hero->InitEquips().at(0)));
    EXPECT_FALSE(IsUsefulGood(16));
}

}  // namespace
}  // namespace game
