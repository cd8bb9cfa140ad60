// The grid of the running battle in the player's view: cells, directions, distances. A cell is row + column * rows; -1
// is none. For searches see battle_searches.h.
#pragma once
#include "battle/engine/geometry.h"
#include "battle/play/field/fwd.h"
#include "engine/base/math.h"

namespace game::BattleFormationHelper {

inline int ColCount = 8, RowCount = 5;
inline bool isHomeCourt = true;  // false: the player's side is the engine's second, and everything is mirrored

inline int GetMapPos(int row, int col) { return row + col * RowCount; }
inline int GetRow(int pos) { return pos % RowCount; }
inline int GetCol(int pos) { return pos / RowCount; }
inline Korvane::RowCol GetXy(int pos) { return Korvane::rowCol(RowCount, pos); }
inline int CellCount() { return RowCount * ColCount; }
inline bool IsInField(int row, int col) { return row >= 0 && row < RowCount && col >= 0 && col < ColCount; }
inline bool IsLeft(int pos) { return pos < CellCount() / 2; }

inline int GetDir(int from, int to) { return Korvane::GetDir(RowCount, from, to); }
inline int GetDistance(int a, int b) { return Korvane::GetDistance(RowCount, a, b); }
int GetDir(const BattleActor& from, const BattleActor& to);
int GetDistance(const BattleActor& a, const BattleActor& b);
inline int BackDir(int dir) { return (dir + 4) % Korvane::dirCount; }
engine::Vec3 Dir2Vector(int dir);  // in the scene; zero for no direction

// From the engine's numbering to the player's view, and back.
int HomeCourtPos(int pos);
int HomeCourtDir(int dir);
std::vector<int> HomeCourtPosList(std::vector<int> cells);

}  // namespace game::BattleFormationHelper
