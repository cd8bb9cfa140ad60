/*
 * Sets up the walkable map, watches which points the camera sees, and takes everything down again.
 * On start it fetches the player's figure, puts a RoamMapMover on it and creates a point for each
 * way point that has data. Updates report points entering or leaving the view through
 * mViewCallback, and the mover calls ShowEffect for the point in reach. The camera follows the
 * mover's figure in the late update.
 */
#include "campaign/roam/walk/roam_map_system.h"

#include "campaign/roam/roam_manager.h"
#include "campaign/roam/walk/roam_map_mover.h"
#include "campaign/roam/walk/roam_map_point.h"
#include "content/object_pool.h"
#include "core/game_setting.h"
#include "core/scene_helpers.h"
#include "engine/base/clock.h"
#include "engine/scene/visuals.h"
#include "figures/actor.h"
#include "figures/actor_pool.h"
#include "model/rows.h"
#include "schema/tables/battle_rows.wire.h"
#include "schema/tables/campaign_rows.wire.h"

namespace game {

DEFINE_COMPONENT(RoamWayPoint)
DEFINE_COMPONENT(RoamMapSystem)
DEFINE_COMPONENT(RoamMapCamera)

void RoamMapSystem::onStarted() {
    Inst = this;
    createPlayer();
    for (const auto& wayPoint : mWayPoints)
        if (RoamMapPoint* point = RoamMapPoint::Create(*wayPoint)) mapList.emplace_back(point);
    GameSetting::SetShadowDistanceRoam();
}

void RoamMapSystem::createPlayer() {
    constexpr int travellerModel = 208;
    constexpr engine::Vec3 start(-23.768f, -0.712f, -3.343f);
    // A reference, so the default start is written into RoamManager itself, where
    // RoamMapMover::onStarted reads it. Exactly zero counts as not yet set.
    engine::Vec3& position = RoamManager::Instance->playerInitPos;
    if (position == engine::Vec3(0)) position = start;
    const auto* model = expectedRow<ModelData>(travellerModel);
    mActor = model ? ActorPool::Instance().GetModelActor(*model) : nullptr;
    if (mActor) mActor->object().add<RoamMapMover>().Speed = 2;
}

RoamMapPoint* RoamMapSystem::FindMapPoint(int config) const {
    const auto found = std::ranges::find_if(mapList, [config](const auto& one) { return one->Data().id == config; });
    return found == mapList.end() ? nullptr : found->get();
}

void RoamMapSystem::onUpdate() {
    const engine::Camera* camera = engine::Camera::mainCamera();
    // Uses real time, so the pace of the checks does not depend on the game's clock.
    if (!camera || engine::clock().realtime() - mLastCheckTime <= CheckViewableTime) return;
    mLastCheckTime = engine::clock().realtime();
    const auto planes = camera->planes();
    const auto inView = [&planes](const RoamMapPoint& point) {
        const engine::Vec4 at(point.object().position(), 1);
        // Tests the point's position alone, not the size of its figure. It is in view when no
        // plane has it on the negative side: plane (1, 0, 0, 5) with x = -6 gives -1, so it is
        // out.
        return std::ranges::all_of(planes, [at](engine::Vec4 plane) { return glm::dot(plane, at) >= 0; });
    };
    // Leavers are reported before newcomers. The results of erase and insert let through changes
    // only, so a point that stays in view is not reported again.
    for (const auto& point : mapList)
        if (!inView(*point) && currViewPoint.erase(point.get())) mViewCallback(*point, false);
    for (const auto& point : mapList)
        if (inView(*point) && currViewPoint.insert(point.get()).second) mViewCallback(*point, true);
}

void RoamMapSystem::ShowEffect(const RoamMapPoint* inReach) {
    if (!mGoEffect) mGoEffect = SceneObjectPool::Instance().GetObject("Prefabs/eff_batring04");
    if (!mGoEffect) return;
    // The comparison rests on the order of RoamEvent: a kind inserted before Choice would get the
    // ring too.
    const bool shown = inReach && (inReach->Event() <= RoamEvent::Choice || inReach->Event() == RoamEvent::Exit);
    mGoEffect->setActive(shown);
    if (shown) mGoEffect->setPosition(inReach->object().position() + engine::Vec3(0, 0.02f, 0));
}

void RoamMapSystem::DestoryPoint() {
    // The mover must come off before the figure returns to the pool, or the figure's next user
    // would get one that still obeys the player.
    if (mActor) engine::destroy(mActor->object().get<RoamMapMover>());
    ActorPool::Instance().RevertModelActor(std::exchange(mActor, {}));
    for (const auto& point : mapList) point->InterPointEnd();
    engine::destroy(mGoEffect.get());
}

void RoamMapCamera::onLateUpdate() {
    const RoamMapMover* player = RoamMapMover::GetInst();
    if (!player) return;
    // The distance along the view at which the camera is at its height above y = 0: height 10 at a
    // pitch of 30 degrees gives 20. The pitch must not be 0.
    const float distance = height / std::sin(glm::radians(object().localEuler().x));
    const engine::Vec3 way =
        Utils::Flatten(player->object().position()) - object().forward() * distance - object().position();
    const float left = glm::length(way), step = MoveSpeed * engine::clock().deltaTime();
    // Moves at most one step: at speed 18 and 0.02 seconds that is 0.36, and a shorter rest is
    // covered whole. Dividing only when left exceeds step also avoids a division by zero.
    object().setPosition(object().position() + (left > step ? way * (step / left) : way));
}

}  // namespace game
