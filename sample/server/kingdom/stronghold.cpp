// The stronghold war. Its phases follow the player: signing up begins the fights, and a won fight ends them. The next
// sign-in brings a new war. His kingdom is side 1.
#include <algorithm>
#include <set>

#include "player/city_event.h"
#include "sample/server/battle/battles.h"
#include "sample/server/city/city.h"
#include "sample/server/hero/heroes.h"
#include "sample/server/kingdom/kingdom.h"
#include "sample/server/rivals.h"
#include "sample/server/shop.h"
#include "schema/stronghold.wire.h"
#include "schema/tables/kingdom_rows.wire.h"

namespace sample {
namespace stronghold {

using game::AttributeName;

enum Phase { signUp = 1, fighting = 2, over = 5 };
constexpr int ownSide = 1, combatRow = 36001, undefendedTower = 13, weakTower = 30;
constexpr int pointsItem = 92, pointsOfWin = 600, goldItem = 78, goldOfWin = 300;

struct Tower {
    std::vector<NFMsg::StrongholdTower> defenders;
    std::int64_t takenAt = 0;  // by the player's kingdom; 0: it has its first holder
};

NFMsg::StrongholdTower defenderOf(const Rival& player) {
    return {.player_icon = player.head,
            .player_name = player.name,
            .combat_value = 60 * player.level * int(player.team.size()),
            .partners = player.team,
            .id = player.id,
            .team_index = 1};
}

struct War {
    Phase phase = signUp;
    std::int64_t phaseEnds = 0;
    bool won = false;  // a fight
    std::map<int, Tower> towers;
    std::set<std::int64_t> spentHeroes;
    std::vector<NFMsg::StrongholdWarFormation> defences;
    std::vector<NFMsg::MsgFormation> attacks;

