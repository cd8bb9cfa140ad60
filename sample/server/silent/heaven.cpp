// The heaven maps: their points, the heroes who explore them, and the rewards for progress.
#include "engine/base/log.h"
#include "sample/server/battle/battles.h"
#include "sample/server/design_rows.h"
#include "sample/server/hero/heroes.h"
#include "schema/silent_tower.wire.h"
#include "schema/tables/silent_rows.wire.h"

namespace sample {
namespace {

using Point = game::HeavenGridData;

enum PointKind { startPoint = 1, itemPoint = 2, eventPoint = 3, fightPoint = 4 };
constexpr std::int64_t pointDone = -1;

struct HeavenMaps {
    std::map<int, std::int64_t> states;  // by point: 0, done, or when its exploration ends
    std::map<int, int> claimed;          // by map: a bit for each reward
};

HeavenMaps& heavenOf(Session& session) { return session.player->of<HeavenMaps>(); }

NFMsg::MsgEndlessJourney progressOn(Session& session, int map) {
    constexpr int bossFight = 3;
    NFMsg::MsgEndlessJourney record{.config = map, .reward = heavenOf(session).claimed[map]};
    int all = 0, done = 0;
    for (const Point& point : rows<Point>()) {
        if (point.id / 100 != map) continue;
        const std::int64_t state = heavenOf(session).states[point.id];
        ++all;
        if (state > 0) record.explores += engine::join(record.explores.empty() ? "" : ";", point.id, ",", state);
        if (state != pointDone) continue;
        ++done;
        record.item_count += point.type == itemPoint;
        record.event_count += point.type == eventPoint;
        record.boss_count += point.combatType == bossFight;
    }
    record.process = done * 100 / std::max(all, 1);
    return record;
}

void sendHeroTo(Session& session, NFMsg::MsgPartner& hero, int point) {
    Heroes(session).tell(hero, game::AttributeName::endless_journey_pos, hero.endless_journey_pos = point);
}

void finishHeavenPoint(Session& session, const Point& point) {
    heavenOf(session).states[point.id] = pointDone;
    Stock stock(session);
    if (point.reward) stock.giveReward(point.reward);
    for (NFMsg::MsgPartner& hero : stock.state.partners)
        if (hero.endless_journey_pos == point.id) sendHeroTo(session, hero, 0);
}

void sendPoint(Session& session, const Point& point) {
    session.send(
        NFMsg::EndlessJourneyMoveAck{NFMsg::MsgEndlessJourneyGird{point.id, heavenOf(session).states[point.id]}});
}

void fightForPoint(Session& session, const Point& point, const std::vector<NFMsg::MsgFormationPos>& places) {
    Fight what{.combat = point.combat, .first = playerSide(*session.player, places), .second = mobSide(point.combat)};
    fight(session, std::move(what), [&point](Session& ended, const Outcome& outcome) {
        if (outcome.won) finishHeavenPoint(ended, point);
        sendPoint(ended, point);
    });
}

const Answer<NFMsg::EndlessJourneyQueryReq> queryHeaven([](Session& session, const auto&) {
    NFMsg::EndlessJourneyQueryAck answer{.formation_index =
                                             Stock(session).get(game::AttributeName::endless_journey_formation)};
    for (const auto& map : rows<game::HeavenData>()) {
        answer.data.push_back(progressOn(session, map.id));
        if (answer.data.back().boss_count == 0) break;  // each map has one, who guards the next
    }
    session.send(answer);
});

const Answer<NFMsg::EndlessJourneyEnterReq> enterHeaven([](Session& session, const auto& request) {
    NFMsg::EndlessJourneyEnterAck answer;
    for (const Point& point : rows<Point>())
        if (point.id / 100 == request.config) answer.grid.push_back({point.id, heavenOf(session).states[point.id]});
    session.send(answer);
});

const Answer<NFMsg::EndlessJourneyMoveReq> moveInHeaven([](Session& session, const auto& request) {
    const Point* point = row<Point>(request.config);
    if (!point) return;
    std::int64_t& state = heavenOf(session).states[point->id];
    if (state == pointDone) return;
    if (point->type == fightPoint) return fightForPoint(session, *point, request.pos);
    if (point->type == startPoint || (state > 0 && (request.flag == 1 || state <= session.clock().now()))) {
        finishHeavenPoint(session, *point);
    } else if (state == 0 && std::ssize(request.pos) == point->sendCount) {
        state = session.clock().now() + point->sendTime;
        for (const NFMsg::MsgFormationPos& place : request.pos)
            if (NFMsg::MsgPartner* hero = Heroes(session).find(place.partnerid)) sendHeroTo(session, *hero, point->id);
    }
    sendPoint(session, *point);
});

const Answer<NFMsg::EndlessJourneyAwardAllExploresReq> collectExplorations([](Session& session, const auto& request) {
    NFMsg::EndlessJourneyAwardAllExploresAck answer;
    for (const Point& point : rows<Point>()) {
        const std::int64_t end = heavenOf(session).states[point.id];
        if (point.id / 100 != request.mapID || end <= 0 || end > session.clock().now()) continue;
        finishHeavenPoint(session, point);
        answer.configs.push_back(point.id);
    }
    session.send(answer);
});

const Answer<NFMsg::EndlessJourneyRewardReq> claimProgress([](Session& session, const auto& request) {
    const auto* reward = row<game::HeavenRewardData>(request.config);
    if (!reward || progressOn(session, reward->id / 100).process < reward->progress) return;
    int& claimed = heavenOf(session).claimed[reward->id / 100];
    const int bit = 1 << reward->id % 100;
    if (claimed & bit) return;
    Stock(session).giveReward(reward->reward);
    session.send(NFMsg::EndlessJourneyRewardAck{reward->id, claimed |= bit});
});

}  // namespace
}  // namespace sample
