#include "sample/server/new_day.h"

#include "player/team_manager.h"
#include "sample/server/stock.h"
#include "schema/gifts.wire.h"
#include "schema/tables/task_rows.wire.h"

namespace sample {

// Made on first use: they are registered before main.
static auto& newDays() {
    static std::vector<std::function<void(Session&, bool)>> all;
    return all;
}

NewDay::NewDay(std::function<void(Session&, bool)> begin) { newDays().push_back(std::move(begin)); }
void NewDay::beginIfDue(Session& session) {
    struct Calendar {
        std::int64_t tomorrow = 0, nextWeek = 0;
    };
    const Calendar now{nextDay(session), nextWeek(session)};
    const Calendar before = std::exchange(session.player->of<Calendar>(), now);
    if (before.tomorrow == 0 || before.tomorrow == now.tomorrow) return;
    for (const auto& begin : newDays()) begin(session, before.nextWeek != now.nextWeek);
}

std::int64_t nextWeek(const Session& session) {
    constexpr std::int64_t week = 7 * Clock::day, firstMonday = 4 * Clock::day;
    return ((session.clock().now() - firstMonday) / week + 1) * week + firstMonday;
}

// ---- the counters among the player's own attributes. Features reset theirs themselves.

namespace {

using enum game::AttributeName;
using game::TeamFlag;

constexpr game::AttributeName daily[] = {
    arena_daycount,           arena_refresh_count, arena_money_count, sign_flag,
    moon_card_flag,           season_card_flag,    day_ad_count,      free_vp_flag,
    adventure_gold_flag,      exchange_card_count, pub_refresh_free,  kingdom_taxes_gold_count,
    kingdom_taxes_money_count};
constexpr game::AttributeName weekly[] = {mercenary_week_limit, mercenary_week_count, week_lottery_count,
                                          kingdom_map_reward, answer_other_count};
constexpr int weeklyFlags =
    int(TeamFlag::weekFreeGift) | int(TeamFlag::weekMoneyGift) | int(TeamFlag::weekQuestion) | int(TeamFlag::weekShare);

void change(Stock& stock, game::AttributeName name, int value) {
    if (stock.get(name) != value) stock.set(name, value);
}

void beginNextGift(Session& session) {
    Stock stock(session);
    const int next = stock.get(seven_gift_count) + 1;
    if (stock.get(seven_gift_flag) == 0 || !row<game::SevenGiftData>(next)) return;
    session.send(NFMsg::SevenGiftAck{stock.state.attribute(seven_gift_flag) = 0,
                                     stock.state.attribute(seven_gift_count) = next});
}

const NewDay counters([](Session& session, bool newWeek) {
    Stock stock(session);
    for (const auto count : daily) change(stock, count, 0);
    for (const auto daysLeft : {moon_card, season_card_time})
        change(stock, daysLeft, std::max(0, stock.get(daysLeft) - 1));
    beginNextGift(session);
    if (!newWeek) return;
    for (const auto count : weekly) change(stock, count, 0);
    change(stock, flag, stock.get(flag) & ~weeklyFlags);
});

}  // namespace
}  // namespace sample
