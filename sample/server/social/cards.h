// What the server tells of any player, a rival or the player himself.
#pragma once
#include "sample/server/rivals.h"
#include "schema/friends.wire.h"
#include "schema/ranks.wire.h"

namespace sample {

int upvotes(Session& session, std::int64_t player);  // for the rows of boards
// The key of a past fight. It comes back in place of the other side's id.
inline constexpr std::int64_t recordKeyUnit = 10'000'000'000;
constexpr std::int64_t recordKey(int number, std::int64_t other) { return number * recordKeyUnit + other; }
// As a rival; none: there is no such player.
std::optional<Rival> anyPlayer(Session& session, std::int64_t id);
NFMsg::QueryServiceRankAck cardOf(Session& session, const Rival& player);
NFMsg::MsgQueryFriend asSuggestion(Session& session, const Rival& one);

}  // namespace sample
