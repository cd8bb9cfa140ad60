/*
 * Lends character models by prefab path and takes them back for reuse. OnCreateObject gives a new
 * object its Actor and prefab name, OnResumeObject puts a model into its starting state, and
 * OnRevertObject clears it and parks it inactive under the cache root. Rows with the same
 * actorPath share these objects, so GetModelActor sets the model id and the body effects anew for
 * each loan.
 */
#include "figures/actor_pool.h"

#include "core/game_setting.h"
#include "core/logging.h"
#include "engine/scene/world.h"
#include "figures/actor.h"
#include "model/rows.h"
#include "schema/tables/battle_rows.wire.h"
#include "schema/tables/skill_rows.wire.h"

namespace game {

ActorPool& ActorPool::Instance() { return engine::world().part<ActorPool>(); }

std::string ActorPool::PathOf(const ModelData& row) { return "Actor/" + row.actorPath; }

Actor* ActorPool::GetModelActor(const ModelData& model) {
    const engine::Object* taken = GetObject(PathOf(model));
    if (!taken) {
        Debuger::LogError("find model actor null " + std::to_string(model.id));
        return nullptr;
    }
    Actor* actor = taken->get<Actor>();
    actor->ModelID = model.id;
    // With effects skipped, the model is handed out complete except for its body effects.
    if (GameSetting::IsEffectSkip) return actor;
    for (const int id : model.protectEffectsList)
        if (const auto* effect = row<EffectData>(id))
            actor->ShowBodyBuffEffect(GameUtils::Effect2ActorPlace(EffectPlace(effect->place)), effect->path,
                                      EffectRotation(effect->rotType), EffectAttach(effect->attachType));
    return actor;
}

void ActorPool::RevertModelActor(Actor* model) {
    if (model) PoolCtrl::Revert(&model->object());
}

std::shared_ptr<const engine::Clip> ActorPool::LoadActorClip(const std::string& prefabName, const std::string& clip) {
    const std::string lender = prefabName == "puxiusi02" ? "puxiusi" : prefabName;  // the two share their clips
    engine::Package* from = package("Actor/" + lender);
    auto found = from ? from->clip(clip) : nullptr;
    // Logged only if the package is there but lacks the clip; without a package the result is null
    // and this line stays silent.
    if (from && !found) Debuger::Log("load clip error. not find actor clip:" + clip);
    return found;
}

void ActorPool::ClearForNextBattle(const std::set<std::string>& keep) {
    // Everything not named in `keep` is released. The entries are compared with full pool paths,
    // so they need the "Actor/" prefix that PathOf adds.
    releaseWhere([&keep](const std::string& path) { return !keep.contains(path); });
}

engine::Object* ActorPool::OnCreateObject(const std::string& path, const engine::Object* original) {
    engine::Object* made = ObjectPool::OnCreateObject(path, original);
    if (!made) return nullptr;
    made->setActive(true);
    // "Actor/knight" gives "knight". Without a slash, rfind's npos plus 1 wraps to 0 and the whole
    // path is kept.
    made->getOrAdd<Actor>().PrefabName = path.substr(path.rfind('/') + 1);
    return made;
}

void ActorPool::OnResumeObject(engine::Object& object) {
    // The parent goes first, so that the local reset puts the model at the world's origin; it
    // becomes active last, already in place.
    object.setParent(nullptr);
    object.resetLocal();
    object.get<Actor>()->Reset();
    object.setActive(true);
}

void ActorPool::OnRevertObject(engine::Object& object) {
    // Runs before the model is parked, so that its effects go back to their own pool and aren't
    // stored away with it.
    object.get<Actor>()->Clear();
    object.setParent(&CacheRoot(), false);
    object.setActive(false);
}

void ActorPool::UpdatePool() {
    limitIdle();
    CheckBundleLimited();
}

}  // namespace game
