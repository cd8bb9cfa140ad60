// The season's reward track.
#include "sample/server/stock.h"
#include "sample/server/tasks/tasks.h"
#include "sample/server/veteran.h"
#include "schema/gifts.wire.h"
#include "schema/tables/task_rows.wire.h"

namespace sample {

namespace {

using game::AttributeName;

constexpr int advancedPass = 8192;  // in `flag`

const game::BattlePassParamData& seasonRules() { return rows<game::BattlePassParamData>().front(); }

const Veteran seasonSoFar([](Player& player, const Clock&) {
    auto& state = player.of<PlayerState>();
    state.attribute(AttributeName::battle_pass_level) = 4;
    state.attribute(AttributeName::battle_pass_exp) = 60;
    state.attribute(AttributeName::battle_pass_reward) = 1;
});

void sendSeasonEnd(Session& session) {
    session.send(NFMsg::QueryBattlePassAck{session.clock().today() + 24 * Clock::day});
}
const Loading seasonEnd(sendSeasonEnd);

void payTrack(Stock& stock, AttributeName received, int game::BattlePassData::*reward, bool all) {
    const int had = stock.get(received),
              reached = std::min(stock.get(AttributeName::battle_pass_level), seasonRules().maxLevel);
    const int last = all ? reached : std::min(had + 1, reached);
    if (last <= had) return;
    for (int level = had + 1; level <= last; ++level) stock.giveReward(row<game::BattlePassData>(level)->*reward);
    stock.set(received, last);
}

const Answer<NFMsg::ReceiveBattlePassReq> receiveLevels([](Session& session,
                                                           const NFMsg::ReceiveBattlePassReq& request) {
    constexpr int free = 1, advanced = 2, all = 3;
    const int what = request.receiveType;
    Stock stock(session);
    if (what & free) payTrack(stock, AttributeName::battle_pass_reward, &game::BattlePassData::freeReward, what == all);
    if (what & advanced && stock.get(AttributeName::flag) & advancedPass)
        payTrack(stock, AttributeName::battle_pass_brave_reward, &game::BattlePassData::paidReward, what == all);
    session.send(NFMsg::ReceiveBattlePassAck{what});
});

const Answer<NFMsg::BuyBattlePassLevelReq> buyLevels([](Session& session, const NFMsg::BuyBattlePassLevelReq& request) {
    Stock stock(session);
    const int level = stock.get(AttributeName::battle_pass_level), count = request.targetLv;
    if (count < 1 || count > seasonRules().maxLevel - level) return;
    int missing = -stock.get(AttributeName::battle_pass_exp);
    for (int next = level + 1; next <= level + count; ++next) missing += row<game::BattlePassData>(next)->needScore;
    if (!stock.pay(AttributeName::money, missing * seasonRules().needMoney)) return;
    stock.set(AttributeName::battle_pass_exp, 0);
    stock.set(AttributeName::battle_pass_level, level + count);
});

const Answer<NFMsg::BuyBattlePassReq> buyPass([](Session& session, const NFMsg::BuyBattlePassReq&) {
    Stock stock(session);
    const int flags = stock.get(AttributeName::flag);
    if (!(flags & advancedPass) && stock.pay(AttributeName::legend_coin, seasonRules().braveOpenMoney))
        stock.set(AttributeName::flag, flags | advancedPass);
});

}  // namespace

void raiseSeason(Session& session, int activity) {
    constexpr int scoreForActivity = 15;  // five busy weeks reach the last level
    Stock stock(session);
    int level = stock.get(AttributeName::battle_pass_level);
    int score = stock.get(AttributeName::battle_pass_exp) + scoreForActivity * activity;
    for (const game::BattlePassData* next; (next = row<game::BattlePassData>(level + 1)) && score >= next->needScore;
         ++level)
        score -= next->needScore;
    stock.set(AttributeName::battle_pass_exp, score);
    stock.set(AttributeName::battle_pass_level, level);
}

}  // namespace sample
