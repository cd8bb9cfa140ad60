// The player's teams on the kingdom map: they set out, walk, eat, fight and come back.
#include <ranges>

#include "modes/kingdom/map/map_things.h"
#include "sample/server/battle/battles.h"
#include "sample/server/hero/heroes.h"
#include "sample/server/kingdom/kingdom.h"
#include "sample/server/kingdom/map.h"
#include "schema/tables/item_rows.wire.h"
#include "schema/tables/kingdom_rows.wire.h"

namespace sample {
namespace {

using game::AttributeName;

constexpr int firstFood = 10, foodOfAMeal = 20, prestigeOfAReward = 60;
constexpr int teamPosition = 52, teamInCombat = 81;  // attributes

MapTeam* mapTeam(Session& session, std::int64_t id) {
    auto& teams = session.player->of<KingdomMaps>().teams;
    return teams.contains(id) ? &teams[id] : nullptr;
}

MapMob* livingMob(Session& session, const MapTeam& team, std::int64_t id) {
    for (MapMob& mob : session.player->of<KingdomMaps>().maps[team.seen.mapID].mobs)
        if (mob.seen.id == id && mob.hp > 0) return &mob;
    return nullptr;
}

void tellTeam(Session& session, const MapTeam& team, int attribute, int value) {
    session.send(NFMsg::KingdomMapTeamAttrAck{.id = team.seen.id, .attr = attribute, .value = value});
}

void addFood(Session& session, MapTeam& team, int amount) {
    tellTeam(session, team, int(AttributeName::kingdom_team_food), team.own.food += amount);
}

void setHeroHp(Session& session, NFMsg::KingdomFormationPos& hero, int hp) {
    session.send(
        NFMsg::PartnerAttrAck{.id = hero.partnerid, .attr = int(AttributeName::kingdom_hp), .value = hero.hp = hp});
}

void tellTeamHp(Session& session, MapTeam& team) {
    int sum = 0;
    for (const NFMsg::KingdomFormationPos& hero : team.heroes) sum += hero.hp;
    const int count = int(team.heroes.size());
    tellTeam(session, team, int(AttributeName::kingdom_team_hp), team.own.hp = (sum + count - 1) / count);
}

void tellHeroesTeam(Session& session, const MapTeam& team, std::int64_t id) {
    for (const NFMsg::KingdomFormationPos& hero : team.heroes)
        session.send(
            NFMsg::PartnerLongAttrAck{.id = hero.partnerid, .attr = int(AttributeName::kingdom_team), .value = id});
}

// ---- setting out and coming back

const Answer<NFMsg::KingdomMapFormationSetReq> saveSlots([](Session& session,
                                                            const NFMsg::KingdomMapFormationSetReq& request) {
    session.player->of<KingdomMaps>().formations = request.formation;
    session.send(NFMsg::KingdomMapFormationSetAck{});
});

bool isAtHome(const KingdomMaps& maps, std::int64_t hero) {
    return std::ranges::none_of(maps.teams, [hero](const auto& team) {
        return std::ranges::count(team.second.heroes, hero, &NFMsg::KingdomFormationPos::partnerid) > 0;
    });
}

const Answer<NFMsg::KingdomExpeditionReq> setOut([](Session& session, const NFMsg::KingdomExpeditionReq& request) {
    KingdomMaps& maps = session.player->of<KingdomMaps>();
    Heroes heroes(session);
    MapTeam team;
    for (const NFMsg::MsgFormationPos& one : request.pos)
        if (const NFMsg::MsgPartner* hero = heroes.find(one.partnerid); hero && isAtHome(maps, hero->id))
            team.heroes.push_back(
                {.pos = one.pos, .partnerid = hero->id, .hp = game::fullMapHp, .partner_config = hero->configID});
    Amounts cost{{game::MapItem::ticket, 1}};
    for (const int item : request.items) ++cost[item];
    if (team.heroes.empty() || !maps.maps.contains(request.mapID) || !heroes.stock.pay(cost)) return;

    const NFMsg::UserAck& user = heroes.stock.state.user;
    const std::int64_t id = ++maps.lastId;
    const int leader = team.heroes.front().partner_config,
              start = int(request.mapID % game::map_id_rate) * game::mapPosRate + 1;
    team.seen = {.id = id,
                 .playername = user.name,
                 .teamname = request.name,
                 .masterpartner = leader,
                 .pos = start,
                 .player_id = session.player->id,
                 .level = user.level,
                 .mapID = request.mapID};
    team.own = {.id = id,
                .hp = game::fullMapHp,
                .food = firstFood,
                .idx = request.idx,
                .masterpartner = leader,
                .map_id = request.mapID};
    for (const int item : request.items) team.items.push_back({.id = ++maps.lastId, .config = item});
    maps.teams[id] = team;
    tellHeroesTeam(session, team, id);
    session.send(NFMsg::AddKingdomMapTeamAck{.team = team.seen});
    session.send(NFMsg::AddKingdomMapTeamDataAck{.team = team.own});
});

const Answer<NFMsg::KingdomExpeditionFormationReq> rearrangeTeam(
    [](Session& session, const NFMsg::KingdomExpeditionFormationReq& request) {
        MapTeam* team = mapTeam(session, request.id);
        if (!team) return;
        for (const NFMsg::MsgFormationPos& one : request.pos)
            for (NFMsg::KingdomFormationPos& hero : team->heroes)
                if (hero.partnerid == one.partnerid) hero.pos = one.pos;
        team->seen.teamname = request.name;
        session.send(NFMsg::KingdomExpeditionFormationAck{.id = request.id, .pos = team->heroes, .name = request.name});
    });

const Answer<NFMsg::KingdomExpeditionBackReq> comeBack([](Session& session,
                                                          const NFMsg::KingdomExpeditionBackReq& request) {
    const MapTeam* team = mapTeam(session, request.id);
    if (!team) return;
    Stock stock(session);
    NFMsg::KingdomExpeditionBackAck ack{.kingdom_prestige = prestigeOfAReward * int(team->rewards.size())};
    stock.add(AttributeName::kingdom_prestige, ack.kingdom_prestige);
    for (const int reward : team->rewards)
        std::ranges::copy(stock.giveReward(reward), std::back_inserter(ack.rewarditem));
    for (const NFMsg::KingdomItem& item : team->items) stock.give(item.config, 1);
    session.send(NFMsg::RemoveKingdomMapTeamAck{.id = request.id});
    tellHeroesTeam(session, *team, 0);
    session.player->of<KingdomMaps>().teams.erase(request.id);
    session.send(ack);
});

// ---- on the way

const Answer<NFMsg::KingdomExpeditionMoveReq> walkOn([](Session& session,
                                                        const NFMsg::KingdomExpeditionMoveReq& request) {
    MapTeam* team = mapTeam(session, request.team);
    const auto* point = row<game::KingdomMapPosData>(request.pos);
    if (!team || !point || team->own.food < point->food) return;
    if (point->rewardID && session.player->of<KingdomMaps>().emptiedPoints.insert(point->id).second)
        team->rewards.push_back(point->rewardID);
    addFood(session, *team, -point->food);
    tellTeam(session, *team, teamPosition, team->seen.pos = request.pos);
});

const Answer<NFMsg::KingdomExpeditionUseItemReq> useSupply([](Session& session,
                                                              const NFMsg::KingdomExpeditionUseItemReq& request) {
    MapTeam* team = mapTeam(session, request.team);
    if (!team) return;
    const auto item = std::ranges::find(team->items, request.item, &NFMsg::KingdomItem::id);
    const auto hero = std::ranges::find(team->heroes, request.target, &NFMsg::KingdomFormationPos::partnerid);
    if (item == team->items.end()) return;
    NFMsg::RemoveKingdomMapItemAck ack{.team = request.team, .item = request.item};
    if (item->config == game::MapItem::food) {
        addFood(session, *team, foodOfAMeal);
    } else if (hero != team->heroes.end()) {
        const int gain = std::min(game::fullMapHp / 2, game::fullMapHp - hero->hp);
        ack.hps = {{.partner = hero->partnerid, .addhp = gain}};
        setHeroHp(session, *hero, hero->hp + gain);
        tellTeamHp(session, *team);
    }
    team->items.erase(item);
    session.send(ack);
});

// ---- fighting

std::vector<NFMsg::MsgRewardItem> itemsOfReward(int reward) {
    std::vector<NFMsg::MsgRewardItem> items;
    if (const auto* data = row<game::RewardData>(reward))
        for (const auto entry : std::views::split(std::string_view(data->itemIds), ';'))
            if (const std::vector<int> parts = numbers({entry.begin(), entry.end()}); parts.size() == 3)
                items.push_back({.config = parts[0], .num = parts[2]});
    return items;
}

void beatMob(Session& session, MapTeam& team, const MapMob& mob, NFMsg::KingdomCombatEndAck& result) {
    const auto& kind = *row<game::KingdomGenMobData>(mob.seen.configid);
    for (const int reward : numbers(kind.reward)) {
        team.rewards.push_back(reward);
        std::ranges::copy(itemsOfReward(reward), std::back_inserter(result.reward));
    }
    addToKingdom(session, AttributeName::kingdom_glory, result.kingdom_glory = 10 * kind.quality);
    addToKingdom(session, AttributeName::kingdom_money, result.kingdom_money = 100 * kind.quality);
    session.send(NFMsg::RemoveKingdomMapMobAck{.id = mob.seen.id});
    int& progress = session.player->of<KingdomMaps>().maps[mob.seen.mapID].bossExp;
    progress = kind.isBoss ? 0 : progress + 20 * kind.quality;
    session.send(
        NFMsg::KingdomMapAttrAck{.map_id = mob.seen.mapID, .attr = int(AttributeName::exp), .value = progress});
}

void endMapFight(Session& session, const NFMsg::KingdomExpeditionCombatReq& request, const Outcome& outcome) {
    MapTeam* team = mapTeam(session, request.team);
    MapMob* mob = team ? livingMob(session, *team, request.mob) : nullptr;
    if (!mob) return session.send(NFMsg::KingdomCombatEndAck{.win = 2});
    std::map<std::int64_t, int> left = outcome.hpShares(0);
    for (NFMsg::KingdomFormationPos& hero : team->heroes) setHeroHp(session, hero, left[hero.partnerid]);
    tellTeamHp(session, *team);
    addFood(session, *team, -row<game::KingdomGenMobData>(mob->seen.configid)->costFood);
    tellTeam(session, *team, teamInCombat, 0);

    int sum = 0;
    for (const auto& [id, share] : left = outcome.hpShares(1)) sum += share;
    mob->hp = outcome.won ? 0 : std::max(sum / std::max(int(left.size()), 1), 1);
    NFMsg::KingdomCombatEndAck result{.win = outcome.won, .isBoss = mob->seen.configid};
    if (outcome.won) beatMob(session, *team, *mob, result);
    session.send(result);
}

const Answer<NFMsg::KingdomExpeditionCombatReq> challengeMob([](Session& session,
                                                                const NFMsg::KingdomExpeditionCombatReq& request) {
    const MapTeam* team = mapTeam(session, request.team);
    const MapMob* mob = team ? livingMob(session, *team, request.mob) : nullptr;
    const auto* kind = mob ? row<game::KingdomGenMobData>(mob->seen.configid) : nullptr;
    if (!kind || team->own.food < kind->costFood) return;
    std::vector<NFMsg::MsgFormationPos> standing;
    for (const NFMsg::KingdomFormationPos& hero : team->heroes)
        if (hero.hp > 0) standing.push_back({.pos = hero.pos, .partnerid = hero.partnerid, .hprate = hero.hp});
    Side mobs = mobSide(kind->combatID);
    for (Fighter& one : mobs.fighters) one.hpShare = mob->hp;
    fight(session,
          {.combat = kind->combatID,
           .first = playerSide(*session.player, standing),
           .second = mobs,
           .skip = request.skip != 0},
          [request](Session& session, const Outcome& outcome) { endMapFight(session, request, outcome); });
});

}  // namespace
}  // namespace sample
