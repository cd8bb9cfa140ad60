// Runes of one kind make a suit: the third best and the sixth best of them set the levels of its two abilities.
#pragma once
#include <vector>

#include "model/fwd.h"

namespace game {

struct RuneSuitLevel {
    int level1 = 0, level2 = 0;  // of the ability for 3 pieces, and for 6; 0: too few
    int count = 0;               // pieces that count
};

// With a slot and a quality: as if that slot's rune had the quality. With a kind too, also when the slot is empty.
RuneSuitLevel GetRuneSuitLevel(const std::vector<RunePtr>& runes, int addtype = 0, int addQuality = 0,
                               int addConfig = 0);

// What the runes of one hero give together.
std::vector<AbilityPtr> GetRuneSuit(const std::vector<RunePtr>& worn);
int GetRuneScore(const std::vector<RunePtr>& worn);  // power, with that of each rune

}  // namespace game
