/*
 * Decides where a fighter moves and whom it can strike from there, giving a cell position or -1.
 * Walkers follow a path cut to their move range, while jumpers get the farthest forward cell that
 * offers a target, with the way back as second choice. Both collect the possible targets once in a
 * Prey and then question it for many cells. The remaining methods choose a cell amid a camp or
 * rank cells handed to them.
 */
#include <climits>

#include "battle/engine/search.h"

namespace Korvane {

int32_t KorCombat::GetMovePosition(KorSoldier* s, KorSoldier*& target, List<XyNode>& path) {
    if (s->MoveFlag() == KorMoveFlag::jump) {
        Soldiers enemies = GetSoldierCamp(s, 0, 0, 10, SoldierCamp::enemy);
        // Prisoners are passed over only while some enemy found here is free; if all are
        // prisoners, they are accepted.
        bool anyFree =
            std::any_of(enemies.begin(), enemies.end(), [](KorSoldier* t) { return !t->HasBuff(BuffType::Prison); });
        int32_t pos = GetJumpPosition(s, s->dir, target, anyFree);
        // The test reads the caller's pointer, so target has to come in null, or a failed jump
        // forward is not followed by one backward.
        if (!target) pos = GetJumpPosition(s, s->BackDir(), target, false);
        path.clear();
        path.add({s->MapPos(), mapRowCount});
        path.add({pos, mapRowCount});
        return pos;
    }

    // A fighter that chooses its targets in its own way asks for them at every cell.
    bool special = s->IsSpecialFindTarget(nullptr);
    Prey prey(*this, s, SoldierCamp::enemy);
    auto hasTarget = [&](int32_t pos) {
        RowCol at = rowCol(mapRowCount, pos);
        if (special) return s->SpecialWayGetTarget(s, at.row, at.col, s->AttackRange, SoldierCamp::enemy) != nullptr;
        return prey.within(at.row, at.col, s->AttackRange);
    };
    auto canWalk = [&](int32_t pos) { return IsEmptyPosition(pos); };
    // The path includes the start cell, so fewer than two nodes means there is no step to take.
    if (!FindPath::Find(s->PosRow(), s->PosCol(), s->dir, mapRowCount, mapColCount, hasTarget, canWalk, path) ||
        path.size() < 2)
        return -1;

    // Six nodes and a move range of 3 give 3 steps and 4 nodes, the start included. A negative
    // range counts as 0.
    int32_t steps = std::min(path.size() - 1, std::max(0, s->MoveRange));
    path.cutTo(steps + 1);
    XyNode end = path.back();
    // The target is sought from the cell really reached. A shortened path may end out of range of
    // everyone, and then target keeps its old value.
    KorSoldier* there =
        special ? s->SpecialWayGetTarget(s, end.PosRow(), end.PosCol(), s->AttackRange, s->AttackSoldierCamp())
                : prey.best(end.PosRow(), end.PosCol(), s->AttackRange, KorSortType::normal);
    if (there) target = there;
    return end.mapPos;
}

// The cell farthest forward from which the fighter has a target, over whatever stands between.
int32_t KorCombat::GetJumpPosition(KorSoldier* s, int32_t dir, KorSoldier*& target, bool exceptQiuJinSoldier) {
    struct JumpPosNode {
        int32_t row, col;
        int32_t dis, vecDis;  // steps forward and to the sides
    };
    // The farthest forward is taken from the queue first, and among equals the one with the fewest
    // sideways steps.
    auto compare = [](const JumpPosNode& a, const JumpPosNode& b) {
        return a.dis != b.dis ? order(b.dis, a.dis) : order(a.vecDis, b.vecDis);
    };

    Prey prey(*this, s, s->AttackSoldierCamp());
    if (prey.empty()) return -1;

    int32_t bestDis = -1, bestVecDis = INT_MAX, pos = -1;
    PriorityQueue<JumpPosNode, decltype(compare)> queue(compare);
    std::bitset<maxCells> seen;
    queue.Enqueue({s->PosRow(), s->PosCol(), 0, 0});
    seen.set(s->MapPos());
    while (queue.Count()) {
        JumpPosNode from = queue.Dequeue();
        // Ahead, both forward diagonals and both sides, but no step back.
        for (int32_t turn : {0, 1, 7, 2, 6}) {
            int32_t d = (dir + turn) % dirCount;
            KorMapGird* g = GetKorMapGird(from.row + dirRow[d], from.col + dirCol[d]);
            if (!g || seen[g->mapPos]) continue;
            seen.set(g->mapPos);
            // Only the step straight ahead adds to dis; a diagonal one counts as sideways. One of
            // each gives dis 1 and vecDis 1.
            JumpPosNode node{g->PosRow(), g->PosCol(), from.dis + !turn, from.vecDis + !!turn};
            // Queued before the tests below, so a taken or poorer cell still leads on to others.
            queue.Enqueue(node);
            bool better = node.dis > bestDis || (node.dis == bestDis && node.vecDis < bestVecDis);
            if (!better || !g->IsEmpty()) continue;
            KorSoldier* there = prey.best(node.row, node.col, s->AttackRange, KorSortType::jump, exceptQiuJinSoldier);
            if (!there) continue;
            target = there;
            bestDis = node.dis;
            bestVecDis = node.vecDis;
            pos = g->mapPos;
        }
    }
    return pos;
}

int32_t KorCombat::GetCenterPosition(KorSoldier* s, SoldierCamp camp, bool IgnoreAttackrange) {
    int32_t range = IgnoreAttackrange ? 1 : s->AttackRange;
    Prey prey(*this, s, camp);
    auto isEmpty = [](const KorMapGird* g) { return g->IsEmpty(); };
    int32_t pos =
        cellAmidPrey(*this, placeOf(s), isEmpty, [&](int32_t row, int32_t col) { return prey.count(row, col, range); });
    if (pos >= 0) return pos;
    // No cell amid the targets was found, so an empty cell near the farthest fighter of the camp
    // has to do.
    KorSoldier* far = FindFurthestSoldier(s, camp);
    return far ? nearestEmptyCell(*this, placeOf(far), isEmpty) : -1;
}

int32_t KorCombat::SortGridsBySoldier(const KorSoldier* s, Cells& grids) {
    if (grids.empty()) return -1;
    // The first cell alone tells the side for the whole list. For a fighter in column 5, columns 1
    // and 3 put 1 first, columns 7 and 9 put 9 first.
    bool left = grids[0]->PosCol() < s->PosCol();
    listSort(grids, [&](KorMapGird* a, KorMapGird* b) {
        if (int by = order(a->PosCol(), b->PosCol())) return left ? by : -by;
        if (int by = order(a->PosRow() == s->PosRow(), b->PosRow() == s->PosRow())) return by;
        if (int by = order(std::abs(b->PosRow() - s->PosRow()), std::abs(a->PosRow() - s->PosRow()))) return by;
        return order(a->mapPos, b->mapPos);
    });
    return grids[0]->mapPos;
}

int32_t KorCombat::FindMostCampPos(const Cells& grids, const KorSoldier* target, int32_t range, bool selfcamp) {
    OfCamp wanted{target->side(), selfcamp ? SoldierCamp::team : SoldierCamp::enemy};
    int32_t best = -1, pos = -1;
    for (KorMapGird* g : grids) {
        int32_t n = countSoldiers(*this, {*this, g->PosRow(), g->PosCol(), range}, wanted);
        // Starting from -1 lets a cell with a count of 0 win. On a tie the earlier cell stays:
        // counts 2, 3, 3 give the second.
        if (n > best) best = n, pos = g->mapPos;
    }
    return pos;
}

}  // namespace Korvane
