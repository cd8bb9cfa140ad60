/*
 * Runs an event point from its creation at a way point until it leaves the map. Create() gives it
 * a trigger area and the event's data, and appear() picks a figure, a chest or nothing. The
 * player's action goes to ActOnPoint, and the server's answer comes back through OnMapInfoFinish.
 * Once the point is both answered and free to leave, onUpdate starts the farewell animation, after
 * which InterPointEnd gives back what it showed.
 */
#include "campaign/roam/walk/roam_map_point.h"

#include "campaign/roam/roam_actions.h"
#include "campaign/roam/walk/roam_map_system.h"
#include "content/object_pool.h"
#include "content/particle_pool.h"
#include "core/scene_helpers.h"
#include "engine/base/log.h"
#include "engine/nav/nav_mesh.h"
#include "engine/physics/collider.h"
#include "engine/scene/clips.h"
#include "engine/scene/tween.h"
#include "figures/actor.h"
#include "figures/actor_pool.h"
#include "model/rows.h"
#include "schema/tables/battle_rows.wire.h"
#include "schema/tables/campaign_rows.wire.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_COMPONENT(RoamMapPoint)

RoamMapPoint* RoamMapPoint::Create(RoamWayPoint& wayPoint) {
    const RoamMapInfo* state = RoamManager::Instance->GetRoamMap(wayPoint.configID);
    if (!state) {
        engine::error("not find MapData id = ", wayPoint.configID.value);
        return nullptr;
    }
    engine::Object& place = engine::create(wayPoint.object().name(), &wayPoint.object());
    auto& reach = place.add<engine::CapsuleCollider>();
    reach.trigger = true;
    reach.radius = wayPoint.ActionRadius.value;
    if (wayPoint.ObstacleRadius > 0) place.add<engine::NavObstacle>().radius = wayPoint.ObstacleRadius.value;

    RoamMapPoint& point = place.add<RoamMapPoint>();
    // Has to be set before appear(), which reads the event from it.
    point.mData = state->Data;
    point.answers_ = RoamManager::Instance->actionMapInfoFinish.add(
        [&point](int id, bool finished) { point.OnMapInfoFinish(id, finished); });
    point.appear();
    return &point;
}

bool RoamMapPoint::IsFinish() const { return RoamManager::Instance->IsFinishEvent(mData->id); }

void RoamMapPoint::appear() {
    RoamManager& roam = *RoamManager::Instance;
    // A wall goes by ShowSpecialWall and not by its own finish, so it is settled first. It may
    // come and go, as OnMapInfoFinish calls this again for walls.
    if (Event() == RoamEvent::Wall) return object().setActive(roam.ShowSpecialWall());
    // An exit stays usable after it is finished; the other kinds are switched off.
    if (Event() != RoamEvent::Exit && IsFinish()) return object().setActive(false);
    switch (Event()) {
        case RoamEvent::Box: return CreateBoxModel();
        case RoamEvent::Dialog:
        case RoamEvent::Fight:
        case RoamEvent::HandIn: return CreateActorModel();
        // With a propertyId of 1 or more there is no figure, yet the point stays active and can be
        // acted on.
        case RoamEvent::Choice: return mData->propertyId < 1 ? CreateActorModel() : void();
        case RoamEvent::Exit: return roam.IsFinishEvent(mData->condition) ? CreateActorModel() : void();
        default: return;
    }
}

void RoamMapPoint::CreateActorModel() {
    const auto* model = mData->modelId > 0 ? expectedRow<ModelData>(mData->modelId) : nullptr;
    mActor = model ? ActorPool::Instance().GetModelActor(*model) : nullptr;
    if (!mActor) return;
    // The figure is not made a child of this object, unlike the chest, so place, rotation and
    // world scale are copied.
    mActor->object().setPosition(object().position());
    mActor->object().setRotation(object().rotation());
    mActor->object().setLocalScale(object().worldScale());
}

void RoamMapPoint::CreateBoxModel() {
    mGoBox = SceneObjectPool::Instance().GetObject("Prefabs/itm_chests01Lit");
    if (!mGoBox) return;
    Utils::SetTransParent(mGoBox.get(), &object());
    if (auto* lid = mGoBox->getInChildren<engine::ClipPlayer>()) lid->stop();
}

void RoamMapPoint::OnPlayerAction(const engine::Object& player) {
    if (mActor) {
        const engine::Vec3 own = mActor->object().position();
        // Looks at the player at the figure's own height, so it turns without tilting: a figure at
        // (1, 0, 1) and a player at (3, 1, 4) give the target (3, 0, 4).
        engine::tween::lookAt(mActor->object(), own + Utils::Flatten(player.position() - own), 0.3f);
    }
    // An answered point still turns to the player but does not act again.
    if (tempActionFlg) return;
    // The callback may come after the point has been destroyed, so it holds a handle and checks
    // it.
    ActOnPoint(*mData, 0, [point = engine::Handle(this)] {
        if (point) point->pointEnd = true;
    });
}

void RoamMapPoint::OnMapInfoFinish(int id, bool finished) {
    if (Event() == RoamEvent::Wall && (id == RoamManager::wallRaiser || id == RoamManager::wallRemover)) appear();
    if (id != mData->id || Event() == RoamEvent::Exit || !finished) return;
    tempActionFlg = true;
    // Points that talk wait for ActOnPoint's callback before they leave, so the figure does not
    // vanish in mid-conversation; the others may go as soon as the answer is in.
    const bool talks = Event() == RoamEvent::Dialog || Event() == RoamEvent::HandIn || Event() == RoamEvent::Choice;
    if (!talks) pointEnd = true;
}

void RoamMapPoint::onUpdate() {
    // pointEnd is only taken once the answer has come, so a callback that arrives earlier is kept.
    // Taking it clears it, and one signal starts one routine.
    if (tempActionFlg && std::exchange(pointEnd, false)) start(OnPointEnd());
}

engine::Routine RoamMapPoint::OnPointEnd() {
    if (mActor) {
        // InterPointEnd may take the figure or the chest away during the wait, so the loops test
        // the handle again in every frame.
        mActor->PlayAnimOnce("win");
        while (mActor && mActor->IsPlayAnim("win")) co_await engine::NextFrame{};
    } else if (const engine::Handle lid = mGoBox ? mGoBox->getInChildren<engine::ClipPlayer>() : nullptr) {
        lid->play();
        ParticlePool::Instance().Show(EffectPath("fx_itm_chests01Lit"), mGoBox->position());
        GameUtils::PlaySound("box_open");
        while (lid && lid->isPlaying()) co_await engine::NextFrame{};
    }
    InterPointEnd();
}

void RoamMapPoint::InterPointEnd() {
    // mActor is emptied as the figure is given back, so a repeated call, such as DestoryPoint's on
    // a point that has already left, does not return the same figure twice.
    ActorPool::Instance().RevertModelActor(std::exchange(mActor, {}));
    engine::destroy(mGoBox.get());
    object().setActive(false);
}

}  // namespace game
