#include "battle/play/field/battle_formation_helper.h"

#include "battle/play/field/battle_actor.h"

namespace game::BattleFormationHelper {

static bool isDirection(int dir) { return dir >= 0 && dir < Korvane::dirCount; }

int GetDir(const BattleActor& from, const BattleActor& to) { return GetDir(from.RawPos, to.RawPos); }
int GetDistance(const BattleActor& a, const BattleActor& b) { return GetDistance(a.RawPos, b.RawPos); }

// Columns grow along x, rows toward the viewer.
engine::Vec3 Dir2Vector(int dir) {
    if (!isDirection(dir)) return engine::Vec3(0);
    return engine::normalized({Korvane::dirCol[std::size_t(dir)], 0, -Korvane::dirRow[std::size_t(dir)]});
}

int HomeCourtPos(int pos) { return pos < 0 || isHomeCourt ? pos : Korvane::MirrorMapPos(RowCount, ColCount, pos); }

int HomeCourtDir(int dir) {
    constexpr Korvane::DirList mirrored{4, 3, 2, 1, 0, 7, 6, 5};
    return isHomeCourt || !isDirection(dir) ? dir : mirrored[std::size_t(dir)];
}

std::vector<int> HomeCourtPosList(std::vector<int> cells) {
    for (int& cell : cells) cell = HomeCourtPos(cell);
    return cells;
}

}  // namespace game::BattleFormationHelper
