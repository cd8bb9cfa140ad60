// The endless run: its start and items, its score with the two tracks, and the careers' progress.
#include "player/team_manager.h"
#include "sample/server/hero/heroes.h"
#include "sample/server/mercenary/run.h"
#include "sample/server/stock.h"
#include "sample/server/veteran.h"
#include "schema/tables/hero_rows.wire.h"
#include "schema/tables/pair_run_rows.wire.h"

namespace sample {

namespace {

using game::AttributeName;

constexpr int endlessRow = 10, victoryItem = 1541, coinItem = 1542, hpItem = 1543, equipmentItem = 1544;

struct EndlessProgress {
    std::map<int, NFMsg::MsgEndlessProgress> byCareer;
};

const Veteran endlessGoods([](Player& player, const Clock&) {
    auto& state = player.of<PlayerState>();
    for (int item = victoryItem; item <= equipmentItem; ++item) state.own(item, 3);
    state.attribute(AttributeName::mercenary_endless_level) = 3;  // its first round can be skipped
    player.of<EndlessProgress>().byCareer[1] = {.career = 1, .level = 5};
});

const Loading endlessOpening([](Session& session) {
    session.send(NFMsg::EndlessTimeAck{.endless_time = session.clock().now() - Clock::day});
});

const Answer<NFMsg::QueryMercemaryReq> lobbyQuery([](Session& session, const auto&) {
    const Stock stock(session);
    NFMsg::QueryMercemaryAck ack = namedRun(*session.player);
    ack.endless_refresh_time = session.clock().today() + 3 * Clock::day;
    ack.endless_partner_idx = 1;
    ack.endless_flag = stock.get(AttributeName::endless_flag);
    ack.endless_money_flag = stock.get(AttributeName::endless_money_flag);
    ack.endless_score = stock.get(AttributeName::endless_score);
    ack.endless_max_score = stock.get(AttributeName::endless_max_score);
    for (const auto& [career, progress] : session.player->of<EndlessProgress>().byCareer)
        ack.endless_progress.push_back(progress);
    session.send(ack);
});

// ---- the run

const Answer<NFMsg::MercenaryEndlessReq> startEndless([](Session& session, const NFMsg::MercenaryEndlessReq& request) {
    Run run(session);
    RunStart start{.difficulty = endlessRow, .endless = true, .strengths = request.property};
    for (const NFMsg::MsgRewardItem& item : request.items)
        if (!run.underWay() && item.config >= victoryItem && item.config <= equipmentItem && item.num > 0 &&
            Stock(session).pay({{item.config, item.num}}))
            start.items.push_back(item);
    run.start(start);
});

const Answer<NFMsg::EndlessUseItemReq> useEndlessItem([](Session& session, const NFMsg::EndlessUseItemReq& request) {
    Run run(session);
    if (!run.underWay() || request.configID < victoryItem || request.configID > equipmentItem ||
        run.itemCount(request.configID) < 1)
        return;
    run.giveItem(request.configID, -1);
    switch (request.configID) {
        case victoryItem: return run.endRound(true);
        case coinItem: return run.giveCoin(20);
        case hpItem: return run.giveHp(20);
        case equipmentItem: run.giveEquip();
    }
});

// Every won round scores by the enemies' strengths; a won run also advances the careers of its heroes.
const RunEnding scoreEndlessRun([](Run& run, NFMsg::MercenaryCombatEndAck& end) {
    if (!run.told.isEndless) return;
    for (int digits = run.told.star_property; digits > 0; digits /= 10)
        if (const auto* strength = row<game::MercenaryInfinityScoreData>(digits % 10))
            end.curProcess += strength->winScore * end.winRound;
    end.teamPoint = end.curProcess;
    Stock stock(run.session);
    stock.add(AttributeName::endless_score, end.curProcess);
    stock.set(AttributeName::endless_max_score, std::max(stock.get(AttributeName::endless_max_score), end.curProcess));
    if (!end.win) return;
    std::set<int> careers;
    for (const NFMsg::MsgPartner& hero : run.told.partners) careers.insert(careerOf(hero.configID));
    for (const int career : careers) {
        auto& progress = run.session.player->of<EndlessProgress>().byCareer[career];
        progress.career = career;
        ++progress.level;
    }
});

// ---- rewards

const Answer<NFMsg::EndlessRewardReq> scoreReward([](Session& session, const NFMsg::EndlessRewardReq& request) {
    Stock stock(session);
    const auto* step = row<game::MercenaryInfinityRewardData>(request.configID);
    const AttributeName taken = request.paid ? AttributeName::endless_money_flag : AttributeName::endless_flag;
    if (!step || stock.get(AttributeName::endless_score) < step->needValue || stock.get(taken) >> step->id & 1) return;
    if (request.paid && !(stock.get(AttributeName::flag) & int(game::TeamFlag::buyMercenaryCard))) return;
    stock.add(taken, 1 << step->id);
    session.send(NFMsg::EndlessRewardAck{.items = stock.giveReward(request.paid ? step->paidReward : step->reward)});
});

const Answer<NFMsg::EndlessProgressRewardReq> progressReward([](Session& session, const auto& request) {
    auto& careers = session.player->of<EndlessProgress>().byCareer;
    if (!careers.contains(request.career)) return;
    NFMsg::MsgEndlessProgress& progress = careers[request.career];
    for (const auto& step : rows<game::MercenaryUpgradeData>()) {
        if (step.firstReward < 1 || step.id <= progress.reward || step.id > progress.level) continue;
        progress.reward = step.id;
        Stock(session).giveReward(step.firstReward);
        return session.send(NFMsg::MercenaryProgressRewardAck{.progress = progress});
    }
});

}  // namespace

}  // namespace sample
