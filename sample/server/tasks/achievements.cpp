// Achievements and their board.
#include "sample/server/rivals.h"
#include "sample/server/stock.h"
#include "sample/server/tasks/tasks.h"
#include "sample/server/veteran.h"
#include "schema/ranks.wire.h"
#include "schema/tables/task_rows.wire.h"
#include "schema/tasks.wire.h"

namespace sample {

namespace {

struct Achievements {
    std::map<int, NFMsg::AchieveData> all;
};

const Veteran featsSoFar([](Player& player, const Clock&) {
    player.of<Achievements>().all = {{3, {3, 21}}, {4, {4, 10, true, 1717500000}}, {7, {7, 5, true, 1717933000}}};
});

const Answer<NFMsg::AllAchieveUnlockStateReq> queryAchievements([](Session& session,
                                                                   const NFMsg::AllAchieveUnlockStateReq&) {
    NFMsg::AllAchieveUnlockStateAck ack;
    for (const auto& [id, one] : session.player->of<Achievements>().all) ack.datas.push_back(one);
    session.send(ack);
});

const Answer<NFMsg::AchieveUnlockStateReq> claimAchievement([](Session& session,
                                                               const NFMsg::AchieveUnlockStateReq& request) {
    auto& all = session.player->of<Achievements>().all;
    const auto one = all.find(request.configID);
    const auto* data = row<game::AchievementData>(request.configID);
    if (one == all.end() || one->second.isreceive || one->second.progress < data->useCount) return;
    one->second.isreceive = true;
    Stock(session).giveReward(data->rewardID);
    session.send(NFMsg::AchieveUnlockStateAck{.data = one->second});
});

const Answer<NFMsg::AchieveRankQueryReq> achievementBoard([](Session& session,
                                                             const NFMsg::AchieveRankQueryReq& request) {
    int points = 0;
    for (const auto& [id, one] : session.player->of<Achievements>().all)
        if (one.isreceive) points += row<game::AchievementData>(id)->achPoint;
    NFMsg::AchieveRankQueryAck ack{.cross = request.cross};
    for (const Ranked& one : board(session, points, request.cross ? 260 : 180)) {
        ack.ranks.push_back({one.id, one.head, one.name, one.score});
        if (one.id == session.player->id) ack.myrank = one.place;
    }
    session.send(ack);
});

}  // namespace

void finishAchievement(Session& session, int id) {
    NFMsg::AchieveData& one = session.player->of<Achievements>().all[id];
    const int target = row<game::AchievementData>(id)->useCount;
    if (one.progress >= target) return;
    one = {id, target, false, session.clock().now()};
    session.send(NFMsg::AchieveUnlockStateAck{.data = one});
}

}  // namespace sample
