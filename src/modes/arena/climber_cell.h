// A row of a ranking that tells how many places its player has risen or fallen.
#pragma once
#include "social/ranks/views/rank_board.h"

namespace game {

class ClimberCell : public RankCell {
public:
    using Self = ClimberCell;
    UI(Label, mLabLastRank)
    UI(Sprite, mSprFlag)

protected:
    void ShowChange(int lastRank, int nowRank);  // a last rank below 1: he is new
};

}  // namespace game
