// Stamina and will come back by themselves, a little at a time.
#include "sample/server/stock.h"
#include "schema/tables/client_rows.wire.h"
#include "schema/tables/player_rows.wire.h"
#include "schema/tables/silent_rows.wire.h"

namespace sample {
namespace {

using game::AttributeName;

struct Recovery {
    std::int64_t seen = 0;
    int work = 0;
};

void recover(Session& session) {
    const game::GameParamData& rules = rows<game::GameParamData>().back();
    const game::SilentParamData& tower = rows<game::SilentParamData>().back();
    Recovery& own = session.player->of<Recovery>();
    Stock stock(session);
    const std::int64_t now = session.clock().now(), before = own.seen ? own.seen : now;
    const auto gain = [&](AttributeName name, std::int64_t period, int step, int most) {
        const int has = stock.get(name);
        const std::int64_t full = std::min(has + (now / period - before / period) * step, std::int64_t(most));
        if (has < full) stock.set(name, int(full));
    };
    if (const auto* rank = row<game::TeamExpData>(stock.get(AttributeName::level)))
        gain(AttributeName::vp, rules.vpTime, rules.vpRecovery, rank->maxVp);
    gain(AttributeName::will, Clock::hour, tower.willRecover, tower.maxWill);
    own.seen = now;
    session.cancel(own.work);
    own.work = session.later(double(rules.vpTime - now % rules.vpTime), recover);
}

const Loading recovering(recover);

}  // namespace
}  // namespace sample
