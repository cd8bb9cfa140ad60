// Limited offers and small gifts. What can't be paid, or was taken before, has no answer.
#include "sample/server/hero/heroes.h"
#include "sample/server/new_day.h"
#include "sample/server/veteran.h"
#include "schema/gifts.wire.h"
#include "schema/player.wire.h"
#include "schema/tables/client_rows.wire.h"
#include "schema/tables/shop_rows.wire.h"

namespace sample {
namespace {

using game::AttributeName;

const Veteran waitingOffers([](Player& player, const Clock&) {
    auto& state = player.of<PlayerState>();
    state.attribute(AttributeName::first_rechage_flag) = 1;
    state.attribute(AttributeName::newbie_gift_flag) = 1;
    state.attribute(AttributeName::recharge_money) = 68;
});

// Sets a bit of an attribute, for the price. False: it is set already, or the player can't pay.
bool takeOnce(Stock& stock, AttributeName flags, int bit, int price) {
    if (stock.get(flags) & bit || !stock.pay(AttributeName::money, price)) return false;
    stock.state.attribute(flags) |= bit;
    return true;
}

// ---- bargain packs

constexpr int ofADay = 1, ofAWeek = 7;  // their cdDays

struct Bargains {
    std::map<int, int> cardByPack;  // those that are bought
};

void sendBargains(Session& session) {
    const auto& bought = session.player->of<Bargains>().cardByPack;
    NFMsg::BargainPriceGiftAck ack;
    for (const auto& pack : rows<game::BargainPriceGiftData>())
        ack.gift.push_back({.giftid = pack.id,
                            .count = int(bought.count(pack.id)),
                            .finish_time = pack.cdDays == ofAWeek
                                               ? nextWeek(session)
                                               : session.clock().today() + std::min(pack.cdDays, 10) * Clock::day,
                            .cardid = bought.contains(pack.id) ? bought.at(pack.id) : 0});
    session.send(ack);
}

bool buyBargain(Session& session, int id, int hero, int card) {
    auto& bought = session.player->of<Bargains>().cardByPack;
    const auto* pack = row<game::BargainPriceGiftData>(id);
    Heroes heroes(session);
    if (!pack || bought.contains(id) || !heroes.stock.pay(AttributeName::money, pack->needMoney)) return false;
    bought[id] = card;
    heroes.stock.giveReward(pack->rewardID);
    heroes.stock.give(card, 1);
    heroes.give(hero);
    return true;
}

const Loading bargains(sendBargains);
const NewDay newBargains([](Session& session, bool newWeek) {
    std::erase_if(session.player->of<Bargains>().cardByPack, [newWeek](const auto& bought) {
        const int days = row<game::BargainPriceGiftData>(bought.first)->cdDays;
        return days == ofADay || (newWeek && days == ofAWeek);
    });
    sendBargains(session);
});
const Answer<NFMsg::QueryBargainPriceGiftReq> listBargains([](Session& session,
                                                              const NFMsg::QueryBargainPriceGiftReq&) {
    sendBargains(session);
});
const Answer<NFMsg::BargainPriceGiftReq> buyPlainBargain([](Session& session,
                                                            const NFMsg::BargainPriceGiftReq& request) {
    if (buyBargain(session, request.configId, request.partner, 0)) sendBargains(session);
});
const Answer<NFMsg::BargainGiftCardReq> buyCardBargain([](Session& session, const NFMsg::BargainGiftCardReq& request) {
    if (buyBargain(session, request.configId, 0, request.card))
        session.send(NFMsg::BargainGiftCardAck{request.card, request.configId});
});
const Answer<NFMsg::GhostGiftBuyReq> buyEventBargain([](Session& session, const NFMsg::GhostGiftBuyReq& request) {
    if (buyBargain(session, request.configId, request.partner, 0))
        session.send(NFMsg::GhostGiftBuyAck{request.partner, request.configId});
});

// ---- packs and rewards that come once

const Answer<NFMsg::LevelGiftBuyReq> buyLevelGift([](Session& session, const NFMsg::LevelGiftBuyReq& request) {
    Stock stock(session);
    const auto* gift = row<game::LevelGiftData>(request.config);
    if (!gift || gift->needLevel > stock.state.user.level ||
        !takeOnce(stock, AttributeName::level_reward_flag, 1 << (gift->id - 1), gift->price))
        return;
    stock.giveReward(gift->reward);
    session.send(NFMsg::LevelGiftBuyAck{gift->id, stock.get(AttributeName::level_reward_flag)});
});

const Answer<NFMsg::RechargeGiftReq> claimRechargeTier([](Session& session, const NFMsg::RechargeGiftReq& request) {
    Stock stock(session);
    const auto* tier = row<game::RechargeGiftData>(request.config);
    const int total = stock.get(AttributeName::recharge_money);
    if (!tier || tier->needMoney > 10 * total ||
        !takeOnce(stock, AttributeName::recharge_reward_flag, 1 << (tier->id - 1), 0))
        return;
    stock.giveReward(tier->reward);
    session.send(NFMsg::RechargeGiftAck{tier->id, stock.get(AttributeName::recharge_reward_flag), total});
});

const Answer<NFMsg::FirstPurchaseReq> claimFirstPurchase([](Session& session, const NFMsg::FirstPurchaseReq&) {
    Heroes heroes(session);
    if (heroes.stock.get(AttributeName::first_rechage_flag) != 1) return;
    heroes.give(rows<game::GameParamData>().back().firstPartner);
    heroes.stock.giveReward(rows<game::GameParamData>().back().firstReward);
    heroes.stock.set(AttributeName::first_rechage_flag, 2);
});

const Answer<NFMsg::NewbieGiftReq> buyNewbieGift([](Session& session, const NFMsg::NewbieGiftReq&) {
    Stock stock(session);
    const game::GiftParamData& pack = *row<game::GiftParamData>(1);
    if (stock.get(AttributeName::newbie_gift_flag) != 1 || !stock.pay(AttributeName::money, pack.price)) return;
    stock.giveReward(pack.reward);
    stock.set(AttributeName::newbie_gift_flag, 2);
});

const Answer<NFMsg::WeekGiftBuyReq> takeWeekGift([](Session& session, const NFMsg::WeekGiftBuyReq& request) {
    constexpr int freeTaken = 64, packBought = 128;
    Stock stock(session);
    const game::GiftParamData& pack = *row<game::GiftParamData>(2);
    const bool free = request.free == 1;
    if (!takeOnce(stock, AttributeName::flag, free ? freeTaken : packBought, free ? 0 : pack.price)) return;
    if (free)
        stock.add(AttributeName::will, rows<game::GameParamData>().back().freeWill);
    else
        stock.giveReward(pack.reward);
    stock.set(AttributeName::flag, stock.get(AttributeName::flag));
});

// ---- free stamina: one of its two periods follows the other, as the client's table says

std::int64_t secondPeriod() {
    return amounts(rows<game::GameParamData>().back().freeTiliTime).rbegin()->first * Clock::hour;
}
int periodNow(const Session& session) { return session.clock().now() % Clock::day < secondPeriod() ? 1 : 2; }
void tellFreeStamina(Session& session) { session.send(NFMsg::FreeVpAck{true, periodNow(session)}); }

struct NextPeriod {
    int work = 0;
};
void beginPeriod(Session& session) {
    tellFreeStamina(session);
    int& next = session.player->of<NextPeriod>().work;
    session.cancel(next);
    const std::int64_t end = periodNow(session) == 1 ? secondPeriod() : Clock::day;
    next = session.later(double(end - session.clock().now() % Clock::day), beginPeriod);
}
const Loading freeStamina(beginPeriod);

const Answer<NFMsg::FreeVpReq> takeFreeStamina([](Session& session, const NFMsg::FreeVpReq&) {
    Stock stock(session);
    const int taken = stock.get(AttributeName::free_vp_flag), period = 1 << periodNow(session);
    if (taken & period) return;
    stock.add(AttributeName::vp, rows<game::GameParamData>().back().freeTiliCount);
    stock.set(AttributeName::free_vp_flag, taken | period);
    tellFreeStamina(session);
});

// ---- the one gift code

struct GiftCode {
    bool redeemed = false;
};

const Answer<NFMsg::CdKeyReq> redeemCode([](Session& session, const NFMsg::CdKeyReq& request) {
    constexpr int wrongCode = 24;
    if (request.key == "WELCOME" && !std::exchange(session.player->of<GiftCode>().redeemed, true))
        Stock(session).giveGold(10000);
    else
        session.send(NFMsg::HintTextAck{wrongCode});
});

}  // namespace
}  // namespace sample
