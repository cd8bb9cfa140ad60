// The roaming map. The server believes the outcome of a fight that the client reports.
#include "sample/server/campaign/roaming.h"

#include "sample/server/battle/sides.h"
#include "sample/server/campaign/spoils.h"
#include "sample/server/stock.h"
#include "schema/campaign.wire.h"
#include "schema/tables/campaign_rows.wire.h"
#include "schema/tables/client_rows.wire.h"

namespace sample {

namespace {

// Kinds of points that actOnPoint treats apart. A point of another kind simply gives its reward
// and is finished.
constexpr int fightPoint = 3, handInPoint = 5, exitPoint = 9;
constexpr int roamingSeed = 1;  // the tutorial knows the first hand of cards

NFMsg::MsgRoamMapEvent eventOf(const Roaming& roaming, int point) {
    // The event's id is made from the point's, so that it is the same at each sign-in: point 12 is
    // event 7000012.
    return {.eventId = 7000000 + point, .eventConfig = point, .isFinish = roaming.finished.contains(point)};
}

const Loading roamingMap([](Session& session) {
    const auto& roaming = session.player->of<Roaming>();
    NFMsg::LoadRoamMapAck all{.map_config = 1, .pos_x = roaming.reached};
    for (const game::MapData& point : rows<game::MapData>()) all.events.push_back(eventOf(roaming, point.id));
    session.send(all);
});

const Answer<NFMsg::RoamMapReq> actOnPoint([](Session& session, const NFMsg::RoamMapReq& request) {
    auto& roaming = session.player->of<Roaming>();
    const auto* point = row<game::MapData>(request.config);
    // A finished point does not answer, so its reward comes once.
    if (!point || roaming.finished.contains(point->id)) return;
    // Kept even if the fight is lost or the item is missing: it tells where he stands, not what he
    // has finished.
    roaming.reached = request.pos_x;
    if (point->eventType == fightPoint) {
        // The point stays unfinished and pays nothing yet; pointResult does both after a won
        // fight. A new fight replaces one still awaited.
        roaming.fighting = point->id;
        NFMsg::MsgCombat combat = clientCombat(*session.player, point->combat);
        combat.randomSeed = roamingSeed;
        return session.send(NFMsg::RoamMapCombatAck{point->id, combat});
    }
    Stock stock(session);
    // Without the item the point stays open, and he can come back with it.
    if (point->eventType == handInPoint && !stock.pay({{point->needItem, 1}})) return;
    // The exit gives the reward from the game's parameters in place of its own.
    stock.giveReward(point->eventType == exitPoint ? rows<game::GameParamData>().at(0).newbeeReward : point->rewardId);
    roaming.finished.insert(point->id);
    session.send(NFMsg::RoamMapAck{eventOf(roaming, point->id)});
});

const Answer<NFMsg::RoamMapResultReq> pointResult([](Session& session, const NFMsg::RoamMapResultReq& report) {
    auto& roaming = session.player->of<Roaming>();
    // With no fight open, a report is taken for a repeat and gets the last answer word for word,
    // without a reward.
    if (roaming.fighting == 0 && !roaming.lastResult.empty()) return session.sendText(roaming.lastResult);
    if (roaming.fighting == 0 || roaming.fighting != report.config) return;
    // Cleared before the reward is given, so a repeat goes to the branch above. A lost point is
    // not marked finished and can be fought again.
    roaming.fighting = 0;
    NFMsg::RoamMapCombatEndAck result{.win = report.win, .pos_x = roaming.reached};
    if (report.win) {
        // The row is there: report.config equals the point that actOnPoint found in the table.
        const Spoils spoils = giveSpoils(session, {row<game::MapData>(report.config)->rewardId});
        result.reward = spoils.items;
        result.gold = spoils.gold;
        result.exp = spoils.heroExp;
        roaming.finished.insert(report.config);
        session.send(NFMsg::RoamMapAck{eventOf(roaming, report.config)});
    }
    session.sendText(roaming.lastResult = wire::Serialize(result));
});

}  // namespace

}  // namespace sample
