// A full-screen window for members only. KingdomManager closes it for a player who has no kingdom any more.
#pragma once

namespace game {

struct MembersWindow {};

}  // namespace game
