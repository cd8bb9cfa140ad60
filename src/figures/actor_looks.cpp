// What is seen on a model: its effects, the look of its body, where its head turns.
#include "content/particle_pool.h"
#include "figures/actor.h"

namespace game {

// Gives null for an empty name or when the pool has no such effect. An attach value other than
// Point or Actor leaves the effect where it appeared: it doesn't follow the model, and mAttachList
// doesn't know it.
ParticleCtrl* Actor::ShowEffect(ActorPlace place, const std::string& name, EffectRotation rotation,
                                EffectAttach attach) {
    engine::Object& point = GetPointTrans(place);
    ParticleCtrl* effect = name.empty() ? nullptr : ParticlePool::Instance().Show(EffectPath(name), point.position());
    if (!effect) return nullptr;
    if (rotation == EffectRotation::Point) effect->object().setRotation(point.rotation());
    if (rotation == EffectRotation::Actor) effect->object().setRotation(object().rotation());
    if (attach == EffectAttach::Point || attach == EffectAttach::Actor) {
        engine::Object* parent = attach == EffectAttach::Point ? &point : &object();
        effect->object().setParent(parent);
        // Entries whose effect has left its attach point are dropped on each addition, so the list
        // doesn't grow with every effect ever shown.
        std::erase_if(mAttachList, [](const AttachPrrticle& one) { return !one.attached(); });
        mAttachList.push_back({effect, parent});
    }
    return effect;
}

void Actor::HideEffect(ParticleLoan effect) { effect.Revert(); }

void Actor::ShowBuffEffect(ActorPlace place, const std::string& name, EffectRotation rotation, EffectAttach attach) {
    // Showing the same name again first gives back the earlier effect, so a name stands for one
    // effect at most.
    HideBuffEffect(name);
    effectTab[name] = ShowEffect(place, name, rotation, attach);
}

void Actor::ShowBodyBuffEffect(ActorPlace place, const std::string& name, EffectRotation rotation,
                               EffectAttach attach) {
    HideBodyBuffEffect(name);
    bodyEffectTab[name] = ShowEffect(place, name, rotation, attach);
}

void Actor::hide(EffectTab& table, const std::string& name) {
    // The entry leaves the table before Revert runs. An unknown name yields an empty node, and
    // nothing happens.
    if (auto entry = table.extract(name)) entry.mapped().Revert();
}

void Actor::HideBuffEffectAll() {
    for (auto& [name, effect] : std::exchange(effectTab, {})) effect.Revert();
}

void Actor::SetExEffect(ExActorEffect::EffectType type, int stacks) {
    auto found = mExEffectTab.find(type);
    // There is one effect per type: a repeated call keeps the existing one and passes it the new
    // stack count. A type for which nothing is made leaves no entry.
    if (found == mExEffectTab.end()) {
        auto made = ExActorEffect::CreateExEffect(type, *this);
        if (!made) return;
        found = mExEffectTab.emplace(type, std::move(made)).first;
    }
    found->second->SetParam(stacks);
}

void Actor::ClearExEffect(ExActorEffect::EffectType type) {
    if (const auto entry = mExEffectTab.extract(type)) entry.mapped()->Clear();
}

void Actor::ClearAllExEffect() {
    for (const auto& [type, effect] : std::exchange(mExEffectTab, {})) effect->Clear();
}

// Goes from what the actor keeps account of to what it doesn't: first its tables, then the
// attached effects, then whatever particles still hang below the model. A pooled model would
// otherwise carry them to its next user.
void Actor::ClearAllEffect() {
    ClearAllExEffect();
    HideBuffEffectAll();
    for (auto& [name, effect] : std::exchange(bodyEffectTab, {})) effect.Revert();
    for (const AttachPrrticle& one : std::exchange(mAttachList, {}))
        if (one.attached()) one.particle->DestroyParticle();
    std::vector<ParticleCtrl*> others;  // hung in by somebody else
    // Collected in full first, because giving an effect back can take it out of the hierarchy
    // being searched.
    object().collect(others, true);
    for (ParticleCtrl* effect : others) PoolCtrl::Revert(&effect->object());
    // The helper is made on demand, so a model whose look was never touched has nothing to clear.
    if (mRenderCtr) mRenderCtr->Clear();
}

const std::vector<engine::Handle<engine::MeshRenderer>>& Actor::GetRenderer() {
    // Renderers listed by the template are used as they are. Otherwise the search result is kept,
    // and renderers added later are not in it.
    if (mBaseRenderer.empty()) {
        std::vector<engine::MeshRenderer*> all;
        object().collect(all, true);
        mBaseRenderer.assign(all.begin(), all.end());
    }
    return mBaseRenderer;
}

ActorRendererHelper& Actor::GetRenderHelper() { return mRenderCtr ? *mRenderCtr : mRenderCtr.emplace(mBaseRenderer); }

void Actor::Highlight(bool active) {
    GetRenderHelper().OverWriteState(active ? RendererState::OutLight : RendererState::Normal);
}

void Actor::ActiveLookatTarget(engine::Object* target) {
    for (engine::LookAtBone* bone : mLookatTargetList) {
        if (!bone) continue;
        // The target is set before the bone is enabled, so it doesn't start by turning to the
        // previous one.
        bone->target = target;
        bone->setEnabled(true);
    }
}

void Actor::InActiveLookatTarget() {
    for (engine::LookAtBone* bone : mLookatTargetList)
        if (bone) bone->setEnabled(false);
}

}  // namespace game
