// Summoning, abilities, equipment, skins, and the shops of contracts and cards. What can't be paid has no answer.
#include <algorithm>

#include "sample/server/hero/heroes.h"
#include "sample/server/hero/skins.h"
#include "sample/server/new_day.h"
#include "sample/server/shop.h"
#include "sample/server/tasks/tasks.h"
#include "sample/server/veteran.h"
#include "schema/bag.wire.h"
#include "schema/gear.wire.h"
#include "schema/hero.wire.h"
#include "schema/player.wire.h"
#include "schema/shops.wire.h"
#include "schema/tables/client_rows.wire.h"
#include "schema/tables/contract_rows.wire.h"
#include "schema/tables/hero_rows.wire.h"
#include "schema/tables/item_rows.wire.h"
#include "schema/tables/skill_rows.wire.h"
#include "schema/tables/tavern_rows.wire.h"

namespace sample {
namespace {

const Veteran bookGoods([](Player& player, const Clock&) {
    constexpr int firstWeapon = 4011, contractOfOrla = 2004, skinOfBram = 1;
    player.of<PlayerState>().own(firstWeapon, 1);
    player.of<PlayerState>().own(contractOfOrla, 29);
    player.of<Skins>().owned.push_back(skinOfBram);
});

const Answer<NFMsg::PartnerSummonReq> summonHero([](Session& session, const NFMsg::PartnerSummonReq& request) {
    Heroes heroes(session);
    const auto* hero = row<game::PartnerData>(request.configId);
    const auto* start = hero ? row<game::PartnerStarData>(hero->quality) : nullptr;
    if (!start || heroes.ofKind(hero->id)) return;
    int contracts = 0;
    for (const auto& star : rows<game::PartnerStarData>()) contracts += star.id <= start->initStar ? star.exp : 0;
    if (heroes.stock.pay({{hero->partnerContract, contracts}})) heroes.give(hero->id, start->initStar);
});

const Answer<NFMsg::AbilityLevelUpReq> raiseAbility([](Session& session, const NFMsg::AbilityLevelUpReq& request) {
    Heroes heroes(session);
    NFMsg::MsgPartner* hero = heroes.find(request.partnerid);
    if (!hero) return;
    const auto ability = std::ranges::find(hero->ability, request.abilityid, &NFMsg::MsgAbility::id);
    if (ability == hero->ability.end()) return;
    const auto* rank = row<game::AbilityRankData>(ability->configID * 100 + ability->level);
    if (!rank || !row<game::AbilityRankData>(rank->id + 1) || hero->level % 1000 < rank->needLevel) return;
    if (!heroes.stock.pay(game::AttributeName::gold, rank->needGold)) return;
    heroes.setAbility(*hero, ability->configID, ability->level + 1);
    countDeed(session, Deed::RaiseTalent);
});

bool payRecipe(Stock& stock, int id, int times) {
    const auto* recipe = row<game::BagCombinData>(id);
    if (!recipe || times < 1 || times > 9999) return false;
    Amounts materials = amounts(recipe->mats);
    for (auto& [item, count] : materials) count *= times;
    return stock.pay(materials, recipe->needGold * times);
}

const Answer<NFMsg::ItemCombinReq> combineItem([](Session& session, const NFMsg::ItemCombinReq& request) {
    Stock stock(session);
    const auto* item = row<game::BagItemData>(request.itemId);
    if (item && payRecipe(stock, item->bagCombin, request.count)) stock.give(item->id, request.count);
});

const Answer<NFMsg::EquipCombinReq> wearOrUpgrade([](Session& session, const NFMsg::EquipCombinReq& request) {
    Heroes heroes(session);
    const auto* item = row<game::BagItemData>(request.equipId);
    if (!item || item->itemType != request.pos || !heroes.find(request.partnerid)) return;
    for (NFMsg::MsgEquip* worn : heroes.worn(request.partnerid)) {
        if (worn->pos != request.pos) continue;
        const auto* before = row<game::BagItemData>(worn->configID);
        if (!before || before->nextCombin != item->id || !payRecipe(heroes.stock, item->bagCombin, 1)) return;
        worn->configID = item->id;
        countDeed(session, Deed::WorkOnGear);
        return session.send(NFMsg::EquipAck{.equip = *worn});
    }
    if (!heroes.stock.pay({{item->id, 1}})) return;
    auto& all = heroes.stock.state.equips;
    const std::int64_t last = all.empty() ? 0 : std::ranges::max(all, {}, &NFMsg::MsgEquip::id).id;
    all.push_back({.id = last + 1, .pos = request.pos, .configID = item->id, .partnerid = request.partnerid});
    session.send(NFMsg::EquipAck{.equip = all.back()});
});

const Answer<NFMsg::SetPartnerClothesReq> dress([](Session& session, const NFMsg::SetPartnerClothesReq& request) {
    Heroes heroes(session);
    NFMsg::MsgPartner* hero = heroes.find(request.partner);
    if (!hero || (request.cloth && !std::ranges::count(session.player->of<Skins>().owned, request.cloth))) return;
    heroes.tell(*hero, game::AttributeName::partner_cloth, hero->cloth = request.cloth);
});

// ---- shops

template <class Row> Shop contractShop(const Session& session, game::AttributeName currency) {
    Shop shop{Row::wireType.id, {}, nextDay(session)};
    for (const Row& one : rows<Row>())
        shop.offers.push_back({one.id, one.itemId, one.maxCount ? one.maxCount : -1, one.price, currency});
    return shop;
}

Shop soulShop(const Session& session) {
    return contractShop<game::PartnerContractData>(session, game::AttributeName::soul_point);
}
Shop cardShop(const Session& session) {
    return contractShop<game::CardContractData>(session, game::AttributeName::card_point);
}

template <class List> void sendOffers(Session& session, const Shop& shop) {
    session.send(List{.shopitems = shop.list(session), .refreshTime = shop.renewal});
}

template <class Bought> void sellOne(Session& session, const Shop& shop, int id) {
    if (const auto left = shop.buy(session, id, 1)) session.send(Bought{.shoppos = id, .buycount = *left});
}

const Answer<NFMsg::QueryPartnerContractReq> listContracts([](Session& session, const auto&) {
    sendOffers<NFMsg::LoadPartnerContractAck>(session, soulShop(session));
});
const Answer<NFMsg::PartnerContractBuyReq> sellContract([](Session& session, const auto& request) {
    sellOne<NFMsg::PartnerContractBuyAck>(session, soulShop(session), request.shopPos);
});
const Answer<NFMsg::QueryCardContractReq> listCards([](Session& session, const auto&) {
    sendOffers<NFMsg::LoadCardContractAck>(session, cardShop(session));
});
const Answer<NFMsg::CardContractBuyReq> sellCard([](Session& session, const auto& request) {
    sellOne<NFMsg::CardContractBuyAck>(session, cardShop(session), request.shopPos);
});

// The tavern sells its first group, for hero coins. Those are an item, so they are taken here.
Shop tavernShop(const Session& session) {
    Shop shop = contractShop<game::PubContractData>(session, game::AttributeName::gold);
    std::erase_if(shop.offers, [](const Offer& offer) { return offer.id / 100 != 1; });
    for (Offer& offer : shop.offers) offer.price = 0;
    return shop;
}

const Answer<NFMsg::QueryPubContractReq> listTavernContracts([](Session& session, const auto&) {
    sendOffers<NFMsg::LoadPubContractAck>(session, tavernShop(session));
});
const Answer<NFMsg::PubContractBuyReq> sellTavernContract([](Session& session, const auto& request) {
    const int coin = rows<game::GameParamData>().at(0).partnerCoin;
    const auto* offer = row<game::PubContractData>(request.shopPos);
    Stock stock(session);
    if (!offer || stock.count(coin) < offer->price) return;
    const auto left = tavernShop(session).buy(session, offer->id, 1);
    if (!left) return;
    stock.give(coin, -offer->price);
    session.send(NFMsg::PubContractBuyAck{.shoppos = offer->id, .buycount = *left});
});

}  // namespace
}  // namespace sample
