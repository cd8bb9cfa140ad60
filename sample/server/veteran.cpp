#include "sample/server/veteran.h"

#include "sample/server/hero/heroes.h"

namespace sample {
namespace {

auto& veteranGoods() {
    static std::vector<std::function<void(Player&, const Clock&)>> all;
    return all;
}

void fillPurse(PlayerState& state) {
    using enum game::AttributeName;
    state.user.gold = 1000000;
    state.user.money = 5000;
    state.user.vp = 120;
    for (const auto currency :
         {g_coin, honor, card_point, soul_point, ticket, peak_coin, kingdom_gold, jialan_gold, legend_coin, copy_gold,
          festival_gold, silent_gold, rune_point, fatePoint, goddess_point})
        state.attribute(currency) = 3000;
}

void fillBag(PlayerState& state) {
    for (const int tonic : {15, 16, 17}) state.own(tonic, 50);
    for (const int token : {2, 5, 6, 7, 8, 9}) state.own(token, 10);
    for (const int contract : {2001, 2002, 2003}) state.own(contract, 90);
    for (int material = 3001; material <= 3040; ++material) state.own(material, 30);
    for (int gift = 7001; gift <= 7005; ++gift) state.own(gift, 3);
}

void recruit(PlayerState& state) {
    state.partners.clear();
    for (const int config : {1001, 1002, 1003, 1005, 1006, 1007, 1008, 1009, 1011, 1015})
        state.partners.push_back(makeHero(heroId(config), config, 30, 3));
    std::size_t hero = 0;
    for (NFMsg::MsgFormationPos& place : state.formations.at(0).pos) place.partnerid = state.partners[hero++].id;
}

}  // namespace

Veteran::Veteran(std::function<void(Player&, const Clock&)> equip) { veteranGoods().push_back(std::move(equip)); }

void Veteran::make(Player& player, const Clock& clock) {
    auto& state = player.of<PlayerState>();
    state.user.name = "Rowan";
    state.user.level = 40;
    fillPurse(state);
    fillBag(state);
    recruit(state);
    for (const auto& equip : veteranGoods()) equip(player, clock);
}

}  // namespace sample
