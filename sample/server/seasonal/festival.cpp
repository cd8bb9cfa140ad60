// The festival. Only the money spent in its own shop counts for its gifts.
#include "sample/server/seasonal/seasons.h"
#include "sample/server/stock.h"
#include "sample/server/veteran.h"
#include "schema/seasonal.wire.h"
#include "schema/tables/seasonal_rows.wire.h"
#include "schema/tables/team_dungeon_rows.wire.h"

namespace sample {
namespace {

using game::AttributeName;

constexpr int festivalDungeon = 1, festivalFrame = 7, festivalContract = 2014;

const Veteran festivalGoods([](Player& player, const Clock&) { player.of<PlayerState>().own(festivalContract, 10); });

const Loading announceFestival([](Session& session) {
    const Seasons& dates = session.player->of<Seasons>();
    if (dates.start == 0) return;
    const Stock stock(session);
    session.send(NFMsg::FestivalServerAck{.start_time = dates.start,
                                          .event_end_time = dates.shopsEnd,
                                          .end_time = dates.end,
                                          .gift_flag = stock.get(AttributeName::festival_gift),
                                          .cost_money = stock.get(AttributeName::festival_cost_money),
                                          .festival_type = festivalFrame,
                                          .festival_gold = stock.get(AttributeName::festival_gold),
                                          .festival_config = festivalDungeon});
});

const Answer<NFMsg::FestivalSummonReq> summonFestivalHero([](Session& session, const auto&) {
    summonWithContracts(session, row<game::TeamCopyData>(festivalDungeon)->partnerId);
});

const Answer<NFMsg::FestivalGiftReq> claimFestivalGift([](Session& session, const NFMsg::FestivalGiftReq& request) {
    const auto* gift = row<game::FestivalGiftData>(request.config);
    if (!gift || gift->id / 100 != festivalDungeon) return;
    Stock stock(session);
    const int claimed = stock.get(AttributeName::festival_gift), bit = 1 << gift->id % 100;
    if (claimed & bit || stock.get(AttributeName::festival_cost_money) < gift->cost) return;
    stock.giveReward(gift->rewardId);
    stock.set(AttributeName::festival_gift, claimed | bit);
});

Shop festivalShop() { return eventShop("festival", rows<game::FestivalShopData>(), 0, AttributeName::festival_gold); }

void tellFestivalGoods(Session& session) { session.send(NFMsg::LoadFestivalShopAck{festivalShop().list(session)}); }
const Loading festivalGoodsAtSignIn(tellFestivalGoods);
const Answer<NFMsg::QueryFestivalShopReq> listFestivalShop([](Session& session, const auto&) {
    tellFestivalGoods(session);
});

const Answer<NFMsg::FestivalShopBuyReq> buyInFestivalShop([](Session& session, const auto& request) {
    Stock stock(session);
    const int money = stock.get(AttributeName::money);
    const std::optional<int> left = festivalShop().buy(session, request.shopPos, request.count);
    if (!left) return;
    if (session.clock().now() <= session.player->of<Seasons>().end)
        stock.add(AttributeName::festival_cost_money, money - stock.get(AttributeName::money));
    session.send(NFMsg::FestivalShopBuyAck{request.shopPos, *left});
});

}  // namespace
}  // namespace sample
