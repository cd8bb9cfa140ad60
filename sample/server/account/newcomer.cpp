#include "sample/server/account/newcomer.h"

#include "sample/server/arena/peak.h"
#include "sample/server/hero/heroes.h"

namespace sample {

void makeNewcomer(Player& player) {
    constexpr int roamingMap = 1, smallTonic = 15;
    player = Player(player.id);
    auto& state = player.of<PlayerState>();
    state.user.name = "0";
    state.user.guide.clear();
    state.user.level = 1;
    state.user.signCount = state.user.signFlag = 0;
    state.user.exp = state.user.ad_level = 0;
    state.user.mercenary_level = 1;  // the first difficulty is open
    state.user.gold = 5000;
    state.user.money = 0;
    state.user.vp = 80;
    state.attribute(game::AttributeName::will) = 100;  // for the silent tower, which opens much later
    state.attribute(game::AttributeName::seven_gift_count) = 1;
    state.attribute(game::AttributeName::newbie_gift_flag) = 1;
    state.end.map_type = roamingMap;
    player.of<PeakSeason>().hasPlayer = false;
    state.items.clear();
    state.own(smallTonic, 5);

    state.partners.clear();
    state.formations.at(0).pos.clear();
    for (const auto& [config, cell] : {std::pair(1001, 2), std::pair(1002, 6), std::pair(1003, 8)}) {  // one in front
        const auto& hero = state.partners.emplace_back(makeHero(heroId(config), config, 1, 1));
        state.formations.at(0).pos.push_back({.pos = cell, .partnerid = hero.id, .hprate = 10000});
    }
}

}  // namespace sample
