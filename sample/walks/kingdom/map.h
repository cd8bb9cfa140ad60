// The way to the kingdom map, from the very start: player01 is made king, signs in and walks there.
#pragma once
#include "sample/walks/support/play.h"

namespace game {
class KingdomMainWindow;
}

namespace sample {

game::KingdomMainWindow& enterKingdomMap(Play& play);
// Seven heroes stand on the first point, and are selected.
game::KingdomMainWindow& enterKingdomMapWithTeam(Play& play, const std::vector<int>& items = {});

}  // namespace sample
