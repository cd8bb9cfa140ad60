// Achievements and their board.
#include <bit>

#include "sample/server/items/runes.h"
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
    player.of<Achievements>().all = {
        {3, {3, 21}}, {4, {4, 10, true, 1717500000}}, {5, {5, 10}}, {7, {7, 5, true, 1717933000}}};
});

void reach(Session& session, int id, int progress) {
    NFMsg::AchieveData& one = session.player->of<Achievements>().all[id];
    progress = std::min(progress, row<game::AchievementData>(id)->useCount);
    if (one.isreceive || progress <= one.progress) return;
    one = {id, progress, false, session.clock().now()};
    session.send(NFMsg::AchieveUnlockStateAck{.data = one});
}

int achievementOf(Deed deed) {
    switch (deed) {
        case Deed::WinWithoutLoss: return 3;
        case Deed::WinInArena: return 8;
        case Deed::FinishNormalRun: return 9;
        case Deed::FinishHardRun: return 10;
        case Deed::WorkOnGear: return 12;
        case Deed::SendStamina: return 14;
        case Deed::SummonDragons: return 15;
        default: return 0;
    }
}

bool fightsInCampaign(PlayerState& state, int ability) {
    for (const NFMsg::MsgFormation& formation : state.formations)
        for (const NFMsg::MsgPartner& hero : state.partners)
            if (formation.idx == state.user.ad_formation &&
                std::ranges::count(formation.pos, hero.id, &NFMsg::MsgFormationPos::partnerid) &&
                std::ranges::count(hero.ability, ability, &NFMsg::MsgAbility::configID))
                return true;
    return false;
}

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

// By the ids of the rows.
void countFeats(Session& session, Deed deed, int times) {
    PlayerState& state = session.player->of<PlayerState>();
    const auto target = [](int id) -> const game::AchievementData& { return *row<game::AchievementData>(id); };
    if (const int id = achievementOf(deed))
        reach(session, id, session.player->of<Achievements>().all[id].progress + times);
    if (deed == Deed::WinLevel && fightsInCampaign(state, target(16).abilityId)) reach(session, 16, 1);

    reach(session, 1, state.user.ad_level >= 10120);
    reach(session, 2, state.user.ad_level >= 10320);
    for (const int heroes : {4, 5}) reach(session, heroes, int(state.partners.size()));
    for (const NFMsg::MsgPartner& hero : state.partners)
        if (hero.configID == target(6).partnerId) reach(session, 6, hero.star >= 5);
    reach(session, 7, state.attribute(game::AttributeName::arena_wincount));
    std::map<std::int64_t, int> runes;  // by hero
    for (const NFMsg::MsgRune& rune : session.player->of<Runes>().all)
        if (rune.partner && rune.config == 5000 + target(11).rune) reach(session, 11, ++runes[rune.partner] == 6);
    reach(session, 13, std::popcount(unsigned(state.end.npc_reward)));
}

}  // namespace sample
