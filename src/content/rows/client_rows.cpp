/*
 * Splits the cells of game parameters and challenge failures when their rows load.
 */
#include "schema/tables/client_rows.wire.h"

#include "content/prepare.h"

namespace game {

static const Prepare<GameParamData> prepareGameParam([](auto& row) {
    row.freeVpList = pairs(take(row.freeTiliTime));
    row.achLimitLids = ints(take(row.achLimitLid));
});
static const Prepare<ChallengeFailureData> prepareChallengeFailure([](auto& row) {
    // intLists gives a list of lists here, where ints would give one flat list.
    row.desList = intLists(take(row.desID));
    row.linkList = intLists(take(row.link));
    row.btnList = intLists(take(row.btnStr));
});

}  // namespace game
