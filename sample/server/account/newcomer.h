// A player who has only just been made: nameless, on the roaming map, with the tutorial ahead of him.
#pragma once

namespace sample {

class Player;

void makeNewcomer(Player& player);

}  // namespace sample
