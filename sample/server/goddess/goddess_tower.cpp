// The goddess tower outside its wars: floors, teams, the shop and the ranking.
#include "sample/server/goddess/goddess.h"
#include "sample/server/new_day.h"
#include "sample/server/shop.h"
#include "sample/server/social/cards.h"
#include "sample/server/stock.h"
#include "sample/server/veteran.h"
#include "schema/tables/goddess_rows.wire.h"

namespace sample {

NFMsg::MsgGoddessTeam& GoddessTower::team(int index) {
    const auto found = std::ranges::find(war.teams, index, &NFMsg::MsgGoddessTeam::configID);
    return found != war.teams.end() ? *found : war.teams.emplace_back(NFMsg::MsgGoddessTeam{.configID = index});
}

void GoddessTower::sendHeroes(Session& session) {
    NFMsg::LoadGoddessPartnerAck ack;
    for (const NFMsg::MsgPartner& hero : session.player->of<PlayerState>().partners) {
        int index = 0;
        for (const NFMsg::MsgGoddessTeam& one : war.teams)
            if (std::ranges::count(one.formation, hero.id, &NFMsg::MsgFormationPos::partnerid) > 0)
                index = one.configID;
        ack.partners.push_back({hero.id, 10000 - lost[hero.id], index, bound[index]});
    }
    session.send(ack);
}

namespace {

const Veteran goddessFloors([](Player& player, const Clock&) { player.of<GoddessTower>().best = 2; });

const NewDay newClimb([](Session& session, bool newWeek) {
    GoddessTower& own = session.player->of<GoddessTower>();
    if (newWeek && own.war.warid == 0) own.cleared = 0;
});

const Loading goddessTeams([](Session& session) {
    GoddessTower& own = session.player->of<GoddessTower>();
    own.sendHeroes(session);
    session.send(NFMsg::LoadGoddessTeamAck{own.war.teams});
});

const Answer<NFMsg::GoddessQueryReq> goddessProgress([](Session& session, const NFMsg::GoddessQueryReq&) {
    const GoddessTower& own = session.player->of<GoddessTower>();
    session.send(NFMsg::GoddessQueryAck{own.best, own.cleared, nextWeek(session), own.war.warid, own.war.floor,
                                        Stock(session).get(game::AttributeName::goddess_point)});
});

const Answer<NFMsg::GoddessSweepReq> sweepGoddessFloors([](Session& session, const NFMsg::GoddessSweepReq&) {
    GoddessTower& own = session.player->of<GoddessTower>();
    if (own.war.warid != 0 || own.cleared >= own.best) return;
    while (own.cleared < own.best) Stock(session).giveReward(row<game::GoddessData>(++own.cleared)->rewardID);
    session.send(NFMsg::GoddessSweepAck{.floor = own.cleared});
});

const Answer<NFMsg::GoddessFormationReq> saveGoddessTeam([](Session& session,
                                                            const NFMsg::GoddessFormationReq& request) {
    GoddessTower& own = session.player->of<GoddessTower>();
    std::vector<NFMsg::GoddessFormationAck> changed{{request.teamIndex, request.formation}};
    own.team(request.teamIndex).formation.clear();
    for (NFMsg::MsgGoddessTeam& other : own.war.teams) {
        const auto leaves = [&](const NFMsg::MsgFormationPos& one) {
            return std::ranges::count(request.formation, one.partnerid, &NFMsg::MsgFormationPos::partnerid) > 0;
        };
        if (std::erase_if(other.formation, leaves) > 0) changed.push_back({other.configID, other.formation});
    }
    own.team(request.teamIndex).formation = request.formation;
    own.sendHeroes(session);
    for (const NFMsg::GoddessFormationAck& ack : changed) session.send(ack);
});

// ---- the shop and the ranking

Shop goddessShop(Session& session) {
    int byFloors = 1;
    for (const game::GoddessData& floor : rows<game::GoddessData>())
        if (floor.id <= session.player->of<GoddessTower>().best) byFloors = std::max(byFloors, floor.buyCount);
    Shop shop{"goddess", {}, nextWeek(session)};
    for (const game::GoddessShopData& one : rows<game::GoddessShopData>())
        shop.offers.push_back({one.id, one.itemid, one.itemcount > 0 ? one.itemcount : byFloors, one.price,
                               game::AttributeName::goddess_point});
    return shop;
}

const Answer<NFMsg::GoddessShopReq> listGoddessShop([](Session& session, const NFMsg::GoddessShopReq&) {
    session.send(NFMsg::GoddessShopAck{goddessShop(session).list(session)});
});

const Answer<NFMsg::GoddessShopBuyReq> buyInGoddessShop([](Session& session, const NFMsg::GoddessShopBuyReq& request) {
    if (const auto left = goddessShop(session).buy(session, request.shopPos, request.count))
        session.send(NFMsg::GoddessShopBuyAck{request.shopPos, *left});
});

const Answer<NFMsg::GoddessRankReq> goddessBoard([](Session& session, const NFMsg::GoddessRankReq&) {
    NFMsg::GoddessRankAck ack;
    for (const Ranked& one : board(session, session.player->of<GoddessTower>().cleared, 5)) {
        if (one.score == 0) continue;
        ack.ranks.push_back(
            {.id = one.id, .head = one.head, .name = one.name, .level = one.score, .upvote = upvotes(session, one.id)});
        if (!findRival(one.id)) ack.myrank = one.place;
    }
    session.send(ack);
});

}  // namespace
}  // namespace sample
