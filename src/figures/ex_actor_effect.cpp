/*
 * Hangs particle effects on a model in step with the stacks of a buff. CreateExEffect picks the
 * class, and its SetParam takes the total wanted, not a difference, then borrows or reverts
 * effects held in mEffectTab to match.
 */
#include "figures/ex_actor_effect.h"

#include "content/particle_pool.h"
#include "figures/actor.h"

namespace game {

namespace {

// Without a parent the pool isn't asked at all, so no effect is borrowed that nothing would hold.
ParticleCtrl* hangEffect(const char* path, engine::Object* below) {
    ParticleCtrl* effect = below ? ParticlePool::Instance().Show(path) : nullptr;
    if (effect) effect->object().setParent(below, false);
    return effect;
}

// A sword on each of up to three bones. A model without the first shows none.
class ShenjianBuffEffect final : public ExActorEffect {
public:
    explicit ShenjianBuffEffect(Actor& model)
        : model_(model.object()), effectPath(model.ModelID > lastPlainModel ? ExEffect_Path : Effect_Path) {}

    void SetParam(int stacks) override {
        if (!bone(0)) return;
        for (int i = 0; i < MAX_COUNT; ++i) {
            // A slot already filled is left alone: going from 1 to 3 stacks adds two swords and
            // doesn't restart the first.
            ParticleLoan& sword = mEffectTab[std::size_t(i)];
            if (i >= stacks)
                sword.Revert();
            else if (!sword)
                sword = hangEffect(effectPath, bone(i));
        }
    }

private:
    static constexpr int MAX_COUNT = 3, lastPlainModel = 1000;
    static constexpr const char *Effect_Path = "Prefabs/Effect/buff_shenshe",
                                *ExEffect_Path = "Prefabs/Effect/eff_leinisha02_wuqi03";
    // The index picks the last letter of the bone's name: 0 ends in F, 1 in L, 2 in R.
    engine::Object* bone(int index) const {
        return model_.find(std::string("Bip001/Bip001 Pelvis/Bip001 Spine/Bip001 Spine1/chibang_root/zhuangshi") +
                           "FLR"[index]);
    }
    // Only a reference, so the effect must not be used after its model is gone.
    const engine::Object& model_;
    const char* effectPath;
    std::array<ParticleLoan, MAX_COUNT> mEffectTab;
};

// Balls evenly around the body.
class DianQiuExActorEffect final : public ExActorEffect {
public:
    explicit DianQiuExActorEffect(Actor& model) : mActor(model) {}

    void SetParam(int count) override {
        if (count > maxCount || count == int(mEffectTab.size())) return;
        // The angles depend on the count, so a new count rebuilds the whole ring.
        for (ParticleLoan& ball : mEffectTab) ball.Revert();
        mEffectTab.clear();
        for (int i = 1; i <= count; ++i) {
            ParticleCtrl* ball = hangEffect("Prefabs/Effect/buff_dianqiu2", &mActor.object());
            // The table stays shorter than count, so the next call with the same count tries
            // again.
            if (!ball) return;
            ball->object().setPosition(mActor.GetPos(ActorPlace::center));
            // The integer division is exact for 1 to 6 balls; three of them stand at 120, 240 and
            // 360 degrees.
            ball->object().setLocalEuler({0, float(360 / count * i), 0});
            mEffectTab.push_back(ball);
        }
    }

private:
    static constexpr int maxCount = 6;
    Actor& mActor;
    std::vector<ParticleLoan> mEffectTab;
};

}  // namespace

std::unique_ptr<ExActorEffect> ExActorEffect::CreateExEffect(EffectType type, Actor& model) {
    if (type == EffectType::Shenjian) return std::make_unique<ShenjianBuffEffect>(model);
    if (type == EffectType::dianqiu) return std::make_unique<DianQiuExActorEffect>(model);
    return nullptr;
}

}  // namespace game
