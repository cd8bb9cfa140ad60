// The maps themselves: entering, looking about, refreshing, the copy, the weekly reward and the shop.
#include "sample/server/kingdom/map.h"

#include "modes/kingdom/map/map_things.h"
#include "modes/kingdom/week.h"
#include "sample/server/kingdom/kingdom.h"
#include "sample/server/new_day.h"
#include "sample/server/rivals.h"
#include "sample/server/shop.h"
#include "sample/server/stock.h"
#include "schema/tables/kingdom_rows.wire.h"

namespace sample {
namespace {

using game::AttributeName;

int configOfMap(std::int64_t map) { return int(map % game::map_id_rate); }

KingdomMaps::Map& visit(Session& session, std::int64_t id) {
    KingdomMaps::Map& map = session.player->of<KingdomMaps>().maps[id];
    const int config = configOfMap(id), boss = config == game::kingdomMainMap ? 4 : 5;
    if (map.mobs.empty())
        for (const auto& [point, kind] : {std::pair(4, 1), {5, boss}, {8, 2}, {8, 3}, {10, 2}})
            map.mobs.push_back({{.id = config * 100 + std::ssize(map.mobs),
                                 .configid = kind,
                                 .pos = config * game::mapPosRate + point,
                                 .mapID = id}});
    return map;
}

// A team's id is its rival's.
std::vector<NFMsg::KingdomMapTeam> membersTeams(std::int64_t map) {
    std::vector<NFMsg::KingdomMapTeam> teams;
    if (configOfMap(map) != game::kingdomMainMap) return teams;
    for (const auto& [number, point] : {std::pair(11, 6), {12, 6}, {13, 9}}) {
        const Rival& member = rival(number);
        teams.push_back({.id = member.id,
                         .playername = member.name,
                         .teamname = number == 12 ? "" : "Scouts",
                         .masterpartner = member.team.front().patnerid,
                         .pos = game::mapPosRate + point,
                         .player_id = member.id,
                         .level = member.level,
                         .mapID = map});
    }
    return teams;
}

bool isOpen(Session& session, int config) {
    return config == game::kingdomMainMap ||
           std::ranges::count(session.player->of<KingdomMaps>().copies, config, &NFMsg::MsgKingdomMap::config);
}

const Loading openCopies([](Session& session) {
    if (isMember(*session.player))
        session.send(NFMsg::QueryOpenedKingdomMapsAck{.maps = session.player->of<KingdomMaps>().copies});
});

const Answer<NFMsg::QueyKingdomMapReq> enterMap([](Session& session, const NFMsg::QueyKingdomMapReq& request) {
    if (!isMember(*session.player) || !isOpen(session, request.mapid)) return;
    const std::int64_t id = session.player->of<Kingdom>().record.id * game::map_id_rate + request.mapid;
    const KingdomMaps::Map& map = visit(session, id);
    const KingdomMaps& all = session.player->of<KingdomMaps>();
    NFMsg::KingdomMapAck ack{.id = id,
                             .teams = membersTeams(id),
                             .boss_exp = map.bossExp,
                             .refresh_count = map.refreshes,
                             .week_reward = Stock(session).get(AttributeName::kingdom_map_reward),
                             .formations = all.formations};
    for (const MapMob& mob : map.mobs)
        if (mob.hp > 0) ack.mobs.push_back(mob.seen);
    for (const auto& [teamId, team] : all.teams) {
        if (team.seen.mapID == id) ack.teams.push_back(team.seen);
        ack.myteams.push_back(team.own);
        for (const NFMsg::KingdomFormationPos& hero : team.heroes)
            ack.partners.push_back({.id = hero.partnerid, .team = teamId});
    }
    session.send(ack);
});

const Answer<NFMsg::KingdomLeaveMapReq> leaveMap([](Session& session, const NFMsg::KingdomLeaveMapReq&) {
    session.send(NFMsg::KingdomLeaveMapAck{});
});

const Answer<NFMsg::QueyKingdomMapTeamReq> teamDetails([](Session& session,
                                                          const NFMsg::QueyKingdomMapTeamReq& request) {
    NFMsg::KingdomMapTeamDataAck ack{.id = request.id};
    const auto& teams = session.player->of<KingdomMaps>().teams;
    if (const auto own = teams.find(request.id); own != teams.end()) {
        ack = {.id = request.id, .pos = own->second.heroes, .item = own->second.items, .food = own->second.own.food};
    } else if (const Rival* member = findRival(request.id)) {
        for (const NFMsg::MsgFormationPartner& hero : member->team)
            ack.pos.push_back(
                {.pos = int(ack.pos.size()), .hp = 10000 - 900 * int(ack.pos.size()), .partner_config = hero.patnerid});
        ack.item = {{.id = 1, .config = game::MapItem::food}};
    }
    session.send(ack);
});

const Answer<NFMsg::QueyKingdomMapMobReq> mobDetails([](Session& session, const NFMsg::QueyKingdomMapMobReq& request) {
    for (const MapMob& mob : visit(session, request.kid).mobs)
        if (mob.seen.id == request.id && mob.hp > 0)
            session.send(NFMsg::KingdomMapMobDataAck{.mob = NFMsg::KingdomMapMobData{.id = request.id, .hp = mob.hp}});
});

const Answer<NFMsg::KingdomExpeditionRefreshReq> refreshMap([](Session& session,
                                                               const NFMsg::KingdomExpeditionRefreshReq& request) {
    const auto* data = row<game::KingdomMapData>(configOfMap(request.kid));
    if (!data || !isMember(*session.player)) return;
    KingdomMaps::Map& map = visit(session, request.kid);
    const bool raised = map.refreshes > rows<game::KingdomParamData>().front().mapRefreshRaiseCount;
    if (!payKingdomMoney(session, raised ? data->mapRefreshRaiseCost : data->mapRefreshCost)) return;
    for (MapMob& mob : map.mobs)
        if (std::exchange(mob.hp, game::fullMapHp) == 0) session.send(NFMsg::AddKingdomMapMobAck{.mob = mob.seen});
    logEvent(session, game::KingdomRecord::maprefresh, {Stock(session).state.user.name});
    session.send(NFMsg::KingdomExpeditionRefreshAck{.refresh_count = ++map.refreshes});
});

const Answer<NFMsg::OpenKingdomMapReq> openCopy([](Session& session, const NFMsg::OpenKingdomMapReq& request) {
    const auto* data = row<game::KingdomMapData>(request.map_config);
    if (!data || !isMember(*session.player) || isOpen(session, data->id) ||
        !payKingdomMoney(session, data->openCostGold))
        return;
    const NFMsg::MsgKingdomMap copy{
        .config = data->id, .endTime = game::NextMonday(session.clock().now()), .open_flag = 1};
    session.player->of<KingdomMaps>().copies.push_back(copy);
    session.send(NFMsg::OpenKingdomMapAck{.map = copy});
});

const Answer<NFMsg::KingdomMapRewardReq> weeklyReward([](Session& session, const NFMsg::KingdomMapRewardReq&) {
    constexpr int supplies = 37005;
    Stock stock(session);
    if (stock.get(AttributeName::kingdom_map_reward)) return;
    const NFMsg::KingdomMapRewardAck ack{.rewarditem = stock.giveReward(supplies)};
    stock.set(AttributeName::kingdom_map_reward, 1);
    session.send(ack);
});

// ---- the shop

Shop expeditionShop(const Session& session) {
    Shop shop{"expedition", {}, nextDay(session)};
    for (const auto& one : rows<game::KingdomExpShopData>())
        shop.offers.push_back(
            {one.id, one.itemID, one.limitCount > 0 ? one.limitCount : -1, one.cost, AttributeName::gold});
    return shop;
}

const Answer<NFMsg::QueyKingdomExpeditionShopReq> listSupplies([](Session& session,
                                                                  const NFMsg::QueyKingdomExpeditionShopReq&) {
    const Shop shop = expeditionShop(session);
    session.send(NFMsg::QueyKingdomExpeditionShopAck{.shopitems = shop.list(session), .refresh_time = shop.renewal});
});

const Answer<NFMsg::KingdomExpeditionShopBuyReq> buySupply([](Session& session,
                                                              const NFMsg::KingdomExpeditionShopBuyReq& request) {
    if (const auto left = expeditionShop(session).buy(session, request.pos, 1))
        session.send(NFMsg::KingdomExpeditionShopBuyAck{.shoppos = request.pos, .leftcount = *left});
});

}  // namespace
}  // namespace sample
