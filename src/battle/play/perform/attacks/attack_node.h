// One swing: the attacker plays a clip, and what has been added to the node starts at the clip's first event.
#pragma once
#include <string>

#include "battle/play/perform/composite_nodes.h"
#include "engine/base/math.h"

namespace game {

struct EffectData;

class AttackNode : public ContainerNode {
public:
    static constexpr int PRE_ATTACK_SOUND_TYPE = 1;  // heard when the swing starts; 0: at the hit

    // At a fighter or at a point; the zero point is none. A protector steps in front of the target meanwhile.
    void SetAttacker(BattleActor* attacker, BattleActor* target, std::string clip, BattleActor* protector,
                     float speed = 1);
    void SetAttacker(BattleActor* attacker, engine::Vec3 point, std::string clip, BattleActor* protector,
                     float speed = 1);
    void SetAttacker(BattleActor* attacker, std::string clip, float speed = 1);
    void SetRotationTo(bool turn) { mSetRotation = turn; }
    void CheckAttackEffect() { bTestAttackEffect = true; }  // shows the model's own attack effect too
    void SetSound(std::string name, int type);
    void SetIgnoreSound() { mbIgnoreSound = true; }
    void SetEffect(const EffectData* effect) { mEffect = effect; }  // on the attacker, at the start

    void AddNode(NodePtr node) override { AddNodeCount(std::move(node), 1); }
    void AddNodeCount(NodePtr node, int count);  // starts at that event, at the latest at the clip's end

protected:
    void OnEnter() override;
    ActionResult OnExcute() override;
    void ResetData() override;

    BattleActor *mAttacker = nullptr, *mHurter = nullptr;
    std::string mAniName;

private:
    void swing();
    void OnAnimTrigger();
    void OnAnimEnd(bool cancelled);
    bool runHitGroups();

    BattleActor* mProtector = nullptr;
    engine::Vec3 _pos{0};
    std::vector<std::pair<int, Owned<ParallelNode>>> mListParalleNode;  // by the event that starts them
    std::vector<NodePtr> mOnEnterListParalleNode;                       // the steps of protector and target
    const EffectData* mEffect = nullptr;
    std::string mSoundName;
    int mSoundNameType = 0, mTriggerCount = 0;
    float attackSpeed = 1;
    double beginTime = 0;
    bool mbIgnoreSound = false, bTestAttackEffect = false, mSetRotation = false, hasBack = false;
};

// Of a shooter that strikes with another clip when its target stands next to it.
class RangeCheckAttackNode : public AttackNode {
protected:
    void OnEnter() override;
};

}  // namespace game
