// What the server tells of any player, a rival or the player himself.
#pragma once
#include "sample/server/rivals.h"
#include "schema/ranks.wire.h"

namespace sample {

int upvotes(Session& session, std::int64_t player);  // for the rows of boards
// As a rival; none: there is no such player.
std::optional<Rival> anyPlayer(Session& session, std::int64_t id);
NFMsg::QueryServiceRankAck cardOf(const Rival& player);

}  // namespace sample
