/*
 * Stands a model on a small set and has the set's camera draw it into a texture.
 * CreateRenderTexture links camera and texture, SetActorCanvas brings the model, and the calls
 * that turn or animate it do nothing until then. Recycle takes it all apart again. PreviewCamera
 * swaps the scene's ambient light around its own rendering.
 */
#include "figures/preview.h"

#include "content/particle_pool.h"
#include "core/scene_helpers.h"
#include "engine/ui/screen.h"
#include "figures/actor.h"

namespace game {

DEFINE_COMPONENT(Preview)
DEFINE_COMPONENT(PreviewCamera)

namespace {

void switchSpringBones(const engine::Object& model, bool on) {
    std::vector<engine::SpringBone*> bones;
    model.collect(bones, true);
    for (engine::SpringBone* bone : bones) bone->setEnabled(on);
}

}  // namespace

void Preview::drawInto(int width, int height, int samples) {
    if (!previewCamera) return;
    // A texture already held is kept, whatever size is asked for now.
    if (!renderTexture) renderTexture = engine::takeRenderTarget(width, height, 32, samples);
    previewCamera->target = renderTexture;
    previewCamera->clears = true;
}

void Preview::CreateRenderTexture() {
    drawInto(1024, 1024, 1);
    if (previewCamera) previewCamera->far = 8;
}

// On a fine screen more pixels smooth the edges, on a coarse one more samples.
void Preview::CreateRenderTexture(int width, int height) {
    // At 2 pixels per unit a widget of 300 by 200 gets 600 by 400 pixels with 1 sample; at 1 it
    // gets 300 by 200 with 2.
    const float scale = engine::ui::screen().pixelsPerUnit();
    if (scale < 1.5f) return drawInto(width, height, 2);
    drawInto(int(std::lround(scale * float(width))), int(std::lround(scale * float(height))), 1);
}

Actor* Preview::actor() const { return actor_ ? actor_->get<Actor>() : nullptr; }

void Preview::SetActorCanvas(Actor& model, float scale) {
    actor_ = &model.object();
    model.Idle();
    // The model becomes a sibling of root, so root's local rotation and position, copied below,
    // mean the same place for it.
    actor_->setParent(root ? root->parent() : &object(), false);
    actor_->setLocalScale(engine::Vec3(scale));
    if (root) {
        actor_->setLocalRotation(root->localRotation());
        actor_->setLocalPosition(root->localPosition());
    }
    switchSpringBones(*actor_, true);
    actor_->setLayer(engine::layer::Preview);
}

void Preview::ShowShader(bool show) {
    // The shadow is fetched when first shown and then kept, so later calls just switch it.
    if (show && !mShader) {
        mShader = SceneObjectPool::Instance().GetObject("Prefabs/UIShadowReciver");
        if (!mShader) return;
        mShader->setParent(&object());
        mShader->setLocalPosition({0, -1.5f, 0});
        mShader->setLocalEuler({90, 0, 0});
        mShader->setLocalScale(engine::Vec3(6));
        mShader->setLayer(engine::layer::Preview);
    }
    Utils::SetActive(mShader, show);
}

void Preview::ShowWin() {
    Actor* model = actor();
    if (!model) return;
    model->PlayAnim("win", 1, nullptr, [model](bool cancelled) {
        if (!cancelled) model->Idle();
    });
}

void Preview::OnDrag(engine::Vec2 delta) {
    // Only the sideways part of the drag counts, and it turns the model about its upright axis.
    if (actor_) actor_->setLocalEuler(actor_->localEuler() - engine::Vec3(0, delta.x, 0));
}

void Preview::ActiveLookatTarget() {
    if (actor_) actor()->ActiveLookatTarget(object().find("target"));
}

void Preview::InActiveLookatTarget() {
    if (actor_) actor()->InActiveLookatTarget();
}

void Preview::ShowEffect(const std::string& path) {
    ParticleCtrl* effect = ParticlePool::Instance().Show(path);
    if (!effect) return;
    effect->object().setLayer(engine::layer::Preview);
    Utils::SetTransParent(effect, &object());
}

void Preview::Recycle() {
    // Emptying the handle first keeps a second call from reverting the model again. Spring bones
    // and layer, which SetActorCanvas changed, are set back before the pool gets it.
    if (engine::Object* model = std::exchange(actor_, {})) {
        switchSpringBones(*model, false);
        model->setLayer(engine::layer::Default);
        PoolCtrl::Revert(model);
    }
    PoolCtrl::Revert(std::exchange(mShader, {}));
    // The camera lets go of the texture before it is given back.
    if (previewCamera) previewCamera->target.reset();
    if (renderTexture) engine::giveBack(renderTexture);
}

// Has to alternate with onAfterRender: run twice in a row, it would save previewAmbient as the
// scene's own light.
void PreviewCamera::onBeforeRender() {
    lastSky_ = std::exchange(engine::environment().ambientSky, previewAmbient);
    lastGround_ = std::exchange(engine::environment().ambientGround, previewAmbient);
}

void PreviewCamera::onAfterRender() {
    engine::environment().ambientSky = lastSky_;
    engine::environment().ambientGround = lastGround_;
}

}  // namespace game
