// Nodes that make a fighter play a clip, turn, or show an effect by its name.
#pragma once
#include <string>

#include "battle/play/perform/composite_nodes.h"
#include "battle/play/perform/nodes/model_watch.h"

namespace game {

// What is heard at a clip's event: a sound by name, else the model's attack sound.
struct AnimSound {
    void SetSound(std::string name) { mSoundName = std::move(name); }
    void SetIgnoreSound() { mbIgnoreSound = true; }
    void playSound(const BattleActor& actor) const;

private:
    std::string mSoundName;
    bool mbIgnoreSound = false;
};

// Plays a clip and waits for its end, but no longer than ten game seconds. The clip "none" plays nothing.
class AnimNode : public PerformNode, public AnimSound {
public:
    // Faces the hurter, if there is one.
    AnimNode(BattleActor* attacker, std::string aniName, float speed = 1, BattleActor* hurter = nullptr);
    // Starts a node when so many of the clip's events have come, at the latest at its end.
    void AddNodeCount(NodePtr node, int triggerCount);
    void OnAnimEnd();

protected:
    void OnEnter() override;
    ActionResult OnExcute() override;
    void ResetData() override;

private:
    void onEvent();
    BattleActor *mAttacker, *mHurter;
    std::string mAniName;
    float attackSpeed, beginTime = 0;
    int mTriggerCount = 0;
    ModelWatch watch_;
    std::vector<std::pair<int, Owned<ParallelNode>>> mListParalleNode;
};

// Starts a clip and ends at once.
class AnimImmediatelyNode : public PerformNode, public AnimSound {
public:
    AnimImmediatelyNode(BattleActor* actor, std::string aniName, float speed = 1);
    void SetDir(engine::Vec3 dir) { mDir = dir; }

protected:
    void OnEnter() override;

private:
    BattleActor* mActor;
    std::string mAniName;
    float attackSpeed;
    engine::Vec3 mDir{0};  // zero: keeps its facing
};

// An effect that has no row.
class CodeEffectShowNode : public PerformNode {
public:
    CodeEffectShowNode(BattleActor* target, std::string effectName, EffectPlace place, EffectRotation rotation,
                       EffectAttach attach);
    void SetPostion(engine::Vec3 position) { targetPos = position; }
    void SetOtherActor(std::int64_t soldier) { otherTarget = soldier; }
    void SetDelay(float seconds) { mDelayTime = seconds; }
    void SetSound(std::string name) { mSound = std::move(name); }

protected:
    void OnEnter() override;
    ActionResult OnExcute() override;

private:
    void show();
    BattleActor* target;
    std::string mEffectName, mSound;
    EffectPlace mPlace;
    EffectRotation mRotation;
    EffectAttach mAttach;
    std::int64_t otherTarget = 0;
    engine::Vec3 targetPos{0};  // zero: where its place puts it
    float mDelayTime = 0, mDelayBeingTime = 0;
};

NodePtr DirChange2ActorNode(BattleActor& actor, BattleActor& toFace);
NodePtr BattleWinNode(BattleActor& actor, float speed = 1);  // loops the victory pose and ends at once
NodePtr BattleResultNode(bool isWin);                        // the sound of victory or defeat

}  // namespace game
