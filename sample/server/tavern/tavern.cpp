// The tavern: five rows of its table at a time, and the hero choice. What can't be paid has no answer.
#include "sample/server/hero/heroes.h"
#include "sample/server/tasks/tasks.h"
#include "sample/server/veteran.h"
#include "schema/shops.wire.h"
#include "schema/tables/client_rows.wire.h"
#include "schema/tables/hero_rows.wire.h"
#include "schema/tavern.wire.h"

namespace sample {
namespace {

using game::AttributeName;

struct Tavern {
    static constexpr int round = 10;  // of the count that the window shows
    NFMsg::PubShopQueryAck offer{.lastCount = round};
    std::size_t dealt = 0;

    Tavern() { deal(); }
    void deal() {
        const auto& all = rows<game::PartnerPubData>();
        offer.partners.resize(5);
        for (int& position : offer.partners) position = all[dealt++ % all.size()].id;
    }
};

const Veteran oneHeroChoice([](Player& player, const Clock&) {
    auto& state = player.of<PlayerState>();
    state.attribute(AttributeName::partner_select_count) = 1;
    state.attribute(AttributeName::pub_refresh_free) = 0;
});

const Answer<NFMsg::PubShopQueryReq> tavernOffer([](Session& session, const NFMsg::PubShopQueryReq&) {
    session.send(session.player->of<Tavern>().offer);
});

const Answer<NFMsg::PubShopBuyReq> recruit([](Session& session, const NFMsg::PubShopBuyReq& request) {
    std::vector<int>& positions = session.player->of<Tavern>().offer.partners;
    const auto pos = std::size_t(request.pos);
    const auto* offer = pos < positions.size() ? row<game::PartnerPubData>(positions[pos]) : nullptr;
    Heroes heroes(session);
    const bool bought = offer && heroes.stock.pay(AttributeName::gold, offer->gold);
    if (bought) {
        positions[pos] = 0;
        heroes.give(offer->partnerid);
        countDeed(session, Deed::Recruit);
        countDeed(session, Deed::BuyInTavern);
    }
    session.send(NFMsg::PubShopBuyAck{.pos = request.pos, .result = bought});
});

const Answer<NFMsg::PubShopRefreshReq> refreshTavern([](Session& session, const NFMsg::PubShopRefreshReq&) {
    Stock stock(session);
    if (stock.get(AttributeName::pub_refresh_free) != 1)
        stock.set(AttributeName::pub_refresh_free, 1);
    else if (!stock.pay({{rows<game::GameParamData>().front().pubShopRefreshCost, 1}}))
        return;
    Tavern& tavern = session.player->of<Tavern>();
    tavern.deal();
    if (--tavern.offer.lastCount == 0) tavern.offer.lastCount = Tavern::round;
    session.send(tavern.offer);
});

const Answer<NFMsg::PubChangeRep> switchBoard([](Session& session, const NFMsg::PubChangeRep& request) {
    constexpr int pubChange = 32;
    Stock stock(session);
    const int others = stock.get(AttributeName::flag) & ~pubChange;
    stock.set(AttributeName::flag, request.ischange ? others | pubChange : others);
});

const Answer<NFMsg::PartnerSelectReq> chooseHero([](Session& session, const NFMsg::PartnerSelectReq& request) {
    const auto* hero = row<game::PartnerData>(request.id);
    Heroes heroes(session);
    if (!hero || hero->canQiyuan < 1 || heroes.stock.get(AttributeName::partner_select_count) < 1) return;
    if (!heroes.stock.pay({{rows<game::GameParamData>().front().partnerCoin, 10}})) return;
    heroes.stock.add(AttributeName::partner_select_count, -1);
    heroes.give(hero->id);
});

}  // namespace
}  // namespace sample
