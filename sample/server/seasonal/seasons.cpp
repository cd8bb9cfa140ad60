#include "sample/server/seasonal/seasons.h"

#include "sample/server/hero/heroes.h"
#include "sample/server/veteran.h"
#include "schema/tables/hero_rows.wire.h"

namespace sample {

static const Veteran seasonDates([](Player& player, const Clock& clock) {
    const std::int64_t end = clock.today() + 11 * Clock::day - 1;
    player.of<Seasons>() = {clock.today() - 3 * Clock::day, end, end + 3 * Clock::day};
});

void summonWithContracts(Session& session, int hero) {
    Heroes heroes(session);
    const auto* data = row<game::PartnerData>(hero);
    if (data && !heroes.ofKind(hero) && heroes.stock.pay({{data->partnerContract, 10}})) heroes.give(hero);
}

}  // namespace sample
