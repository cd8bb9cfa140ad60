// The kingdom war and its spoils. The fighting starts when the player has put a team on a road, at the latest after an
// hour. A road falls every minute, and each time he looks at the situation.
#include "modes/kingdom/week.h"
#include "player/city_event.h"
#include "sample/server/battle/battles.h"
#include "sample/server/city/city.h"
#include "sample/server/kingdom/kingdom.h"
#include "sample/server/rivals.h"
#include "sample/server/social/cards.h"
#include "sample/server/stock.h"
#include "schema/kingdom_war.wire.h"
#include "schema/tables/kingdom_rows.wire.h"

namespace sample {
namespace {

using game::AttributeName;

constexpr int warRoads = 3, warCombat = 37015, warCityEvent = 25;

struct War {
    bool signedUp = false;
    std::int64_t matching = 0, start = 0;
    std::vector<NFMsg::KingdomWarFormation> formations;
    std::vector<NFMsg::KingdomWarCombat> fights;  // one a road, from the start on
    int roadsDecided = 0;
    std::vector<int> wishes;

    int situation(int road) const { return road > roadsDecided ? 0 : fights[std::size_t(road - 1)].win ? 2 : 1; }
    NFMsg::KingdomWarCombat fight(int road) const {  // that is still going on
        return fights.empty() || road <= roadsDecided ? NFMsg::KingdomWarCombat() : fights[std::size_t(road - 1)];
    }
};

// On each road stand one member and one enemy.
const Rival& rivalOnRoad(int road, bool own) { return rival(own ? 10 + road : road == 2 ? 3 : 17 + road); }
NFMsg::KingdomWarTeam warTeamOf(const Rival& player, int index = 1) {
    return {player.level, player.head, player.name, index};
}
Rival playerHimself(Session& session) { return *anyPlayer(session, session.player->id); }

std::vector<NFMsg::KingdomWarFormation> formationsOn(Session& session, int road) {
    std::vector<NFMsg::KingdomWarFormation> on = session.player->of<War>().formations;
    std::erase_if(on, [road](const NFMsg::KingdomWarFormation& one) { return one.road != road; });
    return on;
}

NFMsg::KingdomWarTower towerOn(Session& session, int road, bool own) {
    if (session.player->of<War>().situation(road) == (own ? 1 : 2)) return {};
    const auto mine = own ? formationsOn(session, road) : std::vector<NFMsg::KingdomWarFormation>();
    const auto first =
        mine.empty() ? warTeamOf(rivalOnRoad(road, own)) : warTeamOf(playerHimself(session), mine.front().idx);
    return {1 + int(mine.size()), first.icon, first.team_idx, first.name};
}

void tellRoad(Session& session, int road, const NFMsg::KingdomWarCombat& fight) {
    session.send(NFMsg::KingdomWarTimeAck{road, towerOn(session, road, true), fight, towerOn(session, road, false),
                                          session.player->of<War>().situation(road)});
}

void tellWar(Session& session) {
    const War& war = session.player->of<War>();
    session.send(NFMsg::KingdomWarAck{.start_time = war.start,
                                      .up_tower = towerOn(session, 1, true),
                                      .mid_tower = towerOn(session, 2, true),
                                      .down_tower = towerOn(session, 3, true),
                                      .formation = war.formations,
                                      .kingdom_icon = session.player->of<Kingdom>().record.icon,
                                      .enemy_kingdom_name = otherKingdoms().front().name,
                                      .enemy_kingdom_icon = rival(3).head,
                                      .up_combat = war.fight(1),
                                      .mid_combat = war.fight(2),
                                      .down_combat = war.fight(3),
                                      .enemy_up_tower = towerOn(session, 1, false),
                                      .enemy_mid_tower = towerOn(session, 2, false),
                                      .enemy_down_tower = towerOn(session, 3, false),
                                      .up_situation = war.situation(1),
                                      .mid_situation = war.situation(2),
                                      .downsituation = war.situation(3)});
}

NFMsg::KingdomWarCombat fightOn(Session& session, int road) {
    const auto mine = formationsOn(session, road);
    const bool himself = !mine.empty() && !mine.front().pos.empty();
    const Rival &member = rivalOnRoad(road, true), &enemy = rivalOnRoad(road, false);
    const Outcome outcome =
        playOut(session.server, *session.player,
                {.combat = warCombat,
                 .first = himself ? playerSide(*session.player, mine.front().pos) : rivalSide(member),
                 .second = rivalSide(enemy)});
    return {.own_player = himself ? warTeamOf(playerHimself(session), mine.front().idx) : warTeamOf(member),
            .enemy_player = warTeamOf(enemy),
            .video = outcome.replay,
            .combat_id = outcome.id,
            .win = outcome.won};
}

NFMsg::KingdomWarSituation scoreOf(Session& session, const std::string& name) {
    const War& war = session.player->of<War>();
    int wins = 0;
    for (int road = 1; road <= war.roadsDecided; ++road) {
        const NFMsg::KingdomWarCombat& fight = war.fights[std::size_t(road - 1)];
        wins += (fight.win ? fight.own_player : fight.enemy_player)->name == name;
    }
    return {name, 5 * wins, 3 * wins};
}

NFMsg::KingdomWarReport reportOf(Session& session, bool own) {
    const War& war = session.player->of<War>();
    const auto teams = [&](int road) { return 1 + (own ? int(formationsOn(session, road).size()) : 0); };
    const int wins = int(std::ranges::count(war.fights, int(own), &NFMsg::KingdomWarCombat::win));
    return {own ? session.player->of<Kingdom>().record.name : otherKingdoms().front().name,
            wins,
            warRoads + own,
            teams(1) + teams(2) + teams(3),
            5 * wins,
            3 * wins,
            teams(1),
            teams(2),
            teams(3)};
}

void decideNextRoad(Session& session) {
    War& war = session.player->of<War>();
    const int road = ++war.roadsDecided;
    session.send(NFMsg::KingdomWarCombatResultAck{road, war.situation(road)});
    tellRoad(session, road, war.fights[std::size_t(road - 1)]);  // with a fight, or the result isn't played
    session.later(1, [road](Session& session) { tellRoad(session, road, {}); });
    if (road < warRoads) return;
    Stock(session).add(AttributeName::kingdom_prestige, 150);
    session.send(NFMsg::KingdomWarReportAck{reportOf(session, true), reportOf(session, false)});
}

void startFighting(Session& session) {
    War& war = session.player->of<War>();
    if (!war.fights.empty()) return;
    war.fights = {fightOn(session, 1), fightOn(session, 2), fightOn(session, 3)};
    war.start = session.clock().now() + 2;
    tellWar(session);
    for (int road = 1; road <= warRoads; ++road)
        session.later(Clock::minute * road, [road](Session& session) {
            if (session.player->of<War>().roadsDecided < road) decideNextRoad(session);
        });
}

// ---- signing up and arranging

const Loading warEvent(-1, [](Session& session) {
    auto& events = session.player->of<CityEvents>().list;
    std::erase_if(events, [](const NFMsg::CityEvent& event) { return event.type == warCityEvent; });
    if (isMember(*session.player))
        events.push_back({.type = warCityEvent, .finishTime = int(session.clock().now() + Clock::day)});
});

const Answer<NFMsg::KingdomWarReq> warState([](Session& session, const NFMsg::KingdomWarReq&) {
    War& war = session.player->of<War>();
    if (war.signedUp && session.clock().now() < war.matching)
        return session.send(NFMsg::KingdomWarSignAck{.sign = true, .match_time = war.matching});
    if (war.signedUp && !war.start) {
        war.start = session.clock().now() + Clock::hour;
        session.later(Clock::hour, startFighting);
    }
    if (war.signedUp) return tellWar(session);
    session.send(NFMsg::KingdomWarSignAck{.match_time = session.clock().now() + Clock::day});
});

const Answer<NFMsg::KingdomWarSignReq> signUpForWar([](Session& session, const NFMsg::KingdomWarSignReq&) {
    War& war = session.player->of<War>();
    if (war.signedUp || !payKingdomMoney(session, rows<game::KingdomParamData>().front().kingdomWarTicket)) return;
    war.signedUp = true;
    war.matching = session.clock().now() + 3;
    session.send(NFMsg::KingdomWarSignAck{.sign = true, .match_time = war.matching});
});

const Answer<NFMsg::KingdomWarFormationReq> saveWarTeams([](Session& session,
                                                            const NFMsg::KingdomWarFormationReq& request) {
    session.send(NFMsg::KingdomWarFormationAck{.formation = session.player->of<War>().formations = request.formation});
});

const Answer<NFMsg::KingdomWarRoadReq> putOnRoad([](Session& session, const NFMsg::KingdomWarRoadReq& request) {
    War& war = session.player->of<War>();
    for (NFMsg::KingdomWarFormation& one : war.formations)
        if (one.idx == request.idx) one.road = request.road;
    session.send(NFMsg::KingdomWarRoadAck{request.idx, request.road, towerOn(session, 1, true),
                                          towerOn(session, 2, true), towerOn(session, 3, true)});
    startFighting(session);
});

const Answer<NFMsg::QueryKingdomWarRoadReq> whoIsOnRoad([](Session& session,
                                                           const NFMsg::QueryKingdomWarRoadReq& request) {
    if (request.road < 1 || request.road > warRoads) return;
    const Rival& other = rivalOnRoad(request.road, request.own);
    NFMsg::QueryWarRoadFormationAck ack{
        request.road, {{other.level, other.head, other.name, int(other.team.size()), 1}}, request.own};
    if (const auto mine = formationsOn(session, request.road); request.own && !mine.empty()) {
        const Rival player = playerHimself(session);
        ack.players.push_back({player.level, player.head, player.name, 0, int(mine.size())});
        for (const NFMsg::KingdomWarFormation& one : mine) ack.players.back().partner_count += int(one.pos.size());
    }
    session.send(ack);
});

// ---- the fighting

const Answer<NFMsg::KingdomWarSituationReq> warSituation([](Session& session, const NFMsg::KingdomWarSituationReq&) {
    NFMsg::KingdomWarSituationAck ack{.myrank = scoreOf(session, playerHimself(session).name)};
    for (int road = 1; road <= warRoads; ++road) ack.ranks.push_back(scoreOf(session, rivalOnRoad(road, true).name));
    ack.ranks.push_back(*ack.myrank);
    session.send(ack);

    const War& war = session.player->of<War>();
    if (war.roadsDecided < std::ssize(war.fights)) decideNextRoad(session);
});

const Answer<NFMsg::KingdomWarVideoReq> warRecords([](Session& session, const NFMsg::KingdomWarVideoReq& request) {
    NFMsg::KingdomWarVideoAck ack{request.own, session.player->of<War>().fights};
    if (!request.own)
        for (NFMsg::KingdomWarCombat& fight : ack.combats) {
            std::swap(fight.own_player, fight.enemy_player);
            fight.win = !fight.win;
        }
    session.send(ack);
});

// ---- rewards and ranking

const Answer<NFMsg::KingdomWarDataReq> ownWarScore([](Session& session, const NFMsg::KingdomWarDataReq&) {
    const NFMsg::KingdomWarSituation score = scoreOf(session, playerHimself(session).name);
    session.send(NFMsg::KingdomWarDataAck{score.kill_count, score.survival_count, 0,
                                          Stock(session).get(AttributeName::kingdom_prestige)});
});

const Answer<NFMsg::LoadKingdomWarPlayerRankReq> warRanking([](Session& session,
                                                               const NFMsg::LoadKingdomWarPlayerRankReq&) {
    NFMsg::LoadKingdomWarPlayerRankAck ack;
    const auto list = [&](const Rival& player, bool own) {
        const NFMsg::KingdomWarSituation score = scoreOf(session, player.name);
        ack.players.push_back({player.id, player.head, player.name, score.kill_count, score.survival_count, own,
                               upvotes(session, player.id)});
    };
    list(playerHimself(session), true);
    for (int road = 1; road <= warRoads; ++road)
        for (const bool own : {true, false}) list(rivalOnRoad(road, own), own);
    session.send(ack);
});

const Answer<NFMsg::QueryKingdomWarPlayerRankReq> fightersTeams([](Session& session,
                                                                   const NFMsg::QueryKingdomWarPlayerRankReq& request) {
    if (const auto player = anyPlayer(session, request.player_id))
        session.send(NFMsg::QueryKingdomWarPlayerRankAck{
            .player_id = player->id, .name = player->name, .formation1 = player->team});
});

// ---- spoils

constexpr int pointsOfAWish = 70;

const Answer<NFMsg::LoadKingdomItemReq> spoilsPool([](Session& session, const NFMsg::LoadKingdomItemReq&) {
    const std::vector<int>& wishes = session.player->of<War>().wishes;
    NFMsg::LoadKingdomItemAck ack{.appeal_count = int(wishes.size()),
                                  .appeal_item = wishes,
                                  .refresh_time = game::NextMonday(session.clock().now()),
                                  .want = 1};
    for (const auto& [item, count] : Amounts{{2011, 10}, {2013, 20}, {3003, 12}, {3004, 6}, {3005, 2}, {3009, 0}})
        ack.items.push_back({.config = item, .num = count});
    session.send(ack);
});

const Answer<NFMsg::QueryKingdomWantItemReq> whoWantsIt([](Session& session,
                                                           const NFMsg::QueryKingdomWantItemReq& request) {
    NFMsg::QueryKingdomWantItemAck ack{.config = request.config,
                                       .players = {{42, rival(12).name}, {88, rival(11).name}}};
    for (const int item : session.player->of<War>().wishes)
        if (item == request.config) ack.players.push_back({pointsOfAWish, playerHimself(session).name});
    session.send(ack);
});

const Answer<NFMsg::KingdomWantItemReq> wishForIt([](Session& session, const NFMsg::KingdomWantItemReq& request) {
    std::vector<int>& wishes = session.player->of<War>().wishes;
    wishes.push_back(request.config);
    session.player->of<Kingdom>().record.appeal_count = int(wishes.size());
    session.send(NFMsg::KingdomWantItemAck{request.config, pointsOfAWish, int(wishes.size()), 1});
});

}  // namespace
}  // namespace sample
