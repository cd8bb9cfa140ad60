#include "figures/preview_ctrl.h"

#include "content/object_pool.h"
#include "engine/scene/visuals.h"
#include "model/hero/model_info.h"

namespace game {

DEFINE_VIEW(PreviewCtrl)

// Sets in use stand apart, so that none sees the figure of another.
float PreviewCtrl::freePlace() {
    static std::vector<engine::Handle<PreviewCtrl>> places;
    constexpr float apart = 50;
    auto place = std::ranges::find_if(places, [](const auto& user) { return !user || !user->set_; });
    if (place == places.end()) place = places.emplace(place);
    *place = this;
    return apart * float(place - places.begin());
}

void PreviewCtrl::PreviewActor(const ModelInfo& model) {
    Recycle();
    const float x = freePlace();
    set_ = SceneObjectPool::Instance().GetObject(model.uiPreview());
    auto* camera = set_ ? set_->getInChildren<engine::Camera>() : nullptr;
    if (!camera) return;
    set_->setLocalPosition({x, 0, 0});
    actor_ = SceneObjectPool::Instance().GetObject(model.actorPath());
    const Node* stand = set_->find("root");
    if (actor_ && stand) {
        engine::ui::setParent(actor_, set_);
        actor_->setLocalPosition(stand->localPosition());
        actor_->setLocalRotation(stand->localRotation());
        actor_->setLayer(engine::layer::Preview);
    }
    constexpr int size = 640;
    renderTexture_ = engine::takeRenderTarget(size, size, 24, 4);
    camera->target = renderTexture_;
    playerPreview->setTexture(renderTexture_->texture);
    object().setActive(true);
}

void PreviewCtrl::Recycle() {
    if (actor_) actor_->setLayer(engine::layer::Default);
    PoolCtrl::Revert(std::exchange(actor_, {}));
    if (auto* camera = set_ ? set_->getInChildren<engine::Camera>() : nullptr) camera->target.reset();
    PoolCtrl::Revert(std::exchange(set_, {}));
    if (playerPreview) playerPreview->setTexture(nullptr);
    if (renderTexture_) engine::giveBack(renderTexture_);
    object().setActive(false);
}

void PreviewCtrl::onDestroyed() {
    engine::destroy(set_);
    if (renderTexture_) engine::giveBack(renderTexture_);
}

void PreviewCtrl::OnDrag(engine::Vec2 delta) {
    if (!actor_) return;
    const engine::Vec3 turn = actor_->localEuler();
    actor_->setLocalEuler({turn.x, turn.y - delta.x, turn.z});
}

}  // namespace game
