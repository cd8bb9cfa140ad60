/*
 * Each frame runs the started entries first and then starts waiting ones from the front, so a
 * claim freed in this frame can be taken at once. An entry that can't start holds back those
 * behind it, even if what they claim is free.
 */
#include "battle/play/perform/battle_queue_node.h"

#include "engine/base/clock.h"

namespace game {

void BattleQueueNode::Add(NodePtr node, Claim claim) {
    if (node) waitList.push_back({std::move(node), std::move(claim)});
}

void BattleQueueNode::Insert(NodePtr node, Claim claim) {
    if (node) waitList.push_front({std::move(node), std::move(claim)});
}

ActionResult BattleQueueNode::OnExcute() {
    mLockTime -= engine::clock().deltaTime();
    DoThings();
    FindNext();
    return IsEmpty() ? ActionResult::Success : ActionResult::Running;
}

void BattleQueueNode::DoThings() {
    for (auto entry = doList.begin(); entry != doList.end();) {
        if (HasEnded(entry->mNode->RunNode()))
            entry = doList.erase(entry);
        else
            ++entry;
    }
}

// What starts here takes its first step in the next frame.
void BattleQueueNode::FindNext() {
    while (!waitList.empty() && CanDoNode(waitList.front().claim)) {
        // The lock time keeps falling below zero while nothing starts. The maximum drops that
        // rest: -3 and a lockNext of 0.5 give 0.5.
        mLockTime = std::max(mLockTime, waitList.front().claim.lockNext);
        doList.push_back(std::move(waitList.front()));
        waitList.pop_front();
    }
}

bool BattleQueueNode::CanDoNode(const Claim& claim) const {
    // Tested before notWait, which therefore doesn't lift the lock.
    if (mLockTime > 0) return false;
    return claim.notWait || std::ranges::none_of(doList, [&claim](const BattleSubNode& started) {
               return claim.actors.Overlaps(started.claim.actors) || claim.cells.Overlaps(started.claim.cells);
           });
}

}  // namespace game
