// Nodes that make a fighter play a clip, turn, or show an effect by its name.
#pragma once
#include <string>

#include "battle/play/perform/composite_nodes.h"
#include "battle/play/perform/nodes/model_watch.h"

namespace game {

// Plays a clip and waits for its end, but no longer than ten game seconds.
class AnimNode : public PerformNode {
public:
    AnimNode(BattleActor* actor, std::string aniName);

protected:
    void OnEnter() override;
    ActionResult OnExcute() override;
    void ResetData() override;

private:
    void OnAnimEnd();
    BattleActor* mActor;
    std::string mAniName;
    double beginTime = 0;
    ModelWatch watch_;
};

// Starts a clip and ends at once.
class AnimImmediatelyNode : public PerformNode {
public:
    AnimImmediatelyNode(BattleActor* actor, std::string aniName);

protected:
    void OnEnter() override;

private:
    BattleActor* mActor;
    std::string mAniName;
};

NodePtr CodeEffectShowNode(BattleActor& target, std::string effectName, engine::Vec3 at);  // an effect without a row
NodePtr DirChange2ActorNode(BattleActor& actor, BattleActor& toFace);
NodePtr BattleWinNode(BattleActor& actor, float speed = 1);  // loops the victory pose and ends at once
NodePtr BattleResultNode(bool isWin);                        // the sound of victory or defeat

}  // namespace game
