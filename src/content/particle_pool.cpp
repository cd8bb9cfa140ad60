/*
 * Lends visual effects by path and takes them back when they end. A new instance gets an
 * actionDestroy that leads to onEnded, which either destroys the effect or puts it back in the
 * pool. OnResumeObject wipes the placement of the last use, and OnRevertObject hides the effect
 * under the cache root and ends its loan. The pool also holds a bundle of materials, loaded on
 * first demand, until ClearForNextBattle gives it up.
 */
#include "content/particle_pool.h"

#include "content/cells.h"
#include "engine/scene/tween.h"
#include "engine/scene/world.h"

namespace game {

ParticlePool& ParticlePool::Instance() { return engine::world().part<ParticlePool>(); }

ParticleCtrl* ParticlePool::GetObject(const std::string& path) {
    const engine::Object* effect = ObjectPool::GetObject(path);
    return effect ? effect->get<ParticleCtrl>() : nullptr;
}

ParticleCtrl* ParticlePool::Show(const std::string& path, engine::Vec3 position) {
    ParticleCtrl* effect = GetObject(path);
    if (!effect) return nullptr;
    effect->object().setPosition(position);
    effect->TurnOn(true);
    return effect;
}

void ParticlePool::Preload(const std::string& path, int count) {
    // All are held at once before the first goes back, or the pool could hand out the same idle
    // one again. A failed load ends the loop, and those already taken still return.
    std::vector<engine::Object*> taken;
    while (!path.empty() && int(taken.size()) < count) {
        engine::Object* effect = ObjectPool::GetObject(path);
        if (!effect) break;
        taken.push_back(effect);
    }
    for (engine::Object* effect : taken) RevertObject(path, effect, false);
}

std::shared_ptr<engine::Material> ParticlePool::GetMaterial(std::string_view name) {
    if (!mMatBundleRef) mMatBundleRef = BundleLoadHelper::GetInst().LoadBundle("material/mat", *this);
    return mMatBundleRef->bundle ? mMatBundleRef->bundle->material(name) : nullptr;
}

void ParticlePool::ClearForNextBattle(const std::set<std::string>& keep) {
    // The member is emptied here, so the next GetMaterial loads the bundle again.
    if (const auto materials = std::exchange(mMatBundleRef, nullptr))
        BundleLoadHelper::GetInst().UnLoadRef(materials, *this, BundleRef::UnLoadType::BundleOnly);
    releaseWhere([&keep](const std::string& path) {
        return !keep.contains(path) && !lowerCase(path).starts_with("prefabs/effect/ui/");
    });
}

engine::Object* ParticlePool::OnCreateObject(const std::string& path, const engine::Object* original) {
    engine::Object* made = ObjectPool::OnCreateObject(path, original);
    auto* effect = made ? made->get<ParticleCtrl>() : nullptr;
    if (!effect) {
        engine::destroy(made);
        return nullptr;
    }
    if (effect->mListChildParticleControl.empty()) effect->Init();  // its author has named no parts
    // The path is captured by copy, because the callback outlives this call.
    effect->actionDestroy = [this, path](ParticleCtrl& ended) { onEnded(path, ended); };
    return made;
}

// Windows keep their effects by plain handles, which must not lead to somebody else's: one that ends there is not lent
// again.
void ParticlePool::onEnded(const std::string& path, ParticleCtrl& effect) {
    if (effect.destroy || effect.uieffect || !holdsPackage(path))
        engine::destroy(&effect.object());
    else
        RevertObject(path, &effect.object());
}

void ParticlePool::OnResumeObject(engine::Object& object) {
    auto& effect = *object.get<ParticleCtrl>();
    object.setParent(nullptr);
    // Comes after the parent is gone, so that the reset local placement is also the one in the
    // world.
    object.resetLocal();
    effect.SetOffPos(engine::Vec3(0));
    object.setActive(true);
    object.setLayer(engine::layer::Default);
    effect.TurnOn(true);
}

void ParticlePool::OnRevertObject(engine::Object& object) {
    auto& effect = *object.get<ParticleCtrl>();
    // A tween left running would go on changing the object under its next user.
    engine::tween::kill(object);
    object.setParent(&CacheRoot(), false);
    effect.TurnOn(false);
    object.setActive(false);
    if (effect.destroyGO) effect.destroyGO->setActive(true);
    // Ends the loan, so a ParticleLoan kept from this use reads as none.
    effect.ResetData();
}

}  // namespace game
