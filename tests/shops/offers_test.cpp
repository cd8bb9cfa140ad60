#include "kit/rewards/prize_window.h"
#include "player/team_manager.h"
#include "schema/gifts.wire.h"
#include "schema/tables/shop_rows.wire.h"
#include "shops/offers/gift_window.h"
#include "shops/offers/level_gift_page.h"
#include "shops/shop_manager.h"
#include "support/game.h"

namespace game {
namespace {

struct ShopOffers : Game {
    TeamManager& team = *TeamManager::Instance;
    GiftWindow& open(GiftOffer offer) {
        GiftWindow& made = *UIManager::Instance()->OpenWindowByParam<GiftWindow>(offer);
        frames(3);
        return made;
    }
};

TEST_F(ShopOffers, TheWindowLeavesAnOfferThatIsGoneAndClosesWithTheLast) {
    receive(NFMsg::BargainPriceGiftAck{});
    team.SetTeamAttribute(AttributeName::flag, 0);
    team.SetTeamAttribute(AttributeName::newbie_gift_flag, 0);
    team.SetLevelGiftFlag(0xff);
    team.SetFirstRechargeFlag(2);
    team.SetTeamAttribute(AttributeName::recharge_reward_flag, 0x3f);
    const GiftWindow& offers = open({GiftPageType::WeekGift});  // it is Wednesday
    EXPECT_EQ(offers.Selected().page, GiftPageType::PartnerGift);
    team.SetTeamAttribute(AttributeName::flag, int(TeamFlag::buyPartner));
    frames();
    EXPECT_FALSE(offers.HasOpen());
    EXPECT_FALSE(open({}).HasOpen());
}

TEST_F(ShopOffers, AnExpiredPackIsAskedForOnceAndTheListIsNoPurchase) {
    receive(NFMsg::BargainPriceGiftAck{.gift = {{1, 0, GameTime::CurrentTime() + 2}}});
    open({GiftPageType::BargainPrice, BPGiftType::day});
    seconds(3);
    EXPECT_EQ(sent<NFMsg::QueryBargainPriceGiftReq>().size(), 1u);
    EXPECT_FALSE(opened<PrizeWindow>());

    receive(NFMsg::BargainPriceGiftAck{.gift = {{1, 0, GameTime::CurrentTime() + 1}}});
    seconds(2);
    EXPECT_TRUE(sees("Closed"));
    tap("mPack1/mTrBuy");
    UNTIL(seesNotice(3045));
    EXPECT_EQ(sent<NFMsg::QueryBargainPriceGiftReq>().size(), 1u);
    UNTIL(!sees("Closed"));
}

TEST_F(ShopOffers, AnEventPackIsBoughtWithAHeroOfItsOwn) {
    open({GiftPageType::BargainPrice, BPGiftType::activity});
    const auto pickFirstHero = [this] {
        tap("mPack1/slot");
        tap("GiftSelectUI#0");
        tap("GiftSelectWindow/ok");
    };
    pickFirstHero();
    tap("BargainSwitchUI#1");
    tap("mPack1/mTrBuy");
    UNTIL(seesNotice(3286));
    pickFirstHero();
    tap("mPack1/mTrBuy");
    UNTIL(ShopManager::Instance->GetBPGiftInfo(5)->Count() == 1);
    EXPECT_EQ(sent<NFMsg::GhostGiftBuyReq>().at(0).partner, 1013);
}

TEST_F(ShopOffers, AnEventPackWithoutHeroesIsBoughtWithACard) {
    constexpr int id = 6;
    const std::string row = wire::encode(
        BargainPriceGiftData{.id = id, .type = 1, .rewardID = 124, .needMoney = 1, .rndReward = 126, .cdDays = 9999});
    LoaderManager::tableOf<BargainPriceGiftData>().add(std::string{0x0a, char(row.size())} + row);
    receive(NFMsg::BargainPriceGiftAck{});
    receive(NFMsg::BargainPriceGiftAck{.gift = {{id, 0, GameTime::CurrentTime() + 1000}}});
    open({GiftPageType::BargainPrice, BPGiftType::activity});
    tap("mPack1/mTrBuy");
    UNTIL(seesNotice(3174));
    tap("mTrCard/slot");
    tap("GiftSelectUI#0");
    tap("GiftSelectWindow/ok");
    tap("mPack1/mTrBuy");
    UNTIL(sent<NFMsg::BargainGiftCardReq>().size() == 1);
}

TEST_F(ShopOffers, LevelGiftsStandOpenFirstAndBoughtLast) {
    team.SetLevelGiftFlag(0b101);
    std::vector<int> order;
    for (const ScrollItem& entry :
         open({GiftPageType::LevelGift}).object().getInChildren<LevelGiftPage>()->mScroll->items())
        order.push_back((*entry.as<const LevelGiftData*>())->id);
    EXPECT_THAT(order, testing::ElementsAre(2, 4, 5, 6, 7, 8, 1, 3));
    tap("LevelGiftPage/2/mTrBtn");
    UNTIL(seesNotice(121));
}

}  // namespace
}  // namespace game