    War() {
        for (const auto& tower : rows<game::StrongholdData>()) {
            auto& defenders = towers[tower.id].defenders;
            if (tower.id == weakTower) defenders = {defenderOf(rival(rivalCount))};
            if (tower.kingdom == ownSide || tower.id == weakTower || tower.id == undefendedTower) continue;
            for (int i = 0; i <= tower.id % 3; ++i) defenders.push_back(defenderOf(rival(1 + (tower.id + i) % 10)));
        }
    }
};

War& warOf(Session& session) { return session.player->of<War>(); }
const NFMsg::KingdomAck& kingdomOf(Session& session) { return session.player->of<Kingdom>().record; }
const game::StrongholdParamData& terms() { return rows<game::StrongholdParamData>().back(); }

bool holds(Session& session, int config) {
    const auto* tower = row<game::StrongholdData>(config);
    return tower && (tower->kingdom == ownSide || warOf(session).towers[config].takenAt != 0);
}

int towersHeld(Session& session) {
    return int(
        std::ranges::count_if(rows<game::StrongholdData>(), [&](const auto& one) { return holds(session, one.id); }));
}

int pointsOf(Session& session) { return warOf(session).phase == signUp ? 0 : 100 * towersHeld(session); }

template <class Message> Message stateOf(Session& session, int config) {
    const Tower& tower = warOf(session).towers[config];
    const auto beaten = std::ranges::count_if(tower.defenders, &NFMsg::StrongholdTower::attack_flag);
    return {config, int(tower.defenders.size()), int(beaten), tower.takenAt, tower.takenAt ? kingdomOf(session).id : 0};
}

// ---- the war

const Loading news(-1, [](Session& session) {
    auto& events = session.player->of<CityEvents>().list;
    std::erase_if(events, [](const auto& one) { return one.type == int(game::CityEventType::Stronghold); });
    if (!isMember(*session.player)) return;
    if (warOf(session).phase == over) {
        if (session.clock().now() < warOf(session).phaseEnds) return;
        warOf(session) = {};
    }
    events.push_back({.type = int(game::CityEventType::Stronghold)});
    for (const std::int64_t id : warOf(session).spentHeroes)
        if (const auto* hero = Heroes(session).find(id)) Heroes(session).tell(*hero, AttributeName::stronghold_flag, 1);
});

void finish(Session& session) {
    const NFMsg::StrongholdFinishAck result{
        .rank = warOf(session).won ? 1 : 2,
        .rewarditem = {{.config = pointsItem, .num = pointsOfWin}, {.config = goldItem, .num = goldOfWin}},
        .point = pointsOf(session),
        .gongxian = 10 * int(warOf(session).spentHeroes.size()),
        .tower_count = towersHeld(session)};
    for (const auto& reward : result.rewarditem) Stock(session).give(reward.config, reward.num);
    session.send(result);
}

const Answer<NFMsg::StrongholdReq> state([](Session& session, const auto&) {
    War& war = warOf(session);
    const NFMsg::KingdomAck& own = kingdomOf(session);
    const std::int64_t now = session.clock().now();
    const bool ends = war.phase == fighting && (war.won || now >= war.phaseEnds);
    if (ends) war.phase = over;
    if (now >= war.phaseEnds) war.phaseEnds = now + terms().StrongholdTimeGame;
    NFMsg::StrongholdAck ack{.type = war.phase,
                             .kingdom_list = {{ownSide, own.name, own.icon, pointsOf(session), own.id}},
                             .combat_count = int(war.spentHeroes.size()),
                             .time = war.phaseEnds,
                             .sign = war.phase != signUp,
                             .atk_formations = war.attacks};
    for (const NFMsg::MsgKingdomJoin& other : otherKingdoms())
        if (const int side = int(ack.kingdom_list.size()) + 1; side <= 3 && other.id != own.id)
            ack.kingdom_list.push_back(
                {side, other.name, detailsOf(other).head, ack.sign ? 950 + 100 * side : 0, other.id});
    for (const auto& tower : rows<game::StrongholdData>())
        ack.tower_list.push_back(stateOf<NFMsg::MsgTower>(session, tower.id));
    session.send(ack);
    if (ends) finish(session);
});

const Answer<NFMsg::StrongholdSignReq> signing([](Session& session, const auto&) {
    if (warOf(session).phase != signUp || !payKingdomMoney(session, terms().StrongholdMoney)) return;
    warOf(session).phase = fighting;
    warOf(session).phaseEnds = session.clock().now() + terms().StrongholdTimeGame;
    session.send(NFMsg::StrongholdSignAck{true});
    session.send(NFMsg::StrongholdStartAck{});
});

const Answer<NFMsg::QueryStrongholdMemberReq> members([](Session& session, const auto&) {
    NFMsg::QueryStrongholdMemberAck all;
    for (const auto& member : session.player->of<Kingdom>().members) {
        const int spent = member.id == session.player->id ? int(warOf(session).spentHeroes.size()) : member.level % 7;
        all.members.push_back({member.name, 10 * spent, spent});
    }
    session.send(all);
});

// ---- formations

void tellDefences(Session& session) { session.send(NFMsg::LoadStrongholdFormationAck{warOf(session).defences}); }
const Answer<NFMsg::LoadStrongholdFormationReq> defences([](Session& session, const auto&) { tellDefences(session); });
const Answer<NFMsg::SetStrongholdFormationReq> newDefences([](Session& session, const auto& request) {
    warOf(session).defences = request.formation;
    tellDefences(session);
});
const Answer<NFMsg::SetStrongholdATKFormationReq> newAttacks([](Session& session, const auto& request) {
    session.send(NFMsg::SetStrongholdATKFormationAck{warOf(session).attacks = request.formation});
});

// The player's own, and one of each other member.
std::vector<NFMsg::StrongholdTower> defendersOfKingdom(Session& session) {
    const NFMsg::UserAck& user = session.player->of<PlayerState>().user;
    std::vector<NFMsg::StrongholdTower> all;
    for (const NFMsg::StrongholdWarFormation& defence : warOf(session).defences) {
        Rival team{session.player->id, user.name, user.head, user.level, {}, {}};
        for (const NFMsg::MsgFormationPos& place : defence.pos)
            if (const auto* hero = Heroes(session).find(place.partnerid))
                team.team.push_back({hero->configID, hero->star, hero->level, hero->cloth});
        if (team.team.empty()) continue;
        all.push_back(defenderOf(team));
        all.back().id += defence.idx - 1;
        all.back().team_index = defence.idx;
    }
    for (const auto& member : session.player->of<Kingdom>().members)
        if (const Rival* other = findRival(member.id)) all.push_back(defenderOf(*other));
    return all;
}

const Answer<NFMsg::QueryAllStrongholdFormationReq> offered([](Session& session, const auto&) {
    NFMsg::QueryAllStrongholdFormationAck all;
    for (const NFMsg::StrongholdTower& one : defendersOfKingdom(session))
        all.formations.push_back(
            {0, one.player_icon, one.player_name, one.combat_value, one.partners, one.id, one.team_index});
    session.send(all);
});

// ---- towers

void tellDefenders(Session& session, int config) {
    if (row<game::StrongholdData>(config))
        session.send(NFMsg::StrongholdTowerAck{config, warOf(session).towers[config].defenders});
}
const Answer<NFMsg::StrongholdTowerReq> tower([](Session& session, const auto& request) {
    tellDefenders(session, request.tower);
});

const Answer<NFMsg::SetStrongholdTowerReq> manning([](Session& session, const auto& request) {
    if (!holds(session, request.config)) return;
    auto& defenders = warOf(session).towers[request.config].defenders = defendersOfKingdom(session);
    std::erase_if(defenders, [&](const auto& one) { return std::ranges::count(request.idlist, one.id) == 0; });
    tellDefenders(session, request.config);
});

const Answer<NFMsg::RemoveStrongholdFormationReq> withdrawal([](Session& session, const auto& request) {
    if (!holds(session, request.tower)) return;
    std::erase_if(warOf(session).towers[request.tower].defenders,
                  [&](const auto& one) { return one.id == request.formation_id; });
    tellDefenders(session, request.tower);
});

bool mayAttack(Session& session, int config) {
    return warOf(session).phase == fighting && row<game::StrongholdData>(config) && !holds(session, config);
}

// It falls when nobody is left to defend it.
void storm(Session& session, int config) {
    Tower& target = warOf(session).towers[config];
    if (std::ranges::all_of(target.defenders, &NFMsg::StrongholdTower::attack_flag))
        target = {{}, session.clock().now()};
    session.send(stateOf<NFMsg::StrongholdTowerUpdateAck>(session, config));
}

const Answer<NFMsg::StrongholdTowerOccupyReq> occupation([](Session& session, const auto& request) {
    if (mayAttack(session, request.tower)) storm(session, request.tower);
});

void afterAttack(Session& session, const NFMsg::StrongholdCombatReq& request, bool won) {
    War& war = warOf(session);
    Heroes heroes(session);
    for (const NFMsg::MsgFormationPos& place : request.pos)
        if (const auto* hero = heroes.find(place.partnerid)) {
            war.spentHeroes.insert(hero->id);
            heroes.tell(*hero, AttributeName::stronghold_flag, 1);
        }
    for (NFMsg::StrongholdTower& one : war.towers[request.tower_config].defenders)
        if (won && one.id == request.tower) one.attack_flag |= 1 << ownSide;
    war.won |= won;
    storm(session, request.tower_config);
    session.send(NFMsg::StrongholdCombatAck{won});
}

const Answer<NFMsg::StrongholdCombatReq> attack([](Session& session, const auto& request) {
    const Rival* defender = findRival(request.tower);
    if (!defender || !mayAttack(session, request.tower_config)) return;
    fight(session,
          {.combat = combatRow, .first = playerSide(*session.player, request.pos), .second = rivalSide(*defender)},
          [request](Session& session, const Outcome& outcome) { afterAttack(session, request, outcome.won); });
});

// ---- the market

Shop market() {
    Shop shop{"stronghold", {}};
    for (const auto& one : rows<game::StrongholdShopData>())
        shop.offers.push_back({one.id, one.itemid, one.itemcount, one.price, AttributeName::stronghold_point});
    return shop;
}

void tellGoods(Session& session) {
    session.send(NFMsg::StrongholdWarShopQueryAck{warOf(session).won ? 1 : 3, market().list(session),
                                                  Stock(session).get(AttributeName::stronghold_point)});
}
const Loading goodsAtSignIn([](Session& session) {
    if (isMember(*session.player)) tellGoods(session);
});
const Answer<NFMsg::StrongholdWarShopQueryReq> goods([](Session& session, const auto&) { tellGoods(session); });

const Answer<NFMsg::StrongholdWarShopBuyReq> purchase([](Session& session, const auto& request) {
    if (const auto left = market().buy(session, request.config, request.count))
        session.send(NFMsg::StrongholdWarShopBuyAck{NFMsg::MsgShopItem{.shopPos = request.config, .count = *left},
                                                    Stock(session).get(AttributeName::stronghold_point)});
});

}  // namespace stronghold
}  // namespace sample
