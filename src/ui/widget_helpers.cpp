#include "ui/widget_helpers.h"

#include <map>

#include "content/audio_source_manager.h"
#include "content/object_pool.h"
#include "engine/base/clock.h"
#include "engine/scene/world.h"
#include "ui/my_window.h"

namespace game::GameUtils {

IUIResHolder* GetUIHolder(const engine::Component* component, IUIResHolder* old) {
    return old || !component ? old : component->object().getInParents<MyWindow>();
}

Node* FindChildTrans(Node* from, std::string_view path) {
    for (std::size_t at = 0; from && at < path.size();) {
        const std::size_t end = std::min(path.find('/', at), path.size());
        const std::string_view name = path.substr(at, end - at);
        if (!name.empty()) from = from->find(name);
        at = end + 1;
    }
    return from;
}

ParticleHolder* GetUIEffect(Node* node, int depth) {
    if (!node) return nullptr;
    auto& holder = node->getOrAdd<ParticleHolder>();
    holder.setDepth(depth);
    holder.setSize(2, 2);
    node->setLayer(engine::layer::UI);
    return &holder;
}
Node* ShowUIEffect(ParticleHolder* holder, const std::string& effectPath) {
    Node* effect = holder ? SceneObjectPool::Instance().GetObject(effectPath) : nullptr;
    if (!effect) return nullptr;
    engine::ui::setParent(effect, &holder->object());
    effect->setActive(true);
    return effect;
}

void PlaySound(const std::string& name) {
    if (AudioSourceManager::Instance) AudioSourceManager::Instance->PlaySound(name);
}

void PlaySoundWithSpace(const std::string& name) {
    struct LastSoundTime : std::map<std::string, float> {};
    auto& lastSoundTime = engine::world().part<LastSoundTime>();
    const float now = engine::clock().realtime();
    float& last = lastSoundTime[name];
    if (now - last < 0.5f) return;
    last = now;
    PlaySound(name);
}

}  // namespace game::GameUtils
