/*
 * Splits the partner cell of a gift into a number list.
 */
#include "schema/tables/shop_rows.wire.h"

#include "content/prepare.h"

namespace game {

static const Prepare<BargainPriceGiftData> prepareBargainPriceGift([](auto& row) {
    row.parnterList = ints(take(row.partnerId));
});

}  // namespace game
