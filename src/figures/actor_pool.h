// All character models come from here, and go back here.
//     Actor* model = ActorPool::Instance().GetModelActor(hero.Model());
//     ActorPool::Instance().RevertModelActor(model);
#pragma once
#include <set>

#include "content/object_pool.h"

namespace engine {
struct Clip;
}

namespace game {

class Actor;
struct ModelData;

class ActorPool final : public ObjectPool {
public:
    ActorPool() : ObjectPool("ActorPool", 15) {}
    static ActorPool& Instance();
    std::string GetHoldName() const override { return "ACTORPOOL"; }
    static std::string PathOf(const ModelData& row);

    // At the origin, without a parent, with the effects of its body. None, with an error: there is no such model.
    Actor* GetModelActor(const ModelData& row);
    void RevertModelActor(Actor* model);  // none is fine

    // A clip that the model's template doesn't carry, from its package.
    std::shared_ptr<const engine::Clip> LoadActorClip(const std::string& prefabName, const std::string& clip);
    void ClearForNextBattle(const std::set<std::string>& keep);

private:
    engine::Object* OnCreateObject(const std::string& path, const engine::Object* original) override;
    void OnResumeObject(engine::Object& object) override;
    void OnRevertObject(engine::Object& object) override;
    void UpdatePool() override;
};

}  // namespace game
