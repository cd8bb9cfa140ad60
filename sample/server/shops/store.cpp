// The store: privilege cards, gift packs, tickets with their wheel, and skins. What can't be paid has no answer.
#include <algorithm>

#include "sample/server/hero/skins.h"
#include "sample/server/items/runes.h"
#include "sample/server/shop.h"
#include "sample/server/stock.h"
#include "sample/server/veteran.h"
#include "schema/bag.wire.h"
#include "schema/gifts.wire.h"
#include "schema/hero.wire.h"
#include "schema/player.wire.h"
#include "schema/shops.wire.h"
#include "schema/tables/client_rows.wire.h"
#include "schema/tables/hero_rows.wire.h"
#include "schema/tables/item_rows.wire.h"
#include "schema/tables/shop_rows.wire.h"

namespace sample {
namespace {

using game::AttributeName;

// ---- cards

const Veteran monthCard([](Player& player, const Clock&) {
    player.of<PlayerState>().attribute(AttributeName::moon_card) = 21;
});

void claimCard(Session& session, AttributeName days, AttributeName claimed) {
    Stock stock(session);
    if (stock.get(days) < 1 || stock.get(claimed)) return;
    stock.giveReward(rows<game::GameParamData>().back().monthReward);
    stock.set(claimed, 1);
}
const Answer<NFMsg::MonthCardReq> claimMonthCard([](Session& session, const NFMsg::MonthCardReq&) {
    claimCard(session, AttributeName::moon_card, AttributeName::moon_card_flag);
});
const Answer<NFMsg::SeasonCardReq> claimSeasonCard([](Session& session, const NFMsg::SeasonCardReq&) {
    claimCard(session, AttributeName::season_card_time, AttributeName::season_card_flag);
});

// ---- gift packs

struct BoughtPacks {
    std::map<int, int> counts;
};
int packsLeft(Session& session, const game::GiftData& pack) {
    return pack.limitCount - session.player->of<BoughtPacks>().counts[pack.id];
}

std::vector<NFMsg::MsgRewardItem> giveHeroCards(Session& session, int count) {
    std::vector<NFMsg::MsgRewardItem> cards;
    for (int i = 0; i < count; ++i) {
        cards.push_back({.config = 6010 + 6 * i, .num = 1});
        Stock(session).give(cards.back().config, 1);
    }
    return cards;
}

std::vector<NFMsg::MsgRewardItem> giveRune(Session& session, int kind) {
    constexpr int runeItems = 5000, slot = 1, epic = 4;
    if (!row<game::BagItemData>(runeItems + kind)) return {};
    const NFMsg::MsgRune rune = session.player->of<Runes>().make(runeItems + kind, slot, epic);
    session.send(NFMsg::RuneAck{.rune = rune, .add = true});
    return {{.config = rune.config, .num = 1, .quality = epic, .tpye = slot, .itemId = rune.id}};
}

std::vector<NFMsg::MsgRewardItem> openGiftPack(Session& session, const game::GiftData& pack, int choice) {
    constexpr int careerContracts = 3, heroCards = 4, rune = 6;
    if (pack.id == heroCards) return giveHeroCards(session, pack.count);
    if (pack.id == rune) return giveRune(session, choice);
    const auto* career = pack.id == careerContracts ? row<game::GiftPartnerData>(choice) : nullptr;
    return career ? Stock(session).giveReward(career->careerReward)
                  : Stock(session).giveReward(pack.rewardID, pack.count);
}

const Answer<NFMsg::GiftQueryReq> giftCounts([](Session& session, const NFMsg::GiftQueryReq&) {
    NFMsg::GiftQueryAck ack;
    for (const auto& pack : rows<game::GiftData>()) ack.countList.push_back(packsLeft(session, pack));
    session.send(ack);
});

const Answer<NFMsg::BuyGiftReq> buyGift([](Session& session, const NFMsg::BuyGiftReq& request) {
    const auto* pack = row<game::GiftData>(request.config);
    if (!pack || packsLeft(session, *pack) < 1 || !Stock(session).pay(AttributeName::money, pack->needMoney)) return;
    ++session.player->of<BoughtPacks>().counts[pack->id];
    const NFMsg::GiftItemAck contents{openGiftPack(session, *pack, request.career)};
    session.send(NFMsg::BuyGiftAck{pack->id, packsLeft(session, *pack)});
    session.send(contents);
});

// ---- tickets

Shop ticketShop() {
    Shop shop{"tickets", {}};
    for (const auto& offer : rows<game::TicketShopData>())
        if (!offer.isBoss)
            shop.offers.push_back({offer.id, offer.itemid, offer.limitCount > 0 ? offer.limitCount : -1, offer.price,
                                   AttributeName::ticket});
    return shop;
}

const Answer<NFMsg::QueryTicketShopReq> ticketOffers([](Session& session, const NFMsg::QueryTicketShopReq&) {
    session.send(NFMsg::QueryTicketShopAck{ticketShop().list(session)});
});
const Answer<NFMsg::TicketBuyReq> buyWithTickets([](Session& session, const NFMsg::TicketBuyReq& request) {
    if (const auto left = ticketShop().buy(session, request.shopPos, request.buyCount))
        session.send(NFMsg::TicketBuyAck{request.shopPos, *left});
});

// It stops on the first five sectors in turn. The gain comes last, when the client holds its toasts.
const Answer<NFMsg::LotteryReq> spinWheel([](Session& session, const NFMsg::LotteryReq&) {
    const game::GameParamData& rules = rows<game::GameParamData>().back();
    Stock stock(session);
    const int spins = stock.get(AttributeName::week_lottery_count);
    const int price = rules.ticketWheelCost / (spins < rules.ticketWheelHalfCount ? 2 : 1);
    if (spins >= rules.ticketWheelCount || !stock.pay(AttributeName::ticket, price)) return;
    stock.set(AttributeName::week_lottery_count, spins + 1);
    const game::TicketWheelData& sector = *row<game::TicketWheelData>(1 + spins % 5);
    session.send(NFMsg::LotteryAck{.config = sector.id});
    stock.give(sector.itemid, sector.count);
});

// ---- skins

const Loading ownedSkins([](Session& session) {
    session.send(NFMsg::LoadClothesAck{session.player->of<Skins>().owned});
});

const Answer<NFMsg::BuyClothesReq> buySkin([](Session& session, const NFMsg::BuyClothesReq& request) {
    std::vector<int>& owned = session.player->of<Skins>().owned;
    const auto* skin = row<game::PartnerClothesData>(request.cloth);
    if (!skin || std::ranges::count(owned, skin->id) || !Stock(session).pay(AttributeName::legend_coin, skin->cost))
        return;
    owned.push_back(skin->id);
    session.send(NFMsg::AddClothesAck{skin->id});
});

}  // namespace
}  // namespace sample
