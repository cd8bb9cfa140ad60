// Nodes that show effect rows, with their sounds, on a fighter or at a point:
//     swing->AddNode(NodePool::GetNode<EffectShowNode>(row<EffectData>(id), &target));
// A point that is zero means no point. Delays are game time.
#pragma once
#include "battle/play/perform/perform_node.h"
#include "engine/base/math.h"

namespace game {

struct EffectData;

// One effect, after its row's delay. Without a row: nothing, at once.
class EffectShowNode : public PerformNode {
public:
    EffectShowNode(const EffectData* effect, BattleActor* target) : effectCfg(effect), target(target) {}
    EffectShowNode(const EffectData* effect, engine::Vec3 point) : effectCfg(effect), targetPos(point) {}
    void SetOtherActor(std::int64_t soldier) { otherTarget = soldier; }  // for effects that turn by another fighter

protected:
    void OnEnter() override;
    ActionResult OnExcute() override;

private:
    const EffectData* effectCfg;
    BattleActor* target = nullptr;
    engine::Vec3 targetPos{0};
    std::int64_t otherTarget = 0;
    double mDelayBeingTime = 0;
};

// Several effects, each once and after its own delay.
class EffectShowNodeEx : public PerformNode {
public:
    EffectShowNodeEx(const std::vector<int>& effects, BattleActor* target) : target(target) { AddEffect(effects); }
    EffectShowNodeEx(const std::vector<int>& effects, engine::Vec3 point) : targetPos(point) { AddEffect(effects); }
    void AddEffect(const std::vector<int>& effects);

protected:
    void OnEnter() override;
    ActionResult OnExcute() override;

private:
    std::vector<const EffectData*> effectCfgs;  // not shown yet
    BattleActor* target = nullptr;
    engine::Vec3 targetPos{0};
    double mDelayBeingTime = 0;
};

// Effects on a cell that look at a fighter, at once.
NodePtr ParticleNode(std::vector<int> effects, int cell, std::int64_t target);

}  // namespace game
