#include "ui/widget_helpers.h"

#include <map>

#include "content/audio_source_manager.h"
#include "content/cells.h"
#include "content/particle_pool.h"
#include "engine/base/clock.h"
#include "engine/scene/world.h"
#include "ui/my_window.h"
#include "ui/widgets/better_scroll_view.h"

namespace game::GameUtils {

IUIResHolder* GetUIHolder(const engine::Component* component, IUIResHolder* old) {
    return old || !component ? old : component->object().getInParents<MyWindow>();
}

namespace {
bool isDigit(char c) { return c >= '0' && c <= '9'; }

// Its last digit; from the third name of a path on, its last two.
int cellIndex(std::string_view name, int level) {
    const std::size_t count = name.size();
    const bool two = level >= 2 && count >= 2 && isDigit(name[count - 2]);
    return (two ? 10 * (name[count - 2] - '0') : 0) + (name[count - 1] - '0');
}
}  // namespace

Node* FindChildTrans(Node* from, std::string_view path) {
    int level = 0;
    for (const std::string_view name : split(path, '/')) {
        if (!from) return nullptr;
        const auto* list = isDigit(name.back()) ? from->get<BetterScrollView>() : nullptr;
        from = list ? list->GetTransByIndex(cellIndex(name, level)) : from->find(name);
        ++level;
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
Node* ShowUIEffect(Node* effect, ParticleHolder* holder, const std::string& effectPath) {
    if (!holder) return nullptr;
    ParticleCtrl* control = effect ? effect->get<ParticleCtrl>() : ParticlePool::Instance().GetObject(effectPath);
    if (!control) return nullptr;
    effect = &control->object();
    control->uieffect = holder;
    engine::ui::setParent(effect, &holder->object());
    effect->setActive(true);
    control->TurnOn(true);
    return effect;
}

void PlaySound(const std::string& name) {
    if (AudioSourceManager::Instance) AudioSourceManager::Instance->PlaySound(name);
}

void PlaySoundWithSpace(const std::string& name) {
    struct LastSoundTime : std::map<std::string, double> {};
    auto& lastSoundTime = engine::world().part<LastSoundTime>();
    const double now = engine::clock().realtime();
    double& last = lastSoundTime[name];
    if (now - last < 0.5f) return;
    last = now;
    PlaySound(name);
}

}  // namespace game::GameUtils
