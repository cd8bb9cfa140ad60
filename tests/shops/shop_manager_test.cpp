#include "shops/shop_manager.h"

#include "player/team_manager.h"
#include "schema/gifts.wire.h"
#include "schema/shops.wire.h"
#include "support/game.h"

namespace game {
namespace {

using testing::ElementsAre;

struct ShopService : Game {
    ShopManager& shops = *ShopManager::Instance;

    template <class List> static std::vector<int> ids(const List& list) {
        std::vector<int> all;
        for (const auto& one : list) all.push_back(one->ConfigID());
        return all;
    }
};

TEST_F(ShopService, AListLeavesOutMissingRowsAndFollowsPurchases) {
    EXPECT_FALSE(shops.HasShopItem(ShopType::GShop, 2004));
    receive(NFMsg::LoadGshopAck{.shopitems = {{1, 2}, {999, 1}, {4, 0}}, .refreshTime = 100});
    EXPECT_THAT(ids(shops.GShopList().All()), ElementsAre(1, 4));
    EXPECT_EQ(log().count("Can not find the gshop = 999"), 1);
    EXPECT_EQ(shops.GshopRefreshTime(), 99);
    EXPECT_TRUE(shops.HasShopItem(ShopType::GShop, 2004));
    receive(NFMsg::GshopBuyAck{.shoppos = 1, .buycount = 0});
    EXPECT_FALSE(shops.HasShopItem(ShopType::GShop, 2004));

    for (const auto& [type, sold] :
         {std::pair(ShopType::PubShop, false), std::pair(ShopType::Market, true), std::pair(ShopType::Legend, false),
          std::pair(ShopType::GameRecommend, true), std::pair(ShopType::Gift, false)})
        EXPECT_EQ(shops.HasShopItem(type, 1), sold) << int(type);
}

TEST_F(ShopService, TheMarketAndTheTavernSellByPlace) {
    receive(NFMsg::LoadMarketAck{.shopitems = {{1, 1}, {999, 1}, {2, 1}}, .freeCount = 50});
    receive(NFMsg::MarketBuyAck{.shoppos = 3});
    EXPECT_FALSE(shops.MarketItemList().Find(1)->IsEmpty());
    EXPECT_TRUE(shops.MarketItemList().Find(2)->IsEmpty());
    EXPECT_EQ(shops.MarketFreeCount(), 0);

    receive(NFMsg::PubShopQueryAck{.partners = {1, 0, 2}});
    for (const int slot : {-1, 3, 2}) receive(NFMsg::PubShopBuyAck{.pos = slot, .result = 1});
    EXPECT_THAT(shops.ShopPartnerList(), ElementsAre(testing::NotNull(), nullptr, nullptr, nullptr, nullptr));
}

TEST_F(ShopService, ASoldOutTicketOfferGoesLastAndUncoversItsFollower) {
    std::vector<int> shown = ids(shops.GetTicketShopList());
    EXPECT_THAT(std::span(shown).first(3), ElementsAre(1, 8, 4));  // limited ones, the deepest cut first
    EXPECT_EQ(std::ranges::count(shown, 2), 0);
    receive(NFMsg::TicketBuyAck{.shopPos = 1, .leftCount = 0});
    shown = ids(shops.GetTicketShopList());
    EXPECT_EQ(shown.back(), 1);
    EXPECT_EQ(std::ranges::count(shown, 2), 1);
}

TEST_F(ShopService, OnlyARisenCountIsAPurchaseOfABargain) {
    std::string told;
    const auto hear = shops.actionBargainPriceGiftChange.add(
        [&](int pack, bool bought, int) { told += engine::join(pack, bought ? "! " : " "); });
    const std::int64_t now = GameTime::CurrentTime();
    receive(NFMsg::BargainPriceGiftAck{});
    receive(NFMsg::BargainPriceGiftAck{.gift = {{1, 0, 0}, {999, 0, 0}, {2, 1, 0}, {4, 0, now + 60}, {5, 0, now}}});
    EXPECT_THAT(ids(shops.GetBPGiftList(BPGiftType::all, true)), ElementsAre(1, 2, 4));
    EXPECT_EQ(shops.GetFistBPGift()->ConfigID(), 4);
    receive(NFMsg::BargainPriceGiftAck{.gift = {{1, 1, 0}, {2, 1, 0}}});
    EXPECT_EQ(told, "-1 1 2 4 5 1! 2 ");
}

}  // namespace
}  // namespace game
