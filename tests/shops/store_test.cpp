#include "core/game_setting.h"
#include "doors/shops.h"
#include "kit/rewards/prize_window.h"
#include "kit/rewards/treasure_window.h"
#include "player/gift_info.h"
#include "player/player_services.h"
#include "player/team_manager.h"
#include "sample/server/player_state.h"
#include "schema/gifts.wire.h"
#include "schema/shops.wire.h"
#include "shops/store/purchase_window.h"
#include "shops/store/store_clothes_page.h"
#include "shops/store/store_gift_page.h"
#include "shops/store/turntable_window.h"
#include "support/game.h"
#include "ui/notice/toasts.h"

namespace game {
namespace {

struct ShopStore : Game {
    TeamManager& team = *TeamManager::Instance;
    template <class Page> Page& page() { return *window<PurchaseWindow>().object().getInChildren<Page>(); }
    void set(AttributeName name, int value) {  // on both sides
        player().of<sample::PlayerState>().attribute(name) = value;
        team.SetTeamAttribute(name, value);
    }
};

TEST_F(ShopStore, TheLastClaimClosesItAndThePopUpsGoOn) {
    set(AttributeName::season_card_time, 5);
    int wentOn = 0;
    team.services->actionCardReward([&] { ++wentOn; });
    tap("mMonthCard/mTrBtn");
    seconds(2);
    ASSERT_TRUE(opened<PurchaseWindow>());
    tap("mSeasonCard/mTrBtn");
    UNTIL(!opened<PurchaseWindow>());
    EXPECT_EQ(wentOn, 1);
}

TEST_F(ShopStore, AClaimDoesntCloseALaterOpening) {
    Door::OpenPurchase();
    tap("mMonthCard/mTrBtn");
    window<PurchaseWindow>().OnClickClose();
    Door::OpenTicketShop();
    seconds(2);
    EXPECT_TRUE(opened<PurchaseWindow>());
}

TEST_F(ShopStore, ItScrollsToAFarPackAndOpensCardsInAChest) {
    Door::OpenGift(7);
    UNTIL(canTap("GiftUI7/mTrBuy") && page<StoreGiftPage>().mTrArrow->active());
    EXPECT_EQ(page<StoreGiftPage>().mTrArrow->parent()->name(), "GiftUI7");

    Door::OpenGift(4);
    tap("GiftUI4/mTrBuy");
    window<TreasureWindow>();
    EXPECT_EQ(team.GetGiftInfo(4)->LeftCount(), 2);
}

TEST_F(ShopStore, APackIsRefusedBeforeAnythingIsSent) {
    Door::OpenGift(0);
    frames(3);
    const auto buy = [this](int pack, int choice) {
        page<StoreGiftPage>().mGridGift->object().getInChildren<GiftUI>()->actionLickGift(team.GetGiftInfo(pack),
                                                                                          choice);
    };
    buy(6, 0);
    UNTIL(seesNotice(3287));
    receive(NFMsg::BuyGiftAck{.config = 1, .leftCount = 0});
    buy(1, 0);
    UNTIL(seesNotice(3016));
    team.SetLevel(39);
    buy(10, 0);
    UNTIL(seesNotice(3029));
    EXPECT_TRUE(sent<NFMsg::BuyGiftReq>().empty());

    buy(6, 5003);
    EXPECT_EQ(sent<NFMsg::BuyGiftReq>().at(0).career, 3);  // the rune's kind, not its item
}

TEST_F(ShopStore, SkinsNeedTheLevelTheHeroAndTheCoins) {
    team.SetLevel(7);
    Door::OpenPurchase();
    tap("tabs/clothes");
    UNTIL(seesNotice(1030));
    EXPECT_EQ(window<PurchaseWindow>().Page(), PurchaseWndType::card);

    Door::OpenClothesShop(4);
    UNTIL(sees("You need the hero"));
    EXPECT_FALSE(canTap("clothes/mTrBuy"));
    Door::OpenClothesShop(3);
    set(AttributeName::legend_coin, 599);
    tap("clothes/mTrBuy");
    UNTIL(seesNotice(3035));
    set(AttributeName::legend_coin, 600);
    tap("clothes/mTrBuy");
    UNTIL(team.Legend() == 0 && sees("Unlocked"));
}

TEST_F(ShopStore, TheWheelStopsOnTheSectorThatWasWon) {
    Door::OpenTurntable();
    const TurntableWindow& wheel = window<TurntableWindow>();
    frames(2);
    for (int sector = 1; sector <= 5; ++sector) {
        receive(NFMsg::LotteryAck{.config = sector});
        window<PrizeWindow>().Close();
        const Vec3 toPrize =
            wheel.turntable->find(engine::join("sector", sector, "/prize"))->position() - wheel.turntable->position();
        EXPECT_GT(glm::normalize(toPrize).y, 0.9f) << sector;  // within 25 degrees of the pointer
    }
    receive(NFMsg::LotteryAck{.config = 77});
    UNTIL(!GameNotice::StopItemNotice());
}

TEST_F(ShopStore, ASpinWithoutAnAnswerLocksTheWheelForFiveSeconds) {
    player().of<sample::PlayerState>().user.ticket = 0;
    team.SetLotteryCount(3);
    Door::OpenTurntable();
    tap("btnStart");
    EXPECT_EQ(window<TurntableWindow>().cost->text(), "20");
    tap("btnStart");
    tap("mTogNotice");
    EXPECT_EQ(sent<NFMsg::LotteryReq>().size(), 1u);
    EXPECT_TRUE(GameSetting::ShieldFate && window<TurntableWindow>().mTogNotice->value());
    seconds(5);
    team.SetLotteryCount(30);
    tap("btnStart");
    UNTIL(seesNotice(129));
}

}  // namespace
}  // namespace game
