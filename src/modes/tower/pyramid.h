// A floor of the tower is a pyramid of ten sub-stages, of which one a row is fought. Bit k - 1 of its flag word tells
// that sub-stage k is won. An index outside 1 to 10 is neither open nor won.
//        10
//       8  9
//     5  6  7
//    1  2  3  4
#pragma once
#include <vector>

namespace game::HelpUtils {

inline constexpr int topSubStage = 10, pyramidRows = 4;

int GetBitCount(int v);
bool JiaLanCanCombat(int flag, int level);  // it is open: at the bottom, or above one that is won
bool JiaLanHasCombat(int flag, int level);  // it is won
bool JiaLanIsIgnore(int flag, int level);   // its row has had its fight
int JiaLanSetCombat(int flag, int level);   // with its whole row

int PyramidRow(int level);                   // from 1 at the bottom; also the number of its usual formation
std::vector<int> SubStagesAfter(int level);  // what its win opens; after the top, the next floor's bottom row

}  // namespace game::HelpUtils
