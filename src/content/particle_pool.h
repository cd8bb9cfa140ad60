// All effects come from here. One with a lifetime returns by itself; any other is kept in a ParticleLoan.
#pragma once
#include <set>

#include "content/object_pool.h"
#include "content/particle_ctrl.h"

namespace game {

// The pool's path of what an effect row names.
inline std::string EffectPath(std::string_view name) { return "Prefabs/Effect/" + std::string(name); }

class ParticlePool final : public ObjectPool {
public:
    ParticlePool() : ObjectPool("ParticlePool", 30) {}
    static ParticlePool& Instance();
    std::string GetHoldName() const override { return "PARTICLEPOOL"; }

    // At the origin, without a parent; the caller places it and switches it on. None: there is no such effect.
    ParticleCtrl* GetObject(const std::string& path);
    ParticleCtrl* Show(const std::string& path, engine::Vec3 position = engine::Vec3(0));  // placed and switched on
    void Preload(const std::string& path, int count);                                      // so that this many are idle

    std::shared_ptr<engine::Material> GetMaterial(std::string_view name);  // the looks of a fighter's conditions
    void ClearForNextBattle(const std::set<std::string>& keep);            // those of windows stay too

private:
    engine::Object* OnCreateObject(const std::string& path, const engine::Object* original) override;
    void OnResumeObject(engine::Object& object) override;
    void OnRevertObject(engine::Object& object) override;
    void UpdatePool() override { CheckBundleLimited(); }
    void OnBundleClosed(const std::string& name) override { RemovePool(name); }
    void onEnded(const std::string& path, ParticleCtrl& effect);

    std::shared_ptr<BundleRef> mMatBundleRef;
};

}  // namespace game
