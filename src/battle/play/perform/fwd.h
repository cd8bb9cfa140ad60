// Playback shows a battle as trees of small nodes that are stepped once a frame.
#pragma once
#include <cstdint>
#include <memory>
#include <vector>

namespace NFMsg {
struct BattleAction;
}

namespace game {

// Nodes point at these plainly: the schedule, and every node with it, goes before the actors do.
class BattleActor;
class BattleFieldController;
class BattleSchedule;

class PerformNode;
class ContainerNode;
class SequenceNode;
class ParallelNode;
class BattleQueueNode;

// A node has one owner. When that lets go, the node's callbacks fall silent, its ResetData runs, and it is gone.
struct NodeReturn {
    void operator()(PerformNode* node) const;
};
template <class T> using Owned = std::unique_ptr<T, NodeReturn>;
using NodePtr = Owned<PerformNode>;

struct BattleDamage;
using DamageList = std::vector<BattleDamage>;
using ActionList = std::vector<NFMsg::BattleAction>;

}  // namespace game
