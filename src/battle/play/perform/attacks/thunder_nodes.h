// Lightning that carries hits: a strike on a fighter, and a bolt between two.
#pragma once
#include <string>

#include "battle/play/perform/hit_groups.h"

namespace game {

struct EffectData;
struct SkillData;

class ThunderNodeBase : public ContainerNode {
public:
    void AddNode(BattleActor* sceneObj, NodePtr node) { hits_.Add(sceneObj, std::move(node)); }
    void AddNode(NodePtr node) override;  // to the first fighter's

protected:
    HitGroups hits_;
};

// The effect shows after its row's delay, the hits start after its damage delay; neither runs within the wait.
class BattleThunderNode : public ThunderNodeBase {
public:
    void SetTarget(BattleActor* actor, BattleActor* target) { sendActor = actor, targetActor = target; }
    void SetEffect(const EffectData* cast) { setEffect = cast; }  // none: nothing is seen
    void SetWaitTime(float seconds) { mTime = seconds; }
    void SetSkill(const SkillData* skill);
    void SetSound(std::string sound) { thunderSound = std::move(sound); }

protected:
    void OnEnter() override;
    ActionResult OnExcute() override;

private:
    void DoEffect() const;
    BattleActor *sendActor = nullptr, *targetActor = nullptr;
    const EffectData* setEffect = nullptr;
    std::string thunderSound;
    float mTime = 0;
    double mStartTime = 0;
    bool bEffectWait = true, bDamageWait = true, isCross_ = false;
};

// The hits start when the bolt has grown to its end.
class ThunderBulletNode : public ThunderNodeBase {
public:
    void SetPath(BattleActor* actor, BattleActor* target);
    std::function<void()> bulletMoveEnd;  // just before they do

protected:
    void OnEnter() override;
    ActionResult OnExcute() override;

private:
    BattleActor *startActor = nullptr, *endActor = nullptr;
    float delayTime = 0.5f;
    double startTime = 0;
};

}  // namespace game
