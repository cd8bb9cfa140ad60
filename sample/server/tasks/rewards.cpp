// The sign-in, free gifts, the guide's reward and the lines of growth.
#include "player/city_event.h"
#include "sample/server/city/city.h"
#include "sample/server/hero/heroes.h"
#include "sample/server/tasks/tasks.h"
#include "sample/server/veteran.h"
#include "schema/gifts.wire.h"
#include "schema/player.wire.h"
#include "schema/tables/client_rows.wire.h"
#include "schema/tables/hero_rows.wire.h"
#include "schema/tables/shop_rows.wire.h"
#include "schema/tables/task_rows.wire.h"
#include "schema/tasks.wire.h"

namespace sample {

using game::AttributeName;

namespace {

struct GrowthLines {
    std::map<int, NFMsg::MsgUpTask> all;
    NFMsg::MsgUpTask& line(int type) { return all.try_emplace(type, NFMsg::MsgUpTask{.type = type}).first->second; }
};

const Veteran giftsSoFar([](Player& player, const Clock&) {
    auto& state = player.of<PlayerState>();
    state.attribute(AttributeName::seven_gift_count) = 2;
    state.attribute(AttributeName::free_gift_flag) = 1 << 1;
    player.of<CityEvents>().list.push_back({.type = int(game::CityEventType::UpTask)});
    player.of<GrowthLines>().line(1) = {.type = 1, .score = 20, .receivedSubTasks = 2, .finishCount = 17};
});

const Answer<NFMsg::SignReq> signToday([](Session& session, const NFMsg::SignReq&) {
    Stock stock(session);
    if (stock.get(AttributeName::sign_flag) == 1) return;
    const auto& days = rows<game::SignData>();
    const game::SignData& day = days[std::size_t(stock.get(AttributeName::sign_count)) % days.size()];
    stock.give(day.itemid, day.itemcount);
    stock.add(AttributeName::sign_count, 1);
    stock.set(AttributeName::sign_flag, 1);
    countDeed(session, Deed::SignIn);
});

const Answer<NFMsg::SevenGiftReq> takeDayGift([](Session& session, const NFMsg::SevenGiftReq&) {
    Heroes heroes(session);
    Stock& stock = heroes.stock;
    const auto* day = row<game::SevenGiftData>(stock.get(AttributeName::seven_gift_count));
    if (!day || stock.get(AttributeName::seven_gift_flag) != 0) return;
    stock.giveReward(day->rewardID);
    heroes.give(day->partnerid);
    session.send(NFMsg::SevenGiftAck{stock.state.attribute(AttributeName::seven_gift_flag) = 1, day->id});
});

const Answer<NFMsg::FreeGiftBuyReq> takeLevelGift([](Session& session, const NFMsg::FreeGiftBuyReq& request) {
    Stock stock(session);
    const auto* gift = row<game::LevelFreeGiftData>(request.config);
    const int taken = stock.get(AttributeName::free_gift_flag);
    if (!gift || gift->needLevel > stock.get(AttributeName::level) || taken >> gift->id & 1) return;
    stock.giveReward(gift->reward);
    stock.set(AttributeName::free_gift_flag, taken | 1 << gift->id);
});

const Answer<NFMsg::NewbieRewardReq> takeGuideReward([](Session& session, const NFMsg::NewbieRewardReq&) {
    constexpr int guideRewardTaken = 512;
    Stock stock(session);
    if (stock.get(AttributeName::flag) & guideRewardTaken) return;
    stock.add(AttributeName::money, rows<game::GameParamData>().front().introReward);
    stock.add(AttributeName::flag, guideRewardTaken);
});

// ---- growth

void tellGrowth(Session& session) {
    NFMsg::QueryUpTaskInfosAck ack;
    for (const auto& line : rows<game::UpTaskData>())
        ack.upTasks.push_back(session.player->of<GrowthLines>().line(line.id));
    session.send(ack);
}
const Loading growthAtSignIn(tellGrowth);
const Answer<NFMsg::QueryUpTaskInfosReq> queryGrowth([](Session& session, const NFMsg::QueryUpTaskInfosReq&) {
    tellGrowth(session);
});

const Answer<NFMsg::UpTaskSelectPartnerReq> pickHero([](Session& session,
                                                        const NFMsg::UpTaskSelectPartnerReq& request) {
    const auto* data = row<game::UpTaskData>(request.type);
    if (!data || !std::ranges::count(numbers(data->partnerList), request.partnerConfig)) return;
    session.player->of<GrowthLines>().line(data->id).partner_config = request.partnerConfig;
    session.send(NFMsg::UpTaskSelectPartnerAck{data->id, request.partnerConfig});
});

const Answer<NFMsg::ReceiveUpTaskRewardReq> claimGrowthTask([](Session& session,
                                                               const NFMsg::ReceiveUpTaskRewardReq& request) {
    const auto* task = row<game::UpTaskSubData>(request.taskConfig);
    if (!task) return;
    NFMsg::MsgUpTask& line = session.player->of<GrowthLines>().line(task->id / 100);
    const std::int64_t bit = std::int64_t(1) << task->id % 100;
    if (line.finishCount < task->paramA || line.receivedSubTasks & bit) return;
    Stock(session).giveReward(task->rewardID);
    session.send(NFMsg::ReceiveUpTaskRewardAck{line.type, line.receivedSubTasks |= bit, line.score += task->score});
});

const Answer<NFMsg::ReceiveUpTaskScoreRewardReq> claimGrowthTier([](Session& session,
                                                                    const NFMsg::ReceiveUpTaskScoreRewardReq& request) {
    const auto* data = row<game::UpTaskData>(request.type);
    const Amounts tiers = amounts(data ? data->scoreReward : "");
    if (request.scoreIdx < 0 || request.scoreIdx >= std::ssize(tiers)) return;
    NFMsg::MsgUpTask& line = session.player->of<GrowthLines>().line(data->id);
    const auto [threshold, count] = *std::next(tiers.begin(), request.scoreIdx);
    const auto* hero = row<game::PartnerData>(line.partner_config);
    if (!hero || line.score < threshold || line.receivedScoreRewardIdx >> request.scoreIdx & 1) return;
    Stock(session).give(hero->partnerContract, count);
    session.send(NFMsg::ReceiveUpTaskScoreRewardAck{line.type, line.receivedScoreRewardIdx |= 1 << request.scoreIdx});
});

int growthLineOf(Deed deed) {
    switch (deed) {
        case Deed::WinHellLevel: return 1;
        case Deed::WinHighestTrial: return 2;
        case Deed::PutCardInGrid: return 3;
        case Deed::WearEpicRune: return 4;
        case Deed::FightInLegendContest: return 5;
        default: return 0;
    }
}

}  // namespace

void countGrowth(Session& session, Deed deed, int times) {
    const int type = growthLineOf(deed);
    if (type == 0) return;
    NFMsg::MsgUpTask& line = session.player->of<GrowthLines>().line(type);
    session.send(NFMsg::UpTaskFinishAck{type, line.finishCount += times});
}

}  // namespace sample
