/*
 * Components that act on other components reached through their own object. FontRecord and
 * UITextureUnload do so once, WaterSetTimeScale follows the clock at each update, and
 * RenderQueueView makes its list when called. A missing neighbour is passed over.
 */
#include "content/asset_records.h"

#include "engine/assets/picture.h"
#include "engine/base/clock.h"
#include "engine/scene/visuals.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"

namespace game {

DEFINE_COMPONENT(FontRecord)
DEFINE_COMPONENT(UITextureUnload)
DEFINE_COMPONENT(WaterSetTimeScale)
DEFINE_COMPONENT(RenderQueueView)
DEFINE_COMPONENT(AtlasRecord)
DEFINE_COMPONENT(TextureRecord)

void FontRecord::onCreated() {
    if (auto* label = object().get<engine::ui::Label>()) label->setFont(mFontName);
    engine::destroy(this);
}

void UITextureUnload::onDestroyed() {
    const auto* widget = object().get<engine::ui::Picture>();
    if (widget && widget->texture()) engine::blank(*widget->texture());
}

void WaterSetTimeScale::onStarted() {
    auto* renderer = object().get<engine::MeshRenderer>();
    if (!renderer || renderer->sharedMaterials().empty()) return;
    const auto& first = renderer->materials().front();
    // Only a material that already has this number becomes mat; otherwise mat stays empty and
    // onUpdate does nothing.
    if (first->numbers.count("_WaterTimeScale")) mat = first;
}
void WaterSetTimeScale::onUpdate() {
    const float scale = engine::clock().timeScale;
    // mLastTimeScale starts at 1, so the material's number is left alone until the scale first
    // differs from that, say at 2.
    if (!mat || scale == mLastTimeScale) return;
    mat->numbers["_WaterTimeScale"] = mLastTimeScale = scale;
}

void RenderQueueView::ResetRenderQueue() {
    renderQueues.clear();
    std::vector<engine::MeshRenderer*> all;
    object().collect(all, true);
    for (engine::MeshRenderer* one : all) {
        auto& item = renderQueues.emplace_back(RenderQueueItem{one, {}});
        for (const auto& material : one->sharedMaterials())
            item.rendermats.push_back({material, material->renderQueue});
    }
}

}  // namespace game
