// The general shop's page, for the bases of all shop pages.
#include "city/hud/main_window.h"
#include "player/team_manager.h"
#include "schema/shops.wire.h"
#include "shops/pages/gshop_page.h"
#include "shops/shop_goods.h"
#include "support/game.h"

namespace game {
namespace {

struct ShopPages : Game {
    GShopPage& page = *ui::openView("GShopPage", ui::root())->get<GShopPage>();
    AmountChooser& chooser = *page.mChooser;
    ShopPages() {
        page.InitPage();
        page.OpenPage();
        frames(3);
    }
    void offer(int price, int left, int balance) {
        TeamManager::Instance->SetGcoin(balance);
        chooser.Show(std::make_shared<ShopGoods>(
            ShopGoods::Terms{
                .id = 1, .item = 15, .price = price, .currency = AttributeName::g_coin, .unlimited = left < 0},
            left));
    }
};

TEST_F(ShopPages, TheMostIsWhatIsLeftAndCanBePaid) {
    const struct {
        int price, left, balance, most;
    } cases[] = {{30, 4, 100, 3}, {30, 4, 500, 4}, {7, -1, 1000, 99}, {20, -1, 1000, 50},
                 {0, 6, 0, 6},    {0, -1, 0, 99},  {30, 0, 500, 0},   {30, 4, 29, 1}};
    for (const auto& one : cases) {
        offer(one.price, one.left, one.balance);
        chooser.OnClickMax();
        EXPECT_EQ(chooser.Count(), one.most) << one.price << " " << one.left << " " << one.balance;
    }
}

TEST_F(ShopPages, StepsHaveLimitsAndTypingHasNone) {
    offer(30, 4, 100);
    chooser.Add(-1);
    EXPECT_EQ(chooser.Count(), 1);
    chooser.Add(3);
    EXPECT_EQ(chooser.Count(), 1);
    UNTIL(seesNotice(3035));
    offer(30, 4, 500);
    chooser.Add(3);
    chooser.Add(1);
    EXPECT_EQ(chooser.Count(), 4);
    UNTIL(seesNotice(3016));

    chooser.mInputNum->setText("2000000000");
    EXPECT_EQ(chooser.mLabSumPrice->text(), "60,000,000,000");
    chooser.Clamp();
    EXPECT_EQ(chooser.Count(), 4);
}

TEST_F(ShopPages, TheChoiceOutlivesANewListByItsId) {
    receive(NFMsg::LoadGshopAck{.shopitems = {{2, 5}, {5, 5}, {1, 5}, {6, 5}}});
    std::vector<int> order;
    for (const ScrollItem& entry : page.mScroll->items()) order.push_back((*entry.as<GoodsPtr>())->ConfigID());
    EXPECT_THAT(order, testing::ElementsAre(1, 5, 2, 6));  // by quality, and heroes first

    EXPECT_FALSE(page.Chosen()) << "what the list before has chosen is gone";
    dynamic_cast<GoodsCell&>(*page.mScroll->cells().front()).OnClickItem();
    const int chosen = page.Chosen()->ConfigID();
    receive(NFMsg::LoadGshopAck{.shopitems = {{3, 1}, {chosen, 2}}});
    EXPECT_EQ(page.Chosen()->LeftCount(), 2);
    receive(NFMsg::LoadGshopAck{});
    page.OnClickBuy();
    EXPECT_TRUE(sent<NFMsg::GshopBuyReq>().empty());
}

}  // namespace
}  // namespace game
