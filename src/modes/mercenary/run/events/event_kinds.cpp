/*
 * Sorts events by the hundreds of their id: 1403 / 100 is 14, which picks the row of the type and,
 * for a treasure, the prize RunCoin.
 */
#include "modes/mercenary/run/events/event_kinds.h"

#include "model/rows.h"
#include "schema/tables/mercenary_rows.wire.h"

namespace game {

// The event's own row is looked up first, so an unknown id in a known hundred still gives none.
std::optional<MercenaryEventType> TypeOfEvent(int event) {
    const auto* kind =
        expectedRow<MercenaryEventData>(event) ? expectedRow<MercenaryEventTypeData>(event / 100) : nullptr;
    if (!kind) return std::nullopt;
    return MercenaryEventType(kind->type);
}

std::optional<TreasurePrize> PrizeOfTreasure(int event) {
    switch (event / 100) {
        case 4: return TreasurePrize::Money;
        case 5: return TreasurePrize::Gcoin;
        case 6: return TreasurePrize::Gold;
        case 14:
        case 26: return TreasurePrize::RunCoin;
        default: return std::nullopt;
    }
}

}  // namespace game
