/*
 * Hands out preview sets from the pool and changes the light while they are shown. GetPreview
 * fetches and places a set for PreviewActor and PreviewFormation, and Recycle strips and returns
 * it. InActiveLight saves the stage's ambient colours in Stage_Color and restoreStageLight puts
 * them back; dicActiveLight tells when the last window has let go.
 */
#include "figures/preview_utils.h"

#include "core/logging.h"
#include "core/scene_helpers.h"
#include "doors/formation.h"
#include "doors/tavern.h"
#include "engine/scene/world.h"
#include "figures/actor.h"
#include "figures/actor_pool.h"
#include "figures/preview.h"
#include "model/hero/preview_light.h"
#include "schema/tables/battle_rows.wire.h"
#include "ui/ui_manager.h"

namespace game {

PreviewUtils& PreviewUtils::Instance() { return engine::world().part<PreviewUtils>(); }

engine::Object& PreviewUtils::root() {
    if (!root_) {
        root_ = &engine::create("PreviewUtils");
        engine::surviveSceneChange(*root_);
    }
    return *root_;
}

// ---- sets

Preview* PreviewUtils::GetPreview(const std::string& path) {
    engine::Object* set = SceneObjectPool::Instance().GetObject(path);
    Preview* preview = set ? set->get<Preview>() : nullptr;
    if (!preview) {
        PoolCtrl::Revert(set);
        return nullptr;
    }
    Utils::SetTransParent(set, &root());
    // A set destroyed without Recycle, as in PreviewCtrl::onDestroyed, leaves an empty handle,
    // which has to go before the loop below follows them.
    std::erase(mCurPreview, nullptr);
    mCurPreview.push_back(preview);
    constexpr float apart = 50;  // so that none sees the figure of another
    // Places follow the index, so the row closes up: the third set stands at x = 100, and once the
    // first is gone the next call moves it to 50.
    for (std::size_t i = 0; i < mCurPreview.size(); ++i)
        if (!mCurPreview[i]->isFormation) mCurPreview[i]->object().setLocalPosition({apart * float(i), 0, 0});
    return preview;
}

Preview* PreviewUtils::PreviewActor(const std::string& path, const ModelData& model, float scale) {
    Preview* preview = GetPreview(path);
    if (!preview) return nullptr;
    preview->CreateRenderTexture();
    if (model.actorPath.empty()) return preview;
    if (Actor* actor = ActorPool::Instance().GetModelActor(model))
        preview->SetActorCanvas(*actor, scale);
    else
        Debuger::LogError("can not find the actorCanvas = " + model.actorPath);
    return preview;
}

Preview* PreviewUtils::PreviewFormation(int width, int height) {
    Preview* preview = GetPreview("Prefabs/UIPreviewFormation");
    if (!preview) return nullptr;
    preview->isFormation = true;
    preview->CreateRenderTexture(width, height);
    // Comes after GetPreview, which may have put the set in the row; isFormation keeps later calls
    // from moving it back.
    preview->object().setPosition(engine::Vec3(10000));
    return preview;
}

void PreviewUtils::Recycle(Preview* preview) {
    if (!preview) return;
    preview->Recycle();
    if (preview->isFormation) Door::RecycleFormationPreview(preview->object());
    // A set no longer in the list isn't reverted, so the pool doesn't get it twice.
    if (std::erase(mCurPreview, preview)) PoolCtrl::Revert(&preview->object());
}

// ---- light

void PreviewUtils::WindowActiveLight(const engine::Component& window, bool active, bool tavernLight) {
    const std::string name(window.className());
    if (active) {
        // insert and erase report whether the name was new or present, so repeated calls for one
        // class change nothing.
        if (dicActiveLight.insert(name).second) InActiveLight(tavernLight);
    } else if (dicActiveLight.erase(name) && dicActiveLight.empty()) {
        Door::SetTavernLight(true);
        restoreStageLight();
        Utils::SetActive(goLight, false);
    }
}

void PreviewUtils::InActiveLight(bool tavernLight) {
    if (!goLight) {
        goLight = SceneObjectPool::Instance().GetObject(tavernLight ? "Prefabs/light_pub" : "Prefabs/light");
        Utils::SetTransParent(goLight, &root());
    }
    Utils::SetActive(goLight, true);
    Door::SetTavernLight(false);

    engine::Color ambient;
    // While the light of a living scene is saved, a second call must not save again, or it would
    // keep the preview's ambient as the stage's.
    if ((Stage_Color && Stage_Color->scene) || !GameUtils::ChangeStageColor(GetCurStageType(), ambient)) return;
    engine::Environment& scene = engine::environment();
    // The stageLight object only marks the scene: once it is gone, restoreStageLight drops the
    // saved colours and doesn't force them on the next scene.
    Stage_Color = {std::exchange(scene.ambientSky, ambient), std::exchange(scene.ambientGround, ambient),
                   &engine::create("stageLight")};
}

void PreviewUtils::ActiveLight(bool force) {
    Door::SetTavernLight(true);
    if (!force && UIManager::Instance()->LightWindowOpen()) return;
    // Comes before the revert, since it also turns back the lamp under goLight.
    restoreStageLight();
    PoolCtrl::Revert(std::exchange(goLight, {}));
}

void PreviewUtils::restoreStageLight() {
    if (const auto saved = std::exchange(Stage_Color, std::nullopt); saved && saved->scene) {
        engine::environment().ambientSky = saved->sky;
        engine::environment().ambientGround = saved->ground;
        engine::destroy(saved->scene);
    }
    // Windows may have turned it.
    engine::Object* lamp = goLight ? goLight->child(0) : nullptr;
    if (!lamp || GetCurStageType() == StageType::PubStage) return;
    lamp->setRotation(engine::fromEuler({24.24907f, -15.23691f, 9.354183f}));
    if (auto* light = lamp->get<engine::Light>()) light->shadowStrength = 0.65f;
}

}  // namespace game
