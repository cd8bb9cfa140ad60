#include <bit>

#include "battle/engine/combat.h"
#include "sample/server/battle/battles.h"
#include "sample/server/social/cards.h"
#include "sample/server/solo_dungeons/solo_dungeons.h"
#include "sample/server/stock.h"
#include "sample/server/veteran.h"
#include "schema/ranks.wire.h"
#include "schema/tables/battle_rows.wire.h"
#include "schema/tables/hero_rows.wire.h"
#include "schema/tables/solo_dungeon_rows.wire.h"

namespace sample {

int OriginTree::starsOf(int level) const {
    int count = 0;
    for (const auto& [stage, bits] : stars)
        if (level == 0 || stage / 100 == level) count += std::popcount(unsigned(bits));
    return count;
}

namespace {

const Veteran treeClimber([](Player& player, const Clock&) {
    player.of<OriginTree>().stars = {{101, 0b111}, {102, 0b101}};
});

const Answer<NFMsg::QueryTreeReq> treeState([](Session& session, const NFMsg::QueryTreeReq&) {
    OriginTree& own = session.player->of<OriginTree>();
    NFMsg::QueryTreeAck ack{.formation_index =
                                std::max(1, Stock(session).get(game::AttributeName::origin_formation_index))};
    for (const auto& [stage, bits] : own.stars) {
        const int level = stage / 100;
        if (ack.list.empty() || ack.list.back().level != level)
            ack.list.push_back({.level = level, .reward = own.claimed[level]});
        ack.list.back().stars.push_back({stage % 100, bits});
    }
    session.send(ack);
    session.send(NFMsg::QueryTreeEndAck{});
});

bool belongsTo(const Fighter& fighter, int lineup) {
    const game::ModelData& model = *row<game::ModelData>(row<game::PartnerData>(fighter.hero.configID)->modelID);
    return model.career == lineup || std::ranges::count(numbers(model.race), lineup) > 0;
}

int starsOfWin(const game::TreeRankData& stage, const Side& team, const Outcome& outcome) {
    const auto ofLineup =
        std::ranges::count_if(team.fighters, [&](const Fighter& one) { return belongsTo(one, stage.starTwoType); });
    const auto measure = stage.starThreeType == 1   ? outcome.fallen(0)
                         : stage.starThreeType == 2 ? outcome.combat->combatRound
                                                    : std::ssize(team.fighters);
    return 1 | (ofLineup >= stage.starTwoValue) << 1 | (measure <= stage.starThreeValue) << 2;
}

const Answer<NFMsg::TreeCombatReq> fightTreeStage([](Session& session, const NFMsg::TreeCombatReq& request) {
    const auto* stage = row<game::TreeRankData>(request.configid);
    if (!stage) return;
    const Side team = playerSide(*session.player, request.pos);
    fight(session, {.combat = stage->combatID, .first = team, .second = mobSide(stage->combatID)},
          [stage, team](Session& session, const Outcome& outcome) {
              int& best = session.player->of<OriginTree>().stars[stage->id];
              const int stars = outcome.won ? starsOfWin(*stage, team, outcome) : 0;
              const bool first = outcome.won && best == 0;
              if (first) Stock(session).giveReward(stage->reward);
              best |= stars;
              session.send(NFMsg::TreeCombatEndAck{stage->id / 100, stage->id % 100, stars, first});
          });
});

const Answer<NFMsg::TreeRewardReq> openTreeChest([](Session& session, const NFMsg::TreeRewardReq& request) {
    OriginTree& own = session.player->of<OriginTree>();
    const auto* level = row<game::TreeData>(request.level);
    const Amounts chests = level ? amounts(level->starReward) : Amounts();
    if (request.reward_index < 1 || request.reward_index > std::ssize(chests)) return;
    const auto [needed, reward] = *std::next(chests.begin(), request.reward_index - 1);
    int& claimed = own.claimed[level->id];
    if (own.starsOf(level->id) < needed || claimed >> request.reward_index & 1) return;
    claimed |= 1 << request.reward_index;
    Stock(session).giveReward(reward);
    session.send(NFMsg::TreeRewardAck{level->id, claimed, reward});
});

const Answer<NFMsg::TreeRankQueryReq> treeBoard([](Session& session, const NFMsg::TreeRankQueryReq&) {
    NFMsg::TreeRankQueryAck ack;
    for (const Ranked& one : board(session, session.player->of<OriginTree>().starsOf(0), 84)) {
        if (one.score == 0) continue;
        ack.ranks.push_back(
            {.id = one.id, .head = one.head, .name = one.name, .score = one.score, .upvote = upvotes(session, one.id)});
        if (!findRival(one.id)) ack.myrank = one.place;
    }
    session.send(ack);
});

}  // namespace
}  // namespace sample
